/*
 * Drives the generic form screen as a user would: a case describes a form as plain data, opens it
 * by its address, types and presses in the rendered page, and then looks mostly at what the
 * servers were sent. The servers are made anew before each test, and their answers are keyed by
 * the id that a form or an action names. An answer has to be set before the step that asks for it;
 * open does so for a.form. Where timing matters the answer is a Subject, so the test decides when
 * the service replies or fails.
 */
import { Location } from '@angular/common';
import { TestBed } from '@angular/core/testing';
import { Observable, Subject, defer, of, throwError } from 'rxjs';
import { base64FromText } from '../../../core/request/base64';
import { TransportFailure } from '../../../core/request/exchange';
import { P2DialogsService } from '../../core/dialogs/p2-dialogs.service';
import { REQUEST_CONTROLLER } from '../../core/portal-services';
import { YELTReqResControllerService } from '../../core/vendor-servers/yelt-reqres.controller.service';
import { p2Session } from '../../core/state/storage-keys';
import { ScreenServers, openScreen, provideScreens } from '../testing/screen-fixture';
import { P2GenericFormComponent } from './p2-generic-form.component';

/**
 * Mandatory, so a form with this field needs a name before it can be sent; HANDED brings one along
 * for tests that are about something else.
 */
const NAME = { id: 'name', type: 'text', label: 'Name', mandatory: 'Y' };
/**
 * With a single option the field holds it without any choice by the user, which is why requests
 * below carry dept '1'. The key is a number here and a string once it is sent.
 */
const DEPARTMENT = { id: 'dept', type: 'select', label: 'Department', options: [{ key: 1, val: 'One' }] };
const HANDED = { state: { data: { name: 'Rama' } } };

const button = (id: string, action: string, more: object = {}) => ({ id, type: 'button', label: id, action, ...more });

/**
 * It fails anew for whoever subscribes, so a service with this answer stays lost however often it
 * is asked.
 */
const LOST = throwError(() => new TransportFailure('timeout'));

/** A service whose first answer is another. */
function afterLoss(values: object, first: Observable<unknown> = LOST): Observable<unknown> {
  // The defer runs at each subscription: the first pops the given answer, later ones find the
  // array empty and get the values. Such an answer is used up by one test and can not be shared
  // between cases.
  const answers = [first];
  return defer(() => answers.pop() ?? of({ resp: { status: 'S', data: [values] } }));
}

let servers: ScreenServers;

/**
 * The query is appended right after the id, so it has to begin with an ampersand. The form is
 * registered before the screen opens, because opening asks for it.
 */
function open(form: object, { path = '/ui', query = '', state = {} } = {}) {
  servers.answers['a.form'] = form;
  return openScreen(`${path}?id=a.form${query}`, state);
}

beforeEach(() => {
  // Both paths show the same component. The second puts the vendor service in the place of
  // REQUEST_CONTROLLER, so whatever injects that token below the route talks to the vendor
  // servers.
  servers = provideScreens([
    { path: 'ui', component: P2GenericFormComponent, data: { isNamedByQuery: true } },
    {
      path: 'yelt/ui',
      component: P2GenericFormComponent,
      providers: [{ provide: REQUEST_CONTROLLER, useExisting: YELTReqResControllerService }],
    },
  ]);
});

it('in the vendor portal lists come from the vendor servers, captchas from those of the receipt portal', async () => {
  const office = { id: 'office', type: 'select', options: { lov: { id: 'a.list', req: { dept: ':dept' } } } };
  const fields = [{ ...DEPARTMENT, dependOn: 'office' }, office, { id: 'captcha', type: 'captcha' }];
  await open({ fields }, { path: '/yelt/ui' });
  // The whole list is compared, so the order counts as well: the form, then its list, then the
  // captcha, which alone leaves the vendor path.
  expect(servers.sent.map(({ path }) => path)).toEqual([
    '/yelt-gws/api/ui/g/a.form',
    '/yelt-gws/api/json/a.list',
    '/PAVEX/v2/svc/api/captcha/gen/g',
  ]);
});

it.each([
  ['eform', 'a.save'],
  ['eform', 'gtw@a.save'],
  ['eform', JSON.stringify({ actionType: 'session', payLoad: '#dept#', routeName: 'b' })],
])('a link fills what the user sees, but a form of type %s does not run %s for it', async (type, onload) => {
  // The text goes through base64 and then through URI encoding, as base64 may hold plus signs and
  // slashes that a query would not carry unchanged. Bengali letters show that more than Latin text
  // survives the way.
  const query = `&onloadData=${encodeURIComponent(base64FromText('{"name":"সুনীল","hidden":"8"}'))}`;
  const fields = [NAME, { id: 'hidden', type: 'hidden' }, button('SEND', 'a.save')];
  const { element, press } = await open({ type, onload, fields }, { query });
  expect(element.querySelector('input')!.value).toBe('সুনীল');
  // The one request is that for the form itself. Had the onload action run, there would be a
  // second.
  expect(servers.sent).toHaveLength(1);
  await press('SEND');
  // The link had '8' for the hidden field, yet it is sent empty: a link reaches only fields that
  // are visible to the user.
  expect(servers.sentTo('a.save')).toEqual([expect.objectContaining({ name: 'সুনীল', hidden: '' })]);
});

