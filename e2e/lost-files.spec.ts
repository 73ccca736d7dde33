/*
 * Checks what a person meets when the script that draws a screen cannot be fetched. One helper
 * answers 404 for the script that holds a given element, and the function it returns ends the
 * loss, so a test decides whether the next try finds the file or misses it again. The loss has to
 * begin before the screen is first opened, because a script that the page has already loaded is
 * not fetched again. The last test loses nothing: it follows the way from a directly opened page
 * to the landing page.
 */
import { Page } from '@playwright/test';
import { back, button, card, openLanding, textsOf } from './employee';
import { expect, test } from './sandbox';
import { openSignedIn, signInAt, signOut } from './signed-in';

const text = textsOf('eng');
const question = (page: Page) => page.getByRole('dialog').filter({ hasText: text('DIALOG.ERROR_MSG') });
const answer = (page: Page, key: string) =>
  question(page)
    .getByRole('button', { name: text(key) })
    .click();

/** Loses the code that draws this element until the returned function is called. */
async function lose(page: Page, element: string): Promise<() => void> {
  // A built component carries its selector in its script, for app-login as
  // selectors:[["app-login"]]. The dots accept whichever quote mark stands there.
  const drawn = new RegExp(`selectors:\\[\\[.${element}.]`);
  let isLost = true;
  await page.route('**/*.js', async (route) => {
    // Fetched even while it is lost, since the text alone tells whether this script draws the
    // element. Scripts that don't match pass through unchanged.
    const response = await route.fetch();
    const isGone = isLost && drawn.test(await response.text());
    await route.fulfill(isGone ? { status: 404 } : { response });
  });
  return () => (isLost = false);
}

test('a screen that cannot be fetched says so, and opens as soon as it can', async ({ page }) => {
  await openLanding(page);
  const find = await lose(page, 'app-login');
  await card(page, 'LOGIN_KAVO_BTN').click();
  await answer(page, 'DIALOG.STAY_STATUS');
  await expect(question(page)).toHaveCount(0);

  await card(page, 'LOGIN_KAVO_BTN').click();
  await expect(question(page)).toBeVisible();
  // Found before the answer is given, because the answer tries again at once. A second miss would
  // start the page anew, as the next test shows.
  find();
  await answer(page, 'DIALOG.ERROR_STATUS');
  await expect(page).toHaveURL('/login');
  await back(page).click();
  await expect(page).toHaveURL('/landing');
});

test('a page older than the files on the server starts anew', async ({ page }) => {
  await openLanding(page);
  await lose(page, 'app-guest');
  await card(page, 'GUEST_TITLE').click();
  // Listened for before the click: a request that goes out at once would be over before a later
  // wait began.
  const restarted = page.waitForRequest('**/settings.json');
  await answer(page, 'DIALOG.ERROR_STATUS');
  await restarted;
  await expect(card(page, 'GUEST_TITLE')).toBeVisible();
});

test('a first screen that cannot be fetched keeps its address and its session', async ({ page, sandbox }) => {
  await sandbox.settings({ isMobileApp: false });
  await openSignedIn(page, sandbox);
  const find = await lose(page, 'app-payment-result');
  const address = '/p2-paymentresult?mode=mobile-app-pending';
  await page.goto(`/#${address}`);
  await expect(question(page)).toBeVisible();
  await expect(page.locator('p2-toolbar')).toBeVisible();
  await expect(page).toHaveURL(address);

  // Lost once more: the page loads anew. What the portal then says of its servers doesn't end it either.
  sandbox.fail('/PAVEX/v2/svc/api/json/pvx.config', { status: 503, times: 1, delay: 1500 });
  const reloaded = page.waitForEvent('load');
  await answer(page, 'DIALOG.ERROR_STATUS');
  await reloaded;
  await expect(page.locator('main h1')).toContainText('unavailable');
  await expect(page.locator('mat-dialog-container')).toHaveText([/RETRY/]);
  await expect(page).toHaveURL(address);

  // The loss belongs to the page's route and outlasts reloads, so it has to be ended before this
  // one.
  find();
  await page.reload();
  await expect(page.getByText('Payment pending.')).toBeVisible();
  await expect(signOut(page)).toBeVisible();
});

test('each tap on the menu button asks again for a menu that could not be fetched', async ({ page, sandbox }) => {
  const find = await lose(page, 'app-drawer');
  await signInAt(page, sandbox, 'ANITA01', 'ULVO');
  await button(page, text('MENU_TITLE')).click();
  await expect(page.getByText('Something Went Wrong')).toBeVisible();
  find();
  await button(page, text('MENU_TITLE')).click();
  await expect(button(page, text('SETTINGS_TITLE'))).toBeVisible();
});

test('who came by an address is asked for the language on the way to the landing page', async ({ page }) => {
  await page.goto('/faq');
  await back(page).click();
  await page.getByRole('button', { name: 'Bengali' }).click();
  await page.getByRole('button', { name: 'OK', exact: true }).click();
  await expect(page).toHaveURL('/landing');
});
