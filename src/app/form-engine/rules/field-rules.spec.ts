/*
 * Runs the rules of a form against the fixture: showing and hiding, locking, limits of dates,
 * lists that depend on other fields, and services that hear of changes. formAtWork builds the form
 * from fields, a profile and values; a test puts lists and answers into services, calls a rule
 * method, and reads the scope, the questions asked and the messages told. Many tables repeat a
 * case with another profile, because the same rule can end differently in a form, a record, a
 * step, a row or a login. Tests of onChange wait for settled before they look, while most tests of
 * lists look at once.
 */
import { NEVER, Subject, throwError } from 'rxjs';
import { Raw } from '../../core/request/answer';
import { CHILD_ROW, CHILD_STEP, FORM, FormProfile, LOGIN, RECORD, REPORT } from '../form/form-profile';
import { FieldValue } from '../form/held-value';
import { ListOption } from '../form/form-metadata';
import { formAtWork, optionsOf } from '../testing/form-fixture';

const settled = () => new Promise((resolve) => setTimeout(resolve));
/**
 * field_id names the field that the rule acts on, not the one that carries the rule.
 */
const rule = (condition: string, value: unknown, field_id = 'target') => ({ field_id, condition, value });
/**
 * A parameter with a colon sends the value of the field named after it, whatever stands before the
 * colon: 'x:source' sends '1' while source holds 1.
 */
const listOf = (id: string, req: object = { from: 'x:source' }) => ({ type: 'select', options: { lov: { id, req } } });

describe('show-hide rules', () => {
  const option: ListOption = { key: 'A', val: 'Option A' };

  // The profile decides how values are compared. For 20 < '100' a step compares numbers and shows
  // the target; a form compares texts, where '2' comes after '1', and hides it. An option counts
  // by its key in a form or report, but does not equal its key in a record. An empty selection
  // equals '' in a form.
  it.each<[FormProfile, FieldValue, string, unknown, shown: boolean]>([
    [FORM, 'Y', '=', 'Y', true],
    [FORM, 'N', '=', 'Y', false],
    [FORM, undefined, '=', 'Y', false],
    [FORM, undefined, '!=', 'Y', true],
    // Two texts compare letter by letter, all else as numbers.
    [FORM, '10', '>', 9, true],
    [FORM, '10', '>', '9', false],
    [FORM, '', '=', 0, true],
    // A number that was emptied.
    [FORM, null, '=', 0, true],
    [FORM, 'abc', '!=', 1, true],
    [FORM, 'abc', '<', 1, false],
    [FORM, true, '=', 'true', true],
    [FORM, [], '=', '', true],
    [FORM, [], '!=', '', false],
    [FORM, [option], '!=', '', true],
    [RECORD, [], '!=', '', false],
    [RECORD, [option], '!=', '', true],
    [CHILD_STEP, true, '=', 'true', false],
    [CHILD_STEP, 20, '<', '100', true],
    [FORM, 20, '<', '100', false],
    [FORM, option, '=', 'A', true],
    [REPORT, option, '=', 'A', true],
    [RECORD, option, '=', 'A', false],
    [CHILD_ROW, option, '!=', 'A', true],
  ])('%# %j %s %j', (profile, value, condition, wanted, shown) => {
    const validations = { 'show-hide': [rule(condition, wanted)] };
    const { scope, rules } = formAtWork({ source: { validations }, target: {} }, profile, { target: 'typed' });
    // Set straight in the record, so that the rule meets the raw value of the row, be it null, a
    // list or an option.
    scope.record.set('source', value);
    rules.checkValidation();
    rules.applyAll();
    // Hiding also empties: 'typed' must be gone, or a value the user cannot see would be sent
    // along.
    expect([scope.state('target')!.shown(), scope.value('target')]).toEqual([shown, shown ? 'typed' : '']);
  });

  // The sole option '7' is filled in even while the list is hidden, where it also replaces the
  // '9'. A visible list keeps the '9', though it is not among its options.
  it.each([
    ['N', '', false, '7'],
    ['N', '9', false, '7'],
    ['Y', '', true, '7'],
    ['Y', '9', true, '9'],
  ])('with "%s" fill a list that holds "%s" with its only option', (source, held, shown, value) => {
    const validations = { 'show-hide': [rule('=', 'Y')] };
    const target = { type: 'select', options: optionsOf('7') };
    const { scope, rules } = formAtWork({ source: { validations }, target }, FORM, { source, target: held });
    rules.parseValidation('source');
    expect([scope.state('target')!.shown(), scope.value('target')]).toEqual([shown, value]);
  });
});

