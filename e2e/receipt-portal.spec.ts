// The routes bring the router with them, which is compiled only when it is built into the app.
import '@angular/compiler';
import { readFileSync } from 'node:fs';
import { Locator, Page } from '@playwright/test';
import { startSession, storageOf } from '../sandbox/receipt/sessions';
import { receiptRoutes } from '../src/app/receipt.routes';

import { button, openLanding } from './employee';
import { expectAccessible } from './accessible';
import { expect, test } from './sandbox';
import { openSignedIn, openVendor, signOut } from './signed-in';

/**
 * The paths of the receipt portal share this prefix and the vendor configuration has another, so
 * the requests that the sandbox has recorded can be counted for each portal on its own.
 */
const RECEIPT = '/PAVEX/v2/svc';
const CONFIGURATION = `${RECEIPT}/api/json/pvx.config`;
const VENDOR_CONFIGURATION = '/yelt-gws/api/json/yelt.config';
const ASSETS = `${RECEIPT}/api/json/g/pvx.get.avatar`;
const LOGOUT = `${RECEIPT}/oauth2/api/auth/logout/pvx`;
const STATISTICS = `${RECEIPT}/api/json/rt/p/gtw.pavex.statistics`;

const tile = (page: Page, name: string) => page.locator('p2-action-tiles').getByRole('button', { name });
/**
 * Tests ask this for a count of 0, which means that the layer has been taken out of the page and
 * not merely hidden.
 */
const busyLayer = (page: Page) => page.getByText('Please wait, loading...');
const dialog = (page: Page) => page.getByRole('dialog');
/**
 * Matches an address that ends in a bare slash, /splash, /language or /landing. An address such as
 * /pavex fails, because nothing else may follow the last slash, not even a query.
 */
const employeeStart = (page: Page) => expect(page).toHaveURL(/\/(splash|language|landing)?$/);

/**
 * Spreading copies both storages into plain objects, which can be handed from the browser to the
 * test. It is a snapshot, so checks on something that changes later must call it again, as the
 * polls do.
 */
const stored = (page: Page) => page.evaluate(() => ({ local: { ...localStorage }, session: { ...sessionStorage } }));

/** The keys of what outlives the page, after adding some. */
function storedRecords(page: Page, added: string[] = []): Promise<IDBValidKey[]> {
  // The callback runs in the browser and sees nothing of this module. That is why its helper is
  // defined inside it and the keys are passed as an argument.
  return page.evaluate(async (keys) => {
    const answerOf = <T>(request: IDBRequest<T>) =>
      new Promise<T>((resolve) => (request.onsuccess = () => resolve(request.result)));
    // Without a version number an existing database opens at the version it has. If it did not
    // exist yet, an empty one would be created and the transaction below would throw, so call this
    // only after the portal has made its store.
    const database = await answerOf(indexedDB.open('pavex'));
    // Adding and listing share one transaction. Its requests run in order, so the list already
    // contains the keys just added.
    const records = database.transaction('entries', 'readwrite').objectStore('entries');
    keys.forEach((key) => records.put('1', key));
    const all = await answerOf(records.getAllKeys());
    // A connection left open would block a later upgrade or deletion of the database by the page.
    database.close();
    return all;
  }, added);
}

// The default for all tests here. A test that needs other settings calls this again before it
// opens the page.
test.beforeEach(({ sandbox }) => sandbox.settings({ isMobileApp: false }));
// Runs after each test, so a test must not end with a request still hanging. A fault noted by the
// sandbox fails the test even if the page looked right.
test.afterEach(async ({ page, sandbox }) => {
  await expect(busyLayer(page)).toHaveCount(0);
  expect(sandbox.state.portals.faults).toEqual([]);
});