it.each<[string, Observable<unknown>, filled: object, mandatory?: string]>([
  ['fills', of({ resp: { status: 'S', data: [{ name: 'Rama', fee: '250', dept: 1 }] } }), { fee: '250', dept: '1' }],
  ['alone could fill', LOST, { fee: '' }],
  // What the link had brought stands again.
  ['fills at the second try', afterLoss({ dept: 1 }), { fee: '1', dept: '1' }, 'Y'],
])(
  'beside a link a service %s what the user can not type, and hears nothing of the link',
  async (_, answer, filled, mandatory = 'N') => {
    servers.answers['a.start'] = answer;
    const query = `&onloadData=${encodeURIComponent(base64FromText('{"name":"Sunil","fee":"1"}'))}`;
    const fields = [NAME, { id: 'fee', type: 'text', readonly: 'Y', mandatory }, DEPARTMENT, button('SEND', 'a.save')];
    const { press } = await open({ type: 'parent', onload: 'a.start', fields }, { query });
    // The read-only fee goes to the service empty when it is optional and is left out when it is
    // mandatory. In neither case does the request hold the '1' or the name that the link brought.
    const unfilled = mandatory === 'N' ? { fee: '' } : {};
    expect(servers.sentTo('a.start')).toEqual([{ ...unfilled, dept: '1', SEND: '' }]);
    await press('SEND');
    // What is lost for good holds the entries back once.
    expect(servers.sentTo('a.save')).toHaveLength(answer === LOST ? 0 : 1);
    // With an answer that stays lost, the first press sends nothing and the second goes through
    // with an empty fee. Where the second try succeeds, one press is enough for both the asking
    // and the saving.
    if (answer === LOST) await press('SEND');
    expect(servers.sentTo('a.save')).toEqual([expect.objectContaining({ name: 'Sunil', ...filled })]);
  },
);

/**
 * Without data arguments the reply holds an empty list, which makes a blank answer under 'S' and a
 * bare refusal under 'F'.
 */
const numbered = (status: string, ...data: object[]) => of({ resp: { status, errDesc: 'Busy', data } });

// In the first three cases N1 comes only with the second answer, so it can reach the save only if
// the service is asked again. The fourth shows that a service which stays blank does not block the
// form for good, and the last that a number is taken even from a refusal.
it.each<[string, answer: Observable<unknown>, no: string]>([
  ['was lost', afterLoss({ no: 'N1' }), 'N1'],
  ['was refused', afterLoss({ no: 'N1' }, numbered('F')), 'N1'],
  ['was blank', afterLoss({ no: 'N1' }, numbered('S')), 'N1'],
  ['is always blank', numbered('S'), ''],
  ['comes with a refusal', numbered('F', { no: 'N1' }), 'N1'],
])('a form is not sent without the number that its service fills in: its answer %s', async (_, answer, no) => {
  servers.answers['a.start'] = answer;
  const fields = [{ id: 'no', type: 'hidden' }, button('SEND', 'a.save')];
  const { press } = await open({ type: 'parent', onload: 'a.start', fields });
  await press('SEND');
  expect(servers.sentTo('a.save')).toEqual([expect.objectContaining({ no })]);
});

it('a late answer leaves the code that was typed meanwhile, and the person to whom it belongs', async () => {
  const start = new Subject<unknown>();
  servers.answers['a.start'] = start;
  servers.answers['a.person'] = [{ person: 'B1' }];
  const code = { id: 'code', type: 'text', onChange: 'a.person', defaults: { minlength: 1 } };
  const fields = [code, { id: 'person', type: 'hidden' }, NAME, button('SEND', 'a.save')];
  const { type, press, settled } = await open({ type: 'parent', onload: 'a.start', fields });
  await type('code', 'B');
  await press('SEND');
  // The press is held, not dropped: a.start has not answered yet. The save further down comes from
  // this same press, without another one.
  expect(servers.sentTo('a.save')).toEqual([]);
  start.next({ resp: { status: 'S', data: [{ code: 'A', person: 'A1', name: 'Anil' }] } });
  start.complete();
  await settled();
  await vi.waitFor(() => expect(servers.sentTo('a.save')).toHaveLength(1));
  // The late answer had A and A1. The typed B stands, and with it B1, which a.person gave for it,
  // while the untouched name is still filled with Anil.
  expect(servers.sentTo('a.save')).toEqual([expect.objectContaining({ code: 'B', person: 'B1', name: 'Anil' })]);
});

