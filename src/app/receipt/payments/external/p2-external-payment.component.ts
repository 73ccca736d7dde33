/*
 * Leads through review, choice of mode and transaction details for a payment named by the address.
 * The constructor first checks the uuid against its digest, then fetches the packet and gives it
 * to the draft that this component provides. A missing uuid, a failed check, a failed request and
 * a packet with nothing to pay all end in the same error dialog. From then on the state of the run
 * decides which step is shown.
 */
import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { Raw } from '../../../core/request/answer';
import { P2DialogsService } from '../../core/dialogs/p2-dialogs.service';
import { HASH_FUNCTIONS, P2CryptographyService } from '../../core/cryptography/p2-cryptography.service';
import { P2ReqResControllerService } from '../../core/request/p2-reqres.controller.service';
import { paymentProviders } from '../run/payment-providers';
import { EXTERNAL } from '../run/payment-road';
import { PaymentRun } from '../run/payment-run.service';
import { P2ModeSelectionComponent } from '../steps/mode/p2-mode-selection.component';
import { StepDirective } from '../../core/widgets/steps/step.directive';
import { StepsComponent } from '../../core/widgets/steps/steps.component';
import { stepAt } from '../steps/step-at';
import { P2ReviewComponent } from '../steps/review/p2-review.component';
import { P2TransactionDtlsComponent } from '../steps/transaction/p2-transaction-dtls.component';
import { ExternalDraft } from './external-draft.service';

/** Pays what another portal has prepared. Its page gives a number and the proof that nobody has changed it. */
@Component({
  selector: 'p2-external-payment',
  imports: [P2ModeSelectionComponent, P2ReviewComponent, P2TransactionDtlsComponent, StepDirective, StepsComponent],
  template: `
    <h1>Payment</h1>
    <p2-steps class="card" [current]="step()">
      <ng-template p2Step="Review and Confirmation"><review-confirmation /></ng-template>
      <ng-template p2Step="Payment Mode and Bank Selection"><payment-mode-bank-selection /></ng-template>
      <ng-template p2Step="Transaction Details"><transaction-grn-dtls /></ng-template>
    </p2-steps>
  `,
  styleUrl: '../steps/host.scss',
  host: { class: 'page' },
  providers: [paymentProviders(ExternalDraft, EXTERNAL)],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2ExternalPaymentComponent {
  private readonly run = inject(PaymentRun);
  /**
   * There is no page of entry here, so the page stays 0. The 1 is the place of the mode step in
   * the template, counted from 0, and has to move with it when steps are added or removed.
   */
  protected readonly step = computed(() => stepAt(this.run.state(), 0, 1));

  constructor() {
    const draft = inject(ExternalDraft);
    const dialogs = inject(P2DialogsService);
    const query = inject(ActivatedRoute).snapshot.queryParamMap;
    const uuid = query.get('uuid') ?? '';
    const fail = () => void dialogs.errorDialog();
    // An empty uuid is turned down before any digest is made. The inject call in the condition
    // works only because all this runs synchronously in the constructor.
    if (
      !uuid ||
      !inject(P2CryptographyService).verifyIntegrity(uuid, query.get('data1') ?? '', HASH_FUNCTIONS.SHA256)
    ) {
      fail();
      return;
    }
    // Both inject and takeUntilDestroyed without an argument need the constructor's injection
    // context, so this can't move into a callback as it stands. When take returns false, the right
    // side of the || opens the dialog.
    inject(P2ReqResControllerService)
      .fetchExternalPaymentPacket<Raw>({ uuid })
      .pipe(takeUntilDestroyed())
      .subscribe({ next: (packet) => draft.take(packet) || fail(), error: fail });
  }
}
