/*
 * Walks through the home screen after sign-in: tiles, the drawer, feature lists, the way back from
 * each, and the help that greets a newcomer. A tile or drawer line leads either to a list of
 * entries or straight to its one target, and the tests tell the two apart by address, heading and
 * list items. What the server offers is changed in the sandbox before the app asks for it, so
 * those lines must stay ahead of the sign-in or reload that follows them.
 */
import { Page } from '@playwright/test';
import { lastCode, openLanding, signIn, textsOf } from './employee';
import { expect, test } from './sandbox';
import { signInAt } from './signed-in';

const MODULES = '/mobile/app/ws/ui/m/p';

const text = textsOf('eng');
/**
 * Without exact, Playwright matches a part of the name and ignores case, so a short name such as
 * 'Menu' could also match longer ones and the click would fail on more than one element.
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
/** A tile, or a line of a feature list. */
const choose = (page: Page, name: string) => page.getByRole('main').getByRole('button', { name, exact: true }).click();
const header = (page: Page) => page.getByRole('banner').getByRole('heading');
const back = (page: Page) => button(page, text('DIALOG.GO_BACK_STATUS')).first().click();
const help = (page: Page) => page.getByRole('dialog', { name: text('HELP_TITLE') });

async function leaveApplication(page: Page): Promise<void> {
  // Going back from a form is asked about first. The button that agrees bears the same name as the
  // one that asked, so the second click is confined to the dialog.
  await back(page);
  await page
    .getByRole('dialog')
    .getByRole('button', { name: text('DIALOG.GO_BACK_STATUS') })
    .click();
}

async function chooseInDrawer(page: Page, module: string): Promise<void> {
  await button(page, text('MENU_TITLE')).click();
  const modules = button(page, text('MODULE_TITLE'));
  // A click toggles the group, so one that is already open must be left alone or its lines would
  // disappear.
  if ((await modules.getAttribute('aria-expanded')) === 'false') await modules.click();
  await page.locator('app-drawer').getByRole('button', { name: module, exact: true }).click();
  await expect(page.locator('mat-sidenav')).toBeHidden();
}

test('a module without entries says so', async ({ page, sandbox }) => {
  // The merge replaces just the Salary entry with a text where a list belongs, and leaves the
  // other modules of the answer in place. It is set before sign-in, when the modules are fetched.
  sandbox.fail(MODULES, { merge: { resp: { data: { Salary: 'none' } } } });
  await signInAt(page, sandbox, 'BIMAL01', 'ULVO');
  await choose(page, 'Salary');
  await expect(page.getByText(text('RECORDS_NOT_FOUND'))).toBeVisible();
});

test('a double tap on a tile opens what it names, and nothing of that', async ({ page, sandbox }) => {
  await signInAt(page, sandbox, 'BIMAL01', 'ULVO');
  const tile = page.getByRole('main').getByRole('button', { name: 'ULVO', exact: true });
  const { x, y, width, height } = (await tile.boundingBox())!;
  // Pressed by position and not by element: the second press hits whatever lies at that point by
  // then, which may be an entry of the list that the first press has opened.
  await page.mouse.dblclick(x + width / 2, y + height / 2, { delay: 80 });
  await expect(page.getByRole('listitem').first()).toBeVisible();
  // The address is right as soon as the list shows, so checking at once would prove nothing. The
  // pause gives an entry that was wrongly hit the time to open.
  await page.waitForTimeout(500);
  await expect(page).toHaveURL('/module-features');
});

