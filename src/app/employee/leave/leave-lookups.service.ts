/*
 * Runs the lookups behind the leave form and puts their answers into `LeaveState`. The choices
 * form a chain of department, type and purpose: a change empties what comes after it, drops the
 * lookups still running for that and asks for new lists. The restore methods follow the same
 * chain, each calling the next. Most requests need an employee in the state, so `loadEmployee`
 * comes before the choices; a reopened draft fills its lists without emptying the form.
 */
import { Injectable, inject } from '@angular/core';
import { UtilityService } from '../../core/dates/utility.service';
import { ApplicationMessages } from '../application/application-messages.service';
import { ChoiceLookups } from '../application/choice-lookups';
import { LeaveDocuments } from './documents/leave-documents.service';
import { LeaveState } from './leave-state';
import { LeaveService } from './leave.service';
import { LeaveCheckItem, LeaveTypeOption, getLeavePurposeDependents, getLeaveTypeDependents } from './records/choices';
import { LeaveEmployeeDetails, PrevLeaveDetails } from './records/employee';
import { LeaveApplicationDetails } from './records/leave-application';

type RuleRows = readonly LeaveCheckItem[];
/**
 * The names under which lookups are asked, dropped and checked, so that one can be replaced
 * without touching the others.
 */
type Lookup = 'employee' | 'depts' | 'types' | 'purposes' | 'rules' | 'declarations' | 'purposeDocs' | 'previousLeave';

/** What each choice in the leave form sets off: later choices are emptied and their lists asked for anew. */
@Injectable()
export class LeaveLookups extends ChoiceLookups<Lookup> {
  private readonly state = inject(LeaveState);
  private readonly leave = inject(LeaveService);
  private readonly messages = inject(ApplicationMessages);
  private readonly documents = inject(LeaveDocuments);
  private readonly dates = inject(UtilityService);
  private readonly form = this.state.form.controls;

  /** The employee's leave before this one. */
  prevLvDetails?: PrevLeaveDetails;

  /** Panel 1: another employee is typed. */
  changedEmpNo(): void {
    // The employee goes at once, and the running lookup is dropped so that an answer for the
    // former number can't bring somebody back. The chosen department stays.
    this.state.employee.set(undefined);
    this.drop('employee');
    this.restoreType();
  }

  loadEmployee(): void {
    // A second call while the first still runs is ignored, not sent again.
    if (this.isRunning('employee')) return;
    const { empNo } = this.form.employee.getRawValue();
    const request = this.session.request({ employeeNo: empNo, activeFlag: 'LEAVEAPP' });
    this.ask('employee', this.leave.getEmployeeDetails(request), (employee) => {
      if (employee) {
        this.state.employee.set(employee);
        // A department may have been chosen for somebody else.
        if (this.form.details.controls.dept.value) this.selectDept();
      } else if (this.session.isApplicant) {
        // An applicant can't type another number, so the failure ends the application; an
        // authority gets an alert and may correct it.
        void this.session.failAndLeave('EMPLOYEE_DETAILS_ERROR_MSG');
      } else {
        void this.messages.alert('ERROR_TITLE', 'EMPLOYEE_DETAILS_ERROR_MSG');
      }
    });
  }

  askDepts(): void {
    this.ask('depts', this.leave.getLeaveDepts({}), (rows) => this.state.leaveDepts.set(rows ?? []));
  }

  /** Panel 2, like the two that follow. */
  selectDept(): void {
    // Comes before the check for an employee, so the old type and its lists are emptied even when
    // nothing can be asked yet.
    this.restoreType();
    const employee = this.state.employee();
    // Asked for once it is known whose leave it is.
    if (!employee) return;
    const types = this.leave.getLeaveTypes({
      employeeId: employee.empId,
      srv: employee.serviceTypeId,
      dept: this.form.details.controls.dept.value,
      employmentType: employee.employmentTypeId,
      employeeType: employee.empTypeId,
      genderType: employee.genderId,
    });
    this.ask('types', types, (rows) => this.state.leaveTypes.set(rows ?? []));
  }

  selectType(): void {
    // Has to come first, as it resets the balance and the debited type that are filled in below.
    // With a balance of 30, both `availBal` and `remBal` go to 0 and then to 30.
    this.restoreDependents();
    const leaveType = this.form.details.controls.type.value;
    const dependents = getLeaveTypeDependents(this.state.leaveTypes() as LeaveTypeOption[], leaveType);
    const balance = dependents.balance ?? 0;
    this.state.typeDependents.set(dependents);
    this.form.details.patchValue({ debitedFrom: dependents.debitedFrom ?? '', availBal: balance });
    this.form.duration.patchValue({ remBal: balance });

    this.askPurposes(leaveType);
    // In a new application a single rule is ticked for the user; with two or more, or in a stored
    // one, the list stays as answered.
    this.askRules(leaveType, (rules) =>
      this.state.isNew() && rules.length === 1 ? rules.map((rule) => ({ ...rule, value: true })) : rules,
    );
    this.ask('declarations', this.leave.getLeaveDeclarations({ leaveType }), (rows) =>
      this.state.leaveDeclarations.set(rows ?? []),
    );
  }

