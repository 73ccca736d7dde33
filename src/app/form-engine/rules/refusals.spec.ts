/*
 * Checks what a form still holds after its check service refuses the GRN or a choice hides fields,
 * and what comes back later. The cases build a form with formOf, put answers or lists on its
 * services before the step that asks for them, and compare the held values at the end. Typing,
 * choosing and refusing return promises, which have to be awaited before the values are read.
 */
import { NEVER, Observable, Subject, throwError } from 'rxjs';
import { FORM, FormProfile, LOGIN, RECORD } from '../form/form-profile';
import { ListOption } from '../form/form-metadata';
import { FieldValue } from '../form/held-value';
import { RawFields, formAtWork, optionsOf } from '../testing/form-fixture';

/**
 * Lets pending promise callbacks and timers already due run first. The rules' late pass, 500 ms
 * after a change, is not waited for.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve));
const LOCKED = { disabled: 'Y', readonly: 'Y' };
const typed = (onChange: string) => ({ onChange, defaults: { minlength: 1 } });
const answer = (values: object) => ({ status: 'S', data: [values] });

/** A form with a GRN that its service may refuse. */
function formOf(profile: FormProfile, fields: RawFields, values: Record<string, FieldValue> = {}) {
  // The fields of a case are spread last, so a case may replace grn too.
  const form = formAtWork({ grn: typed('check'), ...fields }, profile, values);
  const { scope, services, rules } = form;
  // A record opens with 'all', under which the rules leave filled values as they are; other
  // profiles with rules from the start open with 'lists'.
  if (profile.rulesFromStart) rules.callLovAuto(profile === RECORD ? 'all' : 'lists');
  // The value has to be in the record before the rules hear of it, since they read it from the
  // scope.
  const type = (id: string, value: string) => (scope.record.set(id, value), rules.changed(id), settled());
  const choose = (id: string, value: string) => (scope.apply([{ id, value }]), rules.chosen(id), settled());
  const refuse = () => {
    // The other answers are kept, so a service such as price can still reply while check refuses.
    services.answers = { ...services.answers, check: { status: 'F', errDesc: 'Cancelled' } };
    return type('grn', '13');
  };
  return { ...form, type, choose, refuse, held: (...ids: string[]) => ids.map((id) => scope.value(id)) };
}

it.each([FORM, RECORD, LOGIN])(
  'a refusal empties what the user can enter again, and nothing else: %#',
  async (profile) => {
    const fields = {
      id: { type: 'hidden' },
      uId: { type: 'session' },
      no: { readonly: 'Y' },
      office: LOCKED,
      deed: { type: 'file' },
      note: {},
    };
    const values = { id: '7', uId: '9', no: 'N1', office: 'a', deed: 'D1', note: 'typed' };
    const { refuse, held } = formOf(profile, fields, values);
    await refuse();
    // The GRN and the note are emptied because the user can type them again; hidden, session,
    // read-only, locked and file fields keep their values.
    expect(held('grn', ...Object.keys(fields))).toEqual(['', '7', '9', 'N1', 'a', 'D1', '']);
  },
);

it.each([FORM, LOGIN])(
  'what the refusing service had brought before goes, and a default comes back: %#',
  async (profile) => {
    const fields = { name: { readonly: 'Y' }, kind: { type: 'hidden', defaults: { value: 'N' } } };
    const { services, type, refuse, held } = formOf(profile, fields, { kind: 'N' });
    services.answers = { check: answer({ name: 'Rama', kind: 'Y' }) };
    await type('grn', '11');
    expect(held('name', 'kind')).toEqual(['Rama', 'Y']);
    await refuse();
    // Rama came with the refused GRN and nothing stood there before, so the name ends empty, while
    // kind falls back from Y to its default N.
    expect(held('name', 'kind')).toEqual(['', 'N']);
  },
);

it.each([
  ['goes with the quantity', {}, ''],
  ['is asked for again for the rate that stands', { rate: { ...LOCKED, onChange: 'price' } }, '500'],
])('the fee of another service %s', async (_, rate, fee) => {
  const fields = { quantity: typed('price'), fee: { readonly: 'Y' }, ...rate };
  const { services, type, refuse, held } = formOf(FORM, fields, { rate: '3' });
  services.answers = { price: answer({ fee: '300' }) };
  await type('quantity', '5');
  services.answers = { price: answer({ fee: '500' }) };
  // Forgets the earlier calls, so that the count below covers the refusal alone: emptying the GRN
  // must not ask check a second time.
  services.asked.length = 0;
  await refuse();
  expect(held('quantity', 'fee')).toEqual(['', fee]);
  expect(services.asked.filter(([id]) => id === 'check')).toHaveLength(1);
});

