import { Refusal, success } from '../../endpoint';
import { encoded, grouped, rowAction } from './answers';
import { described } from './definition';
import { currentReceipts, matches, officeOf, Receipt, turned } from './receipts';
import type { ServedForm } from './served-form';

const TABLE = 'pvx.receipt.register.tbl';
/** Column names are the members of a row. */
const AMOUNT = 'amount \\u20B9';

const look = (grnNo: string) =>
  rowAction({ icon: 'visibility', kind: 'route', target: 'pvx.grn.status', payload: { grnNo }, tooltip: 'GRN status' });

/** Older rows hold one action in brackets and backquotes, with two backquotes for each quote. */
const wrapped = (action: string) => `[\`\`${action.replaceAll('"', '``')}\`\`]`;

/** Of its receipts no more is known. */
const FIRST_DAY = '2023-01-01';

const actionOf = ({ grnNo, paidOn }: Receipt) =>
  paidOn < '2024' ? wrapped(look(grnNo)) : encoded(JSON.stringify([look(grnNo)]));

/**
 * Without a year all 10,000 receipts. A year's rows come as a list within the list; 2022 is refused, 2026 has none.
 * Payers are found by a part of their names.
 */
export const RECEIPT_REGISTER: ServedForm = {
  definitions: [
    {
      id: 'pvx.receipt.register',
      header: 'Receipt Register',
      type: 'data-table',
      colDesc: described({
        noOfStickyCols: '1',
        query: {
          paid_on: 'Paid on',
          grn: 'GRN',
          payer_name: 'Paid by',
          'amount ₹': 'Amount (₹)',
          office: 'Office',
          refunded: 'Refunded',
          action: 'Action',
        },
      }),
      fields: [
        {
          id: 'year',
          type: 'select',
          label: 'Year',
          seq: '10',
          mandatory: 'N',
          options: ['2022', '2023', '2024', '2025', '2026'].map((year) => ({ key: year, val: year })),
        },
        { id: 'payerName', type: 'text', label: 'Paid by', seq: '20', mandatory: 'N', maxLen: '80' },
        { id: 'btnSearch', type: 'button', label: 'Search', seq: '90', action: TABLE },
        { id: 'btnReset', type: 'button', label: 'Reset', seq: '91' },
      ],
    },
  ],
  searches: {
    [TABLE]: ({ year, payerName }, state) => {
      if (year === '2022') throw new Refusal('The register of 2022 is in the archive.');
      const rows = currentReceipts(state)
        .filter((receipt) => receipt.paidOn.startsWith(String(year ?? '')) && matches(receipt, { payerName }))
        .map((receipt) => ({
          paid_on: turned(receipt.paidOn),
          grn: receipt.grnNo,
          payer_name: encoded(receipt.payerName),
          [AMOUNT]: grouped(receipt.paidAmt),
          office: officeOf(receipt),
          refunded: receipt.status === 'R',
          ...(receipt.paidOn > FIRST_DAY && { action: actionOf(receipt) }),
        }));
      return success(year ? [rows] : rows);
    },
  },
};
