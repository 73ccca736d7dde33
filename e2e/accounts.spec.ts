/*
 * Walks through sign-in, the profile, linked user IDs and the settings in a browser, against a
 * sandbox whose state the tests set up and whose requests they read back. Every test enters
 * through `open` and then finds fields and buttons by their translated names. A one-time code is
 * read from the sandbox only after the step that requests it, so the tests wait for the code field
 * first. Where traces are watched, watching begins before `open` and the result is compared with
 * the secrets at the very end.
 */
import { Page } from '@playwright/test';
import {
  back,
  banner,
  button,
  card,
  dismissOverlay,
  holdAnswers,
  lastCode,
  openFromDrawer,
  openLanding,
  outcome,
  secretsOf,
  signIn,
  textsOf,
  watchTraces,
} from './employee';
import { expect, test, TestSandbox } from './sandbox';

const LINK = '/mobile/app/act/ws/profile/link';
const PROFILE = '/mobile/app/act/ws/profile/updt';
const MPIN = '/mobile/app/act/ws/profile/mpin';
const LINKED_NAME = 'মোঃ ফারহান আলি';

const english = textsOf('eng');
/**
 * A string name matches any part of the accessible name and ignores case. An action fails if two
 * fields match, so a key must single out one textbox on the page at hand.
 */
const field = (page: Page, key: string) => page.getByRole('textbox', { name: english(key) });
const userIdCard = (page: Page, uId: string) => page.locator('app-user-id-card').filter({ hasText: uId });
/**
 * The modes of all link requests so far, in the order they were sent. Comparing the whole list
 * shows both that a step reached the server and that nothing was sent twice.
 */
const modes = (sandbox: TestSandbox) => sandbox.requests(LINK).map(({ body }) => body.req.mode);

/**
 * Returns without waiting for the page that follows, because that depends on the account: `/ulvo`
 * without a profile, `/profile` or `/dashboard` otherwise. Callers therefore check the URL before
 * they go on.
 */
async function open(page: Page, mobileNo: string, mpin: string): Promise<void> {
  await openLanding(page);
  await card(page, 'LOGIN_KAVO_BTN').click();
  await signIn(page, mobileNo, mpin);
}

/** Turns the applicant into somebody who has signed up and done nothing since. */
function forgetProfile({ state }: TestSandbox): void {
  // This is the sandbox's own object, not a copy, so the changes below count for the next sign-in.
  // Call it before `open`.
  const account = state.accounts.find(({ kind }) => kind === 'applicant')!;
  account.users = [];
  Object.assign(account.profile, { name: '', email: '', desig: '' });
}

test('a newcomer completes the profile from a linked ID', async ({ page, sandbox }) => {
  forgetProfile(sandbox);
  // Has to start before the first page opens, or whatever is written during sign-in would escape
  // the check at the end.
  const traces = watchTraces(page);
  await open(page, '9000000001', '1111');
  await expect(page).toHaveURL('/ulvo');

  const submit = button(page, english('SUBMIT_BTN'));
  // A blank is typed rather than nothing: the field must still be reported as missing, so blanks
  // alone don't count as a name.
  await field(page, 'FULL_NAME_FORM').fill(' ');
  await submit.click();
  for (const fault of ['REQUIRED', 'DESIGNATION_PATTERN_ERR']) {
    await expect(page.getByText(english(fault))).toBeVisible();
  }
  expect(sandbox.requests(PROFILE)).toEqual([]);

  // This refuses one request only; the later submit goes through without any reset. The banner
  // drops the code before the colon, so `E1:Closed for the night.` reads `Closed for the night.`
  sandbox.fail(PROFILE, { errDesc: 'E1:Closed for the night.' });
  await field(page, 'FULL_NAME_FORM').fill('Md. Farhan');
  await field(page, 'DESIGNAION_FORM').fill('Clerk');
  await field(page, 'EMAILID_FORM').fill('Farhan@example.info');
  await submit.click();
  await expect(banner(page)).toHaveText('Closed for the night.');

  const box = page.getByRole('checkbox');
  await box.click();
  await field(page, 'ENTER_KAVO_USER_ID_FORM').fill('FARHAN01');
  await field(page, 'PASSWORD_FORM').fill('Welcome1');
  // Ticking the box brings a form with a submit button of its own, further down the page. Without
  // `last()` the locator could match two buttons, and the click would fail.
  await submit.last().click();
  // The code is kept for the trace check at the end. Reading it before its field shows could come
  // too early, while the request for it is still under way.
  const code = await field(page, 'ENTER_OTP')
    .waitFor()
    .then(() => lastCode(sandbox, '9000000001'));
  await field(page, 'ENTER_OTP').fill(code);
  await button(page, english('VERIFY_BTN')).click();
  await expect(box).toBeChecked();
  await expect(field(page, 'FULL_NAME_FORM')).toHaveValue(LINKED_NAME);
  // Clicking the ticked box only asks whether to unlink. After Cancel it must still be ticked, and
  // the linked data must still be what is saved next.
  await box.click();
  await button(page, english('CANCEL_BTN')).click();
  await expect(box).toBeChecked();
  await submit.click();

  await expect(page).toHaveURL('/profile');
  // Requests come in the order sent: first the one the sandbox refused, then the one after
  // linking. The typed `Clerk` and email address have given way to `Inspector` and an empty email
  // from the linked ID.
  const [refused, saved] = sandbox.requests(PROFILE).map(({ body }) => body.req);
  expect(refused).toMatchObject({ name: 'Md. Farhan', mobileNo: '9000000001' });
  expect(saved).toMatchObject({ name: LINKED_NAME, desig: 'Inspector', email: '' });
  // The refused request carried the mobile number, but once an ID is linked the request must leave
  // it out.
  expect(saved).not.toHaveProperty('mobileNo');

  await dismissOverlay(page);
  await button(page, 'ULVO User ID : FARHAN01').click();
  await button(page, 'Employee Self Service').click();
  await expect(page).toHaveURL('/dashboard');
  expect(await traces()).not.toMatch(secretsOf(sandbox, 'Welcome1', code, '1111'));
});

