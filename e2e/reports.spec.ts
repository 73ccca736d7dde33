/*
 * Drives the employee reports in a real browser: criteria are filled in, rows read, documents
 * saved, and requests fail or are left while under way. A test signs in, opens a report from its
 * module and then compares what the screen shows with what the sandbox has received. Where the
 * simulated phone is needed, it is asked for before the sign-in, because it applies only to pages
 * opened afterwards. Answers can be held back, which lets a test leave a report at a moment that
 * would otherwise pass too quickly.
 */
import { Page } from '@playwright/test';
import {
  back,
  banner,
  button,
  card,
  holdAnswers,
  lastCode,
  secretsOf,
  signIn,
  tapTwice,
  textsOf,
  watchTraces,
} from './employee';
import { expect, test } from './sandbox';
import { signInAt } from './signed-in';

const RESULTS = '/mobile/app/ws/q/r/p';
const LISTS = '/mobile/app/ws/lov/r/p/paidMonths';
const DOCUMENTS = '/mobile/app/ws/q/d/p';

const text = textsOf('eng');

/**
 * Starts from the screen that offers the modules. A test with a report open has to go back twice
 * first; one step back leads only to the reports of the module.
 */
async function openReport(page: Page, module: string, name: string): Promise<void> {
  await button(page, module).click();
  await button(page, name).click();
}

/** Chooses in a list, or in a longer one that is searched by typing. */
async function choose(page: Page, field: string, option: string): Promise<void> {
  await page.getByRole('combobox', { name: field }).click();
  await page.getByRole('option', { name: option }).click();
}

/**
 * The year has to come first, since choosing it is what requests the list of months. March to July
 * 2026 makes five months, which the first test finds again as five rows.
 */
async function askForSalaries(page: Page): Promise<void> {
  await choose(page, 'Year', '2026');
  await choose(page, 'From month', 'March 2026');
  await choose(page, 'To month', 'July 2026');
  await button(page, 'SUBMIT').click();
}

test('a report is filled in, read, and followed into its rows', async ({ page, sandbox }) => {
  await signInAt(page, sandbox, 'ANITA01', 'ULVO');
  await openReport(page, 'Salary', 'Salary History');
  await button(page, 'SUBMIT').click();
  // Year, first month and last month are all still empty, so the message stands three times.
  await expect(page.getByText(text('REQUIRED'))).toHaveCount(3);
  // These choices are overwritten at once by askForSalaries: 2024 gives way to 2026 and April 2024
  // to March 2026. The five rows of 2026 show that the later choice is the one that counts.
  await choose(page, 'Year', '2024');
  await choose(page, 'From month', 'April 2024');
  await askForSalaries(page);

  // A locator looks again at each use, so the same constant counts the rows here and proves at the
  // end that none are left.
  const rows = page.locator('report-output').first().getByRole('row');
  await expect(rows.filter({ hasText: '2026' })).toHaveCount(5);
  await expect(rows.first()).toBeInViewport();
  await tapTwice(button(page, 'PARTS').nth(1));
  await expect(page.getByRole('heading', { name: 'Salary of May 2026' })).toBeInViewport();
  await tapTwice(button(page, 'YEAR TO DATE').first());
  await expect(page.getByRole('heading', { name: 'Up to April 2026' })).toBeInViewport();
  await expect(page.getByRole('heading', { name: 'Salary of May 2026' })).toHaveCount(0);
  // One accepted submission and two double taps lie behind. A total of 2 leaves room for a single
  // further request, so neither double tap can have sent one twice.
  expect(sandbox.requests(RESULTS)).toHaveLength(2);

  await button(page, text('FILTER_REPORT_TITLE')).click();
  await expect(button(page, 'SUBMIT')).toBeInViewport();
  // The last month is still July 2026, so a start in November runs backwards. The refusal must
  // also take the earlier rows away, or they would seem to answer the new criteria.
  await choose(page, 'From month', 'November 2026');
  await button(page, 'SUBMIT').click();
  await expect(banner(page)).toContainText('The first month comes after the last one.');
  await expect(rows).toHaveCount(0);
});

test('a document is saved, by a report with questions and by one without', async ({ page, sandbox }) => {
  await signInAt(page, sandbox, 'ANITA01', 'ULVO');
  await openReport(page, 'Salary', 'Pay Slip');
  await choose(page, 'Year', '2025');
  await choose(page, 'Month', 'October 2025');
  // The wait begins before the click and is awaited after it; a download that started before
  // anyone listened would be missed.
  const slip = page.waitForEvent('download');
  await button(page, 'GET PAY SLIP').click();
  expect((await slip).suggestedFilename()).toBe('paySlip.pdf');
  await back(page).click();
  await back(page).click();
  // This report has no questions, so opening it already starts the download, and the wait must
  // stand before openReport.
  const balance = page.waitForEvent('download');
  await openReport(page, 'ULVO', 'Leave Balance');
  expect((await balance).suggestedFilename()).toBe('leaveBalance.pdf');
});

