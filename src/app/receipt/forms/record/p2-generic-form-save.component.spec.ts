import { TestBed } from '@angular/core/testing';
import { Subject, of, throwError } from 'rxjs';
import { TransportFailure } from '../../../core/request/exchange';
import { P2DialogsService } from '../../core/dialogs/p2-dialogs.service';
import { optionsOf } from '../../../form-engine/testing/form-fixture';
import { REQUEST_CONTROLLER } from '../../core/portal-services';
import { ScreenServers, openScreen, provideScreens } from '../testing/screen-fixture';
import { P2GenericFormSaveComponent } from './p2-generic-form-save.component';

/**
 * The parts are split by '#': the form, the service that has the record, and what it is asked
 * with, as JSON. If that JSON is cut short, the record doesn't open.
 */
const STORED = { data: 'a.form#a.record#{"id":7}#NA#Label' };

/**
 * The action is either the name of one service or JSON with a row of them; the two send a
 * multi_select differently.
 */
const button = (action: string) => ({ id: 'btnSave', type: 'button', label: 'Save', action });
const listOf = (id: string, type = 'select') => ({ type, options: { lov: { id, req: { dept: ':dept' } } } });
const showHide = (field_id: string, value: string) => ({ 'show-hide': [{ field_id, condition: '=', value }] });
/**
 * An observable brings its whole envelope, status included. Plain values among the answers are the
 * data of a success.
 */
const refusal = (errDesc: string) => of({ resp: { status: 'F', errDesc } });

const NAME = { id: 'name', type: 'text', label: 'Name', mandatory: 'Y' };

let servers: ScreenServers;
let dialogs: P2DialogsService;

beforeEach(() => {
  servers = provideScreens([
    { path: 'ui/upsert', component: P2GenericFormSaveComponent, data: { isNamedByQuery: true } },
  ]);
  dialogs = TestBed.inject(P2DialogsService);
});

/** Opens the stored record; its form's fields are texts unless they say otherwise. */
async function openStored(fields: Record<string, object>, record: object | undefined, more: object = {}) {
  servers.answers['a.form'] = {
    type: 'upsert',
    fields: Object.entries(fields).map(([id, field]) => ({ id, type: 'text', label: id, ...field })),
    ...more,
  };
  // Records come as a list, so a single one is wrapped; undefined stays undefined and is no list
  // with a hole.
  servers.answers['a.record'] = record && [record];
  const screen = await openScreen('/ui/upsert?id=a.form', STORED);
  // It turns the switch either way: called on an open record, it closes it.
  const edit = async () => {
    screen.element.querySelector<HTMLElement>('mat-slide-toggle button')!.click();
    await screen.settled();
  };
  return { ...screen, edit };
}

/**
 * The dialogs of the fixture are mocks already, so their calls can be read without a spy. The
 * second argument is left out.
 */
const alerts = () => vi.mocked(dialogs.infoalert).mock.calls.map(([title, , message]) => `${title}: ${message}`);

