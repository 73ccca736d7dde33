/*
 * Serves a search for demands and the saving of the rows ticked in its result. Both start from
 * demandsOf, which rebuilds a department's demands by arithmetic and lays over them what was sent
 * before. A save checks its rows against that same list, brings them to the list's own shape and
 * appends them to the state's records, so that the next search shows them. Nothing but those
 * records is kept between calls.
 */
import { success } from '../../endpoint';
import { Fault } from '../portal-endpoint';
import type { PortalState } from '../state';
import { Definition, described } from './definition';
import { DEPARTMENT, OFFICES, OFFICES_OF_DEPARTMENT } from './offices';
import { Values } from './records';
import type { ServedForm } from './served-form';

/**
 * The names in query are the columns that demandsOf fills, so a column renamed there has to be
 * renamed here. The child form it points to is ROW, by its id.
 */
const SEARCH: Definition = {
  id: 'pvx.demand.search',
  header: 'Demands',
  type: 'parent-search',
  colDesc: described({
    noOfCols: '8',
    query: {
      demandNo: 'Demand',
      payerName: 'Payer',
      amount: 'Amount (₹)',
      received: 'Received',
      receivedOn: 'Received on',
      officeId: 'Office',
      bank: 'Bank',
      remark: 'Remark',
      raisedOn: 'Raised on',
      deptId: 'Department',
      address: 'Address',
      isCheckBoxButtonEnabled: '<hidden_col>',
    },
    tooltipMappingObj: { officeId: 'Where the money was received' },
    wrapColsMappingObj: { demandNo: 'nowrap', amount: 'nowrap' },
  }),
  fields: [
    { ...DEPARTMENT, seq: '10' },
    { id: 'payerName', type: 'text', label: 'Payer', seq: '20', mandatory: 'N', maxLen: '80' },
    {
      id: 'demands',
      type: 'child-form',
      label: 'Demands',
      seq: '30',
      defaults: { expansionPanelSettings: [{ childFormId: 'pvx.demand.row', isCheckBoxButtonEnabled: 'true' }] },
    },
    { id: 'btnSearch', type: 'button', label: 'Search', seq: '90', action: 'pvx.demand.find' },
    { id: 'btnReset', type: 'button', label: 'Reset', seq: '91' },
  ],
};

/**
 * Without "as const" the 'N' would widen to string, which Field does not accept for readonly.
 */
const plain = (id: string, label: string, seq: string) => ({ id, type: 'text', label, seq, readonly: 'N' as const });

/**
 * Keys follow the position: Marine Bank stands fourth and has key 4. Saved rows hold the key and
 * not the name, so a bank inserted in the middle would change what earlier rows mean.
 */
const BANKS = [
  'Grameen Bank',
  'Hill Farmers Bank',
  'Jute Workers Union Bank',
  'Marine Bank',
  'Cooperative Bank of Norvale',
].map((val, at) => ({ key: at + 1, val }));

/**
 * Its id also marks the saved rows among the state's records. The seq of receivedOn is part of the
 * name 'receivedOn-50' that faultIn lets through, so the two change together.
 */
const ROW: Definition = {
  id: 'pvx.demand.row',
  header: 'Demands Received',
  type: 'eform',
  fields: [
    plain('demandNo', 'Demand', '10'),
    plain('payerName', 'Payer', '20'),
    plain('amount', 'Amount (₹)', '30'),
    {
      id: 'received',
      type: 'toggle',
      label: 'Received',
      seq: '40',
      readonly: 'E',
      defaults: {
        'group-data-toggle': { true: { formValue: 'Y', label: 'Yes' }, false: { formValue: 'N', label: 'No' } },
      },
    },
    { id: 'receivedOn', type: 'date', label: 'Received on', seq: '50', mandatory: 'N', readonly: 'E' },
    {
      id: 'officeId',
      type: 'select',
      label: 'Office',
      seq: '60',
      mandatory: 'Y',
      readonly: 'E',
      options: OFFICES_OF_DEPARTMENT,
    },
    { id: 'bank', type: 'select', label: 'Bank', seq: '65', mandatory: 'N', readonly: 'E', options: BANKS },
    { id: 'remark', type: 'text', label: 'Remark', seq: '70', mandatory: 'N', readonly: 'E', maxLen: '40' },
    {
      id: 'raisedOn',
      type: 'date',
      label: 'Raised on',
      seq: '80',
      validations: { 'date-validation': [{ field_id: 'receivedOn', condition: '>=', value: ':raisedOn' }] },
    },
    { ...DEPARTMENT, seq: '90', dependOn: 'officeId' },
    { id: 'action', type: 'text', label: 'Action', seq: '100' },
    { id: 'btnSubmit', type: 'button', label: 'Submit', seq: '110', action: 'pvx.demand.save' },
    { id: 'btnReset', type: 'button', label: 'Reset', seq: '120' },
  ],
};

/**
 * Dealt out in turn: of 200 demands, those at 0, 6 and so on up to 198 go to the first name, so a
 * search for "howrah" finds 34 in a department with offices.
 */
