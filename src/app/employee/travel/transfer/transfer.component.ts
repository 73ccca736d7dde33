import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { Observable, forkJoin, map, of } from 'rxjs';
import { UtilityService } from '../../../core/dates/utility.service';
import { controlState, enabledWhile } from '../../../core/inputs/control-state';
import { Raw } from '../../../core/request/answer';
import { ActionFlow } from '../../application/action-flow';
import { ApplicationEmployee } from '../../application/application-employee.service';
import { APPLICATION_PROVIDERS } from '../../application/application-providers';
import { ApplicationSession } from '../../application/application-session';
import { CLAIM_USER, FORWARD_SHEET, actionTypeOf } from '../../application/claim-actions';
import { DocumentRowsComponent } from '../../application/documents/document-rows.component';
import { DocumentSet } from '../../application/documents/document-set';
import { ReadonlyFieldsComponent } from '../../application/fields/readonly-fields.component';
import { ApplicationFrameComponent } from '../../application/frame/application-frame.component';
import { CLAIM_AUTHORITIES, ForwardingAuthority } from '../../application/row-choice/choice-dialogs';
import { RowChooser } from '../../application/row-choice/row-chooser.service';
import { StepAccordionComponent } from '../../application/steps/step-accordion.component';
import { StepComponent } from '../../application/steps/step.component';
import { Steps } from '../../application/steps/steps';
import { Submission } from '../../application/submissions';
import { ExpenditureComponent } from '../expenditure/expenditure.component';
import { StoredClaim } from '../stored-claim';
import { TravelService } from '../travel.service';
import { TransferDetailsComponent } from './transfer-details.component';
import { TransferForm } from './transfer-form';
import { TransferOrders } from './transfer-orders.service';
import { TransferService } from './transfer.service';
import { TRANSFER_ACTIONS, TRANSFER_DOCUMENTS, TRANSFER_PDF, TRANSFER_REQUEST_TYPE } from './transfer.settings';

/** The travelling allowance for a transfer, from application to decision. */
@Component({
  selector: 'app-transfer-ta',
  imports: [
    ApplicationFrameComponent,
    DocumentRowsComponent,
    ExpenditureComponent,
    ReadonlyFieldsComponent,
    StepAccordionComponent,
    StepComponent,
    TransferDetailsComponent,
  ],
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
  protected readonly steps = new Steps();

  protected readonly claim = new StoredClaim('intTransferApplicationId', TRANSFER_PDF);
  private travelTypeId = '';

  /** All that the screen opens with has come. Before, nothing can be filled in or sent. */
  protected readonly isReady = signal(false);

  protected readonly documents = new DocumentSet(TRANSFER_DOCUMENTS, {
    empId: () => this.employee.id,
    empNo: () => this.session.extras?.getUserId() ?? '',
    reqSubType1: () => '',
    startsWithRow: () => this.session.isApplicant,
  });

  protected readonly flow = new ActionFlow<ForwardingAuthority>({
    sheet: FORWARD_SHEET,
    offered: () => TRANSFER_ACTIONS[this.session.modeOf(!this.claim.number())],
    isFormValid: () => !this.isInvalid(),
    loaders: 'byAction',
    choose: () => this.chooseAuthority(),
    send: (submission, choice) => this.submit(submission, choice),
    submitted: (submission) => {
      if (submission === 'save') this.steps.go(1);
    },
    storedNumber: this.claim.number,
    uploads: {
      send: (number) => this.documents.uploadFiles(number),
      beforeForward: 'list',
      failedAfterSave: 'INFO_SAVE_STATUSTXT',
    },
  });

  protected readonly fields = computed(() => {
    const [number, name, department, designation] = this.employee.fields();
    return [number!, name!, designation!, department!];
  });

  private readonly isFormInvalid = controlState(
    () => this.form,
    () => this.form.invalid,
  );
  private readonly isInvalid = computed(
    () => this.isFormInvalid() || this.documents.isInvalid() || this.orders.isOpen('orders'),
  );
  protected readonly buttons = computed(() =>
    this.claim.buttons(() => this.flow.proceed(), !this.isReady() || this.isInvalid()),
  );

  constructor() {
    const { isApplicant, taken } = this.session;
    enabledWhile(this.form.controls.details.controls.applicationType, () => !taken && !this.claim.number());

    const leave = 'EMPLOYEE_DETAILS_ERROR_MSG';
    forkJoin({
      employee: this.session.opening(this.employee.fetch(), { leave }),
      types: this.session.opening(inject(TravelService).getTravelTypes('TRANS'), { toast: true, leave }),
      stored: taken
        ? this.session.opening(this.fetchStored(taken.requestId), { leave: 'APPLICATION_DETAILS_ERROR_MSG' })
        : of(undefined),
    }).subscribe(({ types, stored }) => {
      this.travelTypeId = types[0]!.traveltypeid;
      if (stored) this.show(stored);
      else if (isApplicant) this.documents.pushDoc();
      this.isReady.set(true);
    });
  }

  private fetchStored(requestId: string): Observable<Raw> {
    return this.transfers.getStored(this.session.request({ requestId, dscFlag: false }, ...CLAIM_USER));
  }

  private show(stored: Raw): void {
    this.take(stored);
    void this.documents.fetchDownloadFileList(this.claim.number());
  }

  private take(record: Raw): void {
    this.claim.record.set(record);
    this.form.show(record);
  }

  private chooseAuthority(): Promise<ForwardingAuthority | undefined> {
    const data = { intEmployeeId: this.employee.id, requestType: 'TDLM' };
    const authorities = this.transfers.getForwardingAuthorities(this.session.request(data, ...CLAIM_USER));
    return this.chooser.chooseFrom(CLAIM_AUTHORITIES, authorities);
  }

  private submit(submission: Submission, choice?: ForwardingAuthority): Observable<string> {
    const common = {
      intTransferApplicationId: this.claim.key(),
      intEmployeeId: this.employee.id,
      actionType: actionTypeOf(submission),
      requestType: TRANSFER_REQUEST_TYPE,
      requestId: this.claim.requestId(),
      dscFlag: false,
    };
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
        this.take(record);
        return this.claim.number();
      }),
    );
  }
}
