/*
 * Checks how DepartmentFields turns raw field lists into a form: which fields are fixed, which
 * earlier entries survive a new list, how options, periods and limits are read, and where the
 * first date is placed. Each test builds the fields from plain objects and reads the result
 * through the form, mostly by filled, which leaves out empty fields, and isComplete, which looks
 * at the mandatory ones.
 */
import { FormServices } from '../../../../form-engine/form/form-services';
import { DepartmentFields, isFixedInChallan } from './department-fields';

/**
 * Nothing here calls for a real service, so an empty object will do.
 */
const services = {} as FormServices;
/**
 * Fields are mandatory unless a test overrides it: more is spread last and wins.
 */
const field = (fieldName: string, fieldType: string, more = {}) => ({
  fieldName,
  fieldType,
  isMandatory: 'Y',
  ...more,
});

// Whatever isn't marked 'N' is fixed, so 'silent' is disabled and its label becomes a text field.
// The end of the period stays because the beginning hasn't changed since the form was built. The
// mandatory field 'open' is empty, hence incomplete.
it('a challan has the payer fill in only what it says, and keeps the dates that it brings', () => {
  const list = [
    field('open', 'text', { isReadOnly: 'N' }),
    field('silent', 'label', { fieldValue: 'A' }),
    field('cPeriodFrom', 'date', { isReadOnly: 'N', fieldValue: '01/04/2026' }),
    field('cPeriodTo', 'date', { isReadOnly: 'N', fieldValue: '30/06/2026' }),
  ];
  const { form } = new DepartmentFields([list], services, isFixedInChallan);
  expect(form.scope.fields.map(({ disabled }) => disabled())).toEqual([false, true, false, false]);
  expect(form.scope.state('silent')?.field.type).toBe('text');
  expect(form.filled()).toEqual({ silent: 'A', cPeriodFrom: '01/04/2026', cPeriodTo: '30/06/2026' });
  expect(form.isComplete()).toBe(false);
});

// The third list has options without B, so B goes although the list depends on others. The fourth
// has none yet, and B waits for the answer that will decide.
it.each<[string, list: object, kept: string]>([
  ['still has it', { dataSet: [{ key: 'A' }, { key: 'B' }] }, 'B'],
  ['lacks it', { dataSet: [{ key: 'A' }, { key: 'C' }] }, ''],
  ['follows other fields, and came without it', { queryId: 'q', dataSet: [{ key: 'A' }] }, ''],
  ['is yet to be asked for', { queryId: 'q' }, 'B'],
])('a choice in a challan that is asked for again, whose list %s', (_, list, kept) => {
  const before = new DepartmentFields([[field('zone', 'select', { dataSet: [{ key: 'B' }] })]], services);
  // Entered after the form was built. A value that came with the field would count as the
  // department's and not be carried over.
  before.form.set([{ id: 'zone', value: 'B' }]);
  const { form } = new DepartmentFields([[field('zone', 'select', list)]], services, undefined, before);
  expect(form.text('zone')).toBe(kept);
});

// The key 0 must become the text '0', not an empty one. The option with only a text stays, with an
// empty key that takes the choice back, while the object with neither is dropped.
it('a choice may have 0 for its key, or none', () => {
  const dataSet = [{ value: 'Select' }, { key: 0, value: 'None' }, { key: 1, value: 'One' }, {}];
  const { form } = new DepartmentFields([[field('shops', 'select', { dataSet })]], services);
  expect(form.scope.state('shops')?.options()).toEqual([
    { key: '', val: 'Select' },
    { key: '0', val: 'None' },
    { key: '1', val: 'One' },
  ]);
  form.set([{ id: 'shops', value: '0' }]);
  expect([form.isComplete(), form.filled()]).toEqual([true, { shops: '0' }]);
  form.set([{ id: 'shops', value: '' }]);
  expect(form.isComplete()).toBe(false);
});

// The option reads 'Every month', but the key 'Monthly' decides: a period from 05/04/2026 ends
// with that month, on 30/04/2026.
it('a period ends by the key of its frequency, whatever its text says', () => {
  const challan = [
    field('cFreqOfPayment', 'select', { dataSet: [{ key: 'Monthly', value: 'Every month' }], fieldValue: 'Monthly' }),
    field('cPeriodFrom', 'date', { fieldValue: '05/04/2026' }),
    field('cPeriodTo', 'date'),
  ];
  const { form } = new DepartmentFields([challan], services);
  expect(form.text('cPeriodTo')).toBe('30/04/2026');
});

it('only typing is limited, and only by what the department says', () => {
  const long = 'a'.repeat(150);
  const challan = [
    field('cAddress', 'text', { isReadOnly: 'N', maxLength: '60' }),
    field('cRemarks', 'text', { isReadOnly: 'N', fieldValue: long }),
  ];
  const { form } = new DepartmentFields([challan], services, isFixedInChallan);
  // 150 characters set by code into a field limited to 60 are neither cut nor refused, and the
  // form still counts as complete.
  form.set([{ id: 'cAddress', value: long }]);
  expect([form.isComplete(), form.filled()]).toEqual([true, { cAddress: long, cRemarks: long }]);
});

// answered tells a field that was emptied from one that was never touched: cRemarks appears with
// an empty text, cMembers not at all. filled leaves out both.
it('an answer that was emptied again is known as such', () => {
  const { form } = new DepartmentFields([[field('cRemarks', 'text'), field('cMembers', 'text')]], services);
  form.set([{ id: 'cRemarks', value: '' }]);
  expect([form.answered(), form.filled()]).toEqual([{ cRemarks: '' }, {}]);
});

// In the first case the date is at index 1, so an empty cell moves it to 2 and makes four cells.
// In the second it already stands at 2. Without a date nothing is added.
it.each([
  [['text', 'date', 'date'], 4],
  [['text', 'text', 'date', 'date'], 4],
  [['text', 'text'], 2],
])('the first date of %s begins a row of two', (types, cells) => {
  const { form } = new DepartmentFields([types.map((type, at) => field(`f${at}`, type))], services);
  const drawn = form.scope.fields.map((state) => state.field.type);
  // indexOf gives -1 if there is no date; Math.max turns that into 0, which passes as even.
  expect([drawn.length, Math.max(drawn.indexOf('date'), 0) % 2]).toEqual([cells, 0]);
});
