/*
 * Takes payments through their whole course: a prepared link or an entry by hand, the review, the
 * choice of mode and bank, the registration, the bank and the result. The steps depend on each
 * other, as a payment has its numbers only after registration and can go to the bank only after
 * those are dismissed. In a browser the page itself goes to the bank; the phone's build opens a
 * window and asks the server for the outcome. What was sent is checked in the sandbox's registered
 * payments, beside what the screen says.
 */
import { createHash } from 'node:crypto';
import { Page } from '@playwright/test';
import { ReplaySubject, firstValueFrom } from 'rxjs';
import { beginAsMember, button, choose, confirm, dismissNumbers, leaveBy } from './payment-steps';
import { expect, test, TestSandbox } from './sandbox';
import { openSignedIn } from './signed-in';

const JSON_PATH = '/PAVEX/v2/svc/api/json';
/**
 * These paths serve two ends: making a call fail, and counting how often it was sent.
 */
const REGISTRATION = `${JSON_PATH}/rt/p/gtw.grn.gen`;
const HAND_OFF = `${JSON_PATH}/rt/p/gtw.pavex.to.bank`;
const POLL = `${JSON_PATH}/gtw.pavex.pollrespmkavo`;
const digest = (text: string) => createHash('sha256').update(text).digest('hex');
/**
 * The link carries the digest of its uuid as proof. A test passes another data1 to make a link
 * whose two parts don't belong together.
 */
const external = (uuid: string, data1 = digest(uuid)) => `/#/p2-payment/external?uuid=${uuid}&data1=${data1}`;

/** From the prepared payment to its numbers. */
async function register(page: Page, choice?: Parameters<typeof confirm>[1]) {
  await page.goto(external('stamps-100'));
  await confirm(page, choice);
}

/** They greet whoever opens the phone's build. */
async function passNews(page: Page) {
  await page.goto('/pavex');
  await button(page, 'Continue To PAVEX 2.0').click();
  // Waits until the greeting is gone, so that a dialog looked for later is the payment's own.
  await expect(page.getByRole('dialog')).toHaveCount(0);
}

/**
 * A single look without retries. Callers wait for a visible sign first, or they would read the
 * keys too early.
 */
const localKeys = (page: Page) => page.evaluate(() => Object.keys(localStorage));
/**
 * Counts requests, not payments: a registration that was answered with an error counts as well, so
 * a hidden second attempt would show.
 */
const registrations = (sandbox: TestSandbox) => sandbox.requests(REGISTRATION).length;

test.beforeEach(({ sandbox }) => sandbox.settings({ isMobileApp: false }));
test.afterEach(({ sandbox }) => expect(sandbox.state.portals.faults).toEqual([]));

test('a prepared payment goes to the bank, comes back with its result, and on to the department', async ({
  page,
  sandbox,
}) => {
  await openSignedIn(page, sandbox);
  await register(page);
  await expect(page.getByRole('dialog')).toContainText('1970000011');
  await dismissNumbers(page);
  // The helper double-clicks NEXT, and still one registration may go out; a second would be a
  // second payment.
  expect(registrations(sandbox)).toBe(1);
  expect(await localKeys(page)).not.toContain('s_data');

  await button(page, 'PAY NOW').click();
  await page.getByRole('button', { name: 'paid', exact: true }).click();
  await expect(page.getByText('Payment successful!')).toBeVisible();
  await expect(page.getByText('Payment ID: 7000001')).toBeVisible();
  await expect(page.getByText('Rupees One Thousand Two Hundred And Fifty only')).toBeVisible();
  // An array given to toMatchObject must have the same length, so this also says that there is
  // exactly one payment.
  expect(sandbox.state.portals.payments.registered).toMatchObject([{ verdict: 'Y', status: 'S' }]);
  expect(await localKeys(page)).not.toContain('s_data');
  await expect(button(page, 'Logout')).toBeVisible();

  // Awaited from before the click, so that a quick download isn't missed. It is also finished
  // before the test waits for the department's page, to which the result goes on by itself.
  const download = page.waitForEvent('download');
  await button(page, 'Download Challan').click();
  expect((await download).suggestedFilename()).toBe('challan-1970000011.pdf');
  await page.waitForURL('**/sandbox/department');
  await expect(page.getByText('7000001')).toBeVisible();
});

