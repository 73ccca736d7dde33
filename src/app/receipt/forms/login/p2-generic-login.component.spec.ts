import { TestBed } from '@angular/core/testing';
import { throwError } from 'rxjs';
import { P2DialogsService } from '../../core/dialogs/p2-dialogs.service';
import { P2ConfigService } from '../../core/state/p2-config.service';
import { p2Session } from '../../core/state/storage-keys';
import { ScreenServers, openScreen, provideScreens } from '../testing/screen-fixture';
import { P2GenericLoginComponent } from './p2-generic-login.component';

const TOKENS = 'oauth2/api/auth/token/admin';
const USER = { firstName: 'Anil', roleAbbr: 'DPTU' };
const TOKEN = { client_id: 'C', access_token: 'T', extras: { users: [USER] } };

const NAME = { id: 'uId', type: 'text', label: 'User', mandatory: 'Y' };
/**
 * A redirectType other than 'route' makes `readLoginAction` say that the button signs in; uiName
 * is opened once token and menu have come. As it names no uInfo, an empty text goes with a code.
 */
const SUBMIT = { id: 'go', type: 'button', label: 'Go', action: '{"redirectType":"gtw","uiName":"p2-dashboard"}' };
/**
 * The form has no field 'mob' beside it, but its type alone tells `asksMobile` that a number is
 * wanted.
 */
const CODE = { id: 'code', type: 'temp_pswd', label: 'Number' };
/**
 * The preset is B, though the tests open a.form first. The form on show decides: there A is
 * checked and sent.
 */
const WAY = {
  id: 'way',
  type: 'radio',
  mandatory: 'Y',
  onClick: 'setRadioBtn',
  defaults: {
    value: 'B',
    'group-data-radio': ['A', 'B'].map((key) => ({ key, label: key, action: `ui@${key.toLowerCase()}.form` })),
  },
};
const hidden = (id: string, value: string) => ({ id, type: 'hidden', defaults: { value } });
const secret = (id: string, hash?: string) => ({ id, type: 'password', defaults: { 'hash-type': hash, value: 'abc' } });

let servers: ScreenServers;

/**
 * `more` is spread last, so a test can replace the type 'login'.
 */
function open(fields: object[], more: object = {}) {
  servers.answers['a.form'] = { type: 'login', fields, ...more };
  return openScreen('/ui/login?data=a.form');
}

beforeEach(() => {
  localStorage.clear();
  servers = provideScreens([{ path: 'ui/login', component: P2GenericLoginComponent }]);
  Object.assign(servers.answers, { admin: TOKEN, 'pvx.public.menu': [] });
});

/**
 * Six options make a long list: the choice is sent as the whole option with key and val, where the
 * short list of offices below sends the key 'a'.
 */
const DEPARTMENTS = ['1', '2', '3', '4', '5', '6'].map((key) => ({ key, val: `Department ${key}` }));

// In the second case the hidden typeId '20' makes it a sign-in by code: `bodyOf` then takes number
// and key from the session and drops the field md5. The first case has the same session entries,
// and none of them gets into its body.
it.each([
  [
    'secrets as digests, the choice of a long list whole',
    [secret('md5', 'md5'), secret('open'), { id: 'd', type: 'select', options: DEPARTMENTS, defaults: { value: '6' } }],
    { md5: '900150983cd24fb0d6963f7d28e17f72', open: 'abc', d: DEPARTMENTS[5], go: '' },
  ],
  [
    'with a code nothing of the form',
    [hidden('typeId', '20'), secret('md5', 'md5')],
    { uId: '9000000001', key: 'digest', typeId: '20', uInfo: '' },
  ],
])('sends %s', async (_, fields, body) => {
  p2Session.set('o_data_3', '9000000001');
  p2Session.set('o_data_5', 'digest');
  const { press, router } = await open([...fields, SUBMIT]);
  await press('GO');
  await vi.waitFor(() => expect(router.url).toBe('/p2-dashboard'));
  expect(servers.sentTo(TOKENS)).toEqual([body]);
  expect(servers.sentTo('pvx.public.menu')).toEqual([{ roleAbbr: 'DPTU' }]);
});

it('a button that only leads on needs no entries', async () => {
  // With 'route', a uiName and no serviceName, `submit` opens the screen before it looks at the
  // entries. So NAME may stay empty though it is mandatory.
  const action = '{"redirectType":"route","uiName":"p2-register"}';
  const { press, router } = await open([NAME, { ...SUBMIT, action }]);
  await press('GO');
  expect(router.url).toBe('/p2-register');
  expect(servers.sentTo(TOKENS)).toEqual([]);
});