test('the landing page loads nothing of the portals behind it', async ({ page }) => {
  const scripts: Promise<string>[] = [];
  // The listener has to be in place before the page opens, or the first scripts would be missed.
  // Only addresses that end in .js count, and their bodies are read while the page is still there.
  page.on('response', (response) => response.url().endsWith('.js') && scripts.push(response.text()));
  await openLanding(page);
  // Scripts fetched shortly after the start must be in the list before it is joined.
  await page.waitForLoadState('networkidle');
  const texts = (await Promise.all(scripts)).join();
  // Shows that scripts were really collected. With an empty list the negative check below would
  // pass without proving anything.
  expect(texts).toContain('app-landing');
  expect(texts).not.toMatch(/PAVEX2 services|RSAES-PKCS1/);
});

test('from the landing page to the portal, around in it, and back', async ({ page, sandbox }) => {
  await openLanding(page);
  await page.getByRole('button', { name: 'Pay through Pavex' }).click();
  await expect(tile(page, 'Pay Now')).toBeVisible();

  // The first request is taken out and the rest must be empty: the portal asks for its
  // configuration exactly once, however many parts of the screen depend on it.
  const [configuration, ...more] = sandbox.requests(CONFIGURATION);
  expect(more).toEqual([]);
  expect(configuration.body).toEqual({ req: {}, src: {} });
  expect((await stored(page)).local).toMatchObject({
    'unique-tab-id': expect.any(String),
    'p2-engine-id': expect.any(String),
  });
  await expect(page.locator('p2-carousel-swiper').getByAltText('Slideshow')).toHaveCount(2);
  await expect(page.getByRole('contentinfo').getByRole('button', { name: 'Treasury' })).toBeVisible();

  await button(page, 'Menu').click();
  // An array demands these entries in this order and no others, so a new menu entry must be added
  // here too.
  await expect(page.locator('p2-drawer [mat-list-item]')).toHaveText([
    'Login',
    'Payments',
    'Register a Complaint',
    'Applications',
    'Circulars',
    'চালান অনুসন্ধান',
    'Sample Challan',
    'User Guidelines',
    'Know your Service / Head of Account',
    'Information',
    'Officers and Banks',
    'Help Desk',
    'About Us',
    'Go to PAVEX 1.0',
    'Exit PAVEX',
  ]);
  await button(page, 'Payments').click();
  await expect(button(page, 'Make Payment')).toBeVisible();
  await button(page, 'Close menu').click();

  await tile(page, 'Latest Notifications').click();
  await expect(dialog(page)).toContainText('এখন চালান বাংলায় পাওয়া যায়।');
  await button(page, 'OK').click();
  await tile(page, 'Statistics').click();
  await expect(dialog(page).locator('b')).toHaveText(['1204566', '3120', '88123', '7654321']);
  await button(page, 'OK').click();

  await tile(page, 'GRN Status').click();
  await expect(page).toHaveURL('/ui?id=pvx.grn.status');
  // The trail is kept in the session storage as JSON. Opening a screen makes Home inactive and
  // appends the new address as the active entry.
  expect(JSON.parse((await stored(page)).session['breadcrumbItems'])).toEqual([
    expect.objectContaining({ label: 'Home', isActive: false }),
    { url: '/ui?id=pvx.grn.status', label: 'GRN Status', isActive: true },
  ]);
  await button(page, 'Back').click();
  await expect(page).toHaveURL('/pavex');
  await page.getByRole('contentinfo').getByRole('button', { name: 'FAQ' }).click();
  await expect(page).toHaveURL('/p2-faq');
  await page.getByRole('link', { name: 'Home' }).click();

  await button(page, 'Menu').click();
  await button(page, 'Exit PAVEX').click();
  await employeeStart(page);
  await expect(page.getByRole('button', { name: 'Pay through Pavex' })).toBeVisible();
});

