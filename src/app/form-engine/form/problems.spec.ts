import { formAtWork, optionsOf } from '../testing/form-fixture';
import { CHILD_STEP, FORM, FormProfile, LOGIN, RECORD, REPORT } from './form-profile';
import { FieldValue } from './held-value';
import { FormScope } from './form-scope';
import { readForm } from './read-form';

const NEEDED = { mandatory: 'Y' };
const lengths = { defaults: { minlength: 2, maxlength: 4 } };
const limits = { defaults: { min: 0, max: 10 } };
const digits = { validations: { 'validation-regex': '\\d+' } };

describe('problems of a value', () => {
  it.each<[type: string, FormProfile, object, FieldValue, problems: string]>([
    ['text', FORM, NEEDED, '', 'missing'],
    ['text', FORM, NEEDED, ' \n', 'missing'],
    ['text', FORM, { ...NEEDED, readonly: 'Y' }, ' ', ''],
    ['text', FORM, {}, ' ', ''],
    ['text', FORM, {}, '', ''],
    ['text', FORM, lengths, 'a', 'too-short 2'],
    ['text', FORM, lengths, 'abcde', 'too-long 4'],
    ['text', FORM, {}, 'a'.repeat(101), 'too-long 100'],
    ['text', RECORD, {}, 'a'.repeat(101), ''],
    ['text', RECORD, { maxLen: 3, defaults: { maxlength: 0 } }, 'abcd', 'too-long 3'],
    ['text', REPORT, {}, 'a'.repeat(9999), ''],
    ['text', FORM, digits, '12a', 'pattern'],
    ['text', FORM, digits, '', ''],
    ['tel', FORM, digits, 'x', 'pattern'],
    ['tel', LOGIN, digits, 'x', ''],
    ['number', FORM, lengths, 12345, ''],
    ['number', FORM, limits, 11, 'too-great 10'],
    ['number', FORM, limits, -1, 'too-small 0'],
    ['number', RECORD, limits, -1, ''],
    ['number', REPORT, { defaults: { min: 5 } }, null, 'too-small 5'],
    ['email', FORM, {}, 'rama@office', 'pattern'],
    ['email', FORM, {}, 'rama.das@office.example', ''],
    ['radio', FORM, NEEDED, '', 'missing'],
    ['radio', REPORT, NEEDED, '', ''],
    ['toggle', FORM, NEEDED, false, ''],
    ['multi_select', FORM, NEEDED, [], ''],
    ['hidden', FORM, { defaults: { maxlength: 3 } }, 'ABCD', 'too-long 3'],
    ['hidden', REPORT, { defaults: { maxlength: 3 } }, 'ABCD', ''],
    ['text', FORM, { ...NEEDED, disabled: 'Y' }, '', ''],
    ['text', FORM, { ...NEEDED, readonly: 'Y' }, '', 'missing'],
    ['date', FORM, { ...NEEDED, readonly: 'Y' }, '', ''],
    ['date', FORM, { ...NEEDED, disabled: 'Y' }, '', 'missing'],
    ['date', RECORD, { ...NEEDED, disabled: 'Y' }, '', ''],
  ])('%s %#', (type, profile, field, value, expected) => {
    const { scope } = formAtWork({ a: { type, ...field } }, profile, { a: value });
    const found = scope.problemsOf('a').map(({ kind, limit }) => [kind, limit].join(' ').trim());
    expect(found.join()).toBe(expected);
    expect(scope.valid()).toBe(!expected);
  });

  it('tell that a row without a key is no choice', () => {
    const options = optionsOf('', ...'12345');
    const { scope } = formAtWork({ a: { type: 'select', ...NEEDED, options } }, FORM);
    scope.record.set('a', options[0]);
    expect(scope.problemsOf('a')).toEqual([{ kind: 'missing' }]);
  });

  it('don’t count while the field is hidden', () => {
    const { scope } = formAtWork({ a: { type: 'hidden', defaults: { maxlength: 3 } }, b: NEEDED }, FORM, { a: 'ABCD' });
    scope.apply([
      { id: 'a', shown: false },
      { id: 'b', shown: false },
    ]);
    expect(scope.valid()).toBe(true);
    expect(scope.shownFields()).toEqual([]);
  });

  it('tell two passwords that differ, whichever changes', () => {
    const repeated = { type: 'password', validations: { confirmPasswordValidation: { fieldId: 'first' } } };
    const { scope } = formAtWork({ first: { type: 'password' }, again: repeated }, FORM, { first: 'x', again: 'x' });
    expect(scope.valid()).toBe(true);
    scope.record.set('first', 'y');
    expect(scope.problemsOf('again')).toEqual([{ kind: 'differs' }]);
  });

  it('leave the password fields of a high-security form out until the server asks', () => {
    const fields = [
      { id: 'year', type: 'text', mandatory: 'Y' },
      { id: 'old', type: 'password' },
      { id: 'highSecurityPass', type: 'password' },
    ];
    const scope = new FormScope(readForm({ securityLevel: '10', fields }), CHILD_STEP);
    const shown = () => scope.shownFields().map(({ field }) => field.id);
    expect([shown(), scope.valid()]).toEqual([['year'], false]);
    scope.askHighSecurity();
    expect([shown(), scope.valid()]).toEqual([['year', 'highSecurityPass'], true]);
  });
});
