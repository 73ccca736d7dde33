/*
 * Takes stored records through their forms against the sandbox: they are found by a search, opened
 * locked, unlocked, changed and saved. The helpers at the top cover the search and the sign-in,
 * while shared form helpers fill in and confirm. Each test works through the page and then looks
 * at the sandbox, either at the requests it received or at the records it now holds. Failures are
 * ordered from the sandbox just before the step that should meet them. After each test no request
 * may be pending and the sandbox must have noted no fault.
 */
import { Page } from '@playwright/test';
import { DEPOSITS } from '../sandbox/receipt/forms/old-deposits';
import { startSession, storageOf } from '../sandbox/receipt/sessions';
import { pickDay } from './applications';
import { button, chooseOption, confirmEntries, fillIn, openForm } from './forms';
import { TestSandbox, expect, test } from './sandbox';

const SERVICES = '/PAVEX/v2/svc/api/json';
const SAVE = `${SERVICES}/pvx.receipt.record.save`;

const dialog = (page: Page) => page.getByRole('dialog');
/**
 * Matches the whole label, since by default a label that merely contains the text would be found
 * as well.
 */
const field = (page: Page, label: string) => page.getByLabel(label, { exact: true });
const list = (page: Page, label: string) => page.getByRole('combobox', { name: label });
const rows = (page: Page) => page.locator('generic-form-search tbody tr');

test.afterEach(async ({ page, sandbox }) => {
  await expect(page.getByText('Please wait, loading...')).toHaveCount(0);
  expect(sandbox.state.portals.faults).toEqual([]);
});

/** In a list that is searched by typing. */
async function choose(page: Page, label: string, option: string): Promise<void> {
  // Typing narrows the list down. The option is then matched exactly, because Excise would
  // otherwise also fit any longer name that contains it.
  await list(page, label).fill(option);
  await page.getByRole('option', { name: option, exact: true }).click();
}

/** The one receipt of this amount. */
async function openReceipt(page: Page, department = 'Public Works'): Promise<void> {
  await choose(page, 'Department', department);
  // The same amount as lower and upper bound leaves a single receipt. Waiting for that one row
  // also ensures that there is only one edit button to click.
  await fillIn(page, { 'Amount from (₹)': '16806.64', 'Amount to (₹)': '16806.64' });
  await button(page, 'SEARCH').click();
  await expect(rows(page)).toHaveCount(1);
  await button(page, 'Edit the record').click();
}

async function signIn(page: Page, { state }: TestSandbox): Promise<void> {
  // The session is started on the server, and its keys are written into the session storage before
  // the scripts of each page run. This has to be called before the form is opened.
  const stored = storageOf(startSession(state, 'department'));
  await page.addInitScript((keys) => Object.entries(keys).forEach((key) => sessionStorage.setItem(...key)), stored);
}

test('a stored record is unlocked, changed, looked through and saved', async ({ page, sandbox }) => {
  await signIn(page, sandbox);
  await openForm(page, sandbox, 'pvx.receipt.search');
  await openReceipt(page);
  await expect(field(page, 'Paid by')).toHaveValue('রমা দাস');
  await expect(list(page, 'Office')).toHaveText('Bridges Division');
  await expect(field(page, 'Paid by')).toBeDisabled();
  await expect(button(page, 'SAVE')).toBeDisabled();

  await page.getByLabel('Edit').click();
  // Unlocking does not free everything: the GRN stays closed to changes.
  await expect(field(page, 'GRN')).toBeDisabled();
  await choose(page, 'Department', 'Excise');
  // The office follows the department, so the old one must not remain beside the new department.
  await expect(list(page, 'Office')).toHaveText('Excise Directorate');
  await page.getByLabel('Corrected').click();
  await fillIn(page, { Reason: 'Paid to the wrong office' });

  await button(page, 'SAVE').click();
  // The dialog shows values as the user reads them, with names instead of keys, and lists them
  // before anything is sent.
  for (const value of ['Excise', 'Excise Directorate', 'Cheque , Online', 'Paid to the wrong office', 'D1001']) {
    await expect(dialog(page).getByText(value, { exact: true })).toBeVisible();
  }
  await confirmEntries(page, 'has been saved.');
  // After the save the record is locked again, and this time it offers no way to unlock it.
  await expect(field(page, 'Paid by')).toBeDisabled();
  await expect(page.getByLabel('Edit')).toHaveCount(0);

  await button(page, 'BACK').click();
  // After a save the search comes back without rows. At the end of the test nothing was saved
  // after opening, and the one row is still there.
  await expect(rows(page)).toHaveCount(0);
  await openReceipt(page, 'Excise');
  await expect(list(page, 'Office')).toHaveText('Excise Directorate');
  await expect(field(page, 'Reason')).toHaveValue('Paid to the wrong office');
  await button(page, 'BACK').click();
  await expect(rows(page)).toHaveCount(1);
  expect(sandbox.requests(SAVE)).toHaveLength(1);
});

