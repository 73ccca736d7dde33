/*
 * Registers complaints in the browser and checks both what the page shows and what the sandbox
 * received. Most tests choose a department, which brings its offices, and let fillComplaint supply
 * the rest; SUBMIT then opens a dialog of the entries, and CONFIRM in it sends them. Delays and
 * error statuses are laid on a service just before the step that calls it, to try late, lost and
 * refused answers. After each test the sandbox must have noted no faults.
 */
import { Page } from '@playwright/test';
import { pickDay } from './applications';
import { tapTwice } from './employee';
import { button, confirmEntries, fillIn, openForm } from './forms';
import { expect, test } from './sandbox';

const SERVICES = '/PAVEX/v2/svc/api/json';
const SAVE = `${SERVICES}/pvx.complaint.save`;
const OFFICES = `${SERVICES}/pvx.offices.lov`;
const GRN = '192025260000000011';
const CANCELLED_GRN = '192025260000000013';
const INCOMPLETE = 'Please enter all the mandatory fields first!';

const dialog = (page: Page) => page.getByRole('dialog');
const field = (page: Page, label: string) => page.getByLabel(label, { exact: true });

const list = (page: Page, label: string) => page.getByRole('combobox', { name: label });

/**
 * Replaces the earlier choice: the field is emptied, three letters are typed key by key so that
 * the list can narrow, and the option is taken by its full name. For Excise it types Exc.
 */
async function chooseDepartment(page: Page, name: string): Promise<void> {
  await list(page, 'Department').clear();
  await list(page, 'Department').pressSequentially(name.slice(0, 3));
  await page.getByRole('option', { name, exact: true }).click();
}

/**
 * The content is nothing but spaces, since the tests here depend on name, type and size alone. The
 * size is in bytes.
 */
const pdf = (name = 'proof.pdf', size = 100) => ({
  name,
  mimeType: 'application/pdf',
  buffer: Buffer.alloc(size, ' '),
});

/** All that a complaint needs, but for the department. */
async function fillComplaint(page: Page): Promise<void> {
  await pickDay(page, 'Happened from', 5);
  await fillIn(page, {
    Subject: 'No receipt',
    Details: 'The receipt of May has not come yet.',
    'Mobile No': '9000000001',
  });
  await page.getByLabel('Proof').setInputFiles(pdf());
  // Choosing the file does not send it; that takes this press. The dialog that reports the upload
  // has to be closed before the form can be used again.
  await button(page, 'Upload the proof').click();
  await expect(dialog(page)).toContainText('Successfully Uploaded');
  await button(dialog(page), 'OK').click();
  await page.getByLabel('Enter text').fill('abc123');
}

// A test whose page looked right still fails here if the sandbox noted a fault.
test.afterEach(({ sandbox }) => expect(sandbox.state.portals.faults).toEqual([]));

test('a complaint is registered, once', async ({ page, sandbox }) => {
  await sandbox.settings({ isMobileApp: false });
  await page.goto('/pavex');
  await button(page, 'Menu').click();
  await button(page, 'Register a Complaint').click();

  await chooseDepartment(page, 'Excise');
  // Nobody picked this office: it is filled in by itself as the only one of the department.
  await expect(list(page, 'Office')).toHaveText('Excise Directorate');
  await expect(page.getByText('4 Strand Road')).toBeVisible();
  await list(page, 'Section').click();
  await page.getByRole('option', { name: 'Refunds' }).click();

  // The field exists only after the question about payment is answered with yes.
  await expect(field(page, 'GRN')).toHaveCount(0);
  await page.getByLabel('Have you paid?').click();
  await fillIn(page, { GRN });
  await expect(field(page, 'Paid by')).toHaveValue('রমা দাস');
  // Payer and date come from the servers for this GRN, so the user may not change the payer.
  await expect(field(page, 'Paid by')).not.toBeEditable();
  await expect(field(page, 'Paid on')).toHaveValue('14/05/2025');

  await fillComplaint(page);
  await button(page, 'SUBMIT').click();
  const shown = [
    'Excise',
    'Excise Directorate',
    'Refunds',
    'Yes',
    GRN,
    'রমা দাস',
    '1250.50',
    '14/05/2025',
    'No receipt',
  ];
  // Exact matching keeps Excise from being found inside Excise Directorate as well, which would
  // make the locator ambiguous.
  for (const value of shown) await expect(dialog(page).getByText(value, { exact: true })).toBeVisible();
  await expect(button(page, 'CONFIRM')).toBeDisabled();
  await confirmEntries(page, 'CMP000001');

  // After a success SUBMIT stays locked, so the same complaint cannot go out a second time from
  // this form.
  await expect(button(page, 'SUBMIT')).toBeDisabled();
  expect(sandbox.requests(SAVE)).toHaveLength(1);
  expect(sandbox.state.portals.records).toEqual([expect.objectContaining({ form: 'pvx.complaint.register' })]);
});