test('a signed-in user is known after a reload, and gone after the sign-out', async ({ page, sandbox }) => {
  await openSignedIn(page, sandbox);
  // Plants one session key that has to survive the sign-out, and three local keys that have to go.
  // The shared text makes the copies easy to find again by value.
  await page.evaluate(() => {
    sessionStorage.setItem('l1-popup-dismissed', 'true');
    for (const key of ['s_data', 'o_data_6', 'o_data_7']) localStorage.setItem(key, 'a copy');
  });
  await button(page, 'Menu').click();
  await expect(page.getByText('Welcome, রমা দাস')).toBeVisible();
  await page.locator('p2-drawer').getByRole('button', { name: 'Logout' }).click();
  await button(page, 'CANCEL').click();
  // Cancelling the question must leave the session on the server untouched.
  expect(sandbox.state.portals.sessions).toHaveLength(1);
  await signOut(page).click();
  await button(page, 'YES, LOG OUT').click();

  await expect(page.getByText('You have successfully been logged out.')).toBeVisible();
  // Polled, because the message on the screen and the end of the session on the server need not
  // come at the same moment.
  await expect.poll(() => sandbox.state.portals.sessions).toEqual([]);
  await button(page, 'Menu').click();
  await expect(button(page, 'Circulars')).toBeVisible();
  const { local, session } = await stored(page);
  // Opening the menu as a visitor may store these keys again, so they are left out of the
  // comparison. Of everything else only the planted session key may remain.
  const menu = ['allModule', 'pvxPublicNavMenu', 'u_modules'];
  expect(Object.keys(session).filter((key) => !menu.includes(key))).toEqual(['l1-popup-dismissed']);
  expect(Object.values(local)).not.toContain('a copy');
});

test('a session that the server no longer knows ends without a word', async ({ page, sandbox }) => {
  await openSignedIn(page, sandbox);
  // The server forgets the session while the browser still holds its keys, so only the reload can
  // bring the difference to light.
  sandbox.state.portals.sessions = [];
  await page.reload();
  await expect(tile(page, 'Pay Now')).toBeVisible();
  // Once this key is gone, the page has noticed the lost session. Only then do the two checks for
  // absence below mean something; made earlier, they could pass too soon.
  await expect.poll(async () => Object.keys((await stored(page)).session)).not.toContain('o_data_6');
  await expect(signOut(page)).toHaveCount(0);
  await expect(dialog(page)).toHaveCount(0);
});

test('leaving the portal ends the session on the server', async ({ page, sandbox }) => {
  await openSignedIn(page, sandbox);
  await button(page, 'Menu').click();
  await button(page, 'Exit PAVEX').click();
  await employeeStart(page);
  await expect.poll(() => sandbox.state.portals.sessions).toEqual([]);
  // Leaving empties the session storage completely, unlike the sign-out inside the portal, after
  // which the menu keys and the dismissed popup may stay.
  expect((await stored(page)).session).toEqual({});
});

// The same return is tried as a plain path and behind a hash. In the second form the query added
// below belongs to the fragment too, so the portal has to read its parameters from there.
for (const address of ['/p2-paymentresult', '/#/p2-paymentresult']) {
  test(`back from the bank at ${address} the session is there again`, async ({ page, sandbox }) => {
    // The session exists on the server, but its keys are not put into the session storage. Two of
    // them are copied under their own names, the others together as Base64 of their JSON in
    // s_data.
    const { o_data_6, o_data_7, ...session } = storageOf(startSession(sandbox.state, 'department'));
    const copies = {
      o_data_6,
      o_data_7,
      s_data: Buffer.from(JSON.stringify(session)).toString('base64'),
      s_payment: JSON.stringify({ id: '7000001', time: Date.now() }),
    };
    // Local storage belongs to an origin, so a page of that origin must be open before it can be
    // filled. This address serves for that without starting the portal, which would otherwise see
    // the storage before the copies are in it.
    await page.goto('/settings.json');
    await page.evaluate((values) => Object.assign(localStorage, values), copies);
    await page.goto(`${address}?paymentId=7000001&uuid=a&data1=b&data2=c`);

    await expect(signOut(page)).toBeVisible();
    const { local, session: restored } = await stored(page);
    // Everything that was split up is back in the session storage, and the next check shows that
    // none of the four copies is left behind.
    expect(restored).toMatchObject({ o_data_6, o_data_7, ...session });
    expect(Object.keys(local).filter((key) => key in copies)).toEqual([]);
  });
}

