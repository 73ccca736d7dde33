/*
 * Edits the two dates and two times of a StationLeaveForm that the parent owns, writing straight
 * into its controls. The dates limit each other through min and max. On a device, a changed date
 * also clears what depended on it, and a picked time is compared with the other end of the
 * journey, then emptied with a toast if the order is wrong. In a browser these handlers do
 * nothing.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { FormControl } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { UtilityService } from '../../core/dates/utility.service';
import { controlState } from '../../core/inputs/control-state';
import { NativeService } from '../../native/native.service';
import { ApplicationMessages } from '../application/application-messages.service';
import { DateFieldSettings, DateFieldsComponent } from '../application/fields/date-fields.component';
import { TimeFieldComponent } from '../../core/date-field/time-field.component';
import { StationLeaveForm } from './station-leave-form';

/** When the journey begins and ends. Only a phone's pickers keep the times in order; typed times are free text. */
@Component({
  selector: 'app-journey-period',
  imports: [DateFieldsComponent, TimeFieldComponent, TranslatePipe],
  templateUrl: './journey-period.component.html',
  styles: `
    :host {
      display: grid;
      gap: 16px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class JourneyPeriodComponent {
  private readonly dates = inject(UtilityService);
  private readonly messages = inject(ApplicationMessages);
  protected readonly isDevice = inject(NativeService).isDevice;

  readonly form = input.required<StationLeaveForm>();

  protected readonly fromDate = controlState(this.form, () => this.form().controls.lsFromDate.value);
  protected readonly toDate = controlState(this.form, () => this.form().controls.lsToDate.value);
  /**
   * Computed anew when either date changes, as each is the other's limit: a from date of 10
   * January becomes the min of the to date.
   */
  protected readonly dateFields = computed((): DateFieldSettings[] => {
    const { lsFromDate, lsToDate } = this.form().controls;
    return [
      {
        control: lsFromDate,
        label: 'FROM_DATE_FORMAT',
        required: this.isDevice ? 'REQUIRED' : 'ERROR_FROM_DATE_REQUIRED',
        max: this.toDate(),
        changed: () => this.fromDateChanged(),
      },
      {
        control: lsToDate,
        label: 'TO_DATE_FORMAT',
        required: this.isDevice ? 'REQUIRED' : 'ERROR_TO_DATE_REQUIRED',
        min: this.fromDate(),
        changed: () => this.toDateChanged(),
      },
    ];
  });
  protected readonly departure = controlState(this.form, () => this.moment('lsFromDate', 'lsFromTime'));
  protected readonly arrival = controlState(this.form, () => this.moment('lsToDate', 'lsToTime'));

  /**
   * Any new from date drops the departure time, so it must be picked again and is then compared
   * with the arrival. The end of the journey goes only when the from date was emptied.
   */
  private fromDateChanged(): void {
    if (!this.isDevice) return;
    const { lsFromDate, lsToDate, lsFromTime, lsToTime } = this.form().controls;
    lsFromTime.reset();
    if (!lsFromDate.value) [lsToDate, lsToTime].forEach((control: FormControl) => control.reset());
  }

  private toDateChanged(): void {
    if (this.isDevice) this.form().controls.lsToTime.reset();
  }

  /**
   * An emptied departure time takes the arrival time with it; a filled one is refused if it lies
   * after the arrival.
   */
  protected fromTimeChanged(): void {
    if (!this.isDevice) return;
    const { lsFromTime, lsToTime } = this.form().controls;
    if (!lsFromTime.value) lsToTime.setValue('');
    else if (this.isOutOfOrder()) this.refuse(lsFromTime, 'DEPARTURE_TIME_LIMIT_ERROR_MSG');
  }

  protected toTimeChanged(): void {
    if (this.isDevice && this.isOutOfOrder()) {
      this.refuse(this.form().controls.lsToTime, 'ARRIVAL_TIME_LIMIT_ERROR_MSG');
    }
  }

  /**
   * A journey with one end still incomplete counts as in order, and so do equal moments: leaving
   * at 9:05 and arriving at 9:05 on one day passes, arriving at 9:04 does not.
   */
  private isOutOfOrder(): boolean {
    const [departure, arrival] = [this.departure(), this.arrival()];
    return !!departure && !!arrival && departure > arrival;
  }

  /**
   * The empty text fails the required validator just as null does, so a refused time keeps the
   * form invalid until another is picked.
   */
  private refuse(time: FormControl<string | null>, reason: string): void {
    this.messages.toast(reason);
    time.setValue('');
  }

  /**
   * Joins a date and a time for comparison: the date is first written as text, such as 10/01/2025,
   * and then parsed together with the time.
   */
  private moment(date: 'lsFromDate' | 'lsToDate', time: 'lsFromTime' | 'lsToTime'): Date | null {
    const { controls } = this.form();
    return this.dates.parseStringToDateTime(this.dates.parseDate(controls[date].value), controls[time].value);
  }
}
