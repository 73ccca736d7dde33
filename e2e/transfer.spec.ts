/*
 * Fills in the transfer allowance form in a browser against a sandbox that records the requests
 * and holds the applications. The steps shared by the tests are in move and typeOrder, which find
 * fields by text key, so a different text function makes them work in another language. The tests
 * compare what the page shows with what the sandbox received. Where approval is tested, a second
 * session on the same sandbox picks up what the employee forwarded. Panels have to be passed in
 * order, and an order date must stand before a release date can be picked.
 */
import { Page } from '@playwright/test';
import {
  act,
  button,
  choose,
  closeUploadStatus,
  confirmResult,
  decide,
  download,
  expectEachOnce,
  looks,
  next,
  openForm,
  openPanel,
  pdf,
  pickDay,
  sendTo,
  takeAction,
  visitor,
} from './applications';
import { tapTwice, textsOf } from './employee';
import { expect, test } from './sandbox';
import { signInAt } from './signed-in';

const english = textsOf('eng');
const GATEWAY = '/mobile/app/ws/gateway/r/p';
const SAVE = `${GATEWAY}/saveTransferApplication`;
const AUTHORITIES = `${GATEWAY}/fetchTheForwardingAuthorityListForTransfer`;
const UPLOAD = '/mobile/app/doc/ws/file/upld';
/**
 * Without exact, Playwright would accept any radio whose name merely contains the given text, in
 * either letter case.
 */
const radio = (page: Page, name: string) => page.getByRole('radio', { name, exact: true });
const tab = (page: Page, key: string, text = english) => page.getByRole('tab', { name: text(key) });
const field = (page: Page, key: string, text = english) => page.getByRole('textbox', { name: text(key) });

/** Fills in the second panel, but for the order. */
async function move(page: Page, to: string, text = english): Promise<void> {
  // Both tabs label their fields with the same keys, so the tab is clicked first to decide which
  // pair gets filled. The old headquarters is always Northtown; passing a variant of that name as
  // the new one provokes the form's complaint.
  for (const [place, headquarters, address] of [
    ['TRANSFER_OLD_DETAILS', 'Northtown', '12 Hill Road'],
    ['TRANSFER_NEW_DETAILS', to, '3 Ferry Lane'],
  ] as const) {
    await tab(page, place, text).click();
    await field(page, 'TRANSFER_HEADQ', text).fill(headquarters);
    await field(page, 'TOUR_RESIDENTIAL_ADDRESS', text).fill(address);
  }
  // The release date is locked while the order has no date, so a recorded order must be chosen or
  // typeOrder must run before this.
  await pickDay(page, text('TRANSFER_RELEASE_DATE'), 6);
  await field(page, 'REMARKS_TXT', text).fill('On promotion');
}

async function typeOrder(page: Page, text = english): Promise<void> {
  await field(page, 'TRANSFER_ORDER_NO', text).fill('HO/77');
  await pickDay(page, text('TRANSFER_ORDER_DATE'), 1);
}

