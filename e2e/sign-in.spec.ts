/*
 * Runs through the ways into the app: an employee with an MPIN, a newcomer, the public and
 * pensioners with a code alone, and the reset of a forgotten MPIN. The tests act through the
 * screens and take codes from the sandbox with `lastCode`. They then check both what is shown and
 * which requests were sent, since a repeated or missing request may leave no mark on the screen.
 * Where traces are watched, watching begins before the app opens and the result is searched for
 * secrets at the end. Failures set on the sandbox have to precede the request they are meant for.
 */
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
  tapTwice,
  textsOf,
  watchTraces,
} from './employee';
import { expect, test } from './sandbox';

const LOGIN = '/mobile/auth/ws/auth/token';
const DEVICE = '/mobile/auth/ws/auth/device';
const OTP = '/mobile/app/act/ws/otp/gen';
const REGISTRATION = '/mobile/app/act/ws/reg/save';
const MPIN = '/mobile/app/act/ws/profile/mpin';
const MODULES = '/mobile/app/ws/ui/m/p';

const english = textsOf('eng');

for (const language of ['eng', 'ben'] as const) {
  test(`an employee binds a new phone once, and is greeted by name after that (${language})`, async ({
    page,
    sandbox,
  }) => {
    const text = textsOf(language);
    const traces = watchTraces(page);
    await openLanding(page, language);
    await card(page, 'LOGIN_KAVO_BTN', text).click();
    // The number is typed with a blank, yet the code is looked up under the plain digits, so the
    // app has to drop the blank before it sends the number.
    await signIn(page, '90000 00004', '4444', text);

    await expect(page).toHaveURL('/otp');
    await expect(page.getByText('E120:This phone is new.')).toBeVisible();
    // The countdown is already running when it is read, so one second may have gone.
    await expect(page.getByRole('timer')).toHaveText(/02:00|01:59/);
    const code = await lastCode(sandbox, '9000000004');
    await page.getByLabel(text('ENTER_OTP')).fill(code);
    await button(page, text('VERIFY_BTN')).click();
    await expect(page).toHaveURL('/dashboard');
    expect(sandbox.requests(DEVICE)).toHaveLength(1);
    expect(await traces()).not.toMatch(secretsOf(sandbox, code, '4444'));
    await dismissOverlay(page, text);
    await expect(page.getByRole('main')).toContainText(`${text('ROLE')}: Cashier`);
    await expect(button(page, 'Dravik')).toBeVisible();
    await expect(button(page, 'Make Payment')).toBeVisible();

    // Back from the home screen only signs out: the sign-in has left the history.
    await button(page, text('MENU_TITLE')).click();
    await button(page, text('LOGOUT_LINK')).click();
    await button(page, text('DIALOG.YES_STATUS')).click();
    await expect(page).toHaveURL('/landing');

    // Requests pile up over the whole test. This count lets the slice below begin with the second
    // sign-in.
    const before = sandbox.requests().length;
    await card(page, 'LOGIN_KAVO_BTN', text).click();
    await expect(page.getByText('Chandan Das')).toBeVisible();
    await page.getByLabel(text('MPIN_FORM')).fill('4444');
    // Nobody presses Enter within the same moment.
    await expect(button(page, text('LOGIN_TITLE'))).toBeEnabled();
    await page.getByLabel(text('MPIN_FORM')).press('Enter');
    await expect(page).toHaveURL('/dashboard');
    // The first two requests after the mark must be the sign-in and the modules, in this order. A
    // request for a code or another binding between them would take the second place and fail the
    // check.
    const [login, modules] = sandbox.requests().slice(before);
    expect([login.url, modules.url]).toEqual([expect.stringContaining(LOGIN), expect.stringContaining(MODULES)]);
  });
}

