/*
 * Takes users who cannot sign in through setting a new password or Q-PIN, in the web and in the
 * app build. The way is the same throughout: mobile number and captcha first, then a proof of
 * identity together with the texted code and the new secret. open comes first, as it chooses the
 * build before the page loads; provideNumber and chooseSecret each complete one step and leave it
 * to the test to check the outcome. Much of the checking is about what a refusal leaves in the
 * form and whether a fresh code is sent.
 */
import { Page } from '@playwright/test';
import { OFFICE_CODE } from '../sandbox/receipt/members';
import { PASSWORD } from '../sandbox/receipt/people';
import { lastCode, watchTraces } from './employee';
import { button, fillIn } from './forms';
import { expect, test, TestSandbox } from './sandbox';

const RESET = '/PAVEX/v2/svc/api/json/pvx.fgp.updt';
const CHECK = '/PAVEX/v2/svc/api/json/pvx.reg.mvalidation';
const SEND_CODE = '/PAVEX/v2/svc/api/otp/gen/otp';
const QUESTIONS = '/PAVEX/v2/svc/api/json/pvx.sq';
const NEW = 'Better#99';

const dialog = (page: Page) => page.getByRole('dialog');
const step = (page: Page, name: string) => button(page, name);

async function open(page: Page, sandbox: TestSandbox, address: string, isMobileApp = false): Promise<void> {
  // Set before goto, so that the page already finds the right build when it loads.
  await sandbox.settings({ isMobileApp });
  await page.addInitScript(() => localStorage.setItem('firstLoad', 'true'));
  await page.goto(address);
}

async function provideNumber(page: Page, mobileNo: string): Promise<void> {
  await fillIn(page, { 'Mobile No': mobileNo, 'Enter text': 'abc123' });
  await step(page, 'Next').click();
}

async function chooseSecret(page: Page, sandbox: TestSandbox, mobileNo: string, secret = NEW): Promise<void> {
  // The secret decides which fields are filled: '4321' is all digits and goes to the Q-PIN pair,
  // 'Better#99' to the password pair.
  const [first, second] = /^\d+$/.test(secret) ? ['Q-PIN', 'Confirm Q-PIN'] : ['Password.', 'Confirm Password'];
  // lastCode reads the newest text message to this number, so a code must have been sent before.
  // Both fields get the same value and cannot disagree.
  await fillIn(page, { OTP: await lastCode(sandbox, mobileNo), [first]: secret, [second]: secret });
  await step(page, 'Submit').click();
}

async function signIn(page: Page, mobileNo: string, password: string): Promise<void> {
  // The sign-in page labels its field 'Mobile No.' with a full stop, the recovery page 'Mobile No'
  // without one.
  await fillIn(page, { 'Mobile No.': mobileNo, Password: password, 'Enter text': 'abc123' });
  await button(page, 'LOGIN').click();
}

test.afterEach(({ sandbox }) => expect(sandbox.state.portals.faults).toEqual([]));