test('tiles, the drawer and feature lists open their targets, and back leads where it should', async ({
  page,
  sandbox,
}) => {
  await signInAt(page, sandbox, 'BIMAL01', 'ULVO');

  await test.step('tiles', async () => {
    const pictures = page.getByRole('main').locator('button .circle');
    await expect(pictures.first()).toHaveClass(/circle-ulvo/);
    await expect(pictures.nth(1)).toHaveClass(/circle-default/);
    await choose(page, 'Stamp Balance');
    await expect(page).toHaveURL('/reports');
    // A report opened straight from a tile or the drawer is headed 'Module'; one reached through a
    // feature list keeps the name of that list, as the next step shows with ULVO.
    await expect(header(page)).toHaveText('Module');
    await back(page);
    await choose(page, 'Loan');
    await expect(page).toHaveURL('/loan');
    await expect(page.getByRole('heading', { name: 'Loan', exact: true })).toBeVisible();
    await leaveApplication(page);
    await expect(page).toHaveURL('/dashboard');
  });

  await test.step('a feature list, forms first', async () => {
    await choose(page, 'ULVO');
    // Given an array, toHaveText checks number and order too: the three forms come before the
    // report, and nothing else is listed.
    const entries = ['Apply for Leave', 'Apply for Station Leave', 'Joining Report', 'Leave Balance'];
    await expect(page.getByRole('listitem')).toHaveText(entries);
    await expect(header(page)).toHaveText('ULVO');
    await choose(page, 'Leave Balance');
    await expect(page).toHaveURL('/reports');
    await expect(header(page)).toHaveText('ULVO');
    await back(page);
    await expect(page.getByRole('listitem')).toHaveText(entries);
    await back(page);
    await expect(page).toHaveURL('/dashboard');
  });

  await test.step('the drawer', async () => {
    await chooseInDrawer(page, 'Salary');
    await expect(page.getByRole('listitem')).toHaveText(['Pay Slip', 'Salary History']);
    await back(page);
    await chooseInDrawer(page, 'Stamp Balance');
    await expect(header(page)).toHaveText('Module');
    await back(page);
    await expect(page).toHaveURL('/dashboard');
  });

  await page.evaluate(() => localStorage.setItem('firstLoad', 'true'));
  await choose(page, 'Make Payment');
  await expect(page).toHaveURL('/pavex');
  await expect(page.locator('app-pavexapp')).toBeVisible();
  // The portal takes the place of the first app's root element instead of being drawn inside it.
  await expect(page.locator('app-mkavoapp')).toHaveCount(0);

  // A sign-in that was never finished there is given up at the next, and nobody has left.
  await page.evaluate(() => sessionStorage.setItem('signInPending', 'true'));
  await button(page, 'Menu').click();
  await page.locator('p2-drawer').getByRole('button', { name: 'Login' }).click();
  await expect(page.getByLabel('Mobile No.')).toBeVisible();
  // Read once and not retried, so it has to come after the sign-in form is visible.
  expect(await page.evaluate(() => sessionStorage.getItem('signInPending'))).toBeNull();
  await page.goBack();
  await expect(page).toHaveURL('/pavex');
  await page.goBack();
  await expect(page).toHaveURL('/dashboard');
  await expect(page.locator('app-pavexapp')).toHaveCount(0);
  await choose(page, 'Salary');
  await expect(page.getByRole('listitem')).toHaveText(['Pay Slip', 'Salary History']);
  await back(page);
  await expect(page).toHaveURL('/dashboard');
});

test('a form that the app does not know opens nothing', async ({ page, sandbox }) => {
  await signInAt(page, sandbox, 'HO100', 'HHOA');
  await choose(page, 'Quarters');
  await chooseInDrawer(page, 'Quarters');
  await expect(page).toHaveURL('/dashboard');
  // An address that stays the same would also fit an app that has stopped responding. Opening
  // another tile shows that it still works.
  await choose(page, 'HARNEL');
  await expect(header(page)).toHaveText('HARNEL');
});

test('each kind of party is shown round the home screen once, and again on demand', async ({ page, sandbox }) => {
  await openLanding(page);
  await page.getByRole('button', { name: text('LOGIN_KAVO_BTN') }).click();
  await signIn(page, '9000000001', '1111');
  await expect(help(page)).toContainText(text('VIEW_WORKLIST'));
  await page.touchscreen.tap(180, 600);
  await expect(help(page)).toBeHidden();

  await page.goto('/');
  sandbox.state.configuration.values['role4Inbox'] = 'HHOA';
  // The same employee comes back with role4Inbox set to HHOA. The configuration has changed in the
  // sandbox alone, so lastLoadTime is removed before the reload to have the app load afresh. The
  // screen then names the role Employee Self Service and has no notification button.
  await page.evaluate(() => localStorage.removeItem('lastLoadTime'));
  await page.reload();
  await page.getByRole('button', { name: text('LOGIN_KAVO_BTN') }).click();
  await page.getByLabel(text('MPIN_FORM')).fill('1111');
  await page.getByLabel(text('MPIN_FORM')).press('Enter');
  await expect(page.getByRole('main')).toContainText('Role: Employee Self Service');
  // Absence is checked after the home screen has its text; earlier it would be true simply because
  // nothing was drawn yet.
  await expect(help(page)).toBeHidden();
  await expect(page.getByRole('button', { name: text('NOTIFICATION_TITLE') })).toHaveCount(0);
  await button(page, text('HELP_TITLE')).click();
  await expect(help(page)).toContainText(text('HELP_MENU'));
  await expect(help(page)).not.toContainText(text('VIEW_WORKLIST'));
  await page.keyboard.press('Escape');
  await expect(help(page)).toBeHidden();

  await page.goto('/');
  await page.getByRole('button', { name: text('LOGIN_AS_PENSIONER_BTN') }).click();
  await page.getByLabel(text('PHONE_NO_PENSIONER_FORM')).fill('9812345678');
  await button(page, text('REQUEST_OTP_BTN')).click();
  await expect(page).toHaveURL('/otp');
  await page.getByLabel(text('ENTER_OTP')).fill(await lastCode(sandbox, '9812345678'));
  await button(page, text('VERIFY_BTN')).click();
  await button(page, 'OK').last().click();
  // The employee has already seen the help in this browser, yet it opens again for a pensioner:
  // what was seen is remembered for each kind of party.
  await expect(help(page)).toBeVisible();
  await page.keyboard.press('Enter');
  await expect(help(page)).toBeHidden();
  await expect(page.getByRole('heading', { name: 'Role specific modules' })).toHaveCount(0);
  await expect(button(page, 'Make Payment')).toBeVisible();
});
