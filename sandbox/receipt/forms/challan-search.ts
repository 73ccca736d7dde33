/*
 * Answers a search for payments with a table of challans. The form takes place, days, payer and an
 * exact amount; the search function turns these into the criteria that the shared receipt
 * functions understand, filters the current receipts and prints one row for each match. It keeps
 * nothing of its own and only reads the state it is given.
 */
import { AMOUNT, block, encoded, found } from './answers';
import { placeAndDays } from './criteria';
import { currentReceipts, matches, officeOf, receiptFile, turned } from './receipts';
import type { ServedForm } from './served-form';

/**
 * The button's action carries this id behind `gtw@`, while the search is registered under the bare
 * id.
 */
const SEARCH = 'gtw.pavex.challan.search';

/** The same payments as the search of receipts. A department without offices, such as Agriculture, finds none. */
export const CHALLAN_SEARCH: ServedForm = {
  definitions: [
    {
      id: 'pvx.challan.search',
      header: 'Search Challan',
      type: 'search',
      fields: [
        ...placeAndDays({ mandatory: 'Y' }),
        { id: 'payerName', type: 'text', label: 'Paid by', seq: '50', mandatory: 'N', maxLen: '80' },
        {
          id: 'paidAmt',
          type: 'number',
          label: 'Amount (₹)',
          seq: '60',
          mandatory: 'N',
          defaults: { hint: 'The exact amount' },
        },
        {
          id: 'btnSearch',
          type: 'button',
          label: 'Search',
          seq: '90',
          action: `gtw@${SEARCH}`,
          defaults: { 'use-default-request-formation': 'N' },
        },
        { id: 'btnReset', type: 'button', label: 'Reset', seq: '91' },
      ],
    },
  ],
  searches: {
    // Takes the amount out of the criteria, which otherwise go on to the matching unchanged.
    [SEARCH]: ({ paidAmt, ...criteria }, state) => {
      // The exact amount becomes a range whose two ends are equal: 500 is searched as from 500 to
      // 500.
      const matching = currentReceipts(state).filter((receipt) =>
        matches(receipt, { ...criteria, amtFrom: paidAmt, amtTo: paidAmt }),
      );
      // Built by hand, because block() puts a heading row into the results even if there are no
      // other rows; here they have to be empty.
      if (!matching.length) return found([{ disp: 'TABLE-RESPONSIVE', results: [] }]);
      // The cells of a row are matched to the columns by position alone, so a new column needs its
      // cell at the same place. The payer's name goes out as "base64:" and the encoded text.
      return found([
        block(
          {
            disp: 'TABLE-RESPONSIVE',
            footer: `Challans: ${matching.length}`,
            columns: ['GRN', AMOUNT, 'Paid by', 'Paid on', 'Office', 'Head', 'Action'],
          },
          matching.map((receipt) => [
            receipt.grnNo,
            receipt.paidAmt,
            encoded(receipt.payerName),
            turned(receipt.paidOn),
            officeOf(receipt),
            receipt.headCode,
            receiptFile(receipt.grnNo),
          ]),
        ),
      ]);
    },
  },
};