it('whatever goes wrong on the way, the next save sends every value that was stored or typed', async () => {
  // Both lists stay unanswered through the failed saves. The stored choices must be sent without
  // their options, and must outlive the options' coming.
  const late = new Subject();
  servers.answers['offices'] = late;
  servers.answers['ways'] = late;
  // The fields are picked for values that could easily change on the way: dept is stored as a
  // number while its options have texts as keys, ways is a joined text, and reason is hidden by
  // the rule of paid as long as that is on.
  const fields = {
    name: {},
    no: { readonly: 'E' },
    dept: { type: 'select', options: optionsOf('1', '2', '3', '4', '5', '6'), dependOn: 'office,ways' },
    office: listOf('offices'),
    ways: { ...listOf('ways', 'multi_select'), defaults: { 'multiSelect-Output-Type': 'comma-seperated' } },
    day: { type: 'date', seq: 3 },
    amount: { type: 'number' },
    paid: {
      type: 'toggle',
      defaults: { 'group-data-toggle': { true: { formValue: 'Y' } } },
      validations: showHide('reason', 'false'),
    },
    reason: {},
    secret: { type: 'hidden' },
    btnSave: button('a.save'),
  };
  const record = {
    name: 'Rama',
    no: 17,
    dept: 2,
    office: '21',
    ways: 'A`C',
    day: '5/1/2025',
    amount: 1.5,
    paid: 'Y',
    reason: 'stored, though no rule shows it',
    secret: 's',
  };
  const { press, type, edit } = await openStored(fields, record);
  await edit();
  await type('name', 'Rama Das');

  // The question before saving is not answered with a yes this once, so nothing may be sent. The
  // next presses get past it.
  vi.mocked(dialogs.conFirmForm).mockResolvedValueOnce(undefined);
  await press('SAVE');
  expect(servers.sentTo('a.save')).toEqual([]);
  servers.answers['a.save'] = refusal('Closed today');
  await press('SAVE');
  expect(alerts()).toEqual(['ERROR: Closed today']);
  servers.answers['a.save'] = throwError(() => new TransportFailure('timeout'));
  await press('SAVE');
  // One answer serves both lists: 21 and 22 are meant for office, the letters for ways.
  late.next({ resp: { status: 'S', data: optionsOf('21', '22', 'A', 'B', 'C', 'D') } });
  // Closing and opening again must not bring back the stored 'Rama' in place of what was typed.
  await edit();
  await edit();

  servers.answers['a.save'] = undefined;
  await press('SAVE');
  // What nobody touched goes back as it came, with two exceptions: the switch turns its stored 'Y'
  // into true, and the date gets a companion, named by its seq 3, with the same day as an ISO
  // time. '5/1/2025' is the 5th of January.
  const body = {
    name: 'Rama Das',
    no: 17,
    dept: 2,
    office: '21',
    ways: 'A`C',
    day: '5/1/2025',
    'day-3': new Date(2025, 0, 5).toISOString(),
    amount: 1.5,
    paid: true,
    reason: 'stored, though no rule shows it',
    secret: 's',
    btnSave: '',
  };
  // Three bodies for four presses: the refused, the timed-out and the accepted save. They are
  // equal, so no failure has left a trace in the record.
  expect(servers.sentTo('a.save')).toEqual([body, body, body]);
});

// `isOpen` stands for two things that go together: the field can be edited, and there is no switch
// to open it with. A new record filled by a service starts closed like a stored one.
it.each<[string, form: object, isNew: boolean, name: string, isOpen: boolean]>([
  ['stored', { type: 'upsert' }, false, 'Rama', false],
  ['stored with children', { type: 'parent' }, false, 'Rama', true],
  ['stored and edited at once', { type: 'upsert', edit_button_flag: true }, false, 'Rama', true],
  ['new', { type: 'upsert' }, true, '', true],
  ['new and filled by a service', { type: 'upsert', onload: 'a.start' }, true, 'Anil', false],
])('a record that is %s opens in its own way', async (_, form, isNew, name, isOpen) => {
  const definition = { ...form, fields: [NAME] };
  servers.answers = { 'a.form': definition, 'a.record': [{ name: 'Rama' }], 'a.start': [{ name: 'Anil' }] };
  const { element } = await openScreen('/ui/upsert?id=a.form', isNew ? definition : STORED);
  const { value, disabled } = element.querySelector('input')!;
  expect([value, !disabled, !element.querySelector('mat-slide-toggle')]).toEqual([name, isOpen, isOpen]);
});

it("a new record keeps its lists' preset choices, and RESET takes the number of the one before", async () => {
  vi.spyOn(dialogs, 'confirm').mockResolvedValue(true);
  const fields = [
    { id: 'kind', type: 'select', key: '2', options: optionsOf('1', '2') },
    { id: 'mob', type: 'tel' },
    { id: 'btnReset', type: 'button', label: 'Reset' },
    button('a.save'),
  ];
  const { element, press, type } = await openScreen('/ui/upsert?id=a.form', { type: 'upsert', fields });
  await type('mob', '9000000001');
  // The refusal keeps the screen and its entries, so that RESET has a number to take away.
  servers.answers['a.save'] = refusal('Closed today');
  await press('SAVE');
  await press('RESET');
  // The reset waits for the answer to its question, so the field is not empty as soon as the
  // button is pressed.
  await vi.waitFor(() => expect(element.querySelector<HTMLInputElement>('[name=mob]')!.value).toBe(''));
  expect(servers.sentTo('a.save')).toEqual([expect.objectContaining({ kind: '2', mob: '9000000001' })]);
});

