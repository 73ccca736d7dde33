import { Refusal, success } from '../../endpoint';
import type { Field } from './definition';
import { RECEIPTS, turned } from './receipts';
import type { ServedForm } from './served-form';

/** What the treasury knows of a payment, under the names that forms use. */
export interface Payment {
  payerName: string;
  paidAmt: string;
  paidOn: string;
}

/** By their GRN; all receipts are payments, too. */
const PAYMENTS: Readonly<Record<string, Payment>> = {
  '192025260000000011': { payerName: 'রমা দাস', paidAmt: '1250.50', paidOn: '14/05/2025' },
  '192025260000000012': { payerName: 'Anil Roy', paidAmt: '50000', paidOn: '02/06/2025' },
};
/** Refused: its text is shown. */
export const CANCELLED_GRN = '192025260000000013';
/** Answered with the status "-999": the bank has not reported yet. */
export const PENDING_GRN = '192025260000000014';
// Any other is answered without data.

export function paymentOf(grnNo: unknown): Payment | undefined {
  const receipt = RECEIPTS.find((receipt) => receipt.grnNo === grnNo);
  if (!receipt) return PAYMENTS[String(grnNo)];
  const { payerName, paidAmt, paidOn } = receipt;
  return { payerName, paidAmt, paidOn: turned(paidOn) };
}

export const PAYMENT_LOOKUP: ServedForm = {
  services: {
    'pvx.grn.dtls': ({ grnNo }) => {
      if (grnNo === CANCELLED_GRN) throw new Refusal('The challan of this GRN was cancelled.');
      if (grnNo === PENDING_GRN) return { resp: { status: '-999' } };
      const payment = paymentOf(grnNo);
      return success(payment && [payment]);
    },
  },
};

export const GRN: Omit<Field, 'seq'> = {
  id: 'grnNo',
  type: 'text',
  label: 'GRN',
  mandatory: 'Y',
  defaults: { minlength: '18', maxlength: '18', hint: '18 digits, at the top of your challan' },
  validations: { 'validation-regex': '^[0-9]*$', 'validation-regex-hint': 'A GRN holds digits only' },
};
