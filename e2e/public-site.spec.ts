/*
 * Visits the portal's home page and its pages of information, mostly without signing in, and
 * checks notices, figures, menu, links, charts and the countdown of the department test page. Each
 * test shapes the sandbox first, through settings, notices or planted failures and delays, then
 * opens a page and compares the screen with the requests the sandbox recorded. Delays make answers
 * arrive in a chosen order, so the fixed waits have to outlast them. The desktop build is set
 * before every test, and a test that wants the phone build must set it before its page loads.
 * Faults noted by the sandbox fail a test at its end.
 */
import { Page } from '@playwright/test';
import { expectAccessible } from './accessible';
import { button } from './employee';
import { expect, test } from './sandbox';
import { openSignedIn, signOut } from './signed-in';

const RECEIPT = '/PAVEX/v2/svc';
const STATISTICS = `${RECEIPT}/api/json/rt/p/gtw.pavex.statistics`;
const NOTICES = `${RECEIPT}/api/json/pvx.critical.notifications`;
const CONTENT = `${RECEIPT}/api/json/PAVEX2_HOMEPAGE`;

const dialog = (page: Page) => page.getByRole('dialog');
const figures = (page: Page) => page.locator('app-figures dd');

/** Goes to another screen of the running app. */
const goTo = (page: Page, address: string) =>
  page.evaluate((to) => {
    // pushState alone does not tell the app, hence the event. Nothing is loaded anew, so answers
    // under way and the simulated phone's records live on, which page.goto would end.
    history.pushState(null, '', to);
    dispatchEvent(new PopStateEvent('popstate'));
  }, address);

test.beforeEach(({ sandbox }) => sandbox.settings({ isMobileApp: false }));
test.afterEach(({ sandbox }) => expect(sandbox.state.portals.faults).toEqual([]));

test('the home page shows its notice once, and what has been paid', async ({ page, sandbox }) => {
  await openSignedIn(page, sandbox);
  // Set after the sign-in, so that the reload is what brings the notice. Its script must not run,
  // which the title shows at the end.
  sandbox.state.portals.notices = ['<p>আগামীকাল <b>বন্ধ</b></p><script>document.title = "has run"</script>'];
  await page.reload();
  await expect(dialog(page)).toContainText('আগামীকাল বন্ধ');
  // Escape must not close the notice: the next step finds its OK only if the dialog is still open.
  await page.keyboard.press('Escape');
  await button(page, 'OK').click();
  await expect(dialog(page)).toHaveCount(0);
  // Grouped the Indian way, the last three digits and then pairs: 1204566 becomes 12,04,566.
  await expect(figures(page)).toHaveText(['12,04,566', '3,120', '88,123', '76,54,321']);

  const asked = sandbox.requests(NOTICES).length;
  await signOut(page).click();
  await button(page, 'YES, LOG OUT').click();
  await expect(page.getByRole('link', { name: 'REGISTER', exact: true })).toBeVisible();
  await page.reload();
  // Gives the page time to load its data, so that a second request for notices would be in the
  // count below.
  await expect(figures(page)).toHaveCount(4);
  expect(sandbox.requests(NOTICES)).toHaveLength(asked);
  expect(await page.title()).not.toContain('has run');
});

test('figures that are not there yet leave no trace, and no waiting', async ({ page, sandbox }) => {
  // A single zero among the figures must hide all of them. The delay keeps the progress bar on the
  // page long enough to be seen.
  sandbox.fail(STATISTICS, { merge: { resp: { data: { dailyRegistrations: 0 } } }, delay: 5000 });
  // Returns as soon as the page begins to arrive; waiting for the full load could miss the bar.
  await page.goto('/pavex', { waitUntil: 'commit' });
  const waiting = page.getByRole('progressbar', { name: 'Statistics' });
  await expect(waiting).toBeVisible();
  // The bar must go first, since the figures are also missing while the answer is still under way.
  await expect(waiting).toHaveCount(0);
  await expect(figures(page)).toHaveCount(0);
});

test('the guidelines for depositors are accepted or lead home', async ({ page }) => {
  await page.goto('/pavex');
  await button(page, 'Guidelines to Check Payment Status').click();
  await expect(dialog(page).getByRole('listitem')).toHaveCount(7);
  await expect(dialog(page)).toContainText('No. 0001-F(Y) dated 01/04/2025');
  // Runs while the dialog is open, so the dialog itself is part of what is examined.
  await expectAccessible(page);
  await button(page, 'CANCEL').click();
  await expect(dialog(page)).toHaveCount(0);
  await expect(page).toHaveURL('/pavex');
});

