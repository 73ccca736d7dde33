/*
 * Registers new users and completes accounts that lack either a password or a Q-PIN, in the web
 * and in the app build. The number step decides the way: a new number goes on to secret, question
 * and personal details, while a number with one kind of secret is offered the other kind and
 * proves itself with the one it has. The helpers each fill one step and rely on the step before
 * being finished; begin chains them up to the final button. The tests then check what survives
 * going back, reloading, refusals and lost replies, mostly by reading the fields again and
 * counting the requests the sandbox recorded.
 */
import { Page } from '@playwright/test';
import { PASSWORD, QPIN } from '../sandbox/receipt/people';
import { expectAccessible } from './accessible';
import { lastCode, tapTwice, watchTraces } from './employee';
import { button, chooseOption, fillIn } from './forms';
import { expect, test, TestSandbox } from './sandbox';

const SERVICES = '/PAVEX/v2/svc/api';
const CHECK = `${SERVICES}/json/pvx.reg.mvalidation`;
const REGISTER = `${SERVICES}/json/pvx.reg.upsrt`;
const QUESTIONS = `${SERVICES}/json/pvx.sq`;
const SEND_CODE = `${SERVICES}/otp/gen/otp`;

const NEW_NUMBER = '9000000099';
const WEB_ONLY = '9000000035';
const PHONE_ONLY = '9000000036';
const REGISTERED = '9000000011';
const NEW_PASSWORD = 'Better#99';
const NEW_QPIN = '4321';

/**
 * Decides which secret is set: a password in 'web', a four-digit Q-PIN in 'app'.
 */
type Build = 'web' | 'app';

const dialog = (page: Page) => page.getByRole('dialog');
/**
 * Exact, because 'Q-PIN' is also part of 'Confirm Q-PIN' and 'Mobile No' of 'Mobile No.'; a loose
 * match would find two fields and fail.
 */
const field = (page: Page, label: string) => page.getByLabel(label, { exact: true });
const toast = (page: Page) => page.locator('mat-snack-bar-container').last();

/**
 * May be called again within a test to change the build, since it loads the page anew after
 * changing the settings.
 */
async function open(page: Page, sandbox: TestSandbox, build: Build = 'web', address = '/p2-register'): Promise<void> {
  await sandbox.settings({ isMobileApp: build === 'app' });
  await page.addInitScript(() => localStorage.setItem('firstLoad', 'true'));
  await page.goto(address);
}

async function provideNumber(page: Page, mobileNo: string, captcha = 'abc123'): Promise<void> {
  await fillIn(page, { 'Mobile No': mobileNo, 'Enter text': captcha });
  await button(page, 'NEXT').click();
  await expect(dialog(page)).toContainText(`Please confirm the mobile no ${mobileNo} you have entered.`);
  // Returns without waiting for the outcome, which may be the next step, a refusal or an offer.
  // The caller has to look for the one it expects.
  await button(dialog(page), 'CONFIRM').click();
}

async function chooseSecret(page: Page, sandbox: TestSandbox, mobileNo: string, build: Build = 'web'): Promise<void> {
  // The code field shows that the next step has been reached. Without this wait, lastCode could be
  // asked before the code was sent.
  await expect(field(page, 'OTP')).toBeVisible();
  const values: Record<string, string> =
    build === 'web'
      ? { 'Password.': NEW_PASSWORD, 'Confirm Password': NEW_PASSWORD }
      : { 'Q-PIN': NEW_QPIN, 'Confirm Q-PIN': NEW_QPIN };
  await fillIn(page, { OTP: await lastCode(sandbox, mobileNo), ...values });
}

async function answerQuestion(page: Page): Promise<void> {
  await chooseOption(page, page, 'Choose a security question', 'Which colour do you like best?');
  await fillIn(page, { 'Security Answer': 'Green' });
  // Accepts the terms. Until this and the question are dealt with, NEXT stays disabled.
  await page.getByRole('checkbox').check();
}

