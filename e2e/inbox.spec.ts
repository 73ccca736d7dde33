/*
 * These tests use the inbox as approvers and applicants do: they filter it, scroll it, search it,
 * open items and come back. openInbox signs in and waits for the first card, so the first page has
 * been asked for by then. Many checks read the recorded requests through `asked`, which shows what
 * was sent and in which order, not only what is on the screen. Delays and failures are registered
 * in the sandbox just before the step that should meet them.
 */
import { Page } from '@playwright/test';
import { tapTwice } from './employee';
import { expect, test, TestSandbox } from './sandbox';
import { signInAt } from './signed-in';

const INBOX = '/mobile/app/ws/lov/r/p/inbox';
const TYPES = '/mobile/app/ws/lov/r/p/inboxType';
const EMPLOYEES = '/mobile/app/ws/lov/r/p/empSearchInbox';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const cards = (page: Page) => page.getByRole('listitem');
const list = (page: Page) => page.locator('app-notification .list');
const search = (page: Page) => page.getByRole('combobox', { name: 'Search by employee name / ID' });
/**
 * One field of each inbox request so far, oldest first. Tests compare the whole list, so a request
 * too many fails as well as one that is missing.
 */
const asked = (sandbox: TestSandbox, field: string) => sandbox.requests(INBOX).map(({ body }) => body.req[field]);

async function openInbox(page: Page, sandbox: TestSandbox, uId = 'HO100', roleAbbr = 'HHOA'): Promise<void> {
  await signInAt(page, sandbox, uId, roleAbbr);
  await bell(page);
  await expect(cards(page).first()).toBeVisible();
}

/**
 * Only the start of the name is compared, since a count may follow it.
 */
async function bell(page: Page): Promise<void> {
  await page.getByRole('button', { name: /^Inbox/ }).click();
}

async function chooseType(page: Page, name: string): Promise<void> {
  await button(page, 'Filter').click();
  await page.getByRole('menuitem', { name, exact: true }).click();
}

/** Scrolls to a share of the way. While cards are still being drawn, that asks for no more of them. */
async function scrollTo(page: Page, share: number): Promise<void> {
  await expect(list(page)).toHaveAttribute('aria-busy', 'false');
  await list(page).evaluate((element, to) => {
    // 0 is the top and 1 the end: a list 3000 high in a view of 600 is moved to 1920 by a share of
    // 0.8.
    element.scrollTop = (element.scrollHeight - element.clientHeight) * to;
  }, share);
}

test('a double tap on TAKE ACTION opens one application, and no other item over it', async ({ page, sandbox }) => {
  await openInbox(page, sandbox);
  await chooseType(page, 'Travel concession');
  await cards(page).first().click();
  // The taps are made inside the page, because a click of the test waits until its target is ready
  // and would miss the short time between two screens. The card is looked up first, while the list
  // is certain to be there.
  await button(page, 'TAKE ACTION').evaluate((action: HTMLElement) => {
    const card = document.querySelector<HTMLElement>('app-inbox-cards button')!;
    action.click();
    // The second tap meets the list, while the dialog goes and the next screen comes.
    for (const wait of [20, 80, 120]) setTimeout(() => card.click(), wait);
  });
  await expect(page).toHaveURL('/travel-concession');
  // A check for nothing passes at once, so a dialog that comes late is given time to show.
  await page.waitForTimeout(500);
  await expect(page.getByRole('dialog')).toHaveCount(0);
});

test('an item is opened, handed to its screen, and found again on the way back', async ({ page, sandbox }) => {
  await openInbox(page, sandbox);
  await chooseType(page, 'Travel concession');
  // Two taps must open a single dialog; with two of them the check below would find more than one
  // and fail.
  await tapTwice(cards(page).first().getByRole('button'));
  const dialog = page.getByRole('dialog');
  await expect(dialog).toContainText('Travel concession for the block 2026 to 2029');

  await page.keyboard.press('Escape');
  // CANCEL can be pressed only if Escape has left the dialog open.
  await button(page, 'CANCEL').click();
  await expect(dialog).toBeHidden();
  await expect(page).toHaveURL('/notification');

  await cards(page).first().click();
  await button(page, 'TAKE ACTION').click();
  await expect(page).toHaveURL('/travel-concession');
  await expect(page.getByRole('banner')).toContainText('HARNEL');

  await button(page, 'GO BACK').click();
  await page.getByRole('dialog').getByRole('button', { name: 'GO BACK' }).click();
  await expect(page.getByRole('heading', { name: 'Travel concession', exact: true })).toBeVisible();
  // The third request is made on the way back and still carries the type that was chosen before.
  await expect.poll(() => asked(sandbox, 'inboxType')).toEqual(['ALL', 'LTCAPPLI', 'LTCAPPLI']);
});

