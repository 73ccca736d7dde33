import { Page } from '@playwright/test';
import { FIRST_USE_OVERLAYS } from '../src/app/core/configuration/app-settings';
import { Language, openLanding, textsOf } from './employee';
import { TestSandbox } from './sandbox';

/** Opens the home screen for a user ID that has but this role, with every first-use overlay out of the way. */
export async function signInAt(
  page: Page,
  { state }: Pick<TestSandbox, 'state'>,
  uId: string,
  roleAbbr: string,
  language: Language = 'eng',
): Promise<void> {
  const account = state.accounts.find(({ users }) => users.some((user) => user.uId === uId))!;
  account.users = account.users
    .filter((user) => user.uId === uId)
    .map((user) => ({ ...user, roles: user.roles.filter((role) => role.roleAbbr === roleAbbr) }));
  const { dashboard, inbox, userList } = FIRST_USE_OVERLAYS;
  await page.addInitScript(
    (flags) => flags.forEach((flag) => localStorage.setItem(flag, 'true')),
    [...Object.values(dashboard), ...Object.values(inbox), userList],
  );

  const text = textsOf(language);
  await openLanding(page, language);
  await page.getByRole('button', { name: text('LOGIN_KAVO_BTN') }).click();
  await page.getByLabel(text('KAVO_PHONE_NO_ERR')).fill(account.mobileNo);
  await page.getByLabel(text('MPIN_FORM')).fill(account.mpin);
  await page.getByLabel(text('MPIN_FORM')).press('Enter');
  await page.waitForURL('**/dashboard');
}
