import { Page } from '@playwright/test';
import { openSession } from '../sandbox/receipt/sessions';
import { arrivalOf } from '../sandbox/vendor/web-app';
import { button } from './employee';
import { expect, test } from './sandbox';
import { openVendor, signOut } from './signed-in';

const DETAILS = '/yelt-gws/oauth2/api/auth/user/yelt';
const MENU = '/yelt-gws/api/json/rt/p/gtw.yelt.menu.dtls';
const PROFILE = '/yelt/ui?id=yelt.vendor.profile.screen';

const stored = (page: Page) => page.evaluate(() => ({ local: { ...localStorage }, session: { ...sessionStorage } }));

test.beforeEach(({ sandbox }) => sandbox.settings({ isMobileApp: false }));
test.afterEach(({ sandbox }) => expect(sandbox.state.portals.faults).toEqual([]));

test('a vendor who comes from the web app is signed in, and Back does not repeat it', async ({ page, sandbox }) => {
  await page.goto('/yelt-ui//');
  await page.getByRole('link', { name: 'Gopal Saha' }).click();
  await expect(page).toHaveURL(PROFILE);
  expect(sandbox.requests().map(({ headers }) => headers['referer'])).not.toContainEqual(
    expect.stringContaining('clientId'),
  );
  const { session } = await stored(page);
  expect(session['userSessionData']).toBe(session['u_data']);
  expect(session['l_client_type']).toBeUndefined();

  await page.goBack();
  await expect(page).toHaveURL('/yelt-ui//');
  expect(sandbox.requests(DETAILS)).toHaveLength(1);
  await page.goto('/yelt-dashboard');
  await expect(page.getByRole('button', { name: 'Requisition History' })).toBeVisible();
  await expect(signOut(page)).toBeVisible();
  expect(sandbox.requests(MENU)).toHaveLength(1);
});

test('an arrival that proves nothing leaves no keys, and nobody signed in', async ({ page, sandbox }) => {
  const { portals } = sandbox.state;
  const { user } = portals.vendors[1];
  const arrival = arrivalOf(openSession(portals, user!));

  await openVendor(page, sandbox);
  await page.goto(arrival.replace('clientId=', 'clientId=A'));
  await expect(page.getByRole('dialog')).toContainText('Something went wrong');
  expect(sandbox.requests(DETAILS)).toEqual([]);
  // Whoever is signed in stays so: the address was all that was wrong.
  await button(page, 'OK').click();
  await expect(page).toHaveURL('/yelt-dashboard');

  portals.sessions = [];
  // As a sender writes it who forgets to encode it.
  await page.goto(arrival.replaceAll('%2B', '+'));
  await expect(page.getByRole('dialog')).toContainText('Something went wrong');
  await expect(page).toHaveURL('/yelt-sso');
  expect(sandbox.requests(DETAILS)).toHaveLength(1);
  await button(page, 'OK').click();
  await expect(page).toHaveURL('/yelt-login');
  const { local, session } = await stored(page);
  expect([...Object.keys(local), ...Object.keys(session)].filter((key) => /^(._data|userS)/.test(key))).toEqual([]);
});
