/*
 * Opens the screens of the portals and of the employee app and checks that each can be read on a
 * small display, with `expectLegible` as the common measure. Other tests make the room scarcer, by
 * doubling the text or by shrinking the window as a raised keyboard would, and measure the
 * positions of elements themselves. A screen has to be complete before it is measured, so the
 * steps wait for loaded values, addresses or a quiet network first. Where a step waits for the
 * user, the control that leads on is handed to the check as well.
 */
import { createHash } from 'node:crypto';
import { Locator, Page } from '@playwright/test';
import { back, card, openLanding, signIn, textsOf } from './employee';
import { chooseOption, fillIn, fillReceiptSearch, offerDepartments, openForm } from './forms';
import { expectLegible } from './legible';
import { beginAsMember, button, choose, leaveBy } from './payment-steps';
import { expect, test, TestSandbox } from './sandbox';
import { openSignedIn, openVendor, signInAt, skipOverlays } from './signed-in';

/**
 * The address carries an ID and the SHA-256 of that same ID in hexadecimal, so the two literals
 * must be changed together.
 */
const PREPARED = `/#/p2-payment/external?uuid=estate-1&data1=${createHash('sha256').update('estate-1').digest('hex')}`;
const checked = (page: Page) => page.getByLabel('Verified and checked');

/** All that a screen asks for has come. */
async function settle(page: Page): Promise<void> {
  await expect(page.locator('.start-picture')).toHaveCount(0);
  // Waits until no request has run for half a second, so a screen that keeps asking the server
  // would never settle.
  await page.waitForLoadState('networkidle');
}

/** Its lowest line is on the screen, and nothing lies over it. */
const isUncovered = (element: Locator) =>
  element.evaluate((shown) => {
    // Probes one point, halfway across and 2 pixels above the lower edge: for left 20, width 100
    // and bottom 300 it is (70, 298). A hit on the element or on something inside it counts as
    // uncovered. Outside the window `elementFromPoint` gives null, and `contains(null)` is false,
    // so an element scrolled out of view counts as covered.
    const { left, width, bottom } = shown.getBoundingClientRect();
    return shown.contains(document.elementFromPoint(left + width / 2, bottom - 2));
  });

async function doubleText(page: Page): Promise<void> {
  // Sizes that depend on the root font grow with this, while those fixed in pixels stay as they
  // are.
  await page.evaluate(() => (document.documentElement.style.fontSize = '200%'));
  await page.setViewportSize({ width: 320, height: 740 });
}

/** Leafs from the years to a month of six weeks. In no view may an entry touch another, or hang out of the panel. */
async function expectCalendarFits(page: Page, field: string): Promise<void> {
  // Enter in the field opens the calendar. The text is doubled only afterwards, so the open panel
  // has to adapt.
  await page.getByRole('textbox', { name: field }).press('Enter');
  await doubleText(page);
  const panel = page.locator('mat-datepicker-content');
  const misfits = () =>
    panel.evaluate((content) =>
      [...content.querySelectorAll('.mat-calendar-body-cell')].flatMap((cell) => {
        // A range measures the text itself. The box of the element around it may be wider or
        // narrower than what is written in it.
        const range = document.createRange();
        range.selectNodeContents(cell.firstElementChild!);
        const [text, room] = [range.getBoundingClientRect(), cell.getBoundingClientRect()];
        // The text must be more than 4 pixels narrower than its cell: in a cell of 40, a text of
        // 35 fits and one of 36 does not. Its lower edge must also lie above that of the panel.
        const fits = text.width < room.width - 4 && text.bottom < content.getBoundingClientRect().bottom;
        // Returning the text of each misfit lets a failed check name the entries at fault.
        return fits ? [] : [cell.textContent];
      }),
    );
  // The order matters, as each control is found in the view that the step before has opened. Index
  // 7 is the eighth month, August 2026. It begins on a Saturday and has 31 days, so it takes six
  // rows whether weeks start on Sunday or on Monday.
  for (const [way, view] of [
    [panel.locator('.mat-calendar-period-button'), 'mat-multi-year-view'],
    [panel.getByText('2026', { exact: true }), 'mat-year-view'],
    [panel.locator('.mat-calendar-body-cell').nth(7), 'mat-month-view'],
  ] as const) {
    await way.click();
    await expect(panel.locator(view)).toBeVisible();
    await expect.poll(misfits, { message: view }).toEqual([]);
  }
}

