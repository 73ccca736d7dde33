/*
 * Walks a vendor through paying a stamp requisition in the phone app, in a browser window of its
 * own and in the web build, where the payment page replaces the app. The tests with a polled
 * payment run on a fake clock: `pass` moves it on and counts the questions that reached the
 * sandbox, so minutes of waiting take moments. `payOnPhone` builds on `openHistory` and leaves the
 * payment page open in an iframe. What the servers answer is steered through the sandbox's state,
 * settings and prepared failures.
 */
import { Page } from '@playwright/test';
import { chooseOption } from './forms';
import { button, confirm, dismissNumbers } from './payment-steps';
import { TestSandbox, expect, test } from './sandbox';
import { openVendor } from './signed-in';

const POLL = '/PAVEX/ws/rest/pollStampStatus.do';

/**
 * The name is put into the pattern unescaped and only has to start the button's label, so text
 * after it doesn't matter.
 */
const tile = (page: Page, name: string) => page.getByRole('button', { name: new RegExp(`^${name}`) });
/** Of the only requisition. */
const status = (page: Page, text: string) => page.getByRole('main').getByText(text, { exact: true });
const paying = (page: Page) => page.frameLocator('iframe');

/**
 * Waiting for "Unpaid" proves the starting point, so a later "Paid" can only come from the
 * payment.
 */
async function openHistory(page: Page, sandbox: TestSandbox): Promise<void> {
  await openVendor(page, sandbox);
  await tile(page, 'Requisition History').click();
  await expect(status(page, 'Unpaid')).toBeVisible();
}

/**
 * The device and the clock are set before the app is opened, so that its timers are started on the
 * fake clock.
 */
async function payOnPhone(page: Page, sandbox: TestSandbox): Promise<void> {
  await sandbox.device('android');
  await page.clock.install();
  await openHistory(page, sandbox);
  await button(page, 'Pay').click();
  await expect(paying(page).getByText('Requisition REQ000001: ₹4200')).toBeVisible();
}

/** The next question is asked. */
async function pass(page: Page, sandbox: TestSandbox, seconds: number): Promise<void> {
  // Counted before the clock moves, or questions asked meanwhile would be missed.
  const asked = sandbox.requests(POLL).length;
  await page.clock.runFor(seconds * 1000);
  // One question is due every 50 seconds: 250 seconds must add five. Seconds that aren't a
  // multiple of 50 give a fraction, which no count can match.
  await expect.poll(() => sandbox.requests(POLL).length).toBe(asked + seconds / 50);
}

test.afterEach(({ sandbox }) => expect(sandbox.state.portals.faults).toEqual([]));

test('a requisition is paid over the app, which tells it and leads home', async ({ page, sandbox }) => {
  await payOnPhone(page, sandbox);
  await button(paying(page), 'Pay').click();
  await expect(paying(page).getByText('Thank you.')).toBeVisible();
  await pass(page, sandbox, 50);
  await expect(page.getByRole('dialog')).toContainText('Payment completed successfully.');
  await expect(page.locator('iframe')).toHaveCount(0);
  await button(page, 'OK').click();
  await expect(page).toHaveURL('/yelt-dashboard');
  await tile(page, 'Requisition History').click();
  await expect(status(page, 'Paid')).toBeVisible();
});

test('in a browser the payment has a window of its own, which closes likewise', async ({ page, sandbox }) => {
  await page.clock.install();
  await openHistory(page, sandbox);
  // The wait starts before the press, since a window opened earlier than that would go unnoticed.
  const opened = page.waitForEvent('popup');
  await button(page, 'Pay').click();
  const popup = await opened;
  await button(popup, 'Pay').click();
  await expect(popup.getByText('Thank you.')).toBeVisible();
  await pass(page, sandbox, 50);
  await expect(page.getByRole('dialog')).toContainText('Payment completed successfully.');
  expect(popup.isClosed()).toBe(true);
});

test('in the web build the page takes the place of the app, and the way back leads to the history', async ({
  page,
  sandbox,
}) => {
  await sandbox.settings({ isMobileApp: false });
  await openHistory(page, sandbox);
  await button(page, 'Pay').click();
  // The first press was on the app's own button, this one is on the payment page that has taken
  // its place in the same tab.
  await button(page, 'Pay').click();
  await expect(page.getByText('Thank you.')).toBeVisible();
  await page.goBack();
  await page.goBack();
  await expect(status(page, 'Paid')).toBeVisible();
  // Without the app on the screen nothing asks for the status. The history shows the outcome by
  // itself.
  expect(sandbox.requests(POLL)).toHaveLength(0);
});

