import { Raw, fromJson, isRecord, rows, text } from '../../../core/request/answer';
import { bytesFromBase64, textFromBytes } from '../../../core/request/base64';
import { SLOTS } from '../run/amounts';
import { P2PaymentObject } from '../run/payment-object';

/** "base64:" stands before each piece. */
const MARK = 7;

/**
 * The payment that the servers have cut into pieces. Cuts may go through a letter, so the pieces are joined before they are
 * read.
 */
export function pastPaymentFrom(packet: unknown): P2PaymentObject | undefined {
  try {
    const pieces = rows(packet).map((row) => Array.from(bytesFromBase64(text(row['grn_json']).slice(MARK))));
    const payment = fromJson(textFromBytes(Uint8Array.from(pieces.flat())));
    return isRecord(payment) && Array.isArray(payment['paymentDtls'])
      ? ({ ...payment, paymentDtls: rows(payment['paymentDtls']) } as unknown as P2PaymentObject)
      : undefined;
  } catch {
    return undefined;
  }
}

export interface PaidHead {
  readonly amountField: string;
  readonly subService: string;
  readonly hoaDesc: string;
  readonly hoa: string;
  readonly amount: string;
}

/** The heads of account that are shown, with what is paid to each. */
export function headsOf(detail: Raw): PaidHead[] {
  return SLOTS.map((at) => ({
    amountField: `amt${at}`,
    subService: text(detail[`subService${at}`]),
    hoaDesc: text(detail[`hoaDesc${at}`]),
    hoa: text(detail[`hoa${at}`]),
    amount: text(detail[`amt${at}`]),
  })).filter(({ subService, hoaDesc, hoa }) => subService && hoaDesc && hoa);
}
