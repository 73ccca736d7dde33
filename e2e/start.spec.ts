/*
 * Checks what a start rests on: the settings fetched from settings.json, another try when they
 * fail to come, and the server's choice of addresses that get the start page. The first two tests
 * use a browser page, the last asks the server directly.
 */
import { expect, test } from './sandbox';

test('the app starts from its settings, at any address of its own', async ({ page, sandbox }) => {
  const errors: Error[] = [];
  page.on('pageerror', (error) => errors.push(error));
  await sandbox.settings({ debug: true });
  // The wait begins before the navigation, as an answer that came earlier would be missed.
  const settings = page.waitForResponse('**/settings.json');

  await page.goto('/');

  expect(await (await settings).json()).toMatchObject({ debug: true, isMobileApp: true });
  await expect(page).toHaveTitle('ZumKavo');
  await expect(page.locator('app-root router-outlet')).toBeAttached();
  expect(errors).toEqual([]);
});

test('a start without settings offers another try', async ({ page }) => {
  // Only the first request is refused, so the one made by RETRY gets through.
  await page.route('**/settings.json', (route) => route.fulfill({ status: 503 }), { times: 1 });
  await page.goto('/');

  await page.getByRole('button', { name: 'RETRY' }).click();

  await expect(page.locator('app-root router-outlet')).toBeAttached();
});

test('only addresses of the app fall back to the start page', async ({ request }) => {
  // Case matters, and a script that doesn't exist gets a 404, not the start page.
  const statuses = { '/faq': 200, '/mobile/none': 404, '/PAVEX': 404, '/none.js': 404, '/native-bridge.js': 404 };
  for (const [address, status] of Object.entries(statuses)) {
    expect((await request.get(address)).status(), address).toBe(status);
  }
});