it('what fills a new record sets its rules to work', async () => {
  const validations = {
    ...showHide('reason', 'Y'),
    'non-editable': [{ field_id: 'name', condition: '=', value: 'Y' }],
  };
  // Nobody types here: the 'Y' in paid comes from a.start, and must still show reason and lock
  // name.
  const fields = [NAME, { id: 'paid', type: 'text', validations }, { id: 'reason', type: 'text', mandatory: 'Y' }];
  servers.answers = { 'a.start': [{ name: 'Anil', paid: 'Y' }] };
  const { element, settled } = await openScreen('/ui/upsert?id=a.form', { type: 'upsert', onload: 'a.start', fields });
  // Filled by a service, the record is closed, and every field would be disabled. Opened, name
  // alone stays so, which is the work of its rule.
  element.querySelector<HTMLElement>('mat-slide-toggle button')!.click();
  await settled();
  const inputs = [...element.querySelectorAll<HTMLInputElement>('input')];
  expect(inputs.map(({ name, disabled }) => [name, disabled])).toEqual([
    ['name', true],
    ['paid', false],
    ['reason', false],
  ]);
});

// The children add up to 7, but the stored total is 42 and must stay. The child records travel in
// `child`, while the accordion's own field is sent empty.
it.each<[string, child: unknown[]]>([
  ['accordion-fixed-len', [{ amount: '7' }]],
  // Such records have no place on this screen.
  ['accordion-variable-len', []],
])('a total of its own goes with a record that has an %s', async (type, child) => {
  const settings = { childFormId: 'a.child', totalFieldVisible: 'true', totalFieldId: ['amount'] };
  const fields = {
    totalAmt: { type: 'number' },
    children: { type, defaults: { expansionPanelSettings: [{ ...settings, totalFieldLabel: ['Total'] }] } },
    btnSave: button('a.save'),
  };
  servers.answers['a.child'] = { fields: [{ id: 'amount', type: 'number', defaults: { value: 7 } }] };
  // A form of type 'parent' is open from the start, so SAVE needs no `edit` before it.
  const { press, element } = await openStored(fields, { totalAmt: 42 }, { type: 'parent' });
  expect(element.querySelector<HTMLInputElement>('[name=totalAmt]')!.value).toBe('42');
  await press('SAVE');
  expect(servers.sentTo('a.save')).toEqual([{ totalAmt: 42, children: '', btnSave: '', child }]);
});

// A record counts as found only if it has something of the form: { other: 1 } shares no field with
// it and is told as no data. With an empty state there is nothing to say where the record is.
it.each<[string, record: unknown, state: object, told: string]>([
  ['refused', refusal('Deleted'), STORED, 'ERROR: Deleted'],
  ['empty', [], STORED, 'ERROR: No Data Found'],
  ['of another form', [{ other: 1 }], STORED, 'ERROR: No Data Found'],
  ['asked for by an address alone', [{ name: 'Rama' }], {}, 'Error: Please try again later'],
  ['asked for in a way that cannot be read', [{ name: 'Rama' }], { data: 'a.form#a.record#{' }, 'Error: Please try'],
])('a record that is %s does not open: saving the form would overwrite it', async (_, record, state, told) => {
  servers.answers = { 'a.form': { type: 'upsert', fields: [NAME] }, 'a.record': record };
  const { element } = await openScreen('/ui/upsert?id=a.form', state);
  // A list with one entry: the user is told once, not again for what follows from the failure.
  expect(alerts()).toEqual([expect.stringContaining(told)]);
  expect(element.querySelector('app-field-grid')).toBeNull();
});