test('only what the app can act on is offered, and a kind without a screen opens none', async ({ page, sandbox }) => {
  await openInbox(page, sandbox);
  for (const subject of ['Pension papers for verification', 'Application for Study Leave']) {
    await cards(page).filter({ hasText: subject }).click();
    await expect(page.getByRole('dialog')).toContainText(subject);
    await expect(button(page, 'TAKE ACTION')).toHaveCount(0);
    await button(page, 'CANCEL').click();
  }
  // This item does offer the action, but no screen belongs to it: the dialog closes and the inbox
  // stays.
  await cards(page).filter({ hasText: 'Allotment of government quarters' }).click();
  await button(page, 'TAKE ACTION').click();
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(page).toHaveURL('/notification');

  // Nor is that item taken for the application that is opened from a menu next.
  await button(page, 'GO BACK').click();
  await button(page, 'HARNEL').click();
  await button(page, 'Leave for an Employee').click();
  await expect(page.getByRole('heading', { name: 'Leave for an Employee' })).toBeVisible();
  // A request for the item would follow the opening of the screen, so there is a short wait before
  // the list of requests is found empty.
  await page.waitForTimeout(300);
  expect(sandbox.requests('/mobile/app/ws/gateway/r/p/searchLeaveDetails')).toEqual([]);
});

test('pages follow each other to the end, and another type starts afresh at once', async ({ page, sandbox }) => {
  await openInbox(page, sandbox);
  // Pages hold 20 items, so 45 items come as 20, 20 and 5. A scroll near the end fetches the next
  // page; after the third there is nothing left, and further scrolls must not ask.
  await scrollTo(page, 0.8);
  await expect(cards(page)).toHaveCount(40);
  await scrollTo(page, 0.9);
  await expect(cards(page)).toHaveCount(45);
  await scrollTo(page, 0.7);
  await scrollTo(page, 1);
  await page.waitForTimeout(300);
  expect(asked(sandbox, 'startIndex')).toEqual(['0', '20', '40']);

  // The answer for Leave is held back while Tour is chosen. The wait below is longer than the
  // delay, so that a late answer would have come by then and replaced the list.
  sandbox.fail(INBOX, { delay: 1000 });
  await chooseType(page, 'Leave');
  await chooseType(page, 'Tour');
  await expect(cards(page)).toHaveCount(1);
  await page.waitForTimeout(1200);
  await expect(cards(page)).toHaveText([/Tour to the district treasury/]);
  // The first three requests belong to the scrolling. Each change of type begins at 0 again,
  // without waiting for the other.
  expect(asked(sandbox, 'startIndex').slice(3)).toEqual(['0', '0']);
});

test('what is read stays in its place while pages come and go above it', async ({ page, sandbox }) => {
  await openInbox(page, sandbox, 'DIR100', 'HDAA');
  /** The card at the top of the view, and how far it is from it. */
  const read = () =>
    list(page).evaluate((element) => {
      // The first card whose lower edge is below the top of the list is the one being read, even
      // if it is partly hidden. With the top at 100, a card from 90 to 210 gives -10.
      const top = element.getBoundingClientRect().top;
      const card = [...element.querySelectorAll('[role=listitem]')].find(
        (item) => item.getBoundingClientRect().bottom > top,
      )!;
      return [card.textContent, Math.round(card.getBoundingClientRect().top - top)];
    });
  // Scrolls so that exactly one more page is fetched, and compares the card at the top before and
  // after. The position is read right after the scroll, before the new page can move anything.
  const loadAt = async (share: number) => {
    const answered = asked(sandbox, 'startIndex').length;
    await scrollTo(page, share);
    const before = await read();
    await expect.poll(() => asked(sandbox, 'startIndex').length).toBe(answered + 1);
    await expect(list(page)).toHaveAttribute('aria-busy', 'false');
    // Leaves the list a moment to settle after the new cards were drawn.
    await page.waitForTimeout(50);
    expect(await read()).toEqual(before);
  };

  // Farther each time: the same share of a longer list is no move down.
  for (let page = 1; page < 13; page++) await loadAt(0.8 + page / 100);
  // Twelve more pages make 260 items, of which 200 are kept, so the 60 at the top have been
  // dropped.
  await expect(cards(page)).toHaveCount(200);
  expect(asked(sandbox, 'startIndex').at(-1)).toBe('240');
  // Those 60 are three pages, fetched again from 40, 20 and 0 on the way up.
  for (let page = 0; page < 3; page++) await loadAt(0.1);
  expect(asked(sandbox, 'startIndex').at(-1)).toBe('0');
  await scrollTo(page, 0);
  await expect(cards(page).first()).toContainText('Application for Casual Leave from 04/01/2027');
});