test('offices follow the department, whoever answers first', async ({ page, sandbox }) => {
  await openForm(page, sandbox, 'pvx.complaint.register');
  const office = list(page, 'Office');

  await chooseDepartment(page, 'Excise');
  await expect(office).toHaveText('Excise Directorate');
  await list(page, 'Section').click();
  await page.getByRole('option', { name: 'Refunds' }).click();
  await expect(list(page, 'Section')).toHaveText('Refunds');
  await chooseDepartment(page, 'Transport');
  await expect(page.getByText('This department has no offices')).toBeVisible();
  // A section belongs to its office, so the one chosen under Excise must not outlive the change of
  // department.
  await expect(list(page, 'Section')).not.toHaveText('Refunds');
  await chooseDepartment(page, 'Health and Family Welfare');
  await expect(page.getByText('This department has no offices')).toHaveCount(0);
  await office.click();
  await expect(page.getByRole('option')).toHaveCount(3);
  await page.getByRole('option', { name: 'Drug Control Office' }).click();

  // Six are searched by typing.
  sandbox.fail(OFFICES, { delay: 1500 });
  await chooseDepartment(page, 'Finance');
  await chooseDepartment(page, 'Land and Land Reforms');
  // One request for each department chosen so far: Excise, Transport, Health, Finance and Land
  // make 5.
  await expect.poll(() => sandbox.requests(OFFICES)).toHaveLength(5);
  // Lets the delayed answer for Finance arrive. Without the pause the checks below could pass
  // before the stale list had a chance to replace the right one.
  await page.waitForTimeout(1500);
  await office.pressSequentially('office, s');
  await expect(page.getByRole('option')).toHaveText(['Land Office, Suri']);
  await page.getByRole('option').click();
  await expect(office).toHaveValue('Land Office, Suri');

  await button(page, 'Clear Department').click();
  await expect(list(page, 'Department')).toHaveValue('');
  await expect(office).toHaveValue('');
});

test('what is known of a payment is filled in, and a refusal locks the form', async ({ page, sandbox }) => {
  await openForm(page, sandbox, 'pvx.complaint.register');
  await fillIn(page, { Subject: 'No receipt' });
  await page.getByLabel('Have you paid?').click();
  // A gateway error says nothing about the GRN, so the entries stay and the form remains open,
  // unlike the refusal further down.
  sandbox.fail(`${SERVICES}/pvx.grn.dtls`, { status: 504 });
  await fillIn(page, { GRN });
  await expect(page.getByText('Gateway Timeout')).toBeVisible();
  await expect(field(page, 'Subject')).toHaveValue('No receipt');
  await expect(field(page, 'GRN')).toHaveValue(GRN);
  await expect(button(page, 'SUBMIT')).toBeEnabled();

  await field(page, 'GRN').fill(CANCELLED_GRN);
  await expect(dialog(page)).toContainText('The challan of this GRN was cancelled.');
  await button(dialog(page), 'OK').click();
  // The refusal empties the whole form besides locking it.
  await expect(field(page, 'Subject')).toHaveValue('');
  await expect(button(page, 'SUBMIT')).toBeDisabled();

  // The reset also took back the yes about payment, so this press sets it anew and brings the GRN
  // field back.
  await page.getByLabel('Have you paid?').click();
  await fillIn(page, { GRN });
  await expect(field(page, 'Paid by')).toHaveValue('রমা দাস');
  // Subject is still empty here. An unlocked SUBMIT does not mean a complete form; what is missing
  // is named after the press.
  await expect(button(page, 'SUBMIT')).toBeEnabled();
});