it('a switch of a new record and of its child asks its question, and has no value, until it is turned', async () => {
  const states = { true: { label: 'In full' }, false: { label: 'In part' } };
  // The child form has the very same field, id included, so a value that strayed from one record
  // to the other would show.
  const paid = { id: 'paid', type: 'toggle', label: 'Paid?', defaults: { 'group-data-toggle': states } };
  const items = { expansionPanelSettings: [{ childFormId: 'an.item' }] };
  const fields = [paid, { id: 'items', type: 'accordion-fixed-len', defaults: items }, button('a.save')];
  servers.answers = { 'an.item': { fields: [paid] } };
  const { element, press, settled } = await openScreen('/ui/upsert?id=a.form', { type: 'parent', fields });
  const labels = () => [...element.querySelectorAll('app-toggle-field')].map(({ textContent }) => textContent!.trim());
  expect(labels()).toEqual(['Paid?', 'Paid?']);
  await press('SAVE');
  // Empty, not false: an unanswered question must differ from a switch that was turned off.
  expect(servers.sentTo('a.save')).toEqual([expect.objectContaining({ paid: '', child: [{ paid: '' }] })]);
  // The first click turns it on, the second off, and now 'In part' is an answer. The child's
  // switch keeps its question throughout.
  for (const label of ['In full', 'In part']) {
    element.querySelector<HTMLElement>('[role=switch]')!.click();
    await settled();
    expect(labels()).toEqual([label, 'Paid?']);
  }
});
it('services in a row hand on what they know, and all are called again after a refusal', async () => {
  const service = ['check', 'path/note', 'save'].map((serviceName) => ({ serviceName, servicePayload: [{ mode: 1 }] }));
  const several = { type: 'multi_select', options: optionsOf('A', 'B') };
  const fields = {
    name: {},
    ways: { ...several, defaults: { 'multiSelect-Output-Type': 'comma-seperated' } },
    btnSave: button(JSON.stringify({ service })),
  };
  const { press, type, edit, element } = await openStored(fields, { name: 'Rama', ways: 'B' });
  // What a service returns goes into the body of the next. The code '12' is handed on as a digest
  // of 128 hex digits, and 'N2' of the second service replaces 'N1' for the third. Both 'S' and
  // '0' count as success.
  servers.answers['check'] = of({ resp: { status: 'S', msg: 'Known', data: { securityCode: '12', no: 'N1' } } });
  servers.answers['note'] = of({ resp: { status: '0', msg: 'Noted', data: { no: 'N2' } } });
  servers.answers['save'] = of({ resp: { status: 'F', msg: 'Not now', errDesc: 'Closed' } });
  await edit();
  await type('name', 'Anil');
  await press('SAVE');
  servers.answers['save'] = of({ resp: { status: 'S', msg: 'Saved' } });
  await press('SAVE');

  // In a row of services the multi_select goes as whole options, where a single service gets the
  // joined text.
  const own = { name: 'Anil', ways: [{ key: 'B', val: 'Option B' }], btnSave: '', mode: 1 };
  const code = { securityCode: expect.stringMatching(/^[0-9a-f]{128}$/) };
  const bodies = [own, { ...own, ...code, no: 'N1' }, { ...own, ...code, no: 'N2' }];
  // The first two requests fetched form and record. Of the six that follow, the fourth has neither
  // code nor number: the second round starts afresh and takes over nothing from the refused one.
  expect(servers.sent.slice(2).map(({ req }) => req)).toEqual([...bodies, ...bodies]);
  expect(servers.sent.at(-2)!.path).toMatch(/svc\/path\/note$/);
  // A refusal tells its errDesc alone and leaves out the messages of the services before it. A
  // success joins the messages of the whole row.
  expect(alerts()).toEqual(['ERROR: Closed', 'SUCCESS: Known<br><br>Noted<br><br>Saved']);

  // Closed, but its switch is still there; and what was saved is what later changes are compared with.
  expect(element.querySelector<HTMLInputElement>('[name=name]')!.disabled).toBe(true);
  await edit();
  // Name still differs from the 'Rama' that was loaded, but not from the 'Anil' that was saved, so
  // there is nothing to send.
  await press('SAVE');
  expect(alerts().at(-1)).toBe('INFO: You have not done any changes');
});

it('a document that was saved stays with its record, though its file is taken out of the list', async () => {
  const service = ['check', 'save'].map((serviceName) => ({ serviceName, servicePayload: [] }));
  const deed = { type: 'file', action: 'upload@x/deed' };
  const stored = { name: 'Rama', deed: 'DOC1' };
  const fields = { name: {}, deed, btnSave: button(JSON.stringify({ service })) };
  const { element, press, type, edit, settled } = await openStored(fields, stored);
  const upload = vi.spyOn(TestBed.inject(REQUEST_CONTROLLER), 'upLoadFromUrl');
  upload.mockReturnValue(of({ resp: { status: 'S', data: [{ deed: 'DOC2' }] } }));
  // `splice` empties the very list it is given, as a user would by removing each file in the
  // dialog.
  vi.spyOn(dialogs, 'fileDialog').mockImplementation(async (files) => files.splice(0));
  const pressIcon = async (label: string) => {
    element.querySelector<HTMLElement>(`[aria-label="${label}"]`)!.click();
    await settled();
  };

  await edit();
  const chooser = element.querySelector('[type=file]')!;
  // A file input takes no made-up list by assignment, so the property is laid over the element.
  // The change event has to come after it.
  Object.defineProperty(chooser, 'files', { value: [new File(['abc'], 'deed.pdf')] });
  chooser.dispatchEvent(new Event('change'));
  await settled();
  await pressIcon('Upload');
  await vi.waitFor(() => expect(alerts()).toContain('SUCCESS: Successfully Uploaded'));
  await press('SAVE');
  await edit();
  await pressIcon('Click to Expand');
  await type('name', 'Anil');
  await press('SAVE');
  // The first save replaces the stored 'DOC1' by the uploaded 'DOC2'. The second, made with the
  // list emptied, must still name 'DOC2', or the record would lose its document.
  expect(servers.sentTo('save')).toMatchObject([{ deed: 'DOC2' }, { name: 'Anil', deed: 'DOC2' }]);
});

