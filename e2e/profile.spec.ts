/*
 * Takes signed-in users through their profile page: reading, editing, proving changes with a
 * one-time code, looking through a summary and saving. The usual path is `open`, `startEditing`,
 * field changes, `proveChanges` and `confirm`, where a step relies on what the one before it left
 * on screen. The sandbox plays the server: tests alter its members or queue special replies ahead
 * of the request that should meet them, then count requests or read the stored member. After each
 * test a hook requires the sandbox's list of faults to be empty.
 */
import { Page } from '@playwright/test';
import { PASSWORD, QPIN } from '../sandbox/receipt/people';
import { expectAccessible } from './accessible';
import { lastCode, tapTwice, watchTraces } from './employee';
import { button, chooseOption, fillIn } from './forms';
import { TestSandbox, expect, test } from './sandbox';
import { openSignedIn } from './signed-in';

const VIEW = '/PAVEX/v2/svc/api/json/pvx.userprofile.view';
const SAVE = '/PAVEX/v2/svc/api/json/pvx.reg.upsrt';
const GENDERS = '/PAVEX/v2/svc/api/json/pvx.gender.list';
const SEND_CODE = '/PAVEX/v2/svc/api/otp/gen/otp';
const SIGN_OUT = '/PAVEX/v2/svc/oauth2/api/auth/logout/pvx';

/**
 * Has to stay the number of the member behind `webOnly`: one test changes the stored profile found
 * by this number and then signs in as `webOnly`, others fetch codes with it.
 */
const FARID = '9000000035';

const dialog = (page: Page) => page.getByRole('dialog');
const toast = (page: Page) => page.locator('mat-snack-bar-container').last();
const edit = (page: Page) => page.getByRole('switch', { name: 'Edit' });
/**
 * Exact matching matters because labels contain one another: 'New Password' is also part of
 * 'Confirm New Password'.
 */
const field = (page: Page, label: string) => page.getByLabel(label, { exact: true });

async function open(page: Page, sandbox: TestSandbox, user: 'public' | 'webOnly' | 'phoneOnly', isMobileApp = false) {
  await sandbox.settings({ isMobileApp });
  // Who has been here before is not welcomed again.
  await page.addInitScript(() => localStorage.setItem('firstLoad', 'true'));
  await openSignedIn(page, sandbox, user, '/p2-profile');
}

/** The switch shows its state only once the form has opened. */
async function startEditing(page: Page): Promise<void> {
  // A click toggles, so call this only while the switch is off. Were it on, the click would turn
  // it off and the expectation would fail.
  await edit(page).click();
  await expect(edit(page)).toBeChecked();
}

/**
 * Leaves the summary dialog open for `confirm` or for a look at its content. The code is fetched
 * only after the OTP field has appeared, as an earlier look could find none or an outdated one.
 */
async function proveChanges(page: Page, sandbox: TestSandbox, mobileNo: string): Promise<void> {
  await button(page, 'GENERATE OTP').click();
  await expect(field(page, 'OTP')).toBeVisible();
  await fillIn(page, { OTP: await lastCode(sandbox, mobileNo) });
  await button(page, 'NEXT').click();
}

async function confirm(page: Page): Promise<void> {
  await dialog(page).getByLabel('Verified and checked').check();
  await button(dialog(page), 'CONFIRM').click();
}

test.afterEach(({ sandbox }) => expect(sandbox.state.portals.faults).toEqual([]));

