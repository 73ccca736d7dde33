/*
 * Runs the screen of a tour claim: it loads what the claim needs, opens the right fields for the
 * person using it, and sends the claim through the action flow. The stored record and its
 * documents live in the claim object, the entries in the form, and both are refilled from each
 * answer of the server. One validity signal governs the button as well as the flow. A submission
 * lays the form's entries over the stored record, so fields the screen doesn't show are sent back
 * unchanged.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { Observable, forkJoin, map, of } from 'rxjs';
import { UtilityService } from '../../../core/dates/utility.service';
import { text } from '../../../core/request/answer';
import { controlState, enabledWhile } from '../../../core/inputs/control-state';
import { ActionFlow } from '../../application/action-flow';
import { ApplicationEmployee } from '../../application/application-employee.service';
import { APPLICATION_PROVIDERS } from '../../application/application-providers';
import { ApplicationSession } from '../../application/application-session';
import { CLAIM_USER } from '../../application/claim-actions';
import { DOCUMENTED_STEPS } from '../../application/documented-steps';
import { ReadonlyField } from '../../application/fields/readonly-fields.component';
import { ForwardingAuthority, TOUR_AUTHORITIES } from '../../application/row-choice/choice-dialogs';
import { RowChooser } from '../../application/row-choice/row-chooser.service';
import { Submission } from '../../application/submissions';
import { TOUR } from '../claim-kinds';
import { JourneyDetailsComponent } from '../journeys/journey-details.component';
import { StoredClaim } from '../stored-claim';
import { TravelService } from '../travel.service';
import { AdvanceDetailsComponent } from './advance-details.component';
import { TourDetailsComponent } from './tour-details.component';
import { TourForm } from './tour-form';
import { TourRecord, TourService } from './tour.service';

/** The travelling and daily allowance for a tour, from application to decision. */
@Component({
  selector: 'app-tour',
  imports: [DOCUMENTED_STEPS, AdvanceDetailsComponent, JourneyDetailsComponent, TourDetailsComponent],
  templateUrl: './tour.component.html',
  providers: [APPLICATION_PROVIDERS],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TourComponent {
  private readonly tours = inject(TourService);
  private readonly travel = inject(TravelService);
  private readonly chooser = inject(RowChooser);
  private readonly employee = inject(ApplicationEmployee);
  protected readonly session = inject(ApplicationSession);
  /**
   * Made in a field initializer because the journeys inside need an injection context.
   */
  protected readonly form = new TourForm(inject(UtilityService));

  /**
   * Both values are functions, as neither the employee nor the record has come yet when this is
   * built. The type code follows the record, and an empty one is passed as undefined.
   */
  protected readonly claim: StoredClaim = new StoredClaim(TOUR, {
    empNo: () => this.employee.details()?.employee_no ?? '',
    reqSubType1: () => text(this.claim.record()['in_travel_type_code']) || undefined,
  });
  protected readonly documents = this.claim.documents;
  /**
   * Filled in before the screen becomes ready, so a valid submission always finds it set.
   */
  private travelTypeId: unknown;

  /** All that the screen opens with has come. Before, nothing can be filled in or sent. */
  protected readonly isReady = signal(false);

  protected readonly flow = new ActionFlow<ForwardingAuthority>({
    ...this.claim.flow,
    // Has to be wrapped: isValid is a field further down and still undefined while this object is
    // built.
    isFormValid: () => this.isValid(),
    entries: [this.form, this.claim.documents],
    choose: () => this.chooseAuthority(),
    send: (submission, choice) => this.submit(submission, choice),
    alertsFailures: true,
    savedMessage: () => (this.session.isApplicant ? '' : 'INFO_MSG_SAVED_APPROVER'),
    uploads: { ...this.claim.uploads, failedAfterSave: 'none', besideResult: true },
  });

  /**
   * The two numbers are added once the record has a request id, so a new claim gains them after
   * its first save.
   */
  protected readonly fields = computed((): ReadonlyField[] => [
    ...this.employee.fields(),
    ...(this.claim.requestId()
      ? [
          { label: 'REQUEST_ID', value: this.claim.requestId() },
          { label: 'APPLICATION_NO', value: this.claim.number() },
        ]
      : []),
  ]);

  /**
   * Asks for invalid and not for the lack of valid, because a wholly disabled group is neither.
   * Control status is no signal, hence the wrapper.
   */
  private readonly isFormInvalid = controlState(
    () => this.form,
    () => this.form.invalid,
  );
  private readonly isValid = computed(
    () => this.isReady() && !this.isFormInvalid() && !this.documents.hasFaults() && !this.documents.isOpen(),
  );
  protected readonly buttons = computed(() => this.claim.buttons(() => this.flow.proceed(), !this.isValid()));

  /**
   * The rules for enabling are set up before loading starts. Filling in the stored record later
   * changes the flag, and the amounts follow it.
   */
  constructor() {
    const { details, advance } = this.form.controls;
    const { isApplicant, taken } = this.session;
    const isAsked = controlState(
      () => advance,
      () => advance.controls.advancedReqFlag.value === 'Y',
    );
    Object.values(details.controls).forEach((control) => enabledWhile(control, () => isApplicant));
    enabledWhile(advance.controls.advancedReqFlag, () => isApplicant);
    // With the flag at 'Y' exactly one amount is open: the asked one for the applicant, the
    // approved one for an authority. With any other flag both are closed and neither is required.
    enabledWhile(advance.controls.advanceAmt, () => isApplicant && isAsked());
    enabledWhile(advance.controls.approveAdvancedAmt, () => !isApplicant && isAsked());

    // Goes on only when all three have delivered. A new claim has nothing stored, so it supplies
    // undefined, since a source that ends without a value would keep the result from coming.
    forkJoin({
      employee: this.session.opening(this.employee.fetch(), { toast: true, leave: 'EMPLOYEE_DETAILS_ERROR_MSG' }),
      types: this.session.opening(this.travel.getTravelTypes('TOUR'), { toast: true, leave: 'itsText' }),
      stored: taken ? this.session.opening(this.fetchStored(taken.requestId), { toast: true }) : of(undefined),
    }).subscribe(({ types, stored }) => {
      this.travelTypeId = types[0]!.traveltypeid;
      // Given no stored record, this starts the documents of a new claim for an applicant; the
      // form then keeps its empty first journey.
      this.claim.open(stored);
      if (stored) this.form.show(stored);
      // Comes last, so that the button can't be pressed while the form is still being filled.
      this.isReady.set(true);
    });
  }

  private fetchStored(requestId: string): Observable<TourRecord> {
    return this.tours.getStored(this.session.request({ requestId }, ...CLAIM_USER));
  }

  /**
   * Record and form change together. Journeys added since the last save take over the ids in the
   * answer, by which the next submission finds their stored rows.
   */
  private take(record: TourRecord): void {
    this.claim.record.set(record);
    this.form.show(record);
  }

  /**
   * Resolves to undefined if no authority is chosen; the submission then goes without the two
   * authority fields.
   */
  private chooseAuthority(): Promise<ForwardingAuthority | undefined> {
    const data = {
      intEmployeeId: this.employee.id,
      requestType: TOUR.requestType,
      requestId: this.claim.requestId(),
    };
    const authorities = this.travel.getForwardingAuthorities(this.session.request(data, ...CLAIM_USER));
    return this.chooser.chooseFrom(TOUR_AUTHORITIES, authorities);
  }

  private submit(submission: Submission, choice?: ForwardingAuthority): Observable<string> {
    // The request id is set again after the heading, so that a new claim sends null and not an
    // empty value. These fields go into the claim and into each of its journeys.
    const common = {
      ...this.claim.heading(submission),
      essFlag: this.session.isApplicant ? 'Y' : 'N',
      requestId: this.claim.requestId() || null,
    };
    // The order decides: the stored record lies at the bottom, the entries cover it, and the
    // common fields cover both. Put last, the record would undo what was typed.
    const data = {
      ...this.claim.record(),
      employeeNo: this.employee.details()?.employee_no,
      travelTypeId: this.travelTypeId,
      ...this.form.toRecord(common),
      ...common,
      ...(choice && {
        forwardingAuthId: choice.forwardingAuthId,
        appAuthorityRoleAbbr: choice.appAuthorityRoleAbbr,
      }),
    };
    return this.tours.submit(this.session.request(data, ...CLAIM_USER)).pipe(
      map((record) => {
        // Must come before the number is read, as that is computed from the record. After a first
        // save it would otherwise still be the number of an empty record.
        this.take(record);
        return this.claim.number();
      }),
    );
  }
}