// The flag is looked at first, so 'false' brings the form even to MIS. A signed-in MFIN goes to
// the dashboard whatever the type of the form. Other roles are signed out by a form of type
// 'login' alone; an 'eform' opens beside their session.
it.each([
  ['true', 'DPTU', 'login', '/ui/login?data=pvx.department.login', 1],
  ['true', 'DPTU', 'eform', '/ui/login?data=a.form', 0],
  ['true', 'MFIN', 'eform', '/p2-dashboard', 0],
  ['false', 'MIS', 'login', '/ui/login?data=a.form', 0],
])('loginInFlag "%s", role %s and a form of type %s lead to %s', async (flag, role, type, url, signOuts) => {
  p2Session.set('loginInFlag', flag);
  p2Session.set('o_data_8', role);
  const { router } = await open([NAME], { type });
  await vi.waitFor(() => expect(router.url).toBe(url));
  expect(servers.sentTo('auth/logout')).toHaveLength(signOuts);
});

// The token has come by then, but `takeMenu` fails: it renews captcha and code and lets the
// failure through to `submit`, which shows it as a toast and opens nothing.
it('without its menu a sign-in leads nowhere, and can be tried again', async () => {
  servers.answers['pvx.public.menu'] = throwError(() => 'Gone');
  const toast = vi.spyOn(TestBed.inject(P2DialogsService), 'showToast');
  const { press, router } = await open([SUBMIT]);
  await press('GO');
  await vi.waitFor(() => expect(toast).toHaveBeenCalled());
  expect(router.url).toBe('/ui/login?data=a.form');

  servers.answers['pvx.public.menu'] = [];
  await press('GO');
  await vi.waitFor(() => expect(router.url).toBe('/p2-dashboard'));
  expect(TestBed.inject(P2ConfigService).currentRole()).toBe('DPTU');
});

it('a reset at once empties what the user has typed, but neither the number nor what makes the form', async () => {
  const fields = [WAY, hidden('typeId', '7'), NAME, { id: 'mob', type: 'tel', label: 'Number' }, SUBMIT];
  const reset = { id: 'btnReset', type: 'button', label: 'Reset' };
  const { press, type } = await open([...fields, reset]);
  await type('mob', '9000000001');
  await type('uId', 'D1');
  await press('RESET');
  // RESET has emptied this mandatory field, and GO would be held back without a new entry. The
  // number needs none.
  await type('uId', 'D2');
  await press('GO');
  // Buttons are fields too and go along as empty texts.
  expect(servers.sentTo(TOKENS)).toEqual([
    { way: 'A', typeId: '7', uId: 'D2', mob: '9000000001', go: '', btnReset: '' },
  ]);
});

it.each([
  [{}, '260'],
  [{ defaults: { otpType: '250' } }, '250'],
])('a temporary password with %j is of type %s and goes to a number that then stays', async (more, typeId) => {
  servers.answers['otp'] = { clientId: 'O' };
  const { element, press, type } = await open([{ ...CODE, ...more }, SUBMIT]);
  // The number's field is drawn by the code's field and bears its label.
  expect(element.querySelector('mat-label')!.textContent).toBe('Number');
  await type('mob', '9000000001');
  await press('Generate Temporary Password');
  expect(servers.sentTo('api/otp/gen')).toEqual([{ mob: '9000000001', typeId }]);

  const buttons = () =>
    [...element.querySelectorAll('app-button-bar button')].map((button) => button.textContent!.trim());
  expect(buttons()).toEqual(['GO']);
  // The code belongs to the number it was made for. Another number brings the error and the button
  // for a new code; with the first number back, GO returns.
  await type('mob', '9000000002');
  expect(element.querySelector('mat-error')!.textContent).toBe('Mobile number not matched');
  expect(buttons()).toEqual(['Generate Temporary Password']);
  await type('mob', '9000000001');
  expect(buttons()).toEqual(['GO']);
});

it('a switch shows the form that came, and a number waits there for the way back', async () => {
  const group = { true: { action: 'ui@b.form' }, false: { action: 'ui@a.form' } };
  const byCode = { id: 'byCode', type: 'toggle', onClick: 'setToggleBtn', defaults: { 'group-data-toggle': group } };
  const mobile = { id: 'mob', type: 'tel', label: 'Number', mandatory: 'Y' };
  servers.answers['b.form'] = { type: 'login', fields: [byCode, mobile, SUBMIT] };
  // A refreshBtn is not drawn on a sign-in form, yet its empty value is sent.
  const { element, press, type, settled } = await open([byCode, { id: 'again', type: 'refreshBtn' }, SUBMIT]);
  expect(element.querySelector('[aria-label=Refresh]')).toBeNull();
  const turn = async () => {
    element.querySelector<HTMLElement>('[role=switch]')!.click();
    await settled();
  };
  const number = () => element.querySelector<HTMLInputElement>('[name=mob]')?.value;

  // The first turn leads to b.form, where the number is typed, the second back to a.form, which
  // has no place for it. `LoginOpening` holds it meanwhile and fills it in on the third. After the
  // fourth, the body has no number, since a.form doesn't ask for one.
  await turn();
  await type('mob', '9000000001');
  await turn();
  expect(number()).toBeUndefined();
  await turn();
  expect(number()).toBe('9000000001');
  await turn();
  await press('GO');
  expect(servers.sentTo(TOKENS)).toEqual([{ byCode: false, again: '', go: '' }]);
});

