/*
 * Tells how a payment stands, given its GRN and a captcha. The status is worked out from the fixed
 * payments, the receipts and the cancellations kept in the state, and an unknown GRN is refused.
 * The row is then filled with what is known of the payment, and a second block lists the saved
 * forms that mention the same GRN.
 */
import { Refusal } from '../../endpoint';
import type { PortalState } from '../state';
import { AMOUNT, block, found, HIDDEN } from './answers';
import { CANCELLED_GRN, GRN, paymentOf, PENDING_GRN } from './payments';
import { receiptFile, RECEIPTS, STATUSES } from './receipts';
import { sentForms } from './sent-forms';
import type { ServedForm } from './served-form';

/** Knows the GRNs of payments.ts and of all receipts; below, what was sent about the payment. */
export const GRN_STATUS: ServedForm = {
  definitions: [
    {
      id: 'pvx.grn.status',
      header: 'GRN Status',
      type: 'search',
      fields: [
        { ...GRN, seq: '10' },
        { id: 'captcha', type: 'captcha', label: 'Captcha', seq: '20', mandatory: 'Y' },
        { id: 'btnSearch', type: 'button', label: 'Search', seq: '30', action: 'pvx.grn.status.search' },
        { id: 'btnReset', type: 'button', label: 'Reset', seq: '40' },
      ],
    },
  ],
  searches: {
    'pvx.grn.status.search': ({ grnNo }, state) => {
      const grn = String(grnNo);
      const status = statusOf(grn, state);
      if (!status) throw new Refusal('ERR[0]:No payment has this GRN.', 509);
      // A GRN may be known from the receipts alone. HIDDEN then fills the three cells, so that the
      // row still matches its seven columns.
      const { payerName, paidAmt, paidOn } = paymentOf(grn) ?? { payerName: HIDDEN, paidAmt: HIDDEN, paidOn: HIDDEN };
      // A cancelled receipt offers no file, even though it may still stand in RECEIPTS.
      const receipt = RECEIPTS.some((receipt) => receipt.grnNo === grn) && status !== CANCELLED;
      // Compares strictly with a string, so only records that hold `grnNo` as text are found.
      const sent = state.records.filter(({ values }) => values['grnNo'] === grn);
      return found([
        block({ disp: 'LIST', columns: ['GRN', 'Status', 'Paid by', AMOUNT, 'Paid on', REFERENCE, 'Action'] }, [
          [grn, status, payerName, paidAmt, paidOn, `S/${grn}`, receipt ? receiptFile(grn) : 'na'],
        ]),
        ...(sent.length ? [sentForms('Sent about it', sent)] : []),
      ]);
    },
  },
};

/** Some columns are called what the table behind them calls them. */
const REFERENCE = 'DEPARTMENT_REFERENCE_NUMBER_OF_THE_SCROLL_OF_THE_BANK';

const CANCELLED = 'Cancelled';

/**
 * Cancellation is asked first, or a cancelled receipt would be shown with its former status. A
 * payment without a receipt gets STATUSES.P, and undefined means that nobody knows the GRN.
 */
function statusOf(grn: string, { cancelledReceipts }: PortalState): string | undefined {
  if (grn === CANCELLED_GRN || cancelledReceipts.includes(grn)) return CANCELLED;
  if (grn === PENDING_GRN) return STATUSES.W;
  const receipt = RECEIPTS.find(({ grnNo }) => grnNo === grn);
  return receipt ? STATUSES[receipt.status] : paymentOf(grn) && STATUSES.P;
}
