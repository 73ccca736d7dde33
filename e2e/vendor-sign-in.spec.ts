/*
 * Follows vendors and individuals through signing in by password or code, and through setting,
 * replacing and changing a password. The helpers build on each other: `chooseMethod` enters the
 * number, which the servers check before a method is offered, `signIn` goes on with the password,
 * and `expectChanged` uses it to prove that an old password is dead and a new one works. Codes are
 * read from the sandbox's text messages, and counting those shows when another one was sent. Each
 * test must end without faults in the sandbox and with no snack bar left on the screen.
 */
import { Page, Route } from '@playwright/test';
import { PASSWORD } from '../sandbox/receipt/people';
import { storageOf } from '../sandbox/receipt/sessions';
import { lastCode, openLanding, tapTwice, watchTraces } from './employee';
import { button, fillIn } from './forms';
import { expect, test, TestSandbox } from './sandbox';
import { openVendor, signOut } from './signed-in';

const VENDOR = '9100000001';
const INDIVIDUAL = '9100000004';
const CHECK = '/yelt-gws/api/json/rt/p/gtw.yelt.updated.mob.validation';
const TOKENS = '/yelt-oauth2/api/auth/token';
const CODES = '/PAVEX/v2/svc/api/otp/gen/otp';
const CONFIRMATION = '/yelt-gws/api/json/yelt.otp.validate';
const CHANGE = '/YELT/YELT/reset/pwd.do';
/**
 * Keys in the session storage that hold menus. They are left out when the rest is compared with
 * the session.
 */
const MENUS = ['allModule', 'u_modules', 'pvxPublicNavMenu'];
const NEW = 'Better#99';
const WRONG_CODE = '000000';

const dialog = (page: Page) => page.getByRole('dialog');
const choice = (page: Page, name: string) => page.getByRole('radio', { name, exact: true });
const field = (page: Page, label: string) => page.getByLabel(label, { exact: true });
/**
 * The storage object is spread into a plain one, which can be handed from the browser to the test.
 */
const stored = (page: Page) => page.evaluate(() => ({ ...sessionStorage }) as Record<string, string>);

/**
 * The settings come before the page is loaded, since the app starts with what it finds then.
 * Without an address it is the web build's sign-in screen.
 */
async function open(page: Page, sandbox: TestSandbox, address = '/yelt-login', isMobileApp = false): Promise<void> {
  await sandbox.settings({ isMobileApp });
  await page.goto(address);
}

/**
 * The choice of method appears only after the number has been checked, so the click also waits for
 * that answer.
 */
async function chooseMethod(page: Page, mobileNo: string, method: 'OTP' | 'Password'): Promise<void> {
  await field(page, 'Mobile No.').fill(mobileNo);
  await choice(page, method).click();
}

async function signIn(page: Page, mobileNo: string, password: string): Promise<void> {
  await chooseMethod(page, mobileNo, 'Password');
  await fillIn(page, { Password: password });
  await button(page, 'LOGIN').click();
}

/**
 * Waits until the dialog has gone, so that the next check can't meet the old one.
 */
async function dismiss(page: Page, text: string): Promise<void> {
  await expect(dialog(page)).toContainText(text);
  await button(dialog(page), 'OK').click();
  await expect(dialog(page)).toHaveCount(0);
}

test.afterEach(async ({ page, sandbox }) => {
  expect(sandbox.state.portals.faults).toEqual([]);
  // One that is just fading can't be read, which the look at the end would object to.
  await expect(page.locator('mat-snack-bar-container')).toHaveCount(0);
});

for (const device of [false, true]) {
  test(`a vendor signs in with his password and leaves nothing behind${device ? ', on a phone' : ''}`, async ({
    page,
    sandbox,
  }) => {
    if (device) await sandbox.device('android');
    await sandbox.settings({ isMobileApp: device });
    // Watching starts before the first page is opened, so nothing the app leaves behind during the
    // walk is missed.
    const traces = watchTraces(page);
    await openLanding(page);
    await page.getByRole('button', { name: 'Log in to Stamp Management' }).click();
    await signIn(page, VENDOR, PASSWORD);
    await expect(page).toHaveURL('/yelt-dashboard');
    expect(await traces()).not.toContain(PASSWORD);
    // Other walks start from there.
    const session = Object.entries(await stored(page)).filter(([key]) => !MENUS.includes(key));
    // An exact comparison: a key too many fails it as much as one that is missing.
    expect(Object.fromEntries(session)).toEqual(storageOf(sandbox.state.portals.sessions[0]!));

    await signOut(page).click();
    await button(dialog(page), 'YES, LOG OUT').click();
    await page.waitForURL('**/landing');
    expect(await stored(page)).toEqual({});
    expect(await page.evaluate(() => Object.keys(localStorage))).not.toContain('o_data_6');
    // The screen may be back at the start before the servers have ended the session, hence the
    // polling.
    await expect.poll(() => sandbox.state.portals.sessions).toEqual([]);
  });
}

