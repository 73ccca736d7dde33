/*
 * Signs department users in by password and by code, and follows them to the tiles, through
 * refusals and out again. The form helpers fill in what a login needs, while the tests compare the
 * browser's session storage with the session the sandbox holds. Two further tests start from a
 * user who is already signed in and press the tile for departmental work, which either signs the
 * user out or leads on to the reports. No test may leave a fault noted in the sandbox.
 */
import { Page } from '@playwright/test';
import { PASSWORD } from '../sandbox/receipt/people';
import { storageOf } from '../sandbox/receipt/sessions';
import { expectAccessible } from './accessible';
import { lastCode, tapTwice, watchTraces } from './employee';
import { button, chooseOption, fillIn } from './forms';
import { expect, test, TestSandbox } from './sandbox';
import { openSignedIn } from './signed-in';

const LOGIN = '/ui/login?data=pvx.department.login';
const TOKENS = '/PAVEX/v2/svc/oauth2/api/auth/token/admin';
const LOGOUT = '/PAVEX/v2/svc/oauth2/api/auth/logout/pvx';

const tiles = (page: Page) => page.locator('p2-module-tile');
/**
 * Spreading makes a plain object of the storage, which can be passed from the page to the test. It
 * is a copy, so it can serve as a snapshot to compare with later.
 */
const session = (page: Page) => page.evaluate(() => ({ ...sessionStorage }) as Record<string, string>);
/**
 * Takes Base64 that holds a JSON array of menu rows and returns their texts. The bytes are read as
 * UTF-8, so Bengali names survive.
 */
const rowNames = (base64: string) =>
  (JSON.parse(Buffer.from(base64, 'base64').toString()) as { s_menu_text: string }[]).map((row) => row.s_menu_text);

const dialog = (page: Page) => page.getByRole('dialog');
const field = (page: Page, label: string) => page.getByLabel(label, { exact: true });

/** Fills the form in, but for what is given as it stands. */
async function fillLogin(page: Page, userId: string, password = PASSWORD): Promise<void> {
  await fillIn(page, { 'User ID': userId, Password: password, 'Enter text': 'abc123' });
  await chooseDepartment(page, 'heal', 'Health and Family Welfare');
}

async function chooseDepartment(page: Page, typed: string, name: string): Promise<void> {
  // Typing part of the name is enough to bring up the option, as heal does for Health and Family
  // Welfare.
  await field(page, 'Department').fill(typed);
  await page.getByRole('option', { name }).click();
}

test.afterEach(({ sandbox }) => expect(sandbox.state.portals.faults).toEqual([]));

test('a department user signs in, works from the tiles of the role, and leaves nothing behind', async ({
  page,
  sandbox,
}) => {
  await sandbox.settings({ isMobileApp: false });
  // Watching starts before the first page is opened, so that what is gathered covers the visit
  // from its beginning.
  const traces = watchTraces(page);
  await page.goto('/pavex');
  await page.locator('p2-action-tiles').getByRole('button', { name: 'Departmental Activities' }).click();
  await fillLogin(page, 'D1001');
  await chooseOption(page, page, 'Office', 'Drug Control Office');
  await button(page, 'LOGIN').click();

  await expect(page).toHaveURL('/p2-dashboard');
  // Each pattern is tied only to the start, because a tile may hold more text than its name. The
  // list also fixes number and order: 7 tiles.
  await expect(tiles(page)).toHaveText([
    /^Receipts/,
    /^Bills/,
    /^Demands/,
    /^Recovery Heads/,
    /^রসিদ ও ফেরত/,
    /^Sample Challan/,
    /^Log Incident/,
  ]);
  const { accessToken, refreshToken } = sandbox.state.portals.sessions[0]!;
  // The modules are set apart because the page keeps more of them than the session holds,
  // Circulars among them. They are compared by name, the other values as they are.
  const { u_modules, ...left } = storageOf(sandbox.state.portals.sessions[0]!);
  const stored = await session(page);
  expect(stored).toMatchObject(left);
  expect(rowNames(stored['u_modules']!)).toEqual(expect.arrayContaining(['Circulars', ...rowNames(u_modules!)]));

  await page.goBack();
  await expect(page).toHaveURL('/pavex');
  await page.goForward();
  await expect(page).toHaveURL('/p2-dashboard');

  await tiles(page).filter({ hasText: 'রসিদ ও ফেরত' }).click();
  await expect(tiles(page)).toHaveText([/^Refund Status/, /^Duplicate Receipt/, /^Log Incident/]);
  // The tiles of the chosen module have to survive a reload, and Back must still lead to all 7.
  await page.reload();
  await expect(tiles(page)).toHaveText([/^Refund Status/, /^Duplicate Receipt/, /^Log Incident/]);
  await button(page, 'Back').click();
  await expect(tiles(page)).toHaveCount(7);
  await button(page, 'Menu').click();
  await expect(page.getByText('Welcome, Anil Roy')).toBeVisible();
  await page.locator('p2-drawer').getByRole('button', { name: 'Receipts' }).click();
  await expect(page).toHaveURL('/ui?id=pvx.receipt.search');

  await page.getByRole('banner').getByRole('button', { name: 'Logout' }).click();
  await button(page, 'YES, LOG OUT').click();
  await expect(page).toHaveURL('/pavex');
  // Read after the logout, so that anything written on the way out is included. The password, both
  // tokens and one stored value must appear nowhere in it.
  const all = await traces();
  for (const secret of [PASSWORD, accessToken, refreshToken, left['o_data_7']!]) expect(all).not.toContain(secret);
});

