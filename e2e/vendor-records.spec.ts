/*
 * Covers the records a vendor keeps: his profile and licence, a new outlet, the stamp register and
 * the registration forms, besides an officer's sign-in on the vendor servers. The tests work on
 * the screen as a user would and then look into the sandbox's state and its request log, to see
 * what was really sent. Forms with documents follow one order: `upload` stores a file first, and
 * saving then sends the number it was given. After each test the sandbox must have noted no
 * faults.
 */
import { readFile } from 'node:fs/promises';
import { Page } from '@playwright/test';
import { PASSWORD } from '../sandbox/receipt/people';
import { smallPdf } from '../sandbox/small-pdf';
import { button, chooseOption, confirmEntries, fillIn } from './forms';
import { expect, test } from './sandbox';
import { openVendor } from './signed-in';

const VENDOR = '/yelt-gws';
const DOWNLOAD = `${VENDOR}/api/file/dwnld/p/yelt.ucm.file.downld`;

/**
 * The exact match keeps "Name" from also finding "Name of the outlet".
 */
const field = (page: Page, label: string) => page.getByLabel(label, { exact: true });
/** Behind the label of a mandatory one stands a star. */
const file = (page: Page, label: string) => page.getByLabel(new RegExp(`^${label}`));
const dialog = (page: Page) => page.getByRole('dialog');
const tile = (page: Page, name: string) => page.getByRole('button', { name });

test.afterEach(({ sandbox }) => expect(sandbox.state.portals.faults).toEqual([]));

/**
 * Returns only when the upload has been confirmed and its message closed, so uploads made one
 * after another are numbered in that order.
 */
async function upload(page: Page, label: string, name: string, tooltip: string): Promise<void> {
  await file(page, label).setInputFiles({ name, mimeType: 'application/pdf', buffer: smallPdf(name) });
  await button(page, tooltip).click();
  await expect(dialog(page)).toContainText('Successfully Uploaded');
  await button(dialog(page), 'OK').click();
}

test('a vendor looks at his profile and its licence, and replaces his documents', async ({ page, sandbox }) => {
  await openVendor(page, sandbox);
  await tile(page, 'My Profile').click();
  await expect(field(page, 'Vendor ID')).toHaveValue('V001');
  await expect(field(page, 'Name')).toHaveValue('Gopal Saha');
  await expect(field(page, 'Landlord')).toHaveValue('রমা দাস');
  const picture = page.locator('app-field-grid img');
  // An image that is missing or broken has a natural width of 0, so this waits until the picture
  // has really been decoded.
  await expect.poll(() => picture.evaluate((img: HTMLImageElement) => img.naturalWidth)).toBeGreaterThan(0);

  const download = page.waitForEvent('download');
  await button(page, 'Download Licence').click();
  const licence = await download;
  expect(licence.suggestedFilename()).toBe('Licence V001.pdf');
  // Read as latin1, each byte becomes one character, so the binary parts of the PDF can't spoil
  // the search for the text.
  expect(await readFile(await licence.path(), 'latin1')).toContain('Licence LIC-V001');

  // Only one of the two documents is replaced at first. Saving must then complain once, and mark
  // the other field alone as invalid.
  await upload(page, 'Copy of the licence', 'renewed.pdf', 'Upload the licence');
  await button(page, 'SAVE').click();
  await expect(page.getByText('File Upload Required')).toHaveCount(1);
  await expect(file(page, 'Proof of identity')).toHaveAttribute('aria-invalid', 'true');
  await expect(file(page, 'Copy of the licence')).toHaveAttribute('aria-invalid', 'false');

  await upload(page, 'Proof of identity', 'card.pdf', 'Upload the proof');
  await button(page, 'SAVE').click();
  await confirmEntries(page, 'Your profile has been saved.');
  const [saved] = sandbox.state.portals.records;
  // The numbers follow the order of the uploads: the licence came first and is DOC000001, the
  // proof of identity DOC000002.
  expect(saved!.values).toMatchObject({ intVendorId: 'V001', licenceDoc: 'DOC000001', idProof: 'DOC000002' });
});

test('on a phone the licence is saved under its own name', async ({ page, sandbox }) => {
  await sandbox.device('android');
  // `undefined` leaves the mobile number to the default of `openVendor`, so that only the address
  // is given.
  await openVendor(page, sandbox, undefined, '/yelt/ui?id=yelt.vendor.profile.screen');
  await button(page, 'Download Licence').click();
  // The phone keeps files under percent-encoded addresses, hence `%20` for the space in "Licence
  // V001.pdf". Comparing the whole list also proves that no second file was written.
  await expect
    .poll(() => page.evaluate(() => [...window.simulatedPhone.files.keys()]))
    .toEqual([expect.stringMatching(/Licence%20V001\.pdf$/)]);
  expect(sandbox.requests(DOWNLOAD)).toHaveLength(1);
});