// The bank's answer decides the text, and the verdict is what the sandbox has noted about that
// answer. A tampered answer ends in N although the payment itself is shown as successful; the
// refused and pending ones are genuine and end in Y.
for (const [outcome, text, verdict] of [
  ['refused', 'Payment failed.', 'Y'],
  ['pending', 'Payment pending.', 'Y'],
  ['tampered', 'Payment successful!', 'N'],
] as const) {
  test(`from a bank whose answer is ${outcome} the payer comes back to the truth`, async ({ page, sandbox }) => {
    sandbox.state.portals.payments.outcome = outcome;
    await register(page);
    await dismissNumbers(page);
    await button(page, 'PAY NOW').click();
    await expect(page.getByText(text)).toBeVisible();
    expect(sandbox.state.portals.payments.registered).toMatchObject([{ verdict }]);
  });
}

test('where the servers do not say what has become of the money, the payer reads where to look', async ({
  page,
  sandbox,
}) => {
  sandbox.state.portals.payments.outcome = 'paid';
  // The server answers here, but with an error in the body instead of a failed status. The payer
  // must still see the payment ID, since the bank may have taken the money.
  sandbox.fail(`${JSON_PATH}/rt/p/gtw.pavex.finalresponse`, { errDesc: 'E1:The service is busy.' });
  await register(page);
  await dismissNumbers(page);
  await button(page, 'PAY NOW').click();
  await expect(page.getByText('Payment ID: 7000001')).toBeVisible();
  await expect(page.getByText('Your payment may have been made.')).toBeVisible();
});

test('who comes back from the bank by another way finds an empty road, and is still signed in', async ({
  page,
  sandbox,
}) => {
  sandbox.state.portals.payments.outcome = 'silent';
  await openSignedIn(page, sandbox);
  await register(page);
  await dismissNumbers(page);
  await button(page, 'PAY NOW').click();
  await expect(page.getByText('Please wait.')).toBeVisible();
  // Opens the start of a payment directly instead of the result. The session must come back by
  // this way too, and s_data must be gone afterwards.
  await page.goto('/p2-payment');
  await expect(button(page, 'Logout')).toBeVisible();
  await button(page, 'ACCEPT').click();
  await expect(page.getByText('Pay For')).toBeVisible();
  expect(await localKeys(page)).not.toContain('s_data');
});

test('banks of a mode that was given up never show', async ({ page, sandbox }) => {
  await page.goto(external('stamps-100'));
  await page.getByLabel('Verified and checked').check();
  await leaveBy(page, 'NEXT');
  // Set after the review, so it meets the request for banks that choosing a mode sends.
  sandbox.fail(`${JSON_PATH}/pvx.payment.bank`, { delay: 2500 });
  await choose(page, 'Payment Mode', 'Online Payment');
  await choose(page, 'Payment Mode', 'Payment at the Counter');
  // Outlasts the delay of 2500 ms, so an answer for the first mode has had its time to arrive and
  // spoil the list. The list is opened after that and must hold the counter alone.
  await page.waitForTimeout(3000);
  await page.getByRole('combobox', { name: 'Bank' }).click();
  await expect(page.getByRole('option')).toHaveText(['Treasury Counter']);
  await page.keyboard.press('Escape');
});

test('over the counter the challan is there at once', async ({ page }) => {
  await register(page, { mode: 'Payment at the Counter', bank: 'Treasury Counter' });
  await expect(page.getByText('Payment pending.')).toBeVisible();
  await page.getByRole('dialog').getByRole('button', { name: 'OK' }).click();
  await page.getByRole('link', { name: 'REPORT ISSUE' }).click();
  await expect(page).toHaveURL(/\/p2-contact\/0$/);
  // The way to the contact page and back must not cost the payer his result: the challan is opened
  // from it afterwards.
  await button(page, 'BACK').click();
  await button(page, 'View Challan Details').click();
  await expect(page.getByRole('dialog')).toContainText('Registration of Deeds');
});

test('a changed link pays nothing and leads home', async ({ page }) => {
  // The uuid says stamps-100 and the digest belongs to stamps-101, so the two don't match and no
  // payment is offered.
  await page.goto(external('stamps-100', digest('stamps-101')));
  await button(page, 'OK').click();
  await expect(page).toHaveURL(/\/pavex$/);
});

