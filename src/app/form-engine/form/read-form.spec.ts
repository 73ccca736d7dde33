/*
 * Checks how raw metadata become typed fields. Most cases send one field through `readForm` and
 * compare the members that matter. Further fields are added where a rule or a repeated password
 * needs something to refer to.
 */
import { readForm } from './read-form';

/**
 * The field under test comes first and is the one returned. It has the id 'a' unless it brings its
 * own, and the others follow it, so a rule that points to one of them points forward.
 */
const read = (field: object, ...others: object[]) =>
  readForm({ fields: [{ id: 'a', ...field }, ...others] }).fields[0]!;

describe('readForm', () => {
  it('keeps a form whose parts are odd', () => {
    // The null and the 'x' vanish, while the unheard-of type stays as 'unknown'. Neither the
    // undecodable columns nor the broken validations may throw.
    const form = readForm({
      type: 'newKind',
      colDesc: 'base64:!!',
      fields: [
        null,
        'x',
        { id: 'a', type: 'hologram', defaults: null, validations: '{broken' },
        { id: 'b', type: 'hr' },
      ],
    });
    expect([form.type, form.columns, ...form.fields.map(({ type }) => type)]).toEqual(['unknown', {}, 'unknown', 'hr']);
    expect(readForm(null).fields).toEqual([]);
  });

  it.each([
    // sent, read
    [{ defaults: { maxlength: '20', min: '', max: null } }, { maxLength: 20, min: undefined, max: undefined }],
    [{ maxLen: '7' }, { maxLength: undefined, maxLen: 7 }],
    [
      { mandatory: 'N', readonly: 'E', disabled: 'Y' },
      { mandatory: false, readonly: 'E', disabled: true },
    ],
    [{}, { mandatory: undefined, readonly: 'N', disabled: false, dependents: [] }],
    [{ dependOn: 'b, c,' }, { dependents: ['b', 'c'] }],
    [
      { type: 'select', options: [{ key: 5, val: 'Five', code: 1 }] },
      { options: [{ key: '5', val: 'Five', code: 1 }] },
    ],
    [
      { type: 'select', options: { lov: { id: 'offices', req: { dept: 'x:dept' }, optionals: ['dept'] } } },
      { options: [], list: { id: 'offices', req: { dept: 'x:dept' }, optionals: ['dept'] } },
    ],
    [{ type: 'p', defaults: { innerHTML: btoa('<b>A</b>') } }, { markup: '<b>A</b>' }],
    [
      { type: 'file', defaults: { fileInputFieldSettings: { multi: 'true', maxSize: '1' } } },
      { multi: true, maxSize: 1 },
    ],
    [{ validations: { 'validation-regex': '[' } }, { pattern: undefined }],
    [{ validations: { 'validation-regex': 'a|b' } }, { pattern: /^(?:a|b)$/ }],
  ])('%j', (sent, expected) => {
    // Compares the named members alone, so a row of the table needn't list the rest of the field.
    expect(read(sent)).toMatchObject(expected);
  });

  it('has a field repeat only a password that the form asks for', () => {
    const fields = [
      { id: 'b', type: 'password' },
      { id: 'c', type: 'text' },
    ];
    // The three ids stand for a password, a field of another type and no field at all. Only the
    // first may be repeated.
    const repeats = (fieldId: string) =>
      read({ validations: { confirmPasswordValidation: { fieldId } } }, ...fields).repeats;
    expect(['b', 'c', 'nowhere'].map(repeats)).toEqual(['b', undefined, undefined]);
  });

  it('reads rules from a text, and drops those that name no field', () => {
    const rule = (field_id: string, condition = '=') => ({ field_id, condition, value: 'Y' });
    // Of three rules one is left: 'nowhere' is no field of the form, and '~' is no known
    // condition.
    const validations = JSON.stringify({ 'show-hide': [rule('b'), rule('nowhere'), rule('b', '~')] });
    expect(read({ validations }, { id: 'b' }).showHide).toEqual([{ target: 'b', condition: '=', value: 'Y' }]);
  });

  it.each([
    ['b', { prefix: '', source: 'b', marked: false, days: 0 }],
    ['b@-1', { prefix: '', source: 'b', marked: false, days: -1 }],
    ['01/01/:b@+30', { prefix: '01/01/', source: 'b', marked: true, days: 30 }],
  ])('reads the date rule %s', (value, expected) => {
    // The rule's `field_id` is its target, while the source comes out of `value`. Both are 'b'
    // here, but they are read separately.
    const validations = { 'date-validation': [{ field_id: 'b', condition: '>=', value }] };
    expect(read({ validations }, { id: 'b' }).dates[0]).toMatchObject(expected);
  });
});
