/*
 * Plays loan applications through a browser against a sandboxed server: festival advances,
 * provident-fund advances and a final withdrawal, seen by the applicant and by the authority who
 * decides. The helpers choose a loan and walk the panels to its details, and the tests go on from
 * there to amounts, documents and actions. Some start from an application that the sandbox already
 * holds, others make their own and pass it to a visitor who shares the sandbox. Beside the
 * screens, the posted requests are checked for number, order and content. The last tests look at
 * the panels on a small phone in two languages.
 */
import { Page } from '@playwright/test';
import {
  act,
  button,
  choose,
  closeUploadStatus,
  confirmResult,
  download,
  expectEachOnce,
  looks,
  next,
  openPanel,
  pdf,
  select,
  sendTo,
  takeAction,
  visitor,
} from './applications';
import { tapTwice, textsOf } from './employee';
import { TestSandbox, expect, test } from './sandbox';
import { signInAt } from './signed-in';

const text = textsOf('eng');
const GATEWAY = '/mobile/app/ws/gateway/r/p';
const LOOKUPS = '/mobile/app/ws/lov/r/p';
const field = (page: Page, name: string) => page.getByLabel(text(name));

/**
 * The texts serve to find the fields only. The options are taken as given, so the same English
 * names of loans work in the Bengali run.
 */
async function chooseLoan(page: Page, category: string, type: string, subtype: string, said = text): Promise<void> {
  await select(page, 'LOAN_CATEGORY', category, said);
  await select(page, 'TYPE_LOAN', type, said);
  await select(page, 'LOAN_DETAILS', subtype, said);
}

/**
 * Expects the search panel to be open, with a loan chosen or already given, and passes the heads
 * of account on the way.
 */
async function openDetails(page: Page): Promise<void> {
  await next(page, 'HOA_DETAILS_TITLE');
  await next(page, 'LOAN_APPLICATION_TITLE');
}

/**
 * Rows count from 0 and must exist already: the second is there only after another has been added.
 */
async function attach(page: Page, row: number, file: ReturnType<typeof pdf>, description: string): Promise<void> {
  const rows = page.locator('app-document-upload');
  await choose(rows.nth(row), file);
  await rows.nth(row).getByRole('textbox').fill(description);
}

/** Opens a final withdrawal of 300000 that waits for the authority, at its amount. */
async function openWithdrawal(page: Page, sandbox: TestSandbox) {
  // Rewrites an application that the sandbox holds, and does so before signing in, so that the
  // inbox and the form both get the changed loan.
  const loan = sandbox.state.applications.find(({ kind }) => kind === 'LOANPFAP')!;
  const kind = { loanTypeAbbr: 'PFFW', loanTypeId: 33, loanAdvanceInstallId: 44 };
  loan.record = { ...kind, appLoanAmt: 300000, loanAppPrinIntNo: 1, oldLoanSancFlag: 'N' };
  // The inbox entry is found by this subject below.
  loan.subject = 'Final withdrawal';
  await signInAt(page, sandbox, 'HO100', 'HHOA');
  await takeAction(page, loan.subject);
  await next(page, 'LOAN_SEARCH_TITLE');
  await openDetails(page);
  // This is the sandbox's own entry and not a copy, so a test can read from it later what the
  // server has stored.
  return loan;
}

test('a festival advance goes to the authority within its limits', async ({ page, sandbox, browser, baseURL }) => {
  test.slow();
  await signInAt(page, sandbox, 'ANITA01', 'ULVO');
  await tapTwice(button(page, 'Loan'));
  await next(page, 'LOAN_SEARCH_TITLE');
  await chooseLoan(page, 'Festival advance', 'Autumn festival', 'Refundable');
  await openDetails(page);
  await expect(field(page, 'PRINCIPLE_INSTALLMENT')).toHaveValue('10');
  // The limit is 10000: one more is refused with the limit named, and the limit itself is let
  // through below.
  await field(page, 'LOAN_AMOUNT').fill('10001');
  await attach(page, 0, pdf('bonus.pdf'), 'Bonus certificate');
  await next(page);
  await expect(openPanel(page)).toContainText(`${text('ERROR_LOAN_AMOUNT_LIMIT_REQUIRED')} 10000`);
  await field(page, 'LOAN_AMOUNT').fill('10000');
  await next(page);
  await act(page, 'Save & Forward');
  await closeUploadStatus(page, '1 out of 1');
  await sendTo(page, 'Bimal Sen');
  await confirmResult(page, 'FORWARDED');
  // As with a leave, forwarding takes two posts: E saves the application and F sends it on.
  const sent = sandbox.requests(`${GATEWAY}/loanFesSave`).map(({ body }) => body.req.data);
  expect(sent.map(({ actionType }) => actionType)).toEqual(['E', 'F']);
  // The second post must carry the numbers of the application just saved, along with the authority
  // chosen, so that this very application is forwarded.
  expect(sent[1]).toMatchObject({ requestId: '5001', loanAppIdPk: 705001, loanForwardingAuthId: '901' });
  expectEachOnce(sandbox);

  const authority = await visitor(browser, baseURL, sandbox, 'HO100', 'HHOA');
  await takeAction(authority, 'Festival advance of ₹ 10,000');
  await next(authority, 'LOAN_SEARCH_TITLE');
  await expect(openPanel(authority)).toContainText('Autumn festival');
  await openDetails(authority);
  await expect(field(authority, 'LOAN_AMOUNT')).toHaveValue('10000');
  await download(authority, 'Bonus certificate', 'bonus.pdf');
  await button(authority, text('PROCEED_BTN')).click();
  const sheet = authority.locator('app-forms-action-sheet');
  // Waits for the sheet before looking for what it lacks. A count of none would be met at once
  // while the sheet is still closed.
  await expect(sheet.getByRole('button', { name: 'Save Draft' })).toBeVisible();
  await expect(sheet.getByRole('button', { name: 'Approve' })).toHaveCount(0);
  await act(authority, 'Reject');
  await button(authority, text('DIALOG.YES_STATUS')).click();
  await confirmResult(authority, 'REJECTED');
  // A rejected loan keeps its number but is held by nobody.
  expect(sandbox.state.applications[0]).toMatchObject({ requestId: '5001', status: 'R', holder: '' });
});