it('of two forms the one that was chosen shows its own choice, and knows no entries of the other', async () => {
  const { element, press, settled } = await open([WAY, secret('pswd'), SUBMIT]);
  // Here pswd is a text, in a.form a password. `keptValues` compares the types, so 'abc' stays
  // behind and can't appear as open text.
  servers.answers['b.form'] = { type: 'login', fields: [WAY, { ...NAME, id: 'pswd', mandatory: 'N' }, SUBMIT] };
  const chosen = () => element.querySelector<HTMLInputElement>('input[type=radio]:checked')!.value;
  expect(chosen()).toBe('A');
  element.querySelector<HTMLInputElement>('input[value=B]')!.click();
  await settled();
  expect(chosen()).toBe('B');
  await press('GO');
  expect(servers.sentTo(TOKENS)).toEqual([{ way: 'B', pswd: '', go: '' }]);
});

type Screen = Awaited<ReturnType<typeof open>>;

/**
 * The two fields need each other: mob names the list to ask for again when it changes, and the
 * list's request takes the number through ':mob'.
 */
const MOBILE = { id: 'mob', type: 'tel', label: 'Number', mandatory: 'Y', dependOn: 'office' };
const OFFICE = {
  id: 'office',
  type: 'select',
  mandatory: 'Y',
  options: { lov: { id: 'offices', req: { of: ':mob' } } },
};
const RESET = { id: 'btnReset', type: 'button', label: 'Reset' };
const choose = async ({ element, settled }: Screen, way: string) => {
  element.querySelector<HTMLInputElement>(`input[value=${way}]`)!.click();
  await settled();
};

it.each<[string, more: object, act: (screen: Screen) => unknown]>([
  ['is preset', { defaults: { value: '9000000001' } }, () => undefined],
  ['is the only option', { type: 'select', options: [{ key: '9000000001', val: 'One' }] }, () => undefined],
  ['stays after a reset', {}, async ({ type, press }) => (await type('mob', '9000000001'), press('RESET'))],
  [
    'is still there on the way back from another form',
    {},
    async (screen) => {
      await screen.type('mob', '9000000001');
      await choose(screen, 'B');
      await choose(screen, 'A');
    },
  ],
  [
    'is filled in by a password manager',
    {},
    async ({ element, settled }) => {
      const input = element.querySelector<HTMLInputElement>('[name=mob]')!;
      input.value = '9000000001';
      // No key is pressed and nothing gets the focus: these two events are what the form has to go
      // by.
      for (const event of ['input', 'change']) input.dispatchEvent(new Event(event));
      await settled();
    },
  ],
])('a list has its options where what it follows %s', async (_, more, act) => {
  // No test chooses an office. The only option is taken by itself, and as the field is mandatory,
  // GO gets through only when the list has come.
  servers.answers['offices'] = [{ key: 'a', val: 'Office A' }];
  servers.answers['b.form'] = { type: 'login', fields: [WAY, SUBMIT] };
  const screen = await open([WAY, { ...MOBILE, ...more }, OFFICE, SUBMIT, RESET]);
  await act(screen);
  await screen.press('GO');
  expect(servers.sentTo(TOKENS)).toMatchObject([{ mob: '9000000001', office: 'a' }]);
});

it('what nobody can enter comes back with its field', async () => {
  const shows = { 'show-hide': [{ field_id: 'seat', condition: '=', value: 0 }] };
  const abroad = { id: 'abroad', type: 'toggle', validations: shows };
  const seat = { id: 'seat', type: 'text', mandatory: 'Y', readonly: 'Y', defaults: { value: 'Kolkata' } };
  const { element, press, settled } = await open([abroad, seat, SUBMIT]);
  // The first turn hides the seat, the second shows it again. It is mandatory and readonly: had
  // its preset been lost, nobody could enter it and GO would be held back.
  for (let turns = 0; turns < 2; turns++) {
    element.querySelector<HTMLElement>('[role=switch]')!.click();
    await settled();
  }
  await press('GO');
  expect(servers.sentTo(TOKENS)).toMatchObject([{ abroad: false, seat: 'Kolkata' }]);
});
