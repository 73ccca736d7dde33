/*
 * Runs the app in a page that poses as an Android phone and checks what the back key,
 * notifications, a missing network and an outdated app version lead to. A test picks the device
 * through the sandbox before it loads the app, then acts on the visible page or on the simulated
 * phone kept on `window`. What the phone recorded and which requests the sandbox saw serve as
 * evidence. Unlike the expectations on the page, a look at the phone does not wait, so some looks
 * are polled.
 */
import { Page } from '@playwright/test';
import type { SimulatedPhone } from '../sandbox/device/bridge';
import { openForm as openApplication } from './applications';
import { textsOf } from './employee';
import { button, fillIn, openForm } from './forms';
import { expect, test } from './sandbox';
import { signInAt } from './signed-in';

const CONFIGURATION = '/mobile/app/ws/lov/r/p/appSplash';
const INBOX_TYPES = '/mobile/app/ws/lov/r/p/inboxType';

/**
 * The source text of `look` is pasted into the page and called there, so it can't use variables of
 * the test, only its argument, page globals and literals, as in `it.tapNotification(7)`. The
 * result has to survive serialization on its way back.
 */
function phone<T>(page: Page, look: (phone: SimulatedPhone) => T): Promise<T> {
  return page.evaluate(`(${look})(window.simulatedPhone)`) as Promise<T>;
}

async function chooseBengali(page: Page): Promise<void> {
  await page.getByText('Bengali', { exact: true }).click();
  await page.getByRole('alertdialog', { name: 'Confirm' }).getByRole('button', { name: 'OK' }).click();
  await expect(page).toHaveURL(/landing/);
}

test('an Android phone brings its own dialogs, slides, back key and settings', async ({ page, sandbox }) => {
  await sandbox.device('android');
  await page.goto('/');
  await chooseBengali(page);

  const [request] = sandbox.requests(CONFIGURATION);
  expect(request?.headers).toMatchObject({ 'app-version': 'android|1.3.6' });
  expect(request?.headers).not.toHaveProperty('lang');
  expect(request?.url).toMatch(/\/android\/simulated-phone\/\d+$/);

  // What the phone shows of an earlier run stays while the page goes.
  await page.evaluate(() => {
    const ask = (service: string, action: string, ...args: unknown[]) =>
      window.nativeBridge!.exec(service, action, args, console.log, console.error);
    const data = { filePath: 'content://media/leave.pdf', type: 'application/pdf' };
    ask('Spinner', 'show', null, 'Loading Modules...');
    // The id 7 is the one tapped after the reload. By then the memory of this script is gone, so
    // the file can be opened only from what the phone kept.
    ask('Notifications', 'show', { id: 7, title: 'File download', text: 'leave.pdf downloaded.', icon: '', data });
  });
  await page.reload();
  await expect(page).toHaveURL(/landing/);
  await phone(page, (it) => it.tapNotification(7));
  await expect.poll(() => phone(page, (it) => it.openedFiles.length)).toBe(1);
  await expect(page.getByText('পেনশনভোগী হিসেবে লগইন')).toBeVisible();
  // Empties the record in place, so that the later comparison sees just two moves: to the
  // pensioner page ('left') and back ('right').
  await phone(page, (it) => (it.slides.length = 0));

  await page.getByText('পেনশনভোগী হিসেবে লগইন').click();
  await expect(page).toHaveURL(/pensioner/);
  await phone(page, (it) => it.pressBack());
  await expect(page).toHaveURL(/landing/);
  expect(await phone(page, (it) => it.slides.map(({ direction }) => direction))).toEqual(['left', 'right']);

  // On the landing page one press only brings up a notice; the second leaves the app. Waiting for
  // the notice makes sure that the first press was handled before `exited` is read as false.
  await phone(page, (it) => it.pressBack());
  await expect(page.getByRole('status')).toBeVisible();
  expect(await phone(page, (it) => it.exited)).toBe(false);
  await phone(page, (it) => it.pressBack());
  expect(await phone(page, (it) => it.exited)).toBe(true);
});