describe('lock rules', () => {
  // How a lock shows depends on the profile: a form sets both disabled and readonly, a record
  // disabled alone, a login readonly alone. In a record a value that was not there at all
  // (undefined) does not satisfy !=, but '' and null do. A login that unlocks a field which was
  // readonly empties it as well; one that was open keeps its text.
  it.each<[string, FormProfile, FieldValue, condition: string, before: string, after: unknown[]]>([
    // disabled, readonly, value
    ['form', FORM, 'Y', '=', 'N', [true, 'Y', 'typed']],
    ['form', FORM, 'N', '=', 'Y', [false, 'N', 'typed']],
    ['form', FORM, undefined, '!=', 'N', [true, 'Y', 'typed']],
    ['record', RECORD, undefined, '!=', 'N', [false, 'N', 'typed']],
    ['record', RECORD, '', '!=', 'N', [true, 'N', 'typed']],
    ['record, emptied', RECORD, null, '!=', 'N', [true, 'N', 'typed']],
    ['login', LOGIN, 'Y', '=', 'N', [false, 'Y', 'typed']],
    ['login, nothing locked', LOGIN, 'N', '=', 'N', [false, 'N', 'typed']],
    ['login, unlocked', LOGIN, 'N', '=', 'Y', [false, 'N', '']],
  ])('%s, %j %s "Y"', (_, profile, value, condition, before, after) => {
    const validations = { 'non-editable': [rule(condition, 'Y')] };
    const fields = { source: { validations }, target: { readonly: before } };
    // target starts with the opposite lock in most rows, so the result shows that the rule has set
    // it.
    const { scope, rules } = formAtWork(fields, profile, { target: 'typed' });
    scope.record.set('source', value);
    rules.parseValidationReadonlyFields('source');
    const { disabled, readonly } = scope.state('target')!;
    expect([disabled(), readonly(), scope.value('target')]).toEqual(after);
  });
});

describe('date rules', () => {
  // Date counts months from 0, so the tables can use 1 for January.
  const day = (month: number, date: number) => new Date(2024, month - 1, date);

  it.each<[FormProfile, condition: string, value: string, from: Date | null, to: Date | null]>([
    [FORM, '>=', 'source@+2', day(1, 12), null],
    [CHILD_ROW, '>=', ':source@+2', day(1, 10), null],
    [FORM, '>', 'source@+5', day(1, 11), null],
    [FORM, '<=', 'source@30', null, day(2, 9)],
    [FORM, '<', 'source', null, day(1, 9)],
    [FORM, '<', ':source@+2', null, day(1, 11)],
    [CHILD_STEP, '<', 'source', null, null],
    [FORM, '>=', '01/03/:year', day(3, 1), null],
  ])('%# %s %s', (profile, condition, value, from, to) => {
    const validations = { 'date-validation': [rule(condition, value)] };
    const fields = { source: { type: 'date', validations }, target: { type: 'date' }, year: {} };
    const { scope, rules } = formAtWork(fields, profile, { source: '10/01/2024', year: '2024' });
    rules.parseValidation('source');
    const { earliest, latest } = scope.state('target')!;
    expect([earliest(), latest()]).toEqual([from, to]);
  });

  it.each<[string, FormProfile, string]>([
    ['only when their source has changed', FORM, 'source'],
    ['when their own field has changed, if they name no source', REPORT, ''],
  ])('empty the bounded date %s', (_, profile, value) => {
    const validations = { 'date-validation': [rule('>=', value)] };
    const fields = { source: { type: 'date', validations }, target: { type: 'date', defaults: {} } };
    const { scope, rules } = formAtWork(fields, profile, { source: '10/01/2024', target: '12/01/2024' });
    // Applying the rules twice without a change must leave the date alone; otherwise a stored date
    // would be lost as soon as the form is drawn up again.
    rules.applyAll();
    rules.applyAll();
    expect(scope.value('target')).toEqual(day(1, 12));
    // 12 January would still lie after the new limit of 11 January. It is emptied nonetheless,
    // because the change of source counts and not whether the date still fits.
    scope.apply([{ id: 'source', value: '11/01/2024' }]);
    rules.chosen('source');
    expect(scope.value('target')).toBe('');
  });
});

describe('limits of a date', () => {
  // The rule acts on target, and source is the field that carries the rule itself.
  const bounds = (condition: string, source: string) => ({
    type: 'date',
    validations: { 'date-validation': [rule(condition, source)] },
  });
  const day = (date: number) => new Date(2024, 0, date);

  it('go with the date that set them, and leave those of others', () => {
    // from and also both bound the earliest day of target, while to bounds the latest.
    const fields = { from: bounds('>=', 'from'), to: bounds('<=', 'to'), also: bounds('>=', 'also') };
    const values = { from: '10/01/2024', to: '20/01/2024', also: '05/01/2024' };
    const { scope, rules } = formAtWork({ ...fields, target: { type: 'date' } }, FORM, values);
    const limits = () => [scope.state('target')!.earliest(), scope.state('target')!.latest()];
    rules.applyAll();
    // Applied once more, so that the limit of from, the 10th, is the one in force and not the 5th
    // of also.
    rules.parseValidation('from');
    expect(limits()).toEqual([day(10), day(20)]);
    scope.apply([{ id: 'from', value: '' }]);
    rules.chosen('from');
    // Without from, the earliest day falls back to the 5th that also demands. Resetting it to null
    // would lose a limit that still holds, and the 20th belongs to another field.
    expect(limits()).toEqual([day(5), day(20)]);
  });

  it('go with a date that is hidden', () => {
    const ask = { validations: { 'show-hide': [rule('=', 'Y', 'from')] } };
    const fields = { ask, from: bounds('>=', 'from'), target: { type: 'date' } };
    const { scope, rules } = formAtWork(fields, FORM, { ask: 'Y', from: '10/01/2024' });
    rules.applyAll();
    scope.record.set('ask', 'N');
    // Hiding from empties it, and an empty date can set no limit: the 10th has to go from target
    // in the same step.
    rules.parseValidation('ask');
    expect([scope.value('from'), scope.state('target')!.earliest()]).toEqual(['', null]);
  });
});

