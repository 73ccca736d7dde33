/*
 * The page's clock is moved by hand, so that 15 minutes pass in a moment. What happens then is
 * read from the logout requests, the sessions in the sandbox and the stores of the browser. The
 * clock has to be installed before the page loads or reloads, because timers that were started
 * earlier would run on real time.
 */
import { Page } from '@playwright/test';
import { button } from './forms';
import { expect, test } from './sandbox';
import { openSignedIn, signOut } from './signed-in';

const LOGOUT = '/mobile/auth/ws/auth/logout';

/**
 * Starts the app on a clock that can be moved, and runs it 3 seconds on to get past the start to
 * the choice of language.
 */
async function startWithClock(page: Page): Promise<void> {
  await page.clock.install();
  await page.goto('/');
  await page.clock.runFor(3000);
  await expect(page).toHaveURL(/language/);
}

test('nobody is signed out while no language is chosen', async ({ page, sandbox }) => {
  await startWithClock(page);
  // 910 seconds are ten more than the 15 minutes.
  await page.clock.runFor(910_000);
  expect(sandbox.requests(LOGOUT)).toHaveLength(0);
});

test('15 minutes without a touch sign out, and a touch starts them again', async ({ page, sandbox }) => {
  await startWithClock(page);
  await page.getByText('English', { exact: true }).click();
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(page).toHaveURL(/landing/);

  // The clock runs on by itself, too: on a busy machine far more than a second lies between two steps.
  await page.clock.runFor(800_000);
  await page.getByRole('banner').click();
  // Together 1600 seconds have passed, well over 900, but only 800 since the touch.
  await page.clock.runFor(800_000);
  expect(sandbox.requests(LOGOUT)).toHaveLength(0);

  // 800 and 101 make 901 seconds since the touch, just over the limit.
  await page.clock.runFor(101_000);
  await expect.poll(() => sandbox.requests(LOGOUT).length).toBe(1);
  // The sign-out must happen once and not again while the clock runs on.
  await page.clock.runFor(10_000);
  expect(sandbox.requests(LOGOUT)).toHaveLength(1);
});

test('a review that was left open goes with the session', async ({ page, sandbox }) => {
  await sandbox.settings({ isMobileApp: false });
  await page.clock.install();
  await openSignedIn(page, sandbox, 'public', '/p2-payment');
  for (const name of ['ACCEPT', 'Self']) await button(page, name).click();
  // The name is filled in by the app; NEXT has to wait for it.
  await expect(page.getByLabel('Depositor Name', { exact: true })).not.toBeEmpty();
  await button(page, 'NEXT').click();
  await expect(button(page, 'CONFIRM')).toBeVisible();
  // In one jump: while the clock runs, the message may come and go.
  await page.clock.fastForward(910_000);
  await expect(page.getByText('You have successfully been logged out.')).toBeVisible();
  await expect(page.getByRole('dialog')).toHaveCount(0);
});

test('the search beside a payment forgets an idle payer, whose session goes on in the first tab', async ({
  page,
  sandbox,
}) => {
  await sandbox.settings({ isMobileApp: false });
  await openSignedIn(page, sandbox);
  const opened = page.waitForEvent('popup');
  // A window opened by the page starts with a copy of its sessionStorage, and so with its session.
  // `void` keeps the window itself from being returned.
  await page.evaluate(() => void window.open('/#/ui?id=pvx.hoa.dtls.search.registered'));
  const search = await opened;
  await search.clock.install();
  // The window was loaded on real time; after the reload its timers follow the installed clock.
  await search.reload();
  await expect(signOut(search)).toBeVisible();
  const atBank = 'of the payer, who is at the bank by now';
  // localStorage is shared by both tabs, so the idle one must leave this entry alone and clear
  // only what is its own.
  await page.evaluate((copy) => localStorage.setItem('s_data', copy), atBank);
  await search.reload();
  await expect(signOut(search)).toBeVisible();
  // The touch starts the idle time; the corner keeps it off whatever stands in the middle of the
  // banner.
  await search.getByRole('banner').click({ position: { x: 1, y: 1 } });
  await search.clock.runFor(910_000);
  await expect(search).toHaveURL(/language|landing/);
  expect(await search.evaluate(() => sessionStorage.length)).toBe(0);
  // The session lives on at the server, and the first tab can still use it after a reload.
  expect(sandbox.state.portals.sessions).toHaveLength(1);
  expect(await search.evaluate(() => localStorage.getItem('s_data'))).toBe(atBank);
  await page.reload();
  await expect(signOut(page)).toBeVisible();
});
