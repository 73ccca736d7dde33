/*
 * Asks whether leave is taken with the journey and, if so, its nature and its days. The two dates
 * limit each other through the computed field settings, and each change of either recounts the
 * duration. That is written into the form's leaveDuration, shown read-only here.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { UtilityService } from '../../../core/dates/utility.service';
import { controlState } from '../../../core/inputs/control-state';
import { ChoiceFieldComponent, ChoiceOption, YES_NO } from '../../application/fields/choice-field.component';
import { DateFieldSettings, DateFieldsComponent } from '../../application/fields/date-fields.component';
import { ReadonlyFieldsComponent } from '../../application/fields/readonly-fields.component';
import { ConcessionForm } from './concession-form';

/** The leave that is taken with the journey. */
@Component({
  selector: 'app-other-details',
  imports: [ChoiceFieldComponent, DateFieldsComponent, ReadonlyFieldsComponent],
  template: `
    @let controls = form().controls;
    <app-choice-field [control]="controls.leaveReq" label="LEAVE_REQ" [options]="yesNo" />
    @if (value().leaveReq === 'Y') {
      <app-choice-field [control]="controls.leaveNature" label="LEAVE_NATURE" [options]="natures" />
      <app-date-fields [fields]="days()" [clearable]="false" />
      <app-readonly-fields keepsRoom [fields]="[{ label: 'TRANSFER_DAY_PERIOD', value: value().leaveDuration }]" />
    }
  `,
  styles: ':host { display: contents; }',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class OtherDetailsComponent {
  private readonly dates = inject(UtilityService);

  readonly form = input.required<ConcessionForm['controls']['otherDetails']>();

  protected readonly yesNo = YES_NO;
  /** They go by these names in every language. */
  protected readonly natures: readonly ChoiceOption[] = ['Earned Leave', 'Casual Leave'].map((nature) => ({
    value: nature,
    name: nature,
  }));
  /**
   * The form's value as a signal, so the template and the limits in days follow each change. It is
   * raw, so disabled controls are in it too.
   */
  protected readonly value = controlState(this.form, () => this.form().getRawValue());
  /**
   * Each date bounds the other: the first day can't be picked after the last, nor the last before
   * the first. While one is null it sets no limit.
   */
  protected readonly days = computed((): DateFieldSettings[] => {
    const { fromDate, toDate } = this.form().controls;
    const day = { required: 'REQUIRED', changed: () => this.onDateChange() };
    return [
      { ...day, control: fromDate, label: 'FROM_DATE_FORMAT', max: this.value().toDate },
      { ...day, control: toDate, label: 'TO_DATE_FORMAT', min: this.value().fromDate },
    ];
  });

  private onDateChange(): void {
    const { fromDate, toDate } = this.form().getRawValue();
    // Both ends count: a difference of 2 days gives 3, and the same day twice gives 1. With a date
    // missing it is 0.
    const days = fromDate && toDate ? this.dates.getDateDiff(toDate, fromDate) + 1 : 0;
    // A last day before the first would give a negative count: a difference of -3 makes -2, which
    // is stored as 0.
    this.form().controls.leaveDuration.setValue(Math.max(0, days));
  }
}
