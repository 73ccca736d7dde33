/*
 * Follows the documents of a leave application through drafts: added, described, replaced,
 * deleted, and finally cancelled along with the draft. The first test saves twice in one visit and
 * then opens the draft from new visits, so what it finds there must have been stored. The second
 * does the same work on a simulated iPhone, where dates and files come from the phone's pickers
 * instead of the page. Rows of documents are counted from zero throughout, and their numbers can
 * shift between visits.
 */
import { Page } from '@playwright/test';
import {
  act,
  button,
  choose,
  closeUploadStatus,
  confirmResult,
  next,
  openForm,
  pdf,
  pickDay,
  takeAction,
  visitor,
} from './applications';
import { textsOf } from './employee';
import { fillToReason } from './leave-form';
import { expect, test } from './sandbox';
import { signInAt } from './signed-in';

const text = textsOf('eng');
const SUBJECT = 'Application for Earned Leave from 10/';

const rows = (page: Page) => page.locator('app-document-upload');
const description = (page: Page, row: number) =>
  rows(page).nth(row).getByLabel(text('DOCUMENT_DESCRIPTION_PLACEHOLDER'));

/**
 * Saves from the rules panel. The second argument is the count the upload dialog should show, as
 * in 2 out of 2; it is empty when no file is new, for then no such dialog is there to close.
 */
async function save(page: Page, uploaded: string): Promise<void> {
  await button(page, text('PROCEED_BTN')).click();
  await act(page, 'Save Draft');
  if (uploaded) await closeUploadStatus(page, uploaded);
  await confirmResult(page, 'DRAFT SAVED');
}

/**
 * After a save the form stands at its beginning again, and this walks back to the documents.
 */
async function goToReason(page: Page): Promise<void> {
  for (const heading of ['LEAVE_DURATION_HEADER', 'LEAVE_RSN_DOC']) await next(page, heading);
}

test('a draft keeps its documents from visit to visit, until it is cancelled', async ({
  page,
  sandbox,
  browser,
  baseURL,
}) => {
  test.slow();
  await signInAt(page, sandbox, 'ANITA01', 'ULVO');
  await openForm(page, 'Apply for Leave');
  await fillToReason(page);
  await page.getByRole('radio', { name: text('YES_BTN') }).check();
  await pickDay(page, text('FROM_DATE_FORMAT'), 10);
  await pickDay(page, text('TO_DATE_FORMAT'), 12);
  await page.getByLabel(text('COMMUNICATION_ADDRESS')).fill('12 Hill Road');
  await page.getByLabel(text('CONTACT_NO_TITLE')).fill('0123456789');
  await choose(rows(page).nth(0), pdf('certificate.pdf'));
  await button(page, text('ADD_MORE_BTN')).click();
  await choose(rows(page).nth(3), pdf('ticket.pdf'));
  // The added row has a file but no description, so the form must not move on yet.
  await next(page);
  await expect(rows(page).nth(3)).toContainText(text('DOCUMENT_DESCRIPTION_ERR'));
  await description(page, 3).fill('Train ticket');
  await next(page, 'RULES_DECLARATION');
  await page.getByRole('checkbox', { name: 'I will resume duty' }).check();
  await save(page, '2 out of 2');

  await goToReason(page);
  // A description without a file: nothing is uploaded, but the row must last through a save within
  // the same visit.
  await description(page, 2).fill('Hotel bill');
  await save(page, '');
  await goToReason(page);
  await expect(description(page, 2)).toHaveValue('Hotel bill');
  await expect(description(page, 3)).toHaveValue('Train ticket');
  await expect(rows(page).nth(3)).toContainText('ticket.pdf');

  // Each call signs in on a new page, so nothing can be left over from the visit before.
  const reopen = async () => {
    const visit = await visitor(browser, baseURL, sandbox, 'ANITA01', 'ULVO');
    await takeAction(visit, SUBJECT);
    await next(visit, 'LEAVE_DETAILS');
    return visit;
  };
  const second = await reopen();
  await next(second, 'LEAVE_DURATION_HEADER');
  // The purpose allows ten days.
  await second.getByRole('textbox', { name: text('LEAVE_TO_DATE_FORMAT') }).press('Enter');
  // The comma and the spaces around the number keep day 1 from matching 10 or 12.
  const day = (number: number) => second.locator('mat-calendar').getByRole('button', { name: `, ${number} ` });
  // The leave starts on the 10th, so its tenth day is the 19th and the 20th is one too many.
  await expect(day(19)).toBeEnabled();
  await expect(day(20)).toHaveAttribute('aria-disabled', 'true');
  await day(12).click();
  await next(second, 'LEAVE_RSN_DOC');
  await expect(second.getByLabel(text('CONTACT_NO_TITLE'))).toHaveValue('0123456789');
  await expect(rows(second).nth(0)).toContainText('certificate.pdf');
  // The row for the hotel bill had no file and is not in the stored draft, so the train ticket
  // moves up from row 3 to row 2.
  await expect(description(second, 2)).toHaveValue('Train ticket');
  await choose(rows(second).nth(2), pdf('new ticket.pdf'));
  // Only the replacement is sent; the certificate, stored earlier, does not count again.
  await save(second, '1 out of 1');

  const third = await reopen();
  await goToReason(third);
  await expect(rows(third).nth(2)).toContainText('new ticket.pdf');
  await rows(third).nth(2).getByRole('button', { name: 'DELETE Train ticket' }).click();
  await button(third, text('DIALOG.YES_STATUS')).click();
  await confirmResult(third, 'new ticket.pdf was deleted.');
  // Deleting the stored file must clear its description as well.
  await expect(description(third, 2)).toHaveValue('');

  await button(third, text('PROCEED_BTN')).click();
  await act(third, 'Cancel');
  await button(third, text('DIALOG.YES_STATUS')).click();
  await confirmResult(third, 'CANCELLED');
  await expect(third).toHaveURL('/notification');
  expect(sandbox.state.applications.find(({ requestId }) => requestId === '5001')).toMatchObject({ holder: '' });
});

