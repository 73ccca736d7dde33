/*
 * Tests the ways back from the bank, and the ways of not coming back: a closed tab, a stopped page
 * load, a cancelled window. The outcome set in the sandbox decides how the bank behaves and has to
 * be set before PAY NOW. A payment is registered first; the address of its return is then built
 * from what the sandbox has registered. Several tests look at s_data in localStorage, which the
 * tabs of a browser context share, and at the history, where a finished result must not be found
 * again.
 */
import { createHash } from 'node:crypto';
import { Page } from '@playwright/test';
import { button, confirm, dismissNumbers } from './payment-steps';
import { TestSandbox, expect, test } from './sandbox';
import { openSignedIn, openVendor, signOut } from './signed-in';

const digest = (text: string) => createHash('sha256').update(text).digest('hex');
const PREPARED = `/#/p2-payment/external?uuid=stamps-100&data1=${digest('stamps-100')}`;
const POLL = '/PAVEX/v2/svc/api/json/gtw.pavex.pollrespmkavo';
const CHECK = '/PAVEX/v2/svc/api/json/pvx.auth.check';

async function register(page: Page, choice?: Parameters<typeof confirm>[1]) {
  await page.goto(PREPARED);
  await confirm(page, choice);
}

/** Goes to the bank, and closes the tab there. */
async function leaveAtBank(page: Page) {
  await register(page);
  await dismissNumbers(page);
  await button(page, 'PAY NOW').click();
  // The tab may be closed only once the bank's page is there; earlier, the hand-over could be cut
  // off halfway.
  await expect(page.getByText('Please wait.')).toBeVisible();
  await page.close();
}

/** The address with which the bank sends the payer of the last payment back. */
function returnAddress({ state }: TestSandbox): string {
  // Needs a payment that has been registered, so it is called after leaveAtBank. The bank's
  // address proves both values by their digests: data1 belongs to the uuid, data2 to the payment
  // ID.
  const { paymentId, uuid } = state.portals.payments.registered.at(-1)!;
  const query = new URLSearchParams({ paymentId, uuid, data1: digest(uuid), data2: digest(paymentId) });
  return `/#/p2-paymentresult?${query}`;
}

const registrations = ({ state }: TestSandbox) => state.portals.payments.registered.length;

test.beforeEach(({ sandbox }) => sandbox.settings({ isMobileApp: false }));
test.afterEach(({ sandbox }) => expect(sandbox.state.portals.faults).toEqual([]));

test('a payer who closes the tab at the bank leaves his session to his own return only', async ({
  page,
  context,
  sandbox,
}) => {
  // Signs in and leaves in a tab of its own. The test's page shares its localStorage but not its
  // sessionStorage, so a session can reach that page only by way of what the tabs share.
  const leave = async (from: Page) => {
    await openSignedIn(from, sandbox);
    await leaveAtBank(from);
  };
  sandbox.state.portals.payments.outcome = 'silent';
  await leave(await context.newPage());
  // A result address without a payment is no return from the bank: it must not pick up the session
  // that the closed tab has left.
  await page.goto('/p2-paymentresult');
  await button(page, 'OK').click();
  await expect(page).toHaveURL(/\/pavex$/);
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(signOut(page)).toHaveCount(0);

  await leave(await context.newPage());
  await page.goto(returnAddress(sandbox));
  await expect(signOut(page)).toBeVisible();
  // Once the session has been taken over, it must not stay behind where other tabs of the browser
  // could read it.
  expect(await page.evaluate(() => Object.keys(localStorage))).not.toContain('s_data');
});

test('a vendor whose payment comes back in another tab is in his own portal', async ({ page, context, sandbox }) => {
  sandbox.state.portals.payments.outcome = 'silent';
  const left = await context.newPage();
  await openVendor(left, sandbox);
  await leaveAtBank(left);

  await page.goto(returnAddress(sandbox));
  await expect(page.getByRole('heading', { name: 'Telvar' })).toBeVisible();
});

test("a guest's result is gone once he has gone home", async ({ page }) => {
  await register(page, { mode: 'Payment at the Counter', bank: 'Treasury Counter' });
  const result = page.getByText('Payment pending.');
  await expect(result).toBeVisible();
  await page.getByRole('dialog').getByRole('button', { name: 'OK' }).click();
  // By way of another page: the result keeps its place in the history.
  await page.getByRole('navigation', { name: 'Links' }).getByRole('button', { name: 'FAQ' }).click();
  await expect(page).toHaveURL(/faq/);
  await page.getByRole('banner').getByRole('link', { name: 'Home' }).click();
  await expect(page).toHaveURL(/\/pavex$/);
  // FAQ and home each added an entry, so two steps back lead to the result's address. The entry is
  // still there, but the payment's details are not.
  await page.evaluate(() => history.go(-2));
  await expect(page.getByText('Error fetching payment details from system.')).toBeVisible();
  await expect(result).toHaveCount(0);
});