test('what a provident fund asks for stays out of a festival advance', async ({ page, sandbox }) => {
  await signInAt(page, sandbox, 'ANITA01', 'ULVO');
  await tapTwice(button(page, 'Loan'));
  await next(page, 'LOAN_SEARCH_TITLE');
  await chooseLoan(page, 'Provident fund advance', 'General Provident Fund', 'Temporary advance');
  await openDetails(page);
  await field(page, 'LOAN_AMOUNT').fill('500');
  await expect(openPanel(page)).toContainText('620');
  await field(page, 'CREDIT_BALANCE').fill('90000');
  // The special reason asks for a purpose as well, and the panel says so until one is marked.
  await select(page, 'LOAN_REASON', 'Special');
  await expect(openPanel(page)).toContainText('Please select a purpose of loan');
  await page.getByRole('radio', { name: 'Medical treatment' }).check();
  await next(page, 'LEGACY_SANCTION_DETAILS_TITLE');
  await expect(openPanel(page).locator('app-readonly-fields')).toHaveCount(3);

  // Goes back by the heading of an earlier panel and chooses another loan. The amount, balance,
  // reason and purpose entered for the fund must all go, even those for which the new loan has no
  // field to show.
  await button(page, text('LOAN_SEARCH_TITLE')).click();
  await chooseLoan(page, 'Festival advance', 'Autumn festival', 'Refundable');
  await openDetails(page);
  // An empty amount shows that the 500 from the other loan was dropped.
  await expect(field(page, 'LOAN_AMOUNT')).toHaveValue('');
  await field(page, 'LOAN_AMOUNT').fill('8000');
  await next(page);
  // Two quick taps must still make one post, which the count at the end checks.
  await tapTwice(page.locator('app-forms-action-sheet').getByRole('button', { name: 'Save Draft' }));
  await confirmResult(page, 'DRAFT SAVED');
  await expect(openPanel(page)).toContainText('LN5001');
  // The sandbox refuses a festival advance with any of them.
  expect(sandbox.requests(`${GATEWAY}/loanFesSave`)).toHaveLength(1);
});

test('a provident-fund loan is sanctioned, then approved', async ({ page, sandbox }) => {
  await signInAt(page, sandbox, 'HO100', 'HHOA');
  await takeAction(page, 'Temporary advance of ₹ 1,20,000');
  await next(page, 'LOAN_SEARCH_TITLE');
  await openDetails(page);
  await expect(openPanel(page)).toContainText('Medical treatment');
  expectEachOnce(sandbox);
  await next(page, 'LEGACY_SANCTION_DETAILS_TITLE');
  await next(page, 'LOAN_SANCTION_DETAILS_TITLE');
  await expect(field(page, 'PRINCIPLE_INSTALLMENT')).toHaveValue('24');
  const amount = field(page, 'LOAN_SANCTION_AMOUNT');
  // The loan asked for is 120000, and no more than that can be sanctioned: 120001 is refused. A
  // lower sum such as 100000 is allowed.
  await amount.fill('120001');
  await next(page);
  await expect(openPanel(page)).toContainText(text('ERROR_LOAN_SANCTION_AMOUNT_LIMT_REQUIRED'));
  await amount.fill('100000');
  await button(page, text('PROCEED_BTN')).click();
  await act(page, 'Save Draft');
  await confirmResult(page, 'DRAFT SAVED');
  // Saving gives the sanction a number of its own, and the form stays open for the approval.
  await expect(openPanel(page)).toContainText('SN1005');
  await button(page, text('PROCEED_BTN')).click();
  await act(page, 'Approve');
  await button(page, text('DIALOG.YES_STATUS')).click();
  await confirmResult(page, 'APPROVED');
  const sent = sandbox.requests(`${GATEWAY}/sanctionGpf`).map(({ body }) => body.req.data);
  // The draft goes out without an id, as there is none yet. The approval carries the one that the
  // draft was given, and so approves that sanction instead of making another. The amount is sent
  // as the text typed.
  expect(sent.map((data) => [data.actionType, data.sancLoanAmt, data.loanSanctionIdPk])).toEqual([
    ['E', '100000', undefined],
    ['A', '100000', 801005],
  ]);
});

