import { Page } from '@playwright/test';
import type { PortalSession, UserName } from '../sandbox/receipt/people';
import { openSession, startSession, storageOf } from '../sandbox/receipt/sessions';
import { FIRST_USE_OVERLAYS } from '../src/app/core/employee-configuration/app-settings';
import { Language, card, openLanding, signIn, textsOf } from './employee';
import { TestSandbox, expect } from './sandbox';

/** Starts every page as if its first-use overlays had been seen. */
export async function skipOverlays(page: Page): Promise<void> {
  const { dashboard, inbox, userList } = FIRST_USE_OVERLAYS;
  await page.addInitScript(
    (flags) => flags.forEach((flag) => localStorage.setItem(flag, 'true')),
    [...Object.values(dashboard), ...Object.values(inbox), userList],
  );
}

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
  await skipOverlays(page);

  const text = textsOf(language);
  await openLanding(page, language);
  await card(page, 'LOGIN_KAVO_BTN', text).click();
  await signIn(page, account.mobileNo, account.mpin, text);
  await page.waitForURL('**/dashboard');
}

/** The way out of the receipt and vendor portals that stands in their toolbar. */
export const signOut = (page: Page) => page.getByRole('banner').getByRole('button', { name: 'Logout', exact: true });

/** Opens a screen of the receipt or vendor portal for somebody who has signed in there before. */
export async function openSignedIn(
  page: Page,
  { state }: Pick<TestSandbox, 'state'>,
  user: UserName = 'public',
  address = '/pavex',
): Promise<void> {
  await openWith(page, startSession(state, user), address);
  await expect(signOut(page)).toBeVisible();
}

/** Likewise for a stamp vendor, by his mobile number. */
export async function openVendor(
  page: Page,
  { state: { portals } }: Pick<TestSandbox, 'state'>,
  mobile = '9100000001',
  address = '/yelt-dashboard',
): Promise<void> {
  const { user } = portals.vendors.find((vendor) => vendor.mobile === mobile)!;
  await openWith(page, openSession(portals, user!), address);
}

async function openWith(page: Page, session: PortalSession, address: string): Promise<void> {
  await page.goto('/settings.json');
  await page.evaluate((values) => Object.assign(sessionStorage, values), storageOf(session));
  await page.goto(address);
}
