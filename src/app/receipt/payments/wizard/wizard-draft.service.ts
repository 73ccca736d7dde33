import { Injectable, computed, inject, signal } from '@angular/core';
import { ENVIRONMENT } from '../../../core/environment/environment';
import { text } from '../../../core/request/answer';
import { FormServices } from '../../../form-engine/form/form-services';
import { signedInUser } from '../../core/state/storage-keys';
import { amountFaults, largestPayment } from '../run/amounts';
import { Department } from '../run/departments';
import { P2PaymentService } from '../run/p2-payment.service';
import { PayerAddress } from '../run/payer-address.service';
import { PaymentDraft } from '../run/payment-draft';
import { P2PaymentDetail, P2PaymentObject } from '../run/payment-object';
import { WizardPayment } from './wizard-payment';

/** Services that need a department's own sign-in. */
export interface RestrictedService {
  readonly dept: string;
  readonly service: string;
}

/** A payment that is made up here: who pays, and for which services. What is sent is worked out from that. */
@Injectable()
export class WizardDraft extends PaymentDraft {
  private readonly results = inject(P2PaymentService);
  private readonly address = inject(PayerAddress);
  private readonly services = inject(FormServices);
  private readonly isMobileApp = inject(ENVIRONMENT).isMobileApp;
  private readonly limit = largestPayment();

  readonly departments = signal<readonly Department[]>([]);
  /** Undefined until the servers have told: no service must slip through meanwhile. */
  readonly restricted = signal<readonly RestrictedService[] | undefined>(undefined);

  /** None until he has been confirmed, and then for good. */
  readonly depositor = signal<P2PaymentDetail | undefined>(undefined);
  readonly payments = signal<readonly WizardPayment[]>([]);
  readonly current = signal<WizardPayment | undefined>(undefined);
  /** Added last, and not complete yet. */
  readonly added = signal<WizardPayment | undefined>(undefined);

  private readonly amounts = computed(() =>
    this.payments().flatMap((payment) => payment.rows().map(({ amount }) => amount())),
  );
  readonly faults = computed(() => amountFaults(this.amounts(), this.limit()));
  /** What the payer is told of them: it is no fault that he has yet to enter an amount. */
  readonly toldFaults = computed(() => {
    const amounts = this.payments().flatMap((payment) => {
      const amounts = payment.rows().map(({ amount }) => amount());
      return payment === this.current() ? amounts.filter((amount) => amount !== '') : amounts;
    });
    return amountFaults(amounts, this.limit());
  });
  readonly areAmountsValid = computed(() => !this.faults().hasInvalid && !this.faults().isTooMuch);
  readonly total = computed(() => this.payments().reduce((total, payment) => total + payment.total(), 0));

  readonly payment = computed<P2PaymentObject | undefined>(() => {
    const depositor = this.depositor();
    if (!depositor || !this.areAmountsValid()) return undefined;
    return {
      userId: text(signedInUser()?.['id']) || 'NA',
      paymentDtls: this.payments().map((payment) => payment.detail(depositor)),
      grnCategory: 'INTERNAL',
      appCategory: this.isMobileApp ? 'M' : 'W',
      portalCode: '0',
      totalAmount: String(this.total()),
      fingerprint: '',
    };
  });

  ip(): string {
    return this.address.ip;
  }

  clear(): void {
    this.payments.set([]);
    this.current.set(undefined);
    this.depositor.set(undefined);
    this.results.clearAllPaymentDetails();
  }

  /** Another service in the same payment. It is filled in next. */
  add(): WizardPayment {
    const payment = new WizardPayment(this.departments(), this.services);
    this.payments.update((payments) => [...payments, payment]);
    this.current.set(payment);
    return payment;
  }

  /** The first one may have been emptied since. */
  mayTakeBack(payment: WizardPayment): boolean {
    return this.payments().length > 1 && (this.added() === payment || !payment.total());
  }

  takeBack(payment: WizardPayment): void {
    const at = this.payments().indexOf(payment);
    if (at < 0) return;
    payment.dropQuestions();
    this.payments.update((payments) => payments.filter((other) => other !== payment));
    this.current.set(this.payments()[Math.max(0, at - 1)]);
    if (this.added() === payment) this.added.set(undefined);
  }
}