describe('dependent lists', () => {
  const fields = { source: { dependOn: 'target' }, target: listOf('offices') };

  // answered holds the keys of the options, or a text when the list is refused. A sole option is
  // taken, two are left to the user unless the default is among them. With six, a form holds the
  // whole option instead of its key, while a row still holds 'b'. The hint noOptionErr goes before
  // the reason of a refusal, and an empty list without a hint has no message.
  it.each<[string, FormProfile, answered: string[] | string, defaults: object, value: unknown, noOptions: string]>([
    ['none', FORM, [], { noOptionErr: 'No office' }, '', 'No office'],
    ['refused, with a hint of the form', FORM, 'Closed', { noOptionErr: 'No office', value: 'd' }, '', 'No office'],
    ['refused', FORM, 'Closed', {}, '', 'Closed'],
    ['one is taken', FORM, ['a'], {}, 'a', ''],
    ['some', FORM, ['a', 'b'], {}, '', ''],
    ['the default', FORM, ['a', 'b'], { value: 'b' }, 'b', ''],
    ['without the default', FORM, ['a', 'b'], { value: 'd' }, '', ''],
    ['none, not even the default', FORM, [], { value: 'd' }, '', ''],
    ['many: the whole option', FORM, [...'abcdef'], { value: 'b' }, { key: 'b', val: 'Option b' }, ''],
    ['many, the preset key', RECORD, [...'abcdef'], {}, { key: 'c', val: 'Option c' }, ''],
    ['many, without a default', FORM, [...'abcdef'], {}, '', ''],
    ['rows never search loaded lists', CHILD_ROW, [...'abcdef'], { value: 'b' }, 'b', ''],
  ])('%s', (_, profile, answered, defaults, value, noOptions) => {
    // The preset key 'c' is there in all cases, but just the record picks it; a form goes by its
    // default.
    const target = { ...fields.target, defaults, key: 'c' };
    const { scope, services, rules } = formAtWork({ ...fields, target }, profile, { source: '1' });
    services.lists = { offices: typeof answered === 'string' ? answered : optionsOf(...answered) };
    rules.left('source');
    expect(services.asked).toEqual([['offices', { from: '1' }]]);
    // A refusal is an answer. It must not be marked as lost, or the form would ask for it again.
    expect([scope.state('target')!.isLost(), services.questions.areLost]).toEqual([false, false]);
    expect([scope.value('target'), scope.state('target')!.noOptions()]).toEqual([value, noOptions]);
  });

  // Both open with the 'd' that their default gave or the record held, and the list has a and b.
  // The new form drops it as an option that does not exist; the record cannot tell it from a
  // stored value.
  it.each([
    ['a new form opens without it', FORM, ''],
    ['a record keeps it, since it may be what was stored', RECORD, 'd'],
  ])('lack the default: %s', (_, profile, value) => {
    const target = { ...fields.target, defaults: { value: 'd' } };
    const { scope, services, rules } = formAtWork({ ...fields, target }, profile, { source: '1', target: 'd' });
    services.lists = { offices: optionsOf('a', 'b') };
    rules.callLovAuto('lists');
    expect(scope.value('target')).toBe(value);
  });

  it('follow one another', () => {
    const chain = {
      ...fields,
      target: { ...listOf('offices'), dependOn: 'last' },
      last: listOf('desks', { in: ':target' }),
    };
    const { scope, services, rules } = formAtWork(chain, FORM, { source: '1' });
    services.lists = { offices: optionsOf('a'), desks: optionsOf('x') };
    rules.left('source');
    // The sole office 'a' is taken and counts as a choice, so the second question already carries
    // it. Both lists are answered at once, hence there is nothing to wait for.
    expect([services.asked[1], scope.value('last')]).toEqual([['desks', { in: 'a' }], 'x']);
  });

  it('that were lost can be asked for again', () => {
    const target = { ...fields.target, defaults: { noOptionErr: 'Choose a year first', value: 'b' } };
    const { scope, services, rules } = formAtWork({ ...fields, target }, FORM, { source: '1' });
    services.lists = { offices: throwError(() => 'Request timed out.') };
    rules.left('source');
    const state = scope.state('target')!;
    // The hint stays away although it is set: 'Choose a year first' would mislead when the request
    // itself has failed. The reason is told instead.
    expect([state.isLost(), state.noOptions(), services.told]).toEqual([true, '', ['Request timed out.']]);
    services.lists = { offices: optionsOf('a', 'b') };
    rules.loadAgain('target');
    // Once the list arrives, the default 'b' is applied as it would have been the first time.
    expect([state.isLost(), scope.value('target')]).toEqual([false, 'b']);
  });

  it('that were lost are asked for again before the form is sent, and hold it back once', async () => {
    const { scope, services, rules } = formAtWork(fields, FORM, { source: '1' });
    services.lists = { offices: throwError(() => 'Bad gateway') };
    rules.left('source');
    // areAnswered asks for the lost list again. As that fails too, it holds the form back; the
    // next call lets it go although the list is still missing, so a broken service cannot block
    // the user for good.
    expect(await services.questions.areAnswered()).toBe(false);
    expect(await services.questions.areAnswered()).toBe(true);
    services.lists = { offices: optionsOf('a') };
    expect(await services.questions.areAnswered()).toBe(true);
    expect(scope.value('target')).toBe('a');

    services.lists = { offices: throwError(() => 'Bad gateway') };
    rules.left('source');
    // This is a new loss, which would hold the form back once more, but nobody has to fill in a
    // list that is not shown.
    scope.apply([{ id: 'target', shown: false }]);
    expect(await services.questions.areAnswered()).toBe(true);
  });

  it('are those of the latest choice, whatever answers last', () => {
    const { scope, services, rules } = formAtWork(fields, FORM, { source: '1' });
    // The two questions are answered in reverse order. FieldQuestions.ask drops the earlier one
    // about the same field, so 'old' must not replace the newer options.
    const [first, second] = [new Subject<ListOption[]>(), new Subject<ListOption[]>()];
    services.lists = { offices: first };
    rules.left('source');
    services.lists = { offices: second };
    rules.left('source');
    second.next(optionsOf('new', 'er'));
    first.next(optionsOf('old'));
    expect(
      scope
        .state('target')!
        .options()
        .map(({ key }) => key),
    ).toEqual(['new', 'er']);
  });

  // stands means that the form is just opening. Then even 'gone', which the list lacks, is kept.
  // After the user has left source, a form empties target even if the list has its 'b', while a
  // record keeps 'b' and empties 'gone'.
  it.each<[FormProfile, stands: boolean, value: string, left: string]>([
    [FORM, false, 'b', ''],
    [FORM, true, 'gone', 'gone'],
    [RECORD, true, 'gone', 'gone'],
    [RECORD, false, 'b', 'b'],
    [RECORD, false, 'gone', ''],
  ])(
    '%# keep a value while a form opens, and one that a stored record still may have',
    (profile, keepsValues, value, left) => {
      const { scope, services, rules } = formAtWork(fields, profile, { source: '1', target: value });
      services.lists = { offices: optionsOf('a', 'b') };
      if (keepsValues) rules.callLovAuto('lists');
      else rules.left('source');
      expect(scope.value('target')).toBe(left);
    },
  );

  // A mandatory parameter that is empty stops the question, so nothing is asked and sent is
  // undefined. An optional field is sent as ''. As soon as optionals names fields, an empty one
  // outside that list stops the question too: with ['need'] the empty free is enough.
  it.each<[string, values: Record<string, FieldValue>, optionals: string[], sent: Raw | undefined]>([
    ['all there', { need: 'n', free: 'f' }, [], { a: 'n', b: 'f', c: 'fixed' }],
    ['a free one empty', { need: 'n', free: '' }, [], { a: 'n', b: '', c: 'fixed' }],
    ['a needed one empty', { need: '', free: 'f' }, [], undefined],
    ['the one that may be empty is', { need: 'n', free: '' }, ['free'], { a: 'n', b: '', c: 'fixed' }],
    ['one that may not be empty is', { need: 'n', free: '' }, ['need'], undefined],
  ])('send their parameters: %s', (_, values, optionals, sent) => {
    const options = { lov: { id: 'offices', req: { a: 'x:need', b: ':free', c: 'fixed' }, optionals } };
    const need = { mandatory: 'Y', dependOn: 'target' };
    const { services, rules } = formAtWork({ need, free: {}, target: { type: 'select', options } }, REPORT, values);
    services.lists = { offices: [] };
    rules.left('need');
    // The optional chaining turns a question that was not asked into undefined, which the rows
    // compare with.
    expect(services.asked[0]?.[1]).toEqual(sent);
  });
});

