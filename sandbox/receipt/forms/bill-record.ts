/*
 * Lets saved bills be searched, opened and saved again. A search lists the matching bills, each
 * with an edit action that carries its number; opening one sends that number to the row service,
 * which returns the stored values for the record form, and saving names the field with the number.
 * The button for a new bill opens the same form without a number. Search and row service read the
 * same records of the portal state and change nothing in them.
 */
import { Refusal, success } from '../../endpoint';
import { block, found, rowAction } from './answers';
import { BILL } from './bill-items';
import type { Definition } from './definition';
import type { PortalState } from '../state';
import type { ServedForm } from './served-form';

/**
 * These four ids are constants because each is used in at least two places that have to agree,
 * such as a button's action and the key of the function that answers it.
 */
const RECORD = 'pvx.bill.record';
const DETAILS = 'pvx.bill.dtls';
const SEARCH = 'pvx.bill.search.svc';
const SAVE = 'pvx.bill.record.save';

/**
 * Bills are told from the other records by the start of their number, which is the `series` of
 * both bill saves. A series changed in one of those places would hide its bills from the search
 * and from editing.
 */
const billsIn = ({ records }: PortalState) => records.filter(({ number }) => number.startsWith('BIL'));

/** The bill entry's own fields, as a record. */
const BILL_RECORD: Definition = {
  ...BILL,
  id: RECORD,
  header: 'Bill',
  fields: [
    { id: 'billRef', type: 'text', label: 'Reference', seq: '1', mandatory: 'N', readonly: 'Y' },
    ...BILL.fields.filter(({ type }) => type !== 'button'),
    { id: 'btnSave', type: 'button', label: 'Save', seq: '90', action: SAVE },
    { id: 'btnReset', type: 'button', label: 'Reset', seq: '91' },
    { id: 'btnBack', type: 'button', label: 'Back', seq: '92', onClick: 'back' },
  ],
};

/** Bills that were entered, here or through the bill entry. Finds nothing until there is one. */
export const BILL_RECORDS: ServedForm = {
  definitions: [
    {
      id: 'pvx.bill.search',
      header: 'Bills',
      type: 'search',
      fields: [
        { id: 'supplier', type: 'text', label: 'Supplier', seq: '10', mandatory: 'N' },
        { id: 'btnSearch', type: 'button', label: 'Search', seq: '20', action: SEARCH },
        { id: 'btnNew', type: 'button', label: 'New bill', seq: '30', action: `ui@${RECORD}` },
      ],
    },
    BILL_RECORD,
  ],
  searches: {
    [SEARCH]: ({ supplier }, state) => {
      // Finds the text anywhere in the supplier's name, with capitals counting: 'rao' does not
      // find 'Rao Stores'.
      const bills = billsIn(state).filter(({ values }) => String(values['supplier']).includes(String(supplier)));
      // Makes the cell edit#ui#pvx.bill.record#pvx.bill.dtls#{"billRef":"…"}#NA#Edit. The key in
      // the payload is the one that the row service below reads.
      const edit = (billRef: string) =>
        rowAction({ icon: 'edit', kind: 'ui', target: RECORD, then: DETAILS, payload: { billRef }, tooltip: 'Edit' });
      // Without a match the output has no block at all, not a table with headings only.
      return found(
        bills.length
          ? [
              block(
                { disp: 'TABLE', columns: ['Reference', 'Supplier', 'Action'] },
                bills.map(({ number, values }) => [number, String(values['supplier']), edit(number)]),
              ),
            ]
          : [],
      );
    },
  },
  rowServices: {
    // Without the items: they are entered anew.
    [DETAILS]: ({ billRef }, state) => {
      // Looks among the bills only, so the number of a record from another series is refused as
      // well.
      const bill = billsIn(state).find(({ number }) => number === billRef);
      if (!bill) throw new Refusal('There is no such bill.');
      // The order matters: `child` and `billRef` come after the stored values in order to replace
      // them. The number has to be added, since the bill entry has no such field and its records
      // would come without it.
      return success([{ ...bill.values, child: undefined, billRef }]);
    },
  },
  saves: {
    [SAVE]: {
      series: 'BIL',
      numberIn: 'billRef',
      told: (number) => `The bill ${number} has been saved.`,
      handsOn: () => ({}),
    },
  },
};