for (const [what, path, message] of [
  ['registration', REGISTRATION, 'Failure to generate payment ID.'],
  ['way to the bank', HAND_OFF, 'Error processing payment'],
] as const) {
  test(`a lost ${what} is told once, and leads home`, async ({ page, sandbox }) => {
    sandbox.fail(path, { status: 500 });
    await register(page);
    await expect(page.getByText(message)).toBeVisible();
    await button(page, 'GO HOME').click();
    await expect(page).toHaveURL(/\/pavex$/);
    await expect(page.getByRole('dialog')).toHaveCount(0);
    // One request in both cases: a failed registration is not sent again, and a failed way to the
    // bank doesn't register the payment anew.
    expect(registrations(sandbox)).toBe(1);
  });
}

test('who reloads, or comes back from the bank, begins anew and is still signed in', async ({ page, sandbox }) => {
  await openSignedIn(page, sandbox);
  await register(page);
  await dismissNumbers(page);
  // The numbers are lost with the page, but the address still holds the prepared payment, so the
  // review can be confirmed once more.
  await page.reload();
  await confirm(page);
  await dismissNumbers(page);
  await button(page, 'PAY NOW').click();
  await expect(button(page, 'paid')).toBeVisible();
  await page.goBack();
  // Back from the bank the payer stands at the review again and has to tick it anew; the numbers
  // registered before are not taken up.
  await expect(page.getByLabel('Verified and checked')).not.toBeChecked();
  await expect(button(page, 'Logout')).toBeVisible();
  expect(await localKeys(page)).not.toContain('s_data');

  // Another payment's link, opened in the same tab.
  await page.goto(external('fees-7'));
  await expect(page.getByText('7. Excise')).toBeVisible();
});

test('a past payment is made again with other amounts, and nothing else', async ({ page, sandbox }) => {
  await openSignedIn(page, sandbox);
  await page.goto('/p2-payment/repay?paymentId=6900001');
  await button(page, 'OK').click();
  const amount = page.getByLabel('Amount', { exact: true }).first();
  // An empty field is told in two places and blocks NEXT. The next value, 100001, is answered by a
  // dialog instead.
  await amount.fill('');
  await expect(page.getByText('Some amount fields are empty')).toBeVisible();
  await expect(page.getByText('Please enter an amount of at least ₹1.')).toBeVisible();
  await expect(button(page, 'NEXT')).toBeDisabled();
  await amount.fill('100001');
  await page.getByRole('dialog').getByRole('button', { name: 'OK' }).click();
  await amount.fill('300');
  // The total is 400 although 300 was typed: the other amounts of the past payment still add 100.
  await expect(page.getByText('Rupees Four Hundred only').first()).toBeVisible();
  await leaveBy(page, 'NEXT');
  await page.getByLabel('Verified and checked').check();
  await leaveBy(page, 'NEXT');
  await choose(page, 'Payment Mode', 'Online Payment');
  await choose(page, 'Bank', 'সমবায় ব্যাঙ্ক');
  await button(page, 'NEXT').click();
  await dismissNumbers(page);
  await button(page, 'CANCEL').click();
  await button(page, 'YES, CANCEL TRANSACTION').click();
  await expect(page).toHaveURL(/\/pavex$/);
  // Cancelling comes after the numbers were given out, so the payment stays registered, with the
  // new total and marked as a repetition.
  expect(sandbox.state.portals.payments.registered).toMatchObject([{ payment: { totalAmount: 400, repay: 'Y' } }]);
});

test('a requisition of stamps goes to its own page', async ({ page }) => {
  // %26 is an encoded ampersand. Were it decoded too early, the parameter would end after 'a' and
  // the requisition would be lost.
  await page.goto('/#/p2-payment/stamp?requestId=a%26b');
  await expect(page.getByText('{"requestID":"a&b"}')).toBeVisible();
});

test("the phone's build in a browser sends the payer to a window of its own, and closes it with the answer", async ({
  page,
  sandbox,
}) => {
  await sandbox.settings({ isMobileApp: true });
  await passNews(page);
  await register(page);
  await dismissNumbers(page);
  // The window opens during the click, so the wait for it has to be in place before.
  const opened = page.waitForEvent('popup');
  await button(page, 'PAY NOW').click();
  const bank = await opened;
  await bank.getByRole('button', { name: 'paid', exact: true }).click();
  await expect(page.getByText('Payment successful!')).toBeVisible();
  // This check isn't retried. It comes after the result is visible, by which time the app has
  // closed the window.
  expect(bank.isClosed()).toBe(true);
});

