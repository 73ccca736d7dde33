/*
 * Plays an advance on transfer and a leave through the browser while the sandbox, which answers in
 * place of the servers, refuses or holds back some answers. The advance tests enter through
 * openDraft, which rewrites a stored application before signing in and then walks the form to the
 * page with its amounts and documents. A failure is laid on a path before the step that asks for
 * it, and a later retry can then succeed. The outcome is read from the requests the sandbox kept,
 * or seen by a second visitor on the same sandbox.
 */
import { Page } from '@playwright/test';
import {
  act,
  button,
  choose,
  closeUploadStatus,
  confirmResult,
  download,
  next,
  openForm,
  openPanel,
  pdf,
  sendTo,
  takeAction,
  visitor,
} from './applications';
import { holdAnswers, textsOf } from './employee';
import { fillToReason } from './leave-form';
import { TestSandbox, expect, test } from './sandbox';
import { signInAt } from './signed-in';

const text = textsOf('eng');
const SUBJECT = 'Travelling allowance on transfer';
const SAVE = '/mobile/app/ws/gateway/r/p/saveTransferApplication';
const DOCUMENTS = '/mobile/app/doc/ws/file';
const REFUSAL = { errDesc: 'E900:The store is busy.' };

const uploads = (page: Page) => page.locator('app-document-upload');
const retry = (page: Page) => button(page, text('DIALOG.ERROR_STATUS'));
const proceed = (page: Page) => button(page, text('PROCEED_BTN'));
/**
 * Names match as substrings unless exact is set, so a label contained in a longer one would
 * otherwise find several fields.
 */
const field = (page: Page, key: string) => page.getByRole('textbox', { name: text(key), exact: true });

/** Of an advance of 1500 for a lorry (1200.50) and fares (800), which its applicant has saved with one document. */
async function openDraft(page: Page, sandbox: TestSandbox): Promise<void> {
  // The stored object itself is altered, so this has to come before the sign-in and the list of
  // applications read after it.
  const draft = sandbox.state.applications.find(({ subject }) => subject === SUBJECT)!;
  Object.assign(draft, { holder: 'ANITA01/ULVO', status: 'E' });
  draft.applicant = { name: 'ANITA GHOSH', employeeNo: '2001', intEmpId: '52001' };
  sandbox.state.documents.push({
    ...{ refId: `TR${draft.requestId}`, reqType: 'TRANSAPPLI', fileDesc: 'Lorry bill', fileRef1: 'upload_72001_2' },
    ...{ docId: '1', contentId: 'c1' },
    file: { fileName: 'lorry.pdf', type: 'application/pdf', content: pdf('').buffer },
  });
  await signInAt(page, sandbox, 'ANITA01', 'ULVO');
  await takeAction(page, SUBJECT);
  await next(page, 'TRANSFER_DETAILS');
  await next(page, 'ADVANCE_DETAILS');
}

async function addDocument(page: Page, name: string, file: string): Promise<void> {
  // The new row is drawn a moment after the press: until then the last one is the stored document's.
  const row = uploads(page).filter({ hasNotText: 'lorry.pdf' });
  // The locator is resolved at each use, so fill waits until the new row is drawn. This serves one
  // added document per page: a second row without lorry.pdf would match too, and Playwright
  // refuses to fill when several fields match.
  await button(page, text('ADD_MORE_BTN')).last().click();
  await row.getByLabel(text('DOCUMENT_DESCRIPTION_PLACEHOLDER')).fill(name);
  await choose(row, pdf(file));
}

test('each receipt reaches the authority, though the list of them came late', async ({
  page,
  sandbox,
  browser,
  baseURL,
}) => {
  test.slow();
  sandbox.fail(`${DOCUMENTS}/list`, REFUSAL);
  await openDraft(page, sandbox);
  await expect(retry(page)).toBeVisible();
  await addDocument(page, 'Hotel bill', 'hotel.pdf');
  await retry(page).click();
  // The stored bill joins the one added in the meantime. A late list that replaced the rows would
  // leave 1.
  await expect(uploads(page)).toHaveCount(2);
  await proceed(page).click();
  await act(page, 'Forward');
  // Only the hotel bill is uploaded here. The lorry bill is stored already, hence 1 and not 2.
  await closeUploadStatus(page, '1 out of 1');
  await sendTo(page, 'Bimal Sen');
  await confirmResult(page, 'FORWARDED');

  const authority = await visitor(browser, baseURL, sandbox, 'HO100', 'HHOA');
  await takeAction(authority, 'Transfer to Rivertown');
  await next(authority, 'TRANSFER_DETAILS');
  await next(authority, 'ADVANCE_DETAILS');
  await download(authority, 'Lorry bill', 'lorry.pdf');
  await download(authority, 'Hotel bill', 'hotel.pdf');
  // How much is approved has to be said, be it nothing.
  await expect(proceed(authority)).toBeDisabled();
  await field(authority, 'APPROVED_AMOUNT').fill('0');
  await expect(proceed(authority)).toBeEnabled();
});