describe('services that hear of changes', () => {
  // grn asks the service check and needs three characters; the other fields are what is sent along
  // and what an answer may fill or empty.
  const fields = {
    grn: { onChange: 'check', defaults: { minlength: 3 } },
    payer: {},
    dept: { type: 'select', options: optionsOf(...'abcdef') },
    pin: { type: 'password', defaults: { 'hash-type': 'sha512' } },
    go: { type: 'button' },
  };
  const values = { grn: '123', payer: 'typed', dept: 'b', pin: '4711' };

  // For the same choice b a form sends the text of the option, a step its key, and a login the
  // whole option.
  it.each<[FormProfile, dept: unknown]>([
    [FORM, 'Option b'],
    [CHILD_STEP, 'b'],
    [LOGIN, { key: 'b', val: 'Option b' }],
  ])('%# get options in the screen’s way, and secrets as digests', async (profile, dept) => {
    const { services, rules } = formAtWork(fields, profile, values);
    rules.changed('grn');
    await settled();
    // The password goes out as a digest, written here in a readable form. toEqual treats go:
    // undefined like a missing key, so the button adds no value.
    expect(services.asked[0]).toEqual([
      'check',
      { grn: '123', payer: 'typed', dept, pin: 'sha512(4711)', go: undefined },
    ]);
  });

  it('are not asked before the text is long enough', async () => {
    const { scope, services, rules } = formAtWork(fields, RECORD, values);
    // Two characters against a minlength of 3.
    scope.record.set('grn', '12');
    rules.changed('grn');
    await settled();
    expect(services.asked).toEqual([]);
  });

  // Data may be wrapped in resp and nested twice, as in the first row. The status -999 means that
  // a form learns nothing, yet it is a refusal for a login. A refusal empties payer in a form and
  // a login but not in a step, and it switches off sending in the form alone. An answer without a
  // status is told without the prefix ERROR and changes nothing.
  it.each<[string, FormProfile, Raw, payer: unknown, told: string[], submitOff: boolean]>([
    ['fills', FORM, { resp: { status: 'S', data: [[{ payer: 'Rama' }]] } }, 'Rama', [], false],
    ['knows nothing', FORM, { status: '-999' }, 'typed', [], false],
    ['refuses a form', FORM, { status: 'F', errDesc: 'Used' }, '', ['ERROR: Used'], true],
    ['refuses without a reason', FORM, { status: 'F' }, '', ['ERROR: Something Went Wrong'], true],
    ['says nothing', FORM, {}, 'typed', ['Something Went Wrong'], false],
    ['says nothing to a login', LOGIN, { resp: {} }, 'typed', ['Something Went Wrong'], false],
    ['refuses a step', CHILD_STEP, { status: 'F', errDesc: 'Used' }, 'typed', ['ERROR: Used'], false],
    ['refuses a login', LOGIN, { status: '-999', msg: 'Unknown' }, '', ['ERROR: Unknown'], false],
  ])('%s', async (_, profile, answer, payer, told, submitOff) => {
    const { scope, services, rules } = formAtWork(fields, profile, values);
    services.answers = { check: answer };
    rules.changed('grn');
    await settled();
    expect([scope.value('payer'), services.told, scope.isSubmitOff()]).toEqual([payer, told, submitOff]);
  });

  it('fill only gaps of a form that opens, and not what the user has emptied by then', async () => {
    const { scope, services, rules } = formAtWork({ ...fields, bank: {}, note: {} }, RECORD, {
      ...values,
      note: 'old',
    });
    services.answers = { check: { status: 'S', data: [{ payer: 'Rama', bank: 'SBI', note: 'new' }] } };
    rules.callLovAuto('all');
    // Asks on opening, in contrast to changed, which reports an entry: here the answer may fill
    // empty fields but not replace what is stored.
    rules.onChangeSetData('grn', 'all');
    // Emptied between question and answer. By then note looks like a gap, just as bank does, but
    // 'new' must not undo what the user did.
    scope.record.set('note', '');
    await settled();
    expect(['payer', 'bank', 'note'].map((id) => scope.value(id))).toEqual(['typed', 'SBI', '']);
  });

  it('take back what they gave, but nothing that was changed since', async () => {
    const { scope, services, rules } = formAtWork({ ...fields, amount: {} }, FORM, values);
    services.answers = { check: { status: 'S', data: [{ payer: 'Rama', amount: '50' }] } };
    rules.changed('grn');
    await settled();
    scope.record.set('amount', '60');
    // This answer succeeds but brings no data, so what the first one gave no longer holds.
    services.answers = { check: { status: 'S' } };
    rules.changed('grn');
    await settled();
    // payer still has 'Rama' and is emptied; the former 'typed' does not return. amount was
    // changed from 50 to 60 and belongs to the user now.
    expect([scope.value('payer'), scope.value('amount')]).toEqual(['', '60']);
  });

  it.each<[string, (form: ReturnType<typeof formAtWork>) => void]>([
    ['deleted', ({ scope, rules }) => (scope.record.set('grn', ''), rules.changed('grn'))],
    ['cleared by an icon', ({ rules }) => rules.clearAutoFill('grn')],
  ])('take what they gave with them when the value is %s', async (_, empty) => {
    const form = formAtWork({ ...fields, amount: {} }, FORM, values);
    form.services.answers = { check: { status: 'S', data: [{ amount: '50' }] } };
    form.rules.changed('grn');
    await settled();
    expect(form.scope.value('amount')).toBe('50');
    empty(form);
    // Checked without waiting: the amount goes at once and not when some later answer arrives.
    // payer was not given by the service and stays.
    expect([form.scope.value('amount'), form.scope.value('payer')]).toEqual(['', 'typed']);
  });

  const showAgain = ({ scope, rules }: ReturnType<typeof formAtWork>) => {
    scope.record.set('paid', 'Y');
    rules.chosen('paid');
  };

  // The refusal empties the other fields of the form, paid among them, and so hides grn. The
  // refusal counts again when paid shows the mandatory grn once more. It is lifted while grn stays
  // hidden, when grn may be empty, or after a fresh start.
  it.each<[string, off: boolean, mandatory: string, (form: ReturnType<typeof formAtWork>) => void]>([
    ['a change that shows the mandatory field again', true, 'Y', showAgain],
    ['a change that leaves it hidden', false, 'Y', ({ rules }) => rules.changed('payer')],
    ['another entry, where it may stay empty', false, 'N', showAgain],
    ['a fresh start', false, 'Y', ({ rules }) => rules.startAgain()],
  ])('keep a form back that they refuse, after %s: %s', async (_, off, mandatory, act) => {
    const paid = {
      type: 'select',
      options: optionsOf('N', 'Y'),
      validations: { 'show-hide': [rule('=', 'Y', 'grn')] },
    };
    const grn = { ...fields.grn, mandatory };
    const form = formAtWork({ paid, ...fields, grn }, FORM, { ...values, paid: 'Y' });
    form.services.answers = { check: { status: 'F', errDesc: 'Used' } };
    form.rules.changed('grn');
    await settled();
    // Makes sure that the refusal has taken effect, since three of the rows expect false
    // afterwards and would pass without it.
    expect(form.scope.isSubmitOff()).toBe(true);
    act(form);
    expect(form.scope.isSubmitOff()).toBe(off);
  });

  it.each([FORM, RECORD, CHILD_STEP, LOGIN])('leave all values when the answer is lost: %#', async (profile) => {
    const { scope, services, rules } = formAtWork(fields, profile, values);
    services.answers = { check: throwError(() => 'Request timed out.') };
    rules.changed('grn');
    await settled();
    // A failed request says nothing about the entry, so no profile may empty fields or block
    // sending for it, unlike a refusal.
    expect([scope.value('payer'), services.told, scope.isSubmitOff()]).toEqual([
      'typed',
      ['Request timed out.'],
      false,
    ]);
  });

  it('have their fields’ own rules applied when the answer is lost, and leave what is stored behind others', async () => {
    const kind = { type: 'select', options: optionsOf('1', '2'), onChange: 'check' };
    // The service of kind fails throughout. Its own rules on target and payer must work all the
    // same, or a lost answer would leave the form in the state of the former choice.
    const form = {
      kind: { ...kind, validations: { 'show-hide': [rule('=', '2')], 'non-editable': [rule('=', '2', 'payer')] } },
      target: {},
      payer: {},
      married: { type: 'toggle', validations: { 'show-hide': [rule('=', 'true', 'spouse')] } },
      spouse: {},
    };
    // married is off, so its rule speaks against spouse, but the user does not touch married.
    // Choices of kind must not cost the stored text.
    const { scope, services, rules } = formAtWork(form, FORM, { married: false, spouse: 'stored' });
    services.answers = { check: throwError(() => 'Request timed out.') };
    rules.checkValidation();
    rules.callLovAuto('all');
    const choose = async (key: string) => {
      scope.apply([{ id: 'kind', value: key }]);
      rules.chosen('kind');
      await settled();
      return [scope.state('target')!.shown(), scope.state('payer')!.closed(), scope.value('target')];
    };
    expect(await choose('2')).toEqual([true, true, '']);
    scope.record.set('target', 'only for 2');
    // With kind 1 the target is hidden and its text emptied, payer is open again, and spouse still
    // holds what was stored.
    expect([...(await choose('1')), scope.value('spouse')]).toEqual([false, false, '', 'stored']);
  });

  it.each<[string, Raw | ReturnType<typeof throwError>]>([
    ['lost', throwError(() => 'Request timed out.')],
    ['a refusal', { status: 'F', errDesc: 'Too many' }],
  ])('leave no amount that is that of other entries when the next answer is %s', async (_, answer) => {
    const { scope, services, rules } = formAtWork({ ...fields, amount: {} }, CHILD_STEP, values);
    // payer is repeated as it stands, whereas amount is new. That difference decides below what is
    // taken back.
    services.answers = { check: { status: 'S', data: [{ payer: 'typed', amount: '50' }] } };
    rules.changed('grn');
    await settled();
    scope.record.set('grn', '1234');
    services.answers = { check: answer as Raw };
    rules.changed('grn');
    await settled();
    // The 50 was worked out for 123 and would be wrong beside 1234, so it goes even though no new
    // amount came. payer held 'typed' before the service named it and stays.
    expect([scope.value('grn'), scope.value('payer'), scope.value('amount')]).toEqual(['1234', 'typed', '']);
  });

  it('bring the list of an option that they fill in, and those that follow it', async () => {
    const lists = {
      office: { ...listOf('offices', { grn: ':grn' }), dependOn: 'desk' },
      desk: listOf('desks', { office: ':office' }),
    };
    const { scope, services, rules } = formAtWork({ ...fields, ...lists }, FORM, { grn: '123' });
    services.answers = { check: { status: 'S', data: [{ office: 'b' }] } };
    services.lists = { offices: optionsOf('a', 'b'), desks: optionsOf('x', 'y') };
    rules.changed('grn');
    await settled();
    // Filling office by an answer has to work like a choice by hand: its own options are loaded to
    // hold 'b', and then the desks that follow it.
    expect([scope.value('office'), scope.state('desk')!.options()]).toEqual(['b', optionsOf('x', 'y')]);
  });

  it.each(['b', undefined])('leave what was chosen after an option that they only repeat: %s', async (dept) => {
    const lists = {
      office: { ...listOf('offices', { dept: ':dept' }), dependOn: 'desk' },
      desk: listOf('desks', { office: ':office' }),
    };
    const form = { ...fields, ...lists, dept: { ...fields.dept, dependOn: 'office' } };
    const { scope, services, rules } = formAtWork(form, FORM, { ...values, dept, office: 'x', desk: 'y' });
    // Where no department is chosen, the service repeats that as ''; undefined and '' must count
    // as the same value.
    services.answers = { check: { status: 'S', data: [{ dept: dept ?? '', payer: 'Rama' }] } };
    services.lists = { offices: optionsOf('x', 'z'), desks: optionsOf('y', 'z') };
    rules.changed('grn');
    await settled();
    // dept has not really changed, so its lists are not loaded anew. Otherwise office and desk
    // would be emptied, as each list has two options.
    expect(['office', 'desk', 'payer'].map((id) => scope.value(id))).toEqual(['x', 'y', 'Rama']);
    services.answers = { check: { status: 'S', data: [{ dept: 'c' }] } };
    rules.changed('grn');
    await settled();
    // The counterpart: 'c' is a real change, and x was chosen for the department before.
    expect(scope.value('office')).toBe('');
  });

  it('leave the list behind a choice that is still to be made, though they repeat that there is none', async () => {
    const office = { ...listOf('offices', { dept: ':dept' }), readonly: 'Y' };
    const dept = { ...fields.dept, mandatory: 'Y', dependOn: 'office' };
    const { scope, services, rules } = formAtWork({ ...fields, dept, office }, LOGIN, { grn: '123', office: 'x' });
    // dept is mandatory and still empty, and the answer says '' as well. Taking that for a change
    // would empty office, which is readonly, so the user could not enter x again.
    services.answers = { check: { status: 'S', data: [{ dept: '' }] } };
    rules.changed('grn');
    await settled();
    expect(scope.value('office')).toBe('x');
  });

  it('are asked no more once the text is wrong again', async () => {
    const { scope, services, rules } = formAtWork(fields, FORM, values);
    const answer = new Subject<Raw>();
    services.answers = { check: answer };
    rules.changed('grn');
    await settled();
    scope.record.set('grn', '1');
    rules.changed('grn');
    // The question was asked for 123. With grn at '1' the answer belongs to a value that is gone,
    // so payer must not become 'Rama'.
    answer.next({ status: 'S', data: [{ payer: 'Rama' }] });
    expect(scope.value('payer')).toBe('typed');
    services.answers = { check: NEVER };
  });

  // payer is typed into while the question is open and keeps 'newer' both when the answer fills
  // and when it empties; pin was left alone and follows the answer.
  it.each<[string, Raw, values: unknown[]]>([
    ['fill', { status: 'S', data: [{ payer: 'Rama', pin: '1' }] }, ['newer', '1']],
    ['empty', { status: 'F', errDesc: 'Used' }, ['newer', '']],
  ])('%s no field that was typed into meanwhile', async (_, reply, left) => {
    const { scope, services, rules } = formAtWork(fields, FORM, values);
    const answer = new Subject<Raw>();
    services.answers = { check: answer };
    rules.changed('grn');
    await settled();
    // FieldQuestions.ask marks the field as awaited for as long as its question is open.
    expect(scope.awaited()).toEqual(new Set(['grn']));
    scope.record.set('payer', 'newer');
    rules.changed('payer');
    answer.next(reply);
    // A Subject stays open after a value. Completing it runs the finalize in FieldQuestions.ask,
    // which ends the waiting for grn.
    answer.complete();
    await settled();
    expect([scope.value('payer'), scope.value('pin')]).toEqual(left);
    expect(scope.awaited().size).toBe(0);
  });

  // The late answer is that to quantity, asked before rate was changed. Hearing it would put 354
  // in place of 708, or take back the 708 when it brings no data, or fill an amount although the
  // mandatory rate is empty.
  it.each<[string, newer: string, late: Raw, amount: string]>([
    ['gives another amount', '4', { status: 'S', data: [{ amount: '354' }] }, '708'],
    ['knows nothing', '4', { status: 'S' }, '708'],
    ['comes for a value that is gone', '', { status: 'S', data: [{ amount: '354' }] }, ''],
  ])('are not heard on an older question of another field: it %s', async (_, newer, late, amount) => {
    const priced = { onChange: 'price', mandatory: 'Y', defaults: { minlength: 1 } };
    const form = { quantity: priced, rate: priced, amount: {} };
    const { scope, services, rules } = formAtWork(form, CHILD_STEP, { quantity: '2', rate: '3' });
    services.answers = { price: { status: 'S', data: [{ amount: '708' }] } };
    // Gives the form an amount of 708 first, so that there is something a late answer could
    // wrongly replace or remove.
    rules.changed('rate');
    await settled();
    const answer = new Subject<Raw>();
    services.answers = { price: answer };
    rules.changed('quantity');
    await settled();
    services.answers = { price: { status: 'S', data: [{ amount: '708' }] } };
    scope.record.set('rate', newer);
    rules.changed('rate');
    await settled();
    answer.next(late);
    await settled();
    // The older question must also be closed, not merely ignored, or the form would wait for it
    // before it is sent.
    expect([scope.value('amount'), services.questions.isAsking]).toEqual([amount, false]);
  });

  it('fill no list that follows what was chosen meanwhile', async () => {
    const office = listOf('offices', { dept: ':dept' });
    const form = { ...fields, dept: { ...fields.dept, dependOn: 'office' }, office };
    const { scope, services, rules } = formAtWork(form, FORM, values);
    const answer = new Subject<Raw>();
    services.answers = { check: answer };
    services.lists = { offices: optionsOf('x', 'y') };
    rules.changed('grn');
    await settled();
    scope.record.set('dept', 'c');
    rules.chosen('dept');
    answer.next({ status: 'S', data: [{ dept: 'b', office: 'z', payer: 'Rama' }] });
    await settled();
    // The answer offers office 'z' for department b, but the user has chosen c by now. dept and
    // the office behind it are left alone; payer depends on neither and is filled.
    expect(['dept', 'office', 'payer'].map((id) => scope.value(id))).toEqual(['c', '', 'Rama']);
  });

  it('are not asked again at once by who has waited long for an answer that is lost', async () => {
    const { services, rules } = formAtWork(fields, FORM, values);
    const answer = new Subject<Raw>();
    services.answers = { check: answer };
    rules.changed('grn');
    await settled();
    // Not awaited yet: the question is still open, so this call has to wait for its end.
    const pressed = services.questions.areAnswered();
    // Moves the clock to a fixed point a minute ahead, so that the wait looks long without the
    // test taking that time.
    const now = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 60_000);
    answer.error('Request timed out.');
    expect(await pressed).toBe(false);
    // The real clock has to be back before the next call, which measures its wait anew.
    now.mockRestore();
    // After a short wait a lost question would be repeated before the form is sent. Here the user
    // is told first, so there is still just one question.
    expect(services.asked).toHaveLength(1);
    services.answers = { check: { status: 'S' } };
    expect(await services.questions.areAnswered()).toBe(true);
    expect(services.asked).toHaveLength(2);
  });

  it('are asked again for a form that is to be sent without their answer, and hold it back once', async () => {
    const { scope, services, rules } = formAtWork(fields, FORM, values);
    services.answers = { check: throwError(() => 'Request timed out.') };
    rules.changed('grn');
    expect(await services.questions.areAnswered()).toBe(false);
    // One question came from the change and one from the repeat in areAnswered.
    expect(services.asked).toHaveLength(2);
    // Held back once is enough: the repeat fails again, as the third question shows, but the form
    // may go.
    expect(await services.questions.areAnswered()).toBe(true);
    expect(services.asked).toHaveLength(3);

    // A new change starts afresh, so the next loss holds the form back once more.
    rules.changed('grn');
    expect(await services.questions.areAnswered()).toBe(false);
    services.answers = { check: { status: 'S', data: [{ payer: 'Rama' }] } };
    expect(await services.questions.areAnswered()).toBe(true);
    // The repeated question is not just a check; its answer fills the form before it is sent.
    expect(scope.value('payer')).toBe('Rama');

    services.answers = { check: { status: 'F', errDesc: 'Used' } };
    rules.changed('grn');
    // A refusal is an answer too, but one that keeps the form from being sent.
    expect(await services.questions.areAnswered()).toBe(false);
  });
});
