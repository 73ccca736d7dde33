/*
 * Shows a registered payment with its numbers and lets the payer leave it. What is displayed
 * derives from the signals of PaymentRun, which also owns the state of the payment. Cancelling
 * first asks the run how the payment stands, then words the warning accordingly, and only a
 * confirmed cancellation that the run accepts leads to the homepage.
 */
import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { MatButtonModule } from '@angular/material/button';
import { text } from '../../../../core/request/answer';
import { asText } from '../../../core/dialogs/markup';
import { P2DialogsService } from '../../../core/dialogs/p2-dialogs.service';
import { PortalHome } from '../../../../core/portals/portal-home.service';
import { P2FormLoadingComponent } from '../../../core/widgets/p2-form-loading.component';
import { PaymentRun } from '../../run/payment-run.service';
import { depositorOf } from '../payment-panels/detail-labels';
import { LabelledValuesComponent } from '../payment-panels/labelled-values.component';
import { PaymentPanelsComponent } from '../payment-panels/payment-panels.component';
import { RupeeTotalComponent } from '../rupee-total/rupee-total.component';

const PAYMENT_ID_HINT =
  'Unique identifier for your entire payment. Save this number to look up transaction details and generate challan in the future.';

const INVALIDATED =
  'All progress until this step will be lost, and you will have to re-enter details if you want to resume. This payment will be invalidated.';

/** Why nobody knows whether the payment has been made. */
const REASONS = {
  unknown: 'The server did not say what has become of it',
  unanswered: 'You came back from the bank before it had answered',
};

/** The registered payment with its numbers, and the way to the bank. */
@Component({
  selector: 'transaction-grn-dtls',
  imports: [
    LabelledValuesComponent,
    MatButtonModule,
    P2FormLoadingComponent,
    PaymentPanelsComponent,
    RupeeTotalComponent,
  ],
  templateUrl: './p2-transaction-dtls.component.html',
  styleUrl: './p2-transaction-dtls.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2TransactionDtlsComponent {
  protected readonly run = inject(PaymentRun);
  private readonly dialogs = inject(P2DialogsService);
  private readonly home = inject(PortalHome);

  /** Numbers are shown together with the way to pay. */
  protected readonly registered = computed(() => {
    // Both signals may be filled while the run is in some other state. The pair is given out only
    // for 'ready' and 'atBank', so a template that tests this one value has payment and
    // registration together.
    const payment = this.run.payment();
    const registration = this.run.registration();
    const isPayable = this.run.state() === 'ready' || this.run.state() === 'atBank';
    return payment && registration && isPayable ? { payment, registration } : undefined;
  });
  protected readonly depositor = computed(() => depositorOf(this.run.payment()?.paymentDtls[0]));
  protected readonly numbers = computed(() => {
    // The defaults keep the four entries in place before there is a registration or a detail;
    // their values are then empty. Mode and bank come from the first detail only.
    const { paymentId = '', paymentIdTime = '' } = this.run.registration() ?? {};
    const [first = {}] = this.run.payment()?.paymentDtls ?? [];
    return [
      { label: 'PAVEX Payment ID', value: paymentId, isNew: true, hint: PAYMENT_ID_HINT },
      { label: 'Transaction Date', value: paymentIdTime, isNew: true },
      { label: 'Payment Mode', value: text(first['dPaymentModeDesc']), isNew: true },
      { label: 'Bank', value: text(first['bank']), isNew: true },
    ];
  });

  protected async cancel(): Promise<void> {
    // The inquiry has to come before the question, as its result decides both the wording and
    // whether there is anything left to cancel.
    const known = await this.run.inquire();
    if (known === 'over') return;
    // Only 'open' means that cancelling loses nothing but the entries. For 'unknown' and
    // 'unanswered' the result itself is the key into REASONS, so a further result of inquire needs
    // an entry there.
    const [question, message, yes] =
      known === 'open'
        ? ['Are you sure you want to cancel?', INVALIDATED, 'YES, CANCEL TRANSACTION']
        : ['Your payment may have been made.', this.whereToLook(REASONS[known]), 'GO HOME'];
    const isSure = await this.dialogs.infoConfirm('Warning!', question, message, yes, 'NO, GO BACK', {
      type: 'W',
      isDangerous: known === 'open',
    });
    // The run is cancelled only after a yes, and its answer counts too: if cancel returns
    // something falsy, the payer stays here.
    if (isSure && this.run.cancel()) await this.home.open();
  }

  private whereToLook(reason: string): string {
    const paymentId = asText(this.run.registration()?.paymentId ?? '');
    return `${reason}, and money may have been deducted. Before you pay again, look up payment ID ${paymentId} with "GRN Status/Challan Reprint" on the homepage.`;
  }
}