test('an officer names and unlocks user IDs, and works under any of their roles', async ({ page, sandbox }) => {
  const traces = watchTraces(page);
  await open(page, '9000000005', '5555');
  await expect(page).toHaveURL('/profile');
  const unlock = page.getByText('click here to unlock content');
  // Waits until the page has its content. Without this, the count of zero below would also hold on
  // a page that is still empty.
  await expect(page.getByText(english('EDIT_OFFICE'))).toBeVisible();
  await expect(unlock).toHaveCount(0);
  await dismissOverlay(page);
  await expect(unlock).toBeVisible();

  // Blanks delete the name.
  for (const name of [' ', 'Main Treasury']) {
    await userIdCard(page, 'TRE500')
      .getByRole('button', { name: english('OFFICE_TITLE') })
      .click();
    await field(page, 'OFFICENAME').fill(name);
    await button(page, english('UPDATE_BTN')).click();
    // The field disappears when the update is done. Only then can the next round press the button
    // on the card again.
    await expect(field(page, 'OFFICENAME')).toHaveCount(0);
  }
  await expect(userIdCard(page, 'TRE500')).toContainText('Main Treasury');

  await unlock.click();
  // The wrong password is tried first. It is sent in mode `OTP` like the right one, which is why
  // that mode appears twice in the list below.
  await field(page, 'PASSWORD_FORM').fill('wrong');
  await button(page, english('SUBMIT_BTN')).click();
  await expect(page.getByText('Invalid user ID or password.')).toBeVisible();
  await field(page, 'PASSWORD_FORM').fill('Welcome1');
  await button(page, english('SUBMIT_BTN')).click();
  await field(page, 'ENTER_OTP').waitFor();
  await field(page, 'ENTER_OTP').fill(await lastCode(sandbox, '9000000005'));
  await button(page, english('VERIFY_BTN')).click();
  await expect(unlock).toHaveCount(0);
  // One `UPDATE` for the blank name and one for the new name, an `OTP` for each of the two
  // passwords, and a single `AUTH` that carries the code.
  expect(modes(sandbox)).toEqual(['UPDATE', 'UPDATE', 'OTP', 'OTP', 'AUTH']);

  // Filtering by the new name hides the other ID, which proves that the filter already knows the
  // change made above.
  await button(page, english('NAME_FILTER')).click();
  await page.getByRole('menuitem', { name: 'Main Treasury' }).click();
  await expect(userIdCard(page, 'PEN500')).toHaveCount(0);
  await userIdCard(page, 'TRE500').getByRole('button', { expanded: false }).click();
  await button(page, 'Head of Office Approver').click();
  await expect(page).toHaveURL('/dashboard');
  await dismissOverlay(page);
  await expect(button(page, 'HARNEL')).toBeVisible();

  // Changes to another role of the same ID from the drawer, without passing through the profile
  // page.
  await button(page, english('MENU_TITLE')).click();
  await page.getByRole('button', { name: 'TRE500' }).click();
  await button(page, 'Cashier').click();
  await expect(button(page, 'Dravik')).toBeVisible();

  await openFromDrawer(page, 'USER');
  await expect(userIdCard(page, 'PEN500')).toBeVisible();
  // What was unlocked stays unlocked after two changes of role. The card checked just before shows
  // that the page has been drawn.
  await expect(unlock).toHaveCount(0);
  expect(await traces()).not.toMatch(secretsOf(sandbox, 'Welcome1', '5555'));
});

