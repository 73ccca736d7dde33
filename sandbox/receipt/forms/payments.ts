import { Refusal, success } from '../../endpoint';
import type { Field } from './definition';
import type { ServedForm } from './served-form';

/** What the treasury knows of a payment, under the names that forms use. */
export interface Payment {
  payerName: string;
  paidAmt: string;
  paidOn: string;
}

/** Payments by their GRN. */
export const PAYMENTS: Readonly<Record<string, Payment>> = {
  '192025260000000011': { payerName: 'রমা দাস', paidAmt: '1250.50', paidOn: '14/05/2025' },
  '192025260000000012': { payerName: 'Anil Roy', paidAmt: '50000', paidOn: '02/06/2025' },
};
/** Refused: its text is shown. */
export const CANCELLED_GRN = '192025260000000013';
/** Answered with the status "-999": the bank has not reported yet. */
export const PENDING_GRN = '192025260000000014';
// Any other is answered without data.

export const PAYMENT_LOOKUP: ServedForm = {
  services: {
    'pvx.grn.dtls': ({ grnNo }) => {
      if (grnNo === CANCELLED_GRN) throw new Refusal('The challan of this GRN was cancelled.');
      if (grnNo === PENDING_GRN) return { resp: { status: '-999' } };
      const payment = PAYMENTS[String(grnNo)];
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
