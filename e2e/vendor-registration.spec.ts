/*
 * Takes the vendor registration form from empty to accepted, with its three documents, and checks
 * what the servers have stored at the end. On the way it meets a file of the wrong type, a missing
 * document, a refusal and a lost answer, and the entries have to survive them all, since they are
 * made only once. A second test shows that the phone app's form takes no documents.
 */
import { Page } from '@playwright/test';
import { button } from './employee';
import { expect, test } from './sandbox';

const REGISTRATION = '/yelt-gws/api/json/gtw.yelt.reg.save.service';

/**
 * Only the opening mark of a PDF, with no pages behind it, which is enough for the form to accept
 * it.
 */
const pdf = (name: string) => ({ name, mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.4 ') });
/**
 * The bytes are those a JPEG file starts with. The Bengali name checks that one outside ASCII gets
 * through.
 */
const photo = { name: 'ছবি.jpg', mimeType: 'image/jpeg', buffer: Buffer.from([0xff, 0xd8, 0xff, 0xe0]) };

async function choose(page: Page, label: string, option: string): Promise<void> {
  await page.getByRole('combobox', { name: label }).click();
  await page.getByRole('option', { name: option, exact: true }).click();
}

/**
 * `told` may be a success or a refusal. The dialog must be gone before returning, or the next
 * upload could read the old message as its own.
 */
async function upload(page: Page, label: string, file: ReturnType<typeof pdf>, told: string): Promise<void> {
  await page.getByLabel(label).setInputFiles(file);
  await expect(page.getByRole('dialog')).toContainText(told);
  await button(page, 'OK').last().click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
}

test.afterEach(({ sandbox }) => expect(sandbox.state.portals.faults).toEqual([]));

test('a vendor registers with three documents', async ({ page, sandbox }) => {
  await sandbox.settings({ isMobileApp: false });
  await page.goto('/yelt-registration');
  await page.getByLabel('Name').fill('শ্যামল মুখোপাধ্যায়');
  await choose(page, 'Treasury', 'Capital II');
  await choose(page, 'Vendor Type', 'URBAN');
  await page.getByLabel('License No.').fill('L-77/2026');
  await page.getByLabel('PAN', { exact: true }).fill('ABCDE1234F');
  // Typed key by key, as a user would, with a dash that must be dropped: 9100000077 is saved.
  await page.getByLabel('Phone').pressSequentially('91-00000077');
  await page.getByLabel('Address').fill('3 Court Road');

  await upload(page, 'Upload PAN', pdf('pan.pdf'), 'File uploaded successfully.');
  // The name and the content are wrong, while the type still claims to be a PDF, so the claim
  // alone mustn't be enough. The `pan.pdf` uploaded before has to stay, as the saved record shows.
  const text = { ...pdf('pan.txt'), buffer: Buffer.from('PAN') };
  await upload(page, 'Upload PAN', text, 'Only PDF and JPEG files are accepted.');
  await upload(page, 'Upload Vendor License', pdf('licence.pdf'), 'File uploaded successfully.');
  await button(page, 'SAVE').click();
  await expect(page.getByText('Please upload: Vendor Photo')).toBeVisible();
  await upload(page, 'Upload Vendor Photo', photo, 'File uploaded successfully.');

  // Each prepared failure meets one press of "SAVE": first a refusal, then a 504 that leaves the
  // outcome open. The third press goes through.
  sandbox.fail(REGISTRATION, { errDesc: 'E1:Closed for the night.' });
  await button(page, 'SAVE').click();
  await expect(page.getByRole('dialog')).toContainText('Something went wrong, please try after sometime.');
  await button(page, 'OK').last().click();
  sandbox.fail(REGISTRATION, { status: 504 });
  await button(page, 'SAVE').click();
  await expect(page.getByRole('dialog')).toContainText('Your registration may have arrived all the same.');
  await button(page, 'OK').last().click();
  await button(page, 'SAVE').click();
  await expect(page.getByRole('dialog')).toContainText('Successfully Uploaded');
  await button(page, 'OK').last().click();
  await expect(page).toHaveURL('/yelt-login');
  // The last record is the one from the final press. The choices are stored as codes: "Capital II"
  // as 00002, "URBAN" as U.
  expect(sandbox.state.portals.records.at(-1)?.values).toMatchObject({
    mob: '9100000077',
    vendorName: 'শ্যামল মুখোপাধ্যায়',
    treasuryCd: '00002',
    vendorType: 'U',
    licenseNo: 'L-77/2026',
    fileName: 'pan.pdf',
    fileTypePhoto: 'image/jpeg',
  });
});

// The setting for the web build is left out here. "SAVE" can still be pressed, and names all three
// documents as missing.
test('the phone app takes no documents', async ({ page }) => {
  await page.goto('/yelt-registration');
  await expect(page.getByLabel('Upload PAN')).toBeDisabled();
  await button(page, 'SAVE').click();
  await expect(page.getByText('Please upload: PAN, Vendor License, Vendor Photo')).toBeVisible();
});
