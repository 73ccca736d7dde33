/*
 * Shows old deposits whose values are spelt in uneven ways, and checks that they come back
 * unaltered. One path leads from the search to a record that can be edited and saved; the other
 * lists the deposits as rows of a form and submits them for return. Both use the same FIELDS and
 * find a deposit by its number. DEPOSITS itself is not changed: a saved record goes to the shared
 * records under a DPR number, and a return is only compared and confirmed.
 */
import { Refusal, success } from '../../endpoint';
import { Fault } from '../portal-endpoint';
import { block, found, rowAction } from './answers';
import { Definition, described, Field } from './definition';
import { DEPARTMENT, OFFICES_OF_DEPARTMENT } from './offices';
import type { Values } from './records';
import type { ServedForm } from './served-form';

/**
 * Each id is used in more than one place: RECORD by the form and the edit action, DETAILS by that
 * action and the row service that loads the deposit, OFFICER by the department field and its
 * service.
 */
const RECORD = 'pvx.deposit.record';
const DETAILS = 'pvx.deposit.dtls';
const OFFICER = 'pvx.deposit.officer';

/** Taken over from registers that spelt everything in their own way; some of their offices are long closed. */
export const DEPOSITS: readonly Values[] = [
  {
    depositNo: 'DEP-1',
    holder: 'Howrah Jute Mills',
    deptId: 12,
    officeId: 1299, // the department has one office, another one
    madeOn: '07-06-2006',
    renewedOn: '07.06.2016',
    endsOn: '7/6/2026',
    kind: 2,
    isSecured: 'true',
    isFrozen: 'N',
    currency: 'ANNA',
    officer: '',
    remark: null,
  },
  {
    depositNo: 'DEP-2',
    holder: 'রমা দাস',
    deptId: '17',
    officeId: '1799', // none of three
    madeOn: '2007-01-31',
    renewedOn: '',
    endsOn: '31-01-2027',
    kind: '1',
    isSecured: 'Y',
    isFrozen: 'Y',
    currency: 'INR',
    officer: '',
    remark: 'Claimed twice',
  },
];

/**
 * Serves the loading of details, the comparison of returned rows and, as `stored`, the save. The
 * number must match exactly; otherwise the result is undefined.
 */
const depositOf = ({ depositNo }: Values) => DEPOSITS.find((deposit) => deposit['depositNo'] === depositNo);

/**
 * The base of the record form, of the rows to be returned and of the column description, so a
 * change here shows in all three. The options need not contain what a deposit holds: DEP-1 has the
 * currency ANNA, which is not among the six.
 */
const FIELDS: readonly Field[] = [
  { id: 'depositNo', type: 'text', label: 'Deposit', seq: '10' },
  { id: 'holder', type: 'text', label: 'Holder', seq: '20', mandatory: 'Y' },
  { ...DEPARTMENT, seq: '30', dependOn: 'officeId' },
  { id: 'officeId', type: 'select', label: 'Office', seq: '40', mandatory: 'Y', options: OFFICES_OF_DEPARTMENT },
  { id: 'madeOn', type: 'date', label: 'Made on', seq: '50', mandatory: 'Y' },
  { id: 'renewedOn', type: 'date', label: 'Renewed on', seq: '60', mandatory: 'N' },
  { id: 'endsOn', type: 'date', label: 'Ends on', seq: '70', mandatory: 'Y' },
  {
    id: 'kind',
    type: 'radio',
    label: 'Kind',
    seq: '80',
    mandatory: 'Y',
    defaults: {
      'group-data-radio': [
        { key: '1', label: 'Fixed' },
        { key: '2', label: 'On call' },
      ],
    },
  },
  {
    id: 'isSecured',
    type: 'toggle',
    label: 'Secured',
    seq: '90',
    defaults: { 'group-data-toggle': { true: { formValue: 'Y' }, false: { formValue: 'N' } } },
  },
  { id: 'isFrozen', type: 'toggle', label: 'Frozen', seq: '100' },
  {
    id: 'currency',
    type: 'select',
    label: 'Currency',
    seq: '110',
    mandatory: 'Y',
    options: ['INR', 'USD', 'EUR', 'GBP', 'JPY', 'CHF'].map((key) => ({ key, val: key })),
  },
  { id: 'officer', type: 'text', label: 'Officer', seq: '120', mandatory: 'N' },
  { id: 'remark', type: 'text', label: 'Remark', seq: '130', mandatory: 'N' },
];

/**
 * These four keep the settings of FIELDS in the row form; the other fields get `readonly: 'E'`
 * there.
 */
const READ_ONLY = ['depositNo', 'holder', 'deptId', 'madeOn'];

/**
 * Fields are altered in copies, since FIELDS is shared: only the record form asks for the officer
 * when the department changes. `noOfCols` is written by hand and must equal the length of FIELDS,
 * now 13.
 */