test('an individual signs in with a code, and gets another after a wrong one', async ({ page, sandbox }) => {
  // Asks the sandbox for a different code each time, so that an old one can't pass for the new
  // one.
  sandbox.state.freshCodes = true;
  await open(page, sandbox);
  await choice(page, 'Individual').click();
  // The first request for a code is lost, so "Generate OTP" has to be pressed to get one.
  sandbox.fail(CODES, { status: 504 });
  await chooseMethod(page, INDIVIDUAL, 'OTP');
  await button(page, 'Generate OTP').click();
  await expect(choice(page, 'Password')).toHaveCount(0);
  await expect(page.locator('yelt-otp').getByRole('status')).toBeVisible();
  // Five digits aren't a code yet, and "LOGIN" appears only with the sixth. The radio button for
  // the method can bear the same label, so the last match is taken.
  await field(page, 'OTP').last().fill('12345');
  await expect(button(page, 'LOGIN')).toHaveCount(0);
  await field(page, 'OTP').last().fill(WRONG_CODE);
  await button(page, 'LOGIN').click();
  await dismiss(page, 'The code is not right.');
  // One message came from "Generate OTP" and one after the wrong code. The lost request sent none.
  expect(sandbox.state.textMessages.filter(({ to }) => to === INDIVIDUAL)).toHaveLength(2);
  await field(page, 'OTP')
    .last()
    .fill(await lastCode(sandbox, INDIVIDUAL));

  // The code is right, but the answer with the tokens is lost. Pressing again must succeed without
  // a third message.
  sandbox.fail(TOKENS, { status: 504 });
  await button(page, 'LOGIN').click();
  await expect(page.getByText('Gateway Timeout')).toBeVisible();
  await button(page, 'LOGIN').click();
  await expect(page).toHaveURL('/yelt-dashboard');
  expect(sandbox.state.textMessages.filter(({ to }) => to === INDIVIDUAL)).toHaveLength(2);
});

test('what is offered belongs to the number and the kind on the screen', async ({ page, sandbox }) => {
  await open(page, sandbox);
  // The answer for the unknown number is held back for 1.5 seconds, while another number is
  // entered. Arriving late, it mustn't offer "REGISTER" for a number no longer on the screen.
  sandbox.fail(CHECK, { delay: 1500 });
  await field(page, 'Mobile No.').fill('9100000099');
  // The first question has to be on its way before the number changes, or there would be no late
  // answer.
  await expect.poll(() => sandbox.requests(CHECK).length).toBe(1);
  await chooseMethod(page, VENDOR, 'OTP');
  await expect.poll(() => sandbox.state.textMessages.map(({ to }) => to)).toEqual([VENDOR]);
  // Waits out the delay in real time, as an absence proves nothing before the late answer could
  // have come.
  await page.waitForTimeout(1500);
  await expect(field(page, 'OTP').last()).toBeVisible();
  await expect(button(page, 'REGISTER')).toHaveCount(0);

  await choice(page, 'Individual').click();
  await expect(field(page, 'Mobile No.')).toHaveValue('');
  await expect(page.getByText('Login using')).toHaveCount(0);

  await field(page, 'Mobile No.').fill('9100000005');
  await dismiss(page, 'This number has been blocked. Please contact your treasury office.');
  await expect(page).toHaveURL('/yelt-login');
  await expect(page.getByText('Login using')).toHaveCount(0);

  sandbox.fail(CHECK, { status: 504 });
  await field(page, 'Mobile No.').fill('9100000099');
  await dismiss(page, 'Something went wrong. Please try again later');
  // Nine digits are entered and the tenth is typed at the end, which gives 9100000099 again. The
  // number whose check failed must be checked anew, not remembered as failed.
  await field(page, 'Mobile No.').fill('910000009');
  await field(page, 'Mobile No.').press('End');
  await field(page, 'Mobile No.').pressSequentially('9');
  await button(page, 'REGISTER').click();
  await expect(page).toHaveURL('/ui?id=yelt.individual.registration.screen&mob=9100000099');
});

