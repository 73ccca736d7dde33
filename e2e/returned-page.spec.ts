/*
 * Tests what happens when the browser's Back brings up a page that it has kept whole in memory.
 * Such a page is marked first, then left and returned to, and the marks tell whether it went on
 * living or was loaded anew. After a sign-out it must begin anew; after a visit to the bank it
 * must stay, so that the same payment can be finished.
 */
import { createHash } from 'node:crypto';
import { Page } from '@playwright/test';
import { button, confirm, dismissNumbers } from './payment-steps';
import { expect, test } from './sandbox';
import { openSignedIn, openVendor, signOut } from './signed-in';

const digest = createHash('sha256').update('stamps-100').digest('hex');

// Playwright turns off what keeps left pages whole.
test.use({
  launchOptions: async ({ launchOptions }, use) =>
    use({ ...launchOptions, ignoreDefaultArgs: ['--disable-back-forward-cache'] }),
});
test.beforeEach(({ sandbox }) => sandbox.settings({ isMobileApp: false }));

/**
 * Leaves two marks with different lifetimes. The property on window is lost when the page loads
 * anew, while the note in localStorage, written when the page is shown again, survives that.
 */
const mark = (page: Page) =>
  page.evaluate(() => {
    Object.assign(window, { isMarked: true });
    window.addEventListener('pageshow', ({ persisted }) => localStorage.setItem('isWhole', String(persisted)));
  });

/** The browser has shown the marked page again as it was; and it has stayed, or begun anew. */
const expectReturn = (page: Page, hasStayed: boolean) =>
  expect(async () => {
    // A page that was restored and stayed gives 'true' and true; one that was restored and then
    // reloaded gives 'true' and false. The check is repeated because a reload may interrupt it.
    const seen = await page.evaluate(() => [localStorage.getItem('isWhole'), 'isMarked' in window]);
    expect(seen).toEqual(['true', hasStayed]);
  }).toPass({ timeout: 15_000 });

// The last value is how far back the marked page lies after the sign-out: two entries in the
// receipt portal, one in the vendor portal.
for (const [portal, open, address, next, steps] of [
  ['receipt', openSignedIn, '/p2-profile', '/p2-faq', -2],
  ['vendor', openVendor, '/yelt/ui?id=yelt.vendor.profile.screen', '/yelt-dashboard', -1],
] as const) {
  test(`${portal} portal: after a sign-out, a page that was left before begins anew`, async ({ page, sandbox }) => {
    await open(page, sandbox, undefined, address);
    await expect(page.getByRole('main').getByRole('textbox').first()).toBeVisible();
    // A page that still asks something isn't kept.
    await page.waitForLoadState('networkidle');
    await mark(page);
    await page.goto(next);
    await signOut(page).click();
    await button(page, 'YES, LOG OUT').click();
    await expect(page).toHaveURL(/pavex|language|landing/);
    await page.evaluate((by) => history.go(by), steps);
    await expectReturn(page, false);
  });
}

test('who comes back from the bank by Back pays the same payment', async ({ page, sandbox }) => {
  await openSignedIn(page, sandbox);
  await page.goto(`/p2-payment/external?uuid=stamps-100&data1=${digest}`);
  await confirm(page);
  await dismissNumbers(page);
  await page.waitForLoadState('networkidle');
  await mark(page);
  await button(page, 'PAY NOW').click();
  await expect(button(page, 'paid')).toBeVisible();
  await page.evaluate(() => history.back());
  await expectReturn(page, true);
  await expect(signOut(page)).toBeVisible();
  await button(page, 'CANCEL').click();
  await expect(page.getByRole('dialog')).toContainText('Your payment may have been made.');
  await button(page, 'NO, GO BACK').click();
  await button(page, 'PAY NOW').click();
  // This time the payment goes through, which is why the return further down must no longer offer
  // PAY NOW.
  await button(page, 'paid').click();
  await expect(page.getByText('Payment successful!')).toBeVisible();

  // Two steps back the browser shows the page once more from which it was paid.
  await page.evaluate(() => history.go(-2));
  await expect(page).toHaveURL('/pavex');
  await expect(button(page, 'PAY NOW')).toHaveCount(0);
});