for (const device of [undefined, 'android'] as const) {
  test(`signing in with a code ${device ? 'on a phone' : 'in a browser'}`, async ({ page, sandbox }) => {
    const mobile = '9000000013';
    if (device) await sandbox.device(device);
    await sandbox.settings({ isMobileApp: Boolean(device) });
    // An init script runs before the page's own scripts at each load, so the flag is already there
    // when the application starts.
    await page.addInitScript(() => localStorage.setItem('firstLoad', 'true'));
    await page.goto(LOGIN);
    // Typed only to be abandoned: changing the way of signing in must empty the field, and at the
    // end no request may contain it.
    await fillIn(page, { Password: 'Typed#1' });
    await page.getByLabel('With a code').click();
    await expect(button(page, 'Generate OTP')).toBeVisible();
    await expect(button(page, 'LOGIN')).toHaveCount(0);
    await page.getByLabel('With a password').click();
    await expect(button(page, 'LOGIN')).toBeVisible();
    await expect(field(page, 'Password')).toHaveValue('');

    await page.getByLabel('With a code').click();
    await button(page, 'Generate OTP').click();
    await expect(page.getByText('Please enter the Mobile No first')).toBeVisible();
    await field(page, 'Mobile No').fill(mobile);
    await button(page, 'Generate OTP').click();
    // LOGIN takes the place of the request for a code once one is issued, so waiting for it also
    // makes sure that lastCode has something to find.
    await expect(button(page, 'LOGIN')).toBeVisible();
    await fillIn(page, { OTP: await lastCode(sandbox, mobile) });

    // Nine digits are an unfinished number, which is not yet held against the code. The ten digits
    // of another number are, and LOGIN goes away until the first number is back.
    await field(page, 'Mobile No').fill('900000001');
    await expect(button(page, 'LOGIN')).toBeVisible();
    await field(page, 'Mobile No').fill('9000000014');
    await expect(page.getByText('Mobile number not matched')).toBeVisible();
    await expect(button(page, 'LOGIN')).toHaveCount(0);
    await field(page, 'Mobile No').fill(mobile);
    await expect(page.getByText('Mobile number not matched')).toHaveCount(0);
    await expect(button(page, 'LOGIN')).toBeVisible();
    // The code typed earlier is still in its field and still valid, so Enter is enough.
    await field(page, 'OTP').press('Enter');

    await expect(tiles(page)).toHaveCount(7);
    await button(page, 'Menu').click();
    await expect(page.getByText('Welcome, সুমিত্রা সেন')).toBeVisible();
    expect((await session(page))['o_data_9']).toBe('Department User');
    expect(JSON.stringify(sandbox.requests())).not.toContain('Typed#1');
  });
}