test('the portal is open in one tab at a time', async ({ page, context, sandbox }) => {
  // Changed before the first page opens, since the portal reads its configuration while it loads.
  sandbox.state.portals.configuration.config[0]['session_check_interval'] = '1000';
  await page.goto('/pavex');
  await expect(tile(page, 'Pay Now')).toBeVisible();
  // A page of the same context shares the local storage with the first tab but has a session
  // storage of its own.
  const second = await context.newPage();
  await second.goto('/pavex');

  const takeOver = (tab: Page) => button(tab, 'USE THIS SESSION ONLY');
  // The tab opened last wins, so the older one shows the question. Taking over turns this round:
  // the question moves to the second tab and vanishes from the first.
  await expect(dialog(page)).toContainText('Another instance of PAVEX2.0 is active on your device.');
  await expect(takeOver(second)).toHaveCount(0);
  await takeOver(page).click();
  await expect(takeOver(second)).toBeVisible();
  await expect(takeOver(page)).toHaveCount(0);
});

test('who is refused something goes back to the dashboard, or signs out', async ({ page, sandbox }) => {
  await openSignedIn(page, sandbox);
  // Two refusals are needed: one for the click on the tile, the other for the home page when it is
  // opened again further down. Each dialog is then left by a different button.
  sandbox.fail(STATISTICS, { status: 403, times: 2 });
  await tile(page, 'Statistics').click();
  await expect(dialog(page)).toContainText('Access to this resource is forbidden.');
  await button(page, 'BACK TO DASHBOARD').click();
  await expect(page).toHaveURL('/p2-dashboard');
  // The home page asks for the same figures.
  await page.goBack();
  await button(page, 'LOGOUT').click();
  await expect(page.getByText('You have successfully been logged out.')).toBeVisible();
  await expect.poll(() => sandbox.state.portals.sessions).toEqual([]);
});

test('the server ends the session with a reply to anything, even to the sign-out', async ({ page, sandbox }) => {
  await openSignedIn(page, sandbox);
  // Many more replies than the single expected request needs. If the portal answered a 203 to its
  // sign-out with another sign-out, the repeats would show up in the count below.
  sandbox.fail(LOGOUT, { status: 203, times: 9 });
  sandbox.fail(STATISTICS, { status: 203 });
  await tile(page, 'Statistics').click();

  await expect(signOut(page)).toHaveCount(0);
  // That something does not happen cannot be waited for, so a fixed pause gives a second sign-out
  // the time to appear.
  await page.waitForTimeout(1000);
  expect(sandbox.requests(LOGOUT)).toHaveLength(1);
  await expect(page.locator('mat-snack-bar-container')).toHaveCount(0);
});

test('without its configuration the portal says so, and can be asked again', async ({ page, sandbox }) => {
  sandbox.fail(CONFIGURATION, { merge: { resp: { status: 'F', errDesc: 'E1:Closed' } } });
  await page.goto('/pavex');
  await expect(dialog(page)).toContainText('PAVEX2 services are unavailable at the moment.');
  await button(page, 'OK').click();
  // The message stays in the page after the dialog is closed, so the user still sees why the
  // portal is empty and finds the button to try again.
  await expect(page.locator('main')).toContainText('PAVEX2 services are unavailable at the moment.');
  await expectAccessible(page);
  await button(page, 'RETRY').click();
  await expect(tile(page, 'Statistics')).toBeVisible();
});

