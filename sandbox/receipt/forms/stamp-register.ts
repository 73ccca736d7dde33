/*
 * Serves a table of stamp lots and lets the vendor confirm that a lot has come. The lots
 * themselves are fixed and never change; receiving one adds a record whose number is the lot's.
 * The search works out each lot's state from those records, so a lot turns from "Sent" to
 * "Received" the next time the table is fetched.
 */
import { Refusal, success } from '../../endpoint';
import { encoded, rowAction } from './answers';
import { described } from './definition';
import type { ServedForm } from './served-form';

const REGISTER = 'yelt.stamp.register';
const TABLE = `${REGISTER}.tbl`;
const RECEIVE = 'yelt.stamp.receive';

const KINDS = ['Judicial', 'Non-judicial', 'রাজস্ব', 'Court fee'];
/**
 * Lots take kinds and denominations in turn by their index. "LOT007" has index 6: 6 % 4 = 2 gives
 * the third kind, 6 % 5 = 1 gives 20, and its quantity is 7 * 100 = 700.
 */
const DENOMINATIONS = [10, 20, 50, 100, 500];

/** Such as "LOT007". */
const LOTS = Array.from({ length: 30 }, (_, at) => ({
  lot: `LOT${String(at + 1).padStart(3, '0')}`,
  kind: KINDS[at % KINDS.length]!,
  denomination: String(DENOMINATIONS[at % DENOMINATIONS.length]),
  quantity: String((at + 1) * 100),
}));

/** What the treasury has sent. The vendor says of each lot that it has come. */
export const STAMP_REGISTER: ServedForm = {
  definitions: [
    {
      id: REGISTER,
      header: 'Stamp Register',
      type: 'data-table',
      colDesc: described({
        noOfStickyCols: '1',
        query: {
          lot: 'Lot',
          kind: 'Kind',
          denomination: 'Denomination (₹)',
          quantity: 'Quantity',
          state: 'State',
          action: 'Action',
        },
      }),
      fields: [
        {
          id: 'kind',
          type: 'select',
          label: 'Kind',
          seq: '10',
          mandatory: 'N',
          options: KINDS.map((kind) => ({ key: kind, val: kind })),
        },
        { id: 'btnSearch', type: 'button', label: 'Search', seq: '90', action: TABLE },
      ],
    },
  ],
  searches: {
    [TABLE]: ({ kind }, { records }) => {
      // A lot's number has to differ from the numbers of all other saved records, as they share
      // one list and only the number is compared here.
      const isReceived = (lot: string) => records.some(({ number }) => number === lot);
      const receive = (lot: string) =>
        rowAction({
          icon: 'check',
          kind: 'service',
          target: RECEIVE,
          payload: { lot },
          question: `Have you received ${lot}?`,
          tooltip: `Receive ${lot}`,
        });
      // The filter compares plain kinds and so comes before `encoded`. Without a chosen kind all
      // 30 lots are shown. The button is there for received lots as well, and the row service
      // refuses those.
      return success(
        LOTS.filter((row) => !kind || row.kind === kind).map((row) => ({
          ...row,
          kind: encoded(row.kind),
          state: isReceived(row.lot) ? 'Received' : 'Sent',
          action: encoded(JSON.stringify([receive(row.lot)])),
        })),
      );
    },
  },
  rowServices: {
    [RECEIVE]: ({ lot }, { records }) => {
      const number = String(lot);
      // Checked before the push, so a second click on the same lot is refused and does not leave a
      // second record.
      if (records.some((record) => record.number === number)) throw new Refusal(`${number} has been received.`);
      records.push({ number, form: REGISTER, values: { lot } });
      return success({ msg: `${number} is yours now.` });
    },
  },
};
