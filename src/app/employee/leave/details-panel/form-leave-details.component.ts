/*
 * Lets the user choose department, type and purpose of a leave in that order, each choice enabling
 * the next. The values live in the details group of the LeaveState form, which this panel shares
 * with the rest of the application, and the options come from lists that LeaveLookups tracks. A
 * signal over the raw form value feeds the department's description and the rows for reading, and
 * the state of the three lists decides together with the form whether the panel is complete.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { MatIconButton } from '@angular/material/button';
import { MatOption, MatSelect } from '@angular/material/select';
import { mdiInformationOutline } from '@mdi/js';
import { TranslatePipe } from '@ngx-translate/core';
import { controlState, enabledWhile } from '../../../core/inputs/control-state';
import { IconComponent } from '../../../core/icon/icon.component';
import { FieldModule } from '../../../core/inputs/field.module';
import { ReadonlyField, ReadonlyFieldsComponent } from '../../application/fields/readonly-fields.component';
import { NotLoadedComponent } from '../../application/not-loaded/not-loaded.component';
import { LeaveLookups } from '../leave-lookups.service';
import { LeavePanel } from '../leave-panel';
import { LeaveState } from '../leave-state';
import { LeaveOption } from '../records/choices';

/** By department: the rule that its earned leave follows. Other departments have no description. */
const DEPARTMENT_INFO: Readonly<Record<string, string | undefined>> = {
  '': 'INFO_MSG_DEFAULT',
  '166': 'INFO_MSG_RULE_NO_20_21',
  '167': 'INFO_MSG_RULE_NO_142',
  '186': 'INFO_MSG_RULE_NO_20_141',
};

/**
 * The lists that this panel depends on; invalid, awaited, failed and retry all go through these
 * same names.
 */
const LISTS = ['depts', 'types', 'purposes'] as const;

/** What kind of leave it is, and the account that it is taken from. */
@Component({
  selector: 'app-form-leave-details',
  imports: [
    FieldModule,
    IconComponent,
    MatIconButton,
    MatOption,
    MatSelect,
    NotLoadedComponent,
    ReactiveFormsModule,
    ReadonlyFieldsComponent,
    TranslatePipe,
  ],
  templateUrl: './form-leave-details.component.html',
  styleUrls: ['../leave-panel.scss', './form-leave-details.component.scss'],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FormLeaveDetailsComponent implements LeavePanel {
  protected readonly state = inject(LeaveState);
  protected readonly lookups = inject(LeaveLookups);
  protected readonly form = this.state.form.controls.details;
  protected readonly infoIcon = mdiInformationOutline;

  /**
   * The raw value includes disabled controls. The choices are disabled in turn, and a plain value
   * would leave them out just when they are to be shown for reading.
   */
  private readonly value = controlState(
    () => this.form,
    () => this.form.getRawValue(),
  );
  protected readonly isDeptInfoOpened = signal(true);
  /**
   * Department 166 gives INFO_MSG_RULE_NO_20_21; one that the table lacks gives undefined.
   */
  protected readonly deptInfo = computed(() => DEPARTMENT_INFO[this.value().dept]);

  protected readonly number = computed((): ReadonlyField[] => [
    { label: 'APPLICATION_NUMBER', value: this.state.applicationNo() },
  ]);
  /**
   * Kept apart from the chosen rows because it is also a part of them, between type and purpose.
   */
  protected readonly account = computed((): ReadonlyField[] => [
    { label: 'LEAVE_DEBT_FROM', value: this.value().debitedFrom },
    { label: 'BALANCE_LEAVE_DETAILS', value: this.value().availBal },
  ]);

  /**
   * The form holds only the option's value, so its name is missing for as long as the list has no
   * such option.
   */
  protected readonly department = computed((): ReadonlyField[] => [
    { label: 'LEAVE_DEPT', value: optionName(this.state.leaveDepts(), this.value().dept) },
  ]);
  protected readonly chosen = computed((): ReadonlyField[] => {
    const { type, purpose } = this.value();
    return [
      { label: 'LEAVE_TYPE', value: optionName(this.state.leaveTypes(), type) },
      ...this.account(),
      { label: 'LEAVE_PURPOSE', value: optionName(this.state.leavePurposes(), purpose) },
    ];
  });

  /**
   * Angular leaves disabled controls out of validation, so a type that can't be chosen yet doesn't
   * make the form invalid. The check of the lists has to come on top.
   */
  private readonly isFormInvalid = controlState(
    () => this.form,
    () => this.form.invalid,
  );
  /** Without an answer nobody knows what there is to choose, nor how long the leave may be. */
  readonly isInvalid = computed(() => this.isFormInvalid() || LISTS.some((list) => this.lookups.isOpen(list)));
  /**
   * One list still on its way is enough, and likewise one failed list for hasFailed.
   */
  readonly isAwaited = computed(() => LISTS.some((list) => this.lookups.isAwaited(list)));
  protected readonly hasFailed = computed(() => LISTS.some((list) => this.lookups.hasFailed(list)));

  constructor() {
    const { dept, type, purpose } = this.form.controls;
    enabledWhile(dept, this.state.isNew);
    // The type needs a department and the purpose needs a type. Both conditions read the value
    // signal, so they follow each choice. Department and type are open only in a new application,
    // the purpose for as long as it is editable.
    enabledWhile(type, () => this.state.isNew() && !!this.value().dept);
    enabledWhile(purpose, () => this.state.isEditable() && !!this.value().type);
  }

  protected retry(): void {
    LISTS.forEach((list) => this.lookups.retry(list));
  }
}

function optionName(options: readonly LeaveOption[], value: string): string | undefined {
  return options.find(({ optionValue }) => optionValue === value)?.optionName;
}