test('a profile is read, changed, looked through and saved', async ({ page, sandbox }) => {
  await sandbox.settings({ isMobileApp: false });
  await openSignedIn(page, sandbox, 'webOnly', '/p2-dashboard');
  const openProfile = () => page.locator('p2-module-tile').filter({ hasText: 'My Profile' }).click();
  await openProfile();
  await expect(field(page, 'First Name')).toHaveValue('Farid');
  await expect(field(page, 'First Name')).toBeDisabled();
  await expect(field(page, 'State')).toHaveValue('Norvale');
  await expectAccessible(page);

  await startEditing(page);
  await button(page, 'GENERATE OTP').click();
  // Waiting for the message gives the app time to react; only then does the empty request list
  // show that an unchanged form sends no code.
  await expect(toast(page)).toContainText('There are no changes to save');
  expect(sandbox.requests(SEND_CODE)).toEqual([]);

  await fillIn(page, { 'Address Line1': '7 Hill Road', Email: '', 'Date of Birth': '05/03/1990' });
  await chooseOption(page, page, 'Govt. ID Type', 'Aadhaar Card');
  // Differs from the number accepted below just in its first digit: 1 is refused, 2 passes. The
  // refusal also locks GENERATE OTP.
  await fillIn(page, { 'ID No.': '134567890123' });
  await expect(page.getByText('Must be valid.')).toBeVisible();
  await expect(button(page, 'GENERATE OTP')).toBeDisabled();
  await fillIn(page, { 'ID No.': '234567890123' });
  await proveChanges(page, sandbox, FARID);
  // The summary has wording of its own: '05/03/1990' typed under 'Date of Birth' returns as
  // '05-03-1990' under 'Birth Date', and the emptied Email is listed as '[Deleted]'.
  for (const [label, value] of [
    ['Birth Date', '05-03-1990'],
    ['Email', '[Deleted]'],
    ['Address Line1', '7 Hill Road'],
    ['Govt. ID Type', 'Aadhaar Card'],
    ['ID No.', '234567890123'],
  ] as const) {
    await expect(dialog(page).getByRole('term').filter({ hasText: label })).toBeVisible();
    await expect(dialog(page).getByText(value, { exact: true })).toBeVisible();
  }
  await button(dialog(page), 'CLOSE').click();
  await expect(field(page, 'Email')).toHaveValue('');

  sandbox.fail(SAVE, { status: 504 });
  await button(page, 'NEXT').click();
  await confirm(page);
  await expect(dialog(page)).toContainText('Your entries may have arrived all the same.');
  await button(dialog(page), 'OK').click();
  // After a failed save the code is gone but the entries stay, so a fresh code is all the second
  // try needs.
  await expect(field(page, 'OTP')).toHaveValue('');
  await expect(field(page, 'Address Line1')).toHaveValue('7 Hill Road');
  await fillIn(page, { OTP: await lastCode(sandbox, FARID) });
  await button(page, 'NEXT').click();
  await dialog(page).getByLabel('Verified and checked').check();
  await tapTwice(button(dialog(page), 'CONFIRM'));
  await button(dialog(page), 'OK').click();
  await expect(page).toHaveURL('/p2-dashboard');
  // Two in all: the try answered with 504, and a single one for the double tap on CONFIRM, which
  // must not save twice.
  expect(sandbox.requests(SAVE)).toHaveLength(2);

  await openProfile();
  await expect(field(page, 'Address Line1')).toHaveValue('7 Hill Road');
  for (const [label, value] of [
    ['Date of Birth', '05/03/1990'],
    ['Email', ''],
    ['Gender', ''],
    ['State', 'Norvale'],
    ['ID No.', '234567890123'],
  ] as const) {
    await expect(field(page, label)).toHaveValue(value);
  }
});