test('a press that leaves a field waits for what the servers know of it, and covers nothing', async ({
  page,
  sandbox,
}) => {
  await openForm(page, sandbox, 'pvx.complaint.register');
  await chooseDepartment(page, 'Agriculture');
  await fillComplaint(page);
  await page.getByLabel('Have you paid?').click();
  sandbox.fail(`${SERVICES}/pvx.grn.dtls`, { delay: 2500 });
  // fill leaves the focus in the field, so it is the press on SUBMIT that leaves it. Lookup and
  // submission thus begin with the same press, and the second has to wait for the first.
  await field(page, 'GRN').fill(GRN);
  await button(page, 'SUBMIT').click();
  await expect(button(page, 'SUBMIT')).toHaveAttribute('aria-busy', 'true');
  await expect(page.locator('p2-busy-layer')).toHaveCount(0);
  // Nothing covers the form during the 2.5 seconds, so Subject can still be changed. The dialog
  // must show both the payer and the new wording, and so has to be built after the answer, not at
  // the press.
  await field(page, 'Subject').fill('No receipt yet');
  await expect(dialog(page)).toContainText('রমা দাস');
  await expect(dialog(page)).toContainText('No receipt yet');
  await expect(dialog(page).getByLabel('Verified and checked')).toBeInViewport({ ratio: 1 });
});

test('a complaint goes out with the only office, although its list was lost first', async ({ page, sandbox }) => {
  await openForm(page, sandbox, 'pvx.complaint.register');
  await fillComplaint(page);
  await fillIn(page, { Subject: 'No receipt' });
  // Only the request made by choosing the department is lost. The office can appear in the dialog
  // only if the list is asked for again.
  sandbox.fail(OFFICES, { status: 502 });
  await chooseDepartment(page, 'Excise');
  await button(page, 'SUBMIT').click();
  await expect(dialog(page)).toContainText('Excise Directorate');
});

test('a complaint that lacks something is not sent, and a lost one can be sent again', async ({ page, sandbox }) => {
  await openForm(page, sandbox, 'pvx.complaint.register');
  await button(page, 'SUBMIT').click();
  await expect(page.getByText(INCOMPLETE)).toBeVisible();
  await expect(list(page, 'Department')).toBeFocused();
  // A count of 1 demands that each reason is there and is not repeated elsewhere on the page.
  for (const reason of ['Subject required', 'Details required', 'File Upload Required', 'the text of the picture']) {
    await expect(page.getByText(reason)).toHaveCount(1);
  }
  // 2 ** 20 bytes are the 1 MB named in the message, which is already too much. The tags in the
  // name must appear as plain text; taken as markup, they would be missing from the text of the
  // dialog.
  await page.getByLabel('Proof').setInputFiles(pdf('<b>x</b>.pdf', 2 ** 20));
  await expect(dialog(page)).toContainText('Uploaded file <b>x</b>.pdf of size 1 MB exceeds maximum allowed');
  await button(dialog(page), 'OK').click();

  await chooseDepartment(page, 'Agriculture');
  await fillComplaint(page);
  await button(page, 'SUBMIT').click();
  // Laid after SUBMIT and before CONFIRM, because it is CONFIRM that sends the complaint.
  sandbox.fail(SAVE, { status: 503 });
  await dialog(page).getByLabel('Verified and checked').check();
  await tapTwice(button(dialog(page), 'CONFIRM'));
  await expect(page.getByText('Service Unavailable. Your entries may have arrived all the same')).toBeVisible();
  await expect(field(page, 'Subject')).toHaveValue('No receipt');

  await button(page, 'SUBMIT').click();
  await confirmEntries(page, 'CMP000001');
  // The double tap sent one request and the second attempt another, hence 2. The first was refused
  // and left no record, so 1 is stored.
  expect(sandbox.requests(SAVE)).toHaveLength(2);
  expect(sandbox.state.portals.records).toHaveLength(1);
});

test('a form in the place of another begins anew', async ({ page, sandbox }) => {
  await page.setViewportSize({ width: 1280, height: 740 });
  await openForm(page, sandbox, 'pvx.complaint.register');
  await fillIn(page, { Subject: 'Confidential', 'Mobile No': '9000000001' });
  await button(page, 'Menu').click();
  await button(page, 'Applications').click();
  await button(page, 'Bill Entry').click();
  await expect(field(page, 'DDO code')).toHaveValue('KOLA001');
  const [{ body }] = sandbox.requests(`${SERVICES}/pvx.bill.onload`);
  // The form that takes the place of the first one must not carry its entries along in its opening
  // request.
  expect(JSON.stringify(body)).not.toMatch(/Confidential|9000000001/);

  await page.goBack();
  await expect(page.getByRole('heading', { name: 'Register a Complaint' })).toBeVisible();
  await expect(field(page, 'Subject')).toHaveValue('');
});
