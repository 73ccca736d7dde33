/*
 * Runs the screen on which a travel concession is filled in, saved, forwarded and decided on. The
 * constructor loads the employee, the lists and any stored claim together, and nothing can be sent
 * before all of them are in place. From then on the form holds what the user edits, while the
 * claim holds the record last stored and supplies the heading of each submission. Actions pass
 * through the flow, which asks for an authority where needed and calls submit(). The reply to a
 * save goes back into both claim and form. Fields are initialised from top to bottom, so the
 * session has to precede the form, and the claim the flow.
 */
import { ChangeDetectionStrategy, Component, DestroyRef, computed, inject, signal } from '@angular/core';
import { MatButton } from '@angular/material/button';
import { mdiAccountCircleOutline } from '@mdi/js';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { Observable, forkJoin, map, of } from 'rxjs';
import { UtilityService } from '../../../core/dates/utility.service';
import { SheetOpener } from '../../../core/dialogs/sheet-opener.service';
import { IconComponent } from '../../../core/icon/icon.component';
import { controlState } from '../../../core/inputs/control-state';
import { ActionFlow } from '../../application/action-flow';
import { ApplicationEmployee } from '../../application/application-employee.service';
import { APPLICATION_PROVIDERS } from '../../application/application-providers';
import { ApplicationSession } from '../../application/application-session';
import { CLAIM_USER } from '../../application/claim-actions';
import { DOCUMENTED_STEPS } from '../../application/documented-steps';
import { TextFieldComponent } from '../../application/fields/text-field.component';
import { CLAIM_AUTHORITIES, ForwardingAuthority } from '../../application/row-choice/choice-dialogs';
import { RowChooser } from '../../application/row-choice/row-chooser.service';
import { Submission } from '../../application/submissions';
import { CONCESSION } from '../claim-kinds';
import { ExpenditureComponent } from '../expenditure/expenditure.component';
import { JourneyDetailsComponent } from '../journeys/journey-details.component';
import { Journey } from '../journeys/journeys';
import { StoredClaim } from '../stored-claim';
import { TravelService } from '../travel.service';
import { ApplicationTypeComponent } from './application-type.component';
import { BlockDetailsComponent } from './block-details.component';
import { ConcessionForm } from './concession-form';
import { ConcessionLookups } from './concession-lookups';
import { ConcessionRecord, ConcessionService, NamedRow } from './concession.service';
import { OtherDetailsComponent } from './other-details.component';
import { PassengerDetailsComponent, PassengerDetailsData } from './passengers/passenger-details.component';

type Group = keyof ConcessionForm['controls'];

