/*
 * Runs the search forms against the sandbox, from filling in the criteria to what can be done with
 * the rows found. The small locators at the top are evaluated anew at each use, so they follow the
 * results as these change. Most checks pair the screen with the requests received, which shows
 * whether results were kept, fetched again or overtaken. After each test the page must have
 * stopped loading and the sandbox must have noted no faults.
 */
import { Page } from '@playwright/test';
import { button, chooseOption, confirmEntries, fillIn, fillReceiptSearch, openForm } from './forms';
import { doubleTap } from './hand';
import { expect, test } from './sandbox';

const SERVICES = '/PAVEX/v2/svc/api';
const RECEIPTS = `${SERVICES}/q/r/p/pvx.receipt.search.svc`;

const dialog = (page: Page) => page.getByRole('dialog');
const toast = (page: Page) => page.locator('mat-snack-bar-container');
const rows = (page: Page) => page.locator('generic-form-search tbody tr');
/** With all that can be done about a payment. */
const paid = (page: Page) =>
  rows(page)
    .filter({ has: button(page, 'Cancel') })
    .first();
/**
 * Columns count from zero: 0 is the GRN and 2 the payer. The row is looked up at the time of the
 * call, so after a cancellation the same call reads another receipt.
 */
const cell = async (page: Page, at: number) => (await paid(page).getByRole('cell').nth(at).innerText()).trim();

/**
 * Waits until the dialog has gone, as it would otherwise lie over the next step.
 */
async function acknowledge(page: Page, text: string): Promise<void> {
  await expect(dialog(page)).toContainText(text);
  await button(page, 'OK').click();
  await expect(dialog(page)).toHaveCount(0);
}

test.afterEach(async ({ page, sandbox }) => {
  await expect(page.getByText('Please wait, loading...')).toHaveCount(0);
  expect(sandbox.state.portals.faults).toEqual([]);
});

test('a search of receipts, and what can be done with each', async ({ page, sandbox }) => {
  await sandbox.settings({ isMobileApp: false });
  await page.goto('/pavex');
  await button(page, 'Menu').click();
  await button(page, 'Payments').click();
  await button(page, 'Search Receipts').click();
  await fillReceiptSearch(page);
  await button(page, 'SEARCH').click();

  await expect(rows(page)).toHaveCount(13);
  // On a phone they are cards that say which receipt a button is for.
  await expect(rows(page).first()).toBeInViewport({ ratio: 1 });
  await expect(rows(page).first().getByRole('button', { name: 'Show More' })).toBeInViewport({ ratio: 1 });
  await expect(page.locator('th')).toHaveText(['GRN', 'Amount (₹)', 'Paid by', 'Paid on', 'Action', 'Show More']);

  await button(page, 'Show More').first().click();
  await expect(dialog(page)).toContainText('District Hospital, Howrah');
  // The details come from the row's data, whose internal column names must not reach the reader.
  await expect(dialog(page)).not.toContainText(/receipt_id|hidden_col/);
  await button(page, 'OK').click();

  // Read before the form opens, to compare the form's entry with the row it came from.
  const payer = await cell(page, 2);
  await button(paid(page), 'Correct').click();
  await expect(page.getByRole('heading', { name: 'Correct a Receipt' })).toBeVisible();
  await expect(page.getByLabel('Paid by')).toHaveValue(payer);
  await expect(page.getByRole('combobox', { name: 'Office' })).toHaveText('District Hospital, Howrah');
  await fillIn(page, { 'Paid by': 'Corrected Name' });
  await button(page, 'SUBMIT').click();
  await confirmEntries(page, 'The receipt has been corrected');
  // The form shows the office by its name, but the record keeps its id. The date may be any day of
  // May 2025.
  const [{ values }] = sandbox.state.portals.records;
  expect(values).toMatchObject({
    payerName: 'Corrected Name',
    officeId: '1501',
    paidOn: expect.stringMatching(/05\/2025$/),
  });
});