// Runs before the scripts of every page that a test loads, so the mark is there from the first
// visit on.
test.beforeEach(({ page }) => page.addInitScript(() => localStorage.setItem('firstLoad', 'true')));

/**
 * Each entry becomes one test. Without `enter` the addresses are visited with nobody signed in.
 */
const VISITS: readonly {
  who: string;
  isMobileApp: boolean;
  enter?: (page: Page, sandbox: TestSandbox) => Promise<void>;
  addresses: readonly string[];
}[] = [
  {
    who: 'a visitor',
    isMobileApp: false,
    addresses: [
      '/pavex',
      '/p2-login',
      '/p2-register',
      '/p2-forgotPassword',
      '/p2-faq',
      '/p2-contact/1',
      '/p2-static/circular',
      '/p2-tables/table1',
      '/graph-dashboard',
      '/ui/login?data=pvx.department.login',
      '/yelt-login',
      '/yelt-registration',
    ],
  },
  {
    who: 'a member of the public',
    isMobileApp: true,
    enter: (page, sandbox) => openSignedIn(page, sandbox),
    addresses: ['/pavex', '/p2-dashboard', '/p2-profile', '/ui?id=pvx.complaint.register'],
  },
  {
    who: 'an official',
    isMobileApp: false,
    enter: (page, sandbox) => openSignedIn(page, sandbox, 'department'),
    addresses: ['/p2-dashboard', '/p2-recovery-head'],
  },
  {
    who: 'a vendor',
    isMobileApp: true,
    enter: (page, sandbox) => openVendor(page, sandbox),
    addresses: [
      '/yelt-dashboard',
      '/yelt/ui?id=yelt.vendor.profile.screen',
      '/yelt/ui?id=pvx.stamp.revised.history.screen',
    ],
  },
];

for (const { who, isMobileApp, enter, addresses } of VISITS) {
  test(`${who} can read every screen`, async ({ page, sandbox }) => {
    // Comes before `enter`, which already loads pages that depend on these settings.
    await sandbox.settings({ isMobileApp });
    await enter?.(page, sandbox);
    for (const address of addresses) {
      await page.goto(address);
      await settle(page);
      await expectLegible(page, address);
    }
  });
}

test('a payer always sees how to go on', async ({ page, sandbox }) => {
  await sandbox.settings({ isMobileApp: false });
  await openSignedIn(page, sandbox);
  await page.goto('/p2-payment');
  await expectLegible(page, 'guidelines', button(page, 'ACCEPT'));
  await button(page, 'ACCEPT').click();
  await button(page, 'Self').click();
  // Waiting for the name keeps the check from measuring a form that has not been filled yet.
  await expect(page.getByLabel('Depositor Name', { exact: true })).toHaveValue('রমা দাস');
  await expectLegible(page, 'depositor');
  await button(page, 'NEXT').click();
  await expectLegible(page, 'question', button(page, 'CONFIRM'));
  await button(page, 'CONFIRM').click();
  await settle(page);
  await expectLegible(page, 'department');

  await page.goto('/p2-payment/repay?paymentId=6900001');
  await button(page, 'OK').click();
  await expect(page.getByLabel('Amount').first()).toHaveValue('250');
  await expectLegible(page, 'past payment');

  await page.goto(PREPARED);
  await expectLegible(page, 'review', checked(page));
  // The review is left only after its box has been ticked, so it is measured before that, while it
  // still waits for the tick.
  await checked(page).check();
  await leaveBy(page, 'NEXT');
  await choose(page, 'Payment Mode', 'Online Payment');
  await choose(page, 'Bank', 'Bank of Norvale');
  await expectLegible(page, 'bank', button(page, 'NEXT'));
  await button(page, 'NEXT').click();
  await expectLegible(page, 'numbers', button(page, 'OK'));
  await button(page, 'OK').click();
  await expectLegible(page, 'transaction', button(page, 'PAY NOW'));
  // Cancelling first opens a question, and its button for going back is the control to look for.
  await button(page, 'CANCEL').click();
  await expectLegible(page, 'cancellation', button(page, 'NO, GO BACK'));
});