test('the phone build shows the figures one at a time, and no way to the phone app', async ({ page, sandbox }) => {
  await sandbox.settings({ isMobileApp: true });
  // Keeps the dialog of the first visit away, which the next test meets because it does not set
  // this key.
  await page.addInitScript(() => localStorage.setItem('firstLoad', 'true'));
  await page.goto('/pavex');
  // The test scrolls only here. The second figure has to come into view by itself, and the check
  // below waits for it.
  await page.getByText('Total payments: 1204566').scrollIntoViewIfNeeded();
  await expect(page.getByText('Total payments: 1204566')).toBeInViewport();
  await expect(page.getByText('Payments made today: 3120')).toBeInViewport();
  await expect(page.getByRole('link', { name: 'REGISTER', exact: true })).toBeVisible();
  await expect(page.getByText('Download Pavex Mobile App')).toHaveCount(0);
});

test('at the first visit one dialog follows the other, and the back key closes each', async ({ page, sandbox }) => {
  await sandbox.device('android');
  await sandbox.settings({ isMobileApp: true });
  sandbox.state.portals.notices = ['Closed on Sunday'];
  await page.goto('/pavex');
  // The notice's answer should be in before the first dialog is closed, so that both are ready and
  // only the app keeps them apart. The half second after this leaves time for it.
  await expect.poll(() => sandbox.requests(NOTICES).length).toBe(1);
  await page.waitForTimeout(500);

  for (const text of ['Latest Features', 'Closed on Sunday']) {
    // Exactly one dialog at a time: the notice has to wait until the back key has closed the
    // features.
    await expect(dialog(page)).toHaveCount(1);
    await expect(dialog(page)).toContainText(text);
    await page.evaluate(() => window.simulatedPhone.pressBack());
  }
  await expect(dialog(page)).toHaveCount(0);
  // A press that closed a dialog must not count as the first step to leaving the app.
  await expect(page.getByText('Press again to exit')).toHaveCount(0);

  await goTo(page, '/p2-payment');
  await expect(dialog(page)).toContainText('Pay without Registration');
  await page.evaluate(() => window.simulatedPhone.pressBack());
  await expect(page).toHaveURL('/pavex');
});

// Two widths and two builds make four tests, each with its own name.
for (const width of [360, 1280])
  for (const isMobileApp of [false, true]) {
    test(`the home page keeps still at ${width} px${isMobileApp ? ' in the phone build' : ''}`, async ({
      page,
      sandbox,
    }) => {
      await sandbox.settings({ isMobileApp });
      await page.setViewportSize({ width, height: 740 });
      // Installed before the page's own scripts, so that shifts count from the start; buffered
      // also hands over those that came before the observer.
      await page.addInitScript(() => {
        localStorage.setItem('firstLoad', 'true');
        // The local name and the property on window are one array, which the test reads at the
        // end.
        const shifts = ((window as unknown as { shifts: number[] }).shifts = []) as number[];
        new PerformanceObserver((list) =>
          shifts.push(...list.getEntries().map((entry) => (entry as unknown as { value: number }).value)),
        ).observe({ type: 'layout-shift', buffered: true });
      });
      sandbox.state.portals.notices = ['Closed on Sunday'];
      // Carousel, figures and notice arrive one after another, at about 0.7, 1.4 and 2 seconds, so
      // each has its own chance to push the page about.
      sandbox.fail(`${RECEIPT}/api/json/pvx.carousel`, { delay: 700 });
      sandbox.fail(STATISTICS, { delay: 1400 });
      sandbox.fail(NOTICES, { delay: 2000 });

      await page.goto('/pavex');
      // The click waits for the slowest answer, the notice, and clears the view for the checks
      // that follow.
      await button(page, 'OK').click();
      await expect(page.locator('app-carousel').getByAltText('Slideshow')).toHaveCount(2);
      await expect(page.getByText(isMobileApp ? 'Total payments: 1204566' : '12,04,566')).toBeVisible();
      await page.waitForTimeout(500);
      const shifts = await page.evaluate(() => (window as unknown as { shifts: number[] }).shifts);
      // All shifts are added up, so many small ones count too: 0.04 and 0.05 pass with 0.09, 0.06
      // and 0.05 fail with 0.11.
      expect(shifts.reduce((sum, shift) => sum + shift, 0)).toBeLessThan(0.1);
    });
  }

