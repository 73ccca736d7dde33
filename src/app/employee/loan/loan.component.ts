/*
 * Runs the loan screen, from opening an application to sanctioning it. The constructor loads the
 * employee and, for an application taken from the session, the stored loan and any sanction, then
 * puts them into the shared LoanState that the panels also work on. Pressing the proceed button
 * hands over to ActionFlow, which calls back here for the offered actions, the validity, the
 * authority and the request to send. Answers are written back to LoanState, so later requests
 * carry the keys that the server assigned. Three private flags remember what a lost or late answer
 * left open, and decide whether the next step saves again, fetches first or leaves the screen.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { Observable, catchError, filter, forkJoin, map, of, switchMap, tap } from 'rxjs';
import { UtilityService } from '../../core/dates/utility.service';
import { isYes, text } from '../../core/request/answer';
import { controlState } from '../../core/inputs/control-state';
import { LostAnswer } from '../../core/request/lost-answer';
import { ActionFlow } from '../application/action-flow';
import { ApplicationEmployee } from '../application/application-employee.service';
import { ApplicationMessages } from '../application/application-messages.service';
import { ApplicationPdfService } from '../application/application-pdf.service';
import { APPLICATION_PROVIDERS } from '../application/application-providers';
import { ApplicationSession } from '../application/application-session';
import { CLAIM_USER, SAVE_AND_FORWARD_SHEET } from '../application/claim-actions';
import { DOCUMENTED_STEPS } from '../application/documented-steps';
import { DocumentSet } from '../application/documents/document-set';
import { ReadonlyField } from '../application/fields/readonly-fields.component';
import { FrameButton } from '../application/frame/application-frame.component';
import { LOAN_AUTHORITIES, LoanForwardingAuthority } from '../application/row-choice/choice-dialogs';
import { RowChooser } from '../application/row-choice/row-chooser.service';
import { Steps } from '../application/steps/steps';
import { DANGEROUS, Submission } from '../application/submissions';
import { LoanLookups } from './loan-lookups.service';
import { LoanState } from './loan-state';
import { LoanService } from './loan.service';
import { LOAN_ACTIONS, LOAN_DOCUMENTS, LOAN_PDF } from './loan.settings';
import { SanctionDetailsLegacyComponent } from './panels/sanction-details-legacy.component';
import { ApplicationDetailsComponent } from './panels/application-details.component';
import { ApproveLoanComponent } from './panels/approve-loan.component';
import { AdvancedSearchComponent } from './panels/advanced-search.component';
import { LoanRequestType, requestTypeOf } from './records/loan-codes';
import { EarlierSanction, LoanRecord } from './records/loan-record';
import { applicationData, sanctionData } from './records/loan-requests';

/** A loan or an advance, from application to sanction. */
@Component({
  selector: 'app-loan',
  imports: [
    DOCUMENTED_STEPS,
    SanctionDetailsLegacyComponent,
    ApplicationDetailsComponent,
    ApproveLoanComponent,
    AdvancedSearchComponent,
  ],
  templateUrl: './loan.component.html',
  providers: [APPLICATION_PROVIDERS, LoanState, LoanLookups],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LoanComponent {
  private readonly loans = inject(LoanService);
  private readonly chooser = inject(RowChooser);
  private readonly pdf = inject(ApplicationPdfService);
  private readonly employee = inject(ApplicationEmployee);
  private readonly messages = inject(ApplicationMessages);
  private readonly dates = inject(UtilityService);
  protected readonly session = inject(ApplicationSession);
  /**
   * LoanState and LoanLookups are provided by this component, so each loan screen has its own
   * pair, and the panels inside it inject the same two instances.
   */
  protected readonly state = inject(LoanState);
  protected readonly lookups = inject(LoanLookups);
  protected readonly steps = new Steps();

  /** All that the screen opens with has come. Before, nothing can be filled in or sent. */
  protected readonly isReady = signal(false);
  /** It is known which sanction is stored, or that there is none. */
  private readonly mayApprove = signal(false);
  /** A sanction may be saved, but its key didn't come back: another save would store a second one. */
  private lacksSanction = false;
  /** A sanction is saved, but the server doesn't list it yet. */
  private awaitsSanction = false;
  /** The answer to the last save was lost: nobody knows which terms the server has. */
  private isSaveLost = false;

  /**
   * These are functions because the employee and the category aren't known yet at construction.
   * Until the employee's details are there, empNo gives an empty string.
   */
  protected readonly documents = new DocumentSet(LOAN_DOCUMENTS, {
    empId: () => this.employee.id,
    empNo: () => this.employee.details()?.employee_no ?? '',
    reqSubType1: () => requestTypeOf(this.state.category()),
    isEditable: () => this.session.isApplicant,
    startsWithRow: () => true,
  });

  private readonly flow = new ActionFlow<LoanForwardingAuthority>({
    sheet: SAVE_AND_FORWARD_SHEET,
    // The mode gives the basic list and mayApprove extends it: an authority gets save and reject,
    // and with mayApprove set also approve.
    offered: () => [
      ...LOAN_ACTIONS[this.session.modeOf(this.state.isNew())],
      ...(this.mayApprove() ? (['approve'] as const) : []),
    ],
    isFormValid: () => this.isValid(),
    // While the limits are missing, an action passes only if DANGEROUS lists it.
    isHeldBack: (action) => this.lookups.lacksLimits() && !DANGEROUS.includes(action),
    entries: [this.state.form, this.documents],
    loaders: 'plain',
    choose: () => this.chooseAuthority(),
    // The sanctioning state is tested first, so there even a save goes to the sanction and not to
    // the application. An approval from elsewhere takes approveLoan, which may have to save the
    // terms beforehand. Each of the three paths emits the application number.
    send: (submission, choice) => {
      if (this.state.isSanctioning()) return this.sanctionLoan(submission);
      return submission === 'approve' ? this.approveLoan() : this.applyLoan(submission, choice);
    },
    // Without a taken application this is empty, whatever number the state holds.
    storedNumber: () => (this.session.taken ? this.state.number() : ''),
    uploads: {
      send: (number) => this.documents.uploadFiles(number),
      beforeForward: 'list',
      failedAfterSave: 'INFO_ERROR_STATUSTXT',
    },
  });

  protected readonly fields = computed((): ReadonlyField[] => [
    ...this.employee.fields(),
    { label: 'LOAN_APP_ID', value: this.state.number() },
  ]);
  protected readonly outstanding = computed((): ReadonlyField[] => [
    { label: 'PRINCIPAL_OUTSTANDING', value: this.state.outstanding() },
  ]);

  /**
   * A reactive form's invalid is a plain property and no signal. The computed below can follow it
   * only through controlState.
   */
  private readonly isFormInvalid = controlState(
    () => this.state.form,
    () => this.state.form.invalid,
  );
  /**
   * All four conditions must hold. A running lookup blocks too, even if the form itself is valid
   * at that moment.
   */
  private readonly isValid = computed(
    () => this.isReady() && !this.lookups.areRunning() && !this.isFormInvalid() && !this.documents.isInvalid(),
  );
  protected readonly buttons = computed((): FrameButton[] => [
    {
      name: 'PROCEED_BTN',
      press: () => void this.proceed(),
      disabled: !this.isValid(),
    },
    ...(this.state.isNew() ? [] : [{ name: 'DOWNLOAD_APPLICATION_BTN', press: () => this.download() }]),
  ]);

  /**
   * forkJoin emits once, after all three have completed with a value. The requests that don't
   * apply are therefore replaced by of(undefined) and of({}), which complete at once. If one of
   * the three yields nothing, the subscriber isn't called and isReady stays false.
   */
  constructor() {
    const { taken, isApplicant } = this.session;
    const isFund = taken?.type === LoanRequestType.PROVIDENT_FUND;
    const opening = <T>(answer: Observable<T>, leave: string) => this.session.opening(answer, { toast: true, leave });
    forkJoin({
      employee: opening(this.employee.fetch(), 'EMPLOYEE_DETAILS_ERROR_MSG'),
      stored: taken ? opening(this.fetchStored(taken.requestId), 'LOAN_DETAILS_ERROR_MSG') : of(undefined),
      sanction: isFund ? opening(this.fetchSanction(), 'LOAN_SANCTION_DETAILS_ERROR_MSG') : of({}),
    }).subscribe(({ stored, sanction }) => {
      if (stored) {
        this.state.recordedSanctions.set(stored.recorded);
        // The sanction is spread last, so its values win where both records have the same field.
        // An empty one changes nothing.
        this.state.show({ ...stored.loan, ...sanction });
        // Approving is offered for provident fund loans alone, and not to the applicant.
        this.mayApprove.set(isFund && !isApplicant);
        this.lookups.reopen();
        // The number is read from the state, so this has to follow show().
        void this.documents.fetchDownloadFileList(this.state.number());
      }
      this.isReady.set(true);
    });
    // A new application has nothing stored to wait for, so its categories and first document row
    // are set up outside the subscription.
    if (!taken) {
      this.lookups.askCategories();
      this.documents.pushDoc();
    }
  }

  protected async proceed(): Promise<void> {
    await this.flow.proceed();
    // Looked at only after the flow has ended, because sanctionLoan, knowSanction and
    // reloadSanction set the flag while it runs.
    if (this.lacksSanction) await this.session.failAndLeave('LOAN_SANCTION_DETAILS_ERROR_MSG');
  }

  private fetchStored(requestId: string): Observable<{ loan: LoanRecord; recorded: readonly EarlierSanction[] }> {
    const user = this.session.actor.userId;
    return this.loans.getApplication({ requestId, user }).pipe(
      switchMap((loan) => {
        // Recorded sanctions are asked for only if the loan is flagged to have them. If that
        // second request fails, the whole result fails, so the loan isn't shown without them.
        if (!isYes(loan['oldLoanSancFlag'])) return of({ loan, recorded: [] });
        const keys = { loan: text(loan['loanAppIdPk']), category: text(loan['loanTypeAbbr']) };
        return this.loans
          .getRecordedSanctions({ ...keys, employee: this.employee.id, user })
          .pipe(map((recorded) => ({ loan, recorded })));
      }),
    );
  }

  /**
   * Needs a taken application, as the assertion on taken says. The constructor keeps to this,
   * because isFund is true only with one. An empty list gives an empty record, which can be spread
   * without effect.
   */
  private fetchSanction(): Observable<LoanRecord> {
    const { taken, actor } = this.session;
    return this.loans
      .getSanctions({ requestId: taken!.requestId, user: actor.userId })
      .pipe(map(([sanction]) => sanction ?? {}));
  }

  private chooseAuthority(): Promise<LoanForwardingAuthority | undefined> {
    const data = { intEmployeeId: this.employee.id, requestType: requestTypeOf(this.state.category()) };
    const request = this.session.request(data, 'userId', 'roleId', 'roleAbbr');
    return this.chooser.chooseFrom(LOAN_AUTHORITIES, this.loans.getAuthorities(request));
  }

  private applyLoan(submission: Submission, choice?: LoanForwardingAuthority): Observable<string> {
    // Every action but save refers to an application that has its number already, and the answer
    // brings no new one.
    if (submission !== 'save') {
      return this.loans.decide(this.applicationRequest(submission, choice)).pipe(map(() => this.state.number()));
    }
    return this.saveLoan().pipe(
      map(() => {
        // Only a plain save gets here. approveLoan calls saveLoan directly, so it neither
        // withdraws the approval nor moves the steps.
        this.mayApprove.set(false);
        this.steps.go(0);
        return this.state.number();
      }),
    );
  }

  /** An approval names neither amount nor instalments: it is for those that the server has. */
  private approveLoan(): Observable<string> {
    // The terms are saved first if they changed or if the last save's answer was lost. If that
    // save fails, switchMap isn't reached and no approval is sent.
    const saved = this.isSaveLost || this.state.hasNewTerms() ? this.saveLoan() : of(undefined);
    return saved.pipe(switchMap(() => this.sanctionLoan('approve')));
  }

  private saveLoan(): Observable<void> {
    // Read before the request goes out, so the record receives the terms that were sent, even if
    // the form changes while the answer is on its way.
    const { appLoanAmt, loanAppPrinIntNo } = this.state.loan();
    return this.loans.save(this.applicationRequest('save')).pipe(
      map((numbers) => {
        this.state.record.update((record) => ({ ...record, ...numbers, appLoanAmt, loanAppPrinIntNo }));
        this.isSaveLost = false;
      }),
      catchError((failure: unknown) => {
        // Once set, the flag survives other failures: a lost answer followed by a refused save
        // leaves it true, since the refusal doesn't tell what became of the first. Only a
        // successful save clears it.
        this.isSaveLost ||= failure instanceof LostAnswer;
        throw failure;
      }),
    );
  }

  private applicationRequest(submission: Submission, choice?: LoanForwardingAuthority) {
    const { isApplicant } = this.session;
    const today = this.dates.parseDate(new Date());
    const data = applicationData(this.state.loan(), submission, { isApplicant, today, choice });
    return this.session.request(data, ...CLAIM_USER);
  }

  private sanctionLoan(submission: Submission): Observable<string> {
    // A function, so that the request is built after knowSanction has merged the key into the
    // record. Built earlier, it would go out without that key.
    const send = () =>
      this.loans.sanction(this.session.request(sanctionData(this.state.loan(), submission), ...CLAIM_USER));
    return this.knowSanction().pipe(
      switchMap(send),
      catchError((failure: unknown) => {
        // Only a lost answer leaves open whether a sanction was stored. Any other failure sets the
        // flag back to false. This stands before the reload, whose failures are dealt with in
        // reloadSanction.
        this.lacksSanction = failure instanceof LostAnswer;
        throw failure;
      }),
      switchMap(() => (submission === 'save' ? this.reloadSanction() : of(undefined))),
      map(() => this.state.number()),
    );
  }

  /** Before the next request, which has to name the key of a saved one. What was entered stays. */
  private knowSanction(): Observable<unknown> {
    // Usually there is nothing to look up. If the key is still missing after the fetch, the filter
    // lets nothing through: sanctionLoan completes without sending, and lacksSanction is left for
    // proceed.
    if (!this.awaitsSanction) return of(undefined);
    return this.fetchSanction().pipe(
      tap((sanction) => {
        // Changes the record alone and doesn't call show(), which keeps the form as it was
        // entered.
        this.state.record.update((record) => ({ ...record, ...sanction }));
        this.lacksSanction = !this.state.record()['loanSanctionIdPk'];
      }),
      filter(() => !this.lacksSanction),
    );
  }

  /** The sanction is saved, whatever comes of this. */
  private reloadSanction(): Observable<void> {
    return this.fetchSanction().pipe(
      map((sanction) => {
        const entered = this.state.form.controls.sanction.getRawValue();
        // Later spreads win: the stored sanction over the entered values, and these over the old
        // record. If the server lists no sanction yet, the entered values stay.
        this.state.show({ ...this.state.record(), ...entered, ...sanction });
        // Without a key, the next sanction request starts with another fetch in knowSanction.
        this.awaitsSanction = !this.state.record()['loanSanctionIdPk'];
        this.mayApprove.set(true);
      }),
      catchError((failure: string) => {
        // A failure here is only told and not thrown, so the save still counts as done and
        // sanctionLoan emits its number. The flag then makes proceed leave the screen.
        this.messages.toast({ text: failure });
        this.lacksSanction = true;
        return of(undefined);
      }),
    );
  }

  private download(): void {
    this.pdf.downloadApplicationReport(LOAN_PDF, this.state.record()['loanAppIdPk'] as string | number, true);
  }
}