test('an odd row in an answer costs nothing but itself', async ({ page, sandbox }) => {
  const { config, announcements } = sandbox.state.portals.configuration;
  // The null is put in front, so code that simply takes the first row would fail. The lists are
  // changed in place and before the page opens.
  for (const list of [config, announcements] as unknown[][]) list.unshift(null);
  // Wraps the data in the envelope of a successful answer and replaces the whole body with it, for
  // one request unless told otherwise.
  const answer = (path: string, data: unknown, times = 1) =>
    sandbox.fail(RECEIPT + path, { body: JSON.stringify({ resp: { status: 'S', data } }), times });
  // Of the three rows only Circulars may reach the menu. Its s_data is JSON with backquotes in
  // place of double quotes, and inside it are a null and an icon that is a number.
  answer('/api/json/pvx.public.menu', [
    null,
    { s_menu_text: null },
    { s_menu_text: 'Circulars', s_menu_parent: 0, s_data: '[null,{`route`:`/p2-faq`,`icon`:7}]' },
  ]);
  const slide = 'data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg"/>';
  answer('/api/json/pvx.carousel', { carouselContent: null, carouselImages: [null, { a_content: slide }] });
  // One list feeds two places: the drawer shows displayName and the footer shows label, so the
  // last link appears as About Us in one and as Treasury in the other. The number 7 is kept and
  // shown as text.
  const links = [null, { displayName: 7 }, { displayName: 'About Us', label: 'Treasury', route: '/p2-faq' }];
  const content = Buffer.from(JSON.stringify(links)).toString('base64');
  // The answer is given twice, since the toolbar and the footer links are fetched separately from
  // this address.
  answer('/api/json/g/pvx.get.avatar', [{ a_type: 'JSON', a_content: content }], 2);

  await page.goto('/pavex');
  await expect(page.locator('p2-carousel-swiper').getByAltText('Slideshow')).toHaveAttribute('src', slide);
  await expect(page.getByRole('contentinfo').getByRole('button', { name: 'Treasury' })).toBeVisible();
  await tile(page, 'Latest Notifications').click();
  await expect(dialog(page)).toContainText('Payments are closed on Sunday');
  await button(page, 'OK').click();
  await button(page, 'Menu').click();
  await expect(page.locator('p2-drawer [mat-list-item]')).toHaveText([
    'Login',
    'Circulars',
    '7',
    'About Us',
    'Exit PAVEX',
  ]);
});

test('assets are fetched once, until the servers call them stale', async ({ page, sandbox }) => {
  const loaded = () => expect(page.getByRole('contentinfo').getByRole('button', { name: 'Treasury' })).toBeVisible();
  await page.goto('/pavex');
  await loaded();
  // The reload must wait until the toolbar has been written, or it would find the store without
  // it.
  await expect.poll(() => storedRecords(page)).toContain('pvx.toolbar');
  // Two records that the portal did not write in this test: the first stands for a cached asset,
  // the second for something that must outlive any clearing of the cache.
  await storedRecords(page, ['pvx.picture', 'p2-payment-id']);

  await page.reload();
  await loaded();
  const assets = () => sandbox.requests(ASSETS).map(({ url }) => url.split('asset_id=')[1]);
  // Dropping the first two requests leaves those that came later, for instance pvx.toolbar from an
  // address ending in asset_id=pvx.toolbar. They are sorted because the order of the two does not
  // matter.
  await expect.poll(() => assets().slice(2).sort()).toEqual(['pvx.footer.links', 'pvx.toolbar']);
  expect(await storedRecords(page)).toContain('pvx.picture');

  // The changed setting takes effect at the next load, which has to throw out the picture. The
  // payment id is read after that, when the clearing has been seen to work.
  sandbox.state.portals.configuration.config[0]['refresh_cache_if_older_than'] = 1750000001;
  await page.reload();
  await expect.poll(() => storedRecords(page)).not.toContain('pvx.picture');
  expect(await storedRecords(page)).toContain('p2-payment-id');
});