test('"Not you?" forgets the employee for good', async ({ page }) => {
  await openLanding(page);
  await card(page, 'LOGIN_KAVO_BTN').click();
  await signIn(page, '9000000001', '1111');
  await expect(page).toHaveURL('/dashboard');

  // The first round finds the greeting and dismisses it. The second loads the app again and
  // expects the empty number field at once, which shows that the forgetting outlasts a reload.
  for (const name of ['Anita Ghosh', undefined]) {
    await page.goto('/');
    await card(page, 'LOGIN_KAVO_BTN').click();
    if (name) {
      await expect(page.getByText(name)).toBeVisible();
      await button(page, english('NOT_YOU')).click();
    }
    await expect(page.getByLabel(english('KAVO_PHONE_NO_ERR'))).toHaveValue('');
  }
});

test('a newcomer signs up once the terms are accepted', async ({ page, sandbox }) => {
  sandbox.state.configuration.values['SQENC'] = 'Y';
  const traces = watchTraces(page);
  await openLanding(page);
  await card(page, 'LOGIN_KAVO_BTN').click();
  await button(page, english('REGISTER_LINK')).click();
  await expect(page).toHaveURL('/userregister');
  await page.getByLabel(english('KAVO_PHONE_NO_ERR')).fill('9000000006');
  const mpin = page.getByLabel(english('MPIN_FORM'));
  const confirmation = page.getByLabel(english('CONFIRM_MPIN_FORM'));
  const request = button(page, english('REQUEST_OTP_BTN'));
  await mpin.fill('6789');
  await confirmation.fill('6789');
  // Both fields held 6789 and agreed. Changing only the first to 9876 must bring up the error and
  // disable the button, although the confirmation itself was not touched.
  await mpin.fill('9876');
  await expect(page.getByText(english('CONFIRM_MPIN_ERR'))).toBeVisible();
  await expect(request).toBeDisabled();
  // Going back into the MPIN field empties the confirmation, so it has to be typed again to match
  // 9876.
  await mpin.click();
  await expect(confirmation).toHaveValue('');
  await confirmation.fill('9876');

  await page.getByRole('combobox').click();
  await page.getByRole('option').nth(1).click();
  // Typed with a blank at either end, while the traces are searched for the bare answer.
  await page.getByLabel(english('SECURITY_ANS')).fill(' Hill School ');
  await button(page, english('TERMS_AND_CONDITION_LINK')).click();
  await expect(page.frameLocator('iframe').getByRole('heading')).toHaveText('Terms and Conditions');
  await button(page, english('CLOSE_BTN')).click();
  await expect(page.locator('iframe')).toHaveCount(0);
  // Everything but the terms is filled in, so the button can be pressed. The press must show the
  // error and send no request for a code.
  await request.click();
  await expect(page.getByText(english('AGREE_TERMS_CONDITIONS_ERR'))).toBeVisible();
  expect(sandbox.requests(OTP)).toEqual([]);
  await page.getByRole('checkbox').check();
  await request.click();

  await expect(page).toHaveURL('/otp');
  await page.getByLabel(english('ENTER_OTP')).fill(await lastCode(sandbox, '9000000006'));
  await button(page, english('VERIFY_BTN')).click();
  await expect(outcome(page, 'INFO_SIGNUP_STATUSTXT')).toBeVisible();
  expect(sandbox.requests(REGISTRATION)).toHaveLength(1);
  await button(page, 'OK').last().click();
  await expect(page).toHaveURL('/login');
  // Back from here must lead to the landing page and not into the finished registration or its
  // code screen.
  await back(page).click();
  await expect(page).toHaveURL('/landing');

  await card(page, 'LOGIN_KAVO_BTN').click();
  // Signing in with 9876 shows that the corrected MPIN was registered and not the 6789 typed
  // first.
  await signIn(page, '9000000006', '9876');
  await expect(page).toHaveURL('/ulvo');
  expect(await traces()).not.toMatch(secretsOf(sandbox, '9876', 'Hill School'));
});

