/*
 * Edits the dates of a leave and shows the counts that follow from them. A changed field goes
 * through AFTER_CHANGE, and the result is written back to the duration group of the LeaveState
 * form, or the group is restored when the dates no longer agree. The value signal follows that
 * form, and the limits of the date fields, the enabled controls and the rows for reading are
 * derived from it. Changes of dates also empty the station dates, and an accepted first day is
 * reported to LeaveLookups.
 */
import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { MatOption, MatSelect } from '@angular/material/select';
import { TranslatePipe } from '@ngx-translate/core';
import { UtilityService } from '../../../core/dates/utility.service';
import { controlState, enabledWhile } from '../../../core/inputs/control-state';
import { FieldModule } from '../../../core/inputs/field.module';
import { MaxLimitDirective, MinLimitDirective } from '../../../core/inputs/limit.directives';
import { OnlyIntegerDirective } from '../../../core/inputs/number.directives';
import { ReadonlyField, ReadonlyFieldsComponent } from '../../application/fields/readonly-fields.component';
import { DateFieldSettings, DateFieldsComponent } from '../../application/fields/date-fields.component';
import { LeaveTypesMapping } from '../leave-codes';
import { LeaveLookups } from '../leave-lookups.service';
import { LeavePanel } from '../leave-panel';
import { LeaveState } from '../leave-state';
import { AFTER_CHANGE, DurationField, LeaveTerms, dayAfter, dayBefore, latestToDate, spanOf } from './duration-rules';

const PARTS_OF_DAY = [
  { name: 'Full day', value: 'FD' },
  { name: 'Half day (Forenoon)', value: 'FN' },
  { name: 'Half day (Afternoon)', value: 'AN' },
];

/**
 * The keys are the names of the errors that the control of the holidays can have.
 */
const HOLIDAY_MESSAGES: Readonly<Record<string, string>> = {
  maxLimit: 'ERROR_HOLIDAY_MAX_LIMIT_REQUIRED',
  minLimit: 'ERROR_HOLIDAY_MIN_LIMIT_REQUIRED',
  integerOnly: 'ERROR_HOLIDAY_MAX_REQUIRED',
};

type DateField = Exclude<DurationField, 'halfOrFull' | 'numHolidays'>;