test('a new question is proved again after a refusal, and its answer can be read', async ({ page, sandbox }) => {
  await open(page, sandbox, 'webOnly');
  await startEditing(page);
  await button(page, 'Password & Security Question').click();
  await expect(field(page, 'Security answer')).toBeDisabled();
  await chooseOption(page, page, 'Choose a security question', 'What was the name of your first school?');
  await expect(button(page, 'GENERATE OTP')).toBeDisabled();
  await field(page, 'Security answer').fill('St. Mary #3');
  await expect(field(page, 'Security answer')).toHaveValue('St. Mary 3');
  await expect(field(page, 'Security answer')).toHaveAttribute('type', 'text');

  const busy = { resp: { status: 'F', errDesc: 'Please try again.' } };
  // Answered inside the browser with a normal HTTP status but `status: 'F'` in the body, so this
  // try never reaches the sandbox. `times: 1` lets the second save through.
  await page.route(`**${SAVE}/**`, (route) => route.fulfill({ json: busy }), { times: 1 });
  await proveChanges(page, sandbox, FARID);
  await expect(dialog(page)).toContainText('What was the name of your first school?');
  // The other characters on both sides make the run exactly ten asterisks long; 'St. Mary 3' has
  // ten characters, too.
  await expect(dialog(page)).toContainText(/[^*]\*{10}[^*]/);
  await confirm(page);
  await expect(dialog(page)).toContainText('Please try again.');
  await button(dialog(page), 'OK').click();
  await expect(field(page, 'OTP')).toHaveValue('');
  await expect(field(page, 'Security answer')).toHaveValue('St. Mary 3');
  // GENERATE OTP was pressed once, so the second request came from the app itself after the
  // refusal. `lastCode` then has to find the newer code.
  expect(sandbox.requests(SEND_CODE)).toHaveLength(2);
  await fillIn(page, { OTP: await lastCode(sandbox, FARID) });
  await button(page, 'NEXT').click();
  await confirm(page);
  await button(dialog(page), 'OK').click();
  await expect(page).toHaveURL('/p2-dashboard');
});

// The web row changes a password, the app row a QPIN, and both share one flow. `as const` keeps
// `labels` a tuple of literals, so its parts can serve as keys for `fillIn`.
for (const { isMobileApp, user, mobileNo, labels, old, secret, signIn } of [
  {
    isMobileApp: false,
    user: 'webOnly',
    mobileNo: FARID,
    labels: ['Old Password', 'New Password', 'Confirm New Password'],
    old: PASSWORD,
    secret: 'Better#99',
    signIn: 'Password',
  },
  {
    isMobileApp: true,
    user: 'phoneOnly',
    mobileNo: '9000000036',
    labels: ['Old QPIN', 'New QPIN', 'Confirm New QPIN'],
    old: QPIN,
    secret: '4321',
    signIn: 'Q-PIN',
  },
] as const) {
  test(`after a new ${signIn} the user signs in with it`, async ({ page, sandbox }) => {
    const traces = watchTraces(page);
    await open(page, sandbox, user, isMobileApp);
    await startEditing(page);
    await button(page, `${isMobileApp ? 'QPIN' : 'Password'} & Security Question`).click();
    const [existing, first, second] = labels;
    await fillIn(page, { [first]: secret, [second]: secret });
    await expect(button(page, 'GENERATE OTP')).toBeDisabled();
    await fillIn(page, { [existing]: old });
    await proveChanges(page, sandbox, mobileNo);
    await expect(dialog(page)).toContainText(
      `You'll have to login again if you change your ${isMobileApp ? 'QPIN' : 'password'}`,
    );
    await confirm(page);
    await button(dialog(page), 'LOGIN').click();
    await expect(page).toHaveURL('/p2-login');
    expect(sandbox.requests(SIGN_OUT)).toHaveLength(1);
    expect(await page.evaluate(() => sessionStorage.getItem('u_data'))).toBeNull();

    const login = (typed: string) => fillIn(page, { 'Mobile No.': mobileNo, [signIn]: typed, 'Enter text': 'abc123' });
    // The old secret must be refused first; a sign-in with the new one alone would not prove that
    // it replaced the old.
    await login(old);
    await button(page, 'LOGIN').click();
    await expect(dialog(page)).toContainText('Invalid mobile number or password.');
    await button(dialog(page), 'OK').click();
    await login(secret);
    await button(page, 'LOGIN').click();
    await expect(page).toHaveURL('/p2-dashboard');
    if (!isMobileApp) expect(await traces()).not.toContain(secret);
  });
}