const DEFINITIONS: readonly Definition[] = [
  {
    id: 'pvx.deposit.search',
    header: 'Old Deposits',
    type: 'search',
    fields: [
      { id: 'holder', type: 'text', label: 'Holder', seq: '10', mandatory: 'N' },
      { id: 'btnSearch', type: 'button', label: 'Search', seq: '20', action: 'pvx.deposit.find' },
    ],
  },
  {
    id: RECORD,
    header: 'Deposit',
    type: 'upsert',
    fields: [
      ...FIELDS.map((field) => (field.id === 'deptId' ? { ...field, onChange: OFFICER } : field)),
      { id: 'btnSave', type: 'button', label: 'Save', seq: '200', action: 'pvx.deposit.record.save' },
      { id: 'btnBack', type: 'button', label: 'Back', seq: '210', onClick: 'back' },
    ],
  },
  {
    id: 'pvx.deposit.return',
    header: 'Return of Old Deposits',
    type: 'parent-search',
    colDesc: described({
      noOfCols: '13',
      query: Object.fromEntries(FIELDS.map(({ id, label }) => [id, label])),
    }),
    fields: [
      { id: 'holder', type: 'text', label: 'Holder', seq: '10', mandatory: 'N' },
      {
        id: 'deposits',
        type: 'child-form',
        label: 'Deposits',
        seq: '20',
        defaults: { expansionPanelSettings: [{ childFormId: 'pvx.deposit.row', isCheckBoxButtonEnabled: 'true' }] },
      },
      { id: 'btnSearch', type: 'button', label: 'Search', seq: '30', action: 'pvx.deposit.list' },
    ],
  },
  {
    id: 'pvx.deposit.row',
    header: 'Deposits to be Returned',
    type: 'eform',
    fields: [
      ...FIELDS.map((field) => (READ_ONLY.includes(field.id) ? field : { ...field, readonly: 'E' as const })),
      { id: 'action', type: 'text', label: 'Action', seq: '190' },
      { id: 'btnSubmit', type: 'button', label: 'Submit', seq: '200', action: 'pvx.deposit.return.save' },
    ],
  },
];

/** A choice of a long list comes whole. */
const keyOf = (value: unknown) => String((value as { key?: unknown } | null)?.key ?? value ?? '');

export const OLD_DEPOSITS: ServedForm = {
  definitions: DEFINITIONS,
  services: {
    // Answers for the deposit, not for the chosen department: DEP-1 is refused, and others get the
    // same officer. The row also carries `holder`, so the answer touches more than the officer's
    // field.
    [OFFICER]: ({ depositNo }) => {
      if (depositNo === 'DEP-1') throw new Refusal('Nobody looks after this office any more.');
      return success([{ officer: 'Anil Roy', holder: 'RAMA DAS' }]);
    },
  },
  searches: {
    'pvx.deposit.find': () =>
      found([
        block(
          { disp: 'TABLE', columns: ['Deposit', 'Holder', 'Action'] },
          DEPOSITS.map(({ depositNo, holder }) => [
            String(depositNo),
            String(holder),
            rowAction({
              icon: 'edit',
              kind: 'ui',
              target: RECORD,
              then: DETAILS,
              payload: { depositNo },
              tooltip: `Edit ${String(depositNo)}`,
            }),
          ]),
        ),
      ]),
    'pvx.deposit.list': () => success(DEPOSITS),
  },
  rowServices: {
    // Receives the payload of the edit action, the deposit number, and gives the one deposit as a
    // list.
    [DETAILS]: (values) => success([depositOf(values)]),
    'pvx.deposit.return.save': ({ child }) => {
      for (const row of child as Values[]) {
        // Goes by the names in the stored deposit, so extra ones such as `action` are not
        // compared. `keyOf` makes 12 equal to '12', {key: 'INR'} equal to 'INR', and null,
        // undefined and an empty text equal to each other. Spelling counts: for DEP-1, `endsOn`
        // must come back as '7/6/2026', and '07-06-2026' is a change.
        const changed = Object.entries(depositOf(row) ?? {}).find(([name, value]) => keyOf(row[name]) !== keyOf(value));
        // The first difference ends the whole request, naming the field and its stored value:
        // 'endsOn was 7/6/2026'.
        if (changed) throw new Fault(`${changed[0]} was ${String(changed[1])}`);
      }
      return success(undefined, { msg: 'The deposits will be returned.' });
    },
  },
  saves: {
    'pvx.deposit.record.save': {
      series: 'DPR',
      // Leaves out the DPR number and names the deposit instead. As there is no `numberIn`, saving
      // the same deposit twice makes two records.
      told: (_, { depositNo }) => `The deposit ${depositNo} has been saved.`,
      // Even an empty object matters: because `handsOn` exists, serveSave sends the text above in
      // the envelope and {} as the data.
      handsOn: () => ({}),
      stored: depositOf,
    },
  },
};
