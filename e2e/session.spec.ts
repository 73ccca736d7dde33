/*
 * Walks the employee app through a switch of roles, the back key, a session ended by the server
 * and a barred phone. The page is worked as a user would work it, while `sandbox` decides what the
 * server answers and `window.simulatedPhone` stands for the device. An override or a change to
 * `sandbox.state` therefore has to be in place before the tap that sends the request it is meant
 * for. Each test signs in anew and then follows one chain of screens, so its steps depend on those
 * above them.
 */
import { Page } from '@playwright/test';
import { button, card, openLanding, signIn, textsOf } from './employee';
import { expect, test } from './sandbox';
import { signInAt, skipOverlays } from './signed-in';

const MODULES = '/mobile/app/ws/ui/m/p';
const INBOX_COUNT = '/mobile/app/ws/lov/r/p/inboxCount';
const LOGOUT = '/mobile/auth/ws/auth/logout';

const text = textsOf('eng');
const openDrawer = (page: Page) => button(page, text('MENU_TITLE')).click();
/**
 * Playwright matches the name as a part of the label, so a count in the label does no harm. A
 * count of zero means that the button itself is gone, not just its number.
 */
const badge = (page: Page) => page.getByRole('banner').getByRole('button', { name: text('NOTIFICATION_TITLE') });
const pressBack = (page: Page) => page.evaluate(() => window.simulatedPhone.pressBack());

/** Presses a button of the phone's box that asks this. */
async function answer(page: Page, question: string, name: string): Promise<void> {
  // Choosing the box by its question makes a wrong box end in a timeout instead of being answered
  // by mistake.
  const box = page.getByRole('alertdialog').filter({ hasText: text(`DIALOG.${question}`) });
  await box.getByRole('button', { name: text(`DIALOG.${name}`) }).click();
}

test('the drawer switches between the roles of an ID, and a failed switch changes nothing', async ({
  page,
  sandbox,
}) => {
  const waiting = (cnt: number) => sandbox.fail(INBOX_COUNT, { merge: { resp: { data: [{ cnt }] } } });
  await skipOverlays(page);
  await openLanding(page);
  await card(page, 'LOGIN_KAVO_BTN').click();
  await signIn(page, '9000000002', '2222');
  waiting(99);
  await page.getByRole('button', { name: 'HO100' }).first().click();
  await button(page, 'Head of Office Approver').click();
  await expect(page).toHaveURL('/dashboard');
  await expect(badge(page)).toHaveText('99');

  await openDrawer(page);
  // A locator is looked up again at each use, so this one still serves after the drawer has been
  // closed and reopened.
  const current = page.locator('app-drawer').getByRole('button', { name: 'HO100' });
  await current.click();
  // The first try uses this failure up: the same tap succeeds further down without any reset.
  sandbox.fail(MODULES, { errDesc: 'E1:Closed for the night.' });
  await button(page, 'Cashier').click();
  await expect(page.getByText('Closed for the night.')).toBeVisible();
  await expect(current).toContainText('Head of Office Approver');

  await button(page, 'Cashier').click();
  await expect(page.getByRole('main').getByRole('button', { name: 'Dravik' })).toBeVisible();
  await expect(badge(page)).toHaveCount(0);

  // 99 was shown in full above, and 100 is the first count to be cut to "99+".
  waiting(100);
  await openDrawer(page);
  await current.click();
  await button(page, 'Head of Office Approver').click();
  await expect(badge(page)).toHaveText('99+');
});

test('the back key asks before it loses a session or an application, and signs out without a server', async ({
  page,
  sandbox,
}) => {
  await sandbox.device('android');
  await signInAt(page, sandbox, 'ANITA01', 'ULVO');
  await button(page, 'ULVO').click();
  await button(page, 'Apply for Leave').click();
  await expect(page).toHaveURL('/leave');
  await pressBack(page);
  await answer(page, 'BACK_MSG', 'STAY_STATUS');
  await expect(page).toHaveURL('/leave');
  await pressBack(page);
  await answer(page, 'BACK_MSG', 'GO_BACK_STATUS');
  await expect(page).toHaveURL('/module-features');
  // No question here: the list of features holds nothing that could be lost, unlike the form
  // before it.
  await pressBack(page);
  await expect(page).toHaveURL('/dashboard');

  await openDrawer(page);
  await button(page, text('USER')).click();
  await expect(page).toHaveURL('/profile');
  await pressBack(page);
  await expect(page).toHaveURL('/dashboard');

  await pressBack(page);
  await answer(page, 'LOGOUT_MSG', 'NO_STATUS');
  await expect(page).toHaveURL('/dashboard');
  // Only the logout request is cut off. The sign-out must still reach the landing page, report the
  // failure and leave no progress bar turning.
  await page.route(`**${LOGOUT}/**`, (route) => route.abort());
  await pressBack(page);
  await answer(page, 'LOGOUT_MSG', 'YES_STATUS');
  await expect(page.getByRole('status').filter({ hasText: 'Something Went Wrong' })).toBeVisible();
  await expect(page).toHaveURL('/landing');
  await expect(page.getByRole('progressbar')).toHaveCount(0);
});

test('a session that the server has ended closes the drawer and leads to the landing page', async ({
  page,
  sandbox,
}) => {
  await signInAt(page, sandbox, 'ANITA01', 'ULVO');
  await openDrawer(page);
  await page.locator('app-drawer').getByRole('button', { name: 'ANITA01' }).click();
  // The page still believes in its session and learns of the end only from its next request, the
  // switch of roles.
  sandbox.state.sessions = [];
  await button(page, 'Employee Self Service').click();

  await expect(page.getByRole('dialog')).toContainText(text('DIALOG.SESSION_MSG'));
  await expect(page.locator('.mat-drawer-opened')).toHaveCount(0);
  await button(page, text('DIALOG.OK_STATUS')).last().click();
  await expect(page).toHaveURL('/landing');
});

test('a phone that the server bars loses its downloads before the app closes', async ({ page, sandbox }) => {
  await sandbox.device('ios');
  await signInAt(page, sandbox, 'HO100', 'HHOA');
  await page.evaluate(() => {
    // One file lies in the app's folder and one beside it. Only the first may be gone at the end.
    window.simulatedPhone.files.set('file:///synced/ZumKavo/leave.pdf', '');
    window.simulatedPhone.files.set('file:///synced/other.pdf', '');
  });
  await openDrawer(page);
  await page.locator('app-drawer').getByRole('button', { name: 'HO100' }).click();
  sandbox.fail(MODULES, { errCode: 5032, errDesc: 'E5032:This phone is barred.' });
  await button(page, 'Head of Office Approver').click();

  const barred = page.getByRole('alertdialog').filter({ hasText: 'This phone is barred.' });
  await expect(barred).toBeVisible();
  // The app must stay open until the message has been answered.
  expect(await page.evaluate(() => window.simulatedPhone.exited)).toBe(false);
  await barred.getByRole('button').click();
  await expect.poll(() => page.evaluate(() => window.simulatedPhone.exited)).toBe(true);
  expect(await page.evaluate(() => [...window.simulatedPhone.files.keys()])).toEqual(['file:///synced/other.pdf']);
});