test('the busy layer stays until the last request has ended, or has taken too long', async ({ page, sandbox }) => {
  // Installed before the page opens, so that the timers of the portal run on this clock and can be
  // moved forward later.
  await page.clock.install();
  // The assets take one second and the menu four. When the footer appears, the menu is still on
  // its way, so the layer must still be there.
  sandbox.fail(ASSETS, { delay: 1000, times: 2 });
  sandbox.fail(`${RECEIPT}/api/json/pvx.public.menu`, { delay: 4000 });
  await page.goto('/pavex');
  await expect(page.getByRole('contentinfo').getByRole('button', { name: 'Treasury' })).toBeVisible();
  // Looks once and does not retry, because the layer has to be there at this very moment.
  expect(await busyLayer(page).isVisible()).toBe(true);
  await expect(busyLayer(page)).toHaveCount(0);

  sandbox.fail(STATISTICS, { delay: 15_000 });
  await tile(page, 'Statistics').click();
  await expect(busyLayer(page)).toBeVisible();
  // Moves only the clock of the page by 61 seconds, while the answer is held back for 15. The
  // limit of 5 seconds below is shorter than that, so the layer cannot have gone because the
  // answer came.
  await page.clock.runFor(61_000);
  await expect(busyLayer(page)).toHaveCount(0, { timeout: 5000 });
});

test('15 minutes without a touch sign the user out', async ({ page, sandbox }) => {
  await page.clock.install();
  await openSignedIn(page, sandbox);
  await tile(page, 'GRN Status').click();
  // 800 seconds are 13 minutes and 20 seconds, still too few. The next 101 make 901, one second
  // more than the 15 minutes, counted from the click on the tile.
  await page.clock.runFor(800_000);
  expect(sandbox.requests(LOGOUT)).toEqual([]);
  await page.clock.runFor(101_000);
  await expect(page.getByText('You have successfully been logged out.')).toBeVisible();
  await expect(page).toHaveURL('/pavex');
  expect(sandbox.requests(LOGOUT)).toHaveLength(1);
});

test('a newer version loads the page anew, once', async ({ page, sandbox }) => {
  sandbox.state.portals.configuration.config[0]['latest_version'] = '0.20.0';
  await page.goto('/pavex');
  // The second request comes from the reload. The server goes on naming the same version, so a
  // portal that did not remember its reload would load again and again, which the pause and the
  // final count would reveal.
  await expect.poll(() => sandbox.requests(CONFIGURATION).length).toBe(2);
  await expect(tile(page, 'Pay Now')).toBeVisible();
  await page.waitForTimeout(500);
  expect(sandbox.requests(CONFIGURATION)).toHaveLength(2);
});

test('the phone build greets once and has neither footer nor help corner', async ({ page, sandbox }) => {
  // Overrides the setting made before each test, and has to come before the page opens.
  await sandbox.settings({ isMobileApp: true });
  await page.goto('/pavex');
  await expect(dialog(page)).toContainText('Single debit multiple credit');
  await button(page, 'Continue To PAVEX 2.0').click();
  await expect(tile(page, 'Pay Now')).toBeVisible();
  await page.reload();
  await expect(tile(page, 'Pay Now')).toBeVisible();
  // Checked only when the tile is visible after the reload, so that a second greeting would have
  // had its chance to appear.
  await expect(dialog(page)).toHaveCount(0);
  await expect(page.getByRole('contentinfo')).toHaveCount(0);
  await expect(button(page, 'Help desk')).toHaveCount(0);
});

test('the vendor portal has its own servers, bar and way out', async ({ page, sandbox }) => {
  await openLanding(page);
  await page.getByRole('button', { name: 'Log in to Stamp Management' }).click();
  await expect(page.getByRole('heading', { name: 'Telvar' })).toBeVisible();
  // The vendor portal asks its own server once and the receipt portal's not at all, although both
  // are reached from the same landing page.
  expect(sandbox.requests(VENDOR_CONFIGURATION)).toHaveLength(1);
  expect(sandbox.requests(CONFIGURATION)).toEqual([]);
  await button(page, 'Home').click();
  await employeeStart(page);
});