test('a refused payment is told, also where the servers silence the app', async ({ page, sandbox }) => {
  sandbox.state.portals.configuration.config[0]!.logging_flag = 'N';
  await payOnPhone(page, sandbox);
  await button(paying(page), 'Fail').click();
  await expect(paying(page).getByText('The bank has refused.')).toBeVisible();
  await pass(page, sandbox, 50);
  await expect(page.getByRole('dialog')).toContainText('Payment failed');
});

test('a payment may take five minutes, and a lost question ends nothing', async ({ page, sandbox }) => {
  await payOnPhone(page, sandbox);
  // One of the five questions in the next 250 seconds gets a 504, yet the payment page must stay.
  // The sixth, at 300 seconds, is the one that ends the waiting.
  sandbox.fail(POLL, { status: 504 });
  await pass(page, sandbox, 250);
  await expect(paying(page).getByText('Requisition')).toBeVisible();
  await pass(page, sandbox, 50);
  await expect(page.getByRole('dialog')).toContainText(
    'Please check payment status from the requisition history page.',
  );
  await expect(page.locator('iframe')).toHaveCount(0);
});

test('who leaves the history while he pays is not disturbed elsewhere', async ({ page, sandbox }) => {
  await payOnPhone(page, sandbox);
  await button(page, 'Close window').click();
  await button(page, 'Back').click();
  await tile(page, 'Stamp Requisition').click();
  await chooseOption(page, page, 'Collect from', 'Howrah Treasury');
  // The outcome changes only once the vendor is on another screen, where a question still being
  // asked could bring up a message.
  sandbox.state.portals.requisitions[0]!.outcome = 'S';
  const asked = sandbox.requests(POLL).length;
  // Two intervals of 50 seconds go by, so polling that had gone on would show in the count.
  await page.clock.runFor(100_000);
  await expect(page.getByRole('combobox', { name: 'Collect from' })).toContainText('Howrah Treasury');
  await expect(page.getByRole('dialog')).toHaveCount(0);
  expect(sandbox.requests(POLL)).toHaveLength(asked);
});

test("where the servers name the receipt portal's home, vendors come to their own", async ({ page, sandbox }) => {
  const redirectUrl = '/pavex';
  // Only the address is merged into the answer. The vendor must still land on his own dashboard,
  // not on `/pavex`.
  sandbox.fail('/PAVEX/v2/svc/api/json/yelt.stamp.requisition.pay', { merge: { resp: { data: { redirectUrl } } } });
  await openVendor(page, sandbox, '9100000001', '/ui?id=pvx.stamp.requisition.make.payment.screen');
  await button(page, 'Pay').click();
  await expect(page).toHaveURL('/yelt-dashboard');
});

for (const build of ['phone', 'web']) {
  test(`"Pay Now" leads through the receipt portal's payment and back to the dashboard (${build} build)`, async ({
    page,
    sandbox,
  }) => {
    const isMobileApp = build === 'phone';
    await sandbox.settings({ isMobileApp });
    if (isMobileApp) await sandbox.device('android');
    // The vendor's menu is emptied before he signs in, and "Pay Now" has to be offered all the
    // same.
    sandbox.state.portals.vendors[0]!.menu = [];
    await openVendor(page, sandbox);
    await tile(page, 'Pay Now').click();
    await expect(page.getByText('REQ000001')).toBeVisible();
    // The screen must find its requisition again after a reload, with nothing kept in memory.
    await page.reload();
    await button(page, 'Pay').click();
    await confirm(page);
    await dismissNumbers(page);
    await button(page, 'PAY NOW').click();
    // The phone build shows the payment in an iframe, the web build in the page itself.
    await button(isMobileApp ? paying(page) : page, 'paid').click();
    await expect(page.getByText('Payment successful!')).toBeVisible();
    await page.getByRole('link', { name: 'GO HOME' }).click();
    await expect(page).toHaveURL('/yelt-dashboard');
    // A second visit proves that the paid requisition is no longer offered.
    await tile(page, 'Pay Now').click();
    await expect(page.getByText('No Data Found')).toBeVisible();
  });
}