test('an employee links a further user ID, and unlinks the current one', async ({ page, sandbox }) => {
  await open(page, '9000000001', '1111');
  await expect(page).toHaveURL('/dashboard');
  await dismissOverlay(page);
  await openFromDrawer(page, 'USER');
  await dismissOverlay(page);
  await button(page, english('ADD_USER_ID')).click();
  // The ID is already linked as `ANITA01`. Lower case must not hide that, and the empty list of
  // modes shows that the app notices by itself, without a link request.
  await field(page, 'YOUR_USER_ID').fill('anita01');
  await field(page, 'PASSWORD_FORM').fill('Welcome1');
  await button(page, english('SUBMIT_BTN')).click();
  await expect(page.getByText(english('USER_EXISTS_ERROR'))).toBeVisible();
  expect(modes(sandbox)).toEqual([]);
  // Only the ID is replaced; the password typed before is still in the form and goes out with this
  // request.
  await field(page, 'YOUR_USER_ID').fill('AUD600');
  await button(page, english('SUBMIT_BTN')).click();
  await field(page, 'ENTER_OTP').waitFor();
  await field(page, 'ENTER_OTP').fill(await lastCode(sandbox, '9000000001'));
  await button(page, english('VERIFY_BTN')).click();
  await expect(userIdCard(page, 'AUD600')).toContainText('No Name');

  await button(page, english('HOME_TITLE')).click();
  await expect(button(page, 'Salary')).toBeVisible();
  await openFromDrawer(page, 'USER');
  await userIdCard(page, 'ANITA01')
    .getByRole('button', { name: english('DELETE_BTN') })
    .click();
  await field(page, 'PASSWORD_FORM').fill('Welcome1');
  await button(page, english('SUBMIT_BTN')).click();
  await expect(userIdCard(page, 'ANITA01')).toHaveCount(0);
  // The ID in use has just been unlinked, so going back must not leave the page. The message is
  // awaited first, since the URL check alone would pass before the click had any effect.
  await back(page).click();
  await expect(page.getByText(english('DIALOG.ROLE_PROCEED_MSG'))).toBeVisible();
  await expect(page).toHaveURL('/profile');
});

test('the settings change the MPIN and the security question', async ({ page, sandbox }) => {
  sandbox.state.configuration.values['SQENC'] = 'Y';
  const traces = watchTraces(page);
  await open(page, '9000000001', '1111');
  await expect(page).toHaveURL('/dashboard');
  await dismissOverlay(page);
  await openFromDrawer(page, 'SETTINGS_TITLE');

  const update = button(page, english('UPDATE_BTN'));
  await button(page, english('UPDATE_MPIN_TITLE')).click();
  await field(page, 'OLD_MPIN').fill('1111');
  await field(page, 'NEW_MPIN').fill('2468');
  // Differs from the new MPIN in the last digit only. The mismatch must be caught in the form,
  // with no request to the server.
  await field(page, 'CONFIRM_MPIN_FORM').fill('2469');
  await update.click();
  await expect(page.getByText(english('CONFIRM_MPIN_ERR'))).toBeVisible();
  expect(sandbox.requests(MPIN)).toEqual([]);
  await field(page, 'CONFIRM_MPIN_FORM').fill('2468');
  await update.click();
  await expect(outcome(page, 'INFO_UPDATED_MPIN_STATUSTXT')).toBeVisible();
  await button(page, 'OK').click();
  // Success empties the form. The emptied fields must not be marked as faulty at once, hence the
  // check for errors that follows.
  await expect(field(page, 'OLD_MPIN')).toHaveValue('');
  await expect(page.locator('mat-error')).toHaveCount(0);

  await button(page, english('UPDATE_SECURITY_QUESTIONS')).click();
  await page.getByRole('combobox', { name: english('SECURITY_QUES') }).click();
  await page.getByRole('option').nth(1).click();
  await field(page, 'SECURITY_ANS').fill('Hill School');
  await update.click();
  await expect(outcome(page, 'INFO_UPDATED_SECURITY_STATUSTXT')).toBeVisible();
  await button(page, 'OK').click();

  expect(await traces()).not.toMatch(secretsOf(sandbox, '2468', 'Hill School'));
});