test('the back key closes a calendar or a list, and leaves the entries below', async ({ page, sandbox }) => {
  await sandbox.device('android');
  await openForm(page, sandbox, 'pvx.complaint.register', true);
  await fillIn(page, { Subject: 'No receipt' });
  // Locators look up their element at each use, so both can be built before their overlay exists.
  // `Subject` was filled beforehand to show that closing an overlay neither leaves nor resets the
  // form.
  for (const [field, picker] of [
    ['Happened from', page.locator('mat-datepicker-content')],
    ['Department', page.getByRole('listbox')],
  ] as const) {
    await page.getByLabel(field).first().click();
    await expect(picker).toBeVisible();
    // A calendar that is still opening stays.
    await picker.evaluate((opening) => Promise.all(opening.getAnimations().map(({ finished }) => finished)));
    await phone(page, (it) => it.pressBack());
    await expect(picker).toHaveCount(0);
    await expect(page.getByLabel('Subject')).toHaveValue('No receipt');
  }
});

test("the back key closes an employee's list first, and only then asks about leaving", async ({ page, sandbox }) => {
  await sandbox.device('android');
  await signInAt(page, sandbox, 'ANITA01', 'ULVO');
  await openApplication(page, 'Apply for Station Leave');
  await expect(page.getByRole('main').getByText('Anita Ghosh')).toBeVisible();
  await page.getByRole('combobox').first().click();
  await expect(page.getByRole('listbox')).toBeVisible();
  await phone(page, (it) => it.pressBack());
  await expect(page.getByRole('listbox')).toHaveCount(0);
  // The first press must be used up by the list. Only the second may raise the question, and
  // clicking its button proves that it came.
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
  await phone(page, (it) => it.pressBack());
  await button(page.getByRole('alertdialog'), textsOf('eng')('DIALOG.STAY_STATUS')).click();
});

test('a start without network is offered again until it succeeds', async ({ page, sandbox }) => {
  await sandbox.device('android');
  // Runs anew at each page load, ahead of the page's own scripts. The assignment waits for
  // DOMContentLoaded because it needs `simulatedPhone` to be there.
  await page.addInitScript(() =>
    addEventListener('DOMContentLoaded', () => (window.simulatedPhone.connection = 'none')),
  );
  sandbox.fail(CONFIGURATION, { status: 503, times: 3, delay: 500 });
  await page.goto('/');

  const box = page.getByRole('alertdialog');
  await page.waitForRequest('**' + CONFIGURATION + '/**');
  await box.getByRole('button', { name: 'OK' }).click();
  await expect(box).toHaveCount(0);
  await expect(box.getByRole('button', { name: 'RETRY' })).toBeVisible();
  // Closed by the back key, the question would be answered with EXIT.
  await phone(page, (it) => it.pressBack());

  // The browser itself never lost its network, so the event is raised by hand. The RETRY question
  // must still be open afterwards.
  await page.evaluate(() => dispatchEvent(new Event('online')));
  await expect(page.getByRole('status').filter({ hasText: 'You are connected with internet' })).toBeVisible();
  await box.getByRole('button', { name: 'RETRY' }).click();
  await expect(page).toHaveURL(/language/);
});

const STORE = { store: 'market://details?id=app.zukavo', exited: false };

// Either request may report the outdated version. `button` is the label here and hides the
// imported helper of that name, so the buttons below are found by role. In the Exit row `store:
// undefined` demands that no store was opened.
for (const { button, said, outcome, left } of [
  { button: 'Update', said: CONFIGURATION, outcome: STORE, left: '/language' },
  { button: 'Update', said: INBOX_TYPES, outcome: STORE, left: '/language' },
  { button: 'Exit', said: CONFIGURATION, outcome: { store: undefined, exited: true }, left: '/splash' },
]) {
  test(`an app that is too old for ${said}: ${button}`, async ({ page, sandbox }) => {
    await sandbox.device('android');
    sandbox.fail(said, { errCode: 504, errDesc: 'E504:A newer version is needed.' });
    await page.goto('/');

    const box = page.getByRole('alertdialog');
    await expect(box).toContainText('A newer version is needed.');
    await expect(page.getByRole('button', { name: 'RETRY' })).toHaveCount(0);
    await box.getByRole('button', { name: button }).click();

    await expect.poll(() => phone(page, (it) => ({ store: it.openedStore, exited: it.exited }))).toEqual(outcome);
    await expect(page.getByRole('button', { name: 'RETRY' })).toHaveCount(0);
    await expect(page).toHaveURL(left);
  });
}
