/*
 * Builds ChildRows from raw records and field descriptions, and checks what the rows send, offer,
 * show and accept. Tests go through rowsOf, which reads the form and runs the preparation to its
 * end. FakeServices stands behind the rows with lists and answers, and is renewed for each test.
 * Lists have to be set before rowsOf, since a row asks for them while it is being built.
 */
import { Subject } from 'rxjs';
import { Raw } from '../../../core/request/answer';
import { FieldValue, valueText } from '../../../form-engine/form/held-value';
import { readForm } from '../../../form-engine/form/read-form';
import { FakeServices, RawFields, optionsOf } from '../../../form-engine/testing/form-fixture';
import { ChildRows } from './child-rows';

/**
 * "E" gives a column an editor in the row; the other columns are only read.
 */
const EDITED = { readonly: 'E' };
const DEPARTMENT = { type: 'select', options: optionsOf('1', '2'), dependOn: 'office' };
/**
 * ":dept" is filled from the same row, so a row with dept "1" asks for { of: '1' }.
 */
const OFFICE = { type: 'select', options: { lov: { id: 'offices', req: { of: ':dept' } } }, ...EDITED };
const TOGGLE = { type: 'toggle', defaults: { 'group-data-toggle': { true: { formValue: 'Y' } } }, ...EDITED };

let services: FakeServices;

/**
 * The id serves as label and "text" as type, unless the field brings its own, because its entries
 * are spread last.
 */
function rowsOf(records: readonly Raw[], fields: RawFields, described: Raw = {}): ChildRows {
  const child = readForm({
    fields: Object.entries(fields).map(([id, field]) => ({ id, type: 'text', label: id, ...field })),
  });
  const work = ChildRows.prepare({ records, child, described, settings: undefined }, services);
  // The preparation comes in steps. They are run here without a pause, and the rows are what the
  // last one returns.
  for (;;) {
    const step = work.next();
    if (step.done) return step.value;
  }
}

beforeEach(() => (services = new FakeServices()));

it('keeps the offices of the rows while their list comes, which is asked for once', () => {
  const offices = new Subject<ReturnType<typeof optionsOf>>();
  // A subject leaves the list pending while the rows are built, so their offices have to outlast a
  // time without choices.
  services.lists = { offices };
  const found = ['a', 'b', 'c'].map((office) => ({ dept: '1', office }));
  const { rows } = rowsOf(found, { dept: DEPARTMENT, office: OFFICE });
  // Three rows with the same dept share one request.
  expect(services.asked).toEqual([['offices', { of: '1' }]]);
  offices.next(optionsOf('a', 'b', 'c', 'd', 'e', 'f'));
  expect(rows.map((row) => row.toModel())).toEqual(found);

  // What one row can choose from is offered in no other.
  services.lists = { offices: optionsOf('x', 'y') };
  // The new list holds "x" and "y", so the first row loses its office "a". The others keep their
  // values and their six choices.
  rows[0]!.scope.apply([{ id: 'dept', value: '2' }]);
  rows[0]!.rules.chosen('dept');
  expect(rows.map(({ scope }) => scope.value('office'))).toEqual(['', 'b', 'c']);
  expect(rows.map(({ scope }) => scope.state('office')!.options().length)).toEqual([2, 6, 6]);
});

it('fills each row by its own answer, whatever comes last, and has all that is sent wait for both', async () => {
  const { rows } = rowsOf([{ quantity: '1' }, { quantity: '1' }], { quantity: { onChange: 'price' }, amount: EDITED });
  const answers = rows.map(() => new Subject<Raw>());
  for (const [at, { scope, rules }] of rows.entries()) {
    // The answers are replaced before each change, so each row's question meets a subject of its
    // own.
    services.answers = { price: answers[at]! };
    scope.record.set('quantity', `${at + 2}`);
    rules.changed('quantity');
    // The question must have been asked before the next turn replaces the answers.
    await vi.waitUntil(() => answers[at]!.observed);
  }
  // The second row is answered first. If answers went by order of arrival, its "300" would land in
  // the first row, which expects "200".
  for (const at of [1, 0]) {
    expect(services.questions.isAsking).toBe(true);
    answers[at]!.next({ status: 'S', data: [{ amount: `${at + 2}00` }] });
    answers[at]!.complete();
  }
  expect(rows.map((row) => row.value('amount'))).toEqual(['200', '300']);
  expect(services.questions.isAsking).toBe(false);
});