it('another form goes on with what stood locked as it was handed over, and with nothing else that was seen', async () => {
  // Switching on puts b.form in the place of this form. Only the true side is given, as the test
  // never switches back.
  const group = { true: { action: 'ui@b.form' } };
  const toggle = { id: 'other', type: 'toggle', onClick: 'setToggleBtn', defaults: { 'group-data-toggle': group } };
  const hidden = { id: 'fixed', type: 'hidden' };
  servers.answers['b.form'] = { type: 'eform', fields: [hidden, button('SEND', 'a.save')] };
  // The user's entry locks its field.
  const locks = { 'non-editable': [{ field_id: 'checked', condition: '=', value: '2' }] };
  const fields = [
    ...['number', 'fixed'].map((id) => ({ id, type: 'text', disabled: 'Y' })),
    { id: 'pin', type: 'text', disabled: 'Y', defaults: { 'hash-type': 'sha512' } },
    { ...DEPARTMENT, disabled: 'Y' },
    { id: 'free', type: 'text', mandatory: 'N' },
    { id: 'checked', type: 'text', mandatory: 'N', validations: locks },
    toggle,
  ];
  // There is no such department any more, and the next form would send the secret as it is.
  const state = { data: { number: '7', fixed: '8', free: '9', checked: '1', pin: '4711', dept: '2' } };
  const { element, press, type } = await open({ type: 'eform', fields }, { state });
  // This meets the rule '= 2', so the field is now locked, but with an entry of the user and not
  // with the '1' that was handed over. It therefore has to be missing from the save.
  await type('checked', '2');
  element.querySelector<HTMLElement>('[role=switch]')!.click();
  await vi.waitFor(() => expect(element.querySelector('[name=free]')).toBeNull());
  await press('SEND');
  // The comparison is exact, so free, checked, pin and dept are shown to stay behind. The number
  // goes along although b.form has no field for it, and fixed fills the hidden field there.
  expect(servers.sentTo('a.save')).toEqual([{ number: '7', fixed: '8', SEND: '' }]);
});

it('what the screen before hands over fills all fields, and is sent along', async () => {
  const fields = [
    NAME,
    { id: 'hidden', type: 'hidden' },
    { id: 'free', type: 'text', mandatory: 'N' },
    { id: 'switched', type: 'toggle' },
    button('SEND', 'a.save'),
  ];
  // Values come in two layers, beside onloadParam and inside it. No field is named other, so its
  // turning up in the save shows that entries without a field are sent along too.
  const state = { data: { other: '1', onloadParam: { name: 'Rama', hidden: '2', free: '3', switched: 'Y' } } };
  const { press } = await open({ type: 'eform', fields }, { state });
  await press('SEND');
  expect(servers.sentTo('a.save')).toEqual([
    expect.objectContaining({ name: 'Rama', hidden: '2', free: '3', switched: 'Y', other: '1' }),
  ]);
});

// The hidden field decides about more than itself. With it, the form sends no '7' and also zone,
// which has no field in either case; without it, both stay out and only what the form asks for is
// sent.
it.each([
  ['for all of it', [{ id: 'no', type: 'hidden' }], { no: '7', zone: 'N' }],
  ['for a part', [], {}],
])('what was saved before goes on with a form that has room %s', async (_, hidden, more) => {
  // The date is there under 'day-5', the id joined with the field's seq, while 'day' is empty. The
  // request has the empty 'day' and must not show the other key.
  const saved = { name: 'Sen', no: '7', zone: 'N', day: '', 'day-5': '2025-05-01T00:00:00.000Z' };
  const fields = [NAME, { id: 'day', type: 'date', seq: 5 }, ...hidden, button('FIND', 'a.find')];
  // The saved entries are handed over as JSON text and not as an object, in the same shape that a
  // save leaves in the navigation state further down.
  const state = { data: { onloadParamForService: JSON.stringify(saved), routeLabel: '' } };
  const { press } = await open({ type: 'search', fields }, { state });
  await press('FIND');
  const asked = { name: 'Sen', day: '', FIND: '', genericFlagForMobileApp: 'Y' };
  expect(servers.sentTo('a.find')).toEqual([{ ...asked, ...more }]);
});

