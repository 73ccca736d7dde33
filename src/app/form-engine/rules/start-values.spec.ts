/*
 * Runs startValues on small forms under several profiles and checks which source gives a field its
 * opening value. Each table row pairs a profile and a definition of field `a` with a context and
 * the value expected. The callback builds the scope, applies the patches and reads the value back,
 * so a row covers both the choice of source and the form in which the scope holds the result.
 * Contexts have to use the key `a`, since sources look values up by field id.
 */
import { CHILD_STEP, FORM, FormProfile, LOGIN, RECORD, REPORT } from '../form/form-profile';
import { formAtWork, optionsOf } from '../testing/form-fixture';
import { StartContext, startValues } from './start-values';

const user = { mobileNo: '9000000001', a: 'from the user' };
/**
 * defaultOf cuts off the nine characters of "#session." and the last one, which leaves mobileNo.
 * Without a user the profile decides: FORM gives an empty text, RECORD keeps the marker as it is.
 */
const fromUser = { defaults: { value: '#session.mobileNo#' } };

describe('start values', () => {
  // Criteria count as soon as they have the id, so an emptied one ends the search before default
  // 'd'. An empty text handed over by the screen instead overrides the link's 'l' and leaves the
  // default in force.
  it.each<[string, FormProfile, object, StartContext, value: unknown]>([
    ['criteria win', FORM, { defaults: { value: 'd' } }, { criteria: { a: 'c' } }, 'c'],
    ['emptied criteria win', FORM, { defaults: { value: 'd' } }, { criteria: { a: '' } }, ''],
    ['a default', FORM, { defaults: { value: 'd' } }, { handed: { byScreen: { a: '' }, byLink: { a: 'l' } } }, 'd'],
    ['the second default', FORM, { defaults: { 'value?': 'e' } }, {}, 'e'],
    ['no second default', RECORD, { defaults: { 'value?': 'e' } }, { stored: { a: 's' } }, 's'],
    ['the user', FORM, fromUser, { user }, '9000000001'],
    ['no user', FORM, fromUser, {}, ''],
    ['no user', RECORD, fromUser, {}, '#session.mobileNo#'],
    ['a session field', FORM, { type: 'session' }, { user }, 'from the user'],
    ['a session field that the user lacks', REPORT, { type: 'session', defaults: { value: 'd' } }, {}, undefined],
    ['handed to a hidden field', FORM, { type: 'hidden' }, { handed: { byScreen: { a: 'h' } } }, 'h'],
    ['handed to a free field', FORM, { mandatory: 'N' }, { handed: { byScreen: { a: 'h' } } }, 'h'],
    ['handed to a field with a default', FORM, { defaults: { value: 'd' } }, { handed: { byScreen: { a: 'h' } } }, 'h'],
    [
      "a hidden field's own",
      FORM,
      { type: 'hidden', defaults: { value: 'd' } },
      { handed: { byScreen: { a: 'h' } } },
      'd',
    ],
    ['a definition without a record', RECORD, { val: 'v' }, {}, 'v'],
    ['a single sign-on', CHILD_STEP, { defaults: { value: 'd' } }, { signOn: { a: 's' } }, 's'],
    ['a date', FORM, { type: 'date', defaults: { value: '05/03/2024' } }, {}, new Date(2024, 2, 5)],
    ['a stored switch', RECORD, { type: 'toggle', defaults: toggle() }, { stored: { a: 'Y' } }, true],
    ['a default switch', FORM, { type: 'toggle', defaults: { ...toggle(), value: 'Y' } }, {}, true],
    ['no switch', FORM, { type: 'toggle' }, {}, false],
    [
      'several',
      RECORD,
      { type: 'multi_select', options: optionsOf('A', 'C') },
      { stored: { a: 'C`X' } },
      [...optionsOf('C'), { key: 'X', val: 'X' }],
    ],
    [
      'a stored number',
      RECORD,
      { type: 'select', options: optionsOf(...'123456') },
      { stored: { a: 5 } },
      optionsOf('5')[0],
    ],
    ['the only option', FORM, { type: 'select', options: optionsOf('7') }, {}, '7'],
    ['the only one of several', CHILD_STEP, { type: 'multi_select', options: optionsOf('7') }, {}, optionsOf('7')],
    ['report: the only option', REPORT, { type: 'select', options: optionsOf('7'), defaults: { value: '8' } }, {}, '7'],
    ['no choice', FORM, { type: 'select', options: optionsOf('', ...'12345') }, {}, ''],
    [
      'no choice among several',
      FORM,
      { type: 'multi_select' },
      { criteria: { a: optionsOf('', 'C') } },
      optionsOf('C'),
    ],
    ['the way to this form', FORM, { type: 'radio', defaults: radio() }, { formId: 'second' }, '2'],
    ['what was entered before', LOGIN, { mandatory: 'Y' }, { kept: { a: 'typed' } }, 'typed'],
    ['nothing, where a value is wanted', FORM, { mandatory: 'Y' }, {}, undefined],
    ['nothing, where a choice is wanted', LOGIN, { type: 'select', mandatory: 'Y' }, {}, undefined],
    ['an empty text, where nobody can give a value', FORM, { type: 'hidden', mandatory: 'Y' }, {}, ''],
    ['an empty text, whatever a child record wants', CHILD_STEP, { mandatory: 'Y' }, {}, ''],
    ['what this form can do without', LOGIN, { mandatory: 'N' }, { kept: { a: 'typed' } }, ''],
  ])('%s %#', (_, profile, field, context, value) => {
    const { scope } = formAtWork({ a: field }, profile);
    scope.apply(startValues(scope, context));
    // An empty text and undefined are different results here: the last rows depend on it.
    expect(scope.value('a')).toEqual(value);
  });

  it('leave the buttons of a child record without any', () => {
    // The id decides, not the type: isBlank looks for the prefix 'btn', so a button with another
    // id would get an empty text here.
    const { scope } = formAtWork({ btnAdd: { type: 'button' }, item: {} }, CHILD_STEP);
    scope.apply(startValues(scope, {}));
    // toEqual passes over members that are undefined, so btnAdd may be missing or undefined, but
    // not ''.
    expect(scope.record.toModel()).toEqual({ item: '' });
  });
});

/**
 * Maps 'Y' to on and 'N' to off, which is why a stored 'Y' is expected as true.
 */
function toggle() {
  return { 'group-data-toggle': { true: { formValue: 'Y' }, false: { formValue: 'N' } } };
}

/**
 * The form id 'second' matches the action 'ui@second', so the field opens with key '2'.
 */
function radio() {
  return {
    'group-data-radio': [
      { key: '1', label: 'One', action: 'ui@first' },
      { key: '2', label: 'Two', action: 'ui@second' },
    ],
  };
}