async function fillDetails(page: Page): Promise<void> {
  await fillIn(page, { 'First Name': 'Anne', 'Last Name': 'Dey', 'Date of Birth': '05/03/1990' });
  await chooseOption(page, page, 'Gender', 'Female');
  // The plus sign is there on purpose: the address has to come back unchanged in the profile. The
  // state is left alone, as the page fills it in.
  await fillIn(page, { Email: 'anne+tax@example.org', 'Address Line 1': '1 Lake Road', Pincode: '700001' });
}

/** As a new user, up to the button that registers him. */
async function begin(page: Page, sandbox: TestSandbox, build: Build = 'web'): Promise<void> {
  // Expects the number step to be showing, and ends before SUBMIT so that a test can first set up
  // a failure or a double tap.
  await provideNumber(page, NEW_NUMBER);
  await chooseSecret(page, sandbox, NEW_NUMBER, build);
  await answerQuestion(page);
  await button(page, 'NEXT').click();
  await fillDetails(page);
}

async function signIn(page: Page, mobileNo: string, secret: string): Promise<void> {
  // A secret of digits only goes into the 'Q-PIN' field, any other into 'Password'.
  const label = /^\d+$/.test(secret) ? 'Q-PIN' : 'Password';
  await fillIn(page, { 'Mobile No.': mobileNo, [label]: secret, 'Enter text': 'abc123' });
  await button(page, 'LOGIN').click();
}

test.afterEach(({ sandbox }) => expect(sandbox.state.portals.faults).toEqual([]));

test('a new user registers from the sign-in page, and signs in at once', async ({ page, sandbox }) => {
  const traces = watchTraces(page);
  await open(page, sandbox, 'web', '/p2-login');
  await page.getByRole('link', { name: 'Register' }).click();
  await provideNumber(page, NEW_NUMBER);
  await chooseSecret(page, sandbox, NEW_NUMBER);
  await button(page, 'Terms and Conditions').click();
  await expect(dialog(page)).toContainText('নিজের পাসওয়ার্ড কাউকে জানাবেন না।');
  await button(dialog(page), 'OK').click();
  // Reading the terms and closing them with OK does not yet accept them.
  await expect(page.getByRole('checkbox')).not.toBeChecked();
  await answerQuestion(page);
  await button(page, 'NEXT').click();

  await expect(field(page, 'State')).toHaveValue('Norvale');
  await fillDetails(page);
  await chooseOption(page, page, 'Govt Id Type', 'Aadhaar Card');
  // Choosing a kind of document makes its number necessary, so SUBMIT closes until a valid one is
  // given.
  await expect(button(page, 'SUBMIT')).toBeDisabled();
  // Differs from the accepted number below only in its first digit: 1 is refused, 2 is taken.
  await fillIn(page, { 'ID No': '134567890123' });
  await expect(page.getByText('Please enter a valid Card No.')).toBeVisible();
  await fillIn(page, { 'ID No': '234567890123' });
  await button(page, 'SUBMIT').click();
  await expect(dialog(page)).toContainText('You have been registered.');
  await button(dialog(page), 'LOGIN').click();

  await signIn(page, NEW_NUMBER, NEW_PASSWORD);
  await expect(page).toHaveURL('/p2-dashboard');
  // A full page load, so the values compared below cannot be left over from the registration form.
  await page.goto('/p2-profile');
  for (const [label, value] of [
    ['First Name', 'Anne'],
    ['Email', 'anne+tax@example.org'],
    ['Date of Birth', '05/03/1990'],
    ['State', 'Norvale'],
    ['ID No.', '234567890123'],
  ] as const) {
    await expect(field(page, label)).toHaveValue(value);
  }
  // toMatchObject compares types as well: stateId has to be the number 10, govtId the string '5'.
  expect(sandbox.requests(REGISTER)[0]!.body.req).toMatchObject({ stateId: 10, dob: '05/03/1990', govtId: '5' });
  const sent = JSON.stringify(sandbox.requests().map(({ url, body }) => [url, body]));
  // Searches the addresses and bodies of all recorded requests together with the traces: neither
  // password nor answer may appear there in plain text.
  for (const secret of [NEW_PASSWORD, 'Green']) expect(sent + (await traces())).not.toContain(secret);
});

