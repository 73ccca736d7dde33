/*
 * Offers a birth date field, for typing or for the calendar, on a form control that the parent
 * owns. `latestBirthDate` gives the upper limit, and together with the fixed lower one it goes to
 * the datepicker, whose validators report a date outside. Their errors choose the message below
 * the field. In the mobile app a press on the field opens the calendar as well.
 */
import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { MatDatepickerModule } from '@angular/material/datepicker';
import { ENVIRONMENT } from '../../../../core/environment/environment';
import { FieldModule } from '../../../../core/inputs/field.module';
import { followControl } from '../../../../core/inputs/follow-control';
import { P2_DATE_SETTINGS } from '../date-settings';
import { P2NumberWithSlashDirective } from '../inputs/p2-number-with-slash.directive';

/**
 * The error text in the template spells out the same number, so the two must change together.
 */
const AGE = 14;
/**
 * 1 January 1900, which is itself still accepted.
 */
const EARLIEST = new Date(1900, 0, 1);

/** The latest day on which a user may have been born. Who is born on 29 February counts from 1 March on. */
export function latestBirthDate(today: Date): Date {
  // On 28 February 2026 the limit is 28 February 2012, so somebody born on 29 February 2012 is
  // refused; a day later it is 1 March 2012 and they pass. The time of day is dropped, which makes
  // the limit a local midnight.
  return new Date(today.getFullYear() - AGE, today.getMonth(), today.getDate());
}

/** A date that can be typed, since nobody likes to leaf through decades. */
@Component({
  selector: 'p2-birth-date',
  imports: [FieldModule, MatDatepickerModule, P2NumberWithSlashDirective, ReactiveFormsModule],
  template: `
    <mat-form-field>
      <mat-label>Date of Birth</mat-label>
      <input
        matInput
        numbersWithSlash
        autocomplete="off"
        placeholder="Enter"
        [formControl]="control()"
        [matDatepicker]="calendar"
        [max]="latest"
        [min]="earliest"
        (click)="isMobileApp && calendar.open()"
      />
      <mat-datepicker-toggle matSuffix [for]="calendar" />
      <mat-datepicker #calendar touchUi startView="multi-year" [startAt]="latest" />
      @if (hinted()) {
        <mat-hint>Date format : DD/MM/YYYY</mat-hint>
      }
      @if (control().hasError('matDatepickerMax')) {
        <mat-error>Please enter a date 14 years ago.</mat-error>
      } @else {
        <mat-error>Please enter a date in DD/MM/YYYY format.</mat-error>
      }
    </mat-form-field>
  `,
  styleUrl: '../../../../core/date-field/calendar.scss',
  providers: P2_DATE_SETTINGS,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BirthDateComponent {
  protected readonly isMobileApp = inject(ENVIRONMENT).isMobileApp;
  readonly control = input.required<FormControl<Date | null>>();
  readonly hinted = input(true);
  protected readonly earliest = EARLIEST;
  /**
   * Worked out when the component is created. The calendar starts at this day too.
   */
  protected readonly latest = latestBirthDate(new Date());

  constructor() {
    followControl(this.control);
  }
}