test('a queued report waits for its owner, whoever uses the browser meanwhile', async ({ page, sandbox }) => {
  const last = button(page, 'LAST REPORT');
  // Takes over the same browser for another person and opens the same report. The closing look at
  // the heading matters: without it, a count of zero for LAST REPORT could pass simply because the
  // report wasn't drawn yet.
  const openAs = async (mobileNo: string, mpin: string) => {
    await page.goto('/');
    await card(page, 'LOGIN_KAVO_BTN').click();
    await button(page, text('NOT_YOU')).click();
    await signIn(page, mobileNo, mpin);
    await openReport(page, 'MIS & DASHBOARD', 'Leave by Office');
    await expect(page.getByRole('heading', { name: 'Leave by Office' })).toBeVisible();
  };
  const [other] = sandbox.state.accounts.filter(({ kind }) => kind === 'officer');
  // One user with one role is left in the account, as openAs has no step for choosing between
  // several.
  other!.users = other!.users.slice(0, 1).map((user) => ({ ...user, roles: user.roles.slice(0, 1) }));

  await signInAt(page, sandbox, 'HO100', 'HHOA');
  await openReport(page, 'MIS & DASHBOARD', 'Leave by Office');
  const office = page.getByRole('combobox', { name: 'Office' });
  await office.pressSequentially('howr');
  await page.getByRole('option', { name: 'Howrah Treasury' }).click();
  await expect(last).toHaveCount(0);
  await button(page, 'SUBMIT').click();
  await expect(page.getByText('Press LAST REPORT then.')).toBeVisible();
  await expect(last).toBeVisible();

  await openAs('9000000005', '5555');
  await expect(last).toHaveCount(0);
  await openAs('9000000002', '2222');
  await last.click();
  await expect(page.getByRole('cell', { name: 'Casual leave' })).toBeVisible();
  // The last request carries the job's id and no criteria, so LAST REPORT fetches the queued
  // report instead of ordering it again.
  expect(Object.keys(sandbox.requests(RESULTS).at(-1)!.body.req)).toEqual(['jobId']);
});

test('a high-security report asks for a code, and keeps it to itself', async ({ page, sandbox }) => {
  sandbox.state.freshCodes = true;
  // Watching begins before the sign-in, so that the whole walk is covered when the traces are
  // searched for the secrets and the code at the end.
  const traces = watchTraces(page);
  await signInAt(page, sandbox, 'ANITA01', 'ULVO');
  await button(page, 'Know Your Payment Status').click();
  await expect(button(page, 'SHOW STATUS')).toHaveCount(0);
  await page.getByLabel("Payer's mobile number").fill('9812345678');
  await button(page, 'GENERATE OTP').click();
  // Of the ten digits 9812345678 only the last four are shown, behind six stars.
  await expect(page.getByText('A code has been sent to ******5678.')).toBeVisible();
  const code = await lastCode(sandbox, '9812345678');
  await page.getByLabel('OTP', { exact: true }).fill(code);
  await page.keyboard.press('Enter');
  await expect(page.getByText('192025260000000011')).toBeVisible();
  expect(await traces()).not.toMatch(secretsOf(sandbox, code));
});

test('on a bad network nothing stays on the screen but the reason', async ({ page, sandbox }) => {
  await sandbox.device('android');
  await signInAt(page, sandbox, 'ANITA01', 'ULVO');
  await openReport(page, 'Salary', 'Salary History');
  sandbox.fail(RESULTS, { status: 503 });
  await askForSalaries(page);
  await expect(banner(page)).toBeVisible();
  await expect(page.getByRole('status')).toHaveText((await banner(page).innerText()).trim());
  await expect(page.getByRole('progressbar')).toHaveCount(0);

  // With the list held, the progress bar stays until Back is pressed. It has to vanish while the
  // answer is still outstanding, which is why the release comes last.
  const release = await holdAnswers(page, LISTS);
  await choose(page, 'Year', '2025');
  await expect(page.getByRole('progressbar', { name: 'Loading...' })).toBeVisible();
  await page.evaluate(() => window.simulatedPhone.pressBack());
  await expect(page).toHaveURL('/module-features');
  await expect(page.getByRole('progressbar')).toHaveCount(0);
  await release();
});

test('who leaves a report still gets the document that is loading, but no list', async ({ page, sandbox }) => {
  await signInAt(page, sandbox, 'ANITA01', 'ULVO');
  await openReport(page, 'Salary', 'Pay Slip');
  const releaseList = await holdAnswers(page, LISTS);
  // Playwright reports a request that the page aborts as failed. Waiting for that event proves
  // that leaving the report drops the request for the list.
  const abandoned = page.waitForEvent('requestfailed', (request) => request.url().includes(LISTS));
  await choose(page, 'Year', '2025');
  // Going back before the request has arrived would leave nothing to abandon.
  await expect.poll(() => sandbox.requests(LISTS)).toHaveLength(1);
  await back(page).click();
  await abandoned;
  await releaseList();

  await button(page, 'Pay Slip').click();
  await choose(page, 'Year', '2025');
  await choose(page, 'Month', 'October 2025');
  // The same departure with the opposite outcome: the document's request outlives the report, and
  // its download comes once the answer is released on another screen.
  const releaseSlip = await holdAnswers(page, DOCUMENTS);
  await button(page, 'GET PAY SLIP').click();
  await expect.poll(() => sandbox.requests(DOCUMENTS)).toHaveLength(1);
  await back(page).click();
  await expect(page).toHaveURL('/module-features');
  const slip = page.waitForEvent('download');
  await releaseSlip();
  expect((await slip).suggestedFilename()).toBe('paySlip.pdf');
  await expect(page.getByRole('progressbar')).toHaveCount(0);
});