test('in the phone app it takes a QPIN of four digits', async ({ page, sandbox }) => {
  await sandbox.device('android');
  await open(page, sandbox, 'app');
  await provideNumber(page, REGISTERED);
  await expect(dialog(page)).toContainText('Mobile no already registered.');
  await button(dialog(page), 'OK').click();
  // An already registered number is cleared away, so the new one is typed into an empty field.
  await expect(field(page, 'Mobile No')).toHaveValue('');
  await provideNumber(page, NEW_NUMBER);
  await chooseSecret(page, sandbox, NEW_NUMBER, 'app');
  await answerQuestion(page);
  // Both fields agree here, so it is the length alone that keeps NEXT disabled.
  await fillIn(page, { 'Q-PIN': '432', 'Confirm Q-PIN': '432' });
  await expect(button(page, 'NEXT')).toBeDisabled();
  // Now the first field holds 4321 and the second still 432, which brings up the mismatch.
  await fillIn(page, { 'Q-PIN': NEW_QPIN });
  await expect(page.getByText('Q-PIN do not match')).toBeVisible();
  await fillIn(page, { 'Confirm Q-PIN': NEW_QPIN });
  await button(page, 'NEXT').click();
  await fillDetails(page);
  // The back key goes from the details to the step before. NEXT must then lead forward again with
  // the first name still there.
  await page.evaluate(() => window.simulatedPhone.pressBack());
  await button(page, 'NEXT').click();
  await expect(field(page, 'First Name')).toHaveValue('Anne');
  await button(page, 'SUBMIT').click();
  await button(dialog(page), 'LOGIN').click();
  await signIn(page, NEW_NUMBER, NEW_QPIN);
  await expect(page).toHaveURL('/p2-dashboard');
});

test('who comes from the sign-in page without a password sets one by his QPIN', async ({ page, sandbox }) => {
  await open(page, sandbox, 'web', '/p2-login');
  await field(page, 'Mobile No.').fill(PHONE_ONLY);
  await button(dialog(page), 'OK').click();
  await expect(field(page, 'OTP')).toBeVisible();
  // The step and its number have to survive a reload, although the user never typed them on this
  // page.
  await page.reload();
  await chooseSecret(page, sandbox, PHONE_ONLY);
  // The new password is complete, but the present Q-PIN, which proves whose account it is, is
  // still missing.
  await expect(button(page, 'SUBMIT')).toBeDisabled();
  await fillIn(page, { 'Q-PIN': '9999' });
  await button(page, 'SUBMIT').click();
  await expect(dialog(page)).toContainText('Your QPIN is not right.');
  await button(dialog(page), 'Ok').click();
  await expect(field(page, 'OTP')).toHaveValue('');
  // The wrong Q-PIN also cost the code, so both are entered again. The new password stayed in its
  // fields.
  await fillIn(page, { 'Q-PIN': QPIN, OTP: await lastCode(sandbox, PHONE_ONLY) });
  await button(page, 'SUBMIT').click();
  await button(dialog(page), 'LOGIN').click();
  await expect(page).toHaveURL('/p2-login');
  // Counted before going back: the back button must neither reopen the finished step nor send
  // another code.
  const codes = sandbox.requests(SEND_CODE).length;
  await page.goBack();
  await expect(page).toHaveURL('/p2-login');
  expect(sandbox.requests(SEND_CODE)).toHaveLength(codes);
  await page.goForward();
  await signIn(page, PHONE_ONLY, NEW_PASSWORD);
  await expect(page).toHaveURL('/p2-dashboard');
  // Coming from the sign-in page skips the number step, and with it the check of the number.
  expect(sandbox.requests(CHECK)).toHaveLength(0);

  await page.evaluate(() => sessionStorage.clear());
  await open(page, sandbox, 'app', '/p2-login');
  // Setting a password leaves the old Q-PIN in force, so the same account still opens in the app.
  await signIn(page, PHONE_ONLY, QPIN);
  await expect(page).toHaveURL('/p2-dashboard');
});