test('a menu opens a new record, which knows whose it is', async ({ page, sandbox }) => {
  await openVendor(page, sandbox);
  await tile(page, 'New Outlet').click();
  await expect(field(page, 'Owner')).toHaveValue('Gopal Saha');
  // The form opens locked: its document field takes nothing until "Edit" has been pressed.
  await expect(file(page, 'Deed of the shop')).toBeDisabled();

  await page.getByLabel('Edit').click();
  await fillIn(page, { 'Name of the outlet': 'Saha & Sons' });
  // Three letters are typed to find the district, then the suggestion is picked. What is saved is
  // its code, "4" for Malda, not the text.
  await field(page, 'District').fill('Mal');
  await page.getByRole('option', { name: 'Malda' }).click();
  await button(page, 'SAVE').click();
  await expect(page.getByText('File Upload Required')).toBeVisible();
  await upload(page, 'Deed of the shop', 'deed.pdf', 'Upload the deed');
  await button(page, 'SAVE').click();
  await confirmEntries(page, 'The outlet OUT000001 has been added.');
  // The form shows the owner by name, but the record must carry his ID, which the test doesn't
  // enter anywhere.
  expect(sandbox.state.portals.records[0]!.values).toMatchObject({
    intVendorId: 'V001',
    outlet: 'Saha & Sons',
    district: '4',
    deed: 'DOC000001',
  });
  await button(page, 'Back').click();
  await expect(page).toHaveURL('/yelt-dashboard');
});

test('an officer signs in on the vendor servers, and is no user of the vendor dashboard', async ({ page, sandbox }) => {
  await openVendor(page, sandbox, undefined, '/yelt/ui/login?data=yelt.vendor.login');
  const signIn = async (password: string) => {
    // The answer exists only once the captcha has been fetched, so the form can't be filled
    // before.
    await expect.poll(() => sandbox.state.portals.captcha?.answer).toBeTruthy();
    await fillIn(page, {
      'User ID': 'D1001',
      Password: password,
      'Enter text': sandbox.state.portals.captcha!.answer,
    });
    await button(page, 'LOGIN').click();
  };
  await signIn('wrong');
  await expect(dialog(page)).toContainText('Invalid user ID or password.');
  await button(dialog(page), 'OK').click();
  await signIn(PASSWORD);
  await expect(page).toHaveURL('/p2-dashboard');
  await expect(page.locator('p2-module-tile').first()).toBeVisible();
  // Both attempts, the wrong and the right one, went to the vendor servers' token address for
  // officers.
  expect(sandbox.requests(`${VENDOR}/oauth2/api/auth/token/admin`)).toHaveLength(2);
  expect(sandbox.requests(`${VENDOR}/api/captcha`)).toEqual([]);

  // Not even after a reload.
  await page.goto('/yelt-dashboard');
  // His session doesn't count as a vendor's, so the vendor dashboard sends him back to the start.
  await expect(page).toHaveURL(/language|landing/);
});

test('the register lists what the treasury has sent, and takes note of what has come', async ({ page, sandbox }) => {
  await openVendor(page, sandbox);
  await tile(page, 'Stamp Register').click();
  await chooseOption(page, page, 'Kind', 'রাজস্ব');
  await button(page, 'SEARCH').click();
  // A locator is looked up anew at each use, so this one also finds the row drawn by the second
  // search.
  const row = page.getByRole('row', { name: /LOT003/ });
  await expect(row).toContainText('Sent');
  // While the search is still at work its rows take no press.
  await expect(async () => {
    await button(page, 'Receive LOT003').click();
    await expect(dialog(page)).toContainText('Have you received LOT003?', { timeout: 2000 });
  }).toPass();
  await button(dialog(page), 'CONFIRM').click();
  await expect(dialog(page)).toContainText('LOT003 is yours now.');
  await button(dialog(page), 'OK').click();
  await button(page, 'SEARCH').click();
  await expect(row).toContainText('Received');
  // One request for each press of "SEARCH": confirming the receipt doesn't load the list again.
  expect(sandbox.requests(`${VENDOR}/api/json/yelt.stamp.register.tbl`)).toHaveLength(2);
});

// Each kind has its own number and heading. `more` holds the fields found in one form only, so the
// individual's is empty.
for (const { kind, number, title, more } of [
  { kind: 'Stamp Vendor', number: '9100000077', title: 'Register as a Stamp Vendor', more: { Licence: 'L/77' } },
  { kind: 'Individual', number: '9100000078', title: 'Register as an Individual', more: {} },
]) {
  test(`in a browser an unknown number leads to its form: ${kind}`, async ({ page, sandbox }) => {
    await sandbox.settings({ isMobileApp: false });
    await page.goto('/yelt-login');
    await page.getByRole('radio', { name: kind }).click();
    await fillIn(page, { 'Mobile No.': number });
    await button(page, 'REGISTER').click();
    await expect(page.getByRole('heading', { name: title })).toBeVisible();
    // Only the individual's form is checked for bringing the number along. Both have it filled in
    // below, which makes the saved value the same in either case.
    if (kind === 'Individual') await expect(field(page, 'Mobile No')).toHaveValue(number);
    await fillIn(page, { Name: 'ইলা বসু', 'Mobile No': number, ...more });
    await field(page, 'District').fill('Mal');
    await page.getByRole('option', { name: 'Malda' }).click();
    await button(page, 'REGISTER').click();
    await confirmEntries(page, 'Your registration VRG000001 has been received.');
    expect(sandbox.state.portals.records[0]!.values).toMatchObject({ mob: number });
  });
}