test('a receipt is cancelled once, and the results outlast a visit to its record', async ({ page, sandbox }) => {
  await openForm(page, sandbox, 'pvx.receipt.search');
  await fillReceiptSearch(page);
  await button(page, 'SEARCH').click();
  await expect(rows(page)).toHaveCount(13);

  const grn = await cell(page, 0);
  const [file] = await Promise.all([page.waitForEvent('download'), button(paid(page), 'Receipt').click()]);
  expect(file.suggestedFilename()).toBe(`receipt-${grn}.pdf`);

  // The card stands so that the question's CONFIRM comes up under the finger.
  const cancel = button(paid(page), 'Cancel');
  // This first round only measures where CONFIRM appears. Hovering waits until the button has
  // stopped moving, so its position isn't taken in the middle of an animation.
  await cancel.click();
  await button(dialog(page), 'CONFIRM').hover();
  const confirm = (await button(dialog(page), 'CONFIRM').boundingBox())!;
  await button(dialog(page), 'CANCEL').click();
  await expect(dialog(page)).toHaveCount(0);
  // Scrolls by the difference of the two heights: with Cancel at 500 and CONFIRM at 420 the page
  // moves by 80, and Cancel comes to stand at 420.
  await cancel.evaluate((element, y) => scrollBy(0, element.getBoundingClientRect().y - y), confirm.y);
  // The second tap falls where CONFIRM comes up. It must not answer the question, and the click
  // that follows can only succeed if the dialog is still open.
  await doubleTap(cancel);
  await button(dialog(page), 'CONFIRM').click();
  await acknowledge(page, `The receipt ${grn} has been cancelled.`);
  await expect(rows(page)).toHaveCount(12);
  await expect(page.getByText(grn)).toHaveCount(0);

  await button(paid(page), 'Edit the record').click();
  await expect(page).toHaveURL(/ui\/upsert/);
  // Counted before the record is left. The same number afterwards means that the 12 rows were kept
  // and not searched for again.
  const searches = sandbox.requests(RECEIPTS).length;
  await page.goBack();
  await expect(rows(page)).toHaveCount(12);
  await expect(page.getByRole('textbox', { name: 'Paid from' })).toHaveValue('01/05/2025');
  expect(sandbox.requests(RECEIPTS)).toHaveLength(searches);
});

test('what the servers answer to a search besides rows', async ({ page, sandbox }) => {
  const ask = async (refund: string) => {
    await fillIn(page, { Refund: refund, 'Enter text': 'abc123' });
    await button(page, 'SEARCH').click();
  };
  await openForm(page, sandbox, 'pvx.refund.search');
  await ask('RF000999');
  await acknowledge(page, 'There is no such refund.');
  await ask('RF000100');
  await acknowledge(page, 'The refund is on its way to your bank.');
  await expect(button(page, 'SEARCH')).toBeDisabled();

  // The last answer has left SEARCH disabled, and loading the page again gives a form that can ask
  // once more.
  await page.reload();
  await ask('RF000202');
  await expect(toast(page)).toContainText('will have it tomorrow');
  await expect(rows(page)).toHaveCount(0);

  await page.reload();
  // This answer shows neither a message nor rows but leads away from the form altogether.
  await ask('RF000508');
  await expect(page).toHaveURL('/ui?id=gen.forbidden');
});

test('a search that needs a high-security password asks for it, and keeps it nowhere', async ({ page, sandbox }) => {
  await openForm(page, sandbox, 'pvx.refund.orders');
  await fillIn(page, { Refund: 'RF000001' });
  await button(page, 'SEARCH').click();
  await expect(toast(page)).toContainText('Please enter your high-security password.');
  await expect(rows(page)).toHaveCount(0);
  await fillIn(page, { 'High-security password': 'Welcome1' });
  await button(page, 'SEARCH').click();
  await expect(rows(page)).toHaveCount(1);
  // Both storages are searched. Finding the refund number proves that entries are stored at all;
  // without that, the missing password would prove nothing.
  const stored = await page.evaluate(() => JSON.stringify([{ ...localStorage }, { ...sessionStorage }]));
  expect(stored).toContain('RF000001');
  expect(stored).not.toContain('Welcome1');
});

test('a search that runs with its form tells in the form that there is nothing', async ({ page, sandbox }) => {
  await sandbox.settings({ isMobileApp: false });
  await page.goto('/ui?id=pvx.services.payments');
  await button(page, 'Heads of the hospital in Howrah').click();
  const results = page.locator('app-field-grid generic-form-search');
  await expect(results.first().locator('th')).toHaveText(['Head', 'Name', 'Payments', 'Amount ₹']);
  await expect(page.getByRole('combobox', { name: 'Period' })).toHaveText('Last year');
  // What only the link says counts as long as the form that it has opened.
  const found = await results.first().innerText();
  await button(page, 'SEARCH').click();
  // The link has already run one search by itself, so the button makes it two. Comparing before
  // the second request would only look at the first results again.
  await expect.poll(() => sandbox.requests(`${SERVICES}/q/r/p/pvx.frequently.usedhoa.svc`)).toHaveLength(2);
  await expect(results.first()).toHaveText(found, { useInnerText: true });
  // Changing the department empties the results at once; the message that nothing was found comes
  // only with the next search.
  await chooseOption(page, page, 'Department', 'Agriculture');
  await expect(results).toHaveCount(0);
  await button(page, 'SEARCH').click();
  await expect(results).toContainText('No Data Found');
});