test('with the answer to his question a user sets a new password, after a refusal, too', async ({ page, sandbox }) => {
  const mobileNo = '9000000011';
  // Watching starts before the first page is opened, so that nothing the page does goes unseen.
  const traces = watchTraces(page);
  await open(page, sandbox, '/p2-login');
  await page.getByRole('link', { name: 'Forgot Password?' }).click();
  // Set before the number is given, because the question is loaded after that step. It fails once,
  // and RETRY then gets it.
  sandbox.fail(QUESTIONS, { status: 503 });
  await provideNumber(page, mobileNo);
  await expect(page.getByText('Your security question could not be loaded.')).toBeVisible();
  await button(page, 'RETRY').click();
  const answer = page.getByLabel('What was the name of your first school?');
  await expect(answer).toBeFocused();
  await answer.fill('Green');
  // Breaks two rules at once: 'better#9' has no capital letter, and it differs from the
  // 'Better#99' typed below as its confirmation.
  await page.getByLabel('Password.', { exact: true }).fill('better#9');
  await button(page, 'Password Policy').hover();
  await expect(page.locator('.mat-mdc-tooltip')).toBeVisible();
  await page.getByLabel('Confirm Password').click();
  await page.getByLabel('Confirm Password').fill(NEW);
  await expect(page.getByText('Must be having at least 1 uppercase character .')).toBeVisible();
  // The mismatch is looked for once the user has left the field.
  await page.getByLabel('Confirm Password').blur();
  await expect(page.getByText('Password do not match')).toBeVisible();
  // Puts the same valid password into both fields, so that the wrong answer 'Green' is all that is
  // left to refuse.
  await chooseSecret(page, sandbox, mobileNo);
  await expect(dialog(page)).toContainText('does not match our records');
  // Counted before the dialog is closed, since closing it sends the next code. Counted later, that
  // code might already be included.
  const codes = sandbox.state.textMessages.length;
  await button(dialog(page), 'Ok').click();
  await expect.poll(() => sandbox.state.textMessages.length).toBe(codes + 1);
  // The refused answer stays in its field, so the user can correct it, while the used code is
  // cleared.
  await expect(answer).toHaveValue('Green');
  // As phones write it by themselves, and as no answer is kept.
  await answer.fill('Blue’');
  await expect(page.getByText("Some of what you typed can't be entered here.")).toBeVisible();
  await expect(page.getByLabel('OTP', { exact: true })).toHaveValue('');

  sandbox.fail(RESET, { status: 504 });
  await fillIn(page, { OTP: await lastCode(sandbox, mobileNo) });
  await step(page, 'Submit').click();
  await expect(dialog(page)).toContainText('Gateway Timeout');
  await button(dialog(page), 'Ok').click();
  // One more code for each refusal closed: the wrong answer made it codes + 1, the lost reply
  // makes it codes + 2.
  await expect.poll(() => sandbox.state.textMessages.length).toBe(codes + 2);
  await expect(page.getByLabel('OTP', { exact: true })).toHaveValue('');
  // Only the code is typed again. The answer and both passwords must have outlived the gateway
  // failure, or this submit could not succeed.
  await fillIn(page, { OTP: await lastCode(sandbox, mobileNo) });
  await step(page, 'Submit').click();
  await button(dialog(page), 'LOGIN').click();

  // The old password must stop working before the new one is tried, which shows that it was
  // replaced and not merely joined by another.
  await signIn(page, mobileNo, PASSWORD);
  await expect(dialog(page)).toContainText('Invalid mobile number or password.');
  await button(dialog(page), 'OK').click();
  await signIn(page, mobileNo, NEW);
  await expect(page).toHaveURL('/p2-dashboard');
  const all = await traces();
  // Neither password may turn up in the traces, nor the answer, although it was a wrong one.
  for (const secret of [NEW, PASSWORD, 'Green']) expect(all).not.toContain(secret);
});

// Each entry becomes a test of its own. The label names the field that replaces the security
// question for that account, and the fact is what goes into it.
for (const [mobileNo, label, fact] of [
  ['9000000011', 'Date of Birth', '05/08/1985'],
  ['9000000035', 'Email', 'farid@example.org'],
] as const) {
  test(`${label} stands in for the answer`, async ({ page, sandbox }) => {
    await open(page, sandbox, '/p2-forgotPassword');
    await provideNumber(page, mobileNo);
    await button(page, 'Forgot Security Answer ?').click();
    await page.getByRole('textbox', { name: label }).fill(fact);
    await chooseSecret(page, sandbox, mobileNo);
    await expect(dialog(page)).toContainText('Your password has been changed.');
  });
}

test('where nothing can stand in for the answer the user is told', async ({ page, sandbox }) => {
  await open(page, sandbox, '/p2-forgotPassword');
  await provideNumber(page, '9000000038');
  await button(page, 'Forgot Security Answer ?').click();
  await expect(dialog(page)).toContainText('No data available');
  await button(dialog(page), 'OK').click();
  // With nothing left to prove who he is, the user is led out of the recovery page.
  await expect(page).toHaveURL('/pavex');
});