test('a transfer goes from a recorded order to approval', async ({ page, sandbox, browser, baseURL }) => {
  test.slow();
  const text = english;
  await signInAt(page, sandbox, 'ANITA01', 'ULVO');
  await openForm(page, 'Transfer TA', 'Travel');
  await next(page, 'TRANSFER_DETAILS');
  // System takes the order from those on record. The helper that picks a forwarding authority
  // serves here to pick the order, whose number and date are then filled in and locked.
  await radio(page, 'System').check();
  await sendTo(page, 'TR/2026/114');
  await expect(field(page, 'TRANSFER_ORDER_NO')).toBeDisabled();
  await expect(field(page, 'TRANSFER_ORDER_DATE')).toBeDisabled();
  await expect(field(page, 'TRANSFER_ORDER_DATE')).toHaveValue('05/01/2026');

  // Differs from the old headquarters in letter case and outer blanks alone, and must still count
  // as the same place.
  await move(page, ' NORTHTOWN ');
  const alike = page.getByText(text('TRANSFER_HEADQ_ERR'));
  await next(page);
  // The new details were the last tab used by move, so finding the old ones selected shows that
  // the form itself went back to them.
  await expect(tab(page, 'TRANSFER_OLD_DETAILS')).toHaveAttribute('aria-selected', 'true');
  await expect(alike).toBeVisible();
  await tab(page, 'TRANSFER_NEW_DETAILS').click();
  await expect(alike).toBeVisible();
  // Correcting one of the two names has to clear the message under both tabs, as it concerns the
  // pair.
  await field(page, 'TRANSFER_HEADQ').fill('Rivertown');
  await expect(alike).toBeHidden();
  await tab(page, 'TRANSFER_OLD_DETAILS').click();
  await expect(alike).toBeHidden();
  await next(page, 'ADVANCE_DETAILS');

  await radio(page, text('YES_BTN')).check();
  // Adds a second row to the one already there, so that the loop below finds rows 0 and 1.
  await button(page, text('ADD_MORE_BTN')).first().click();
  const amounts = page.getByRole('textbox', { name: text('AMOUNT'), exact: true });
  const purposes = page.getByRole('textbox', { name: text('DESC'), exact: true });
  for (const [row, purpose, amount] of [
    [0, 'Lorry', '100.5'],
    [1, 'Fares', '200'],
  ] as const) {
    await purposes.nth(row).fill(purpose);
    await amounts.nth(row).fill(amount);
  }
  // Before the 0 that stands there.
  await field(page, 'ADVANCE_AMOUNT_REQUIRED').click({ position: { x: 1, y: 9 } });
  // Typed key by key because fill would replace the whole value, and the 0 already in the field
  // would never be put to the test.
  await page.keyboard.type('300');
  // The sum of the two rows, 100.5 + 200, is shown with two decimals.
  await expect(openPanel(page)).toContainText('300.50');
  await field(page, 'DOCUMENT_DESCRIPTION_PLACEHOLDER').fill('Transfer order');
  await choose(page.locator('app-document-upload'), pdf('order.pdf'));
  await next(page);
  await act(page, 'Forward');
  await closeUploadStatus(page, '1 out of 1');
  await sendTo(page, 'Bimal Sen');
  await confirmResult(page, 'FORWARDED');
  await expect(page).toHaveURL('/module-features');
  // Forwarding takes two saves. The first, E, has no request id yet; the second, F, carries the id
  // 5001 and the chosen authority. Matching an array also compares its length, so a third save
  // would fail here.
  expect(sandbox.requests(SAVE).map(({ body }) => body.req.data)).toMatchObject([
    { actionType: 'E', requestId: '', intTransferOrderNo: '8101' },
    { actionType: 'F', requestId: '5001', intTransferOrderNo: '8101', forwardingAuthId: '901' },
  ]);
  expectEachOnce(sandbox);

  // A separate session for the authority, given the same sandbox so that the application just
  // forwarded is waiting there.
  const authority = await visitor(browser, baseURL, sandbox, 'HO100', 'HHOA');
  await takeAction(authority, 'Transfer to Rivertown');
  await next(authority, 'TRANSFER_DETAILS');
  await expect(openPanel(authority)).toContainText('TR5001');
  await expect(field(authority, 'REMARKS_TXT')).toHaveValue('On promotion');
  await next(authority, 'ADVANCE_DETAILS');
  await expect(openPanel(authority)).toContainText('300.50');
  // 301 is above the 300.50 of the rows and is refused with a message, while 300 below is
  // accepted.
  await field(authority, 'APPROVED_AMOUNT').fill('301');
  await next(authority);
  await expect(openPanel(authority)).toContainText(text('ERROR_TOUR_APPROVE_AMOUNT_LIMT_REQUIRED'));
  await field(authority, 'APPROVED_AMOUNT').fill('300');
  await download(authority, 'Transfer order', 'order.pdf');
  await button(authority, text('PROCEED_BTN')).click();
  await decide(authority, 'Approve');
  // Once approved, the application lies with nobody, so its holder is empty.
  expect(sandbox.state.applications[0]).toMatchObject({ requestId: '5001', status: 'A', holder: '' });
});