test('a phone picks dates itself, opens the files that it has, and saves pictures', async ({ page, sandbox }) => {
  await sandbox.device('android');
  const phone = page.locator('simulated-phone');
  const opened = () => page.evaluate(() => window.simulatedPhone.openedFiles.map(({ address }) => address));
  // Goes through the phone's own date dialog, which takes the day as year-month-day. Another
  // button can be named instead of Set, such as Clear, which empties the field.
  const pick = async (field: string, day: string, press = 'Set') => {
    await page.getByRole('textbox', { name: field }).click();
    await phone.getByLabel('date').fill(day);
    await phone.getByRole('button', { name: press }).click();
  };
  await signInAt(page, sandbox, 'HO100', 'HCSH');
  await openReport(page, 'Dravik', 'Bill Status');
  await page.getByLabel('Bill number').fill('4711');
  await pick('Submitted from', '2026-11-05');
  await page.getByRole('textbox', { name: 'Submitted up to' }).click();
  // The first date limits the second: from 5 November 2026 the dialog names a range up to 5
  // December, written month first.
  await expect(phone.getByRole('alertdialog')).toContainText(/11\/5\/2026.*12\/5\/2026/);
  await phone.getByRole('button', { name: 'Set' }).click();
  await pick('Submitted up to', '2026-11-20', 'Clear');
  await button(page, 'SUBMIT').click();
  await expect(page.getByText('Passed for payment')).toBeVisible();
  // The typed bill number is sent as a number, 2026-11-05 as 05/11/2026, and the cleared date as
  // an empty string rather than being left out.
  expect(sandbox.requests(RESULTS).at(-1)!.body.req).toMatchObject({ billNo: 4711, from: '05/11/2026', to: '' });

  // A bill that the phone already holds is opened from there, without a request. Once the files
  // are cleared further down, the same button has to load it.
  await page.evaluate(() => window.simulatedPhone.files.set('file:///storage/app/ZumKavo/bill-4711.pdf', ''));
  await button(page, 'BILL').click();
  await expect.poll(opened).toEqual(['file:///storage/app/ZumKavo/bill-4711.pdf']);
  expect(sandbox.requests('/mobile/app/doc/bill')).toHaveLength(0);

  await button(page, text('SHARE_BTN')).first().click();
  await expect.poll(async () => (await opened()).at(-1)).toBe('content://media/screenshot.png');

  await page.evaluate(() => window.simulatedPhone.files.clear());
  const release = await holdAnswers(page, '/mobile/app/doc/bill');
  await button(page, 'BILL').click();
  await expect(page.getByRole('progressbar', { name: 'Loading...' })).toBeVisible();
  await page.evaluate(() => window.simulatedPhone.pressBack());
  await expect(page).toHaveURL('/module-features');
  release();
  await expect.poll(async () => (await opened()).at(-1)).toMatch(/^content:\/\/media\/\d+\.pdf$/);
  const notices = await page.evaluate(() =>
    [...window.simulatedPhone.notifications.values()].map(({ title }) => title),
  );
  expect(notices).toContain('Download Success');
});

test('reports speak Bengali', async ({ page, sandbox }, testInfo) => {
  const bengali = textsOf('ben');
  const look = async (name: string) => {
    // Catches text keys shown in place of their translation: three or more capitals, an underscore
    // and more capitals, as in SHARE_BTN. Words in capitals without an underscore, such as PARTS,
    // pass.
    await expect(page.locator('body')).not.toContainText(/\b[A-Z]{3,}_[A-Z_]+\b/);
    expect(await page.evaluate(() => document.documentElement.scrollWidth)).toBeLessThanOrEqual(360);
    await page.screenshot({ path: testInfo.outputPath(`${name}.png`), animations: 'disabled' });
  };
  await signInAt(page, sandbox, 'ANITA01', 'ULVO', 'ben');
  await openReport(page, 'Salary', 'Salary History');
  await button(page, 'SUBMIT').click();
  await expect(page.getByText(bengali('REQUIRED')).first()).toBeVisible();
  await look('missing');
  await askForSalaries(page);
  await expect(page.getByText(bengali('PARTICULARS_HEADER'))).toBeVisible();
  await look('results');
  await button(page, 'PARTS').first().click();
  await expect(button(page, bengali('SHARE_BTN'))).toHaveCount(2);
  await look('parts');
});