// `party` serves three times: in the test's title, in capitals within the card's key (Public gives
// `LOGIN_AS_PUBLIC_BTN`) and as the role shown on the home screen. `typeId` is what the sign-in
// request has to carry.
for (const { party, typeId, field } of [
  { party: 'Public', typeId: '30', field: 'PHONE_NO_FORM' },
  { party: 'Pensioner', typeId: '20', field: 'PHONE_NO_PENSIONER_FORM' },
]) {
  test(`${party}: a code alone signs in, and the newest one counts`, async ({ page, sandbox }) => {
    sandbox.state.freshCodes = true;
    // Installed before the app loads, so that the countdown runs on a clock that the test can move
    // forward.
    await page.clock.install();
    const traces = watchTraces(page);
    await openLanding(page);
    await card(page, `LOGIN_AS_${party.toUpperCase()}_BTN`).click();
    await page.getByLabel(english(field)).fill('9812345678');
    await button(page, english('REQUEST_OTP_BTN')).click();
    await expect(page).toHaveURL('/otp');
    const code = page.getByLabel(english('ENTER_OTP'));
    // An unfinished code is left in the field on purpose: sending a new code has to clear it.
    await code.fill('123');

    const resend = button(page, english('RESEND_LINK'));
    await expect(resend).toHaveCount(0);
    // Jumps two minutes, the whole countdown. The link to resend is absent until then, and using
    // it starts the timer afresh.
    await page.clock.fastForward('02:00');
    await resend.click();
    await expect(page.getByRole('timer')).toHaveText(/02:00|01:5\d/);
    await expect(code).toHaveValue('');

    const newest = await lastCode(sandbox, '9812345678');
    await code.fill(newest);
    // This hits the step after the code has been accepted: the sign-in succeeds and only the
    // loading of modules fails.
    sandbox.fail(MODULES, { errDesc: 'E2:No modules today' });
    await button(page, english('VERIFY_BTN')).click();
    await expect(outcome(page, 'INFO_LOGIN_STATUSTXT')).toBeVisible();
    await button(page, 'OK').last().click();
    // The code is used up by now: only what failed is tried again.
    await expect(banner(page)).toContainText('No modules today');
    await button(page, english('VERIFY_BTN')).click();
    await expect(page).toHaveURL('/dashboard');
    // Comparing the whole list checks the number of sign-ins along with the type: a second one,
    // sent by the repeated press, would make the list too long.
    expect(sandbox.requests(LOGIN).map(({ body }) => body.req.typeId)).toEqual([typeId]);
    // One code for the first request and one for the resend. Pressing verify again must not ask
    // for a third.
    expect(sandbox.requests(OTP)).toHaveLength(2);
    await dismissOverlay(page);
    await expect(page.getByText(`${english('ROLE')}: ${party}`)).toBeVisible();

    await openFromDrawer(page, 'SETTINGS_TITLE');
    // Waiting for an entry that must exist shows that the settings are drawn. Otherwise the
    // absence checked next would also pass on an empty screen.
    await expect(button(page, english('SET_LANGUAGE_TITLE'))).toBeVisible();
    await expect(button(page, english('UPDATE_MPIN_TITLE'))).toHaveCount(0);
    expect(await traces()).not.toMatch(secretsOf(sandbox, newest));
  });
}