test('signing out of the vendor portal leaves it', async ({ page, sandbox }) => {
  await openVendor(page, sandbox);
  await signOut(page).click();
  await button(page, 'YES, LOG OUT').click();
  await employeeStart(page);
  await expect.poll(() => sandbox.state.portals.sessions).toEqual([]);
  // The sign-out also goes to an address of the vendor portal, and afterwards the user is back at
  // the start rather than on a public page of the portal.
  expect(sandbox.requests('/yelt-oauth2/api/auth/logout/pvx')).toHaveLength(1);
  expect((await stored(page)).session).toEqual({});
});

test('a menu entry downloads a file under the name that the server gives', async ({ page }) => {
  await page.goto('/pavex');
  await button(page, 'Menu').click();
  // Waiting starts before the click, since a quick download could otherwise be over before anyone
  // listens.
  const [download] = await Promise.all([page.waitForEvent('download'), button(page, 'Sample Challan').click()]);
  expect(download.suggestedFilename()).toBe('challan.pdf');
  // Latin-1 turns each byte into one character, so a binary file can be searched as text. A PDF
  // begins with these four characters.
  expect(readFileSync(await download.path(), 'latin1')).toMatch(/^%PDF/);
});

test('the phone app is suggested when the window becomes narrow, until the user has enough of it', async ({ page }) => {
  // Starts wide, where nothing is suggested. The step from 1000 to 900 pixels brings up the
  // suggestion, and repeating it further down proves that the refusal is remembered.
  await page.setViewportSize({ width: 1000, height: 740 });
  await page.goto('/pavex');
  await expect(tile(page, 'Pay Now')).toBeVisible();
  const suggestion = page.getByText('Pavex 2.0 is best viewed on the mobile app.');
  await expect(suggestion).toHaveCount(0);
  await page.setViewportSize({ width: 900, height: 740 });
  await button(page, 'Do not remind me again').click();
  await expect(suggestion).toHaveCount(0);
  await page.setViewportSize({ width: 1000, height: 740 });
  await page.setViewportSize({ width: 900, height: 740 });
  await page.waitForTimeout(500);
  await expect(suggestion).toHaveCount(0);
});

test('on an Android phone: back key, device headers and a saved download', async ({ page, sandbox }) => {
  await sandbox.device('android');
  await openSignedIn(page, sandbox);
  const pressBack = () => page.evaluate(() => window.simulatedPhone.pressBack());

  expect(sandbox.requests(CONFIGURATION)[0].headers).not.toHaveProperty('lang');
  await button(page, 'Menu').click();
  // The delay keeps the file under way long enough for the progress bar to be seen, which here
  // takes the place of the busy layer.
  sandbox.fail(`${RECEIPT}/api/json/rt/dn`, { delay: 1000 });
  await button(page, 'Sample Challan').click();
  await expect(page.getByRole('progressbar').filter({ hasText: 'Loading...' })).toBeVisible();
  await expect(busyLayer(page)).toHaveCount(0);
  await expect
    .poll(() => page.evaluate(() => [...window.simulatedPhone.notifications.values()].map(({ text }) => text)))
    .toEqual([expect.stringMatching(/^ZUKAVO_\d+.* downloaded/)]);
  // Read only after the notification has reported the download, when the file has been saved and
  // opened.
  const saved = await page.evaluate(() => ({
    files: [...window.simulatedPhone.files.values()],
    opened: window.simulatedPhone.openedFiles.map(({ mimeType }) => mimeType),
  }));
  expect(saved.files.map((content) => Buffer.from(content, 'base64').toString('latin1').slice(0, 4))).toEqual(['%PDF']);
  expect(saved.opened).toEqual(['application/pdf']);

  await button(page, 'Menu').click();
  await expect(button(page, 'Exit PAVEX')).toBeVisible();
  // The back key works in three steps: it closes the open menu, then only warns, and on the next
  // press leaves the portal and ends the session.
  await pressBack();
  await expect(button(page, 'Exit PAVEX')).toHaveCount(0);
  await expect(page.getByText('Press again to exit the PAVEX')).toHaveCount(0);
  await pressBack();
  await expect(page.getByText('Press again to exit the PAVEX')).toBeVisible();
  await pressBack();
  await employeeStart(page);
  await expect.poll(() => sandbox.state.portals.sessions).toEqual([]);
});

