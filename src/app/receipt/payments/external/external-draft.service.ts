/*
 * Holds the payment that was made ready elsewhere, in the shape in which the payment steps read
 * it. A fetched packet goes in through take, which fills the modes and the payment signal together
 * or leaves both untouched. Readers see the payment as undefined before that and again after
 * clear.
 */
import { Injectable, inject, signal } from '@angular/core';
import { ENVIRONMENT } from '../../../core/environment/environment';
import { Raw, record, rows, text } from '../../../core/request/answer';
import type { ListOption } from '../../../form-engine/form/form-metadata';
import { P2PaymentService } from '../run/p2-payment.service';
import { PayerAddress } from '../run/payer-address.service';
import { PaymentDraft } from '../run/payment-draft';
import { P2PaymentObject } from '../run/payment-object';
import { totalRupees } from '../run/whole-rupees';

/** A payment that another portal has prepared: nothing of it is entered here. */
@Injectable()
export class ExternalDraft extends PaymentDraft {
  private readonly results = inject(P2PaymentService);
  private readonly address = inject(PayerAddress);
  private readonly appCategory = inject(ENVIRONMENT).isMobileApp ? 'M' : 'W';

  private readonly prepared = signal<P2PaymentObject | undefined>(undefined);
  /**
   * Readers get a view they can't write to, so the payment changes through take and clear alone.
   */
  readonly payment = this.prepared.asReadonly();
  override readonly modes = signal<readonly ListOption[]>([]);

  ip(): string {
    return this.address.ip;
  }

  clear(): void {
    this.prepared.set(undefined);
    this.results.clearAllPaymentDetails();
  }

  /** False when there is nothing to pay. */
  take(packet: Raw): boolean {
    // The first detail also stands for the whole payment below: its source and portal code become
    // those of the payment.
    const details = rows(packet['makePaymentFieldBeanList'], 'totalAmount');
    const [first] = details;
    if (!first) return false;
    this.modes.set(modesFrom(packet));
    // The organizationType comes after the spread, so "G" wins over whatever the detail brought. A
    // missing user becomes "NA" and a missing source "EXTERNAL", while the total is worked out
    // from the details and not read from the packet.
    this.prepared.set({
      userId: text(record(packet['stampDtlsBean'])['userId']) || 'NA',
      paymentDtls: details.map((detail) => ({ ...detail, organizationType: 'G' })),
      grnCategory: text(first['paymentSource']) || 'EXTERNAL',
      appCategory: this.appCategory,
      portalCode: first['sourcePortalCode'],
      totalAmount: String(totalRupees(details.map(({ totalAmount }) => totalAmount))),
      fingerprint: '',
    });
    return true;
  }
}

/** The one that stands alone is offered first. */
function modesFrom({ paymentModeDtlsBean, paymentModeDtlsBeanList }: Raw): ListOption[] {
  return rows([paymentModeDtlsBean, ...rows(paymentModeDtlsBeanList)], 'paymentMode').map((mode) => ({
    key: text(mode['paymentMode']),
    val: text(mode['paymentModeDesc']),
  }));
}