test('an expired password leads here by itself, and another number is another account', async ({ page, sandbox }) => {
  await open(page, sandbox, '/p2-login');
  await signIn(page, '9000000034', PASSWORD);
  await button(dialog(page), 'OK').click();
  // A reload must not lose the way here: the dialog has to be answered once more, and the number
  // is still filled in.
  await page.reload();
  await button(dialog(page), 'OK').click();
  await expect(page.getByLabel('Mobile', { exact: true })).toHaveValue('9000000034');
  // The sign-in that led here has served.
  sandbox.state.portals.sessions = [];
  // Just the captcha, as the number was brought along from the sign-in page.
  await fillIn(page, { 'Enter text': 'abc123' });
  await step(page, 'Next').click();
  await expect(step(page, 'Submit')).toBeVisible();
  // Looked for inside the form, so that a Back button elsewhere on the page cannot be meant.
  await page.locator('form').getByRole('button', { name: 'Back' }).click();

  await provideNumber(page, '9000000031');
  await page.getByLabel('Which colour do you like best?').fill('Blue');
  await chooseSecret(page, sandbox, '9000000031');
  await expect(dialog(page)).toContainText('Your password has been changed.');
  // The first account never got as far as submitting, so entry 0 belongs to the second. Its number
  // and user id must both be the new ones, with nothing left over from 9000000034.
  expect(sandbox.requests(RESET)[0]!.body.req).toMatchObject({ mob: '9000000031', pavexUserId: '502' });
});

test('the first QPIN is set with the code of an office', async ({ page, sandbox }) => {
  const mobileNo = '9000000037';
  await open(page, sandbox, '/p2-login', true);
  // Typing the number is enough to bring up the dialog; neither captcha nor LOGIN is needed.
  await page.getByLabel('Mobile No.').fill(mobileNo);
  await expect(dialog(page)).toContainText('Set your Q-PIN');
  await button(dialog(page), 'OK').click();
  // The office code takes the place of the security answer for a user who has no Q-PIN yet.
  await page.getByLabel('Enter the code you were provided at the time of user creation').fill(OFFICE_CODE);
  await chooseSecret(page, sandbox, mobileNo, '4321');
  await expect(dialog(page)).toContainText('Your QPIN has been changed.');
});

test('every refusal is told, a used code goes, and the back key leads one step back', async ({ page, sandbox }) => {
  const mobileNo = '9000000011';
  await sandbox.device('android');
  await open(page, sandbox, '/p2-forgotPassword', true);
  sandbox.fail(CHECK, { errDesc: 'Closed for the night.' });
  await provideNumber(page, mobileNo);
  await expect(dialog(page)).toContainText('Closed for the night.');
  await button(dialog(page), 'Ok').click();
  // A new picture comes.
  await expect(page.getByLabel('Enter text')).toHaveValue('');

  await provideNumber(page, mobileNo);
  await page.getByLabel('What was the name of your first school?').fill('Blue');
  sandbox.fail(RESET, { errDesc: 'Not now.' });
  await chooseSecret(page, sandbox, mobileNo, '4321');
  await expect(dialog(page)).toContainText('Not now.');
  // Has to be set before the dialog is closed, because closing it asks for a new code, and that
  // request is the one to fail.
  sandbox.fail(SEND_CODE, { status: 503 });
  await button(dialog(page), 'Ok').click();
  await expect(page.getByLabel('OTP', { exact: true })).toHaveValue('');
  // No code went out, so Resend can be pressed at once. The waiting time is shown after this
  // request, which succeeds.
  await button(page, 'Resend').click();
  await expect(page.getByText('Resend will be activated after')).toBeVisible();

  // The steps share one address: the back key returns to an empty number step, and the URL stays
  // as it was.
  await page.evaluate(() => window.simulatedPhone.pressBack());
  await expect(page.getByLabel('Mobile No', { exact: true })).toHaveValue('');
  await expect(page).toHaveURL('/p2-forgotPassword');
});