test('an employee is looked for once, picked by key or tap, and kept until the home screen', async ({
  page,
  sandbox,
}) => {
  await openInbox(page, sandbox);
  await button(page, 'SEARCH').click();
  await search(page).pressSequentially('ani');
  await expect(page.getByText('Type at least 4 characters')).toBeVisible();
  // Three letters are too few. The wait shows that no request follows late, either.
  await page.waitForTimeout(1200);
  expect(sandbox.requests(EMPLOYEES)).toHaveLength(0);

  // The keys come quickly one after the other, and only the finished text is sent: "anita gh" is
  // the first entry in the list of requests below.
  await search(page).pressSequentially('ta gh', { delay: 50 });
  await expect(page.getByRole('option')).toHaveText(['ANITA GHOSH ( 2001 )']);
  // Pasted or dictated, a name comes without a key.
  await search(page).fill('nobody');
  // The hint is empty while the search is under way, and filled only by its answer.
  await expect(page.locator('app-search mat-hint')).toHaveText('');
  await expect(page.locator('app-search mat-hint')).toHaveText('No Records Found!');
  await search(page).fill('anita');
  await expect(page.getByRole('option')).toHaveText(['ANITA GHOSH ( 2001 )']);
  expect(sandbox.requests(EMPLOYEES).map(({ body }) => body.req.srcKey)).toEqual(['anita gh', 'nobody', 'anita']);

  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('Enter');
  await expect(search(page)).toHaveValue('ANITA GHOSH');
  await expect(page.getByText('Employee number: 2001')).toBeVisible();
  await page.locator('app-search').getByRole('button').click();
  await expect(cards(page)).toHaveCount(7);
  // No card may be left that lacks the name.
  await expect(cards(page).filter({ hasNotText: 'Anita Ghosh' })).toHaveCount(0);

  await cards(page).filter({ hasText: 'Travel concession' }).click();
  await button(page, 'TAKE ACTION').click();
  await expect(page).toHaveURL('/travel-concession');
  await button(page, 'GO BACK').click();
  await page.getByRole('dialog').getByRole('button', { name: 'GO BACK' }).click();
  await expect(search(page)).toHaveValue('ANITA GHOSH');
  await expect(cards(page)).toHaveCount(7);
  // The employee is sent as 52001, though the screen shows 2001. The third request is that of the
  // way back, with the choice kept.
  expect(asked(sandbox, 'searchBy')).toEqual(['', '52001', '52001']);

  // Going on to the home screen drops the choice: the inbox opens unfiltered, with the search
  // closed.
  await button(page, 'GO BACK').click();
  await bell(page);
  await expect(cards(page)).toHaveCount(20);
  await expect(search(page)).toBeHidden();
  await button(page, 'SEARCH').click();
  // Digits find an employee as well as letters do.
  await search(page).pressSequentially('2015');
  await page.getByRole('option', { name: 'FARHANA KHATUN' }).click();
  await page.locator('app-search').getByRole('button').click();
  await expect(cards(page).filter({ hasText: 'Farhana Khatun' })).toHaveCount(6);
  expect(asked(sandbox, 'searchBy').slice(3)).toEqual(['', '52015']);
});