for (const link of ['Home', 'PAVEX 2.0']) {
  test(`the toolbar's "${link}" takes the place of an online payment's result`, async ({ page }) => {
    await register(page);
    await dismissNumbers(page);
    await button(page, 'PAY NOW').click();
    await button(page, 'paid').click();
    await expect(page.getByText('Payment successful!')).toBeVisible();
    // Counted just before the click. An equal length afterwards shows that home has replaced the
    // result; an added entry would make it one more.
    const entries = await page.evaluate(() => history.length);
    await page.getByRole('banner').getByRole('link', { name: link }).click();
    await expect(page).toHaveURL(/\/pavex$/);
    expect(await page.evaluate(() => history.length)).toBe(entries);
  });
}

test('who stops the way to a silent bank can pay the same payment', async ({ page, context, sandbox }) => {
  const { payments } = sandbox.state.portals;
  payments.outcome = 'no answer';
  Object.assign(sandbox.state.portals.configuration.config[0]!, { pay_direct_to_bank: 'Y' });
  await page.goto('/pavex');
  await register(page);
  await dismissNumbers(page);
  const browser = await context.newCDPSession(page);
  const asked = page.waitForRequest('**/sandbox-bank');
  // The bank doesn't answer, so the navigation that this click starts would not finish. The click
  // must not wait for it.
  await button(page, 'PAY NOW').click({ noWaitAfter: true });
  await asked;
  // Does what the browser's stop button does. It comes after the request has gone out, so that
  // there is a navigation to stop.
  await browser.send('Page.stopLoading');
  await expect(page.getByText('redirecting to bank')).toHaveCount(0);
  expect(await page.evaluate(() => Object.keys(localStorage))).not.toContain('s_data');
  payments.outcome = 'paid';
  await button(page, 'PAY NOW').click();
  await expect(page.getByText('Payment successful!')).toBeVisible();
  // The second PAY NOW goes to the bank with the payment that was already registered.
  expect(registrations(sandbox)).toBe(1);

  // The department's page doesn't come either.
  await page.route('**/sandbox/department', (route) => route.abort('aborted'));
  await expect(page.getByText('redirecting to department portal')).toBeVisible();
  await page.getByRole('link', { name: 'GO HOME' }).click();
  await expect(page).toHaveURL(/\/pavex$/);
  // Its place in the history is taken.
  await page.goBack();
  await expect(page).not.toHaveURL(/paymentresult/);
});

test('who opens another address while his session is checked stays signed in', async ({ page, sandbox }) => {
  await openSignedIn(page, sandbox);
  sandbox.fail(CHECK, { delay: 2000 });
  const asked = page.waitForRequest(`**${CHECK}/**`);
  await page.goto('/p2-faq');
  // The answer takes 2000 ms, so the next address is opened while the check is still under way and
  // its page is thrown away.
  await asked;
  await page.goto('/p2-aboutUs');
  await expect(signOut(page)).toBeVisible();
});

test('a phone asks what has become of the money before it gives a payment up', async ({ page, sandbox }) => {
  await sandbox.device('android');
  await sandbox.settings({ isMobileApp: true });
  await page.goto('/pavex');
  await button(page, 'Continue To PAVEX 2.0').click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await register(page);
  await dismissNumbers(page);
  await button(page, 'PAY NOW').click();
  await expect(page.frameLocator('iframe').getByText('Payment 7000001')).toBeVisible();
  await button(page, 'Close window').click();

  // The first CANCEL asks for the payment's state and gets one 502. Not knowing, the app warns and
  // names the payment ID instead of giving up. The second CANCEL asks again, finds the status S
  // set below, and shows the success without a question.
  sandbox.fail(POLL, { status: 502, times: 1 });
  await button(page, 'CANCEL').click();
  await expect(page.getByRole('dialog')).toContainText('Before you pay again, look up payment ID 7000001');
  await button(page, 'NO, GO BACK').click();
  sandbox.state.portals.payments.registered[0]!.status = 'S';
  await button(page, 'CANCEL').click();
  await expect(page.getByText('Payment successful!')).toBeVisible();
  await expect(page.getByRole('dialog')).toHaveCount(0);
});