/** The dates of the leave, and all that is worked out from them. */
@Component({
  selector: 'app-form-leave-duration',
  imports: [
    DateFieldsComponent,
    FieldModule,
    MatOption,
    MatSelect,
    MaxLimitDirective,
    MinLimitDirective,
    OnlyIntegerDirective,
    ReactiveFormsModule,
    ReadonlyFieldsComponent,
    TranslatePipe,
  ],
  templateUrl: './form-leave-duration.component.html',
  styleUrl: '../leave-panel.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FormLeaveDurationComponent implements LeavePanel {
  private readonly state = inject(LeaveState);
  private readonly lookups = inject(LeaveLookups);
  private readonly dates = inject(UtilityService);
  protected readonly form = this.state.form.controls.duration;
  protected readonly isEditable = this.state.isEditable;
  protected readonly partsOfDay = PARTS_OF_DAY;

  /**
   * Raw, because controls are disabled in turn and for readers, and their values are still needed
   * for limits and rows.
   */
  private readonly value = controlState(
    () => this.form,
    () => this.form.getRawValue(),
  );
  /**
   * The duration is 0 while the first or the last day is missing, so the panel stays invalid even
   * if no validator objects. Half a day, 0.5, is enough.
   */
  readonly isInvalid = controlState(
    () => this.form,
    () => this.form.invalid || this.form.controls.duration.value <= 0,
  );

  private readonly leaveType = computed(() => this.state.typeDependents().abbreviation);
  protected readonly isCasual = computed(() => this.leaveType() === LeaveTypesMapping.CASUAL);
  /**
   * Holidays and half days don't shorten it: a forenoon off has a duration of 0.5 but a span of 1,
   * which keeps the choice of the part of day open.
   */
  protected readonly span = computed(() => spanOf(this.value()));
  /**
   * Built anew with each change of the form, so that every limit fits the present dates. For a
   * leave from the 10th to the 12th, the prefix may begin on the 9th at the latest and the suffix
   * end on the 13th at the earliest.
   */
  protected readonly dateFields = computed((): DateFieldSettings[] => {
    const { fromDate, toDate } = this.value();
    const after = dayAfter(toDate);
    const date = (field: DateField, label: string, more: Partial<DateFieldSettings> = {}) => ({
      control: this.form.controls[field],
      label,
      // Each field reports under its own name, which picks the rule to apply.
      changed: () => this.datesChanged(field),
      ...more,
    });
    return [
      date('fromDate', 'LEAVE_FROM_DATE_FORMAT', { required: 'ERROR_LEAVE_FROM_DATE_REQUIRED' }),
      date('toDate', 'LEAVE_TO_DATE_FORMAT', {
        required: 'ERROR_LEAVE_TO_DATE_REQUIRED',
        start: fromDate,
        min: fromDate,
        max: latestToDate(fromDate, this.terms()),
      }),
      date('prefixFromDate', 'PREFIX_FROM_DATE_FORMAT', { start: fromDate, max: dayBefore(fromDate) }),
      date('suffixToDate', 'SUFFIX_TO_DATE_FORMAT', { start: after, min: after }),
    ];
  });

  /**
   * A count of -1.5 gives two messages, for the lower limit and for the whole number. A new
   * validator on this control needs an entry in HOLIDAY_MESSAGES, or its message would be
   * undefined.
   */
  protected readonly holidayMessages = controlState(
    () => this.form.controls.numHolidays,
    () => Object.keys(this.form.controls.numHolidays.errors ?? {}).map((error) => HOLIDAY_MESSAGES[error]!),
  );

  protected readonly joining = computed((): ReadonlyField[] => [
    { label: 'LEAVE_JOINING', value: this.dates.parseDate(this.value().joinDate) },
  ]);
  /**
   * Half-pay days are shown only for commuted leave and the absence from the office only for
   * casual leave; the rules set them to 0 otherwise.
   */
  protected readonly counts = computed((): ReadonlyField[] => {
    const { duration, numHalfPayLeave, totAbsence, remBal } = this.value();
    return [
      { label: 'LEAVE_DURATION', value: duration },
      ...(this.leaveType() === LeaveTypesMapping.COMMUTED ? [{ label: 'HALF_LEAVE_NO', value: numHalfPayLeave }] : []),
      ...(this.isCasual() ? [{ label: 'OFFICE_ABSENCE', value: totAbsence }] : []),
      { label: 'LEAVE_BALANCE', value: remBal },
    ];
  });
  /**
   * The same labels and order as the date fields, because the rows are made from them. Reading
   * value here also renews the rows when a control changes.
   */
  protected readonly chosen = computed((): ReadonlyField[] => {
    const { halfOrFull, numHolidays } = this.value();
    const partOfDay = PARTS_OF_DAY.find(({ value }) => value === halfOrFull)?.name;
    return [
      ...this.dateFields().map(({ label, control }) => ({ label, value: this.dates.parseDate(control.value) })),
      ...(this.isCasual() ? [{ label: 'LEAVE_DAY_DETAILS', value: partOfDay }] : []),
      ...this.joining(),
      ...(this.isCasual() ? [{ label: 'HOLIDAY_LIST', value: numHolidays }] : []),
      ...this.counts(),
    ];
  });

  constructor() {
    const { fromDate, toDate, prefixFromDate, suffixToDate, halfOrFull, numHolidays } = this.form.controls;
    // The shared condition comes first: in an application that isn't editable, no control opens
    // whatever its own condition says.
    const whileEditable = (control: typeof fromDate | typeof halfOrFull | typeof numHolidays, also: () => boolean) =>
      enabledWhile(control, () => this.state.isEditable() && also());
    whileEditable(fromDate, () => true);
    whileEditable(toDate, () => !!this.value().fromDate);
    whileEditable(prefixFromDate, () => !!this.value().fromDate);
    // After a forenoon off the rules clear the suffix, and the disabled field keeps a new one from
    // being chosen.
    whileEditable(suffixToDate, () => !!this.value().toDate && this.value().halfOrFull !== 'FN');
    whileEditable(halfOrFull, () => this.isCasual() && this.span() === 1);
    // Holidays can only be counted once both days are known.
    whileEditable(numHolidays, () => this.isCasual() && this.span() > 0);
  }

  private datesChanged(field: DateField): void {
    // Happens whatever the rules say, as days away from the station were chosen for the former
    // dates.
    this.state.form.emptyStationDates();
    // The rule has to run first: only a first day that it accepted is reported. A cleared or
    // refused one has just emptied the duration.
    if (this.changed(field) && field === 'fromDate') this.lookups.fromDateChanged();
  }

  protected partOfDayChanged(): void {
    const { suffixToDate } = this.form.controls;
    // Read before the rule runs, which may clear the suffix. Changing to FN with a suffix up to
    // the 12th removes it and so empties the station dates; changing to AN keeps both.
    const hadSuffix = !!suffixToDate.value;
    this.changed('halfOrFull');
    if (hadSuffix && !suffixToDate.value) this.state.form.emptyStationDates();
  }

  /** False when the dates had to be emptied. */
  protected changed(field: DurationField): boolean {
    // The control already holds the new entry, so this is the leave after the change but before
    // its consequences.
    const before = this.form.getRawValue();
    // Three results are possible: null for dates that disagree, the very same object for a holiday
    // count that can't be used, and a new object to write back. The comparison below relies on
    // that identity, so a rule mustn't alter the leave it is given.
    const leave = AFTER_CHANGE[field](before, this.terms());
    if (!leave) this.state.form.restoreDuration();
    // A count that isn't complete yet is left as it is typed.
    else if (leave !== before) this.form.patchValue(leave);
    // Also true when a count was left as typed, since no date was lost.
    return !!leave;
  }

  /**
   * Gathered anew for each use, so a type, purpose or balance changed in the meantime counts from
   * the next change on. A missing percentage is taken as 0, which debits no half-pay leave.
   */
  private terms(): LeaveTerms {
    return {
      leaveType: this.leaveType(),
      deductedPercent: this.state.typeDependents().deductedPercent ?? 0,
      availBal: this.state.form.controls.details.controls.availBal.value,
      durationLimit: this.state.durationLimit(),
    };
  }
}
