/*
 * Runs the transfer screen: it loads what the screen needs, fills the form and sends the user's
 * actions to the server. The constructor waits for the employee, the travel type and, if an
 * application was taken up, its record; until then the buttons are blocked. ActionFlow then calls
 * back into this class to check the form, choose an authority and submit. The answer to a
 * submission goes into both the claim and the form, so that the next request carries the keys the
 * server gave.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { Observable, forkJoin, map, of } from 'rxjs';
import { UtilityService } from '../../../core/dates/utility.service';
import { controlState, enabledWhile } from '../../../core/inputs/control-state';
import { Raw } from '../../../core/request/answer';
import { ActionFlow } from '../../application/action-flow';
import { ApplicationEmployee } from '../../application/application-employee.service';
import { APPLICATION_PROVIDERS } from '../../application/application-providers';
import { ApplicationSession } from '../../application/application-session';
import { CLAIM_USER } from '../../application/claim-actions';
import { DOCUMENTED_STEPS } from '../../application/documented-steps';
import { CLAIM_AUTHORITIES, ForwardingAuthority } from '../../application/row-choice/choice-dialogs';
import { RowChooser } from '../../application/row-choice/row-chooser.service';
import { Submission } from '../../application/submissions';
import { TRANSFER } from '../claim-kinds';
import { ExpenditureComponent } from '../expenditure/expenditure.component';
import { StoredClaim } from '../stored-claim';
import { TravelService } from '../travel.service';
import { TransferDetailsComponent } from './transfer-details.component';
import { TransferForm } from './transfer-form';
import { TransferOrders } from './transfer-orders.service';
import { TransferService } from './transfer.service';

/** The travelling allowance for a transfer, from application to decision. */
@Component({
  selector: 'app-transfer-ta',
  imports: [DOCUMENTED_STEPS, ExpenditureComponent, TransferDetailsComponent],
  templateUrl: './transfer.component.html',
  providers: [APPLICATION_PROVIDERS, TransferOrders],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TransferTaComponent {
  private readonly transfers = inject(TransferService);
  private readonly chooser = inject(RowChooser);
  private readonly employee = inject(ApplicationEmployee);
  protected readonly orders = inject(TransferOrders);
  protected readonly session = inject(ApplicationSession);
  protected readonly form = new TransferForm(inject(UtilityService), this.session.isApplicant);

  protected readonly claim = new StoredClaim(TRANSFER, {
    empNo: () => this.session.extras?.getUserId() ?? '',
    reqSubType1: () => '',
  });
  protected readonly documents = this.claim.documents;
  /**
   * Kept as it came and sent with each submission. It is set before isReady, so no request goes
   * out without it.
   */
  private travelTypeId: unknown;

  /** All that the screen opens with has come. Before, nothing can be filled in or sent. */
  protected readonly isReady = signal(false);

  /**
   * The claim's settings are spread first, so an entry written out below replaces one of the same
   * name.
   */
  protected readonly flow = new ActionFlow<ForwardingAuthority>({
    ...this.claim.flow,
    isFormValid: () => !this.isInvalid(),
    entries: [this.form, this.claim.documents],
    choose: () => this.chooseAuthority(),
    send: (submission, choice) => this.submit(submission, choice),
    uploads: { ...this.claim.uploads, failedAfterSave: 'INFO_SAVE_STATUSTXT' },
  });

  protected readonly fields = computed(() => {
    // The employee's fields come with the department before the designation; the screen wants them
    // the other way round.
    const [number, name, department, designation] = this.employee.fields();
    return [number!, name!, designation!, department!];
  });

  /**
   * The validity of a form is no signal. This makes it one, so that the computed values below
   * follow it.
   */
  private readonly isFormInvalid = controlState(
    () => this.form,
    () => this.form.invalid,
  );
  /**
   * An open choice of orders holds the form back too, since it isn't settled yet whether the order
   * is typed or recorded.
   */
  private readonly isInvalid = computed(
    () => this.isFormInvalid() || this.documents.isInvalid() || this.orders.isOpen('orders'),
  );
  protected readonly buttons = computed(() =>
    this.claim.buttons(() => this.flow.proceed(), !this.isReady() || this.isInvalid()),
  );

  constructor() {
    const { taken } = this.session;
    // The kind of order can be changed while the application is new. The number is read inside the
    // function, so the field is locked as soon as a first save has brought one.
    enabledWhile(this.form.controls.details.controls.applicationType, () => !taken && !this.claim.number());

    const leave = 'EMPLOYEE_DETAILS_ERROR_MSG';
    // forkJoin emits once, when all three have completed, and not at all if one of them fails or
    // ends without a value; isReady then stays false. A new application has no record to fetch,
    // and of(undefined) keeps it from stalling the others.
    forkJoin({
      employee: this.session.opening(this.employee.fetch(), { leave }),
      types: this.session.opening(inject(TravelService).getTravelTypes('TRANS'), { toast: true, leave }),
      stored: taken
        ? this.session.opening(this.fetchStored(taken.requestId), { leave: 'APPLICATION_DETAILS_ERROR_MSG' })
        : of(undefined),
    }).subscribe(({ types, stored }) => {
      // The first row exists: getTravelTypes throws when the list is empty.
      this.travelTypeId = types[0]!.traveltypeid;
      this.claim.open(stored);
      if (stored) this.form.show(stored);
      this.isReady.set(true);
    });
  }

  private fetchStored(requestId: string): Observable<Raw> {
    return this.transfers.getStored(this.session.request({ requestId, dscFlag: false }, ...CLAIM_USER));
  }

  private take(record: Raw): void {
    this.claim.record.set(record);
    this.form.show(record);
  }

  private chooseAuthority(): Promise<ForwardingAuthority | undefined> {
    // 'TDLM' is used for the list of authorities alone. Submissions carry the request type from
    // the claim's heading.
    const data = { intEmployeeId: this.employee.id, requestType: 'TDLM' };
    const authorities = this.transfers.getForwardingAuthorities(this.session.request(data, ...CLAIM_USER));
    return this.chooser.chooseFrom(CLAIM_AUTHORITIES, authorities);
  }

  private submit(submission: Submission, choice?: ForwardingAuthority): Observable<string> {
    // Goes into the data itself and, through toRecord, into each expenditure row.
    const common = { ...this.claim.heading(submission), dscFlag: false };
    const data = {
      ...common,
      travelTypeId: this.travelTypeId,
      essFlag: this.session.isApplicant ? 'Y' : 'N',
      ...this.form.toRecord(common),
      forwardingAuthId: choice?.forwardingAuthId ?? null,
      appAuthorityRoleAbbr: choice?.appAuthorityRoleAbbr ?? null,
    };
    return this.transfers.submit(this.session.request(data, ...CLAIM_USER)).pipe(
      map((record) => {
        // Has to run before the number is read, because a first save gets its number from this
        // very record.
        this.take(record);
        return this.claim.number();
      }),
    );
  }
}
