/*
 * Drives the login page of the running app against a sandbox that plays the servers, and checks
 * what the user sees, what stays in session storage and which requests went out. A test usually
 * opens the page with openLogin, types the credentials with signIn, picks a role tile and, where
 * the role demands it, passes the one-time code with giveCode. The sandbox is the shared state:
 * tests end sessions or plant failures in it and read the recorded requests back. Settings must be
 * in place before the page loads, and a failure must be planted before the step that meets it.
 */
import { Page } from '@playwright/test';
import { HIGH_SECURITY_PASSWORD, PASSWORD, QPIN } from '../sandbox/receipt/people';
import { lastCode, watchTraces } from './employee';
import { button, fillIn } from './forms';
import { expect, test, TestSandbox } from './sandbox';

const SERVICES = '/PAVEX/v2/svc';
const TOKENS = `${SERVICES}/oauth2/api/auth/token/pvx`;
const CHECK = `${SERVICES}/api/json/pvx.login.mvalidation`;
const CODES = `${SERVICES}/api/otp/gen/otp`;
const MENU = `${SERVICES}/api/json/pvx.menu`;

const dialog = (page: Page) => page.getByRole('dialog');
const tiles = (page: Page) => page.locator('p2-module-tile');
const role = (page: Page, name: string) => tiles(page).getByRole('button', { name });
/**
 * Exact, because a plain label matches any part of a longer one: "Password" would also find "High
 * Security Password.".
 */
const field = (page: Page, label: string) => page.getByLabel(label, { exact: true });
/**
 * The spread makes a plain object of the storage, which can cross from the browser to the test. It
 * is a single look without retries, so wait for a visible result first; a missing key reads as
 * undefined.
 */
const stored = (page: Page) => page.evaluate(() => ({ ...sessionStorage }) as Record<string, string>);

/** Everybody but those who come from the portal's home, which shows its notices first. */
async function openLogin(page: Page, sandbox: TestSandbox, isMobileApp = false): Promise<void> {
  if (isMobileApp) await sandbox.device('android');
  await sandbox.settings({ isMobileApp });
  // Runs before the app's own scripts at every load, so the flag is there after a reload or
  // another goto as well.
  await page.addInitScript(() => localStorage.setItem('firstLoad', 'true'));
  await page.goto('/p2-login');
}

async function signIn(page: Page, mobileNo: string, isMobileApp = false): Promise<void> {
  const secret: Record<string, string> = isMobileApp ? { 'Q-PIN': QPIN } : { Password: PASSWORD };
  await fillIn(page, { 'Mobile No.': mobileNo, ...secret, 'Enter text': 'abc123' });
  // Submits the form and returns without waiting for the outcome; the caller has to wait for the
  // tiles, the address or a dialog.
  await field(page, 'Enter text').press('Enter');
}

async function giveCode(page: Page, sandbox: TestSandbox, mobileNo: string): Promise<void> {
  // When the request for a code fails, no dialog opens, so waiting for it here means there is a
  // code for lastCode to read.
  await expect(dialog(page)).toContainText('Verify OTP (One Time Password)');
  await dialog(page)
    .getByLabel('OTP', { exact: true })
    .fill(await lastCode(sandbox, mobileNo));
  await button(dialog(page), 'OK').click();
}

// A fault that the sandbox has noted fails the test even if everything on the page looked right.
test.afterEach(({ sandbox }) => expect(sandbox.state.portals.faults).toEqual([]));

test('the public signs in, works, is still there after a reload, and leaves nothing behind', async ({
  page,
  sandbox,
}) => {
  const traces = watchTraces(page);
  await openLogin(page, sandbox);
  // Typed with country code and spaces, where the other tests give the bare ten digits; both forms
  // have to work.
  await signIn(page, '+91 90000 00011');
  await expect(page).toHaveURL('/p2-dashboard');
  const names = [
    /^Payments/,
    /^Register a Complaint/,
    /^Applications/,
    /^Circulars/,
    /^চালান/,
    /^My Profile/,
    /^Pay Again/,
  ];
  // An array asks for exactly these tiles in this order. The patterns are tied to the start only,
  // so a tile may show more text after its name.
  await expect(tiles(page)).toHaveText([...names, /^Log Incident/]);
  expect((await stored(page))['signInPending']).toBeUndefined();

  await page.reload();
  await expect(tiles(page)).toHaveText([...names, /^Log Incident/]);
  await button(page, 'Menu').click();
  await expect(page.getByText('Welcome, রমা দাস')).toBeVisible();
  await page.locator('p2-drawer').getByRole('button', { name: 'My Receipts' }).click();
  await expect(page).toHaveURL('/ui?id=pvx.receipt.search');
  await page.getByRole('banner').getByRole('button', { name: 'Logout' }).click();
  await button(page, 'YES, LOG OUT').click();
  await expect(page).toHaveURL('/pavex');
  expect(await traces()).not.toContain(PASSWORD);
  // Counted over the whole visit: neither the reload nor the change of pages may ask for a second
  // token.
  expect(sandbox.requests(TOKENS)).toHaveLength(1);
});