test('an official sees what can be done with a receipt, and what its review waits for', async ({ page, sandbox }) => {
  await sandbox.settings({ isMobileApp: false });
  await openSignedIn(page, sandbox, 'department', '/ui?id=pvx.receipt.search');
  // Long results are drawn in another way than short ones.
  await chooseOption(page, page, 'Department', 'Finance');
  await button(page, 'SEARCH').click();
  // Asks only that the button exists in the page, since in a long list it may lie outside the
  // window.
  await expect(button(page, 'Edit the record').first()).toBeAttached();
  await expectLegible(page, 'many receipts');
  await fillReceiptSearch(page);
  await button(page, 'SEARCH').click();
  await expect(page.getByText('192025260000107818')).toBeVisible();
  await expectLegible(page, 'found receipts');
  await button(page.getByRole('row', { name: 'Mitali Chakraborty Bandyopadhyay' }).first(), 'Edit the record').click();
  await expect(page.getByLabel('Paid by')).toHaveValue('Mitali Chakraborty Bandyopadhyay');
  await expectLegible(page, 'locked record');
  // The record opens locked and is measured so. This unlocks it for the second measurement.
  await page.getByLabel('Edit').click();
  await fillIn(page, { 'Paid by': 'Rama Das' });
  await expectLegible(page, 'record');
  await button(page, 'SAVE').click();
  await expectLegible(page, 'review', checked(page));
});

test('the calendar holds its entries apart in doubled text', async ({ page, sandbox }) => {
  await openForm(page, sandbox, 'pvx.receipt.search');
  await expectCalendarFits(page, 'Paid from');
});

test('a register keeps a column in view only while that leaves room for the others', async ({ page, sandbox }) => {
  await openForm(page, sandbox, 'pvx.receipt.register');
  await button(page, 'SEARCH').click();
  await expect(page.getByText('of 10000')).toBeVisible();
  const row = page.locator('app-row-table tbody tr').first();
  const last = row.locator('td').last();
  // Scrolls sideways until the last column stands at the right edge, which is where a column kept
  // in view could come to lie over it.
  const showEnd = () => last.evaluate((cell) => cell.scrollIntoView({ block: 'center', inline: 'end' }));
  await showEnd();
  // At normal size the kept column must still show at least nine tenths of itself after scrolling
  // to the end.
  await expect(row.locator('.sticky')).toBeInViewport({ ratio: 0.9 });
  await doubleText(page);
  // In doubled text the last cell has to be free. The scrolling is repeated at each try because
  // the layout may still be changing after the resize.
  await expect.poll(() => showEnd().then(() => isUncovered(last))).toBe(true);
});

test.describe('with the keyboard up', () => {
  // Stands for the keyboard by taking away height. Nothing else about a real keyboard is imitated.
  const raiseKeyboard = (page: Page) => page.setViewportSize({ width: 360, height: 380 });

  test('a searched list fits the room that is left', async ({ page, sandbox }) => {
    // The choices are supplied before the form opens, and there are enough of them to need more
    // room than the small window has.
    await offerDepartments(page, 100);
    await openForm(page, sandbox, 'pvx.receipt.search');
    await page.getByRole('combobox', { name: 'Department' }).click();
    await expect(page.getByRole('listbox')).toBeVisible();
    await raiseKeyboard(page);
    await expect(page.getByRole('listbox')).toBeInViewport({ ratio: 0.99 });
  });

  test('a searched field with a long hint stays below the toolbar in doubled text', async ({ page, sandbox }) => {
    await sandbox.settings({ isMobileApp: false });
    await beginAsMember(page, sandbox);
    await doubleText(page);
    const field = page.getByRole('combobox', { name: 'Organization Name' });
    await field.click();
    // The height shrinks after the tap, as when a keyboard follows the focus. The width stays at
    // the 320 set by `doubleText`, so `raiseKeyboard` with its 360 would not do here.
    await page.setViewportSize({ width: 320, height: 380 });
    await expect(field).toBeInViewport({ ratio: 0.99 });
    // Being within the window is not enough, as the toolbar could lie over the field. Its top must
    // be below the toolbar's lower edge: with y 0 and height 64, beyond 64.
    const { y, height } = (await page.getByRole('banner').boundingBox())!;
    expect((await field.boundingBox())!.y).toBeGreaterThan(y + height);
  });

  test('the buttons of found records leave the field that has the focus to be seen', async ({ page, sandbox }) => {
    await openForm(page, sandbox, 'pvx.demand.search');
    await chooseOption(page, page, 'Department', 'Finance');
    await button(page, 'SEARCH').click();
    const row = page.locator('tbody tr').first();
    await row.scrollIntoViewIfNeeded();
    const remark = row.getByLabel('Remark');
    // Scrolls by the difference between where the field is and where it should be: from 500 to 260
    // the page moves by 240. In the window of 380 that leaves 120 pixels from the field's top down
    // to the edge, where the buttons may cover it.
    const putAt = (top: number) =>
      remark.evaluate((field, to) => scrollBy(0, field.getBoundingClientRect().top - to), top);
    // First the focus and then the keyboard, as after a tap.
    await remark.focus();
    await putAt(260);
    await raiseKeyboard(page);
    await expect.poll(() => isUncovered(remark)).toBe(true);
    // And the other way round, as by the keyboard's own key for the next field.
    await remark.blur();
    // The field is put back because the first half may have moved it. This time the window does
    // not change, so the focus alone has to bring the field clear of the buttons.
    await putAt(260);
    await remark.focus();
    await expect.poll(() => isUncovered(remark)).toBe(true);
  });
});

