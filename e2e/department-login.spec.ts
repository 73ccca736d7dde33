import { Page } from '@playwright/test';
import { PASSWORD } from '../sandbox/receipt/people';
import { storageOf } from '../sandbox/receipt/sessions';
import { button, chooseOption, fillIn } from './forms';
import { expect, test } from './sandbox';

const tiles = (page: Page) => page.locator('p2-module-tile');
const session = (page: Page) => page.evaluate(() => ({ ...sessionStorage }) as Record<string, string>);
const rowNames = (base64: string) =>
  (JSON.parse(Buffer.from(base64, 'base64').toString()) as { s_menu_text: string }[]).map((row) => row.s_menu_text);

test.afterEach(({ sandbox }) => expect(sandbox.state.portals.faults).toEqual([]));

test('a department user signs in, works from the tiles of the role, and leaves nothing behind', async ({
  page,
  sandbox,
}) => {
  await sandbox.settings({ isMobileApp: false });
  await page.goto('/pavex');
  await page.locator('p2-action-tiles').getByRole('button', { name: 'Departmental Activities' }).click();
  await fillIn(page, { 'User ID': 'D1001', Password: PASSWORD, 'Enter text': 'abc123' });
  await page.getByLabel('Department', { exact: true }).fill('heal');
  await page.getByRole('option', { name: 'Health and Family Welfare' }).click();
  await chooseOption(page, page, 'Office', 'Drug Control Office');
  await button(page, 'LOGIN').click();

  await expect(page).toHaveURL('/p2-dashboard');
  await expect(tiles(page)).toHaveText([/^Receipts/, /^রসিদ ও ফেরত/, /^Sample Challan/]);
  const { accessToken, refreshToken } = sandbox.state.portals.sessions[0]!;
  const { u_modules, ...left } = storageOf(sandbox.state.portals.sessions[0]!);
  const stored = await session(page);
  expect(stored).toMatchObject(left);
  expect(rowNames(stored['u_modules']!)).toEqual(expect.arrayContaining(['Circulars', ...rowNames(u_modules!)]));

  await tiles(page).filter({ hasText: 'রসিদ ও ফেরত' }).click();
  await expect(tiles(page)).toHaveText([/^Refund Status/, /^Duplicate Receipt/]);
  await page.reload();
  await expect(tiles(page)).toHaveText([/^Refund Status/, /^Duplicate Receipt/]);
  await button(page, 'Back').click();
  await expect(tiles(page)).toHaveCount(3);
  await button(page, 'Menu').click();
  await expect(page.getByText('Welcome, Anil Roy')).toBeVisible();
  await page.locator('p2-drawer').getByRole('button', { name: 'Receipts' }).click();
  await expect(page).toHaveURL('/ui?id=pvx.receipt.search');

  await page.getByRole('banner').getByRole('button', { name: 'Logout' }).click();
  await button(page, 'YES, LOG OUT').click();
  await expect(page).toHaveURL('/pavex');
  const traces = await page.evaluate(() => JSON.stringify([{ ...localStorage }, { ...sessionStorage }]));
  for (const secret of [PASSWORD, accessToken, refreshToken, left['o_data_7']!]) expect(traces).not.toContain(secret);
});
