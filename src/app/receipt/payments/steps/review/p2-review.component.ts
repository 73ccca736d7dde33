/*
 * Shows the drafted payment once more and hands the payer's confirmation to the payment run.
 * Payment, depositor and the check for paise derive from the signal of PaymentDraft, so they
 * follow the draft without being refreshed by hand. Where the payer goes instead of confirming is
 * left to the parent, which gets it through two outputs.
 */
import { ChangeDetectionStrategy, Component, computed, inject, output, signal } from '@angular/core';
import { MatButtonModule } from '@angular/material/button';
import { MatCheckboxModule } from '@angular/material/checkbox';
import { amountsOf } from '../../run/amounts';
import { PaymentDraft } from '../../run/payment-draft';
import { PAYMENT_ROAD } from '../../run/payment-road';
import { PaymentRun } from '../../run/payment-run.service';
import { WHOLE_RUPEES_ONLY, hasPaise } from '../../run/whole-rupees';
import { depositorOf } from '../payment-panels/detail-labels';
import { LabelledValuesComponent } from '../payment-panels/labelled-values.component';
import { PaymentPanelsComponent } from '../payment-panels/payment-panels.component';
import { RupeeTotalComponent } from '../rupee-total/rupee-total.component';

/** The whole payment, to be looked through. What is confirmed here is what is paid. */
@Component({
  selector: 'review-confirmation',
  imports: [LabelledValuesComponent, MatButtonModule, MatCheckboxModule, PaymentPanelsComponent, RupeeTotalComponent],
  templateUrl: './p2-review.component.html',
  styleUrl: './p2-review.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2ReviewComponent {
  private readonly run = inject(PaymentRun);
  protected readonly road = inject(PAYMENT_ROAD);

  readonly back = output();
  readonly edited = output<number>();

  protected readonly payment = inject(PaymentDraft).payment;
  /**
   * Read from the first detail alone; while there is no payment, depositorOf gets undefined.
   */
  protected readonly depositor = computed(() => depositorOf(this.payment()?.paymentDtls[0]));
  /**
   * One amount with paise in one of the details is enough. Without a payment this is undefined,
   * which counts as no.
   */
  protected readonly hasPaise = computed(() => this.payment()?.paymentDtls.flatMap(amountsOf).some(hasPaise));
  protected readonly wholeRupeesOnly = WHOLE_RUPEES_ONLY;
  protected readonly checked = signal(false);

  protected confirm(): void {
    this.run.confirm();
  }
}