it('another form in place keeps what was entered, and sends it as the form before would have', async () => {
  const choices = [
    { key: '1', label: 'One', action: 'ui@a.form' },
    { key: '2', label: 'Two', action: 'ui@b.form' },
  ];
  const way = { id: 'way', type: 'radio', onClick: 'setRadioBtn', defaults: { 'group-data-radio': choices } };
  const pin = { id: 'pin', type: 'password', defaults: { 'hash-type': 'md5', value: '12' } };
  const day = { id: 'day', type: 'date', seq: 2, defaults: { value: '05/01/2025' } };
  const long = { id: 'long', type: 'select', options: optionsOf(...'abcdef'), defaults: { value: 'b' } };
  const bank = { id: 'bank', type: 'text', mandatory: 'N' };
  // The second form has neither pin, day nor long. On this screen they are saved nevertheless, and
  // in the manner of their own fields: the pin as its md5 digest, the day with its companion
  // 'day-2', the long list by its key.
  const first = { type: 'upsert', fields: [way, bank, pin, day, long, button('a.save')] };
  servers.answers = { 'b.form': { type: 'upsert', fields: [way, bank, NAME, button('a.save')] } };

  const { element, press, type, settled } = await openScreen('/ui/upsert?id=a.form', first);
  await type('bank', '123');
  element.querySelectorAll<HTMLElement>('input[type=radio]')[1]!.click();
  // The new form has to be fetched first; until its name field is there, typing would go to the
  // old one.
  await vi.waitFor(() => expect(element.querySelector('[name=name]')).toBeTruthy());
  await settled();
  await type('name', 'Rama');
  await press('SAVE');
  expect(servers.sentTo('a.save')).toEqual([
    {
      way: '2',
      bank: '123',
      name: 'Rama',
      pin: 'c20ad4d76fe97759aa27a0c99bff6710',
      day: '05/01/2025',
      'day-2': new Date(2025, 0, 5).toISOString(),
      long: 'b',
      btnSave: '',
    },
  ]);
});

it('child records stay while a choice leads to a form that has them, too, and come back with the first form', async () => {
  const choices = ['a', 'b', 'c'].map((key) => ({ key, label: key, action: `ui@${key}.form` }));
  const way = { id: 'way', type: 'radio', onClick: 'setRadioBtn', defaults: { 'group-data-radio': choices } };
  const items = (title: string) => {
    // The title is made of a label and the value of a child's field: with 'Article' and 'Chairs'
    // it reads 'Article : Chairs'.
    const settings = { childFormId: 'an.item', title: { type: 'formField', fieldId: [{ [title]: 'item' }] } };
    return { id: 'items', type: 'accordion-fixed-len', defaults: { expansionPanelSettings: [settings] } };
  };
  const form = (type: string, ...more: object[]) => ({ type, fields: [way, ...more, button('a.save')] });
  const first = form('parent', items('Item'));
  servers.answers = {
    'a.form': first,
    'b.form': form('parent', NAME, items('Article')),
    'c.form': form('upsert', { id: 'note', type: 'text' }),
    'an.item': { fields: [{ id: 'item', type: 'text' }] },
  };
  const { element, press, type, settled } = await openScreen('/ui/upsert?id=a.form', first);
  // `appears` must be something the form before doesn't have, or the wait would be over before the
  // new form is there.
  const choose = async (at: number, appears: string) => {
    element.querySelectorAll<HTMLElement>('input[type=radio]')[at]!.click();
    await vi.waitFor(() => expect(element.querySelector(appears)).toBeTruthy());
    await settled();
  };
  await type('item', 'Chairs');
  element.querySelector<HTMLElement>('[aria-label=Add]')!.click();
  await settled();
  await choose(1, '[name=name]');
  // The label comes from the second form, the value from the record entered in the first.
  expect(element.querySelector('mat-panel-title')!.textContent).toContain('Article : Chairs');
  // This form has no place for children, so they are out of sight here, but not given up.
  await choose(2, '[name=note]');
  expect(element.querySelector('mat-panel-title')).toBeNull();
  await choose(0, 'mat-panel-title');
  await press('SAVE');
  // Both records are back, in their order and with the empty one that Add had made.
  expect(servers.sentTo('a.save')).toEqual([expect.objectContaining({ child: [{ item: 'Chairs' }, { item: '' }] })]);
});
