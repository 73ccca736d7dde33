/*
 * Checks the pages that only inform: the policy, the terms, the questions, and the about page on a
 * simulated phone. The sandbox fixture plays the server: a test sets a failure before the page
 * loads and afterwards counts the requests that arrived. A failure once set spoils a single load,
 * so the order of fail and reload decides what the page sees. The last test takes over the page's
 * clock, to look at moments that would otherwise pass too quickly.
 */
import { Page } from '@playwright/test';
import { openLanding, signIn, textsOf } from './employee';
import { expect, test } from './sandbox';

const ASSET = '/PAVEX/v2/svc/api/json/g/pvx.get.avatar';

const text = textsOf('eng');
const policy = (page: Page) => page.locator('app-policy');
const alert = (page: Page) => page.getByRole('dialog').filter({ hasText: 'Unable to fetch Privacy Policy' });
const toast = (page: Page) => page.locator('mat-snack-bar-container');

test('the policy shows its text in every script, runs none, and leads outside only', async ({ page, sandbox }) => {
  await page.goto('/policy');
  await expect(policy(page)).toContainText('আপনার মোবাইল নম্বর ও ই-মেল');
  await expect(policy(page)).toContainText('₹ 1,250, the date and the bank’s reference');
  await expect(policy(page).getByRole('link')).toHaveText(['on the web']);
  await expect(policy(page).getByRole('link')).toHaveAttribute('rel', 'noopener');
  await expect(policy(page).getByRole('link')).toHaveAttribute('target', '_blank');
  await expect(policy(page).locator('script, [onerror]')).toHaveCount(0);
  // The count above would miss a script that ran and was then removed, so the title is looked at
  // too.
  expect(await page.title()).not.toContain('has run');

  await page.reload();
  await expect(policy(page)).toContainText('₹ 1,250');
  // Two loads, one request: after the reload the text must come from what the first load kept.
  expect(sandbox.requests(ASSET)).toHaveLength(1);
});

test('a policy that cannot be had is told, and asked for again', async ({ page, sandbox }) => {
  sandbox.fail(ASSET, { status: 503 });
  await page.goto('/policy');
  await expect(alert(page)).toBeVisible();
  await expect(toast(page)).toBeVisible();

  // Now an answer does arrive, but with status F and no data. The dialog must still open, while
  // the toast belongs to the failed HTTP request alone.
  sandbox.fail(ASSET, { merge: { resp: { status: 'F', data: null } } });
  await page.reload();
  await expect(alert(page)).toBeVisible();
  await expect(toast(page)).toHaveCount(0);

  // Both failures are used up, so this load succeeds only if the earlier ones were not kept as the
  // answer.
  await page.reload();
  await expect(policy(page)).toContainText('₹ 1,250');
  await expect(alert(page)).toHaveCount(0);
});

test('the terms and the questions open by their addresses', async ({ page }) => {
  await page.goto('/terms');
  await expect(page.frameLocator('iframe').getByRole('heading')).toHaveText('Terms and Conditions');

  await page.goto('/faq');
  const panels = page.locator('app-faq').getByRole('button');
  await expect(panels).toHaveCount(16);
  await panels.first().click();
  await panels.nth(6).click();
  // A single expected text also demands a single match: opening the seventh panel must have closed
  // the first.
  await expect(page.locator('app-faq').getByRole('button', { expanded: true })).toHaveText('How do I make a payment?');
});

test('a phone covers the about page until it is shown, and no longer than it is open', async ({ page, sandbox }) => {
  await sandbox.device('android');
  // The clock has to be installed before the page opens, or the page's timers would escape it.
  await page.clock.install();
  await openLanding(page);
  await page.getByRole('button', { name: text('LOGIN_KAVO_BTN') }).click();
  await signIn(page, '9000000001', '1111');
  await page.getByRole('button', { name: text('CLOSE_BTN') }).click();
  const spinner = page.getByRole('progressbar').filter({ hasText: text('LOADING_LOADER') });
  const openAbout = async () => {
    await page.getByRole('button', { name: text('MENU_TITLE') }).click();
    const about = page.getByRole('button', { name: text('ABOUT_US_TITLE') });
    await about.waitFor();
    await page.waitForTimeout(500); // until the drawer has come to rest
    // The clock can only be paused at a time still to come. The extra second covers what passes
    // between reading the page's time and stopping it.
    await page.clock.pauseAt((await page.evaluate(() => Date.now())) + 1000);
    // Sends the click directly, without waiting for the checks that click() makes first.
    await about.dispatchEvent('click');
    await expect(spinner).toBeVisible();
    await page.clock.runFor(500);
    await expect(spinner).toBeVisible();
    await expect(page.locator('iframe')).toHaveCount(0);
  };

  await openAbout();
  // Time now moves by runFor alone. At 500 ms the spinner still stands and there is no frame; at
  // 750 ms the frame has taken its place.
  await page.clock.runFor(250);
  await expect(page.locator('iframe')).toBeVisible();
  await expect(spinner).toHaveCount(0);

  await page.clock.resume();
  await page.evaluate(() => window.simulatedPhone.pressBack());
  await expect(page).toHaveURL('/dashboard');
  await openAbout();
  // The clock is still paused, so the spinner must go because of the back key and not because its
  // time ran out.
  await page.evaluate(() => window.simulatedPhone.pressBack());
  await expect(spinner).toHaveCount(0);
  await page.clock.resume();
});
