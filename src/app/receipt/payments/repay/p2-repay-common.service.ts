/*
 * Keeps a past payment as it was loaded and derives from it the payment that is to be made now.
 * Edits go into the loaded copy, and the totals, the faults and the paise flag follow from there.
 * A load has to come before any edit, since without a past payment there is nothing to change.
 */
import { Injectable, computed, inject, signal } from '@angular/core';
import { ENVIRONMENT } from '../../../core/environment/environment';
import { amountFaults, amountsOf, largestPayment } from '../run/amounts';
import { PaymentDraft } from '../run/payment-draft';
import { P2PaymentObject } from '../run/payment-object';
import { hasPaise, totalRupees } from '../run/whole-rupees';
import { pastPaymentFrom } from './past-payment';

/** A past payment on its way to being paid again: it stays as it was but for its amounts. */
@Injectable()
export class P2RepayCommonService extends PaymentDraft {
  private readonly appCategory = inject(ENVIRONMENT).isMobileApp ? 'M' : 'W';
  private readonly limit = largestPayment();

  private readonly past = signal<P2PaymentObject | undefined>(undefined);

  /**
   * Totals are made anew from the single amounts at each change, so those that came with the
   * packet are never passed on. The fields after the spread replace those of the past payment.
   */
  readonly payment = computed<P2PaymentObject | undefined>(() => {
    const past = this.past();
    if (!past) return undefined;
    const paymentDtls = past.paymentDtls.map((detail) => ({
      ...detail,
      totalAmount: String(totalRupees(amountsOf(detail))),
    }));
    const totalAmount = totalRupees(paymentDtls.map((detail) => detail.totalAmount));
    return { ...past, paymentDtls, totalAmount, repay: 'Y', appCategory: this.appCategory };
  });
  readonly faults = computed(() => amountFaults((this.past()?.paymentDtls ?? []).flatMap(amountsOf), this.limit()));

  /** By payment and field: whether an amount that was changed since has paise. */
  private readonly paise = signal<Readonly<Record<string, boolean>>>({});
  readonly hasPaise = computed(() => Object.values(this.paise()).some(Boolean));

  /** As it was when the payment was first made. */
  ip(): string | undefined {
    return this.past()?.ip;
  }

  clear(): void {
    this.past.set(undefined);
    this.paise.set({});
  }

  /**
   * Clearing first drops the paise flags of an earlier payment, which would otherwise count
   * against the new one. A packet that can't be read leaves the payment undefined.
   */
  load(packet: unknown): void {
    this.clear();
    this.past.set(pastPaymentFrom(packet));
  }

  /**
   * Copies instead of changing in place, because the computed values notice a new object only. For
   * index 1, "amt2" and "50", the flag is kept under "1 amt2", and amt2 of the second detail alone
   * becomes "50".
   */
  setAmount(index: number, field: string, amount: string): void {
    this.paise.update((known) => ({ ...known, [`${index} ${field}`]: hasPaise(amount) }));
    this.past.update(
      (past) =>
        past && {
          ...past,
          paymentDtls: past.paymentDtls.map((detail, at) => (at === index ? { ...detail, [field]: amount } : detail)),
        },
    );
  }
}
