/*
 * Drives a browser through the handover of a signed-in vendor from the web app to this one, where
 * the address of arrival carries the session. The tests play the servers' side through the
 * sandbox: they open sessions there, make chosen answers fail or lag, and take sessions away. They
 * then compare the address the page ends on, the requests that arrived and what is left in the
 * browser's storage. Around each test, the hooks set the app up as no mobile app and demand that
 * the portals have noted no faults.
 */
import { Page } from '@playwright/test';
import { PASSWORD } from '../sandbox/receipt/people';
import { openSession } from '../sandbox/receipt/sessions';
import { arrivalOf } from '../sandbox/stamp-vendor/web-app';
import { button, chooseOption, confirmEntries, fillIn } from './forms';
import { expect, test } from './sandbox';
import { openVendor, signOut } from './signed-in';

const DETAILS = '/yelt-gws/oauth2/api/auth/user/yelt';
const SAVE = '/yelt-gws/api/json/pvx.stamp.requisition.save';
const SIGN_OUT = '/yelt-oauth2/api/auth/logout/pvx';
const MENU = '/yelt-gws/api/json/rt/p/gtw.yelt.menu.dtls';
const PROFILE = '/yelt/ui?id=yelt.vendor.profile.screen';

/**
 * The spread copies the entries into plain objects within the page, because evaluate brings back
 * serialisable values, not live Storage objects.
 */
const stored = (page: Page) => page.evaluate(() => ({ local: { ...localStorage }, session: { ...sessionStorage } }));

test.beforeEach(({ sandbox }) => sandbox.settings({ isMobileApp: false }));
test.afterEach(({ sandbox }) => expect(sandbox.state.portals.faults).toEqual([]));

test('a vendor who comes from the web app is signed in, and Back does not repeat it', async ({ page, sandbox }) => {
  await page.goto('/yelt-ui//');
  await page.getByRole('link', { name: 'Gopal Saha' }).click();
  await expect(page).toHaveURL(PROFILE);
  // The address of arrival contains clientId, so a request sent from that page could give it away
  // in its referer header.
  expect(sandbox.requests().map(({ headers }) => headers['referer'])).not.toContainEqual(
    expect.stringContaining('clientId'),
  );
  const { session } = await stored(page);
  expect(session['userSessionData']).toBe(session['u_data']);
  expect(session['l_client_type']).toBeUndefined();
  await expect(page.getByLabel('Vendor ID')).toHaveValue('V001');
  await expect(page.getByLabel('Landlord')).toHaveValue('রমা দাস');

  await page.goBack();
  await expect(page).toHaveURL('/yelt-ui//');
  // Back has to pass over the arrival: a second request here would mean that the handover ran
  // again.
  expect(sandbox.requests(DETAILS)).toHaveLength(1);
  await page.goto('/yelt-dashboard');
  await expect(page.getByRole('button', { name: 'Requisition History' })).toBeVisible();
  await expect(signOut(page)).toBeVisible();
  // Counted over the whole test: arrival, Back and the fresh load of the dashboard together ask
  // for the menu once.
  expect(sandbox.requests(MENU)).toHaveLength(1);
});

test('nothing of a vendor who came from the web app gets into the requisition of the next', async ({
  page,
  sandbox,
}) => {
  await page.goto('/yelt-ui/');
  await page.getByRole('link', { name: 'Gopal Saha' }).click();
  await expect(page.getByLabel('Vendor ID')).toHaveValue('V001');
  // The session has gone, but not all that came with it.
  await page.evaluate(() => sessionStorage.removeItem('o_data_6'));
  // The second vendor signs in within the same tab, so whatever the first one left in
  // sessionStorage is still there to be picked up.
  await page.goto('/yelt-login');
  await fillIn(page, { 'Mobile No.': '9100000002' });
  await page.getByRole('radio', { name: 'Password' }).click();
  await page.getByLabel('Password', { exact: true }).last().fill(PASSWORD);
  await button(page, 'LOGIN').click();
  await page.getByRole('button', { name: 'Stamp Requisition Use' }).click();
  await expect(page.getByLabel('Vendor ID')).toHaveValue('V002');
  await chooseOption(page, page, 'Collect from', 'Howrah Treasury');
  await chooseOption(page, page, 'Category', 'Court fee');
  await chooseOption(page, page, 'Denomination', '₹50');
  await fillIn(page, { Quantity: '10' });
  await button(page, 'SAVE').click();
  await confirmEntries(page, 'Your requisition has the number REQ000002.');
  const [saved] = sandbox.requests(SAVE);
  // Searches the whole body as text, so the first vendor's name, ID or mobile number fails the
  // test in whatever member it sits.
  expect(JSON.stringify(saved.body)).not.toMatch(/Gopal|V001|9100000001/);
});