// A second option is added so that the department is not chosen by itself; '1' can then come only
// from the service. The value beside belongs to no field and is sent all the same.
it('a parent form is filled by its service, lists included', async () => {
  servers.answers['a.start'] = [{ dept: 1, name: 'Rama', beside: '5' }];
  const fields = [
    { ...DEPARTMENT, options: [...DEPARTMENT.options, { key: 2, val: 'Two' }] },
    NAME,
    button('SEND', 'a.save'),
  ];
  const { press } = await open({ type: 'parent', onload: 'a.start', fields });
  await press('SEND');
  expect(servers.sentTo('a.save')).toEqual([
    expect.objectContaining({ dept: '1', name: 'Rama', beside: '5', child: [] }),
  ]);
});

it('a save without a review leads on with the entries, but for secrets', async () => {
  servers.answers['a.save'] = { msg: 'Saved', redirectUrl: '/next' };
  const fields = [NAME, { id: 'pin', type: 'password', defaults: { value: '12' } }, { id: 'rows', type: 'src_screen' }];
  const { press, router } = await open({ type: 'eform', fields: [...fields, button('SEND', 'a.save')] }, HANDED);
  await press('SEND');
  expect(TestBed.inject(P2DialogsService).conFirmForm).not.toHaveBeenCalled();
  expect(router.url).toBe('/next');
  const { data } = TestBed.inject(Location).getState() as { data: { onloadParamForService: string } };
  expect(JSON.parse(data.onloadParamForService)).toMatchObject({ name: 'Rama' });
  // The raw text is searched, not the parsed object, so the secret would be found under whatever
  // key it had. This needs a value that occurs nowhere else in the entries.
  expect(data.onloadParamForService).not.toContain('12');
});

it('an entry that can not be encrypted is named, and nothing is sent', async () => {
  const account = { id: 'account', type: 'text', label: 'Account', defaults: { 'hash-type': 'RSA' } };
  const { press, type } = await open({ type: 'eform', fields: [account, button('SEND', 'a.save')] });
  // The spy is set before the press, because the toast is what tells that the attempt has ended.
  // Only after it does the empty list of saves prove anything.
  const told = vi.spyOn(TestBed.inject(P2DialogsService), 'showToast');
  await type('account', '১২৩');
  await press('SEND');
  await vi.waitFor(() => expect(told).toHaveBeenCalledWith('Account: NOT_ENCRYPTED'));
  expect(servers.sentTo('a.save')).toEqual([]);
});

it.each([
  ['goes on with it', '250', [{ quantity: '5', amount: '250' }]],
  ['ends where that locks its button', '0', []],
])('a save waits for what follows from the last entry, and %s', async (_, price, saved) => {
  // As long as this Subject is silent, the price is under way and the press has to wait for it.
  const amount = new Subject<unknown>();
  servers.answers['a.price'] = amount;
  const quantity = { id: 'quantity', type: 'text', onChange: 'a.price' };
  // An amount of '0' locks the button after it was pressed. The waiting press must look at the
  // lock again: '250' leads to one save, '0' to none.
  const validations = { 'non-editable': [{ field_id: 'SEND', condition: '=', value: '0' }] };
  const fields = [quantity, { id: 'amount', type: 'text', validations }, button('SEND', 'a.save')];
  const { type, press, settled } = await open({ type: 'eform', fields });
  await type('quantity', '5');
  await press('SEND');
  expect(servers.sentTo('a.save')).toEqual([]);

  amount.next({ resp: { status: 'S', data: [{ amount: price }] } });
  amount.complete();
  await settled();
  // One more turn of the event loop gives an unwanted save the time to show up. In the case
  // without a save there is nothing else to wait for.
  await new Promise((resolve) => setTimeout(resolve));
  expect(servers.sentTo('a.save')).toMatchObject(saved);
});

it('a press that leaves the focus in a field has its service asked first', async () => {
  servers.answers['a.price'] = [{ amount: '250' }];
  const quantity = { id: 'quantity', type: 'number', onChange: 'a.price' };
  const fields = [quantity, { id: 'amount', type: 'text' }, button('SEND', 'a.save')];
  const { typeInto, press } = await open({ type: 'eform', fields });
  // Nothing comes between the typing and the press, so the service has not been asked by leaving
  // the field. The 250 in the save shows that it was asked before the form went out.
  await typeInto('quantity', '5');
  await press('SEND');
  await vi.waitFor(() => expect(servers.sentTo('a.save')).toMatchObject([{ quantity: '5', amount: '250' }]));
});