test.describe('on a phone', () => {
  // Runs after the outer hook, so the phone's setting replaces the browser's one. Both must be set
  // before a test opens its first page.
  test.beforeEach(async ({ sandbox }) => {
    await sandbox.device('android');
    await sandbox.settings({ isMobileApp: true });
  });

  test('the app asks until the bank has answered, through a lost network', async ({ page, sandbox }) => {
    // Two questions in a row fail with 502 before the server answers; the app must go on asking
    // instead of ending the payment.
    sandbox.fail(POLL, { status: 502, times: 2 });
    await passNews(page);
    await register(page);
    await dismissNumbers(page);
    await button(page, 'PAY NOW').dblclick();
    // A frame locator accepts a single match, so a second window opened by the double click would
    // make the next line fail.
    const bank = page.frameLocator('iframe');
    await bank.getByRole('button', { name: 'paid', exact: true }).click();
    await expect(page.getByText('Payment successful!')).toBeVisible();
    await expect(page.locator('iframe')).toHaveCount(0);
    // The questions asked so far are counted after the result is there. Six more seconds must add
    // none, or the app would go on asking for a payment that is settled.
    const asked = sandbox.requests(POLL).length;
    await page.waitForTimeout(6000);
    expect(sandbox.requests(POLL)).toHaveLength(asked);
  });

  test('after five minutes of refusals the payment may have been made', async ({ page, sandbox }) => {
    // Installed before the first page loads, so that the app's timers run on the test's clock and
    // five minutes pass at once.
    await page.clock.install();
    await passNews(page);
    await register(page);
    await dismissNumbers(page);
    sandbox.fail(POLL, { errDesc: 'E1:The service is busy.', times: Infinity });
    await button(page, 'PAY NOW').click();
    // Lets timers due after PAY NOW fire, as the clock is driven by hand here. Without this the
    // window might not be open for the next click.
    await page.clock.runFor(2000);
    await button(page.frameLocator('iframe'), 'paid').click();
    // 310,000 ms are five minutes and ten seconds, a little past the limit. The refusals have no
    // end, so time alone can stop the questions.
    await page.clock.runFor(310_000);
    await expect(page.getByText('Payment ID: 7000001')).toBeVisible();
    await expect(page.getByText('Your payment may have been made.')).toBeVisible();
    await expect(page.locator('iframe')).toHaveCount(0);
  });

  test('a refused or closed window opens again for the same payment, and the back key closes it first', async ({
    page,
    sandbox,
  }) => {
    await passNews(page);
    await register(page);
    await dismissNumbers(page);
    // Makes the simulated phone refuse to open a window. It is changed in the running page, so it
    // has to be undone in the same page before the next try.
    await page.evaluate(() => (window.simulatedPhone.opensNothing = true));
    await button(page, 'PAY NOW').click();
    await expect(page.getByText("The bank's page could not be opened.")).toBeVisible();
    await button(page, 'OK').click();
    await page.evaluate(() => (window.simulatedPhone.opensNothing = false));
    const bank = page.frameLocator('iframe').getByText('Payment 7000001');
    // Both ways of closing are tried in turn, and the second round also shows that PAY NOW still
    // works after the first.
    for (const close of ['Close window', 'Back key']) {
      await button(page, 'PAY NOW').click();
      await expect(bank).toBeVisible();
      await button(page, close).click();
      await expect(page.locator('iframe')).toHaveCount(0);
    }
    // Nothing is pressed after this. The failure reaches the screen because the app goes on asking
    // after its window was closed.
    sandbox.state.portals.payments.registered[0]!.status = 'F';
    await expect(page.getByText('Payment failed.')).toBeVisible();
    expect(registrations(sandbox)).toBe(1);
  });
});