test('an arrival that proves nothing leaves no keys, and nobody signed in', async ({ page, sandbox }) => {
  const { portals } = sandbox.state;
  const { user } = portals.vendors[1];
  const arrival = arrivalOf(openSession(portals, user!));

  await openVendor(page, sandbox);
  await page.goto(arrival.replace('clientId=', 'clientId=A'));
  await expect(page.getByRole('dialog')).toContainText('Something went wrong');
  // The altered clientId is turned down before any server is asked.
  expect(sandbox.requests(DETAILS)).toEqual([]);
  // Whoever is signed in stays so: the address was all that was wrong.
  await button(page, 'OK').click();
  await expect(page).toHaveURL('/yelt-dashboard');

  // The session that was handed over has ended, not the one that is open here.
  sandbox.fail(DETAILS, { status: 203, body: '{"resp":{"status":"F"}}' });
  await page.goto(arrival);
  await button(page, 'OK').click();
  await expect(page).toHaveURL('/yelt-dashboard');
  await expect(signOut(page)).toBeVisible();

  // This ends the session of the vendor at the browser as well as the one in the address, which is
  // why the way now leads to the login and not to the dashboard.
  portals.sessions = [];
  // As a sender writes it who forgets to encode it.
  await page.goto(arrival.replaceAll('%2B', '+'));
  await expect(page.getByRole('dialog')).toContainText('Something went wrong');
  await expect(page).toHaveURL('/yelt-sso');
  // The second and the third arrival asked once each. The first, with its altered clientId, adds
  // nothing to the count.
  expect(sandbox.requests(DETAILS)).toHaveLength(2);
  await button(page, 'OK').click();
  await expect(page).toHaveURL('/yelt-login');
  const { local, session } = await stored(page);
  // The pattern takes keys that begin with one character and _data, such as u_data or o_data_6,
  // and those that begin with userS, such as userSessionData.
  expect([...Object.keys(local), ...Object.keys(session)].filter((key) => /^(._data|userS)/.test(key))).toEqual([]);
});

test('who is signed in as somebody else decides whose account goes on', async ({ page, sandbox }) => {
  const { portals } = sandbox.state;
  await openVendor(page, sandbox);
  // toContain compares objects by identity, so this very session is what the checks below look for
  // at the servers.
  const [present] = portals.sessions;
  const arrival = arrivalOf(openSession(portals, portals.vendors[1]!.user!));

  await page.goto(arrival);
  const question = page.getByRole('dialog');
  await expect(question).toContainText('You are signed in as Gopal Saha.');
  await button(question, 'NO').click();
  await expect(page).toHaveURL('/yelt-dashboard');
  expect(portals.sessions).toContain(present);

  // The answer is held back for a minute, so the reload cuts the handover off halfway. The vendor
  // who was there before must still be signed in then.
  sandbox.fail(DETAILS, { delay: 60_000 });
  // The wait begins before the navigation, since a request sent during goto would otherwise be
  // missed.
  const asked = page.waitForRequest(`**${DETAILS}/**`);
  await page.goto(arrival);
  await asked;
  await page.reload();
  await expect(page).toHaveURL('/yelt-dashboard');
  await expect(signOut(page)).toBeVisible();

  sandbox.fail(SIGN_OUT, { delay: 10_000 });
  await page.goto(arrival);
  await button(question, 'YES').click();
  await expect(page.getByLabel('Vendor ID')).toHaveValue('V002');
  // The old session may outlast the change of vendor, as the sign-out answer takes ten seconds; 15
  // seconds of polling leave room for that.
  await expect.poll(() => portals.sessions, { timeout: 15_000 }).not.toContain(present);
});
