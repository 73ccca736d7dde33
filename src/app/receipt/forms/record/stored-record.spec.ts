/*
 * Checks that a record which is opened and saved again goes back with the values it came with,
 * whatever its services and lists do meanwhile. FIELDS is the one source: the forms, the stored
 * record and the expected request are all derived from it, so a new case is a new entry there. The
 * first tests go through the whole screen against ScreenServers, the last one only through the
 * rows of a child form.
 */
import { Observable, delay, of, throwError } from 'rxjs';
import { Raw } from '../../../core/request/answer';
import { TransportFailure } from '../../../core/request/exchange';
import { readForm } from '../../../form-engine/form/read-form';
import { rowModels } from '../../../form-engine/form/save-body';
import { FakeServices, optionsOf } from '../../../form-engine/testing/form-fixture';
import { ChildRows } from '../child-rows/child-rows';
import { ScreenServers, openScreen, provideScreens } from '../testing/screen-fixture';
import { P2GenericFormSaveComponent } from './p2-generic-form-save.component';

/**
 * Split at "#": the form a.form, the service a.record and its payload {"id":7}. The parts after
 * the third are not read.
 */
const STORED = { data: 'a.form#a.record#{"id":7}#NA#Label' };
const SEVERAL = { type: 'multi_select', defaults: { 'multiSelect-Output-Type': 'comma-seperated' } };
const SWITCH = { 'group-data-toggle': { true: { formValue: 'Y' }, false: { formValue: 'N' } } };
/**
 * The keys are numbers here, as is the stored 2 of the field that uses them.
 */
const WAYS = { 'group-data-radio': [1, 2].map((key) => ({ key, label: `Way ${key}` })) };
const FORMS = ['a', 'b'].map((id, at) => ({ key: String(at + 1), label: id, action: `ui@${id}.form` }));
const select = (...keys: string[]) => ({ type: 'select', options: optionsOf(...keys) });
/**
 * The id is also the name under which the tests keep the answer for that list.
 */
const listOf = (id: string) => ({ type: 'select', options: { lov: { id, req: { of: ':source' } } } });
const named = (field_id: string, condition: string, value: unknown) => ({ field_id, condition, value });

/** What the servers have of each field, and what goes back to them if that is not the same. */
const FIELDS: Record<string, [field: object, stored: unknown, sent?: unknown]> = {
  text: [{}, ' 007 '],
  digits: [{}, 1700],
  note: [{ type: 'textarea' }, 'a\nb'],
  amount: [{ type: 'number' }, '12.50'],
  mobile: [{ type: 'tel' }, 9000000001],
  nothing: [{}, null, ''],
  slashes: [{ type: 'date' }, '7/6/2026'],
  dashes: [{ type: 'date' }, '07-06-2026'],
  dots: [{ type: 'date' }, '07.06.2026'],
  noDate: [{ type: 'date' }, '2026-06-07T00:00'],
  short: [select('1', '2'), 2],
  long: [select(...'123456'), 2],
  shortLacks: [select('1', '2'), '9'],
  longLacks: [select(...'123456'), 9],
  only: [select('1'), '9'],
  ways: [{ ...SEVERAL, options: optionsOf('A', 'B', 'C') }, 'C`A'],
  waysLack: [{ ...SEVERAL, options: optionsOf('A', 'B', 'C') }, 'A`X'],
  radio: [{ type: 'radio', defaults: WAYS }, 2],
  switched: [{ type: 'toggle', defaults: SWITCH }, 'Y', true],
  unswitched: [{ type: 'toggle', defaults: SWITCH }, 'N', false],
  yes: [{ type: 'toggle' }, 'Y'],
  no: [{ type: 'toggle' }, 'N'],
  spelled: [{ type: 'toggle', defaults: SWITCH }, 'true'],
  hidden: [{ type: 'hidden' }, 'h'],
  totalAmt: [{ type: 'number' }, 42],
  defaulted: [{ defaults: { value: 'new' } }, 'old', 'new'],

  source: [
    {
      ...select('1', '2'),
      onChange: 'service',
      dependOn: 'office,desk,longDesk,place',
      validations: {
        'show-hide': [named('unshown', '=', '5'), named('only', '=', '5')],
        'non-editable': [named('locked', '=', '1')],
        'date-validation': [named('bounded', '>=', 'slashes')],
      },
    },
    '1',
  ],
  unshown: [{ mandatory: 'Y' }, 'u'],
  locked: [{ mandatory: 'Y' }, 'l'],
  bounded: [{ type: 'date', defaults: {} }, '01-01-2027'],
  office: [listOf('other'), 1701],
  desk: [listOf('few'), '1701'],
  longDesk: [listOf('many'), '1701'],
  place: [listOf('none'), '1701'],
};

/**
 * A reply that arrives but says no, in contrast to the next one, which never becomes a reply.
 */
const refusal = of({ resp: { status: 'F', errDesc: 'Not now' } });
const lost = throwError(() => new TransportFailure('timeout'));
const late = (data: unknown) => of({ resp: { status: 'S', data } }).pipe(delay(300));
/**
 * Offers '1' for every field. Only the empty one may take it: a stored value that turned into '1'
 * would show that the service had overwritten it.
 */
const service = [Object.fromEntries(Object.keys(FIELDS).map((id) => [id, '1']))];
/**
 * The length decides and not the third member itself, since '' and false are expected values too.
 */
const sent = Object.fromEntries(
  Object.entries(FIELDS).map(([id, entry]) => [id, entry.length > 2 ? entry[2] : entry[1]]),
);

let servers: ScreenServers;