test('the contact page leads to the grievance system in a new window', async ({ page, context }) => {
  await page.goto('/p2-contact/1');
  // The wait for the window starts together with the click; started after it, it could miss the
  // window.
  const [opened] = await Promise.all([context.waitForEvent('page'), button(page, 'Quibon').click()]);
  await expect(opened.getByRole('heading')).toHaveText('Grievance System');
  // The new window gets no handle on the page that opened it.
  expect(await opened.evaluate(() => opener)).toBeNull();
  // The end of the address matters: with 0 in place of 1, the phone test below finds a BACK button
  // and uses it.
  await expect(button(page, 'BACK')).toHaveCount(0);
});

test("on a phone links open in the phone's own browser, and what it refuses is told", async ({
  page,
  sandbox,
  baseURL,
}) => {
  await sandbox.device('android');
  const server = sandbox.state.portals.configuration.config[0];
  await page.goto('/pavex');
  // Moves within the app, so that BACK has the home page to return to.
  await goTo(page, '/p2-contact/0');
  await button(page, 'Quibon').click();
  const browsed = () => page.evaluate(() => window.simulatedPhone.browsedAddresses);
  expect(await browsed()).toEqual([`${baseURL}/sandbox/grievances`]);
  await button(page, 'BACK').click();
  await expect(page).toHaveURL('/pavex');

  // Takes the address out of the sandbox's own configuration. The app learns of it by the full
  // load that follows; goTo would leave it with what it had.
  delete server['quibon_url'];
  await page.goto('/p2-contact/0');
  await button(page, 'Quibon').click();
  const refused = page.getByText('This link can not be opened.');
  await expect(refused).toBeVisible();
  // Empty rather than still holding the earlier address, because the load started the simulated
  // phone's list afresh.
  expect(await browsed()).toEqual([]);

  await page.goto('/p2-static/circular');
  const download = button(page, 'Download Stamp duty & registration fees: new heads of account');
  await download.click();
  expect(await browsed()).toEqual([expect.stringContaining('/PAVEX/getFile.do?file=')]);
  // From here the phone itself refuses, and the user must get the same message as for a missing
  // address.
  await page.evaluate(() => (window.simulatedPhone.opensNothing = true));
  await download.click();
  await expect(refused).toBeVisible();
});

/** What each entry of the menu leads to: the title, and something that only the servers know. */
const PAGES: [group: string, entry: string, title: string | RegExp, content: string][] = [
  ['', 'Circulars', 'Circulars & Notifications', 'Payments at the counter end at 2'],
  ['Information', 'Guidelines', 'Guidelines & User Manuals', 'User manual for depositors'],
  ['Information', 'Questions and Answers', 'FAQ (Frequently Asked Questions)', 'Which cards are taken?'],
  ['Information', 'About the Portal', 'About Us', 'PAVEX takes the receipts of all departments'],
  ['', 'Help Desk', 'Helpdesk', 'OR'],
  ['Information', 'Contact', 'Contact us', 'officers'],
  ['Officers and Banks', 'Officers', /^Contact number .* under the e-Governance Unit$/, 'anita.ghosh@gov.example'],
  ['Officers and Banks', 'Mail Addresses of Modules', 'Module wise mail address', 'Treasuries'],
  ['Officers and Banks', 'Officers of Departments', 'List of Govt Department Nodal Officers', 'Mitali Sen'],
  ['Officers and Banks', 'Officers of Banks', 'Nodal Officers of Authorized Banks', 'pavex@delta.example'],
  ['Officers and Banks', 'Net Banking', 'List of Authorized bank - Net Banking', 'River Bank'],
  ['Officers and Banks', 'Over the Counter', 'List of Authorized bank - Over the Counter Payment', 'Village Bank'],
  ['Officers and Banks', 'Debit Card', 'List of Authorized bank - Debit Card', 'Delta Bank'],
  ['Officers and Banks', 'Gateway: Net Banking', 'SBI ePay - Net Banking List', 'River Bank'],
  ['Officers and Banks', 'Gateway: Companies', 'SBI ePay - Corporate Bank List', 'Hill Bank'],
  ['Officers and Banks', 'Gateway: Debit Card', 'SBI ePay - Debit Card', 'Coast Bank'],
  ['Officers and Banks', 'Gateway: Credit Card', 'SBI ePay - Credit Card', 'Coast Bank'],
];