test.describe('a payment that is entered here', () => {
  const field = (page: Page, name: string) => page.getByLabel(name, { exact: true });

  async function proveNumber(page: Page, sandbox: TestSandbox, number = '9000000077') {
    await page.goto('/p2-payment');
    await field(page, 'Mobile Number').fill(`+91 ${number}`);
    await button(page, 'GENERATE OTP').click();
    await expect(page.getByRole('textbox', { name: 'OTP' })).toBeFocused();
    // The code is read after the OTP field has the focus, as it exists only once it has been asked
    // for. It is kept under the bare number although the number was typed with +91, so the prefix
    // must have been dropped on the way.
    await page.getByRole('textbox', { name: 'OTP' }).fill(sandbox.state.codes[number]!.code);
    await button(page, 'SUBMIT').click();
  }

  async function fillDepositor(page: Page) {
    await page.getByPlaceholder('Enter Depositor Name.').fill('Asha Sen');
    await page.getByPlaceholder('10, Downing Street').fill('5 Park Street');
    // Typed key by key so that the list of states narrows as it does for a person; the state is
    // then taken from the list, not from the text.
    await field(page, 'State').pressSequentially('norv');
    await page.getByRole('option', { name: 'Norvale', exact: true }).click();
    await field(page, 'Pincode').fill('700001');
    // Leaving the field hands over its value before NEXT is pressed.
    await field(page, 'Pincode').blur();
    await button(page, 'NEXT').click();
    await button(page, 'CONFIRM').click();
  }

  async function chooseService(page: Page, department: string, service: string) {
    await choose(page, 'Organization Name', department);
    await choose(page, 'Service', service);
  }

  async function fillAmount(page: Page, amount: string) {
    await choose(page, 'Sub-Service', 'Urgent Fee');
    await choose(page, 'HoA Description', 'Other receipts');
    await field(page, 'Amount(₹)').fill(amount);
  }

  test('a guest proves his number and pays for services of two departments at once', async ({ page, sandbox }) => {
    await proveNumber(page, sandbox);
    await button(page, 'PAY WITHOUT REGISTRATION').click();
    await button(page, 'ACCEPT').click();
    await fillDepositor(page);

    await chooseService(page, 'Registration of Deeds', 'Search of Records');
    await choose(page, 'User Type', 'Individual');
    await field(page, 'Deed Number').fill('D 17');
    await field(page, 'Deed Number').blur();
    await button(page, 'PROCEED').click();
    await field(page, 'Name on the Challan').fill('Asha Sen');
    await field(page, 'Name on the Challan').blur();
    await leaveBy(page, 'NEXT');
    // Typed with sign, comma and decimals, and registered as 1250. With the 50 of the second
    // service the total becomes 1300, as the words further down say.
    await fillAmount(page, '₹ 1,250.00');
    await leaveBy(page, 'Add another service');

    // The same again is refused; another department's takes its place.
    await chooseService(page, 'Registration of Deeds', 'Search of Records');
    await expect(page.getByText('Duplicate payment')).toBeVisible();
    await page.getByRole('dialog').getByRole('button', { name: 'OK' }).click();
    // Choosing another department in the same form is enough to get past the refusal. The first
    // payment is left untouched.
    await choose(page, 'Organization Name', 'Land Revenue');
    await choose(page, 'Service', 'Land Tax');
    await expect(page.getByText('করের বছর').first()).toBeVisible();
    await button(page, 'PROCEED').click();
    await field(page, 'Financial Year').fill('2026-2027');
    await field(page, 'Financial Year').blur();
    await leaveBy(page, 'NEXT');
    await fillAmount(page, '50');
    await expect(page.getByText('Rupees One Thousand Three Hundred only').first()).toBeVisible();
    await leaveBy(page, 'NEXT');

    await page.getByLabel('Verified and checked').check();
    await leaveBy(page, 'NEXT');
    await choose(page, 'Payment Mode', 'Online Payment');
    await choose(page, 'Pay Via', 'Payment Gateway');
    await choose(page, 'Payment Gateway', 'Norvale Pay');
    await button(page, 'NEXT').dblclick();
    await expect(page.getByRole('dialog')).toContainText('1970000012');
    await dismissNumbers(page);
    await button(page, 'PAY NOW').click();
    await page.getByRole('button', { name: 'paid', exact: true }).click();
    await expect(page.getByText('Payment successful!')).toBeVisible();

    const paid = sandbox.state.portals.payments.registered[0]!.payment.paymentDtls;
    // The order is that of entry. The deed number travels as cRemarks, and the second service gets
    // the user type Citizen although none was chosen for it.
    expect(paid).toEqual([
      expect.objectContaining({ deptCode: '031', cRemarks: 'D 17', cNameOfPayer: 'Asha Sen', amt1: 1250 }),
      expect.objectContaining({ deptCode: '052', cFinYear: '2026-2027', dUserType: 'Citizen', totalAmount: '50' }),
    ]);
    // The deed number belongs to the first service alone and must not be carried over into the
    // second.
    expect(paid[1]).not.toHaveProperty('cRemarks');
    expect(registrations(sandbox)).toBe(1);
  });

  test('who is signed in pays for himself, for what his department has let him', async ({ page, sandbox }) => {
    await beginAsMember(page, sandbox);

    // Chooses department and service each time, because a refused login empties those choices, as
    // the check after the wrong password shows.
    const logIn = async (password: string) => {
      await chooseService(page, 'Registration of Deeds', 'Sealed Deeds');
      await field(page, 'Login ID').fill('D1001');
      await field(page, 'Password').fill(password);
      await button(page, 'LOGIN').click();
    };
    await logIn('Wrong');
    await expect(page.getByText('Unable to validate department credentials')).toBeVisible();
    await page.getByRole('dialog').getByRole('button', { name: 'OK' }).click();
    await expect(page.getByRole('combobox', { name: 'Organization Name' })).toHaveValue('');
    await logIn('Welcome1');
    await choose(page, 'User Type', 'Firm');
    await button(page, 'PROCEED').click();
    await button(page, 'Name on the Challan: Populate existing data from your profile').click();
    await leaveBy(page, 'NEXT');
    await expect(page.getByText('Order Total')).toBeVisible();
    // The amount is still empty here, but the page must not complain before the payer has had a
    // chance to fill it.
    await expect(page.getByText('There are some errors on this page.')).toHaveCount(0);

    // Another service is begun and given up: the first one stays as it was.
    await fillAmount(page, '99.5');
    await leaveBy(page, 'Add another service');
    await chooseService(page, 'Excise', 'Fine');
    await choose(page, 'User Type', 'Firm');
    await button(page, 'PROCEED').click();
    await expect(page.getByText('No fine is due.')).toBeVisible();
    await page.getByRole('dialog').getByRole('button', { name: 'OK' }).click();
    // Takes back the second service alone. The first must return with its 99.5 as it was typed.
    await button(page, 'CANCEL CURRENT PAYMENT').click();
    await leaveBy(page, 'NEXT');
    await expect(field(page, 'Amount(₹)')).toHaveValue('99.5');
    await leaveBy(page, 'NEXT');
    // 99.5 is allowed but the half rupee isn't counted, and the payer is told so. The text can
    // stand in the page more than once, so the visible one is picked.
    await expect(page.getByText('Only whole rupees are counted').filter({ visible: true })).toBeVisible();
    await leaveBy(page, 'Edit 1. Registration of Deeds → Sealed Deeds');
    await leaveBy(page, 'NEXT');
    // Zero is refused and blocks NEXT, unlike a fraction. The 100 that follows is what gets
    // registered.
    await field(page, 'Amount(₹)').fill('0');
    await expect(page.getByText('There are some errors on this page.')).toBeVisible();
    await expect(button(page, 'NEXT')).toBeDisabled();
    await field(page, 'Amount(₹)').fill('100');
    await leaveBy(page, 'NEXT');

    await page.getByLabel('Verified and checked').check();
    await leaveBy(page, 'NEXT');
    await choose(page, 'Payment Mode', 'Payment at the Counter');
    await choose(page, 'Bank', 'Treasury Counter');
    await button(page, 'NEXT').click();
    await expect(page.getByText('Payment pending.')).toBeVisible();
    expect(sandbox.state.portals.payments.registered[0]!.payment.paymentDtls).toMatchObject([
      { paidFor: 'S', serviceCode: '14', cNameOfPayer: 'রমা দাস', totalAmount: '100' },
    ]);
    // The look at the screen must not meet a message that is fading.
    await expect(page.locator('mat-snack-bar-container')).toHaveCount(0);
  });

  test('what a guest has typed stays when the states come late', async ({ page, sandbox }) => {
    // Replays its value to whoever subscribes later: if the states are asked for only after the
    // typing, the request still goes through instead of waiting without end.
    const typed = new ReplaySubject<void>();
    await page.route('**/pvx.state', async (route) => {
      await firstValueFrom(typed);
      await route.continue();
    });
    await proveNumber(page, sandbox);
    await button(page, 'PAY WITHOUT REGISTRATION').click();
    await button(page, 'ACCEPT').click();
    await field(page, 'Depositor Name').fill('Asha Sen');
    typed.next();
    // The states can be chosen only after they have arrived, so the name is checked when their
    // arrival could have overwritten it.
    await choose(page, 'State', 'Norvale');
    await expect(field(page, 'Depositor Name')).toHaveValue('Asha Sen');
  });

  test('a list that nobody can pay without leads home, and asks for no number there', async ({ page, sandbox }) => {
    // The delay lets the field for the number appear first, so the failure meets a screen that is
    // already in use. Leaving must also drop whatever that screen would still ask.
    sandbox.fail(`${JSON_PATH}/pvx.organization.list`, { status: 500, delay: 2500 });
    await page.goto('/p2-payment');
    await expect(field(page, 'Mobile Number')).toBeVisible();
    await page.getByRole('dialog').getByRole('button', { name: 'OK' }).click();
    await expect(page).toHaveURL(/\/pavex$/);
    await expect(page.getByRole('dialog')).toHaveCount(0);
  });

  test('several payments are edited in turn, and one that is taken back leaves nothing', async ({ page, sandbox }) => {
    const proceed = async () => {
      await choose(page, 'User Type', 'Individual');
      await button(page, 'PROCEED').click();
      await leaveBy(page, 'NEXT');
    };
    await beginAsMember(page, sandbox);

    await chooseService(page, 'Transport', 'Road Tax');
    await proceed();
    await fillAmount(page, '100');
    await leaveBy(page, 'Add another service');
    await chooseService(page, 'Public Libraries', 'Membership');
    await proceed();
    // The membership brings its own fixed amount of 150, so with the 100 of the road tax the total
    // is 250 without anything typed.
    await expect(page.getByText('Rupees Two Hundred And Fifty only').first()).toBeVisible();

    await leaveBy(page, 'Payment 1');
    await leaveBy(page, 'NEXT');
    // Emptied first, then typed key by key, so the field passes through unfinished amounts such as
    // '120.' and must not lose or reshape what has been typed.
    await field(page, 'Amount(₹)').fill('');
    await field(page, 'Amount(₹)').pressSequentially('120.75');
    await leaveBy(page, 'Add another service');
    await chooseService(page, 'Norvale Municipality', 'Property Tax');
    await proceed();
    await choose(page, 'Sub-Service', 'Ordinary Fee');
    await field(page, 'Amount(₹)').fill('5000');
    // The third service is given up from the step before its amount, with 5000 already entered.
    // That sum must not remain in the total.
    await leaveBy(page, 'BACK');
    await button(page, 'CANCEL CURRENT PAYMENT').click();
    await leaveBy(page, 'NEXT');
    await leaveBy(page, 'NEXT');

    // The road tax counts as 120, since the 75 paise are dropped, and the membership adds 150:
    // together 270.
    await expect(page.getByText('Rupees Two Hundred And Seventy only').filter({ visible: true })).toBeVisible();
    await page.getByLabel('Verified and checked').check();
    await leaveBy(page, 'NEXT');
    await choose(page, 'Payment Mode', 'Online Payment');
    await choose(page, 'Pay Via', 'Payment Gateway');
    await choose(page, 'Payment Gateway', 'Norvale Pay');
    await button(page, 'NEXT').click();
    await dismissNumbers(page);
    // The bank now answers by itself, so no button is pressed on its page. The double click below
    // must still lead to a single result.
    sandbox.state.portals.payments.outcome = 'paid';
    await button(page, 'PAY NOW').dblclick();
    await expect(page.getByText('Payment successful!')).toBeVisible();
    const [paid] = sandbox.state.portals.payments.registered;
    // The typed 120.75 is kept in amt1 while totalAmount has the whole rupees. Two entries are
    // expected, in the order of entry: nothing of the municipality's service is sent.
    expect(paid?.payment).toMatchObject({
      userId: '501',
      totalAmount: '270',
      paymentDtls: [
        { deptCode: '088', amt1: 120.75, totalAmount: '120', dAddress2: 'Norvale, 700001' },
        { deptCode: '073', amt1: '150', totalAmount: '150' },
      ],
    });
  });
});