test('a forgotten MPIN is replaced', async ({ page, sandbox }) => {
  sandbox.state.freshCodes = true;
  await page.clock.install();
  const traces = watchTraces(page);
  await openLanding(page);
  await card(page, 'LOGIN_KAVO_BTN').click();
  await button(page, english('FORGOT_MPIN_LINK')).click();
  await page.getByLabel(english('FORGOT_MOBILE_NUMBER')).fill('9000000001');
  // Both steps of the reset have a button of this name. The locator finds whichever is on the
  // screen, so it serves for the number and later for the new MPIN.
  const submit = button(page, english('SUBMIT_BTN'));
  await submit.click();

  const answer = page.getByLabel('What is your favourite colour?');
  const temporary = page.getByLabel(english('RECEIVED_MPIN'));
  const mpin = page.getByLabel(english('NEW_MPIN'));
  const confirmation = page.getByLabel(english('CONFIRM_MPIN_FORM'));
  // A wrong answer goes with the right temporary MPIN, so the refusal can only concern the answer.
  // What was typed as the new MPIN must survive it.
  await answer.fill('Green');
  await temporary.fill(await lastCode(sandbox, '9000000001'));
  await mpin.fill('1357');
  await confirmation.fill('1357');
  await submit.click();
  await expect(page.getByText('The security answer is not right.')).toBeVisible();
  await expect(mpin).toHaveValue('1357');

  await page.clock.fastForward('02:00');
  await button(page, english('RESEND_MPIN')).click();
  await expect(page.getByRole('timer')).toBeVisible();
  await expect(temporary).toHaveValue('');
  await answer.fill('Blue');
  // Read again after the resend, since the reset has to go on with the latest temporary MPIN.
  await temporary.fill(await lastCode(sandbox, '9000000001'));
  await mpin.fill('2468');
  // The confirmation has not been typed again since the first try with 1357, so it cannot match
  // 2468 and the button stays disabled.
  await expect(submit).toBeDisabled();
  await confirmation.fill('2468');
  await submit.click();
  await expect(outcome(page, 'INFO_RESET_MPIN_STATUSTXT')).toBeVisible();
  await button(page, 'OK').last().click();
  await expect(page).toHaveURL('/login');
  // One request for each step, in order: the number, the refused answer, the resend and the
  // accepted answer.
  expect(sandbox.requests(MPIN).map(({ body }) => body.req.mode)).toEqual(['FORGOT', 'VERIFY', 'RESEND', 'VERIFY']);

  // The old MPIN must be refused before the new one is tried: this shows that it was replaced and
  // not merely joined by another.
  await signIn(page, '9000000001', '1111');
  await expect(banner(page)).toHaveText('Invalid mobile number or MPIN.');
  await signIn(page, '9000000001', '2468');
  await expect(page).toHaveURL('/dashboard');
  expect(await traces()).not.toMatch(secretsOf(sandbox, '2468', 'Blue'));
});

test.describe('refusals and bad networks', () => {
  // Each test in this group starts on the employee's sign-in screen.
  test.beforeEach(async ({ page }) => {
    await openLanding(page);
    await card(page, 'LOGIN_KAVO_BTN').click();
  });

  test('a refused sign-in says so and signs nobody in', async ({ page, sandbox }) => {
    await signIn(page, '9000000001', '9999');
    await expect(banner(page)).toHaveText('Invalid mobile number or MPIN.');
    await expect(page.locator('mat-snack-bar-container')).toContainText('Invalid mobile number or MPIN.');
    await expect(page.getByLabel(english('MPIN_FORM'))).toHaveValue('9999');

    await signIn(page, '9000000007', '7777');
    await expect(banner(page)).toHaveText("Mobile number in the user profile doesn't match.");
    // Neither of the two refusals above may be followed by a request for modules.
    expect(sandbox.requests(MODULES)).toEqual([]);
  });

  test('two taps send one request, and one left behind changes nothing', async ({ page, sandbox }) => {
    // The abandoned request is given a message of its own. If its late answer were still handled,
    // "Too late" would appear on the screen.
    sandbox.fail(LOGIN, { errDesc: 'E1:Too late' });
    // The answer is held back until `answer()` is called, which leaves time to tap twice and go
    // back while the request is still open.
    const answer = await holdAnswers(page, LOGIN);
    await page.getByLabel(english('KAVO_PHONE_NO_ERR')).fill('9000000001');
    await page.getByLabel(english('MPIN_FORM')).fill('1111');
    const login = button(page, english('LOGIN_TITLE'));
    await tapTwice(login);
    await expect(login).toHaveAttribute('aria-busy', 'true');
    await back(page).click();
    await expect(page).toHaveURL('/landing');
    answer();
    // An absence cannot be waited for: the check for no message would pass at once. The pause
    // gives a late answer time to show itself.
    await page.waitForTimeout(500);
    expect(sandbox.requests(LOGIN)).toHaveLength(1);
    await expect(page.getByText('Too late')).toHaveCount(0);

    await card(page, 'LOGIN_KAVO_BTN').click();
    // The failure was used up by the abandoned request, so this sign-in gets an ordinary answer.
    await signIn(page, '9000000001', '1111');
    await expect(page).toHaveURL('/dashboard');
  });

  test('an employee whose modules fail to load leaves only a greeting behind for the pensioner who signs in next', async ({
    page,
    sandbox,
  }) => {
    sandbox.fail(MODULES, { errDesc: 'E2:No modules today' });
    await signIn(page, '9000000001', '1111');
    await expect(page.getByText('No modules today')).toBeVisible();
    // The failed loading is reported outside the banner that refused sign-ins use.
    await expect(banner(page)).toHaveCount(0);
    await back(page).click();

    await card(page, 'LOGIN_AS_PENSIONER_BTN').click();
    await page.getByLabel(english('PHONE_NO_PENSIONER_FORM')).fill('9812345678');
    await button(page, english('REQUEST_OTP_BTN')).click();
    await page.getByLabel(english('ENTER_OTP')).fill(await lastCode(sandbox, '9812345678'));
    await button(page, english('VERIFY_BTN')).click();
    await button(page, 'OK').last().click();
    await expect(page).toHaveURL('/dashboard');
    // The employee's failed request is in the list too, so the last one is taken. Its empty
    // `app-uid` and `app-rid` show that nothing of the employee's session went into the
    // pensioner's.
    expect(sandbox.requests(MODULES).at(-1)?.headers).toMatchObject({
      'app-uid': '',
      'app-rid': '',
      'app-utype': '20',
    });

    await page.goto('/');
    await card(page, 'LOGIN_KAVO_BTN').click();
    await expect(page.getByText('Anita Ghosh')).toBeVisible();
  });

  test('screens that need a sign-in or a code on its way start the app instead', async ({ page }) => {
    for (const address of ['/otp', '/dashboard']) {
      // Loads each address directly while nobody is signed in and no code has been requested. The
      // address is also passed to the check, so that a failure names it.
      await page.goto(address);
      await expect(page, address).toHaveURL('/landing');
    }
  });
});