test('a lowered amount is the one approved, and nothing is while it cannot be saved', async ({ page, sandbox }) => {
  const loan = await openWithdrawal(page, sandbox);
  // Lowers the 300000 asked for. The approval must then save the application anew before it
  // sanctions anything.
  await field(page, 'LOAN_AMOUNT').fill('200000');
  const approve = async () => {
    await button(page, text('PROCEED_BTN')).click();
    await act(page, 'Approve');
    await tapTwice(button(page, text('DIALOG.YES_STATUS')));
  };
  // Fails one save, so the first approval breaks off and the second finds the way free.
  sandbox.fail(`${GATEWAY}/loangpfSave`, { errDesc: 'E1:The loans are being moved' });
  await approve();
  await expect(page.getByText('The loans are being moved')).toBeVisible();
  await approve();
  await confirmResult(page, 'APPROVED');
  // One save for the failed try and one for the good one, although each confirmation was tapped
  // twice. The single sanction shows that none was sent after the failed save.
  expect(sandbox.requests(`${GATEWAY}/loangpfSave`)).toHaveLength(2);
  expect(sandbox.requests(`${GATEWAY}/sanctionGpf`)).toHaveLength(1);
  // The stored amount is now the text from the field, where the sandbox began with the number
  // 300000.
  expect(loan).toMatchObject({ status: 'A', holder: '', record: { appLoanAmt: '200000' } });
});

test('an amount goes no further before its limit has come', async ({ page, sandbox }) => {
  // Armed before the loan is opened, because the limit is fetched along with it.
  sandbox.fail(`${LOOKUPS}/loanDtls`, { errDesc: 'E1:The loans are being moved' });
  await openWithdrawal(page, sandbox);
  // One above the limit, typed while the form cannot know that yet. Going on has to stop at the
  // button that asks again, and not let the amount pass unchecked.
  await field(page, 'LOAN_AMOUNT').fill('900001');
  await next(page);
  const retry = openPanel(page).getByRole('button', { name: text('DIALOG.ERROR_STATUS') });
  await expect(retry).toBeFocused();
  await retry.click();
  // The amount is judged as soon as the limit has come, without being typed again.
  await expect(openPanel(page)).toContainText(`${text('ERROR_LOAN_AMOUNT_LIMIT_REQUIRED')} 900000`);
  await field(page, 'LOAN_AMOUNT').fill('900000');
  await next(page);
  // Exactly the limit is allowed, so the sheet opens with approval on offer.
  await expect(page.locator('app-forms-action-sheet').getByRole('button', { name: 'Approve' })).toBeEnabled();
});

test('a loan whose document was lost is not forwarded, nor is one with a document of another type', async ({
  page,
  sandbox,
}) => {
  await signInAt(page, sandbox, 'ANITA01', 'ULVO');
  await tapTwice(button(page, 'Loan'));
  await next(page, 'LOAN_SEARCH_TITLE');
  await chooseLoan(page, 'Festival advance', 'Autumn festival', 'Refundable');
  await openDetails(page);
  await field(page, 'LOAN_AMOUNT').fill('9000');
  // Only the declared type and the name differ from the other files, and that is enough to lock
  // the button.
  await attach(page, 0, { ...pdf('scan.gif'), mimeType: 'image/gif' }, 'Scan');
  await expect(button(page, text('PROCEED_BTN'))).toBeDisabled();
  // Takes the place of the refused file in the same row, which frees the button again.
  await attach(page, 0, pdf('scan.pdf'), 'Scan');
  await button(page, text('ADD_MORE_BTN')).click();
  await attach(page, 1, pdf('letter.pdf'), 'Letter');
  // One of the two uploads fails, so the loan has been saved but its documents are incomplete.
  sandbox.fail('/mobile/app/doc/ws/file/upld', { errDesc: 'E1:The store is full', times: 1 });
  await button(page, text('PROCEED_BTN')).click();
  await act(page, 'Save & Forward');
  await closeUploadStatus(page, '1 out of 2');
  await confirmResult(page, text('INFO_ALERT.INFO_MSG_FILE_ERROR'));
  // The number shows that the application was kept, even though it was not forwarded.
  await expect(openPanel(page)).toContainText('LN5001');
  expect(sandbox.requests(`${GATEWAY}/fetchData`)).toHaveLength(0);
});