it.each<[string, ListOption[] | Subject<ListOption[]>, left: string]>([
  ['loses its only option', optionsOf('a'), ''],
  ['keeps its choice among several', optionsOf('a', 'b'), 'a'],
  ['hears no late answer', new Subject<ListOption[]>(), ''],
])('a locked list whose department is emptied %s', async (_, offices, left) => {
  const list = { type: 'select', options: { lov: { id: 'offices', req: { of: ':dept' } } } };
  const { services, choose, refuse, held } = formOf(FORM, {
    dept: { type: 'select', options: optionsOf('1', '2'), dependOn: 'office' },
    office: { ...list, ...LOCKED, defaults: { value: 'a' } },
  });
  services.lists = { offices };
  // Loads the offices: a sole option is chosen at once, of several the default a is taken, and the
  // Subject leaves the list waiting.
  await choose('dept', '1');
  await refuse();
  // The options arrive after the department was emptied; were the request still heard, the only
  // option a would be chosen.
  if (offices instanceof Subject) offices.next(optionsOf('a'));
  expect(held('dept', 'office')).toEqual(['', left]);
});

it.each<[string, Observable<ListOption[]>]>([
  ['lost', throwError(() => 'Bad gateway')],
  ['still on their way', NEVER],
])('a locked list of a record keeps its choice when its options are %s', async (_, offices) => {
  const { services, rules, refuse, held } = formOf(
    RECORD,
    {
      dept: { type: 'select', options: optionsOf('1', '2'), dependOn: 'office' },
      office: { type: 'select', options: { lov: { id: 'offices', req: { of: ':dept' } } }, ...LOCKED },
    },
    { dept: '1', office: 'a' },
  );
  // Set after the form has opened, so it is the repeated load below that fails or stays without an
  // answer.
  services.lists = { offices };
  rules.loadAgain('office');
  await refuse();
  expect(held('dept', 'office')).toEqual(['', 'a']);
});

describe('a locked number and a locked switch that a choice shows', () => {
  // Both fields are shown while kind is company. Being locked, they could not be entered again by
  // the user, which is why their opening values have to return with them.
  const shows = { 'show-hide': ['no', 'listed'].map((field_id) => ({ field_id, condition: '=', value: 'company' })) };
  const kind = { type: 'select', options: optionsOf('person', 'company'), validations: shows };
  const listed = { type: 'toggle', ...LOCKED };
  const open = () => formOf(RECORD, { kind, no: LOCKED, listed, fee: {} }, { kind: 'company', no: 'N1', listed: true });
  // Starts afresh as for an emptied form, naming kind alone as emptied; N1 and the switch are
  // therefore still known as opening values.
  const reset = ({ scope, rules }: ReturnType<typeof open>) => {
    scope.apply([{ id: 'kind', value: '' }]);
    rules.startAgain(['kind']);
    rules.checkValidation();
    rules.callLovAuto('lists');
  };

  it.each<[string, (form: ReturnType<typeof open>) => unknown]>([
    ['another choice', ({ choose }) => choose('kind', 'person')],
    ['a refusal', ({ refuse }) => refuse()],
    ['a fresh start', reset],
  ])('go with %s, and come back', async (_, change) => {
    const form = open();
    await change(form);
    // An emptied switch holds false, not ''.
    expect(form.held('no', 'listed')).toEqual(['', false]);
    await form.choose('kind', 'company');
    expect(form.held('no', 'listed')).toEqual(['N1', true]);
  });

  it('stay away once a service has said otherwise', async () => {
    const { services, type, choose, held } = open();
    // The service replaces N1 by N2 and turns the switch off, so the opening values no longer
    // count when company is chosen again.
    services.answers = { check: answer({ no: 'N2', listed: false }) };
    await type('grn', '11');
    await choose('kind', 'person');
    await choose('kind', 'company');
    expect(held('no', 'listed')).toEqual(['', false]);
  });
});

it("a form's own service still fills what another has named without a value", async () => {
  const { services, rules, type, held } = formOf(FORM, { id: { type: 'hidden' }, name: {} });
  // Taken before the GRN is typed, which makes this the older of the two questions although its
  // values arrive last.
  const fill = rules.fillingLater();
  services.answers = { check: answer({ id: null, name: 'Rama' }) };
  await type('grn', '11');
  fill({ id: '7', name: 'Anil' });
  // A null from check does not claim the id, so 7 gets in; the name Rama comes from the newer
  // question and withstands Anil.
  expect(held('id', 'name')).toEqual(['7', 'Rama']);
});