test('a record that was not saved leads back to the search as it was', async ({ page, sandbox }) => {
  await openForm(page, sandbox, 'pvx.receipt.search', true);
  await openReceipt(page);
  await page.getByLabel('Edit').click();
  // Nothing was changed, so the click only brings up a message. The last line of the test confirms
  // that no request was sent.
  await button(page, 'SAVE').click();
  await expect(dialog(page)).toContainText('You have not done any changes');
  await button(dialog(page), 'OK').click();

  // Loading the record afresh also locks it again, as the disabled field shows.
  await button(page, 'Refresh').click();
  await expect(field(page, 'Paid by')).toBeDisabled();
  await expect(field(page, 'Paid by')).toHaveValue('রমা দাস');
  await button(page, 'Back').click();
  await expect(rows(page)).toHaveCount(1);
  await expect(field(page, 'Amount from (₹)')).toHaveValue('16806.64');
  expect(sandbox.requests(SAVE)).toEqual([]);
});

test('a record that is gone does not open, and a save that is lost costs nothing', async ({ page, sandbox }) => {
  await openForm(page, sandbox, 'pvx.receipt.search');
  // Refuses the details, not the search: the row is still found, but opening it shows the message
  // and no fields.
  sandbox.fail(`${SERVICES}/pvx.receipt.dtls`, { errDesc: 'This receipt has been cancelled in the meantime.' });
  await openReceipt(page);
  await expect(dialog(page)).toContainText('This receipt has been cancelled in the meantime.');
  await button(dialog(page), 'OK').click();
  await expect(page.locator('app-field-grid')).toHaveCount(0);

  await button(page, 'Load again').click();
  await page.getByLabel('Edit').click();
  await fillIn(page, { 'Paid by': 'Rama Das' });
  await button(page, 'SAVE').click();
  // Closing the summary sends nothing and keeps the entries, so the next save can start from them.
  await button(page, 'CLOSE').click();
  await expect(dialog(page)).toHaveCount(0);
  // With a 503 nobody knows whether the record was stored. The message says so, and the entries
  // stay in the form so that they can be sent again.
  sandbox.fail(SAVE, { status: 503 });
  await button(page, 'SAVE').click();
  await dialog(page).getByLabel('Verified and checked').check();
  await button(page, 'CONFIRM').click();
  await expect(page.getByText('Your entries may have arrived all the same')).toBeVisible();
  await expect(field(page, 'Paid by')).toHaveValue('Rama Das');

  await button(page, 'SAVE').click();
  await confirmEntries(page, 'has been saved.');
  // The changed name has arrived together with the office, which was not touched.
  expect(sandbox.state.portals.records[0]!.values).toMatchObject({ payerName: 'Rama Das', officeId: '1701' });
});