test('on an Android phone the temporary MPIN fills itself in, and the back key keeps to what lies on top', async ({
  page,
  sandbox,
}) => {
  await sandbox.device('android');
  await openLanding(page);
  const pressBack = () => page.evaluate(() => window.simulatedPhone.pressBack());
  await card(page, 'LOGIN_KAVO_BTN').click();

  await button(page, english('REGISTER_LINK')).click();
  await expect(page).toHaveURL('/userregister');
  await page.getByLabel(english('KAVO_PHONE_NO_ERR')).fill('9000000006');
  await button(page, english('TERMS_AND_CONDITION_LINK')).click();
  await expect(page.locator('iframe')).toBeVisible();
  // The first press closes only the terms lying on top: the number typed beneath must still be
  // there. The next press leaves the form itself.
  await pressBack();
  await expect(page.locator('iframe')).toHaveCount(0);
  await expect(page.getByLabel(english('KAVO_PHONE_NO_ERR'))).toHaveValue('9000000006');
  await pressBack();

  await button(page, english('FORGOT_MPIN_LINK')).click();
  await page.getByLabel(english('FORGOT_MOBILE_NUMBER')).fill('9000000001');
  await button(page, english('SUBMIT_BTN')).click();
  await page.getByLabel('What is your favourite colour?').fill('Blue');
  await page.getByLabel(english('NEW_MPIN')).fill('2468');
  await page.getByLabel(english('CONFIRM_MPIN_FORM')).fill('2468');
  const submit = button(page, english('SUBMIT_BTN'));
  // The test never fills in the temporary MPIN, so the button can only become enabled once the
  // field has filled itself.
  await expect(submit).toBeEnabled();
  await expect(page.getByLabel(english('RECEIVED_MPIN'))).toHaveValue(await lastCode(sandbox, '9000000001'));
  // Only the request for the number has gone out so far: a field that fills itself must not submit
  // the form.
  expect(sandbox.requests(MPIN)).toHaveLength(1);
  await submit.click();
  await expect(outcome(page, 'INFO_RESET_MPIN_STATUSTXT')).toBeVisible();
  // The back key dismisses the message and leads to the sign-in, just as its OK button does.
  await pressBack();
  await expect(page).toHaveURL('/login');
});
