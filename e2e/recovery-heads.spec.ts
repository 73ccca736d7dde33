/*
 * Drives the recovery head search in a real browser against a sandbox server that records requests
 * and can be told to refuse them. Each test sets isMobileApp before it loads a page, signs in,
 * searches from the first of a month, and then compares what the page shows with the request
 * bodies the sandbox kept. Failures are set up through sandbox.fail ahead of the action that is to
 * meet them, so the order of those lines matters.
 */
import { Page } from '@playwright/test';
import { expectAccessible } from './accessible';
import { tapTwice } from './employee';
import { button, chooseOption, pickDate } from './forms';
import { TestSandbox, expect, test } from './sandbox';
import { openSignedIn } from './signed-in';

const LIST = '/PAVEX/v2/svc/api/json/pvx.recHead.list.svc';
const SAVE = '/PAVEX/ws/rest/saveRecoveryHead.do';
const PRINT = '/PAVEX/ws/rest/printHeadList.do';

/**
 * Evaluated anew at each use, so after paging or filtering it means the rows now shown. A "no
 * data" message is a row too, and counts as one.
 */
const rows = (page: Page) => page.locator('app-p2-recovery-head-search tbody tr');
const boxes = (page: Page) => rows(page).getByRole('checkbox');
const dialog = (page: Page) => page.getByRole('dialog');
/**
 * An older toast may still be leaving when the next arrives; last() keeps the locator to a single
 * element.
 */
const toast = (page: Page) => page.locator('mat-snack-bar-container').last();
/**
 * Takes the req part out of each recorded body and keeps the order of the records, on which the
 * uses of [0] and at(-1) rely.
 */
const sent = (sandbox: TestSandbox, path: string) =>
  sandbox.requests(path).map(({ body }) => (body as { req: Record<string, unknown> }).req);

async function open(page: Page, sandbox: TestSandbox): Promise<void> {
  // Who has been here before is not welcomed again.
  await page.addInitScript(() => localStorage.setItem('firstLoad', 'true'));
  // Has to follow addInitScript, which acts only on pages loaded after it was registered.
  await openSignedIn(page, sandbox, 'department', '/p2-recovery-head');
}

/** Those added since the first of a month. */
async function search(page: Page, month = 'JAN'): Promise<void> {
  // Dates go out with the day first: 'FEB' is sent as 01/02/2025.
  await pickDate(page, 'From Date', '2025', month, '1');
  await button(page, 'Search').click();
}

/** The page glides to what was found, and nobody presses a button that moves. */
async function atRest(page: Page): Promise<void> {
  const place = () => page.evaluate(() => scrollY);
  await expect
    .poll(async () => {
      // Two readings 300 ms apart: 120 and then 480 gives 360 and polls again, while two equal
      // readings give 0 and end the wait.
      const before = await place();
      await page.waitForTimeout(300);
      return (await place()) - before;
    })
    .toBe(0);
}

test.afterEach(({ sandbox }) => expect(sandbox.state.portals.faults).toEqual([]));

test('heads are searched, sorted, filtered, ticked and saved one by one', async ({ page, sandbox }) => {
  await sandbox.settings({ isMobileApp: false });
  await openSignedIn(page, sandbox, 'department', '/p2-dashboard');
  await page.locator('p2-module-tile').filter({ hasText: 'Recovery Heads' }).click();
  await button(page, 'Search').click();
  await expect(toast(page)).toContainText('Please enter all the mandatory fields first!');
  await expect(page.getByText('From Date is Required')).toBeVisible();
  // The page itself refuses the empty form, so no request may have left. The toast awaited above
  // shows that the click has been handled.
  expect(sandbox.requests(LIST)).toEqual([]);

  await search(page);
  await expect(rows(page)).toHaveCount(5);
  await expect(page.getByText('1 – 5 of 29')).toBeVisible();
  await button(page, 'Added On').click();
  await expect(rows(page).first()).toContainText('07/01/2025');
  await page.getByLabel('Search', { exact: true }).fill('FORTY');
  await expect(rows(page)).toHaveText(['No data matching for the Search "FORTY"']);
  await page.getByLabel('Search', { exact: true }).fill('tax');
  // Six matches at five a page leave one row for the second page, which is what the test finds
  // after 'Next page'.
  await expect(page.getByText('1 – 5 of 6')).toBeVisible();

  await button(page, 'Save').click();
  await expect(toast(page)).toContainText('Please select one head of account to save first');
  await boxes(page).nth(1).check();
  // Read before the page is turned, as the same locator would then look for a second row that is
  // not there.
  const hoa = await rows(page).nth(1).locator('.whole').innerText();
  // One head at a time: index 1 is left out because it is the ticked one. The lock also holds on
  // the next page.
  for (const at of [0, 2, 3, 4]) await expect(boxes(page).nth(at)).toBeDisabled();
  await button(page, 'Next page').click();
  await expect(rows(page)).toHaveCount(1);
  await expect(boxes(page)).toBeDisabled();
  // Two taps must make one request. The comparison below is with a list of exactly one entry, so a
  // second save would fail it.
  await tapTwice(button(page, 'Save'));
  await expect(dialog(page)).toContainText(`${hoa} has been saved.`);
  await expect(dialog(page)).toContainText('Success');
  await button(dialog(page), 'OK').click();
  expect(sent(sandbox, SAVE)).toEqual([
    { roleId: '10', userId: '5001', phoneNo: '9000000012', hoaDtls: [expect.objectContaining({ hoa })] },
  ]);
  // A finished save lets go of the ticked head, and the other boxes open again.
  await expect(boxes(page)).toBeEnabled();

  await boxes(page).check();
  // A new search drops both the tick and the filter: 29 heads again instead of 6, and the first
  // box is free.
  await button(page, 'Search').click();
  await expect(page.getByText('1 – 5 of 29')).toBeVisible();
  await expect(boxes(page).first()).toBeEnabled();
  await boxes(page).first().check();
  // The failure is used up by one request, so the second Save below goes through without further
  // setup.
  sandbox.fail(SAVE, { status: 503 });
  await button(page, 'Save').click();
  await expect(toast(page)).toContainText('Service Unavailable');
  // The tick outlives the failed save, so the user can simply press Save again.
  await expect(boxes(page).first()).toBeChecked();
  await button(page, 'Save').click();
  await expect(dialog(page)).toContainText('has been saved.');
});