/** All of them look the same. */
const isBankList = (title: string | RegExp) => /authorized bank|SBI/i.test(String(title));

test('the menu leads to every page of information', async ({ page, sandbox }) => {
  // Triples the time limit, as seventeen pages are opened one after another.
  test.slow();
  // The address holds the word that the Contact row of the table looks for.
  await sandbox.settings({ isMobileApp: false, contactEmails: ['officers@zukavo.example'] });
  await page.setViewportSize({ width: 1280, height: 800 });
  await page.goto('/pavex');
  for (const [group, entry, title, content] of PAGES) {
    await button(page, 'Menu').click();
    // isVisible below answers at once without waiting, so the menu has to be open before it is
    // asked.
    await expect(button(page, 'Close menu')).toBeVisible();
    // Groups stay as they were left.
    const way = page.locator('p2-drawer').getByRole('button', { name: entry, exact: true });
    // A click on a group that is already open would close it and hide the entry.
    if (group && !(await way.isVisible())) await button(page, group).click();
    await way.click();
    await expect(page.getByRole('heading', { level: 1 })).toHaveText(title);
    await expect(page.locator('main')).toContainText(content);
    if (!isBankList(title)) await expectAccessible(page);
  }
  await button(page, 'Back').last().click();
  await expect(page).toHaveURL(/\/(splash|language|landing)?$/);
});

test('the latest page of information counts, and starts empty', async ({ page, sandbox }) => {
  // The circulars answer after the guidelines have been shown, and must not take their place.
  sandbox.fail(`${CONTENT}_CIRCULAR`, { delay: 1500 });
  await page.goto('/p2-static/circular');
  // The title is there before the list, so the move to the other page happens while the answer is
  // still awaited.
  await expect(page.getByRole('heading', { name: 'Circulars & Notifications' })).toBeVisible();
  await goTo(page, '/p2-static/guideline');
  const entries = page.locator('app-documents li');
  await expect(entries).toHaveCount(2);
  // 1700 ms is longer than the delay of 1500, so the late answer has come by the second count.
  await page.waitForTimeout(1700);
  await expect(entries).toHaveCount(2);

  sandbox.fail(`${CONTENT}_CIRCULAR`, { status: 500, delay: 500 });
  await goTo(page, '/p2-static/circular');
  // The two guidelines must go at once and not stand under the new title; the failure is told only
  // after that.
  await expect(entries).toHaveCount(0);
  await expect(page.locator('mat-snack-bar-container')).toBeVisible();
});

test('a document opens whatever its name, and the texts of the servers do nothing', async ({
  page,
  context,
  sandbox,
}) => {
  await page.goto('/p2-static/circular');
  // Listens on the context, so a request from a newly opened window counts as well, and begins
  // before the click.
  const asked = context.waitForEvent('request', (request) => request.url().includes('getFile.do'));
  await button(page, 'Download Stamp duty & registration fees: new heads of account').click();
  // The file is called "stamps & fees +2.pdf". A bare & would end the parameter and a bare + would
  // be read as a space, so both are encoded.
  expect(new URL((await asked).url()).search).toBe('?file=stamps%20%26%20fees%20%2B2.pdf');

  // Tries an error handler, a script, a javascript: link and badly nested tags that may come out
  // differently when parsed again.
  const text = `<img src="data:," onerror="document.title = 'has run'"><script>document.title = 'has run'</script>
    <a href="javascript:alert(1)">here</a> <a href="/PAVEX/getFile.do?file=holidays.pdf">there</a>
    <form><math><mtext></form><form><mglyph><style></math><a href="https://elsewhere.example/">away</a>`;
  // The null entry comes first on purpose of the test: the page has to pass over it and still show
  // the text after it.
  const body = JSON.stringify({ resp: { status: 'S', data: [null, { entry_value: text }] } });
  sandbox.fail(`${CONTENT}_ABOUTUS`, { body });
  await page.goto('/p2-aboutUs');
  // The words of the link stay, only its target is taken away.
  await expect(page.getByText('here', { exact: true })).not.toHaveAttribute('href');
  await expect(page.getByRole('link', { name: 'there' })).toHaveAttribute('rel', 'noopener');
  await expect(page.getByRole('link', { name: 'away' })).toHaveAttribute('target', '_blank');
  expect(await page.title()).not.toContain('has run');
  // Fails one request: the first click on Charges brings the message, the second brings the text.
  sandbox.fail(`${CONTENT}_ABOUTUS`, { status: 500 });
  await button(page, 'Charges').click();
  await expect(page.locator('mat-snack-bar-container')).toBeVisible();
  await button(page, 'Charges').click();
  await expect(page.locator('app-texts')).toContainText('up to ₹ 2,000');
  // The whole text must be in view, not just its upper edge.
  await expect(page.locator('app-texts')).toBeInViewport({ ratio: 1 });
});