// New servers for each test, so that the requests counted in save are its own.
beforeEach(() => {
  servers = provideScreens([
    { path: 'ui/upsert', component: P2GenericFormSaveComponent, data: { isNamedByQuery: true } },
  ]);
});

/** The form with the given fields of the record. */
const formOf = (...ids: string[]) => ({
  type: 'upsert',
  edit_button_flag: true,
  fields: [
    ...ids.map((id, seq) => ({ id, type: 'text', label: id, seq, ...FIELDS[id]![0] })),
    { id: 'form', type: 'radio', onClick: 'setRadioBtn', defaults: { 'group-data-radio': FORMS } },
    { id: 'touched', type: 'text', label: 'Touched' },
    { id: 'btnSave', type: 'button', label: 'Save', action: 'a.save' },
  ],
});
/**
 * The second member of each entry, just as the servers hold it, before any field has read it.
 */
const stored = Object.fromEntries(Object.entries(FIELDS).map(([id, [, value]]) => [id, value]));

/**
 * The given answers come last and so replace the usual ones. They must be in place before the
 * screen opens, because its constructor asks for the form at once.
 */
async function openStored(answers: object) {
  servers.answers = {
    'a.form': formOf(...Object.keys(FIELDS)),
    'b.form': formOf('text', 'dots', 'noDate', 'long', 'office', 'ways', 'yes', 'switched', 'hidden', 'defaulted'),
    'a.record': [{ ...stored, form: '1' }],
    service,
    other: optionsOf('1799'),
    few: optionsOf('1', '2'),
    many: optionsOf(...'123456'),
    none: [],
    ...answers,
  };
  const screen = await openScreen('/ui/upsert?id=a.form', STORED);
  const save = async () => {
    // Without a change the save would only tell the user that nothing has changed, and no request
    // would go out.
    await screen.type('touched', 'x');
    // The button is found by the text it shows, not by the label 'Save' in its form.
    await screen.press('SAVE');
    // The request follows a confirmation that is awaited, so it may go out later than the press
    // returns.
    await vi.waitFor(() => expect(servers.sentTo('a.save')).toHaveLength(1));
    return servers.sentTo('a.save')[0];
  };
  return { ...screen, save };
}

// The gap is what the field without a stored value ends up with: '1' if the service answers, even
// late, and '' if it refuses or is lost.
it.each<[string, answers: object, gap: string]>([
  ['answer', {}, '1'],
  ['refuse', { service: refusal, other: refusal, few: refusal, many: refusal }, ''],
  ['are lost', { service: lost, other: lost, few: lost, many: lost }, ''],
  ['are late', { service: late(service), other: late(optionsOf('1799')), many: late(optionsOf(...'123456')) }, '1'],
])('a stored record goes back as it came when services and lists %s', async (_, answers, gap) => {
  const { save } = await openStored(answers);
  // Members beyond the named ones are allowed. The later 'nothing' replaces the '' that comes with
  // sent.
  expect(await save()).toMatchObject({ ...sent, nothing: gap, touched: 'x' });
});

// The second form lacks many of the fields, such as note and amount. Their values must survive the
// time in which no field holds them.
it('a stored record goes back as it came after a look at its other form', async () => {
  const { element, save, settled } = await openStored({});
  const choose = async (way: number) => {
    // Looked up anew for each choice, since the form is replaced in between.
    const buttons = [...element.querySelectorAll('mat-radio-button')];
    const button = buttons.find(({ textContent }) => textContent.trim() === FORMS[way]!.label)!;
    button.querySelector('input')!.click();
    // Only the first form has it.
    await vi.waitFor(() => expect(element.querySelectorAll('[name=note]')).toHaveLength(1 - way));
    await settled();
  };
  // These are positions in FORMS, not keys: first b.form, then back to a.form.
  await choose(1);
  await choose(0);
  expect(await save()).toMatchObject({ ...sent, nothing: '1' });
});

// The third answer is an Observable and has no status, so it expects the same '' as a refusal.
it.each<[string, answer: Raw | Observable<Raw>]>([
  ['answers', { status: 'S', data: [{ nothing: 'known' }] }],
  ['refuses', { status: 'F', errDesc: 'Not now' }],
  ['is lost', throwError(() => 'Request timed out.')],
])('a row that is only ticked goes back as it came when its service %s', async (_, answer) => {
  const services = new FakeServices();
  services.answers = { service: answer };
  services.lists = { other: optionsOf('1799'), few: optionsOf('1', '2'), many: optionsOf(...'123456') };
  const found = {
    records: [stored],
    child: readForm(formOf(...Object.keys(FIELDS))),
    described: {},
    settings: undefined,
  };
  // The preparation is a generator. It has to be run to its end, because the rows are in the value
  // it returns, not in those it yields.
  const work = ChildRows.prepare(found, services);
  let step = work.next();
  while (!step.done) step = work.next();
  // Lets answers that are already on their way through promises arrive before the rows are read.
  await new Promise((resolve) => setTimeout(resolve));
  const [row] = await rowModels(step.value.rows, services);
  // Compared with stored and not with sent: an untouched switch goes back as 'Y' here, not as
  // true. X is in no option, so it serves as its own label.
  expect(row).toMatchObject({
    ...stored,
    nothing: 'status' in answer && answer['status'] === 'S' ? 'known' : '',
    defaulted: 'new',
    // What was chosen in long lists, or of several, goes whole.
    long: optionsOf('2')[0],
    ways: optionsOf('C', 'A'),
    waysLack: [...optionsOf('A'), { key: 'X', val: 'X' }],
  });
});