test('a card leads to links, and a word finds the group of its link', async ({ page, sandbox }) => {
  await sandbox.settings({ isMobileApp: false });
  await page.goto('/ui?id=pvx.services');
  await button(page, 'আবেদন').click();
  await expect(page.getByText('Tell us')).toBeVisible();
  // The word stands in a link, not in the heading of a group. Groups without a match disappear,
  // and emptying the field brings them back.
  await page.getByLabel('Search').fill('grant');
  await expect(page.getByText('Tell us')).toHaveCount(0);
  await expect(button(page, 'Apply for a grant')).toBeVisible();
  await page.getByLabel('Search').fill('');
  await button(page, 'Register a complaint').click();
  await expect(page).toHaveURL('/ui?id=pvx.complaint.register');
});

test('the latest search counts, and a changed criterion empties its results', async ({ page, sandbox }) => {
  await openForm(page, sandbox, 'pvx.receipt.search');
  await fillReceiptSearch(page);
  // The first answer is delayed by three seconds, which leaves time to change the payer and search
  // again before it arrives.
  sandbox.fail(RECEIPTS, { delay: 3000 });
  await button(page, 'SEARCH').click();
  await expect.poll(() => sandbox.requests(RECEIPTS)).toHaveLength(1);
  // The busy layer takes touches, but not keys.
  await fillIn(page, { 'Paid by': 'Anil Roy' });
  await button(page, 'SEARCH').press('Enter');
  await expect(rows(page).first()).toContainText('Anil Roy');
  await expect(rows(page)).toHaveCount(2);
  await expect(page.getByText('Please wait, loading...')).toHaveCount(0);
  // Counted again once nothing is loading any more: a late answer to the first search, with its 13
  // rows, must not replace these 2.
  await expect(rows(page)).toHaveCount(2);

  await fillIn(page, { 'Paid by': 'Mitali' });
  await expect(rows(page)).toHaveCount(0);

  // After a failed search the form has to remain in place behind the message, ready for another
  // try.
  sandbox.fail(RECEIPTS, { status: 500 });
  await button(page, 'SEARCH').click();
  await expect(toast(page)).toContainText('Internal Server Error');
  await button(page, 'OK').click();
  await expect(page.getByRole('combobox', { name: 'Office' })).toBeVisible();
});

test('a register of 10,000 rows is sorted, filtered and turned over', async ({ page, sandbox }) => {
  const lines = page.locator('app-p2-generic-data-table tbody tr');
  const amounts = () => lines.locator('td.amount').allInnerTexts();
  await openForm(page, sandbox, 'pvx.receipt.register');
  await button(page, 'SEARCH').click();
  await expect(lines).toHaveCount(10);
  await expect(page.getByText('1 – 10 of 10000')).toBeVisible();
  // The first row has no action, those behind it have.
  await expect(lines.first()).toContainText('false');
  await expect(page.locator('th').last()).toHaveText('Action');

  await page.getByRole('button', { name: 'Amount (₹)' }).click();
  await expect(lines.first()).toContainText('50.00');
  // The commas go first, because Number('1,250.00') is NaN. The comparison sorts a copy, since
  // sort works in place and the list would otherwise be compared with itself.
  const sorted = (await amounts()).map((amount) => Number(amount.replaceAll(',', '')));
  expect(sorted).toEqual([...sorted].sort((a, b) => a - b));

  await page.getByLabel('Filter').fill('Howrah Jute');
  // The filter works on the whole register and not just on the page shown: 924 of the 10,000 rows
  // match.
  await expect(page.getByText('1 – 10 of 924')).toBeVisible();
  const first = await lines.first().innerText();
  await button(page, 'Next page').click();
  await expect(lines.first()).not.toHaveText(first);
  await page.getByLabel('Filter').fill('Nobody');
  // The message is itself a row of the table, and the list of one text also demands that it is the
  // only one.
  await expect(lines).toHaveText(['No data matching the filter "Nobody"']);
  await page.getByLabel('Filter').fill('');
  await expect(lines).toHaveCount(10);

  await chooseOption(page, page, 'Year', '2024');
  await button(page, 'SEARCH').click();
  await expect(lines.first()).toContainText('/2024');
  // A refused year leaves the earlier rows standing, so those of 2024 are still there after the
  // message about 2022.
  await chooseOption(page, page, 'Year', '2022');
  await button(page, 'SEARCH').click();
  await expect(toast(page)).toContainText('The register of 2022 is in the archive.');
  await expect(lines.first()).toContainText('/2024');

  await button(page, 'GRN status').first().click();
  await expect(page).toHaveURL('/ui?id=pvx.grn.status');
  await page.goBack();
  await expect(page).toHaveURL('/ui?id=pvx.receipt.register');
});
