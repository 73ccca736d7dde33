/*
 * Runs the leave screen: it fills the shared state for a new or a stored application, and connects
 * the panels, the documents and the submission to one action flow. The constructor picks the way
 * in, and the panels then work on the state and the form. When the user proceeds, the flow relies
 * on the callbacks given here to check the form, find a recipient, decide whether an approval may
 * go out and send the leave. Lookups, state and submission are provided by the component, so each
 * opened screen starts with its own.
 */
import { ChangeDetectionStrategy, Component, computed, inject, viewChildren } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { ActionFlow } from '../application/action-flow';
import { ApplicationMessages } from '../application/application-messages.service';
import { ApplicationPdfService } from '../application/application-pdf.service';
import { APPLICATION_PROVIDERS } from '../application/application-providers';
import { ApplicationSession } from '../application/application-session';
import { ApplicationFrameComponent, FrameButton } from '../application/frame/application-frame.component';
import { StepAccordionComponent } from '../application/steps/step-accordion.component';
import { StepComponent } from '../application/steps/step.component';
import { Steps } from '../application/steps/steps';
import { Forwarding } from '../application/submissions';
import { FormLeaveDetailsComponent } from './details-panel/form-leave-details.component';
import { LeaveDocuments } from './documents/leave-documents.service';
import { FormLeaveDurationComponent } from './duration-panel/form-leave-duration.component';
import { FormEmpDetailsComponent } from './employee-panel/form-emp-details.component';
import { ForwardLeave } from './forward-leave/forward-leave.service';
import { FormModeMapping } from './leave-codes';
import { LeaveLookups } from './leave-lookups.service';
import { LeavePanel } from './leave-panel';
import { LeaveState } from './leave-state';
import { LeaveSubmission } from './leave-submission.service';
import { LEAVE_PDF, LEAVE_SHEET } from './leave.settings';
import { LeaveService } from './leave.service';
import { FormUploadsReasonComponent } from './reason-panel/form-uploads-reason.component';
import { LeaveForwardChoice } from './records/employee';
import { LeaveApplicationDetails } from './records/leave-application';
import { FormRulesDeclsComponent } from './rules-panel/form-rules-decls.component';

/**
 * Step numbers for steps.go, used to take the user to the panel where something is to be done.
 */
const DETAILS = 1;
const DOCUMENTS = 3;
const DECLARATIONS = 4;