test('a draft is filed once, and its new files go out before it is sent on', async ({ page, sandbox }) => {
  test.slow();
  const text = english;
  await signInAt(page, sandbox, 'ANITA01', 'ULVO');
  await openForm(page, 'Transfer TA', 'Travel');
  await next(page, 'TRANSFER_DETAILS');
  await typeOrder(page);
  await move(page, 'Rivertown');
  await next(page, 'ADVANCE_DETAILS');
  const proceed = button(page, text('PROCEED_BTN'));
  // Asking for an advance without giving its amounts blocks the way on; answering no opens it
  // again.
  await radio(page, text('YES_BTN')).check();
  await expect(proceed).toBeDisabled();
  await radio(page, text('NO_BTN')).check();
  await proceed.click();
  // Two taps must file one draft, which the count of save requests below confirms.
  await tapTwice(page.locator('app-forms-action-sheet').getByRole('button', { name: 'Save Draft' }));
  await confirmResult(page, 'DRAFT SAVED');
  await expect(openPanel(page)).toContainText('TR5001');
  await expect(openPanel(page).locator('mat-expansion-panel-header')).toBeFocused();
  await expect(radio(page, 'System')).toBeDisabled();
  expect(sandbox.requests(SAVE)).toHaveLength(1);

  await next(page, 'ADVANCE_DETAILS');
  const file = page.locator('app-document-upload');
  await field(page, 'DOCUMENT_DESCRIPTION_PLACEHOLDER').fill('Transfer order');
  // An image is no acceptable document, so the button stays disabled although the description is
  // filled in.
  await choose(file, { ...pdf('order.gif'), mimeType: 'image/gif' });
  await expect(proceed).toBeDisabled();
  await choose(file, pdf('order.pdf'));
  await proceed.click();
  await act(page, 'Forward');
  await closeUploadStatus(page, '1 out of 1');
  // Submitting before an authority is chosen must bring a message and leave the list open for the
  // choice that follows.
  await button(page, text('SUBMIT_BTN')).click();
  await expect(page.getByText(text('SELECT_FORWARDING_AUTHORITY'))).toBeVisible();
  await sendTo(page, 'Bimal Sen');
  await confirmResult(page, 'FORWARDED');
  // Takes the first request of each kind. The upload may not be later than the fetching of the
  // authorities; equal times pass.
  const [[upload], [list]] = [sandbox.requests(UPLOAD), sandbox.requests(AUTHORITIES)];
  expect(upload.time).toBeLessThanOrEqual(list.time);
});

test('a phone clears the date of the order, and with it that of the release', async ({ page, sandbox }) => {
  await sandbox.device('android');
  await signInAt(page, sandbox, 'BIMAL01', 'ULVO');
  await openForm(page, 'Transfer TA', 'Travel');
  await next(page, 'TRANSFER_DETAILS');
  // A plain click, because check would fail unless the radio ended up checked, and here the form
  // falls back to Manual when no recorded order is found.
  await radio(page, 'System').click();
  await expect(page.getByText(english('DIALOG.TRANSFER_SYSTEM_DATA_NOT_FOUND_ERROR_MSG'))).toBeVisible();
  await expect(radio(page, 'Manual')).toBeChecked();

  const phone = page.locator('simulated-phone');
  // With a day the phone's picker is filled and set; without one its Clear button is pressed.
  const pick = async (date: string, day?: string) => {
    await field(page, date).press('Enter');
    if (day) await phone.getByLabel('date').fill(day);
    await phone.getByRole('button', { name: day ? 'Set' : 'Clear' }).click();
  };
  await pick('TRANSFER_ORDER_DATE', '2026-02-02');
  await pick('TRANSFER_RELEASE_DATE', '2026-02-02');
  await expect(field(page, 'TRANSFER_RELEASE_DATE')).toHaveValue('02/02/2026');
  // Clearing the order date takes the release date with it and locks that field again.
  await pick('TRANSFER_ORDER_DATE');
  await expect(field(page, 'TRANSFER_RELEASE_DATE')).toHaveValue('');
  await expect(field(page, 'TRANSFER_RELEASE_DATE')).toBeDisabled();
});

for (const language of ['eng', 'ben'] as const) {
  test(`a transfer fits small screens (${language})`, async ({ page, sandbox, browser, baseURL }, testInfo) => {
    test.slow();
    const text = textsOf(language);
    const look = looks(testInfo);
    // So high that a whole panel is in the picture.
    const size = { width: 360, height: 1600 };
    await page.setViewportSize(size);
    await signInAt(page, sandbox, 'ANITA01', 'ULVO', language);
    await openForm(page, 'Transfer TA', 'Travel');
    await expect(openPanel(page)).toContainText('Upper Division Clerk');
    await look(page, 'employee');
    await next(page, 'TRANSFER_DETAILS', text);
    await look(page, 'details');
    // The panel name is empty because the form is to stay where it is and show what is missing;
    // the argument is needed to reach the text function behind it.
    await next(page, '', text);
    await look(page, 'missing details');
    await typeOrder(page, text);
    await move(page, 'Rivertown', text);
    await next(page, 'ADVANCE_DETAILS', text);
    await look(page, 'advance');
    await radio(page, text('YES_BTN')).check();
    await next(page, '', text);
    await look(page, 'missing advance');

    // The employee's form above is never saved, so the authority opens an application that the
    // sandbox holds from the start.
    const authority = await visitor(browser, baseURL, sandbox, 'HO100', 'HHOA', language);
    await authority.setViewportSize(size);
    await takeAction(authority, 'Travelling allowance on transfer', text);
    await next(authority, 'TRANSFER_DETAILS', text);
    await look(authority, 'filed details');
    await next(authority, 'ADVANCE_DETAILS', text);
    await look(authority, 'filed advance');
  });
}