it('a rule opens a button that was sent locked, and locks another', async () => {
  const locks = (field_id: string, value: string) => ({ field_id, condition: '=', value });
  // Both rules hang on the same entry. While it is empty the first locks SEND, and 'Yes' ends that
  // and meets the second, which locks ASK.
  const validations = { 'non-editable': [locks('SEND', ''), locks('ASK', 'Yes')] };
  const fields = [
    { id: 'agreed', type: 'text', validations },
    button('SEND', 'a.save', { readonly: 'Y' }),
    button('ASK', 'a.ask'),
  ];
  const { element, type } = await open({ type: 'eform', fields });
  const off = () =>
    [...element.querySelectorAll<HTMLButtonElement>('[matButton=filled]')].map(({ disabled }) => disabled);
  expect(off()).toEqual([true, false]);
  await type('agreed', 'Yes');
  // SEND is open now although it was sent with readonly 'Y': the rule has the last word over the
  // flag. The two values stand in the order of the buttons on the page.
  expect(off()).toEqual([false, true]);
});

it('RESET waits for no service, and what that says of the emptied values is not heard', async () => {
  vi.spyOn(TestBed.inject(P2DialogsService), 'confirm').mockResolvedValue(true);
  const price = new Subject<unknown>();
  servers.answers['a.price'] = price;
  const quantity = { id: 'quantity', type: 'text', onChange: 'a.price' };
  const fields = [quantity, { id: 'amount', type: 'text' }, button('btnReset', '')];
  const { element, type, settled } = await open({ type: 'eform', fields });
  await type('quantity', '5');
  // The request has to be running before RESET, or the test would not show what becomes of its
  // answer.
  await vi.waitFor(() => expect(price.observed).toBe(true));
  element.querySelector<HTMLElement>('[title="Reset all fields"]')!.click();
  const valueOf = (name: string) => element.querySelector<HTMLInputElement>(`[name=${name}]`)!.value;
  await vi.waitFor(() => expect(valueOf('quantity')).toBe(''));
  // The answer belongs to the quantity 5, which is gone by now. Whether the screen still listens
  // or not, the amount must stay empty.
  price.next({ resp: { status: 'S', data: [{ amount: '250' }] } });
  await settled();
  expect(valueOf('amount')).toBe('');
});

// Both code fields draw an entry named mob, and they share one number. After a code was asked for,
// a change in either entry has to show in the other and to end the codes that went to the old
// number.
it('two codes go to the number that both entries show, and are over with it', async () => {
  servers.answers['p'] = { clientId: 'C1' };
  const codes = ['otp', 'temp_pswd'].map((type) => ({ id: type, type, label: type }));
  const { element, press } = await open({ type: 'eform', fields: codes });
  const entries = [...element.querySelectorAll<HTMLInputElement>('[name=mob]')];
  const numbers = () => entries.map(({ value }) => value);
  const type = (at: number, number: string) => {
    // Setting the value in script fires no event, so focus, input and blur are sent by hand, in
    // the order in which a user would cause them.
    entries[at]!.dispatchEvent(new Event('focus'));
    entries[at]!.value = number;
    for (const event of ['input', 'blur']) entries[at]!.dispatchEvent(new Event(event));
  };
  type(0, '9000000001');
  expect(numbers()).toEqual(['9000000001', '9000000001']);
  await press('Generate OTP');
  expect(p2Session.get('o_data_3')).toBe('9000000001');
  type(1, '9000000002');
  // The new number was typed into the second entry and stands in both. The two session entries are
  // empty again, the one that held the old number included.
  expect([...numbers(), p2Session.get('o_data_1'), p2Session.get('o_data_3')]).toEqual([
    '9000000002',
    '9000000002',
    '',
    '',
  ]);
});

it('RESET leaves the mobile number with what its service brings', async () => {
  vi.spyOn(TestBed.inject(P2DialogsService), 'confirm').mockResolvedValue(true);
  servers.answers['a.user'] = [{ name: 'Rama', userId: '7' }];
  const entries = [{ id: 'mob', type: 'tel', onChange: 'a.user' }, NAME, { id: 'note', type: 'text' }];
  const fields = [...entries, { id: 'userId', type: 'hidden' }, button('SEND', 'a.save'), button('btnReset', '')];
  const { element, type, press, settled } = await open({ type: 'eform', fields });
  const valueOf = (name: string) => element.querySelector<HTMLInputElement>(`[name=${name}]`)!.value;
  await type('mob', '9000000001');
  await type('note', 'Urgent');
  await vi.waitFor(() => expect(valueOf('name')).toBe('Rama'));
  element.querySelector<HTMLElement>('[title="Reset all fields"]')!.click();
  // The emptied note is the sign that RESET has run. The name can not serve for that, as it reads
  // Rama before and after.
  await vi.waitFor(() => expect(valueOf('note')).toBe(''));
  await settled();
  await press('SEND');
  // The note is gone, yet the name and the hidden userId are there: they belong to the mobile
  // number, which RESET leaves alone.
  await vi.waitFor(() => expect(servers.sentTo('a.save')).toMatchObject([{ name: 'Rama', userId: '7', note: '' }]));
});

