/*
 * Lets the payer edit the amounts of a past payment, one panel for each of its details. Every edit
 * goes to the shared draft, whose recomputed payment flows back into the panels, and whose faults
 * decide whether the amounts are valid. Warnings only tell the payer about a wrong amount: the
 * draft has taken it by then. Going on is left to the parent through the output, while cancelling
 * ends the run from here.
 */
import { Location } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, inject, output } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { MatButtonModule } from '@angular/material/button';
import { ErrorStateMatcher } from '@angular/material/core';
import { MatExpansionModule } from '@angular/material/expansion';
import { mdiInformationOutline } from '@mdi/js';
import { IconComponent } from '../../../core/icon/icon.component';
import { amountOf } from '../../../core/inputs/amount/amount';
import { AmountDirective } from '../../../core/inputs/amount/amount.directive';
import { FieldModule } from '../../../core/inputs/field.module';
import { text } from '../../../core/request/answer';
import { P2DialogsService } from '../../core/dialogs/p2-dialogs.service';
import { largestPayment } from '../run/amounts';
import { PaymentRun } from '../run/payment-run.service';
import { WRONG_AMOUNT } from '../run/whole-rupees';
import { AmountFaultsComponent } from '../steps/amount-faults/amount-faults.component';
import { LabelledValuesComponent } from '../steps/payment-panels/labelled-values.component';
import { RupeeTotalComponent } from '../steps/rupee-total/rupee-total.component';
import { P2RepayCommonService } from './p2-repay-common.service';
import { headsOf } from './past-payment';
import { paymentDetails } from './payment-details';

/** The amounts of a past payment: all that can be changed before it is paid again. */
@Component({
  selector: 'p2-repay-entry',
  imports: [
    AmountDirective,
    AmountFaultsComponent,
    FieldModule,
    FormsModule,
    IconComponent,
    LabelledValuesComponent,
    MatButtonModule,
    MatExpansionModule,
    RupeeTotalComponent,
  ],
  templateUrl: './p2-repay-entry.component.html',
  styleUrl: './p2-repay-entry.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2RepayEntryComponent {
  protected readonly draft = inject(P2RepayCommonService);
  private readonly run = inject(PaymentRun);
  private readonly dialogs = inject(P2DialogsService);
  private readonly location = inject(Location);
  /**
   * Serves the wording of the warning only. Whether the total is too much is decided by the
   * draft's faults.
   */
  private readonly limit = largestPayment();

  readonly next = output();

  private isWarning = false;

  protected readonly wrongAmount = WRONG_AMOUNT;
  /** Amounts come filled in, so a wrong one may be older than this visit. */
  protected readonly wrongAtOnce: ErrorStateMatcher = { isErrorState: (amount) => !!amount?.invalid };
  protected readonly infoIcon = mdiInformationOutline;
  /**
   * The index and amountField of a head are what change needs to find the amount again, so the
   * panels must keep the order of paymentDtls. The first panel is titled "1. " and then the
   * department and the service, though its index is 0.
   */
  protected readonly panels = computed(() =>
    (this.draft.payment()?.paymentDtls ?? []).map((detail, index) => ({
      title: `${index + 1}. ${text(detail['deptDesc'])} → ${text(detail['serviceDesc'])}`,
      total: text(detail['totalAmount']),
      heads: headsOf(detail).map(({ amountField, amount, subService, hoaDesc, hoa }) => ({
        amountField,
        amount,
        told: [
          { label: 'Sub-Service', value: subService },
          { label: 'Head of Account Description', value: hoaDesc },
          { label: 'Head of Account', value: hoa },
        ],
      })),
    })),
  );
  /**
   * Stricter than the warnings below: paise that were typed in make the amounts invalid too,
   * without any dialog.
   */
  protected readonly isValid = computed(() => {
    const { hasInvalid, isTooMuch } = this.draft.faults();
    return !hasInvalid && !isTooMuch && !this.draft.hasPaise();
  });

  protected change(index: number, field: string, amount: string): void {
    // The amount has to be stored first, as the faults read next are computed from the draft and
    // so already include it.
    this.draft.setAmount(index, field, amount);
    // An amount gets one warning at most, and the total being too large comes before a zero or
    // negative amount.
    if (this.draft.faults().isTooMuch) {
      void this.warn('Amount is too large.', `Please ensure total amount is less than Rs. ${this.limit()}`);
    } else if (amountOf(amount) <= 0) {
      void this.warn('Amount cannot be negative or 0.', 'Please enter valid number.');
    }
  }

  /**
   * An index without a detail, or a draft without a payment, opens nothing.
   */
  protected viewPaymentDetails(index: number): void {
    const detail = this.draft.payment()?.paymentDtls[index];
    if (detail) void this.dialogs.conFirmForm(paymentDetails(detail), { viewOnly: true, titlecaseFlag: false });
  }

  protected async cancel(): Promise<void> {
    const isSure = await this.dialogs.infoConfirm(
      'Warning!',
      'Are you sure you want to cancel?',
      'All progress will be lost. This payment will be invalidated.',
      'YES, CANCEL TRANSACTION',
      'NO, GO BACK',
      { type: 'W', isDangerous: true },
    );
    // The run is cancelled only after a yes, and the browser goes back only if the run agrees to
    // be cancelled. Otherwise the payer stays on this screen.
    if (isSure && this.run.cancel()) this.location.back();
  }

  /** Who types on quickly gets one warning, not one for each key. */
  private async warn(status: string, message: string): Promise<void> {
    // Set before the dialog opens and taken back once it has closed. Amounts typed meanwhile still
    // reach the draft but raise no second dialog.
    if (this.isWarning) return;
    this.isWarning = true;
    await this.dialogs.infoalert('Error!', status, message, 'OK', { flag: false, locked: false });
    this.isWarning = false;
  }
}