/** Leave from application to decision: the applicant fills it in, authorities read it and act on it. */
@Component({
  selector: 'app-leave',
  imports: [
    ApplicationFrameComponent,
    FormEmpDetailsComponent,
    FormLeaveDetailsComponent,
    FormLeaveDurationComponent,
    FormRulesDeclsComponent,
    FormUploadsReasonComponent,
    StepAccordionComponent,
    StepComponent,
    TranslatePipe,
  ],
  templateUrl: './leave.component.html',
  providers: [APPLICATION_PROVIDERS, ForwardLeave, LeaveDocuments, LeaveLookups, LeaveState, LeaveSubmission],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LeaveComponent {
  private readonly session = inject(ApplicationSession);
  private readonly messages = inject(ApplicationMessages);
  private readonly leave = inject(LeaveService);
  private readonly forwarding = inject(ForwardLeave);
  private readonly pdf = inject(ApplicationPdfService);
  protected readonly documents = inject(LeaveDocuments);
  private readonly submission = inject(LeaveSubmission);
  protected readonly lookups = inject(LeaveLookups);
  protected readonly state = inject(LeaveState);
  protected readonly form = this.state.form.controls;
  protected readonly steps = new Steps();

  private readonly panels = viewChildren<LeavePanel>('panel');
  /**
   * One invalid panel is enough to block proceeding. While no panel is rendered the list is empty
   * and nothing counts as invalid.
   */
  private readonly isInvalid = computed(() => this.panels().some((panel) => panel.isInvalid()));

  protected readonly flow = new ActionFlow<LeaveForwardChoice>({
    sheet: LEAVE_SHEET,
    offered: this.state.offered,
    isFormValid: () => !this.isInvalid(),
    entries: [this.state.form, this.documents],
    loaders: 'byAction',
    choose: (forwarding) => this.choose(forwarding),
    send: (submission, choice) => this.submission.send(submission, choice),
    // Only a saved draft leads back to the details; after other submissions the open step stays.
    submitted: (submission) => {
      if (submission === 'save') this.steps.go(DETAILS);
    },
    // Only an approval has conditions. A rejection goes through even when a mandatory document has
    // no file.
    mayDecide: (submission) => submission !== 'approve' || this.mayApprove(),
    storedNumber: this.state.applicationNo,
    uploads: {
      send: (number) => this.documents.uploadFiles(number),
      beforeForward: 'send',
      failedAfterSave: 'INFO_SAVE_STATUSTXT',
    },
  });

  /**
   * A new application has no number to download by, so that button appears only once the mode is
   * no longer new.
   */
  protected readonly buttons = computed((): FrameButton[] => [
    { name: 'PROCEED_BTN', press: () => void this.flow.proceed(), disabled: this.isInvalid() },
    ...(this.state.isNew() ? [] : [{ name: 'DOWNLOAD_APPLICATION_BTN', press: () => this.download() }]),
  ]);

  constructor() {
    // The state takes its first mode from the same value, so both agree on whether the application
    // is new. All fields, including those written below, are initialised before this runs.
    if (this.session.taken) this.openStored(this.session.taken.requestId);
    else this.openNew();
  }

  /** The details come by themselves, unless an authority has to name the employee first. */
  protected readonly isWaitingForEmployee = computed(
    () => !this.state.employee() && (this.session.isApplicant || !this.state.isNew()),
  );

  protected passEmployee(): void {
    // Does nothing once an employee is known, so passing the step again does not load the details
    // a second time.
    if (!this.state.employee() && this.form.employee.valid) this.lookups.loadEmployee();
  }

  private openNew(): void {
    // An applicant applies for himself, so his own user id is filled in and looked up at once. An
    // authority starts with an empty number, and the lookup waits for passEmployee.
    if (this.session.isApplicant) {
      this.form.employee.setValue({ empNo: this.session.extras?.getUserId() ?? '' });
      this.lookups.loadEmployee();
    }
    this.documents.pushDoc();
    this.lookups.askDepts();
  }

  private openStored(leaveApplicationId: string): void {
    const request = this.session.request({ leaveApplicationId });
    // A failed request arrives as null and not as an error, so the empty case below is the one
    // that reports it and leaves the screen.
    this.session.load(this.leave.getLeaveDetailsFromNotification(request)).subscribe((stored) => {
      if (stored) this.show(stored);
      else void this.session.failAndLeave('LEAVE_DETAILS_ERROR_MSG');
    });
  }

  private show(stored: LeaveApplicationDetails): void {
    const { state } = this;
    // The mode is set only after the lists and the form are filled. Until then it is empty,
    // nothing is editable, and no panel takes a half-filled application for a draft.
    state.stored.set(stored);
    state.employee.set(stored.employeeDetails);
    state.applicationNo.set(stored.leaveResponse.reqId);
    state.typeDependents.set(stored.typeDependents);
    state.leaveDepts.set(stored.leaveDepartments);
    state.leaveTypes.set(stored.leaveTypes);
    state.leavePurposes.set(stored.leavePurposes);
    state.leaveRules.set(stored.leaveRules);
    state.leavePurposeDocs.set(stored.leavePurposeDocs);
    state.leaveDeclarations.set(stored.leaveDeclarations);
    state.leaveNotes.set(stored.leaveNotes);
    state.form.show(stored);
    state.mode.set(stored.formMode);
    this.lookups.prevLvDetails = stored.prevLvDetails;
    // Needs the rules, documents and declarations set above, because it writes the server's row
    // ids onto those items.
    this.submission.takeStored(stored);
    // Of the stored applications only a draft can still be changed; the others are shown as they
    // came.
    if (stored.formMode === FormModeMapping.SAVE) this.lookups.reopenDraft(stored);
    this.documents.showStored(stored);
  }

  private async choose(forwarding: Forwarding): Promise<LeaveForwardChoice | undefined> {
    const employeeId = this.state.employee()?.empId ?? '';
    if (forwarding === 'forward') return this.forwarding.choose(employeeId);
    // Other ways of forwarding need the departments before the dialog can open. A failed request
    // gives an empty list too, so both cases end in the message and no choice.
    const kavoDepts = await this.session.ask(this.leave.getLeaveKavoDept({}));
    if (kavoDepts.length) return this.forwarding.openForwardDialog({ kavoDepts, employeeId });
    this.messages.toast('Kavo_DEPT_FETCH_ERROR_MSG');
    return undefined;
  }

  /** An approval vouches for the documents and declarations, and for a leave that the balance covers. */
  private async mayApprove(): Promise<boolean> {
    const { leavePurposeDocs, leaveDeclarations, asksSatisfied } = this.state;
    // Files are checked before ticks. Touching the rows makes the missing ones show their message
    // when the step opens.
    if (this.documents.fixed().some((row) => this.documents.lacksFile(row))) {
      this.documents.touchAll();
      this.steps.go(DOCUMENTS);
      return false;
    }
    // Only mandatory items count: an optional document without a tick does not stop the approval.
    const lacks = (items: ReturnType<typeof leavePurposeDocs>) =>
      items.some((item) => item.required && !item.satisfiedVal);
    // If both lists lack a tick, the documents come first, and the declarations are asked for at
    // the next attempt.
    const missing = lacks(leavePurposeDocs()) ? DOCUMENTS : lacks(leaveDeclarations()) ? DECLARATIONS : undefined;
    if (missing !== undefined) {
      // Makes the items without a tick say so; otherwise the user would land on the step without
      // seeing why.
      asksSatisfied.set(true);
      this.steps.go(missing);
      return false;
    }
    // A balance of exactly 0 still covers the leave; -1 brings up the alert and refuses.
    if (this.form.duration.controls.remBal.value >= 0) return true;
    await this.messages.alert('ERROR_TITLE', 'APPROVE_DETAILS_ERROR_MSG');
    return false;
  }

  private download(): void {
    this.pdf.downloadApplicationReport(LEAVE_PDF, this.state.applicationNo(), true);
  }
}
