/*
 * The app is started while a server answers 503 a set number of times. Failures are registered
 * before the page is opened, and sandbox.requests then tells how often an endpoint was asked.
 */
import { expect, test } from './sandbox';

const CONFIGURATION = '/mobile/app/ws/lov/r/p/appSplash';
const RECEIPT_CONFIGURATION = '/pavexappsvc/svc/rest/config/fetchConfig.html';

test('a server that recovers in time is asked again without a word', async ({ page, sandbox }) => {
  sandbox.fail(CONFIGURATION, { status: 503, times: 2 });
  await page.goto('/');

  await expect(page).toHaveURL(/language/);
  // Two refusals and the answer that came after them make three requests.
  expect(sandbox.requests(CONFIGURATION)).toHaveLength(3);
  await expect(page.locator('mat-snack-bar-container')).toHaveCount(0);
});

test('a start that failed can be repeated, and says nothing twice', async ({ page, sandbox }) => {
  // One refusal more than above uses up the attempts, and the failure is shown.
  sandbox.fail(RECEIPT_CONFIGURATION, { status: 503, times: 3 });
  await page.goto('/');
  await expect(page.getByText('Service Unavailable')).toBeVisible();

  await page.keyboard.press('Escape');
  await page.getByRole('button', { name: 'RETRY' }).click();

  await expect(page).toHaveURL(/language/);
  // RETRY repeats the whole start: this endpoint never failed, yet it is asked once in each of the
  // two starts.
  expect(sandbox.requests(CONFIGURATION)).toHaveLength(2);
  await page.getByText('English', { exact: true }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'OK' }).click();
  // A repeated start must not add the same notices a second time.
  await expect(page.getByRole('heading', { name: 'Pension papers' })).toHaveCount(1);
  await expect(page.getByRole('heading', { name: 'Payments at night' })).toHaveCount(1);
});
