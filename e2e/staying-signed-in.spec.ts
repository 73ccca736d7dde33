/*
 * Checks when a session in the two portals outlives what happens around it, and when it has to
 * end. The cases run from reloads and silent servers to a refused or a successful second sign-in,
 * paying as a guest, and a change of user. The page shows what the user sees, while the sandbox's
 * list of sessions shows what the server still holds, so most tests look at both. Where a session
 * ends in the background, the list is polled.
 */
import { Page } from '@playwright/test';
import { PASSWORD } from '../sandbox/receipt/people';
import { lastCode } from './employee';
import { button, fillIn } from './forms';
import { expect, test } from './sandbox';
import { openSignedIn, openVendor, signOut } from './signed-in';

const SERVICES = '/PAVEX/v2/svc';
const CHECK = `${SERVICES}/api/json/pvx.auth.check`;
const PUBLIC_MENU = `${SERVICES}/api/json/pvx.public.menu`;
const BANKS = '/p2-tables/table4';

const dialog = (page: Page) => page.getByRole('dialog');
const tiles = (page: Page) => page.locator('p2-module-tile');
const tile = (page: Page, name: string) => tiles(page).getByRole('button', { name });

async function signInAsOfficer(page: Page, password: string): Promise<void> {
  await fillIn(page, { 'User ID': 'D1001', Password: password, 'Enter text': 'abc123' });
  await button(page, 'LOGIN').click();
}

async function signInAsMember(page: Page, mobileNo: string): Promise<void> {
  await fillIn(page, { 'Mobile No.': mobileNo, Password: PASSWORD, 'Enter text': 'abc123' });
  await button(page, 'LOGIN').click();
}

// Runs before the body of each test, since the app reads its settings when it first loads. The
// arrow function returns the promise, so the runner waits for it.
test.beforeEach(({ sandbox }) => sandbox.settings({ isMobileApp: false }));
// Whatever the sandbox noted as a fault in the portals fails the test, even if its own checks
// passed.
test.afterEach(({ sandbox }) => expect(sandbox.state.portals.faults).toEqual([]));

for (const [portal, open, address] of [
  ['receipt', openSignedIn, '/p2-faq'],
  ['vendor', openVendor, '/yelt-dashboard'],
] as const) {
  test(`${portal} portal: a reload, another address and silent servers leave a session as it is`, async ({
    page,
    sandbox,
  }) => {
    await open(page, sandbox);
    await page.reload();
    await expect(signOut(page)).toBeVisible();
    // The check is made to fail under two addresses: the full one, and the one without the
    // /PAVEX/v2/svc prefix, which is /api/json/pvx.auth.check. The same test body can so serve
    // both portals.
    sandbox.fail(CHECK, { status: 504 });
    sandbox.fail(CHECK.replace(SERVICES, ''), { status: 504 });
    await page.goto(address);
    await expect(signOut(page)).toBeVisible();
    await expect(page.getByText('We could not check whether you are still signed in.')).toBeVisible();
    // Still exactly one: the failed checks neither ended the session nor led to a second one.
    expect(sandbox.state.portals.sessions).toHaveLength(1);
  });
}

test('at an address of the other portal alone a vendor is in his own, and signed in', async ({ page, sandbox }) => {
  await openVendor(page, sandbox);
  // An address of the receipt portal, opened by a vendor, leads to the vendor's own dashboard and
  // not to a sign-in.
  await page.goto('/p2-profile');
  await expect(page).toHaveURL('/yelt-dashboard');
  await expect(signOut(page)).toBeVisible();
});

test("a refused sign-in costs nobody his session, and an officer's own ends with a press", async ({
  page,
  sandbox,
}) => {
  await openVendor(page, sandbox);
  await tile(page, 'Office Sign-In').click();
  await signInAsOfficer(page, 'Welcome2');
  await expect(dialog(page)).toContainText('Invalid user ID or password.');
  await button(dialog(page), 'OK').click();
  // Going back after the refusal must find the vendor's tiles again. Only the successful sign-in
  // further down may replace his session.
  await page.goBack();
  await expect(tile(page, 'Stamp Requisition Ask')).toBeVisible();
  const [vendor] = sandbox.state.portals.sessions;

  await tile(page, 'Office Sign-In').click();
  await signInAsOfficer(page, PASSWORD);
  await expect(page).toHaveURL('/p2-dashboard');
  // toContain compares objects by identity, so this waits for the very session taken above to go.
  // The officer's new one may already be in the list.
  await expect.poll(() => sandbox.state.portals.sessions).not.toContain(vendor);
  await signOut(page).click();
  await button(page, 'YES, LOG OUT').click();
  // Signing out may end on either of these two screens, and both are accepted.
  await expect(page).toHaveURL(/\/(language|landing)$/);
  await expect.poll(() => sandbox.state.portals.sessions).toEqual([]);
});

test('from the tables of banks a signed-in user goes home, and stays signed in', async ({ page, sandbox }) => {
  await openSignedIn(page, sandbox, 'public', BANKS);
  await page.getByRole('main').getByRole('button', { name: 'Back' }).click();
  await expect(page).toHaveURL('/pavex');
  await expect(signOut(page)).toBeVisible();
});

test('who has yet to prove his role pays as a guest, and his sign-in is over', async ({ page, sandbox }) => {
  await page.goto('/p2-login');
  await signInAsMember(page, '9000000031');
  await tile(page, 'Department User').click();
  await button(dialog(page), 'CANCEL').click();
  // Cancelling the proof of the role leaves the user signed in at this point. It is the choice to
  // pay as a guest that must end the session.
  expect(sandbox.state.portals.sessions).toHaveLength(1);
  await page.getByRole('banner').getByRole('link', { name: 'Home' }).click();
  await page.locator('p2-action-tiles').getByRole('button', { name: 'Pay Now' }).click();
  // An empty box shows that the number used for signing in was not carried over to the guest.
  await expect(dialog(page).getByRole('textbox')).toHaveValue('');
  await expect.poll(() => sandbox.state.portals.sessions).toEqual([]);
  expect(await page.evaluate(() => Object.keys(sessionStorage))).not.toContain('u_data');
  await dialog(page).getByRole('textbox').fill('9000000099');
  await button(dialog(page), 'GENERATE OTP').click();
  // Awaited before the requests are read, so that the one for the code has been made. That request
  // must go out without the client id of the ended session; a missing and an empty header both
  // pass.
  await lastCode(sandbox, '9000000099');
  expect(sandbox.requests(`${SERVICES}/api/otp/gen/otp`).at(-1)!.headers['api-client-id']).toBeFalsy();
});

test("a lost public menu doesn't leave the next user the tiles of the one before", async ({ page, sandbox }) => {
  await openSignedIn(page, sandbox, 'department', '/p2-dashboard');
  await expect(tile(page, 'Recovery Heads')).toBeVisible();
  // The failure is set only after the officer's tiles are there, so the menu is lost just as the
  // app turns back to the public one.
  sandbox.fail(PUBLIC_MENU, { status: 504 });
  await signOut(page).click();
  await button(page, 'YES, LOG OUT').click();
  await expect(page).toHaveURL('/pavex');
  await button(page, 'Menu').click();
  await page.locator('p2-drawer').getByRole('button', { name: 'Login' }).click();
  await signInAsMember(page, '9000000011');
  // The new user's own tile is awaited first. Without it, the check for no old tile could pass on
  // a list that had not loaded yet.
  await expect(tile(page, 'Payments')).toBeVisible();
  await expect(tile(page, 'Recovery Heads')).toHaveCount(0);
});