test('an applicant has neither search nor note', async ({ page, sandbox }) => {
  await openInbox(page, sandbox, 'BIMAL01', 'ULVO');
  // The cards are awaited first, since on an empty page the two checks for nothing would pass too
  // early.
  await expect(cards(page)).toHaveCount(3);
  await expect(button(page, 'SEARCH')).toHaveCount(0);
  await expect(page.getByText('N.B.')).toHaveCount(0);
});

test('failures are told, and the inbox gets its types and items in the end', async ({ page, sandbox }) => {
  // The types are refused from before the sign-in, the items only from the bell on, so both are
  // missing when the inbox opens.
  sandbox.fail(TYPES, { status: 503 });
  await signInAt(page, sandbox, 'HO100', 'HHOA');
  sandbox.fail(INBOX, { errDesc: 'E1:The inbox is being moved' });
  await bell(page);
  await expect(page.getByRole('main').getByText('The inbox is being moved')).toBeVisible();
  // What could not be asked for may well hold something.
  await expect(page.locator('app-nothing-there')).toHaveCount(0);
  // The menu can offer this entry only if the types were asked for again after their failure.
  await chooseType(page, 'All');
  await expect(cards(page)).toHaveCount(20);
});

test('the overlay shows until it was dismissed once, and again at the help button', async ({ page, sandbox }) => {
  await signInAt(page, sandbox, 'HO100', 'HHOA');
  // Without this mark the next visit counts as the first one.
  await page.evaluate(() => localStorage.removeItem('KavoNotificationToolTipIsDismissed'));
  const overlay = page.getByRole('dialog', { name: 'Help' });
  await bell(page);
  await expect(overlay).toContainText('sign to filter items pending in worklist.');
  // Each way must close the overlay and stay on the screen. The help button then opens it for the
  // next round, and after the last round it is open once more.
  for (const dismiss of [
    () => page.touchscreen.tap(20, 20),
    () => page.keyboard.press('Enter'),
    () => page.keyboard.press('Escape'),
  ]) {
    await expect(overlay).toBeVisible();
    await dismiss();
    await expect(overlay).toBeHidden();
    await expect(page).toHaveURL('/notification');
    await button(page, 'Help').click();
  }
  // Closes what the last round opened.
  await page.keyboard.press('Enter');

  await button(page, 'GO BACK').click();
  await bell(page);
  // With the cards there, the overlay would have shown by now if it were going to.
  await expect(cards(page).first()).toBeVisible();
  await expect(overlay).toBeHidden();
});

test('a phone covers the inbox while it loads, also in vain, and its back key leads home', async ({
  page,
  sandbox,
}) => {
  const pressBack = () => page.evaluate(() => window.simulatedPhone.pressBack());
  const spinner = page.getByText('Fetching Data...');
  await sandbox.device('android');
  await signInAt(page, sandbox, 'HO100', 'HHOA');

  // The delay keeps the spinner up long enough to be seen.
  sandbox.fail(INBOX, { delay: 500 });
  await bell(page);
  await expect(spinner).toBeVisible();
  await expect(spinner).toBeHidden();
  // A failed request has to take the spinner away too, or the screen would stay covered.
  sandbox.fail(INBOX, { delay: 500, errDesc: 'E1:The inbox is being moved' });
  await chooseType(page, 'Travel concession');
  await expect(spinner).toBeVisible();
  await expect(spinner).toBeHidden();
  await expect(page.getByRole('main').getByText('The inbox is being moved')).toBeVisible();

  await chooseType(page, 'Travel concession');
  await cards(page).first().click();
  await button(page, 'TAKE ACTION').click();
  await expect(page).toHaveURL('/travel-concession');
  await pressBack();
  // On the phone the question comes as an alertdialog, which a search for the role dialog would
  // not find.
  await page.getByRole('alertdialog').getByRole('button', { name: 'GO BACK' }).click();
  await expect(page).toHaveURL('/notification');

  const help = page.locator('app-first-use-overlay dialog');
  await page.locator('[data-help=help]').press('Enter');
  await expect(help).toBeVisible();
  // The back key closes only the topmost layer: first the help, and with the next press the inbox.
  await pressBack();
  await expect(help).toBeHidden();
  await expect(page).toHaveURL('/notification');
  await pressBack();
  await expect(page).toHaveURL('/dashboard');
});