test('the settings change the language at once and for good', async ({ page }) => {
  const bengali = textsOf('ben');
  await open(page, '9000000001', '1111');
  await expect(page).toHaveURL('/dashboard');
  await dismissOverlay(page);
  await openFromDrawer(page, 'SETTINGS_TITLE');

  const language = page.getByRole('combobox', { name: english('SELECT_LANGUAGE_TITLE') });
  // Cancel comes first and must put the list back to English. After Ok that check would fail
  // anyway, because `language` is looked up by its English label.
  for (const answer of ['Cancel', 'Ok']) {
    await language.click();
    await page.getByRole('option', { name: 'Bengali' }).click();
    await button(page, answer).click();
    if (answer === 'Cancel') await expect(language).toHaveText('English');
  }
  await expect(page.getByText(bengali('SET_LANGUAGE_TITLE'))).toBeVisible();
  // Loads the app anew. The landing page can be in Bengali only if the choice was kept beyond the
  // running page.
  await page.goto('/');
  await expect(card(page, 'LOGIN_KAVO_BTN', bengali)).toBeVisible();
});

test('a new name stands in the drawer at once and in the next greeting, a refused one nowhere', async ({
  page,
  sandbox,
}) => {
  await open(page, '9000000001', '1111');
  await expect(page).toHaveURL('/dashboard');
  await dismissOverlay(page);
  await openFromDrawer(page, 'UPDATEPROFILE_TITLE');

  const name = field(page, 'FULL_NAME_FORM');
  const edit = button(page, english('FULL_NAME_FORM'));
  const save = button(page, english('SAVE_BTN'));
  await edit.click();
  // The second click on the same button ends editing again, so the field must be locked before the
  // third click opens it for good.
  await edit.click();
  await expect(name).not.toBeEditable();
  await edit.click();
  await name.fill('Anita Sen');
  // Each field is opened by itself: editing the name leaves the designation locked.
  await expect(field(page, 'DESIGNAION_FORM')).not.toBeEditable();
  await save.click();
  await expect(outcome(page, 'INFO_UPDATE_STATUSTXT')).toBeVisible();
  await button(page, 'OK').click();
  await expect(name).not.toBeEditable();

  // Set only after the first save has succeeded, since it strikes the next request for the
  // profile, which is the one with `Nobody`.
  sandbox.fail(PROFILE, { errDesc: 'E1:Not today.' });
  await edit.click();
  await name.fill('Nobody');
  await save.click();
  await expect(page.getByText('Not today.')).toBeVisible();
  await back(page).click();
  await button(page, english('MENU_TITLE')).click();
  await expect(page.locator('app-drawer')).toContainText('Anita Sen');

  // Starts afresh without signing in again: the greeting must already show the name that was
  // saved, not the refused one.
  await page.goto('/');
  await card(page, 'LOGIN_KAVO_BTN').click();
  await expect(page.getByText('Anita Sen')).toBeVisible();
});

test('on an Android phone the code links the ID by itself, once, and only while it is asked for', async ({
  page,
  sandbox,
}) => {
  forgetProfile(sandbox);
  sandbox.state.freshCodes = true;
  await sandbox.device('android');
  // Messages come when the test says so, however fast the machine is.
  await page.route(/\/sandbox\/messages/, (route) => route.fulfill({ json: [] }));
  // Looks up the latest code at each call, so every message carries the code requested last. The
  // text is handed over as an argument because the callback runs in the browser and can't see the
  // test's variables.
  const receiveCode = async () =>
    page.evaluate((text) => window.simulatedPhone.receiveMessage(text), `OTP-${await lastCode(sandbox, '9000000001')}`);
  await open(page, '9000000001', '1111');
  await page.getByRole('checkbox').click();
  await field(page, 'ENTER_KAVO_USER_ID_FORM').fill('FARHAN01');
  await field(page, 'PASSWORD_FORM').fill('Welcome1');
  const submit = button(page, english('SUBMIT_BTN')).last();
  await submit.click();
  // Leaves the code step before the message arrives. Nothing asks for a code then, so this message
  // must not link anything.
  await button(page, english('MODIFY_LINK')).click();
  await receiveCode();

  await submit.click();
  await field(page, 'ENTER_OTP').waitFor();
  // Answers are held back before the message comes. Otherwise the link could be finished before
  // the progress bar is seen.
  const answer = await holdAnswers(page, LINK);
  await receiveCode();
  await expect(field(page, 'ENTER_OTP')).toHaveValue(await lastCode(sandbox, '9000000001'));
  // Nobody can press the button as well.
  await expect(page.locator('simulated-phone').getByRole('progressbar')).toBeVisible();
  answer();
  await expect(field(page, 'FULL_NAME_FORM')).toHaveValue(LINKED_NAME);
  // Two submits asked for codes, but only the second message led to an `ADD`. A code taken at the
  // wrong moment, or sent twice, would lengthen this list.
  expect(modes(sandbox)).toEqual(['OTP', 'OTP', 'ADD']);

  await page.evaluate(() => window.simulatedPhone.pressBack());
  await page
    .getByRole('alertdialog')
    .getByRole('button', { name: english('DIALOG.NO_STATUS') })
    .click();
  await expect(page).toHaveURL('/ulvo');
});
