/*
 * Turns the controls of one journey into settings for its place, date and time fields, and keeps
 * departure and arrival in order. A snapshot of the row's values feeds the limits, so a change on
 * one side moves what the other side offers. Limits narrow what can be picked, and the rules check
 * again before a picker opens and before its time is taken. Both sides run through the same code,
 * with a table naming the controls and the refusal of each.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { FormControl } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { TimeFieldComponent } from '../../../core/date-field/time-field.component';
import { UtilityService } from '../../../core/dates/utility.service';
import { controlState } from '../../../core/inputs/control-state';
import { ApplicationMessages } from '../../application/application-messages.service';
import { ChoiceFieldComponent, ChoiceOption } from '../../application/fields/choice-field.component';
import { DateFieldSettings, DateFieldsComponent } from '../../application/fields/date-fields.component';
import { TextFieldComponent } from '../../application/fields/text-field.component';
import { Journey, JourneySettings } from './journeys';

type Side = 'departure' | 'arrival';

/**
 * The date and time names must be those of the row's controls, since values are read and replaced
 * by them.
 */
const SIDES = {
  departure: { date: 'journeySourceDate', time: 'departureTime', refusal: 'DEPARTURE_TIME_LIMIT_ERROR_MSG' },
  arrival: { date: 'journeyDestDate', time: 'arrivalTime', refusal: 'ARRIVAL_TIME_LIMIT_ERROR_MSG' },
} as const;

/** One journey: from where to where, when and how. */
@Component({
  selector: 'app-journey',
  imports: [ChoiceFieldComponent, DateFieldsComponent, TextFieldComponent, TimeFieldComponent, TranslatePipe],
  templateUrl: './journey.component.html',
  styles: `
    :host {
      display: grid;
      gap: 16px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class JourneyComponent {
  private readonly dates = inject(UtilityService);
  private readonly messages = inject(ApplicationMessages);

  readonly journey = input.required<Journey>();
  readonly settings = input.required<JourneySettings>();
  /** The arrival before this journey. */
  readonly earliest = input<Date | null>(null);
  /** The countries to choose from; without them places are typed. */
  readonly places = input<readonly ChoiceOption[]>();
  readonly modes = input<readonly ChoiceOption[]>([]);

  /**
   * The order counts: the comparison of times takes the first entry as departure and the second as
   * arrival.
   */
  protected readonly sides = ['departure', 'arrival'] as const;
  /**
   * Raw values include those of disabled controls, so limits hold for fields that can't be edited
   * as well.
   */
  private readonly value = controlState(this.journey, () => this.journey().getRawValue());

  /**
   * The two dates bound each other, and the journey before bounds only the departure. With an
   * earlier arrival on 5 January and this arrival on the 8th, departure may be from the 5th to the
   * 8th.
   */
  protected readonly fields = computed(() => {
    const { journeySourceDate, journeyDestDate } = this.value();
    const { controls } = this.journey();
    return {
      departure: {
        place: { control: controls.journeySource, label: 'DEPARTURE_SOURCE' },
        time: { control: controls.departureTime, label: 'FROM_TIME_FORMAT' },
        date: this.date(controls.journeySourceDate, 'DEPARTURE_DATE', this.earliest(), journeyDestDate),
        day: this.dayOf(journeySourceDate),
      },
      arrival: {
        place: { control: controls.journeyDestination, label: 'ARRIVAL_DESTINATION' },
        time: { control: controls.arrivalTime, label: 'TO_TIME_FORMAT' },
        date: this.date(controls.journeyDestDate, 'ARRIVAL_DATE', journeySourceDate),
        day: this.dayOf(journeyDestDate, this.isOneDay() ? this.value().departureTime : null),
      },
    };
  });

  /** For the time fields of a phone, which ask before they open and before they take a time. */
  protected readonly rules = Object.fromEntries(
    this.sides.map((side) => [
      side,
      { mayOpen: () => this.hasDate(side), accepts: (time: string) => this.isInOrder(side, time) },
    ]),
  ) as Record<Side, { mayOpen: () => boolean; accepts: (time: string) => boolean }>;

  private date(
    control: FormControl<Date | null>,
    label: string,
    min: Date | null,
    max: Date | null = null,
  ): DateFieldSettings[] {
    return [{ control, label, required: 'REQUIRED', min, max }];
  }

  /**
   * Only within one day does the departure time limit the arrival time. From the 10th to the 11th,
   * an arrival at 1:00 AM may follow a departure at 9:00 PM.
   */
  private isOneDay(): boolean {
    const { journeySourceDate, journeyDestDate } = this.value();
    return !this.dates.isDatesNotEqual(journeySourceDate, journeyDestDate);
  }

  /** The times that a picker offers. */
  private dayOf(date: Date | null, from: string | null = null): { min: Date | null; max: Date | null } {
    // Without a time to start from, null or empty, the whole day is offered. A one-day journey
    // leaving at 9:30 AM offers arrivals from 9:30 AM to 11:59 PM.
    return { min: this.moment(date, from || '12:00 AM'), max: this.moment(date, '11:59 PM') };
  }

  private hasDate(side: Side): boolean {
    // A time can be compared only as a moment of some day, so its date has to come first.
    if (this.value()[SIDES[side].date]) return true;
    void this.messages.alert('ERROR_TITLE', 'DATE_ERR');
    return false;
  }

  private isInOrder(side: Side, time: string): boolean {
    // The offered time replaces the side's own in a copy, so a refusal leaves the form as it was.
    const value = { ...this.value(), [SIDES[side].time]: time };
    const [departure, arrival] = this.sides.map((one) => this.moment(value[SIDES[one].date], value[SIDES[one].time]));
    // Equal moments pass. So does a journey with one moment still missing, which lets the two
    // sides be filled in either order.
    if (!departure || !arrival || departure <= arrival) return true;
    this.messages.toast(SIDES[side].refusal);
    return false;
  }

  /**
   * Joins day and time into one value, so that 11:00 PM on the 10th comes before 1:00 AM on the
   * 11th.
   */
  private moment(date: Date | null, time: string | null): Date | null {
    return this.dates.parseStringToDateTime(this.dates.parseDate(date), time);
  }
}