test('who has a role in a department proves it by a code, and is not signed in before', async ({ page, sandbox }) => {
  const mobileNo = '9000000031';
  await openLogin(page, sandbox, true);
  await signIn(page, mobileNo, true);
  await expect(page.getByRole('heading', { name: 'Select Role' })).toBeFocused();
  await role(page, 'Department User').click();
  await button(dialog(page), 'CANCEL').click();
  // Cancelling gives the focus back to the tile that opened the dialog, so a keyboard user goes on
  // from there.
  await expect(role(page, 'Department User')).toBeFocused();
  // Loads the app anew with the role chosen but not proved, which must not be enough for the
  // dashboard.
  await page.goto('/p2-dashboard');
  await expect(page).toHaveURL('/p2-login');
  expect((await stored(page))['loginInFlag']).toBeUndefined();

  // What was left unfinished is nothing that the next sign-in depends on.
  sandbox.state.portals.sessions = [];
  await signIn(page, mobileNo, true);
  await role(page, 'Department User').click();
  await giveCode(page, sandbox, mobileNo);
  await expect(page).toHaveURL('/p2-dashboard');
  expect((await stored(page))['o_data_5']).toBeUndefined();
  // This tile opens a group: its own tiles take the place of the first ones until Back is clicked.
  await role(page, 'রসিদ ও ফেরত').click();
  await expect(tiles(page)).toHaveText([/^Refund Status/, /^Duplicate Receipt/, /^Log Incident/]);
  await button(page, 'Back').click();
  await expect(role(page, 'Sample Challan')).toBeVisible();
});

test('an administrator proves a second password, which brings another token', async ({ page, sandbox }) => {
  const mobileNo = '9000000032';
  await openLogin(page, sandbox);
  await signIn(page, mobileNo);
  await role(page, 'Administrator').click();
  await dialog(page).getByLabel('High Security Password.').fill('Wrong#123');
  await button(dialog(page), 'OK').click();
  await expect(dialog(page)).toContainText('Invalid high-security password.');
  // The OK before sent the wrong password; this one closes the message about it.
  await button(dialog(page), 'OK').click();

  // Taken after the refusal and before the right password, to compare with the token that the
  // second proof brings.
  const first = (await stored(page))['o_data_7'];
  await role(page, 'Administrator').click();
  await dialog(page).getByLabel('High Security Password.').fill(HIGH_SECURITY_PASSWORD);
  await button(dialog(page), 'OK').click();
  await giveCode(page, sandbox, mobileNo);
  await expect(role(page, 'Receipt Register')).toBeVisible();
  const { o_data_7, o_l_data } = await stored(page);
  expect(o_l_data).toBeUndefined();
  expect(o_data_7).not.toBe(first);
  // The first menu request must already carry the new token. Had the menu been fetched before the
  // second proof, entry 0 would show the old one.
  expect(sandbox.requests(MENU)[0]!.headers['api-access-token']).toBe(o_data_7);
});

test('what was typed in secret is gone after a reload', async ({ page, sandbox }) => {
  await openLogin(page, sandbox);
  await signIn(page, '9000000032');
  await role(page, 'Administrator').click();
  await dialog(page).getByLabel('High Security Password.').fill(HIGH_SECURITY_PASSWORD);
  // Stored by typing alone, before OK. Without this check, the undefined after the reload could
  // also mean that nothing was ever written.
  expect((await stored(page))['o_l_data']).toHaveLength(128);
  // Session storage outlives a reload, so the app itself has to remove the entry.
  await page.reload();
  await expect(field(page, 'Mobile No.')).toBeVisible();
  expect((await stored(page))['o_l_data']).toBeUndefined();
});