for (const language of ['eng', 'ben'] as const) {
  const text = textsOf(language);

  test(`an employee can read the way in (${language})`, async ({ page }) => {
    await skipOverlays(page);
    await openLanding(page, language);
    await settle(page);
    await expectLegible(page, 'landing');
    for (const key of ['LOGIN_AS_PENSIONER_BTN', 'LOGIN_AS_PUBLIC_BTN']) {
      await card(page, key, text).click();
      // The landing page must be gone before the measurement, or it would be measured a second
      // time.
      await expect(page).not.toHaveURL('/landing');
      await expectLegible(page, key);
      await back(page, text).click();
    }
    await card(page, 'LOGIN_KAVO_BTN', text).click();
    await expect(page).toHaveURL('/login');
    await expectLegible(page, 'sign-in');
    for (const [link, address] of [
      ['REGISTER_LINK', '/userregister'],
      ['FORGOT_MPIN_LINK', '/reset-mpin'],
    ] as const) {
      await button(page, text(link)).click();
      await expect(page).toHaveURL(address);
      await expectLegible(page, address);
      await back(page, text).click();
    }
    await signIn(page, '9000000005', '5555', text);
    // This account lands on the profile with its user IDs and not on the home screen.
    await expect(page).toHaveURL('/profile');
    await expectLegible(page, 'user IDs');
  });

  test(`an employee can read home, inbox and forms (${language})`, async ({ page, sandbox }) => {
    await signInAt(page, sandbox, 'ANITA01', 'ULVO', language);
    await settle(page);
    await expectLegible(page, 'home');
    await button(page, 'ULVO').click();
    for (const form of ['Apply for Leave', 'Apply for Station Leave', 'Joining Report']) {
      await button(page, form).click();
      // The employee's name shows that the form has received its data and is worth measuring.
      await expect(page.getByRole('main')).toContainText('Anita Ghosh');
      await expectLegible(page, form);
      await back(page, text).click();
      const question = page.getByRole('dialog').getByRole('button', { name: text('DIALOG.GO_BACK_STATUS') });
      // Leaving brings up the question even though nothing was typed. The address is awaited
      // afterwards so that the next round finds the list of forms.
      await question.click();
      await expect(page).toHaveURL('/module-features');
    }
    await expectLegible(page, 'features');
  });

  test(`an employee can read the calendar (${language})`, async ({ page, sandbox }) => {
    await signInAt(page, sandbox, 'ANITA01', 'ULVO', language);
    await button(page, 'ULVO').click();
    await button(page, 'Apply for Station Leave').click();
    await expectCalendarFits(page, text('FROM_DATE_FORMAT'));
  });

  test(`an authority can read who waits for him (${language})`, async ({ page, sandbox }) => {
    await signInAt(page, sandbox, 'HO100', 'HHOA', language);
    // The pattern wants the title at the start and a blank after it, so a button labelled with the
    // bare title does not match. The click thus waits until something follows the title.
    await page.getByRole('button', { name: new RegExp(`^${text('NOTIFICATION_TITLE')} `) }).click();
    const item = page.getByRole('listitem').filter({ hasText: 'Mitali Chakraborty Bandyopadhyay' }).first();
    await expect(item).toBeVisible();
    await expectLegible(page, 'inbox');
    await item.click();
    // An opened item has to show the button for taking action as well as legible text.
    await expectLegible(page, 'item', button(page, text('TAKE_ACTION_BTN')));
  });
}
