/*
 * Shows the employee on leave at the head of the leave form. The number control belongs to the
 * shared form in `LeaveState`; typing in it calls `changedEmpNo()`, which clears the employee
 * there. The read-only rows and `isInvalid` follow from that employee, so they change again once a
 * lookup has stored one.
 */
import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { controlState, enabledWhile, isLeftEmpty } from '../../../core/inputs/control-state';
import { FieldModule } from '../../../core/inputs/field.module';
import { ApplicationSession } from '../../application/application-session';
import { ReadonlyField, ReadonlyFieldsComponent } from '../../application/fields/readonly-fields.component';
import { LeaveLookups } from '../leave-lookups.service';
import { LeavePanel } from '../leave-panel';
import { LeaveState } from '../leave-state';

/** Whose leave it is. Only an authority that files for somebody else names the employee. */
@Component({
  selector: 'app-form-emp-details',
  imports: [FieldModule, ReactiveFormsModule, ReadonlyFieldsComponent, TranslatePipe],
  template: `
    @if (isEmpNoTyped()) {
      <mat-form-field>
        <mat-label>{{ 'EMPLOYEE_NUMBER' | translate }}</mat-label>
        <input matInput autocomplete="off" [formControl]="empNo" (input)="lookups.changedEmpNo()" />
        @if (isEmpty()) {
          <mat-error>{{ 'EMP_REQ_ERR' | translate }}</mat-error>
        }
      </mat-form-field>
    }
    <app-readonly-fields keepsRoom [fields]="fields()" />
  `,
  styleUrl: '../leave-panel.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FormEmpDetailsComponent implements LeavePanel {
  private readonly state = inject(LeaveState);
  private readonly session = inject(ApplicationSession);
  protected readonly lookups = inject(LeaveLookups);

  protected readonly empNo = this.state.form.controls.employee.controls.empNo;
  /**
   * A saved application keeps its employee, so the input goes as soon as the state is no longer
   * new.
   */
  protected readonly isEmpNoTyped = computed(() => !this.session.isApplicant && this.state.isNew());
  protected readonly isEmpty = isLeftEmpty(() => this.empNo);
  /**
   * Turns the control's value into something `fields` can follow: a computed does not notice a
   * change in a plain form control.
   */
  private readonly number = controlState(
    () => this.empNo,
    () => this.empNo.value,
  );

  /**
   * The number appears once: as the input while it is typed, as the first row otherwise. Without
   * an employee the other rows stay, with undefined values.
   */
  protected readonly fields = computed((): ReadonlyField[] => {
    const employee = this.state.employee();
    return [
      ...(this.isEmpNoTyped() ? [] : [{ label: 'EMPLOYEE_NUMBER', value: this.number() }]),
      { label: 'EMPLOYEE_NAME', value: employee?.empFullName },
      { label: 'POST_NAME', value: employee?.postName },
      { label: 'LEAVE_DEPT_NAME', value: employee?.department },
    ];
  });

  /** A number alone is nobody yet. */
  readonly isInvalid = computed(() => !this.state.employee());

  /**
   * The control is required, but a disabled one is not checked, so an applicant is not held up by
   * it.
   */
  constructor() {
    enabledWhile(this.empNo, this.isEmpNoTyped);
  }
}