test('the phone app has vendors registered over it', async ({ page, sandbox }) => {
  await sandbox.device('android');
  await open(page, sandbox, '/yelt-login', true);
  await field(page, 'Mobile No.').fill('9100000099');
  await button(page, 'REGISTER').click();
  const browser = page.locator('iframe[title="Browser window"]');
  // The pattern ends with the screen's name: unlike in the browser, the number isn't passed along
  // in the address.
  await expect(browser).toHaveAttribute('src', /\/yelt-ui\/\/#\/ui\?id=yelt\.vendor\.registration\.screen$/);
  await button(page, 'Close window').click();
  await expect(page).toHaveURL('/yelt-login');
});

test('refused or unheard, a vendor is told and leaves no keys', async ({ page, sandbox }) => {
  await open(page, sandbox);
  await signIn(page, VENDOR, 'Welcome2');
  await dismiss(page, 'Invalid mobile number or password.');
  // A refused password stays in its field, so that it can be corrected.
  await expect(field(page, 'Password').last()).toHaveValue('Welcome2');

  sandbox.fail(TOKENS, { status: 504 });
  await fillIn(page, { Password: PASSWORD });
  await button(page, 'LOGIN').click();
  await expect(page.getByText('Gateway Timeout')).toBeVisible();

  // This number fails with a message of its own, after which no key of a session may remain in the
  // storage.
  await signIn(page, '9100000006', PASSWORD);
  await dismiss(page, 'Login failed.');
  expect(Object.keys(await stored(page)).filter((key) => /^(o_|l_|u_data|userSession|signIn)/.test(key))).toEqual([]);

  await chooseMethod(page, VENDOR, 'Password');
  await fillIn(page, { Password: PASSWORD });
  // Counted just before the double tap, because the failed attempts above have asked for tokens
  // too.
  const sent = sandbox.requests(TOKENS).length;
  await tapTwice(button(page, 'LOGIN'));
  await expect(page).toHaveURL('/yelt-dashboard');
  // Two taps, one request: the second mustn't start another sign-in.
  expect(sandbox.requests(TOKENS)).toHaveLength(sent + 1);
});

/**
 * Expects a form with the new password on the screen. The status in `yelt-otp` is awaited first,
 * because only then is there a code to be read.
 */
async function choosePassword(page: Page, sandbox: TestSandbox, mobileNo: string, password: string): Promise<void> {
  await expect(page.locator('yelt-otp').getByRole('status')).toBeVisible();
  await fillIn(page, { 'New Password': password, 'Confirm New Password': password });
  await field(page, 'OTP').fill(await lastCode(sandbox, mobileNo));
  await button(page, 'Set Password').click();
}

/** Only the new password is good for anything now. */
async function expectChanged(page: Page, mobileNo: string, from: string, to: string): Promise<void> {
  // Has to start on the sign-in screen. The refusal leaves the number and the method in place, so
  // only the password is entered again below.
  await signIn(page, mobileNo, from);
  await dismiss(page, 'Invalid mobile number or password.');
  await fillIn(page, { Password: to });
  await button(page, 'LOGIN').click();
  await expect(page).toHaveURL('/yelt-dashboard');
}

test('the first password opens the account', async ({ page, sandbox }) => {
  const mobileNo = '9100000003';
  const traces = watchTraces(page);
  await open(page, sandbox);
  await field(page, 'Mobile No.').fill(mobileNo);
  await expect(dialog(page)).toContainText('Before you log in, you must set an account password.');
  // Cancelling empties the number, so entering the same one again brings up the same question.
  await button(dialog(page), 'CANCEL').click();
  await expect(field(page, 'Mobile No.')).toHaveValue('');
  await field(page, 'Mobile No.').fill(mobileNo);
  await button(dialog(page), 'OK').click();
  await expect(page).toHaveURL(`/set-vendor-pw?mob=${mobileNo}`);

  // Two mistakes at once, passwords that differ and a code of five digits, keep the button
  // disabled. `choosePassword` then overwrites all three fields.
  await fillIn(page, { 'New Password': NEW, 'Confirm New Password': PASSWORD });
  await expect(page.getByText('Passwords do not match')).toBeVisible();
  await field(page, 'OTP').fill('12345');
  await expect(page.getByText('Please enter a 6 digit OTP')).toBeVisible();
  await expect(button(page, 'Set Password')).toBeDisabled();
  await choosePassword(page, sandbox, mobileNo, NEW);
  await dismiss(page, 'Your password has been set successfully.');
  await expect(page).toHaveURL('/yelt-login');
  await expectChanged(page, mobileNo, PASSWORD, NEW);
  expect(await traces()).not.toContain(NEW);
});

test('a forgotten password is replaced, after lost and wrong codes, too', async ({ page, sandbox }) => {
  sandbox.state.freshCodes = true;
  const codes = () => sandbox.state.textMessages.length;
  await open(page, sandbox);
  await chooseMethod(page, VENDOR, 'Password');
  await page.getByRole('link', { name: 'Forgot Password?' }).click();
  // The request is really sent, so the servers use up the code, but the page sees only a broken
  // connection. Aborting without fetching would leave the code unused.
  const loseAnswer = async (route: Route) => {
    await route.fetch();
    await route.abort();
  };
  await page.route(`**${CONFIRMATION}/**`, loseAnswer, { times: 1 });
  await choosePassword(page, sandbox, VENDOR, NEW);
  await expect(page.getByText('Something Went Wrong')).toBeVisible();
  // A lost answer alone asks for no new code. Only when the old one is refused as used does the
  // second message follow.
  expect(codes()).toBe(1);
  await button(page, 'Set Password').click();
  await dismiss(page, 'This OTP has been used');
  await expect.poll(codes).toBe(2);

  // A wrong code costs another message, the third, and empties the field, so the old entry can't
  // be sent again by mistake.
  await field(page, 'OTP').fill(WRONG_CODE);
  await button(page, 'Set Password').click();
  await dismiss(page, 'Invalid OTP');
  await expect.poll(codes).toBe(3);
  await expect(field(page, 'OTP')).toHaveValue('');
  // Here the right code is refused by a status within an answer that otherwise arrives normally.
  // It counts like a wrong one and brings the fourth message, while the new password stays in its
  // field.
  sandbox.fail(CONFIRMATION, { merge: { resp: { data: [{ status: 'F' }] } } });
  await field(page, 'OTP').fill(await lastCode(sandbox, VENDOR));
  await button(page, 'Set Password').click();
  await dismiss(page, 'Invalid OTP');
  await expect.poll(codes).toBe(4);
  await expect(field(page, 'New Password')).toHaveValue(NEW);
  await field(page, 'OTP').fill(await lastCode(sandbox, VENDOR));
  // The code is confirmed by then, and the servers take none twice.
  sandbox.fail(CHANGE, { status: 504 });
  await button(page, 'Set Password').click();
  await dismiss(page, 'Gateway Timeout');
  // Pressed again with the same code still in the field: only the change has to be repeated, not
  // the confirmation.
  await button(page, 'Set Password').click();
  await dismiss(page, 'Your password has been set successfully.');
  await expectChanged(page, VENDOR, PASSWORD, NEW);
});

test('a changed password ends the session', async ({ page, sandbox }) => {
  sandbox.state.freshCodes = true;
  // Without a number there is nothing to be changed there.
  await openVendor(page, sandbox, VENDOR, '/set-vendor-pw');
  await page.getByRole('button', { name: 'Change Password' }).click();
  // A wrong current password is noticed only after the code has been sent in, so a second code is
  // needed for the next attempt.
  await fillIn(page, { 'Current Password': 'Welcome2' });
  await choosePassword(page, sandbox, VENDOR, NEW);
  await dismiss(page, 'Something went wrong while setting your password');
  await expect.poll(() => sandbox.state.textMessages.length).toBe(2);
  await fillIn(page, { 'Current Password': PASSWORD });
  await field(page, 'OTP').fill(await lastCode(sandbox, VENDOR));
  await button(page, 'Set Password').click();
  await button(dialog(page), 'OK').click();
  // Any of the app's opening screens will do, including the bare root.
  await page.waitForURL(/\/(landing|language|splash)?$/);
  expect(await stored(page)).toEqual({});
  await expect.poll(() => sandbox.state.portals.sessions).toEqual([]);
  // Opens the sign-in screen itself, which `expectChanged` needs, as the session ended elsewhere.
  await page.goto('/yelt-login');
  await expectChanged(page, VENDOR, PASSWORD, NEW);
});
