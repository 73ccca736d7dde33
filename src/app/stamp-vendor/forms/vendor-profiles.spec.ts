/*
 * Checks the vendor profiles by running the form engine on small forms made in memory, with no
 * screen and no server. The cases cover the values a form starts with, what locking and showing
 * rules do to fields, and which answers are emptied when an earlier one changes.
 */
import { vi } from 'vitest';
import { startValues } from '../../form-engine/rules/start-values';
import { formAtWork, optionsOf } from '../../form-engine/testing/form-fixture';
import { VENDOR_FORM, VENDOR_STEP } from './vendor-profiles';

afterEach(() => vi.useRealTimers());

const user = { intVendorId: 'V001', no: 4711 };
const signOn = { a: 'signed on' };

// A default beginning with @ is looked up in the user's record and keeps its type, so 4711 stays a
// number. A member the record lacks gives undefined, but without any user the text itself stays.
// In the last rows a sign-on value beats a handed one, and a default beats the sign-on value.
it.each([
  ['his number', { defaults: { value: '@intVendorId' } }, { user }, 'V001'],
  ['it as it stands', { defaults: { value: '@no' } }, { user }, 4711],
  ['nothing that his record lacks', { defaults: { value: '@licence' } }, { user }, undefined],
  ['nobody', { defaults: { value: '@intVendorId' } }, {}, '@intVendorId'],
  ['who comes from the web app', { mandatory: 'Y' }, { signOn, handed: { byScreen: { a: 'handed' } } }, 'signed on'],
  ['a default all the same', { defaults: { value: 'd' } }, { signOn }, 'd'],
])('a form opens with %s', (_, field, context, value) => {
  const { scope } = formAtWork({ a: field }, VENDOR_FORM);
  scope.apply(startValues(scope, context));
  expect(scope.value('a')).toBe(value);
});

it('a rule that ends empties what it had locked, nothing else', () => {
  // The source holds N, so neither lock applies. The field that came readonly is unlocked and
  // emptied, while the one that was free keeps its f.
  const locks = ['locked', 'free'].map((field_id) => ({ field_id, condition: '=', value: 'Y' }));
  const fields = { source: { validations: { 'non-editable': locks } }, locked: { readonly: 'Y' }, free: {} };
  const { scope, rules } = formAtWork(fields, VENDOR_FORM, { source: 'N', locked: 'l', free: 'f' });
  rules.lockAll();
  expect([scope.value('locked'), scope.state('locked')!.readonly(), scope.value('free')]).toEqual(['', 'N', 'f']);
});

it('a button that shows while a value differs waits until it has settled', () => {
  vi.useFakeTimers();
  // Y differs from N, so both should show: the note does at once, the button only after 500 ms.
  const shows = ['go', 'note'].map((field_id) => ({ field_id, condition: '!=', value: 'N' }));
  const fields = { source: { validations: { 'show-hide': shows } }, go: { type: 'button' }, note: {} };
  const { scope, rules } = formAtWork(fields, VENDOR_FORM, { source: 'Y' });
  const shown = () => scope.shownFields().map(({ field }) => field.id);
  rules.checkValidation();
  rules.applyAll();
  expect(shown()).toEqual(['source', 'note']);
  vi.advanceTimersByTime(500);
  expect(shown()).toEqual(['source', 'go', 'note']);

  // Now both should hide. The note goes at once, but stop() cancels the delayed change, so the
  // button is still there after the wait.
  scope.record.set('source', 'N');
  rules.applyAll();
  rules.stop();
  vi.advanceTimersByTime(500);
  expect(shown()).toEqual(['source', 'go']);
});

describe('stamps of one denomination', () => {
  const stamps = {
    categoryId: { type: 'select', options: optionsOf('NJ', 'CF') },
    denominationId: { type: 'select', options: optionsOf('NJ50', 'NJ100') },
    quantity: {},
  };
  const filled = { categoryId: 'NJ', denominationId: 'NJ50', quantity: '5' };

  it.each([
    ['another category', 'chosen', 'categoryId', ['', '']],
    ['another denomination', 'chosen', 'denominationId', ['NJ50', '']],
    ['no category', 'clearAutoFill', 'categoryId', ['', '']],
    ['another quantity', 'left', 'quantity', ['NJ50', '5']],
  ] as const)('%s empties what is answered after it', (_, change, id, left) => {
    // The row names the method to call: a new category empties both later answers, a new
    // denomination only the quantity, and leaving the quantity empties nothing.
    const { scope, rules } = formAtWork(stamps, VENDOR_STEP, filled);
    rules[change](id);
    expect([scope.value('denominationId'), scope.value('quantity')]).toEqual(left);
  });

  it('what the first record hands on empties nothing', () => {
    const { scope, rules } = formAtWork(stamps, VENDOR_STEP, filled);
    // Loading the lists for a category is no change of it, so the quantity of 5 survives.
    rules.getLov('categoryId', 'lists');
    expect(scope.value('quantity')).toBe('5');
  });
});