it('RESET empties a choice that its flag does not lock, and keeps a text that it does', async () => {
  vi.spyOn(TestBed.inject(P2DialogsService), 'confirm').mockResolvedValue(true);
  const choices = { 'group-data-radio': [{ key: 'a', label: 'A' }] };
  // Both fields carry readonly 'Y', but it locks only the text. The radio can still be clicked, so
  // RESET treats it as an entry of the user, while Howrah stays because nobody could type it
  // again.
  const way = { id: 'way', type: 'radio', readonly: 'Y', defaults: choices };
  const office = { id: 'office', type: 'text', readonly: 'Y', mandatory: 'Y', defaults: { value: 'Howrah' } };
  const fields = [way, office, button('SEND', 'a.save'), button('btnReset', '')];
  const { element, press, settled } = await open({ type: 'eform', fields });
  element.querySelector<HTMLElement>('input[type=radio]')!.click();
  element.querySelector<HTMLElement>('[title="Reset all fields"]')!.click();
  await settled();
  await press('SEND');
  await vi.waitFor(() => expect(servers.sentTo('a.save')).toMatchObject([{ way: '', office: 'Howrah' }]));
});

// The refusal locks SEND, and the user needs a way out of it. RESET has to lift the lock even
// though no value is left for it to empty.
it('RESET ends a refusal that has left nothing to empty', async () => {
  const number = { id: 'grn', type: 'text', label: 'GRN', onChange: 'a.check' };
  servers.answers['a.check'] = of({ resp: { status: 'F', errDesc: 'Cancelled' } });
  const { element, type, settled } = await open({ fields: [number, button('SEND', 'a.save'), button('btnReset', '')] });
  const send = [...element.querySelectorAll('button')].find(({ textContent }) => textContent!.trim() === 'SEND')!;
  await type('grn', '1');
  // The lock must be there first. Without this wait, the check at the end could pass before the
  // refusal had come.
  await vi.waitFor(() => expect(send.disabled).toBe(true));
  element.querySelector<HTMLElement>('[title="Reset all fields"]')!.click();
  await settled();
  await vi.waitFor(() => expect(send.disabled).toBe(false));
});

// The article belongs to a record inside the accordion, not to a field of the form itself. RESET
// has to look into the records both to tell whether there is anything to empty and to empty it.
it('RESET empties the records of a form whose own fields are empty', async () => {
  const confirm = vi.spyOn(TestBed.inject(P2DialogsService), 'confirm').mockResolvedValue(true);
  servers.answers['b.item'] = { fields: [{ id: 'article', type: 'text' }] };
  const items = { expansionPanelSettings: [{ childFormId: 'b.item' }] };
  const fields = [NAME, { id: 'items', type: 'accordion-fixed-len', defaults: items }, button('btnReset', '')];
  const { element, type, settled } = await open({ type: 'parent', fields });
  const reset = async () => {
    element.querySelector<HTMLElement>('[title="Reset all fields"]')!.click();
    await settled();
  };
  await reset();
  expect(confirm).not.toHaveBeenCalled();
  await type('article', 'Chairs');
  await reset();
  await vi.waitFor(() => expect(element.querySelector<HTMLInputElement>('[name=article]')!.value).toBe(''));
  // The spy counts from the start of the test, so once in all means that the first RESET, with
  // nothing filled in, asked no question.
  expect(confirm).toHaveBeenCalledOnce();
});

it('a further record takes over what a service says of the first, and the form is not sent while it comes', async () => {
  const order = new Subject<unknown>();
  servers.answers['a.order'] = order;
  const item = { fields: [{ id: 'code', type: 'text', onChange: 'a.order' }, { id: 'order', type: 'text' }, NAME] };
  servers.answers['b.item'] = item;
  // The order is named among immutableFields, which is what a further record takes over from the
  // first.
  const items = { expansionPanelSettings: [{ childFormId: 'b.item', immutableFields: ['order'] }] };
  const fields = [{ id: 'items', type: 'accordion-fixed-len', defaults: items }, button('SEND', 'a.save')];
  const { element, type, press, settled } = await open({ type: 'parent', fields });
  await type('name', 'Rama');
  await type('code', '5');
  const record = new Subject<unknown>();
  // The first record has its form already. From here on the same id answers with a Subject, so the
  // added record stays under way until the test lets it come.
  servers.answers['b.item'] = record;
  element.querySelector<HTMLElement>('[aria-label=Add]')!.click();
  // Lost answers are asked for once more.
  order.error('Gone');
  servers.answers['a.order'] = [{ order: 'O-1' }];
  await vi.waitFor(() => expect(record.observed).toBe(true));
  // Pressed while the further record is still loading. No review may open, neither now nor after
  // the record has arrived.
  await press('SEND');
  record.next({ resp: { status: 'S', data: item } });
  record.complete();
  await settled();
  const orders = [...element.querySelectorAll<HTMLInputElement>('[name=order]')].map(({ value }) => value);
  // The service was asked for the first record only, and its answer came while the second was
  // being made. Both must show O-1 all the same.
  expect(orders).toEqual(['O-1', 'O-1']);
  expect(TestBed.inject(P2DialogsService).conFirmForm).not.toHaveBeenCalled();
});