test('a department and a nature narrow the search, and a refused one finds nothing', async ({ page, sandbox }) => {
  await sandbox.settings({ isMobileApp: false });
  // Set before the page opens, so that the first request for departments fails. The option must
  // still turn up when the user types.
  sandbox.fail('/PAVEX/v2/svc/api/json/pvx.dept2.lov', { status: 503 });
  await open(page, sandbox);
  const department = page.getByLabel('Department', { exact: true });
  await department.fill('heal');
  await page.getByRole('option', { name: 'Health and Family Welfare' }).click();
  await chooseOption(page, page, 'Nature of HOA', 'Taxes');
  await search(page);
  await expect(rows(page).first()).toContainText('Professional tax');
  await atRest(page);

  // A text is no choice, not even where one stood.
  await department.fill('works');
  await button(page, 'Search').click();
  // Polled, because until the second search is recorded the latest request is still the first one,
  // with deptCd 15.
  await expect.poll(() => sent(sandbox, LIST).at(-1)).not.toHaveProperty('deptCd');
  await expect(department).toHaveValue('');
  const [first, last] = sent(sandbox, LIST);
  expect(first).toMatchObject({ fromDate: '01/01/2025', deptCd: '15', hoaType: 'T' });
  expect(last).toMatchObject({ hoaType: 'T' });

  // Waits for the running search to end, so that the rows remembered below are its final ones.
  await expect(button(page, 'Search')).toHaveAttribute('aria-busy', 'false');
  await atRest(page);
  const before = await rows(page).allInnerTexts();
  sandbox.fail(LIST, { status: 504 });
  await button(page, 'Search').click();
  await expect(toast(page)).toContainText('Gateway Timeout');
  // A gateway failure leaves the earlier result standing, whereas the refusal with an errDesc
  // below replaces it with an empty table.
  await expect(rows(page)).toHaveText(before);
  await button(page, 'OK').click();

  sandbox.fail(LIST, { errDesc: 'Not now.' });
  await button(page, 'Search').click();
  await expect(page.getByRole('columnheader')).toHaveText(['Status']);
  await expect(rows(page)).toHaveText(['No Data Found']);
});

// undefined stands for the browser: Boolean(undefined) is false, Boolean('android') is true.
for (const device of [undefined, 'android'] as const) {
  test(`a head is edited, and the list taken along ${device ? 'on a phone' : 'in a browser'}`, async ({
    page,
    sandbox,
  }) => {
    if (device) await sandbox.device(device);
    await sandbox.settings({ isMobileApp: Boolean(device) });
    await open(page, sandbox);
    await search(page, 'FEB');
    await expect(rows(page)).toHaveCount(5);
    await expectAccessible(page);

    // One is held by the server, and another comes ticked: it may be unticked, but counts for nothing.
    await expect(boxes(page).nth(0)).toBeDisabled();
    await expect(rows(page).nth(0).getByRole('button')).toHaveCount(0);
    await expect(boxes(page).nth(1)).toBeChecked();

    if (device) {
      await button(page, 'Generate Excel').click();
      await expect(page.getByText(/^recovery-heads\.xls: /)).toBeVisible();
    } else {
      for (const [name, fileName] of [
        ['Generate Excel', 'recovery-heads.xls'],
        ['Generate Pdf', 'recovery-heads.pdf'],
      ] as const) {
        // The wait for the download starts together with the click. Begun after it, it could miss
        // the event.
        const [file] = await Promise.all([page.waitForEvent('download'), button(page, name).click()]);
        expect(file.suggestedFilename()).toBe(fileName);
      }
    }
    // The first print request is the Excel one in both runs. No nature was chosen, so headNature
    // goes out empty.
    expect(sent(sandbox, PRINT)[0]).toMatchObject({ fromDate: '01/02/2025', headNature: '', reportType: '2' });

    const hoa = await rows(page).nth(2).locator('.whole').innerText();
    await button(page, `Edit ${hoa}`).click();
    await expect(page).toHaveURL('/ui/upsert?id=pvx.recHead.config.screen');
    await expect(page.getByLabel('Recovery HOA')).toHaveValue(hoa);
    await page.goBack();
    await expect(page.getByRole('heading', { name: 'List of Recovery HOA' })).toBeVisible();
    // The list is not kept while the user is away: coming back means searching again.
    await expect(rows(page)).toHaveCount(0);
  });
}
