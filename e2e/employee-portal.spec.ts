/*
 * The same walk runs once per language: sign-in, choice of a role, the notifications, a leave
 * application and the reports, each time back to the home screen. textsOf supplies the labels from
 * the translation table, so one set of steps serves both languages. Names that are written out
 * here, such as HARNEL, have to read the same in either.
 */
import { openLanding, signIn, textsOf } from './employee';
import { expect, test } from './sandbox';

for (const language of ['eng', 'ben'] as const) {
  test(`a signed-in employee finds everything (${language})`, async ({ page }) => {
    // Triples the time limit, as the walk crosses many screens.
    test.slow();
    const text = textsOf(language);
    const main = page.getByRole('main');
    const header = page.getByRole('banner').getByRole('heading');
    const button = (name: string) => page.getByRole('button', { name, exact: true });
    const back = () => button(text('DIALOG.GO_BACK_STATUS')).first().click();
    // Goes through the drawer to the list of roles. It ends only when the drawer is hidden, since
    // an open one would catch the next tap.
    const chooseRole = async (role: string) => {
      await button(text('MENU_TITLE')).click();
      await page.getByRole('button', { name: `${text('USERNAME_ID')} & ${text('ROLE')}` }).click();
      await page.locator('app-drawer').getByRole('button', { name: role, exact: true }).click();
      await expect(main).toContainText(`${text('ROLE')}: ${role}`);
      await expect(page.locator('mat-sidenav')).toBeHidden();
    };

    await openLanding(page, language);
    await page.getByRole('button', { name: text('LOGIN_KAVO_BTN') }).click();
    await signIn(page, '9000000002', '2222', text);
    await expect(page).toHaveURL('/profile');
    await button(text('CLOSE_BTN')).click();
    await page.getByRole('button', { name: 'HO100' }).click();
    await button('Head of Office Approver').click();

    await expect(main).toContainText(`${text('ROLE')}: Head of Office Approver`);
    await expect(page.getByRole('dialog', { name: text('HELP_TITLE') })).toBeVisible();
    // The help layer lies over the new screen, and a tap on a bare spot is enough to close it.
    await page.touchscreen.tap(180, 600);
    await expect(page.getByRole('dialog')).toBeHidden();
    const bell = page.getByRole('button', { name: `${text('NOTIFICATION_TITLE')} 45` });
    await expect(bell).toBeVisible();

    await chooseRole('Employee Self Service');
    await expect(main.getByRole('button', { name: 'ULVO' })).toBeVisible();
    // HARNEL belongs to the approver's role and not to this one, so the walk changes back before
    // it goes on.
    await expect(main.getByRole('button', { name: 'HARNEL' })).toHaveCount(0);
    await chooseRole('Head of Office Approver');

    await bell.click();
    await button(text('CLOSE_BTN')).click();
    await page.getByRole('listitem').first().click();
    await button(text('TAKE_ACTION_BTN')).click();
    await expect(page).toHaveURL('/leave');
    await expect(header).toHaveText('HARNEL');
    await expect(main.getByRole('heading', { name: 'Leave', exact: true })).toBeVisible();
    await back();
    // Leaving the application has to be confirmed, by a button in the dialog that has the same
    // name as the one just pressed.
    await page
      .getByRole('dialog')
      .getByRole('button', { name: text('DIALOG.GO_BACK_STATUS') })
      .click();
    // This waits until the list is filled again, where a plain count would be taken at once.
    await expect(page.getByRole('listitem')).not.toHaveCount(0);
    await button(text('HOME_TITLE')).click();

    await main.getByRole('button', { name: 'HARNEL' }).click();
    await expect(main.getByRole('listitem')).toHaveText(['Leave for an Employee', 'Staff List', 'Find an Employee']);
    await button('Find an Employee').click();
    await expect(page).toHaveURL('/reports');
    await expect(header).toHaveText('HARNEL');
    // Two screens were opened from the home screen, so it takes two steps back.
    await back();
    await back();
    await expect(page).toHaveURL('/dashboard');
  });
}
