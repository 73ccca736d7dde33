/*
 * Checks the dashboard that a vendor reaches after signing in: which tiles it shows, where they
 * lead and what happens when the menus or the session are lost. The menus come from one request,
 * which the tests make fail to see the fallback tiles or the return to the sign-in. Reloading the
 * page shows what survives in the browser.
 */
import { Page } from '@playwright/test';
import { expectAccessible } from './accessible';
import { button } from './employee';
import { expect, test } from './sandbox';
import { openVendor, signOut } from './signed-in';

const MENU = '/yelt-gws/api/json/rt/p/gtw.yelt.menu.dtls';

const tiles = (page: Page) => page.locator('app-yelt-dashboard p2-module-tile');
const tile = (page: Page, name: string) => tiles(page).getByRole('button', { name });

// Runs after each test, so one whose own steps pass still fails if the sandbox noted a fault.
test.afterEach(({ sandbox }) => expect(sandbox.state.portals.faults).toEqual([]));

test('a vendor finds his menus, and is still signed in after a reload', async ({ page, sandbox }) => {
  const scripts: Promise<string>[] = [];
  // Listens before the vendor signs in, so that the scripts of the first load are collected too.
  // None of them may contain the form frame, which the dashboard does not need.
  page.on('response', (response) => response.url().endsWith('.js') && scripts.push(response.text()));
  await openVendor(page, sandbox);
  await expect(tiles(page)).toHaveCount(9);
  await expect(tile(page, 'Profile Management')).toHaveCount(0);
  await page.waitForLoadState('networkidle');
  expect((await Promise.all(scripts)).join()).not.toContain('app-form-frame');

  await page.reload();
  await expect(tile(page, 'Stamp Requisition')).toBeVisible();
  await expect(signOut(page)).toBeVisible();

  await tile(page, 'Under Construction').click();
  await expect(page.getByRole('dialog')).toContainText('This service is unavailable at the moment.');
  await button(page, 'OK').click();
  // Set on the context because a route on the page would not cover the new window.
  await page.context().route('https://guides.example/**', (route) => route.fulfill({ body: 'Rules' }));
  // Awaited after the click but requested before it, or the window could open unnoticed.
  const opened = page.waitForEvent('popup');
  await tile(page, 'Stamp Rules').click();
  expect((await opened).url()).toBe('https://guides.example/stamps.pdf');
  await tile(page, 'Change Password').click();
  await expect(page).toHaveURL('/set-vendor-pw?mob=9100000001&mode=RESET');
  await button(page, 'Back').click();
  await tile(page, 'My Profile').click();
  await expect(page).toHaveURL('/yelt/ui?id=yelt.vendor.profile.screen');
  await expect(page.getByLabel('Vendor ID')).toHaveValue('V001');
  await page.reload();
  await expect(page.getByLabel('Vendor ID')).toHaveValue('V001');
});

test('without menus of his own, or when they are lost, a vendor gets those for stamps', async ({ page, sandbox }) => {
  // Compared as a list, so the number and order of the tiles count as well.
  const defaults = [/^Stamp Requisition.*raise/, /^Pay Now/, /^Stamp Requisition History/];
  await openVendor(page, sandbox, '9100000002');
  await expect(tiles(page)).toHaveText(defaults);

  sandbox.fail(MENU, { errDesc: 'E1:Closed for the night.' });
  await page.reload();
  await expect(page.locator('mat-snack-bar-container')).toBeVisible();
  await expect(tiles(page)).toHaveText(defaults);
  await expectAccessible(page);
  await tile(page, 'Pay Now').click();
  await expect(page).toHaveURL('/ui?id=pvx.stamp.requisition.make.payment.screen');
});

test('the dashboard is closed without a session, and a session that the servers end leads to the sign-in', async ({
  page,
  sandbox,
}) => {
  await page.goto('/yelt-dashboard');
  await expect(page).toHaveURL(/\/(splash|language|landing)$/);

  await openVendor(page, sandbox);
  await expect(tiles(page)).toHaveCount(9);
  // With this status the servers end the session. The stored entry checked below must then be
  // gone.
  sandbox.fail(MENU, { status: 203 });
  await page.reload();
  await expect(page).toHaveURL('/yelt-login');
  expect(await page.evaluate(() => Object.keys(sessionStorage))).not.toContain('o_data_6');
});