const PAYERS = ['Howrah Jute Mills', 'রমা দাস', 'Green Valley Tea Estate', 'Anil Roy', 'সুনীল মাহাতো', 'Farida Khatun'];
const COUNT = 200;
/** It is before a court: nobody can settle it here. */
const DISPUTED = 4;

/** Each department with offices has 200 demands. What was sent stands in them afterwards. */
function demandsOf(deptId: string, { records }: PortalState): Values[] {
  // An unknown department gets an empty list here, which makes the length below 0 and the result
  // empty.
  const offices = OFFICES[deptId] ?? [];
  // Records are appended and a Map keeps the last value of a key, so the latest save of a demand
  // wins.
  const sent = new Map(records.filter(({ form }) => form === ROW.id).map(({ number, values }) => [number, values]));
  const numberOf = (at: number) => `DMD${deptId}${String(at + 1).padStart(4, '0')}`;
  // Positions count from 0: the first demand ends in 0001 and asks for 1250.00, the second for
  // 1329.19, and the disputed one ends in 0005. The sent values are spread last, since they must
  // replace the made-up ones.
  return Array.from({ length: offices.length && COUNT }, (_, at) => ({
    demandNo: numberOf(at),
    payerName: PAYERS[at % PAYERS.length],
    amount: ((125_000 + at * 7919) / 100).toFixed(2),
    received: 'N',
    receivedOn: '',
    officeId: String(offices[at % offices.length]!.key),
    bank: '',
    remark: '',
    raisedOn: `${String((at % 28) + 1).padStart(2, '0')}/04/2025`,
    deptId,
    address: `${at + 1} Station Road`,
    isCheckBoxButtonEnabled: at === DISPUTED ? 'Y' : 'N',
    ...sent.get(numberOf(at)),
  }));
}

/** A department may come as it was found, or as the whole choice. */
const keyOf = (value: unknown) => String((value as { key?: unknown } | null)?.key ?? value);

/**
 * What a save may change. The other columns must come back as they were found.
 */
const EDITED = ['received', 'receivedOn', 'officeId', 'bank', 'remark'];

/**
 * Gives the first fault of a row, or undefined if it can be saved. The row must be found first, as
 * the later checks compare with it.
 */
function faultIn(row: Values, found: readonly Values[]): string | undefined {
  const before = found.find(({ demandNo }) => demandNo === row['demandNo']);
  if (!before) return `no demand ${String(row['demandNo'])}`;
  if (before['isCheckBoxButtonEnabled'] === 'Y') return `${String(row['demandNo'])} cannot be ticked`;
  // A column left out counts as changed, too, because keyOf turns undefined into the text
  // "undefined".
  const changed = Object.keys(before).find((name) => !EDITED.includes(name) && keyOf(row[name]) !== before[name]);
  if (changed) return `${changed} has changed`;
  // The department has offices for certain: without them demandsOf would have returned no row to
  // find.
  const offices = OFFICES[String(before['deptId'])]!.map(({ key }) => String(key));
  if (!offices.includes(String(row['officeId']))) return `no office ${String(row['officeId'])}`;
  const member = Object.keys(row).find((name) => !(name in before) && name !== 'receivedOn-50');
  if (member) return `no column ${member}`;
  return ['Y', 'N', true, false].includes(row['received'] as string) ? undefined : 'received is neither on nor off';
}

/**
 * An empty payer name is part of any text, so such a search returns the department's whole list.
 */
export const DEMAND_SEARCH: ServedForm = {
  definitions: [SEARCH, ROW],
  searches: {
    'pvx.demand.find': ({ deptId, payerName }, state) =>
      success(
        demandsOf(String(deptId), state).filter((demand) =>
          String(demand['payerName']).toLowerCase().includes(String(payerName).toLowerCase()),
        ),
      ),
  },
  rowServices: {
    'pvx.demand.save': ({ child }, state) => {
      const rows = Array.isArray(child) ? (child as Values[]) : [];
      const numbers = new Set(rows.map(({ demandNo }) => demandNo));
      // A missing or empty list is refused here, as is a demand that comes twice: two rows with
      // one number leave a set of size 1.
      if (!rows.length || numbers.size !== rows.length) throw new Fault('each ticked row once');
      // All rows are checked before the first is stored, so one bad row leaves the records
      // untouched.
      for (const row of rows) {
        const fault = faultIn(row, demandsOf(keyOf(row['deptId']), state));
        if (fault) throw new Fault(fault);
      }
      // Brings the rows to the shape demandsOf produces. A department stored as a whole choice
      // would no longer equal its key when the demand is saved again.
      const sent = rows.map((row) => ({
        ...row,
        deptId: keyOf(row['deptId']),
        bank: keyOf(row['bank']),
        received: isOn(row) ? 'Y' : 'N',
      }));
      state.records.push(
        ...sent.map((values: Values) => ({ number: String(values['demandNo']), form: ROW.id, values })),
      );
      return success(undefined, { msg: `${rows.length} demands have been sent.` });
    },
  },
};

/**
 * May stand below its use, because it is read only when a save runs, after the module has loaded.
 */
const isOn = ({ received }: Values) => received === true || received === 'Y';