it('another form takes over what a service says of the one before', async () => {
  const price = new Subject<unknown>();
  servers.answers['a.price'] = price;
  const priced = [
    { id: 'quantity', type: 'number', onChange: 'a.price' },
    { id: 'amount', type: 'text' },
  ];
  const group = { true: { action: 'ui@b.form' }, false: { action: 'ui@a.form' } };
  const other = { id: 'other', type: 'toggle', onClick: 'setToggleBtn', defaults: { 'group-data-toggle': group } };
  servers.answers['b.form'] = { type: 'eform', fields: [...priced, { id: 'new', type: 'text' }] };
  const { element, typeInto } = await open({ type: 'eform', fields: [...priced, other] });
  await typeInto('quantity', '5');
  element.querySelector<HTMLElement>('[role=switch]')!.click();
  // The request is waited for because it may not have started when the switch is clicked; an
  // emission before anyone listens would be lost.
  await vi.waitUntil(() => price.observed);
  price.next({ resp: { status: 'S', data: [{ amount: '250' }] } });
  price.complete();
  // Only b.form has a field named new, so its presence proves the change. The amount read next is
  // then that of the new form, not of the old one.
  await vi.waitFor(() => expect(element.querySelector('[name=new]')).toBeTruthy());
  expect(element.querySelector<HTMLInputElement>('[name=amount]')!.value).toBe('250');
});

// The press waits for the price while another form is on its way. Whichever of the two comes
// first, the press must not be carried out on the new form, which has a SEND button of its own.
it.each(['before', 'after'])('a press that waits ends with its form, if the next comes %s the answer', async (when) => {
  const [price, next] = [new Subject<unknown>(), new Subject<unknown>()];
  servers.answers['a.price'] = price;
  servers.answers['b.form'] = next;
  const group = { true: { action: 'ui@b.form' }, false: { action: 'ui@a.form' } };
  const other = { id: 'other', type: 'toggle', onClick: 'setToggleBtn', defaults: { 'group-data-toggle': group } };
  const fields = [{ id: 'quantity', type: 'text', onChange: 'a.price' }, other, button('SEND', 'a.save')];
  const { element, type, press } = await open({ type: 'eform', fields });
  await type('quantity', '5');
  await press('SEND');
  element.querySelector<HTMLElement>('[role=switch]')!.click();
  const data = { type: 'eform', fields: [{ id: 'new', type: 'text' }, button('SEND', 'b.save')] };
  for (const answer of when === 'before' ? [next, price] : [price, next]) {
    answer.next({ resp: { status: 'S', data: answer === next ? data : [] } });
    answer.complete();
    // A turn of the event loop lies between the answers, so the first is worked through before the
    // second comes. Without it the two orders would hardly differ.
    await new Promise((resolve) => setTimeout(resolve));
  }
  await vi.waitFor(() => expect(element.querySelector('[name=new]')).toBeTruthy());
  expect(TestBed.inject(P2DialogsService).conFirmForm).not.toHaveBeenCalled();
  // A fresh press works as usual, so the old one has left nothing behind that blocks the new form.
  // One save also shows that the old press was not added to it.
  await press('SEND');
  await vi.waitFor(() => expect(servers.sentTo('b.save')).toHaveLength(1));
});

/**
 * The part up to the colon is not shown to the user: the hint is expected to read 'Offices have
 * moved'.
 */
const REFUSAL = { status: 'F', data: [], errDesc: 'E1:Offices have moved' };

it.each([
  ['without data', { status: 'S' }, '', 'No Data Found'],
  ['with a refusal', REFUSAL, '', 'Offices have moved'],
  ['with a refusal, by a form with a hint', REFUSAL, 'No offices', 'No offices'],
])('a list that is answered %s says why it is empty, and holds nothing back', async (_, resp, noOptionErr, told) => {
  // The whole reply is given here, status included, since these cases are about replies that bring
  // no list.
  servers.answers['a.list'] = of({ resp });
  const options = { lov: { id: 'a.list', req: { dept: ':dept' } } };
  const office = { id: 'office', type: 'select', options, defaults: { noOptionErr } };
  const fields = [{ ...DEPARTMENT, dependOn: 'office' }, office, button('SEND', 'a.save')];
  const { element, press } = await open({ type: 'eform', fields });
  // The words come from the form's own hint if it has one, else from the refusal, else from a
  // fixed text.
  expect(element.querySelector('mat-hint')!.textContent.trim()).toBe(told);
  await press('SEND');
  expect(servers.sentTo('a.save')).toHaveLength(1);
});