/** A travel concession of the kinds "LTC", "HTC" and "TC", from application to decision. */
@Component({
  selector: 'app-travel-concession',
  imports: [
    DOCUMENTED_STEPS,
    ApplicationTypeComponent,
    BlockDetailsComponent,
    ExpenditureComponent,
    IconComponent,
    JourneyDetailsComponent,
    MatButton,
    OtherDetailsComponent,
    TextFieldComponent,
    TranslatePipe,
  ],
  templateUrl: './travel-concession.component.html',
  providers: [APPLICATION_PROVIDERS, ConcessionLookups],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TravelConcessionComponent {
  private readonly concessions = inject(ConcessionService);
  private readonly travel = inject(TravelService);
  private readonly chooser = inject(RowChooser);
  private readonly sheets = inject(SheetOpener);
  private readonly destroyRef = inject(DestroyRef);
  private readonly translate = inject(TranslateService);
  protected readonly lookups = inject(ConcessionLookups);
  protected readonly employee = inject(ApplicationEmployee);
  protected readonly session = inject(ApplicationSession);

  /**
   * Both values are given as functions, so the session's extras are read when they are needed and
   * not while this field is set up. Without extras the employee number is empty.
   */
  protected readonly claim = new StoredClaim(CONCESSION, {
    empNo: () => this.session.extras?.getEmpNo() ?? '',
    reqSubType1: () => '',
  });
  protected readonly documents = this.claim.documents;
  /**
   * Whether the user is the applicant is fixed here for the life of the form. Whether the claim
   * has a number is a function instead, because a first save can change the answer.
   */
  protected readonly form = new ConcessionForm(
    inject(UtilityService),
    this.session.isApplicant,
    () => this.claim.number() !== '',
  );
  protected readonly passengerIcon = mdiAccountCircleOutline;

  /**
   * Empty until the opening requests are done. Besides filling the choices, these rows are needed
   * for sending: toRows() looks up names in them, such as 'Train' for mode 3.
   */
  protected readonly lists = signal<Record<'countries' | 'modes' | 'relationships', readonly NamedRow[]>>({
    countries: [],
    modes: [],
    relationships: [],
  });
  /** All that the screen opens with has come. Before, nothing can be filled in or sent. */
  protected readonly isReady = signal(false);

  /**
   * Asks for `invalid` and not `valid`, because Angular reports a disabled group as neither. A
   * group that is switched off thus counts as done and doesn't block the claim.
   */
  protected readonly isValid = controlState(
    () => this.form,
    () =>
      Object.fromEntries(Object.entries(this.form.controls).map(([name, group]) => [name, !group.invalid])) as Record<
        Group,
        boolean
      >,
  );
  /**
   * Documents are checked apart from the groups, as they belong to the claim and not to this form.
   */
  protected readonly isInvalid = computed(
    () => Object.values(this.isValid()).includes(false) || this.documents.isInvalid(),
  );

  /** Everything has come that a submission says. */
  protected readonly isSettled = computed(() => this.isReady() && !this.lookups.isPending());

  /**
   * The claim's own settings are spread first, so entries named below take precedence over them.
   */
  protected readonly flow = new ActionFlow<ForwardingAuthority>({
    ...this.claim.flow,
    // A valid form isn't enough. The travel type id of a submission comes from the lookups, so
    // sending waits until none of them is pending.
    isFormValid: () => this.isSettled() && !this.isInvalid(),
    entries: [this.form, this.claim.documents],
    choose: () => this.chooseAuthority(),
    send: (submission, choice) => this.submit(submission, choice),
    alertsFailures: true,
    uploads: { ...this.claim.uploads, failedAfterSave: 'INFO_ERROR_STATUSTXT' },
  });

  /**
   * Uses the exact opposite of the flow's isFormValid. Keep the two in step, or a button could be
   * offered whose action the flow then refuses.
   */
  protected readonly buttons = computed(() =>
    this.claim.buttons(() => this.flow.proceed(), !this.isSettled() || this.isInvalid()),
  );

  /**
   * forkJoin emits once, when every request has completed with a value. If one ends without a
   * value, the callback doesn't run and the screen never becomes ready.
   */
  constructor() {
    const { taken } = this.session;
    const list = (source: Observable<NamedRow[]>) => this.session.opening(source, { toast: true, leave: 'itsText' });
    forkJoin({
      employee: this.session.opening(this.employee.fetch(), { toast: true, leave: 'EMPLOYEE_DETAILS_ERROR_MSG' }),
      countries: list(this.concessions.getCountries({})),
      modes: list(this.concessions.getModesOfTravel({})),
      relationships: list(this.concessions.getRelationships({})),
      stored: taken ? this.session.opening(this.fetchStored(taken.requestId), { toast: true }) : of(undefined),
    }).subscribe(({ stored, countries, modes, relationships }) => {
      this.lists.set({ countries, modes, relationships });
      // Null means that a claim was taken over but isn't there, so the user is led back. Undefined
      // means a new application, which goes on with an empty form.
      if (stored === null) {
        void this.session.failAndLeave('APPLICATION_DETAILS_ERROR_MSG');
        return;
      }
      // Called for new applications too, with undefined. It precedes show(), and isReady comes
      // last, so that no submission can start from a half-filled form.
      this.claim.open(stored);
      if (stored) this.show(stored);
      this.isReady.set(true);
    });
  }

  /** The last panel can be reached before the others are done. */
  protected finish(): void {
    this.documents.touchAll();
    // Gives -1 when no group is invalid. Invalid documents also end the method here, so the user
    // stays on this panel, with the errors that touchAll() has brought up, before being sent to
    // another one.
    const missing = Object.values(this.form.controls).findIndex((group) => group.invalid);
    if (missing < 0 || this.documents.isInvalid()) return;
    this.form.markAllAsTouched();
    // The first step has no group of its own, so group 0 is step 1, group 1 is step 2 and so on.
    // The order of the form's controls must therefore match that of the panels.
    this.claim.steps.go(missing + 1);
  }

  protected openPassengers(journey: Journey): void {
    // These come from the stored record and not from the form. With 1500 stored and 99999 typed,
    // 1500 is passed on.
    const { travelTypeId, intEmployeeId, advancedReqFlag, totalAmount, appliedAdvanceAmt } = this.claim.record();
    // Spread order matters: the form's values come first, the heading of a save replaces names
    // they share, and the stored amounts replace those of the form. Missing amounts become 0.
    const data: PassengerDetailsData = {
      session: this.session,
      application: {
        ...this.form.toRecord(),
        ...this.common('save'),
        travelTypeId,
        intEmployeeId,
        // Its expenditure doesn't go along: an advance that is being changed would be stored unchecked.
        advancedReqFlag,
        totalAmount: totalAmount || 0,
        appliedAdvanceAmt: appliedAdvanceAmt || 0,
        approveAdvancedAmt: this.session.isApplicant ? '' : 0,
      },
      journeyDetailsId: journey.controls.id.value,
      relationships: this.lists().relationships,
      employeeName: this.employee.details()?.emp_first_name ?? '',
    };
    const name = this.translate.instant('PASSENGER_DETAILS') as string;
    void this.session.act(() => this.sheets.result(PassengerDetailsComponent, data, this.destroyRef, name));
  }

  /**
   * Emits null when the server has no such claim, which the constructor tells apart from a new
   * application.
   */
  private fetchStored(requestId: string): Observable<ConcessionRecord | null> {
    return this.concessions.getStored(this.session.request({ requestId, dscFlag: false }, ...CLAIM_USER));
  }

  private show(stored: ConcessionRecord): void {
    // The form has to be filled first, because the lookups get the type from it. getRawValue()
    // also includes controls that are disabled.
    this.form.show(stored);
    const { applicationType, blockDetails } = this.form.controls;
    this.lookups.typeChosen(applicationType.getRawValue().appType, blockDetails);
  }

  /**
   * Asks with the request type 'TDLM', whereas submissions carry 'LTCAPPLI'. When there are no
   * authorities to choose from, the user is told and nothing is sent.
   */
  private chooseAuthority(): Promise<ForwardingAuthority | undefined> {
    const data = {
      intEmployeeId: this.employee.id,
      requestType: 'TDLM',
      requestId: this.claim.requestId(),
    };
    const authorities = this.travel.getForwardingAuthorities(this.session.request(data, ...CLAIM_USER));
    return this.chooser.chooseFrom(CLAIM_AUTHORITIES, authorities);
  }

  private submit(submission: Submission, choice?: ForwardingAuthority): Observable<string> {
    const common = this.common(submission);
    // Without a choice the authority fields are explicitly null, since undefined ones would be
    // dropped from JSON. The common part is spread over the form's values and also handed to
    // toRows(), which repeats it in each expenditure and journey row.
    const data = {
      ...this.form.toRecord(),
      ...common,
      travelTypeId: this.lookups.travelTypeId(),
      forwardingAuthId: choice?.forwardingAuthId ?? null,
      appAuthorityRoleAbbr: choice?.appAuthorityRoleAbbr ?? null,
      ...this.form.toRows(common, this.lists()),
    };
    const request = this.session.request(data, ...CLAIM_USER);
    // A decision ignores the reply and reports the number already held. A save goes on below,
    // since its reply has to replace the record.
    if (submission !== 'save') return this.concessions.decide(request).pipe(map(() => this.claim.number()));
    return this.concessions.save(request).pipe(
      map((record) => {
        // The record is replaced before the number is read, so a first save can report the number
        // it has just been given. Passengers opened afterwards also take their amounts from this
        // record.
        this.claim.record.set(record);
        this.form.showRows(record);
        return this.claim.number();
      }),
    );
  }

  /** What each row of a submission repeats. */
  private common(submission: Submission) {
    // The submission determines the action type in the heading: saving a draft sends 'E', for
    // instance.
    return { ...this.claim.heading(submission), dscFlag: false };
  }
}