  selectPurpose(): void {
    // Sets the limit to 0, so the limit of the new purpose must be taken after it.
    this.restorePurpose();
    const leavePurpose = this.form.details.controls.purpose.value;
    this.takeLimit();
    this.ask('purposeDocs', this.leave.getLeavePurposeDocs({ leavePurpose }), (rows) =>
      this.askForDocuments(rows ?? []),
    );
  }

  /** Panel 3: a first day was accepted. */
  fromDateChanged(): void {
    // Needs an employee and a chosen type in the state; the abbreviation is empty if the type has
    // none.
    const request = this.session.request({
      employee: { intEmpId: this.employee().empId, requestId: '' },
      leave: { leaveTypeAbbre: this.state.typeDependents().abbreviation ?? '' },
      fromDate: this.dates.parseDate(this.form.duration.controls.fromDate.value),
    });
    // Without an answer none is named: the one known before belongs to other dates, or to somebody else.
    this.ask(
      'previousLeave',
      this.leave.getPrevLeaveDetails(request),
      (previous) => (this.prevLvDetails = previous ?? undefined),
    );
  }

  /** A draft may get another purpose and other rules. */
  reopenDraft({ type, lvRuleList }: LeaveApplicationDetails): void {
    // Ids are compared as text, since the stored ones may be numbers. A stored row with rule 53
    // and employee rule 901 ticks rule "53" and gives it "901"; a rule without a stored row is
    // unticked, with an empty id.
    const ticked = new Map(lvRuleList.map((row) => [String(row.leaveRuleId), String(row.employeeRuleId ?? '')]));
    // The limit is read from the list of purposes, so it has to wait until that list has come.
    this.askPurposes(type, () => this.takeLimit());
    this.askRules(type, (rules) =>
      rules.map((rule) => ({ ...rule, value: ticked.has(rule.id), empId: ticked.get(rule.id) ?? '' })),
    );
  }

  /**
   * `then` runs after an empty answer too, when the purposes already in the state remain.
   */
  private askPurposes(leaveType: string, then?: () => void): void {
    const purposes = this.leave.getLeavePurposes({
      srv: this.employee().serviceTypeId,
      dept: this.form.details.controls.dept.value,
      leaveType,
    });
    this.ask('purposes', purposes, (rows) => {
      // Without any a draft still shows the purpose that it has.
      if (rows?.length) this.state.leavePurposes.set(rows);
      then?.();
    });
  }

  /**
   * The callback decides which rules start ticked, as a new application and a draft differ in
   * that. It gets an empty list when there is no answer.
   */
  private askRules(leaveType: string, ticked: (rules: RuleRows) => RuleRows): void {
    const { serviceTypeId: srv, employmentTypeId: employmentType } = this.employee();
    this.ask('rules', this.leave.getLeaveRules({ srv, employmentType, leaveType }), (rules) =>
      this.state.leaveRules.set(ticked(rules ?? [])),
    );
  }

  /**
   * Looks the chosen purpose up in the loaded list; 0 when it has no limit of its own.
   */
  private takeLimit(): void {
    const { purpose } = this.form.details.getRawValue();
    this.state.durationLimit.set(getLeavePurposeDependents(this.state.leavePurposes(), purpose).maxLimit ?? 0);
  }

  /**
   * Leaves the department alone, as this also runs when the employee changes.
   */
  private restoreType(): void {
    this.drop('types');
    this.form.details.controls.type.reset();
    this.state.leaveTypes.set([]);
    this.state.typeDependents.set({});
    this.restoreDependents();
  }

  private restoreDependents(): void {
    this.drop('purposes', 'rules', 'declarations');
    const { debitedFrom, availBal, purpose } = this.form.details.controls;
    // The balance must be reset before `restorePurpose()` is called, because `restoreDuration()`
    // copies it into the remaining days.
    [debitedFrom, availBal, purpose].forEach((control) => control.reset());
    this.state.leavePurposes.set([]);
    this.state.leaveRules.set([]);
    this.state.leaveDeclarations.set([]);
    this.restorePurpose();
  }

  private restorePurpose(): void {
    // Both answers would belong to a purpose or to days that are being emptied.
    this.drop('purposeDocs', 'previousLeave');
    this.state.form.restoreDuration();
    this.state.durationLimit.set(0);
    this.askForDocuments([]);
  }

  private askForDocuments(docs: readonly LeaveCheckItem[]): void {
    // The call below passes no rows, so the list is put into the state first.
    this.state.leavePurposeDocs.set(docs);
    this.documents.showPurposeDocs();
  }

  /**
   * The assertion checks nothing at run time: without an employee the callers fail when they read
   * a property of it.
   */
  private employee(): LeaveEmployeeDetails {
    return this.state.employee()!;
  }
}