it('a switch puts another form in place, and what both ask for stays, emptied or not', async () => {
  const group = { true: { action: 'ui@b.form' }, false: { action: 'ui@a.form' } };
  const toggle = { id: 'other', type: 'toggle', label: 'Other', onClick: 'setToggleBtn' };
  const note = { id: 'note', type: 'text', mandatory: 'N' };
  servers.answers['b.form'] = {
    type: 'eform',
    fields: [NAME, note, { id: 'new', type: 'text', label: '' }, button('SEND', 'a.save')],
  };
  const fields = [NAME, note, DEPARTMENT, { ...toggle, defaults: { 'group-data-toggle': group } }];
  // The first form has no field named new, so 'Handed' waits in the state until b.form asks for
  // it.
  const state = { data: { name: 'Rama', note: 'Old', new: 'Handed' } };
  const { element, press, type } = await open({ type: 'eform', fields }, { state });
  // The emptied note must stay empty after the switch. Were it treated as missing, the 'Old' that
  // was handed over would come back.
  await type('note', '');
  element.querySelector<HTMLElement>('[role=switch]')!.click();
  await vi.waitFor(() => expect(element.querySelector('[name=new]')).toBeTruthy());
  await press('SEND');
  // The comparison is exact: dept is left out, as b.form does not ask for it.
  expect(servers.sentTo('a.save')).toEqual([{ name: 'Rama', note: '', new: 'Handed', SEND: '' }]);
});

// The rows cover four ways to leave a form. In the first, the empty name in req is filled with the
// user's entry; in the second, '#dept#' stands for the value of that field and is sent to the
// session service before the screen changes; the last leads to a path and to no form.
it.each<[action: string, url: string, state: unknown]>([
  [
    JSON.stringify({ route: { id: 'b.form', req: { name: '' }, routeLabel: 'B' } }),
    '/ui?id=b.form',
    { data: { onloadParam: { name: 'Rama' }, routeLabel: 'B' } },
  ],
  [JSON.stringify({ actionType: 'session', payLoad: '#dept#', routeName: 'b.form' }), '/ui?id=b.form', {}],
  ['ui@b.form', '/ui/upsert?id=b.form', { header: 'B', edit_button_flag: true }],
  ['route@/pavex', '/pavex', {}],
])('the action %s leads to %s', async (action, url, state) => {
  servers.answers['b.form'] = { header: 'B', fields: [NAME] };
  const { press, router } = await open({ type: 'eform', fields: [DEPARTMENT, NAME, button('GO', action)] }, HANDED);
  await press('GO');
  expect(router.url).toBe(url);
  // Only the named parts are compared, so an empty object accepts any state that is there.
  expect(TestBed.inject(Location).getState()).toMatchObject(state as object);
  if (action.includes('session')) expect(servers.sentTo('info/in')).toEqual([{ adminDeptCode: '1' }]);
});

// IntersectionObserver is replaced by a stub. It has to be a normal function, because an arrow
// function can not be called with new, and the object it returns becomes the result of new.
it('a parent search shows what it found, once there is a form for it', async () => {
  vi.stubGlobal(
    'IntersectionObserver',
    vi.fn(function () {
      return { observe: vi.fn(), unobserve: vi.fn(), disconnect: vi.fn() };
    }),
  );
  servers.answers['a.find'] = [{ name: '0030' }];
  servers.answers['b.row'] = { fields: [NAME] };
  const rows = { id: 'rows', type: 'child-form', defaults: { expansionPanelSettings: [{ childFormId: 'b.row' }] } };
  const fields = [DEPARTMENT, rows, button('FIND', 'a.find')];
  const { element, press } = await open({ type: 'parent-search', fields });
  await press('FIND');
  // The found rows need the fields of b.row to be shown, so that form is asked for, and just once.
  expect(servers.sentTo('b.row')).toEqual([{ id: 'b.row' }]);
  await vi.waitFor(() => expect(element.querySelector('tbody')?.textContent).toContain('0030'));

  servers.answers['a.find'] = [];
  // A search that finds nothing must take the earlier rows away, or the user would read them as
  // the new result.
  await press('FIND');
  expect(element.querySelector('tbody')).toBeNull();
});