test('an iPhone picks documents in a picker of its own, and sends them as they are', async ({ page, sandbox }) => {
  test.slow();
  await sandbox.device('ios');
  await signInAt(page, sandbox, 'ANITA01', 'ULVO');
  await openForm(page, 'Apply for Leave');
  const phone = page.locator('simulated-phone');
  await fillToReason(page, {
    // Takes the place of the usual way to pick a day. The phone's date field needs the full form,
    // such as 2027-01-10, so the day must have two digits.
    pick: async (_page, field, day) => {
      await page.getByRole('textbox', { name: field }).press('Enter');
      await phone.getByLabel('date').fill(`2027-01-${day}`);
      await phone.getByRole('button', { name: 'Set' }).click();
    },
  });
  // Opens the phone's file picker anew each time; called without a file, it cancels.
  const pick = async (file?: ReturnType<typeof pdf>) => {
    await rows(page)
      .nth(0)
      .getByRole('button', { name: text('CHOOSE_FILE') })
      .click();
    if (file) await phone.locator('input[type=file]').setInputFiles(file);
    await phone.getByRole('button', { name: file ? 'Open' : 'Cancel' }).click();
  };
  await pick();
  await expect(rows(page).nth(0)).toContainText('Medical certificate is required');
  await pick({ ...pdf('scan.gif'), mimeType: 'image/gif' });
  await expect(rows(page).nth(0)).toContainText(text('FILE_FORMAT'));
  // Bengali letters, spaces, a percent sign and a hash: a name that changes if it is encoded or
  // decoded once too often on its way.
  const name = 'আমার 50% certificate #1.pdf';
  // Bytes that are no text.
  const content = Buffer.from([0x25, 0x00, 0x80, 0xff]);
  await pick({ ...pdf(name), buffer: content });
  await expect(rows(page).nth(0)).toContainText(name);
  await next(page, 'RULES_DECLARATION');
  await page.getByRole('checkbox', { name: 'I will resume duty' }).check();
  await button(page, text('PROCEED_BTN')).click();
  await act(page, 'Save Draft');
  // Here the upload's result is shown by the phone and not by the page, so the save helper above
  // would not find it.
  const status = phone.getByRole('alertdialog');
  await expect(status).toContainText('1 out of 1');
  await status.getByRole('button').click();
  await confirmResult(page, 'DRAFT SAVED');
  // 0x80 and 0xff are not valid UTF-8. Had the file been passed on as text anywhere, these bytes
  // would have come out different.
  expect(sandbox.state.documents.at(-1)!.file).toEqual({
    fileName: name,
    type: 'application/pdf',
    content,
  });
});