test('whose number turns out to have no QPIN sets one by his password', async ({ page, sandbox }) => {
  await open(page, sandbox, 'app');
  await provideNumber(page, WEB_ONLY);
  await expect(dialog(page)).toContainText('Set your Q-PIN');
  await button(dialog(page), 'OK').click();
  await chooseSecret(page, sandbox, WEB_ONLY, 'app');
  await expect(button(page, 'Only 4 digits are allowed')).toHaveAccessibleDescription('Enter 4 digits Q-PIN');
  // The reverse of the web case: here the new secret is the Q-PIN, and the present password is the
  // proof.
  await fillIn(page, { 'Password.': PASSWORD });
  await button(page, 'SUBMIT').click();
  await button(dialog(page), 'LOGIN').click();
  await signIn(page, WEB_ONLY, NEW_QPIN);
  await expect(page).toHaveURL('/p2-dashboard');
});

test('a second number is asked for all that it needs, and who starts again starts empty', async ({ page, sandbox }) => {
  await open(page, sandbox);
  await provideNumber(page, PHONE_ONLY);
  await button(dialog(page), 'SET PASSWORD').click();
  await expect(button(page, 'SUBMIT')).toBeVisible();
  await button(page, 'BACK').click();
  // Going back by itself keeps the number; LATER and EDIT further down clear it.
  await expect(field(page, 'Mobile No')).toHaveValue(PHONE_ONLY);

  // Types a new number over the old one and goes on to the details, leaving entries in every step
  // for the checks that follow.
  await begin(page, sandbox);
  await button(page, 'BACK').click();
  // Twice, as the details lie two steps behind the number.
  await button(page, 'BACK').click();
  await provideNumber(page, PHONE_ONLY);
  await button(dialog(page), 'LATER').click();
  await expect(field(page, 'Mobile No')).toHaveValue('');
  await provideNumber(page, REGISTERED);
  await button(dialog(page), 'EDIT').click();
  await expect(field(page, 'Mobile No')).toHaveValue('');
  // The same number as in begin, yet the other numbers tried in between must have wiped all that
  // was entered for it.
  await provideNumber(page, NEW_NUMBER);
  await expect(field(page, 'Password.')).toHaveValue('');
  await chooseSecret(page, sandbox, NEW_NUMBER);
  // The code and the password alone do not open NEXT: the question and the terms have to be dealt
  // with again too.
  await expect(button(page, 'NEXT')).toBeDisabled();
  await answerQuestion(page);
  await button(page, 'NEXT').click();
  await expect(field(page, 'First Name')).toHaveValue('');
  // The state is filled in by the page and not by the user, so it is there even in an empty form.
  await expect(field(page, 'State')).toHaveValue('Norvale');
});