test('charts come in their order, and open their reports; no other page loads what draws them', async ({ page }) => {
  // Collects the text of every script, so the listener has to be there before the first page
  // opens.
  const scripts: Promise<string>[] = [];
  page.on('response', (response) => response.url().endsWith('.js') && scripts.push(response.text()));
  // Knows the drawing code by a caption inside it, whatever the script file is called.
  const drawsCharts = async () => (await Promise.all(scripts)).some((script) => script.includes('Amount in Crores'));
  await page.goto('/pavex');
  await expect(figures(page)).toHaveCount(4);
  // Scripts that load late must be in the list, or the answer false would come too early.
  await page.waitForLoadState('networkidle');
  expect(await drawsCharts()).toBe(false);

  await page.getByRole('link', { name: 'View Graphical Reports' }).click();
  const panels = page.locator('mat-expansion-panel-header');
  await expect(panels).toHaveText(['Receipts by Department', 'Receipts by Month', 'Refunds by Month']);
  expect(await drawsCharts()).toBe(true);
  // The panels start open, so this click closes the first and must leave the second alone.
  await panels.first().click();
  await expect(page.locator('canvas').nth(0)).toBeHidden();
  await expect(page.locator('canvas').nth(1)).toBeVisible();
  // The canvas holds a table with the same data for those who can not see the drawing. The text of
  // its cells is joined without spaces.
  await expect(page.locator('canvas').nth(1).locator('tr').nth(2)).toHaveText('May342301');

  const refunds = page.locator('canvas').nth(2);
  // This chart leads nowhere, so the address stays; the refunds chart below does open a report.
  await page.locator('canvas').nth(1).dblclick();
  await expect(page).toHaveURL('/graph-dashboard');
  await refunds.dblclick();
  await expect(page).toHaveURL('/ui?id=pvx.refund.search');
  await page.goBack();
  // The keyboard must do what the double click does.
  await refunds.press('Enter');
  await expect(page).toHaveURL('/ui?id=pvx.refund.search');
});

test('a department gets its fields back after ten seconds, unless the page is left', async ({
  page,
  sandbox,
  baseURL,
}) => {
  const posts = () => sandbox.requests('/sandbox/department');
  // Replaces the page's timers before it loads, so that runFor can move the countdown on without
  // real waiting.
  await page.clock.install();
  await sandbox.settings({ isMobileApp: false, departmentTestPage: `${baseURL}/sandbox/department` });
  await page.goto('/p2-poc/landing');
  await expect(page.getByText('in 10 seconds').first()).toBeVisible();
  await goTo(page, '/p2-poc/integration');
  await expect(page.locator('app-integration-landing')).toBeAttached();
  // Eleven seconds pass the ten of the countdown, so a timer still running after the page was left
  // would have posted.
  await page.clock.runFor(11_000);
  expect(posts()).toEqual([]);

  await page.goBack();
  await expect(page.getByText('in 10 seconds').first()).toBeVisible();
  // Coming back starts the count anew at ten, so the seconds spent elsewhere do not shorten it.
  await page.clock.runFor(10_000);
  await expect(page.getByRole('heading')).toHaveText('Test Page of a Department');
  // Compared as entries because toEqual ignores the order of an object's keys, and here ENCDATA
  // has to come first.
  expect(Object.entries(posts()[0].body)).toEqual([
    ['ENCDATA', 'U2FtcGxlIG9mIGFuIGVuY2lwaGVyZWQgdGV4dA=='],
    ['SERVICE_PROVIDER', 'ZUFINPAVEX'],
  ]);
});