test('a loan that did not come is left after one alert', async ({ page, sandbox }) => {
  await signInAt(page, sandbox, 'HO100', 'HHOA');
  const lookups = ['empBasicDtlsAfterLoanApp', 'loanAppDtlsByReqId', 'loanSancDtlsByReqId'];
  // All three fail together, as the form fetches them for one loan; they must not raise an alert
  // each.
  for (const lookup of lookups) sandbox.fail(`${LOOKUPS}/${lookup}`, { errDesc: 'E1:The loans are being moved' });
  await takeAction(page, 'Temporary advance of ₹ 1,20,000');
  // Any of the three may be the one reported, so the name in the message is left open.
  const alert = page.getByRole('dialog').filter({ hasText: /Fetching .* failed!/ });
  await alert.getByRole('button', { name: text('DIALOG.OK_STATUS') }).click();
  await expect(page).toHaveURL('/notification');
  // Checked after the form has been left, when an alert from one of the other failures would still
  // be in the way.
  await expect(page.getByRole('dialog')).toHaveCount(0);
});

// Makes a separate test for each language when the file is loaded, so one can fail without hiding
// the other.
for (const language of ['eng', 'ben'] as const) {
  test(`the panels of a loan fit a small phone in ${language}`, async ({ page, sandbox, browser, baseURL }, info) => {
    test.slow();
    const look = looks(info);
    const said = textsOf(language);
    await signInAt(page, sandbox, 'ANITA01', 'ULVO', language);
    await button(page, 'Loan').click();
    await expect(openPanel(page)).toContainText('Upper Division Clerk');
    await look(page, 'employee');
    await next(page, 'LOAN_SEARCH_TITLE', said);
    // Tries to go on with nothing chosen. No heading is expected, since the form stays where it
    // is, and the look catches the panel with its complaints.
    await next(page, '', said);
    await look(page, 'search, empty');
    await chooseLoan(page, 'Provident fund advance', 'General Provident Fund', 'Temporary advance', said);
    await look(page, 'search');
    await next(page, 'HOA_DETAILS_TITLE', said);
    await look(page, 'outstanding');
    await next(page, 'LOAN_APPLICATION_TITLE', said);
    await next(page, '', said);
    await look(page, 'details, empty');
    // These entries are meant to be wrong, so that the panel is seen with its messages, which need
    // the most room.
    await page.getByLabel(said('LOAN_AMOUNT')).fill('200001');
    await page.getByLabel(said('PRINCIPLE_INSTALLMENT')).fill('37');
    await page.getByLabel(said('CREDIT_BALANCE')).fill('0');
    // Unlike the names of loans, this option is translated, so it is looked up in the language of
    // the run.
    await select(page, 'LOAN_REASON', said('SPECIAL'), said);
    // The purposes appear only after the special reason is chosen, and have to be there before the
    // panel is looked at.
    await expect(page.getByRole('radio')).toHaveCount(3);
    await look(page, 'details, wrong');
    // The panel is longer than the screen, so its lower parts are brought into view and looked at
    // in turn.
    await page.getByRole('radio').last().scrollIntoViewIfNeeded();
    await look(page, 'details, below');
    await page.locator('app-document-rows').scrollIntoViewIfNeeded();
    await look(page, 'documents');

    // The authority signs in with the same language, and every later text is looked up in it.
    const authority = await visitor(browser, baseURL, sandbox, 'HO100', 'HHOA', language);
    await takeAction(authority, 'Temporary advance of ₹ 1,20,000', said);
    for (const heading of [
      'LOAN_SEARCH_TITLE',
      'HOA_DETAILS_TITLE',
      'LOAN_APPLICATION_TITLE',
      'LEGACY_SANCTION_DETAILS_TITLE',
      'LOAN_SANCTION_DETAILS_TITLE',
    ]) {
      // Walks through all panels of a loan that is already filled in, in the order of the form,
      // and looks at each one.
      await next(authority, heading, said);
      await look(authority, `read ${heading}`);
    }
    await button(authority, said('PROCEED_BTN')).click();
    // The sheet writes it in other capitals.
    await authority
      .locator('app-forms-action-sheet')
      .getByRole('button', { name: said('SAVE_DRAFT_BTN') })
      .click();
    // Saving is enough here: it shows the sanctioned state without deciding the loan.
    await confirmResult(authority, said('INFO_ALERT.INFO_SAVE_STATUSTXT'), said);
    await look(authority, 'sanctioned');
  });
}
