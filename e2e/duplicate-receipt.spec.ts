/*
 * The test walks one form through two rounds on the same page: first with a one-time password and
 * a GRN that has no receipt, then with a temporary password and a GRN that has one. Each code is
 * read from the sandbox's text messages by lastCode, and confirmEntries ends each round. The
 * mobile number is typed once and has to outlast both rounds.
 */
import { lastCode } from './employee';
import { button, confirmEntries, fillIn, openForm } from './forms';
import { expect, test } from './sandbox';

const MOBILE = '9000000001';

test('a receipt is sent again to whoever proves the number', async ({ page, sandbox }) => {
  await openForm(page, sandbox, 'pvx.duplicate.receipt');
  const submit = button(page, 'SUBMIT');
  const generate = button(page, 'Generate OTP');
  await expect(submit).toHaveCount(0);
  await generate.click();
  await expect(page.getByText('Please enter the Mobile No first and then click on Generate OTP')).toBeVisible();

  await fillIn(page, { GRN: '192025260000000099', 'Mobile No': MOBILE });
  await generate.click();
  await expect(generate).toHaveCount(0);
  await expect(page.getByText('Resend will be activated after')).toBeVisible();
  // SUBMIT is there once a code was asked for, but with the OTP still empty it only complains and
  // moves the focus there.
  await submit.click();
  await expect(page.getByText('Please enter all the mandatory fields first!')).toBeVisible();
  await expect(page.getByLabel('OTP', { exact: true })).toBeFocused();

  await fillIn(page, { OTP: await lastCode(sandbox, MOBILE) });
  await submit.click();
  await confirmEntries(page, 'There is no receipt for this GRN.');
  // The answer ends the round: the code is emptied and SUBMIT goes until a new code is asked for.
  await expect(submit).toHaveCount(0);
  await expect(page.getByLabel('OTP', { exact: true })).toHaveValue('');
  await expect(generate).toBeVisible();

  await page.getByRole('radio', { name: 'Temporary password' }).check();
  await expect(page.getByLabel('Mobile No')).toHaveValue(MOBILE);
  await fillIn(page, { GRN: '192025260000000011' });
  await button(page, 'Generate Temporary Password').click();
  await expect(page.getByText('Resend will be activated after')).toBeVisible();
  // lastCode takes the newest message to the number, and the first round has already left one, so
  // the resend note is awaited before.
  await fillIn(page, { 'Temporary Password': await lastCode(sandbox, MOBILE) });
  await submit.click();
  await confirmEntries(page, 'The receipt is on its way to ******0001');

  await page.getByRole('radio', { name: 'One-time password' }).check();
  await expect(generate).toBeVisible();
  await expect(page.getByLabel('Mobile No')).toHaveValue(MOBILE);
  expect(sandbox.state.portals.faults).toEqual([]);
});