test("a new secret ends the session at once, and the phone's back key leads to the sign-in, too", async ({
  page,
  sandbox,
}) => {
  await sandbox.device('android');
  await open(page, sandbox, 'phoneOnly', true);
  // Going home and back in through the tile puts pages behind the profile in the history, so a
  // plain step back would lead somewhere other than the sign-in.
  await page.getByRole('banner').getByRole('link', { name: 'Home' }).click();
  await page.locator('p2-module-tile').getByRole('button', { name: 'My Profile' }).click();
  await startEditing(page);
  await button(page, 'QPIN & Security Question').click();
  await fillIn(page, { 'New QPIN': '4321', 'Confirm New QPIN': '4321', 'Old QPIN': QPIN });
  await proveChanges(page, sandbox, '9000000036');
  await confirm(page);
  await expect(button(dialog(page), 'LOGIN')).toBeVisible();
  // The sessions have to vanish while the dialog is still open, before LOGIN or the back key is
  // touched.
  await expect.poll(() => sandbox.state.portals.sessions).toEqual([]);
  await page.evaluate(() => window.simulatedPhone.pressBack());
  await expect(page).toHaveURL('/p2-login');
  await expect(page.getByLabel('Mobile No.', { exact: true })).toHaveValue('');
});

test('whoever stops editing sees what is stored', async ({ page, sandbox }) => {
  sandbox.fail(GENDERS, { status: 503 });
  await open(page, sandbox, 'webOnly');
  await startEditing(page);
  await edit(page).click();
  await expect(field(page, 'Pin')).toBeDisabled();
  // Nothing was changed, so no question comes, but the profile is fetched again: one view on
  // opening, one on leaving edit mode.
  await expect.poll(() => sandbox.requests(VIEW).length).toBe(2);

  await startEditing(page);
  await fillIn(page, { Pin: '700002' });
  const waysOut = [edit(page), button(page, 'BACK'), page.getByRole('banner').getByRole('button', { name: 'Back' })];
  // Each way out must ask, and CANCEL must keep both edit mode and entries. The dialog has to be
  // gone before the next click, or it could be taken for the next question.
  for (const way of waysOut) {
    await way.click();
    await expect(dialog(page)).toContainText('There are unsaved changes.');
    await button(dialog(page), 'CANCEL').click();
    await expect(dialog(page)).toHaveCount(0);
  }
  await expect(edit(page)).toBeChecked();
  await expect(field(page, 'Pin')).toHaveValue('700002');

  // Without the list nobody knows the key of his gender.
  await button(page, 'GENERATE OTP').click();
  // Counts the failed fetch on opening and a second one made by this press, which ends without a
  // code request. Only the next press gets as far as SEND_CODE, which is set to refuse.
  await expect.poll(() => sandbox.requests(GENDERS).length).toBe(2);
  expect(sandbox.requests(SEND_CODE)).toEqual([]);
  sandbox.fail(SEND_CODE, { errDesc: 'Not now.' });
  await button(page, 'GENERATE OTP').click();
  await expect(dialog(page)).toContainText('Not now.');
  await button(dialog(page), 'OK').click();
  await expect(button(page, 'GENERATE OTP')).toBeEnabled();

  await edit(page).click();
  await button(dialog(page), 'YES').click();
  await expect(field(page, 'Pin')).toHaveValue('700001');
  await expect(edit(page)).not.toBeChecked();
});

test('the number of an ID goes with its type only', async ({ page, sandbox }) => {
  const { profile } = sandbox.state.portals.members.find(({ user }) => user.mobileNo === FARID)!;
  // `profile` is the stored object itself, so the change takes effect as long as it is made before
  // the page loads the profile.
  profile.govtIdNo = 'A-17';
  await open(page, sandbox, 'webOnly');
  await startEditing(page);
  const type = page.getByRole('combobox', { name: 'Govt. ID Type' });
  await type.focus();
  await type.press('Tab');
  await expect(field(page, 'ID No.')).toHaveValue('A-17');
  await expect(field(page, 'ID No.')).not.toBeEditable();
  await chooseOption(page, page, 'Govt. ID Type', 'Ration Card');
  await expect(field(page, 'ID No.')).toHaveValue('A-17');
  // 'Rat' is only the start of 'Ration Card'. Leaving the box with an incomplete entry clears the
  // type and the number with it, whereas tabbing through or picking a type kept 'A-17'.
  await type.fill('Rat');
  await type.press('Tab');
  await expect(type).toHaveValue('');
  await expect(field(page, 'ID No.')).toHaveValue('');
});

