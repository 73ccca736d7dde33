/*
 * Lets an applicant fill in and forward a station leave, and an authority read and decide on one.
 * The constructor loads either the stored application or the applicant's own details, and looks up
 * the leave type. What is loaded, together with the number of a submission, determines the mode,
 * and from it follow the enabled controls, the fields shown and the buttons. Buttons start the
 * ActionFlow, which calls back for the choice of an authority, for sending, and for what comes
 * after.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { MatOption, MatSelect } from '@angular/material/select';
import { TranslatePipe } from '@ngx-translate/core';
import { map } from 'rxjs';
import { UtilityService } from '../../core/dates/utility.service';
import { controlState, enabledWhile } from '../../core/inputs/control-state';
import { firstInvalid } from '../../core/inputs/first-invalid';
import { FieldModule } from '../../core/inputs/field.module';
import { text } from '../../core/request/answer';
import { ActionFlow } from '../application/action-flow';
import { ApplicationMessages } from '../application/application-messages.service';
import { ApplicationPdfService } from '../application/application-pdf.service';
import { APPLICATION_PROVIDERS } from '../application/application-providers';
import { ApplicationSession } from '../application/application-session';
import { ContactFieldComponent } from '../application/fields/contact-field.component';
import { CountedTextComponent } from '../application/fields/counted-text.component';
import { ReadonlyField, ReadonlyFieldsComponent } from '../application/fields/readonly-fields.component';
import { ApplicationFrameComponent, FrameButton } from '../application/frame/application-frame.component';
import { Submission } from '../application/submissions';
import { ForwardLeave } from '../leave/forward-leave/forward-leave.service';
import { FormModeMapping, StationLeaveTypesMapping } from '../leave/leave-codes';
import { DECISION_SHEET, LEAVE_STATUS } from '../leave/leave.settings';
import { LeaveService } from '../leave/leave.service';
import { LeaveEmployeeDetails, LeaveForwardChoice } from '../leave/records/employee';
import { StationLeaveDetails } from '../leave/records/station-leave';
import { JourneyPeriodComponent } from './journey-period.component';
import { StationLeaveForm } from './station-leave-form';
import { JOURNEY_TYPES, STATION_LEAVE_MODES, STATION_LEAVE_PDF } from './station-leave.settings';

/** Permission to be away from the station of one's duty. Nothing is stored before it is forwarded. */
@Component({
  selector: 'app-station-leave',
  imports: [
    ApplicationFrameComponent,
    ContactFieldComponent,
    CountedTextComponent,
    FieldModule,
    JourneyPeriodComponent,
    MatOption,
    MatSelect,
    ReactiveFormsModule,
    ReadonlyFieldsComponent,
    TranslatePipe,
  ],
  templateUrl: './station-leave.component.html',
  styleUrl: './station-leave.component.scss',
  providers: [APPLICATION_PROVIDERS, ForwardLeave],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class StationLeaveComponent {
  private readonly session = inject(ApplicationSession);
  private readonly leave = inject(LeaveService);
  private readonly messages = inject(ApplicationMessages);
  private readonly forwarding = inject(ForwardLeave);
  private readonly pdf = inject(ApplicationPdfService);
  private readonly showFirstInvalid = firstInvalid();

  private readonly dates = inject(UtilityService);
  protected readonly form = new StationLeaveForm(this.dates);
  protected readonly journeyTypes = JOURNEY_TYPES;
  /**
   * Comes from the lookup for a new application and from the stored application otherwise.
   * Forwarding waits for it.
   */
  private readonly employee = signal<Partial<LeaveEmployeeDetails> | undefined>(undefined);
  private readonly stored = signal<StationLeaveDetails | undefined>(undefined);
  /** The number that this visit's submission was given. */
  private readonly submittedAs = signal<string | undefined>(undefined);
  /**
   * Not a signal, as nothing on the page is computed from it. It may still be missing when
   * forwarding starts; chooseAuthority then asks again.
   */
  private leaveType?: string;

  /** Empty until a stored application has come, when nothing may be changed yet. */
  private readonly mode = computed(() => {
    // A stored status F gives the mode F and a filled, locked form. A status outside the list,
    // such as N, counts as new and can be edited.
    const stored = this.stored();
    if (!stored && this.session.taken) return '';
    return stored && STATION_LEAVE_MODES.includes(stored.currentStatus) ? stored.currentStatus : FormModeMapping.NEW;
  });
  /**
   * The second condition closes the form as soon as a submission has its number, though the mode
   * itself stays new.
   */
  protected readonly isEditable = computed(
    () => this.mode() === FormModeMapping.NEW && this.submittedAs() === undefined,
  );
  /**
   * The form's values as a signal, so that the computed values and enabling conditions below
   * follow what is typed. Raw, because disabled fields are displayed too.
   */
  private readonly value = controlState(
    () => this.form,
    () => this.form.getRawValue(),
  );
  protected readonly isOfficial = computed(() => this.value().journeyType === StationLeaveTypesMapping.OFFICIAL);

  /**
   * The form is handed over right here, so its field has to be initialised above this one.
   */
  private readonly flow = new ActionFlow<LeaveForwardChoice>({
    sheet: DECISION_SHEET,
    offered: () => ['approve', 'reject'],
    entries: [this.form],
    loaders: 'plain',
    choose: () => this.chooseAuthority(),
    send: (submission, choice) => this.submit(submission, choice),
    // Only a forward is followed by its PDF. The number has been stored by submit at this point,
    // so the report is that of the new application.
    submitted: (submission) => {
      if (submission === 'forward') this.download(false);
    },
  });

  /**
   * The application number appears once nothing can be edited: for a stored application, and after
   * a forward. While a stored one is still loading, the line is there without a value.
   */
  protected readonly fields = computed((): ReadonlyField[] => [
    { label: 'EMPLOYEE_NUMBER', value: this.stored()?.empDetails.empNo ?? this.ownNumber },
    { label: 'EMPLOYEE_NAME', value: this.employee()?.empFullName },
    ...(this.isEditable() ? [] : [{ label: 'APPLICATION_NUMBER', value: this.number() }]),
  ]);

  /**
   * The journey as plain text. A personal journey shows no purpose, even if the form still holds
   * one.
   */
  protected readonly journey = computed((): ReadonlyField[] => {
    const { lsFromDate, lsToDate, lsFromTime, lsToTime, journeyType, purpose, lsAddress, lsContact } = this.value();
    return [
      { label: 'FROM_DATE_FORMAT', value: this.dates.parseDate(lsFromDate) },
      { label: 'TO_DATE_FORMAT', value: this.dates.parseDate(lsToDate) },
      { label: 'FROM_TIME_FORMAT', value: lsFromTime },
      { label: 'TO_TIME_FORMAT', value: lsToTime },
      { label: 'JOURNEY_TYPE', value: JOURNEY_TYPES.find(({ value }) => value === journeyType)?.name },
      { label: 'PURPOSE_DETAILS', value: this.isOfficial() ? purpose : '' },
      { label: 'ADDRESS_DETAILS', value: lsAddress },
      { label: 'CONTACT_NUMBER', value: lsContact },
    ];
  });

  /**
   * Forwarding needs the employee's ids and a decision needs the stored record, so each button is
   * disabled until its data has come. An applicant whose application can't be edited gets no
   * buttons.
   */
  protected readonly buttons = computed((): FrameButton[] => {
    if (!this.session.isApplicant) {
      return [
        { name: 'PROCEED_BTN', press: () => void this.flow.proceed(), disabled: !this.stored() },
        { name: 'DOWNLOAD_APPLICATION_BTN', press: () => this.download(true) },
      ];
    }
    return this.isEditable()
      ? [{ name: 'FORWARD_BTN', press: () => this.onForward(), disabled: !this.employee() }]
      : [];
  });

  /**
   * Sets up the enabling rules before anything is loaded, so they apply to a new and a stored
   * application alike.
   */
  constructor() {
    const { lsFromDate, lsToDate, lsFromTime, lsToTime, journeyType, purpose, lsAddress, lsContact } =
      this.form.controls;
    [lsFromDate, journeyType, lsAddress, lsContact].forEach((control) => enabledWhile(control, this.isEditable));
    // The period opens step by step: the from date opens the to date and departure time, and the
    // to date opens the arrival time.
    [lsToDate, lsFromTime].forEach((control) =>
      enabledWhile(control, () => this.isEditable() && !!this.value().lsFromDate),
    );
    enabledWhile(lsToTime, () => this.isEditable() && !!this.value().lsToDate);
    // A disabled control doesn't count towards validity, so a personal journey can be forwarded
    // without a purpose.
    enabledWhile(purpose, () => this.isEditable() && this.isOfficial());

    // A stored application goes first, also for an applicant; only without one is a new
    // application begun. An authority without one loads just the leave type.
    if (this.session.taken) this.openStored(this.session.taken.requestId);
    else if (this.session.isApplicant) this.openNew();
    this.session.load(this.leave.getStationLeaveType()).subscribe((type) => (this.leaveType = type?.leaveType));
  }

  private get ownNumber(): string {
    return this.session.isApplicant ? (this.session.extras?.getUserId() ?? '') : '';
  }

  /**
   * The number of this visit goes before the stored one: a returned application 77 that is
   * forwarded again and answered with 78 is shown and downloaded as 78.
   */
  private number(): string | undefined {
    return this.submittedAs() ?? this.stored()?.empDetails.requestId;
  }

  private openNew(): void {
    const request = this.session.request({ employeeNo: this.ownNumber, activeFlag: 'STATIONLEAVE' });
    this.session.load(this.leave.getEmployeeDetails(request)).subscribe((employee) => {
      if (employee) this.employee.set(employee);
      else void this.session.failAndLeave('EMPLOYEE_DETAILS_ERROR_MSG');
    });
  }

  private openStored(requestId: string): void {
    const request = this.session.request({ employee: { requestId } });
    this.session.load(this.leave.getStationLeaveDetailsFromNotification(request)).subscribe((stored) => {
      if (!stored) {
        void this.session.failAndLeave('STATION_LEAVE_DETAILS_ERROR_MSG');
        return;
      }
      // This must come before the mode is read below, as the mode depends on it. Read earlier, it
      // would still be empty and even a returned application would be filled in, where an empty
      // form is meant.
      this.stored.set(stored);
      this.employee.set(stored.empDetails);
      if (this.mode() !== FormModeMapping.NEW) this.form.show(stored);
    });
  }

  /**
   * Marking every field as touched makes the missing ones show their errors, also those never
   * visited.
   */
  private onForward(): void {
    this.form.markAllAsTouched();
    if (this.form.invalid) this.showFirstInvalid();
    else void this.flow.forward();
  }

  /**
   * Gives undefined after a toast when the type is still missing, so no authority is asked for in
   * vain.
   */
  private async chooseAuthority(): Promise<LeaveForwardChoice | undefined> {
    // Without a type the server can't file the application: its lookup gets another chance.
    this.leaveType ??= (await this.session.ask(this.leave.getStationLeaveType()))?.leaveType;
    if (this.leaveType) return this.forwarding.choose(this.employee()?.empId ?? '');
    this.messages.toast('STATION_LEAVE_TYPE_ERROR_MSG');
    return undefined;
  }

  /**
   * The choice tells the cases apart: with one, a new record is built from the form; without one,
   * the stored record goes back. There the new status is written after the spread, so it replaces
   * the stored one.
   */
  private submit(submission: Submission, choice?: LeaveForwardChoice) {
    const currentStatus = LEAVE_STATUS[submission];
    const data = choice ? this.newRecord(currentStatus, choice) : { ...this.storedRecord(), currentStatus };
    return this.leave.submitStationLeave(this.session.request(data)).pipe(
      map(({ reqId }) => {
        // Keeps the number before passing it on, so the form is already closed when the flow
        // learns of the success.
        this.submittedAs.set(reqId);
        return reqId;
      }),
    );
  }

  /**
   * Every forward is filed as a new application, with an empty requestId even if it began as a
   * returned one. Pay, post and department come from the employee, and from the stored record only
   * where they are null or undefined there; an empty text is kept.
   */
  private newRecord(currentStatus: string, { fwdAuthId, activityDone }: LeaveForwardChoice) {
    const employee = this.employee();
    // Of a draft that came back, only the application itself tells them.
    const record = this.stored()?.record;
    return {
      employee: { intEmployeeId: employee?.empId ?? '', serviceTypeIdF: employee?.serviceTypeId ?? '', requestId: '' },
      leaveType: { leaveId: this.leaveType ?? '' },
      currentStatus,
      pay: employee?.pay ?? text(record?.['pay']),
      postId: employee?.postId ?? text(record?.['postId']),
      departmentId: employee?.deptId ?? text(record?.['departmentId']),
      leaveApplicationId: '',
      additionalDetailRowId: '',
      ...this.form.toRecord(),
      leaveForwardingAuthorityId: fwdAuthId,
      activityDoneByUser: activityDone,
    };
  }

  /** A decision is about what was filed, whatever the form shows. */
  private storedRecord() {
    // The assertion holds because Proceed is disabled until the stored application has come. The
    // spread makes a copy, so the signal's record stays as it was loaded.
    return { ...this.stored()!.record, activityDoneByUser: '' };
  }

  /**
   * The flag says whether the PDF is also to be opened: the button asks for that, the download
   * after a forward does not.
   */
  private download(open: boolean): void {
    this.pdf.downloadApplicationReport(STATION_LEAVE_PDF, this.number(), open);
  }
}