test('an administrator without a second password sets one, and signs in with it', async ({ page, sandbox }) => {
  const mobileNo = '9000000033';
  await openLogin(page, sandbox);
  await signIn(page, mobileNo);
  await role(page, 'Administrator').click();
  await button(dialog(page), 'SET PASSWORD').click();
  await expect(page).toHaveURL('/ui?id=pvx.l2password.set');
  await fillIn(page, { 'New password': 'Better#99', 'New password again': 'Better#99' });
  await button(page, 'Generate OTP').click();
  // The code is read only after it has been asked for, as lastCode looks up what the sandbox has
  // sent to this number.
  await fillIn(page, { OTP: await lastCode(sandbox, mobileNo) });
  await button(page, 'SET PASSWORD').click();
  await dialog(page).getByLabel('Verified and checked').check();
  await button(dialog(page), 'CONFIRM').click();
  await expect(dialog(page)).toContainText('Your high-security password has been set.');

  await page.goto('/p2-login');
  await signIn(page, mobileNo);
  await role(page, 'Administrator').click();
  await dialog(page).getByLabel('High Security Password.').fill('Better#99');
  await dialog(page).getByLabel('High Security Password.').press('Enter');
  await giveCode(page, sandbox, mobileNo);
  await expect(page).toHaveURL('/p2-dashboard');

  await page.reload();
  await button(page, 'Menu').click();
  await expect(page.locator('p2-drawer').getByRole('button', { name: 'User Guidelines' })).toBeVisible();
});

test('refused or unheard, the user can try again', async ({ page, sandbox }) => {
  const mobileNo = '9000000031';
  sandbox.state.freshCodes = true;
  await openLogin(page, sandbox);
  await fillIn(page, { 'Mobile No.': mobileNo, Password: PASSWORD, 'Enter text': 'wrong1' });
  // Comes with everybody's menu, which nobody waits for.
  await expect.poll(async () => Object.keys(await stored(page))).toContain('pvxPublicNavMenu');
  // Only the names of the keys are compared, and those beginning with c_ may come and go.
  const before = Object.keys(await stored(page)).filter((key) => !key.startsWith('c_'));
  await button(page, 'LOGIN').click();
  await expect(dialog(page)).toContainText('The characters do not match the picture.');
  await button(dialog(page), 'OK').click();
  await expect(field(page, 'Enter text')).toHaveValue('');
  await expect(button(page, 'LOGIN')).toBeDisabled();
  await expect(field(page, 'Password')).toHaveValue(PASSWORD);
  expect(Object.keys(await stored(page)).filter((key) => !key.startsWith('c_'))).toEqual(before);

  // Read after the refusal, so that the answer belongs to the picture now on the page.
  await fillIn(page, { 'Enter text': sandbox.state.portals.captcha!.answer });
  // Holds for one request: the next submit goes through without anything being taken back.
  sandbox.fail(TOKENS, { status: 504 });
  await button(page, 'LOGIN').click();
  await expect(page.getByText('Gateway Timeout')).toBeVisible();
  const sent = sandbox.requests(TOKENS).length;
  // Both submits happen in one turn of the page, before a disabled button could be drawn, which
  // two clicks would not ensure. If one request was sent before, there must now be two, not three.
  await page.locator('form').evaluate((form: HTMLFormElement) => {
    form.requestSubmit();
    form.requestSubmit();
  });
  await expect(role(page, 'Department User')).toBeVisible();
  expect(sandbox.requests(TOKENS)).toHaveLength(sent + 1);

  sandbox.fail(CODES, { status: 504 });
  await role(page, 'Department User').click();
  // The last one, as the message from the failed login may still be on the page.
  await expect(page.getByText('Gateway Timeout').last()).toBeVisible();
  await expect(role(page, 'Department User')).toBeEnabled();
  await expect(dialog(page)).toHaveCount(0);
});