// After the name and the field come the value found, the one entered and the one sent. An
// untouched 5 stays a number and "1/4/2025" keeps its short spelling, while changed values go out
// in the form's own spelling.
it.each<[string, object, unknown, unknown, unknown]>([
  ['a number', {}, 5, '6', '6'],
  ['a switch', TOGGLE, 'N', true, true],
  ['a date', { type: 'date' }, '1/4/2025', '02/04/2025', '02/04/2025'],
  ['a choice of a short list', { type: 'select', options: optionsOf('1', '2') }, 1, '2', '2'],
  ['what a long list lacks', { type: 'select', options: optionsOf(...'12345') }, '9', '2', optionsOf('2')[0]],
  ['a choice of a long list', { type: 'select', options: optionsOf(...'12345') }, 1, '2', optionsOf('2')[0]],
])('sends %s as it came until it is changed', (_, field, found, value, sent) => {
  const [row] = rowsOf([{ f: found, beside: null }], { f: field }).rows;
  // An untouched value is sent as a whole option just where the long list has it: 1 becomes the
  // option "1", while "9", which the list lacks, stays "9".
  const isWhole = typeof sent === 'object' && found === 1;
  expect(row!.toModel()).toEqual({ f: isWhole ? optionsOf('1')[0] : found, beside: null });
  row!.scope.apply([{ id: 'f', value }]);
  expect(row!.toModel()).toMatchObject({ f: sent });
});

// Field b is mandatory and empty in all three rows, but has no editor, so it holds nothing back.
// The empty a of the first row does.
it('sends the ticked rows in their order, and only if what can be changed in them is in order', () => {
  const rows = rowsOf([{ a: '' }, { a: '1' }, { a: '2' }], { a: { mandatory: 'Y', ...EDITED }, b: { mandatory: 'Y' } });
  const [first, second, third] = rows.rows;
  rows.pick(third!, true);
  rows.pick(first!, true);
  // The order is that of the ticking, not of the rows. Ticked rows do not count as picked while
  // one of them is invalid.
  expect([rows.picked(), rows.arePicked(), rows.firstInvalid()]).toEqual([[third, first], false, first]);
  rows.pick(first!, false);
  rows.pick(second!, true);
  expect([rows.picked(), rows.arePicked()]).toEqual([[third, second], true]);
});

it('bounds the dates of each row by its own values', () => {
  const rule = { field_id: 'to', condition: '>=', value: ':from' };
  const found = ['01/04/2025', '01/05/2025'].map((from) => ({ from, to: from }));
  const rows = rowsOf(found, {
    from: { type: 'date', validations: { 'date-validation': [rule] } },
    to: { type: 'date', ...EDITED },
  });
  // If both rows were bound by the last "from", 01/05/2025, the first row's 01/04/2025 would be
  // too early.
  expect(rows.firstInvalid()).toBeUndefined();
});

// Seven characters are shown as eight dots, so the mask does not follow the length of the
// password.
it.each([
  ['password', 'Secret1', '••••••••'],
  ['text', true, 'true'],
])('reads a %s as it may be read', (type, found, shown) => {
  const [row] = rowsOf([{ f: found }], { f: { type } }).rows;
  expect(valueText(row!.scope.state('f'), row!.value('f') as FieldValue)).toBe(shown);
});

it('offers no button that a rule hides', () => {
  // The rule stands at field a but governs "send": with "N" in a, its condition for showing the
  // button fails.
  const rule = { field_id: 'send', condition: '=', value: 'Y' };
  const rows = rowsOf([{ a: 'N' }], {
    a: { validations: { 'show-hide': [rule] } },
    send: { type: 'button' },
    back: { type: 'button' },
  });
  expect(rows.buttons().map(({ id }) => id)).toEqual(['back']);
});

describe('columns', () => {
  const fields = { a: {}, hidden: { type: 'hidden' }, secret: {}, go: { type: 'button' }, b: EDITED, action: {} };
  const found = { a: '1', hidden: '2', secret: '3', b: '4', more: '5' };

  // The record has five keys and the action field adds a sixth name. An empty noOfCols means a
  // limit of 4: six names exceed it, and 4 is below 6 - 1, so both flags are true. With 5 there
  // are still actions, but no more to show.
  it.each([
    [{}, ['a', 'hidden', 'b', 'action'], false, false],
    [{ noOfCols: '' }, ['a', 'hidden'], true, true],
    [{ noOfCols: '5' }, ['a', 'hidden', 'b'], true, false],
    [{ noOfCols: 6 }, ['a', 'hidden', 'b', 'action'], false, false],
  ])('with %o', (described, ids, hasActions, hasMore) => {
    // The mark hides the column but keeps its place: of the first four fields, secret and the
    // button go, which leaves a and hidden.
    const query = { secret: 'x<hidden_col>', b: 'The B' };
    const { columns, plan } = rowsOf([found], fields, { ...described, query });
    expect(columns().map(({ id }) => id)).toEqual(ids);
    expect(columns().find(({ id }) => id === 'b')?.heading).toBe(ids.includes('b') ? 'The B' : undefined);
    expect(plan).toMatchObject({ hasActions, hasMore });
  });

  it('have room to tick rows that bring their own column for it', () => {
    // The key "Action" in the record counts as a name itself, which makes three against a limit of
    // 2.
    const { plan } = rowsOf([{ a: '1', b: '2', Action: '' }], { a: {}, b: EDITED }, { noOfCols: '2' });
    expect(plan.hasActions).toBe(true);
  });
});
