import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { tap } from 'rxjs';
import { ActionFlow } from '../application/action-flow';
import { ApplicationPdfService } from '../application/application-pdf.service';
import { APPLICATION_PROVIDERS } from '../application/application-providers';
import { ApplicationSession } from '../application/application-session';
import { ApplicationFrameComponent, FrameButton } from '../application/frame/application-frame.component';
import { StepAccordionComponent } from '../application/steps/step-accordion.component';
import { StepComponent } from '../application/steps/step.component';
import { Steps } from '../application/steps/steps';
import { Submission } from '../application/submissions';
import { ForwardLeave } from '../leave/forward-leave/forward-leave.service';
import { DECISION_SHEET, LEAVE_STATUS } from '../leave/leave.settings';
import { LeaveService } from '../leave/leave.service';
import { LeaveEmployeeDetails, LeaveForwardChoice, LeaveForwardingAuthority } from '../leave/records/employee';
import { JoiningReportDetails } from '../leave/records/joining-report';
import { JoiningReportForm1Component } from './employee-panel/joining-report-form1.component';
import { JoinableLeaves } from './joinable-leaves.service';
import { newReport, toRecord } from './joining-report-form';
import { JOINING_REPORT_PDF } from './joining-report.settings';
import { JoiningReportForm2Component } from './leaves-panel/joining-report-form2.component';

/** Back on duty after one or more leaves: the employee names them, an authority accepts the report. */
@Component({
  selector: 'app-joining-report',
  imports: [
    ApplicationFrameComponent,
    JoiningReportForm1Component,
    JoiningReportForm2Component,
    StepAccordionComponent,
    StepComponent,
  ],
  templateUrl: './joining-report.component.html',
  providers: [APPLICATION_PROVIDERS, ForwardLeave, JoinableLeaves],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class JoiningReportComponent {
  private readonly session = inject(ApplicationSession);
  private readonly leave = inject(LeaveService);
  private readonly forwarding = inject(ForwardLeave);
  private readonly joinable = inject(JoinableLeaves);
  private readonly pdf = inject(ApplicationPdfService);
  protected readonly steps = new Steps();

  private readonly employee = signal<LeaveEmployeeDetails | undefined>(undefined);
  private readonly stored = signal<JoiningReportDetails | undefined>(undefined);
  /** A report that has gone out can't go out again. */
  private readonly isSubmitted = signal(false);
  private authorities?: LeaveForwardingAuthority[];

  protected readonly isLoaded = computed(() => !!(this.stored() ?? this.employee()));
  protected readonly isNewReport = computed(() => !this.stored() && !this.isSubmitted());
  protected readonly report = computed(() => {
    const { empId = '', empFullName = '', postName = '', department = '' } = this.employee() ?? {};
    const employee = { empNo: this.session.extras?.getEmpNo() ?? '', empId, empFullName, postName, department };
    return this.stored() ?? newReport(employee, this.joinable.chosen());
  });
  private readonly canForward = computed(() => this.isNewReport() && this.report().leaves.length > 0);
  protected readonly canFinish = computed(() => (this.session.isApplicant ? this.canForward() : this.isLoaded()));

  private readonly flow = new ActionFlow<LeaveForwardChoice>({
    sheet: DECISION_SHEET,
    offered: () => ['approve', 'reject'],
    entries: [this.joinable],
    loaders: 'byAction',
    choose: () => this.forwarding.choose(this.report().employeeDetails.empId, this.authorities),
    send: (submission, choice) => this.submit(submission, choice),
    submitted: (submission, number) => {
      if (submission === 'forward') this.download(number, false);
    },
  });

  protected readonly buttons = computed((): FrameButton[] => {
    if (!this.isLoaded()) return [];
    if (this.session.isApplicant) {
      return this.isNewReport()
        ? [{ name: 'FORWARD_BTN', press: () => void this.flow.forward(), disabled: !this.canForward() }]
        : [];
    }
    return [
      { name: 'PROCEED_BTN', press: () => void this.flow.proceed() },
      { name: 'DOWNLOAD_APPLICATION_BTN', press: () => this.download(this.report().leaveRequestId, true) },
    ];
  });

  constructor() {
    if (this.session.taken) this.openStored(this.session.taken.requestId);
    else if (this.session.isApplicant) this.openNew();
  }

  protected finish(): void {
    void (this.session.isApplicant ? this.flow.forward() : this.flow.proceed());
  }

  private openStored(leaveApplicationId: string): void {
    const request = this.session.request({ leaveApplicationId });
    this.session.load(this.leave.getJoiningReportDetails(request)).subscribe((stored) => {
      if (stored) this.stored.set(stored);
      else void this.session.failAndLeave('JOINING_REPORT_DETAILS_ERROR_MSG');
    });
  }

  private openNew(): void {
    const { empNo } = this.report().employeeDetails;
    const request = this.session.request({ employeeNo: empNo, activeFlag: 'LEAVEAPP' });
    this.session.load(this.leave.getEmployeeDetails(request)).subscribe((employee) => {
      if (!employee) {
        void this.session.failAndLeave('EMPLOYEE_DETAILS_ERROR_MSG');
        return;
      }
      this.employee.set(employee);
      this.joinable.load(employee.empId);
      void this.session.unlessAbandoned(() => this.knowAuthorities(employee.empId));
    });
  }

  /** Saves the wait when the report is forwarded; without an answer they are asked for again then. */
  private async knowAuthorities(empId: string): Promise<void> {
    this.authorities = (await this.forwarding.fetchForwardAuthList(empId)) ?? undefined;
  }

  private submit(submission: Submission, choice?: LeaveForwardChoice) {
    const record = toRecord(this.report(), LEAVE_STATUS[submission], choice);
    return this.leave.submitJoiningReport(this.session.request(record)).pipe(tap(() => this.isSubmitted.set(true)));
  }

  private download(id: string, open: boolean): void {
    this.pdf.downloadApplicationReport(JOINING_REPORT_PDF, id, open);
  }
}