test('of two numbers typed quickly the latest counts', async ({ page, sandbox }) => {
  await openLogin(page, sandbox);
  // Holds back the answer for the first number, so that it comes after the answer for the second.
  sandbox.fail(CHECK, { delay: 1500 });
  await field(page, 'Mobile No.').fill('9000000036');
  // The first request must have left before the field changes, or there would be no late answer to
  // ignore.
  await expect.poll(() => sandbox.requests(CHECK).length).toBe(1);
  await field(page, 'Mobile No.').fill('9000000099');
  await expect(dialog(page)).toContainText('Mobile no is not registered.');
  // Outlasts the delayed answer, which must neither replace this dialog nor open another after
  // EDIT.
  await page.waitForTimeout(1500);
  await button(dialog(page), 'EDIT').click();
  await expect(field(page, 'Mobile No.')).toHaveValue('');
  await expect(dialog(page)).toHaveCount(0);
  await field(page, 'Mobile No.').fill('9000000036');
  await expect(dialog(page)).toContainText('Set your web password');
  await button(dialog(page), 'OK').click();
  await expect(page).toHaveURL('/p2-register');
  // The number travels in the history state, not in the address.
  expect(await page.evaluate(() => history.state)).toMatchObject({ mobileNo: '9000000036', pavexUserId: '507' });
});

test('a session that the servers have ended ends in the profile and on the dashboard, too', async ({
  page,
  sandbox,
}) => {
  await openLogin(page, sandbox);
  await signIn(page, '9000000011');
  await role(page, 'My Profile').click();
  await expect(field(page, 'First Name')).toHaveValue('রমা');
  // Ends the session on the servers only; the browser's storage still speaks of a signed-in user
  // until the reload asks them.
  sandbox.state.portals.sessions = [];
  await page.reload();
  await expect(dialog(page)).toContainText('You do not have access to this page.');
  await button(dialog(page), 'CLOSE').click();
  await expect(page).toHaveURL('/pavex');
  await expect(page.getByRole('banner').getByRole('button', { name: 'Logout' })).toHaveCount(0);
});

test('the grievance system learns who comes, without another sign-in', async ({ page, sandbox }) => {
  await openLogin(page, sandbox);
  await signIn(page, '9000000011');
  const path = `${SERVICES}/api/json/rt/p/gtw.pvx.quibon.sso`;
  // Changes one field of the usual answer, for the first request only; the second click on the
  // tile gets the full answer.
  sandbox.fail(path, { merge: { res: { cs: '' } } });
  await role(page, 'Log Incident').click();
  await expect(dialog(page)).toContainText('Something went wrong');
  await button(dialog(page), 'OK').click();
  await expect(page).toHaveURL('/pavex');
  await page.goBack();
  await role(page, 'Log Incident').click();
  await expect(page.locator('dt')).toHaveText(['encData', 'cs', 'src', 'quibonSsoUrl']);
  // The ampersand and the quotes would show it if the value were escaped twice or cut short.
  await expect(page.locator('dd').nth(1)).toHaveText('C&S "1"');
  // Entry 1 is the second click; entry 0 belongs to the attempt that failed.
  expect(sandbox.requests(path)[1]!.body.req).toEqual({
    userRoleId: 'PUBL',
    userRoleDesc: 'Public',
    userName: 'রমা দাস',
    userAddress: '12 লেক রোড',
    userMob: '9000000011',
  });
});

test("the administrators' code page sends a code to the number handed to it", async ({ page, sandbox }) => {
  await openLogin(page, sandbox);
  const open = (data: string | undefined) =>
    page.evaluate(
      (state) => {
        // pushState does not tell the app about the new address, so the event is sent by hand with
        // the same state.
        history.pushState(state, '', '/p2-admin-home');
        dispatchEvent(new PopStateEvent('popstate', { state }));
      },
      { data },
    );
  // The number is handed over as JSON text, with its quotes; the request below must carry the ten
  // digits without them.
  await open('"9000000032"');
  await expect(page.getByText('A code has been sent').first()).toBeVisible();
  await field(page, 'OTP').fill(await lastCode(sandbox, '9000000032'));
  expect(sandbox.requests(CODES)[0]!.body.req).toEqual({ mob: '9000000032', typeId: '60' });
  await page.locator('app-admin-login').getByRole('button', { name: 'Back' }).click();
  await expect(page).toHaveURL('/p2-login');
  // A fresh visit brings no number in its state and so leads back to the login.
  await page.goto('/p2-admin-home');
  await expect(page).toHaveURL('/p2-login');
});
