/*
 * These tests walk through forms that the servers describe, and look at how lists load and how a
 * code is tied to the number it was sent to. Each opens its form by id with openForm, then finds
 * fields by their labels. Answers that should differ are arranged in the sandbox or by a route
 * before the request they are meant for. After each test the portals must have noted no faults.
 */
import { Page } from '@playwright/test';
import { lastCode } from './employee';
import { button, chooseOption, confirmEntries, fillIn, offerDepartments, openForm } from './forms';
import { expect, test } from './sandbox';

const MOBILE = '9000000001';
const LISTS = '/PAVEX/v2/svc/api/json';

const field = (page: Page, label: string) => page.getByLabel(label, { exact: true });
const list = (page: Page, label: string) => page.getByRole('combobox', { name: label });
const option = (page: Page, name: string) => page.getByRole('option', { name, exact: true });

// A request that the portals object to fails the test even if the screen looked right.
test.afterEach(({ sandbox }) => expect(sandbox.state.portals.faults).toEqual([]));

test('a long list shows its first options, more while it is scrolled, and finds all of them', async ({
  page,
  sandbox,
}) => {
  // The route has to be in place before the form is opened, because the departments come with the
  // form's description. They run from Department 0 to Department 2999.
  await offerDepartments(page, 3000);
  await openForm(page, sandbox, 'pvx.receipt.search');
  const department = list(page, 'Department');
  await department.click();
  await expect(option(page, 'Department 0')).toBeVisible();
  // count() does not wait, so the first option is awaited above. Fewer than 100 of the 3000 may be
  // drawn.
  expect(await page.getByRole('option').count()).toBeLessThan(100);
  await page.getByRole('option').last().scrollIntoViewIfNeeded();
  await expect(option(page, 'Department 50')).toBeAttached();

  // The text is found in the middle of a name, and among options that were not drawn yet: of 0 to
  // 2999 only Department 2750 contains "t 2750".
  await department.fill('t 2750');
  await expect(option(page, 'Department 0')).toHaveCount(0);
  await option(page, 'Department 2750').click();
  await expect(department).toHaveValue('Department 2750');
  // Leaving the field must not put back what was typed or empty it.
  await department.blur();
  await expect(department).toHaveValue('Department 2750');
});

test('a list that follows another keeps no choice of before, and can be asked for again', async ({ page, sandbox }) => {
  await openForm(page, sandbox, 'pvx.all.kinds');
  await expect(list(page, 'Subdivision')).toHaveText('Krishnanagar Sadar');
  await list(page, 'District').fill('Pur');
  await option(page, 'Purulia').click();
  // The old choice has to be gone before a new one is made, or the next step could meet the list
  // of the former district.
  await expect(list(page, 'Subdivision')).not.toHaveText('Krishnanagar Sadar');
  await chooseOption(page, page, 'Subdivision', 'Raghunathpur');

  // Set only now, after Purulia's list has loaded, so that the failure meets the request for the
  // next district.
  sandbox.fail(`${LISTS}/pvx.subdivisions.lov`, { status: 503 });
  await list(page, 'District').fill('নদি');
  await option(page, 'নদিয়া').click();
  await expect(page.getByText('This list could not be loaded.')).toBeVisible();
  await button(page, 'RETRY').click();
  // Nobody chooses here: the repeated request brings the list and its first choice back together.
  await expect(list(page, 'Subdivision')).toHaveText('Krishnanagar Sadar');
  await expect(page.getByText('This list could not be loaded.')).toHaveCount(0);
});

test('each way to prove a number keeps the code that was sent for it', async ({ page, sandbox }) => {
  await openForm(page, sandbox, 'pvx.all.kinds');
  await fillIn(page, { 'Mobile No': MOBILE });
  await button(page, 'Generate OTP').click();
  const resend = page.getByText('Resend will be activated after');
  await expect(resend).toBeVisible();
  await page.getByLabel('Use a temporary password').click();
  // No code was sent for this way yet, so neither the resend note nor SUBMIT is shown.
  await expect(resend).toHaveCount(0);
  await expect(button(page, 'SUBMIT')).toHaveCount(0);
  await button(page, 'Generate Temporary Password').click();
  await expect(resend).toBeVisible();
  await expect(button(page, 'Generate Temporary Password')).toHaveCount(0);

  await page.getByLabel('Use a temporary password').click();
  // Back at the first way, its code still counts: the note and SUBMIT return without a new
  // request.
  await expect(resend).toBeVisible();
  await expect(button(page, 'Generate OTP')).toHaveCount(0);
  await expect(button(page, 'SUBMIT')).toBeVisible();
  // A code proves only the number it was sent to, so another number takes the form back to
  // Generate OTP.
  await fillIn(page, { 'Mobile No': '9000000002' });
  await expect(resend).toHaveCount(0);
  await expect(button(page, 'Generate OTP')).toBeVisible();
});

test('a record is saved with a code for the number that stands in it', async ({ page, sandbox }) => {
  await openForm(page, sandbox, 'pvx.refund.search');
  await button(page, 'CHANGE THE ACCOUNT').click();
  await fillIn(page, { 'Bank account': '111111111', 'Mobile No': MOBILE });
  await button(page, 'Generate OTP').click();
  await expect(page.getByText('Resend will be activated after')).toBeVisible();
  // The same rule holds for a record: with the number changed, SAVE goes until a code is sent to
  // the new one.
  await fillIn(page, { 'Mobile No': '9000000002' });
  await expect(button(page, 'SAVE')).toHaveCount(0);
  await expect(page.getByText('Resend will be activated after')).toHaveCount(0);

  // The first account is refused and the second accepted. The number is not typed again, so it has
  // to survive the refusal, while each attempt needs a fresh code.
  for (const [account, answer] of [
    ['111111111', 'This account has been closed.'],
    ['123456789', 'Refunds will go to this account.'],
  ] as const) {
    await fillIn(page, { 'Bank account': account });
    await button(page, 'Generate OTP').click();
    await expect(page.getByText('Resend will be activated after')).toBeVisible();
    await button(page, 'SAVE').click();
    await expect(page.getByText('Please enter all the mandatory fields first!')).toBeVisible();
    await fillIn(page, { OTP: await lastCode(sandbox, '9000000002') });
    await button(page, 'SAVE').click();
    await confirmEntries(page, answer);
  }
  // Once saved, the record is closed to changes again.
  await expect(field(page, 'Bank account')).toBeDisabled();
});