test('an advance above its expenditure stays, however fast the finger', async ({ page, sandbox }) => {
  await openDraft(page, sandbox);
  const fares = field(page, 'AMOUNT').nth(1);
  const go = (await proceed(page).elementHandle())!;
  await expect(proceed(page)).toBeEnabled();
  // Change and press run in one go inside the page, without a round trip between them in which the
  // button could be seen to lock. At first 1200.50 + 800 = 2000.50 covers the 1500; afterwards
  // 1200.50 + 1 = 1201.50 does not, so Forward has to be locked in the sheet that opens.
  await fares.evaluate((input: HTMLInputElement, button) => {
    input.focus();
    input.value = '1';
    // A value set by script fires no event of its own, so without this one the form would not
    // learn of the 1.
    input.dispatchEvent(new Event('input', { bubbles: true }));
    (button as HTMLElement).click();
  }, go);
  const sheet = page.locator('app-forms-action-sheet');
  await expect(sheet.getByRole('button', { name: 'Forward' })).toBeDisabled();
  await sheet.getByRole('button', { name: text('CLOSE_BTN') }).click();

  // Back within the limit, and beyond it again, without leaving the field.
  await fares.fill('800');
  await expect(proceed(page)).toBeEnabled();
  await fares.fill('1');
  await expect(openPanel(page)).toContainText('1201.50');
  await expect(proceed(page)).toBeDisabled();
});

test('a claim goes out as it was when the user went on', async ({ page, sandbox }) => {
  test.slow();
  await openDraft(page, sandbox);
  await addDocument(page, 'Hotel bill', 'hotel.pdf');
  const release = await holdAnswers(page, `${DOCUMENTS}/upld`);
  // Listening starts before the press, or the request could pass unnoticed. Awaiting it later
  // makes sure that the typing happens while the upload is still held.
  const uploading = page.waitForRequest(`**${DOCUMENTS}/upld/**`);
  await proceed(page).click();
  await act(page, 'Forward');
  await uploading;
  const advance = field(page, 'ADVANCE_AMOUNT_REQUIRED');
  await advance.scrollIntoViewIfNeeded();
  const { x, y, width, height } = (await advance.boundingBox())!;
  // The mouse presses bare coordinates, 5 px inside the right edge, without the checks of a
  // locator's click, which would wait for as long as something covers the field.
  await page.mouse.click(x + width - 5, y + height / 2);
  await page.keyboard.press('End');
  await page.keyboard.type('9');
  release();
  await closeUploadStatus(page, '1 out of 1');
  await sendTo(page, 'Bimal Sen');
  await confirmResult(page, 'FORWARDED');
  // Had the late 9 reached the claim, the last save would carry 15009.
  expect(sandbox.requests(SAVE).at(-1)!.body.req.data).toMatchObject({ actionType: 'F', appliedAdvanceAmt: '1500' });
});

test('a leave is not sent on without its certificate, whatever failed before', async ({
  page,
  sandbox,
  browser,
  baseURL,
}) => {
  test.slow();
  await signInAt(page, sandbox, 'ANITA01', 'ULVO');
  await openForm(page, 'Apply for Leave');
  await fillToReason(page);
  await choose(uploads(page).first(), pdf('certificate.pdf'));
  await next(page, 'RULES_DECLARATION');
  await page.getByRole('checkbox', { name: 'I will resume duty' }).check();
  sandbox.fail(`${DOCUMENTS}/upld`, REFUSAL);
  await proceed(page).click();
  await act(page, 'Save Draft');
  // The draft is saved although its only document is lost, so the second visit finds a leave
  // without its certificate.
  await closeUploadStatus(page, '0 out of 1');
  await confirmResult(page, 'DRAFT SAVED');

  const visit = await visitor(browser, baseURL, sandbox, 'ANITA01', 'ULVO');
  sandbox.fail(`${DOCUMENTS}/list`, REFUSAL);
  // A success that names no files says that there are none.
  sandbox.fail(`${DOCUMENTS}/list`, { noData: true });
  // They say how long the leave may be.
  sandbox.fail('/mobile/app/ws/lov/r/p/lvPurpose', REFUSAL);
  await takeAction(visit, 'Application for Earned Leave from 10/');
  await next(visit, 'LEAVE_DETAILS');
  await next(visit);
  // More than one request was refused, so several retry buttons may be on show; the first must
  // have the focus.
  await expect(retry(visit).first()).toBeFocused();
  await retry(visit).first().click();
  for (const heading of ['LEAVE_DURATION_HEADER', 'LEAVE_RSN_DOC']) await next(visit, heading);
  await next(visit);
  await expect(retry(visit)).toBeFocused();
  await expect(proceed(visit)).toBeDisabled();
  await retry(visit).click();
  // The failed upload stored nothing, so once the list is known the certificate is asked for
  // again.
  await expect(uploads(visit).first()).toContainText('Medical certificate is required');
  await expect(proceed(visit)).toBeDisabled();
});
