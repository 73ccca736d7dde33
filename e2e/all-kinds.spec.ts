/*
 * Fills in a sandbox form that combines many kinds of field, and checks how it is shown, reset and
 * saved. The first group runs the same steps for each build and width; the last test completes the
 * whole form, uploads files in two ways and compares the stored record with the expected values.
 * After each test the portals of the sandbox must have no faults on record.
 */
import { Page } from '@playwright/test';
import { lastCode } from './employee';
import { button, confirmEntries, fillIn, openForm } from './forms';
import { expect, test } from './sandbox';

const MOBILE = '9000000001';
const dialog = (page: Page) => page.getByRole('dialog');
/**
 * Without `exact`, a label would also match as part of a longer one, whatever its case.
 */
const field = (page: Page, label: string) => page.getByLabel(label, { exact: true });

test.afterEach(({ sandbox }) => expect(sandbox.state.portals.faults).toEqual([]));

for (const isMobileApp of [true, false]) {
  for (const width of [360, 1280]) {
    test(`every kind of field, ${width} px wide, in the ${isMobileApp ? 'phone' : 'web'} build`, async ({
      page,
      sandbox,
    }) => {
      await page.setViewportSize({ width, height: 740 });
      await openForm(page, sandbox, 'pvx.all.kinds', isMobileApp);
      await expect(page.getByText('সব ঘর পূরণ করুন।')).toBeVisible();
      expect(await page.title()).not.toBe('unsafe');
      // Positive when the content is wider than the window: 372 in a window of 360 gives 12. A
      // scroll bar that takes up room can make it negative, so anything up to 0 passes.
      const overflow = () => page.evaluate(() => document.documentElement.scrollWidth - innerWidth);
      expect(await overflow()).toBeLessThanOrEqual(0);

      await fillIn(page, { 'Mobile No': MOBILE, 'Full name': 'RAMA' });
      await page.getByLabel('Female').check();
      const reset = button(page, isMobileApp ? 'Reset all fields' : 'RESET');
      // Reset asks first. Cancelling must keep the entries; only OK clears them.
      await reset.click();
      await button(dialog(page), 'CANCEL').click();
      await expect(field(page, 'Full name')).toHaveValue('RAMA');
      await reset.click();
      await button(dialog(page), 'OK').click();
      await expect(field(page, 'Full name')).toHaveValue('');
      await expect(page.getByLabel('Female')).not.toBeChecked();
      // Reset doesn't empty this field: the number typed above is still there, while name and
      // choice are gone.
      await expect(field(page, 'Mobile No')).toHaveValue(MOBILE);
    });
  }
}

test('every kind of field is saved as the servers expect it', async ({ page, sandbox }) => {
  await openForm(page, sandbox, 'pvx.all.kinds');
  await fillIn(page, {
    'Full name': 'RAMA DAS',
    'Yearly income': '300000',
    PAN: 'ABCDE1234F',
    'Mobile No': MOBILE,
    'New password': 'Secret#12',
    'New password again': 'Secret#13',
    'Old password': 'Old#1234',
    'Account number': '123456789',
  });
  // The two new passwords differ in their last digit. The form must say so before the repetition
  // is corrected.
  await expect(page.getByText('Values do not match')).toBeVisible();
  await fillIn(page, { 'New password again': 'Secret#12' });
  await page.getByRole('combobox', { name: 'Languages' }).click();
  await page.getByRole('option', { name: 'English' }).click();
  await page.getByRole('option', { name: 'नेपाली' }).click();
  // A list with several choices stays open after each one, and would cover the fields used next.
  await page.keyboard.press('Escape');
  const mouzas = page.getByRole('combobox', { name: 'Mouzas' });
  await mouzas.click();
  // `Mouza 2` is also the beginning of `Mouza 299`, so only an exact name finds a single option.
  await page.getByRole('option', { name: 'Mouza 2', exact: true }).click();
  await mouzas.fill('299');
  await page.getByRole('option', { name: 'Mouza 299' }).click();
  await page.keyboard.press('Escape');
  await page.getByLabel('Female').check();
  await page.getByLabel('Rented').check();
  await expect(field(page, 'Holding number')).toBeDisabled();

  const file = (name: string) => ({ name, mimeType: 'application/pdf', buffer: Buffer.from(name) });
  await page.getByLabel('Proof of identity').setInputFiles(file('card.pdf'));
  await page.locator('app-file-field').first().getByRole('button').last().click();
  await expect(dialog(page)).toContainText('Successfully Uploaded');
  await button(dialog(page), 'OK').click();
  await page.getByLabel('Enter text').fill('abc123');
  await button(page, 'Generate OTP').click();
  await fillIn(page, { OTP: await lastCode(sandbox, MOBILE) });

  await button(page, 'SUBMIT').click();
  // The proof of identity is uploaded already, so exactly one of the two file fields may complain.
  await expect(page.getByText('File Upload Required')).toHaveCount(1);
  await page.getByLabel('Proof of address').setInputFiles([file('bill.pdf'), file('lease.pdf')]);
  await button(page, 'Upload all').click();
  await expect(dialog(page)).toContainText('Successfully Uploaded');
  await button(dialog(page), 'OK').click();
  await button(page, 'SUBMIT').click();
  await confirmEntries(page, 'ALL000001');

  // Several choices are joined by a backtick, as in `2`299`, while languages become a list of
  // objects. The two files for the address share one document number.
  expect(sandbox.state.portals.records[0].values).toMatchObject({
    payMode: '2',
    districtId: '5',
    services: 'A`C',
    languages: [{ key: 'en' }, { key: 'ne' }],
    mouzas: '2`299',
    income: '300000',
    joinedOn: '01/04/2025',
    ownership: 'R',
    resident: true,
    channel: 'WEB',
    identityDoc: 'DOC000001',
    addressDocs: 'DOC000002',
  });
});