test('what was stored under other rules goes back as it came, or says what it lacks', async ({ page, sandbox }) => {
  const member = sandbox.state.portals.members.find(({ profile }) => profile.userFirstName === 'রমা')!;
  Object.assign(member.profile, { govtId: '2', govtIdNo: '' });
  // Uses the failure hook to put in a successful reply, status 'S', with a gender list of the
  // test's own.
  const genders = (...data: object[]) => ({ body: JSON.stringify({ resp: { status: 'S', data } }) });
  sandbox.fail(GENDERS, genders({ key: 'F', val: 'FEMALE' }));
  await open(page, sandbox, 'public');
  await startEditing(page);
  await expect(page.getByText('ID No. is required.')).toBeVisible();
  await button(page, 'Password & Security Question').click();
  await expect(page.getByText('Please check: ID No.')).toBeVisible();
  await expect(button(page, 'GENERATE OTP')).toBeDisabled();
  await button(page, 'Personal Information').click();
  await fillIn(page, { 'ID No.': 'ABCDE1234F' });
  // Swaps just the first character for '3', so the stored Bengali letters stay. `insertText` then
  // delivers '–ক' without key presses; it is refused, and '32 লেক রোড' is what gets saved.
  await field(page, 'Address Line1').press('Home');
  await page.keyboard.press('Delete');
  await page.keyboard.type('3');
  await page.keyboard.press('End');
  await page.keyboard.insertText('–ক');
  await expect(page.getByText(`"–ক" can't be entered here. Please use English letters.`)).toBeVisible();
  await proveChanges(page, sandbox, member.user.mobileNo);
  await confirm(page);
  await button(dialog(page), 'OK').click();
  await expect(page).toHaveURL('/p2-dashboard');
  expect(member.profile).toMatchObject({
    userFirstName: 'রমা',
    gender: 'F',
    address1: '32 লেক রোড',
    govtIdNo: 'ABCDE1234F',
  });

  // The stored gender has no match in this list: the form keeps showing 'Female' but asks for a
  // choice.
  sandbox.fail(GENDERS, genders({ key: 'W', val: 'Woman' }));
  await page.goto('/p2-profile');
  await startEditing(page);
  await expect(page.getByText('Please choose one from the list.')).toBeVisible();
  await expect(field(page, 'Gender')).toHaveValue('Female');
});

test('leaving the page asks first, and a lost profile can be had again but not edited', async ({ page, sandbox }) => {
  await open(page, sandbox, 'public');
  await expect(field(page, 'First Name')).toHaveValue('রমা');
  await startEditing(page);

  const asked: string[] = [];
  // With a listener in place Playwright no longer dismisses dialogs itself, so each must be
  // answered or the page would hang. Accepting lets the reload go ahead.
  page.on('dialog', (question) => {
    asked.push(question.type());
    void question.accept();
  });
  sandbox.fail(VIEW, { status: 503 });
  await page.reload();
  await expect(toast(page)).toContainText('Service Unavailable');
  expect(asked).toEqual(['beforeunload']);
  await expect(edit(page)).toBeDisabled();
  await page.reload();
  await expect(field(page, 'First Name')).toHaveValue('রমা');

  // The listener stays attached, so its record is emptied to judge the logout alone.
  asked.length = 0;
  await button(page, 'Logout').click();
  await button(page, 'YES, LOG OUT').click();
  await expect(page).not.toHaveURL(/p2-profile/);
  expect(asked).toEqual([]);
});

test('users of departments have their profile elsewhere', async ({ page, sandbox }) => {
  await sandbox.settings({ isMobileApp: false });
  await openSignedIn(page, sandbox, 'department', '/p2-dashboard');
  // Goes straight to the page, past the tiles; a department user must be turned away without a
  // profile being requested.
  await page.goto('/p2-profile');
  await expect(dialog(page)).toContainText('You do not have access to this page.');
  await button(dialog(page), 'CLOSE').click();
  await expect(page).toHaveURL('/p2-dashboard');
  expect(sandbox.requests(VIEW)).toEqual([]);
});