for (const [who, entry] of [
  ['a visitor', 'Login'],
  ['a signed-in user', 'Logout'],
]) {
  test(`on a wide screen ${who} reaches the menu by keyboard wherever he is`, async ({ page, sandbox }) => {
    // Triples the time limit, because the test walks through nearly all the routes of the portal.
    test.slow();
    await page.setViewportSize({ width: 1280, height: 800 });
    await sandbox.settings({ isMobileApp: false, departmentTestPage: '' });
    if (entry === 'Login') await page.goto('/pavex');
    else await openSignedIn(page, sandbox);
    const menu = button(page, 'Menu');
    await expect(menu).toBeVisible();

    /** Presses the key until the control has the focus. */
    const reach = async (control: Locator) => {
      // Looks before it presses, so a control that already has the focus costs no key press. The
      // limit stops the loop if the focus can never get there.
      for (let presses = 0; presses < 40; presses++) {
        if (await control.evaluate((found) => found === document.activeElement)) return;
        await page.keyboard.press('Tab');
      }
      // Covers the state after the fortieth press, and otherwise fails with a message that names
      // the control. There is nothing left to wait for, hence the tiny timeout.
      await expect(control).toBeFocused({ timeout: 1 });
    };

    // Routes with a parameter, or that need a query, get a working address here. For instance
    // p2-contact/:flag is visited as /p2-contact/1, while a route without an entry is used as it
    // is.
    const examples: Record<string, string> = {
      'p2-static/:pageId': 'p2-static/circular',
      'p2-tables/:pageId': 'p2-tables/table1',
      'p2-contact/:flag': 'p2-contact/1',
      ui: 'ui?id=pvx.grn.status',
      'ui/login': 'ui/login?data=pvx.department.login',
    };
    const addresses = receiptRoutes
      .map(({ path = '' }) => `/${examples[path] ?? path}`)
      // These miss a payment or a record, and say so in a dialog over the whole page.
      .filter((address) => !/^\/(p2-payment|ui\/upsert)/.test(address))
      // Visitors are told that they have no profile, in the same way.
      .filter((address) => entry === 'Logout' || address !== '/p2-profile')
      // Whoever opens a sign-in is signed out.
      .filter((address) => entry === 'Login' || !address.startsWith('/ui/login'));
    for (const address of addresses) {
      // Changes the address within the running app. pushState alone does not tell the router
      // anything, so the event that it listens for is sent by hand.
      await page.evaluate((to) => {
        history.pushState(null, '', to);
        dispatchEvent(new PopStateEvent('popstate'));
      }, address);
      const back = page.getByRole('banner').getByRole('button', { name: 'Back' });
      const found = page.locator('p2-drawer').getByRole('button', { name: entry });
      // Some addresses lead on: who is signed in needs no sign-in. And a screen that arrives just before the key press
      // takes the focus from the button.
      await expect(async () => {
        // Read again on each attempt, because the address may have led on meanwhile. The two home
        // pages have no Back button, any other screen has exactly one.
        const { pathname } = new URL(page.url());
        expect(await back.count()).toBe(['/pavex', '/p2-dashboard'].includes(pathname) ? 0 : 1);
        await reach(menu);
        await page.keyboard.press('Enter');
        await expect(found).toBeVisible({ timeout: 2000 });
      }).toPass();
      await reach(found);
      await page.keyboard.press('Escape');
      // The drawer must be closed again before the next address, where the menu button is expected
      // to open it.
      await expect(page.locator('mat-sidenav')).toBeHidden();
    }
  });
}