test('a claim is switched from person to firm, and saved by two services in a row', async ({
  page,
  context,
  sandbox,
}) => {
  await openForm(page, sandbox, 'pvx.refund.search');
  await button(page, 'CLAIM A REFUND').click();
  await expect(field(page, 'Claimant')).toHaveValue('Anil Roy');
  await page.getByLabel('Edit').click();
  await fillIn(page, { 'Bank account': '111111111', 'Tax number': 'T-1' });

  await page.getByLabel('A firm').click();
  await expect(field(page, 'Name of the firm')).toBeVisible();
  await expect(page.getByLabel('A firm')).toBeChecked();
  await page.getByLabel('A person').click();
  // Switching to the firm and back keeps what was typed, though the form was exchanged in between.
  await expect(field(page, 'Tax number')).toHaveValue('T-1');
  sandbox.fail('/PAVEX/v2/svc/api/ui/g/pvx.refund.claim.firm', { errDesc: 'Firms cannot claim now.' });
  await page.getByLabel('A firm').click();
  await expect(dialog(page)).toContainText('Firms cannot claim now.');
  await button(dialog(page), 'OK').click();
  // If the form for the firm cannot be loaded, the choice has to fall back to the person, or it
  // would contradict the fields on the screen.
  await expect(page.getByLabel('A person')).toBeChecked();
  await page.getByLabel('A firm').click();
  await fillIn(page, { 'Name of the firm': 'Roy & Sons', Partners: '2' });
  await expect(field(page, 'Bank account')).toHaveValue('111111111');

  const buffer = Buffer.from(
    'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABAQAAAAA3bvkkAAAACklEQVR4AWNgAAAAAgABc3UBGAAAAABJRU5ErkJggg==',
    'base64',
  );
  // Both pictures have the same content and are told apart only by their names.
  const picture = (name: string) => ({ name, mimeType: 'image/png', buffer });
  await page.getByLabel('Copy of a cheque').setInputFiles([picture('front.png'), picture('back.png')]);
  await button(page, 'Preview File').click();
  // The wait begins before the click that opens the window and is awaited after it. The address
  // with blob: shows that the preview comes from the browser itself, before any upload.
  const opened = context.waitForEvent('page');
  await button(dialog(page), 'back.png').click();
  expect((await opened).url()).toMatch(/^blob:/);
  await (await opened).close();
  await button(dialog(page), 'OK').click();
  // Choosing files is not enough: as long as they have not been uploaded, the save is turned down.
  await button(page, 'SAVE').click();
  await expect(page.getByText('File Upload Required')).toBeVisible();
  await button(page, 'Upload the copy').click();
  await expect(dialog(page)).toContainText('Successfully Uploaded');
  await button(dialog(page), 'OK').click();

  await button(page, 'SAVE').click();
  await confirmEntries(page, 'This account has been closed.');
  await fillIn(page, { 'Bank account': '123456789' });
  await button(page, 'SAVE').click();
  await confirmEntries(page, /The account is known\.\s*The claim RCL000001 has been filed\./);
  // Two attempts were confirmed, one with the closed account and one with the good one, and each
  // called both services. The click that failed for want of the upload called neither.
  for (const service of ['check', 'save']) {
    expect(sandbox.requests(`${SERVICES}/pvx.refund.claim.${service}`)).toHaveLength(2);
  }
  // The number of partners was typed as text and arrives as a number, and the cheque is stored as
  // the number of the uploaded document.
  expect(sandbox.state.portals.records[0]!.values).toMatchObject({
    claimedBy: 'F',
    firm: 'Roy & Sons',
    partners: 2,
    taxNo: 'T-1',
    accountNo: '123456789',
    cheque: 'DOC000001',
  });
  // It can be opened again, but only as it stands now.
  await page.getByLabel('Edit').click();
  await button(page, 'SAVE').click();
  await expect(dialog(page)).toContainText('You have not done any changes');
  await button(dialog(page), 'OK').click();
});

