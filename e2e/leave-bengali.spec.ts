/*
 * Carries one leave application through in Bengali: the employee fills it in, uploads a
 * certificate and forwards it, then the authority reads and approves it. At each stage look is
 * called with the page and a name for what is on view. The Bengali text function is handed to the
 * helpers as well, because they find headings and buttons by their wording. Missing answers are
 * tried on the way, so that the error messages appear in Bengali too.
 */
import {
  act,
  button,
  choose,
  confirmResult,
  document,
  looks,
  next,
  openForm,
  openPanel,
  pdf,
  sendTo,
  takeAction,
  visitor,
} from './applications';
import { textsOf } from './employee';
import { fillToReason } from './leave-form';
import { expect, test } from './sandbox';
import { signInAt } from './signed-in';

const text = textsOf('ben');

test('leave speaks Bengali, from application to decision', async ({ page, sandbox, browser, baseURL }, testInfo) => {
  test.slow();
  const look = looks(testInfo);
  await signInAt(page, sandbox, 'ANITA01', 'ULVO', 'ben');
  await openForm(page, 'Apply for Leave');
  // The helper passes several panels by itself, so it is given look to call at each heading.
  await fillToReason(page, { text, look: (heading) => look(page, heading) });
  await page.getByRole('radio', { name: text('YES_BTN') }).check();
  // No new heading is expected: YES asks for an address, and without one the panel must stay open
  // with its error. NO, chosen below, lifts that demand.
  await next(page, '', text);
  await expect(openPanel(page)).toContainText(text('ERROR_COMMUNICATION_ADDRESS_REQUIRED'));
  await look(page, 'missing');
  await page.getByRole('radio', { name: text('NO_BTN') }).check();
  await choose(document(page, 'Medical certificate'), pdf('certificate.pdf'));
  await look(page, 'LEAVE_RSN_DOC');
  await next(page, 'RULES_DECLARATION', text);
  await page.getByRole('checkbox', { name: 'I will resume duty' }).check();
  await look(page, 'RULES_DECLARATION');
  await next(page, '', text);
  await look(page, 'actions');
  await act(page, text('SAVE_FORWARD_BTN'));
  await expect(page.getByRole('dialog')).toContainText('1টি নথির মধ্যে 1টি');
  await look(page, 'uploaded');
  // The list of authorities can be used only once the upload's result has been closed.
  await page.getByRole('dialog').getByRole('button').click();
  await expect(page.getByRole('row', { name: 'Bimal Sen' })).toBeVisible();
  await look(page, 'authorities');
  await sendTo(page, 'Bimal Sen', text);
  await expect(page.getByRole('dialog')).toContainText('5001');
  await look(page, 'forwarded');
  await confirmResult(page, text('INFO_ALERT.INFO_FORWARD_STATUSTXT'), text);

  // The authority has a page of its own, and so has to be given the language again.
  const authority = await visitor(browser, baseURL, sandbox, 'HO100', 'HHOA', 'ben');
  await takeAction(authority, 'Application for Earned Leave from 10/', text);
  for (const heading of ['LEAVE_DETAILS', 'LEAVE_DURATION_HEADER', 'LEAVE_RSN_DOC']) {
    await next(authority, heading, text);
    await look(authority, `read ${heading}`);
  }
  await document(authority, 'Medical certificate').getByRole('checkbox').check();
  await button(authority, text('PROCEED_BTN')).click();
  // Approval is first tried without a tick at Satisfied and must be refused. After the tick,
  // PROCEED has to be pressed again to reach the actions.
  await act(authority, text('APPROVE_BTN'));
  await expect(openPanel(authority)).toContainText(text('ERROR_APPROVE_REQUIRED'));
  await look(authority, 'read RULES_DECLARATION');
  await openPanel(authority).getByRole('checkbox', { name: 'Satisfied' }).first().check();
  await button(authority, text('PROCEED_BTN')).click();
  await act(authority, text('APPROVE_BTN'));
  await button(authority, text('DIALOG.YES_STATUS')).click();
  await confirmResult(authority, text('INFO_ALERT.INFO_APPROVE_STATUSTXT'), text);
});