test('who is refused, unheard or unknown stays at the form and can try again', async ({ page, sandbox }) => {
  // With fresh codes the fixed abc123 will not do, so answer reads the current text from the
  // sandbox. It has to run after fillLogin, which would overwrite it, and before each new attempt.
  sandbox.state.freshCodes = true;
  await sandbox.settings({ isMobileApp: false });
  await page.setViewportSize({ width: 1280, height: 740 });
  await page.goto(LOGIN);
  const answer = async () => fillIn(page, { 'Enter text': sandbox.state.portals.captcha!.answer });
  // Expects a refusal by dialog and an emptied picture text. The other entries are left for the
  // next attempt.
  const refused = async (text: string) => {
    await button(page, 'LOGIN').click();
    await expect(dialog(page)).toContainText(text);
    await button(dialog(page), 'OK').click();
    await expect(field(page, 'Enter text')).toHaveValue('');
  };
  await button(page, 'LOGIN').click();
  await expect(page.getByText('Please enter all the mandatory fields first!')).toBeVisible();
  await expect(page.getByText('Password required')).toBeVisible();
  await expect(field(page, 'User ID')).toBeFocused();
  await expectAccessible(page);

  await fillLogin(page, 'D1004', 'Welcome2');
  await answer();
  await refused('Invalid user ID or password.');
  await expect(field(page, 'User ID')).toHaveValue('D1004');

  // Taken before an attempt whose password is right but whose details are missing. Whatever that
  // attempt stored on its way must be gone again, apart from the c_data_ keys, which are left out
  // of the comparison.
  const before = await session(page);
  await fillIn(page, { Password: PASSWORD });
  await answer();
  await refused('Details not found against this number');
  const captcha = /^c_data_/;
  const kept = (stored: Record<string, string>) => Object.entries(stored).filter(([key]) => !captcha.test(key));
  expect(kept(await session(page))).toEqual(kept(before));

  sandbox.state.portals.sessions = [];
  await fillIn(page, { 'User ID': 'D1001' });
  await answer();
  sandbox.fail(TOKENS, { status: 504 });
  await button(page, 'LOGIN').click();
  await expect(page.getByText('Gateway Timeout')).toBeVisible();
  // A lost answer is reported on the page without a dialog, and the entries stay as they are, so
  // the next press needs no new picture text.
  await expect(dialog(page)).toHaveCount(0);
  const sent = sandbox.requests(TOKENS).length;
  // The count was taken after the lost request, so a double tap may add just 1 to it.
  await tapTwice(button(page, 'LOGIN'));
  await expect(page).toHaveURL('/p2-dashboard');
  expect(sandbox.requests(TOKENS)).toHaveLength(sent + 1);
});

/**
 * The user is signed in before the tile is pressed; what the tile then does depends on the kind of
 * user.
 */
const openByTile = async (page: Page, sandbox: TestSandbox, user: 'department' | 'reports') => {
  await sandbox.settings({ isMobileApp: false });
  await openSignedIn(page, sandbox, user);
  await page.locator('p2-action-tiles').getByRole('button', { name: 'Departmental Activities' }).click();
};

test('a signed-in user who wants to sign in is signed out first', async ({ page, sandbox }) => {
  await openByTile(page, sandbox, 'department');
  await expect(page.getByText('You have successfully been logged out.')).toBeVisible();
  await expect(field(page, 'User ID')).toBeVisible();
  await expect(page).toHaveURL(LOGIN);
  // The old session is ended at the server as well, and only once.
  expect(sandbox.requests(LOGOUT)).toHaveLength(1);
  const trail = JSON.parse((await session(page))['breadcrumbItems']!) as { label: string; isActive: boolean }[];
  // The trail must hold these two steps alone, with the login as the active one.
  expect(trail.map(({ label, isActive }) => [label, isActive])).toEqual([
    ['Home', false],
    ['Departmental Activities', true],
  ]);
});

test('a user who only sees reports goes on to them', async ({ page, sandbox }) => {
  await openByTile(page, sandbox, 'reports');
  await expect(tiles(page)).toHaveText([/^Reports/, /^Log Incident/]);
  // This user keeps the session: the tile leads straight to the dashboard, without a logout or a
  // form.
  expect(sandbox.requests(LOGOUT)).toEqual([]);
});