test('a bill is a record with its items', async ({ page, sandbox }) => {
  // Only the visible form for an item counts, so that a hidden one does not make the locator
  // ambiguous.
  const item = page.locator('app-p2-generic-form-child').filter({ visible: true });
  await openForm(page, sandbox, 'pvx.bill.search');
  await button(page, 'NEW BILL').click();
  await expect(field(page, 'DDO code')).toHaveValue('KOLA001');
  await expect(button(page, 'Add an item')).toBeDisabled();
  await expect(page.getByRole('switch', { name: 'Was it paid in advance?' })).not.toBeChecked();
  await page.getByLabel('Edit').click();
  await fillIn(page, { 'Bill number': 'B-17', Supplier: 'Das & Sons' });
  await pickDay(page, 'Bill date', 5);
  await chooseOption(page, page, 'Head of account', '2052-13 Office expenses');
  await chooseOption(page, item, 'Article', 'Furniture');
  await fillIn(item, { Quantity: '2', 'Rate (₹)': '100' });
  // 2 pieces at 100 make 200, and the total shown is 1.18 times that. The later item follows the
  // same rule: 1 at 50 gives 59.00.
  await expect(page.getByText('Order Total: ₹ 236')).toBeVisible();
  await button(page, 'SAVE').click();
  await confirmEntries(page, 'The bill BIL000001 has been saved.');

  await button(page, 'BACK').click();
  await button(page, 'SEARCH').click();
  await button(page, 'Edit').click();
  await expect(field(page, 'Supplier')).toHaveValue('Das & Sons');
  await expect(list(page, 'Head of account')).toHaveText('2052-13 Office expenses');
  await fillIn(page, { Supplier: 'Roy & Sons' });
  await chooseOption(page, item, 'Article', 'Computers');
  await fillIn(item, { Quantity: '1', 'Rate (₹)': '50' });
  await expect(item.getByLabel('Amount (₹)')).toHaveValue('59.00');
  await button(page, 'SAVE').click();
  await confirmEntries(page, 'The bill BIL000001 has been saved.');
  // There is still just one record under the same number, so the second save replaced the first.
  // Its single item is the one chosen last.
  expect(sandbox.state.portals.records).toEqual([
    expect.objectContaining({
      number: 'BIL000001',
      values: expect.objectContaining({ supplier: 'Roy & Sons', child: [expect.objectContaining({ itemId: '3' })] }),
    }),
  ]);
});

test('a record from an old register is sent back as it is but for what was changed', async ({ page, sandbox }) => {
  const [old] = DEPOSITS;
  await openForm(page, sandbox, 'pvx.deposit.search');
  await button(page, 'SEARCH').click();
  await button(page, 'Edit DEP-1').click();
  await expect(dialog(page)).toContainText('Nobody looks after this office any more.');
  await button(dialog(page), 'OK').click();
  await expect(field(page, 'Made on')).toHaveValue('07/06/2006');
  // The register holds an office that the list does not offer, so its bare key is shown instead of
  // a name. Currency below likewise keeps its old value.
  await expect(list(page, 'Office')).toHaveText('1299');
  await expect(page.getByLabel('On call')).toBeChecked();
  await expect(page.getByRole('switch', { name: 'Secured' })).toBeChecked();
  await expect(page.getByRole('switch', { name: 'Frozen' })).not.toBeChecked();
  await expect(list(page, 'Currency')).toHaveValue('ANNA');

  await page.getByLabel('Edit').click();
  await fillIn(page, { Remark: 'Heirs were found' });
  await button(page, 'SAVE').click();
  await confirmEntries(page, 'The deposit DEP-1 has been saved.');
  // Everything must come back just as the register had it, apart from the remark. A value that the
  // form had tidied up on the way would fail here.
  expect(sandbox.state.portals.records[0]!.values).toMatchObject({ ...old, remark: 'Heirs were found' });
});

test('rows from an old register are ticked and sent as they are', async ({ page, sandbox }) => {
  // Both rows have their controls at once.
  await page.setViewportSize({ width: 1280, height: 740 });
  await openForm(page, sandbox, 'pvx.deposit.return');
  await button(page, 'SEARCH').click();
  for (const { depositNo } of DEPOSITS) {
    // The number is turned into text for the filter, and each row is then handled through its own
    // controls.
    const row = page.locator('tbody tr').filter({ hasText: String(depositNo) });
    await expect(row.getByLabel('Remark')).toBeVisible();
    await row.getByRole('checkbox').check();
  }
  // Each kind must be found checked exactly once, so the two rows do not share one choice.
  for (const kind of ['On call', 'Fixed'])
    await expect(page.getByRole('radio', { name: kind, checked: true })).toBeVisible();
  await button(page, 'SUBMIT').click();
  await confirmEntries(page, 'The deposits will be returned.');
});