test('a refusal costs a captcha or a code, and no entry', async ({ page, sandbox }) => {
  await open(page, sandbox);
  await provideNumber(page, NEW_NUMBER, 'wrong1');
  await expect(dialog(page)).toContainText('The characters do not match the picture.');
  await button(dialog(page), 'Ok').click();
  await expect(field(page, 'Enter text')).toHaveValue('');

  // Hits the request for a code, which follows the number step. Once the dialog is closed, begin
  // starts again from the number.
  sandbox.fail(SEND_CODE, { errDesc: 'E1:Too many codes' });
  await provideNumber(page, NEW_NUMBER);
  await expect(dialog(page)).toContainText('Too many codes');
  await button(dialog(page), 'OK').click();
  await begin(page, sandbox);

  // The refusal is inside the reply, as status 'F' with an errDesc, and the dialog has to show
  // that text.
  sandbox.fail(REGISTER, { body: JSON.stringify({ resp: { status: 'F', errDesc: 'Please try again.' } }) });
  await button(page, 'SUBMIT').click();
  await expect(dialog(page)).toContainText('Please try again.');
  await button(dialog(page), 'Ok').click();
  await expect(field(page, 'OTP')).toHaveValue('');
  // The refusal leads back to the step with the code. That field has been emptied, so NEXT stays
  // closed until a new code is entered.
  await expect(button(page, 'NEXT')).toBeDisabled();
  await fillIn(page, { OTP: await lastCode(sandbox, NEW_NUMBER) });
  await button(page, 'NEXT').click();
  // The details were not lost with the code, so SUBMIT can follow without typing them again.
  await expect(field(page, 'First Name')).toHaveValue('Anne');
  await button(page, 'SUBMIT').click();
  await expect(dialog(page)).toContainText('You have been registered.');
});

test('on a bad network nothing is lost or sent twice', async ({ page, sandbox }) => {
  // Set before the page opens, as the questions are loaded with it. begin can still choose one
  // later, so they must have been fetched again by then.
  sandbox.fail(QUESTIONS, { status: 503 });
  await open(page, sandbox);
  await expect(toast(page)).toContainText('Service Unavailable');
  await begin(page, sandbox);

  // Registered all the same: only the answer is lost.
  await page.route(`**${REGISTER}/**`, async (route) => {
    // Awaited before the abort, so the sandbox has finished registering the user by the time the
    // page sees a broken connection.
    await route.fetch();
    await route.abort();
  });
  // The double tap is checked by the count at the end: one request and one member, although the
  // page was told of a failure.
  await tapTwice(button(page, 'SUBMIT'));
  await expect(dialog(page)).toContainText('Your entries may have arrived all the same.');
  await button(dialog(page), 'Ok').click();
  await expect(field(page, 'OTP')).toHaveValue('');
  await fillIn(page, { OTP: await lastCode(sandbox, NEW_NUMBER) });
  await button(page, 'NEXT').click();
  await expect(field(page, 'First Name')).toHaveValue('Anne');
  expect(sandbox.requests(REGISTER)).toHaveLength(1);
  expect(sandbox.state.portals.members.filter(({ user }) => user.mobileNo === NEW_NUMBER)).toHaveLength(1);
});

// Two widths by two builds make four tests, each going through the steps with the secrets that
// belong to its build.
for (const width of [360, 1100]) {
  for (const build of ['web', 'app'] as const) {
    test(`every step fits and can be used by everybody (${build}, ${width} px)`, async ({ page, sandbox }) => {
      const look = async () => {
        await expectAccessible(page);
        // A single element that is too wide makes the whole document wider: 361 px in a 360 px
        // window would mean scrolling sideways.
        expect(await page.evaluate(() => document.documentElement.scrollWidth)).toBeLessThanOrEqual(width);
      };
      await page.setViewportSize({ width, height: 740 });
      await open(page, sandbox, build);
      await look();
      // Each build takes a number that lacks just its own kind of secret, so that the shorter form
      // with SUBMIT is looked at as well.
      await provideNumber(page, build === 'web' ? PHONE_ONLY : WEB_ONLY);
      await button(dialog(page), build === 'web' ? 'SET PASSWORD' : 'OK').click();
      await expect(button(page, 'SUBMIT')).toBeVisible();
      await look();
      await button(page, 'BACK').click();
      await provideNumber(page, NEW_NUMBER);
      await chooseSecret(page, sandbox, NEW_NUMBER, build);
      await answerQuestion(page);
      await look();
      await button(page, 'NEXT').click();
      // Wrong on purpose: the name is refused, and the page is measured again with an error
      // message taking up room.
      await fillIn(page, { 'First Name': 'রমা', Email: 'Anne@example.org', Pincode: '0123' });
      await expect(page.getByText('Please enter a valid first name.')).toBeVisible();
      await look();
    });
  }
}
