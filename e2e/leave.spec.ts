/*
 * Plays leave applications through a browser against a sandboxed server, from the applicant's form
 * to the authority's decision, and checks both what the screens show and what was posted. An
 * applicant's entries go in through the panel helpers, then the action sheet saves or forwards
 * them. Where a second person takes part, a visitor joins with the same sandbox, so that the leave
 * just sent is found in that person's inbox. Failures are armed in the sandbox ahead of the step
 * that will meet them, and the sandbox's record of requests shows what was really sent.
 */
import { Page } from '@playwright/test';
import {
  act,
  button,
  choose,
  closeUploadStatus,
  confirmResult,
  document,
  download,
  next,
  openForm,
  openPanel,
  pdf,
  pickDay,
  select,
  sendTo,
  takeAction,
  visitor,
} from './applications';
import { tapTwice, textsOf } from './employee';
import { Leave, fillToReason } from './leave-form';
import { expect, test, TestSandbox } from './sandbox';
import { signInAt } from './signed-in';

const text = textsOf('eng');
const GATEWAY = '/mobile/app/ws/gateway/r/p';
const SUBMIT = `${GATEWAY}/submitLeave`;
const UPLOAD = '/mobile/app/doc/ws/file/upld';

/**
 * Lists the status posted with each submission, oldest first. In the tests below a saved draft
 * shows as N, a forwarded leave as F and an approved one as A, so the list tells both the order
 * and the number of submissions.
 */
const statuses = (sandbox: TestSandbox) => sandbox.requests(SUBMIT).map(({ body }) => body.req.data.currentStatus);

/** Fills in all panels, up to the last. */
async function fill(page: Page, { files = {}, ...leave }: Leave & { files?: Record<string, string> } = {}) {
  // Panels must be filled in the order of the form: this ends at the reason, where the documents
  // are chosen too. The files map a document's label to the name of the file; with none given, the
  // loop does nothing.
  await fillToReason(page, leave);
  for (const [name, file] of Object.entries(files)) await choose(document(page, name), pdf(file));
  await next(page, 'RULES_DECLARATION');
  // Stops here with the last panel still open. The caller goes on with a next that names no
  // heading, which brings up the action sheet.
  await page.getByRole('checkbox', { name: 'I will resume duty' }).check();
}

/**
 * Goes with the default purpose, medical treatment. The tests that choose private affairs attach
 * nothing.
 */
const CERTIFICATE = { 'Medical certificate': 'certificate.pdf' };

test('the browser asks before a page goes with entries that were not sent', async ({ page, sandbox }) => {
  const asked: string[] = [];
  // Once a listener is set, Playwright no longer closes dialogs by itself, so each must be
  // answered here or the page hangs. Dismissing the question means staying on the page.
  page.on('dialog', (question) => {
    asked.push(question.type());
    void question.dismiss();
  });
  // Reloads from within the page, since Playwright's own reload would wait for a navigation that
  // the dismissed question prevents. The pause gives the question, or the navigation, time to
  // come.
  const reload = async () => {
    await page.evaluate(() => location.reload());
    await page.waitForTimeout(500);
  };
  await signInAt(page, sandbox, 'ANITA01', 'ULVO');
  await openForm(page, 'Apply for Leave');
  await fill(page, { purpose: 'Private affairs' });
  await reload();
  // The page stayed, and the entries with it, so the test can go on to save the same form.
  expect(asked).toEqual(['beforeunload']);

  await next(page);
  await act(page, 'Save Draft');
  await confirmResult(page, 'DRAFT SAVED');
  await reload();
  // Leaving the form shows that the second reload went through. The list of questions still holds
  // just the one from before the draft was saved.
  await expect(page).not.toHaveURL(/leave/);
  expect(asked).toEqual(['beforeunload']);
});

test('a leave goes from application to approval', async ({ page, sandbox, browser, baseURL }) => {
  // Triples the time limit, as two people go through the whole form one after the other.
  test.slow();
  await signInAt(page, sandbox, 'ANITA01', 'ULVO');
  await openForm(page, 'Apply for Leave');
  await fill(page, { files: CERTIFICATE });
  await next(page);
  await act(page, 'Save & Forward');
  // The application is saved first, then its file is uploaded, and only then is the authority
  // chosen. The status of the upload therefore has to be closed before anyone can be picked.
  await closeUploadStatus(page, '1 out of 1');
  await sendTo(page, 'Bimal Sen');
  await confirmResult(page, 'FORWARDED');
  await expect(page).toHaveURL('/module-features');
  // One tap on Save & Forward makes two submissions: N saves the application, F hands it on.
  expect(statuses(sandbox)).toEqual(['N', 'F']);
  // What the form needs at its opening is fetched a single time, however many panels were passed
  // since.
  for (const opening of [`${GATEWAY}/lvEmpDtls`, '/mobile/app/ws/lov/r/p/lvDept']) {
    expect(sandbox.requests(opening)).toHaveLength(1);
  }

  const authority = await visitor(browser, baseURL, sandbox, 'HO100', 'HHOA');
  // The count is part of the button's name, so finding the button checks the number as well. It is
  // 46 with the leave just forwarded and 45 once that is approved.
  const inbox = (count: number) => button(authority, `${text('NOTIFICATION_TITLE')} ${count}`);
  await expect(inbox(46)).toBeVisible();
  // The title is matched only as far as the day, because the clock is not fixed here and the month
  // depends on when the test runs.
  await takeAction(authority, 'Application for Earned Leave from 10/');
  for (const heading of ['LEAVE_DETAILS', 'LEAVE_DURATION_HEADER', 'LEAVE_RSN_DOC']) await next(authority, heading);
  await expect(openPanel(authority)).toContainText('Treatment');
  await download(authority, 'Medical certificate', 'certificate.pdf');

  // What isn't vouched for brings its panel up; nothing is sent.
  const approve = async () => {
    await button(authority, text('PROCEED_BTN')).click();
    await act(authority, 'Approve');
  };
  // Three tries are needed. The first stops at the certificate that is not marked, the second at
  // the panel's own mark, and the third gets as far as the question whether to approve.
  await approve();
  await expect(document(authority, 'Medical certificate')).toContainText(text('ERROR_APPROVE_REQUIRED'));
  await document(authority, 'Medical certificate').getByRole('checkbox', { name: 'Satisfied' }).check();
  await approve();
  await expect(openPanel(authority)).toContainText(text('ERROR_APPROVE_REQUIRED'));
  await openPanel(authority).getByRole('checkbox', { name: 'Satisfied' }).first().check();
  await approve();
  await button(authority, text('DIALOG.YES_STATUS')).click();
  await confirmResult(authority, 'APPROVED');
  await expect(authority).toHaveURL('/notification');
  // Had either of the stopped tries been posted, there would be more than one A.
  expect(statuses(sandbox)).toEqual(['N', 'F', 'A']);
  // An empty holder means that the leave waits for nobody any more.
  expect(sandbox.state.applications[0]).toMatchObject({ requestId: '5001', holder: '' });
  await button(authority, text('DIALOG.GO_BACK_STATUS')).click();
  await expect(inbox(45)).toBeVisible();
});

test('a casual leave between holidays is counted, and judged by the day', async ({
  page,
  sandbox,
  browser,
  baseURL,
}) => {
  test.slow();
  // Fixes the month to January 2025, so that full dates can be compared below. It comes before
  // signing in so that the app starts with this date; timers go on running.
  await page.clock.setFixedTime(new Date(2025, 0, 6, 9));
  await signInAt(page, sandbox, 'ANITA01', 'ULVO');
  await openForm(page, 'Apply for Leave');
  await fill(page, {
    type: 'Casual Leave',
    purpose: 'Private affairs',
    // The leave runs from the 10th to the 12th, three days, of which two are holidays, so one day
    // counts. The absence runs from the 8th to the 14th, which makes seven days, and duty is
    // resumed on the 15th. The figures are read here, while the panel with the dates is still
    // open.
    withDays: async () => {
      await pickDay(page, text('PREFIX_FROM_DATE_FORMAT'), 8);
      await pickDay(page, text('SUFFIX_TO_DATE_FORMAT'), 14);
      await page.getByLabel(text('HOLIDAY_LIST')).fill('2');
      const shown = openPanel(page).locator('dl div');
      await expect(shown).toHaveText([
        /15\/01\/2025$/,
        /Duration of leave1$/,
        /absence from office7$/,
        /Balance leave7$/,
      ]);
    },
  });
  await page.getByRole('checkbox', { name: 'Rule 167' }).check();
  await next(page);
  await act(page, 'Save & Forward');
  await sendTo(page, 'Bimal Sen');
  await confirmResult(page, 'FORWARDED');
  // The same figures must reach the server, as strings and with dates written day first.
  expect(sandbox.requests(SUBMIT).at(-1)!.body.req.data).toMatchObject({
    fromDate: '10/01/2025',
    toDate: '12/01/2025',
    prefixFromDate: '08/01/2025',
    suffixToDate: '14/01/2025',
    dateOfJoining: '15/01/2025',
    duration: '1',
    totalAbsenceCL: '7',
    totalHolidaysCL: '2',
  });

  const authority = await visitor(browser, baseURL, sandbox, 'HO100', 'HHOA');
  const back = button(authority, text('DIALOG.GO_BACK_STATUS'));
  // Backwards: days that pass would end the session.
  const offered: [day: number, actions: string[]][] = [
    [15, ['Forward For Approval', 'Approve', 'Reject', 'Close']],
    [11, ['Permission', 'Forward For Permission', 'Forward For Approval', 'Reject', 'Close']],
    [9, ['Permission', 'Forward For Permission', 'Reject', 'Close']],
  ];
  // The actions depend on where the day lies against a leave from the 10th to the 12th. On the
  // 15th it is over and can be approved; on the 11th it is running, and can be permitted or sent
  // on for approval; on the 9th it is still ahead, and only permission is open. Lists are compared
  // whole and in order, so an extra button fails too.
  for (const [day, actions] of offered) {
    await authority.clock.setFixedTime(new Date(2025, 0, day, 9));
    await takeAction(authority, 'Application for Casual Leave from 10/01/2025');
    await button(authority, text('PROCEED_BTN')).click();
    await expect(authority.locator('app-forms-action-sheet button')).toHaveText(actions);
    // Closing the sheet decides nothing, so the same application is still there for the next day.
    await act(authority, 'Close');
    await back.click();
    // The question whether to leave has a button of the same name as the one behind it, so the
    // search is kept to the dialog.
    await authority
      .getByRole('dialog')
      .getByRole('button', { name: text('DIALOG.GO_BACK_STATUS') })
      .click();
    await expect(authority).toHaveURL('/notification');
    // Goes back once more, so that every round ends on the dashboard.
    await back.click();
    await expect(authority).toHaveURL('/dashboard');
  }
});

test('a failed upload keeps the draft, and the next try forwards it', async ({ page, sandbox }) => {
  test.slow();
  await signInAt(page, sandbox, 'ANITA01', 'ULVO');
  await openForm(page, 'Apply for Leave');
  await fill(page, { files: { ...CERTIFICATE, Prescription: 'prescription.pdf' } });
  // Fails one upload; the other of the two goes through, which gives the count of 1 out of 2
  // below.
  sandbox.fail(UPLOAD, { errDesc: 'E900:The store is full.' });
  await next(page);
  await act(page, 'Save & Forward');
  await closeUploadStatus(page, '1 out of 2');
  const alert = page.getByRole('dialog');
  await expect(alert).toContainText('Application cannot be forwarded!');
  await confirmResult(page, 'DRAFT SAVED');
  // The draft had been saved before the uploads began, so N is there, but no F may follow while a
  // document is lacking.
  expect(statuses(sandbox)).toEqual(['N']);

  for (const heading of ['LEAVE_DURATION_HEADER', 'LEAVE_RSN_DOC']) await next(page, heading);
  // Finds the document by its empty row, without assuming which of the two was lost. The row stops
  // matching once a file is chosen in it.
  const lost = page.locator('app-document-upload').filter({ hasText: 'No file chosen...' }).first();
  await choose(lost, pdf('again.pdf'));
  await button(page, text('PROCEED_BTN')).click();
  await act(page, 'Save & Forward');
  // The order is reversed this time: with the application already saved, the authority is chosen
  // first and the missing file is uploaded afterwards.
  await sendTo(page, 'Bimal Sen');
  await closeUploadStatus(page, '1 out of 1');
  await confirmResult(page, 'FORWARDED');
  // Two documents under one number show that the second try went on with the same application and
  // did not send the surviving file again.
  expect(sandbox.state.documents.map(({ refId }) => refId)).toEqual(['5001', '5001']);
});

test('what may be mandatory holds a leave back until it is known; a lost answer is no refusal', async ({
  page,
  sandbox,
}) => {
  test.slow();
  await signInAt(page, sandbox, 'ANITA01', 'ULVO');
  await openForm(page, 'Apply for Leave');
  // Lookups are sent three times before they have failed.
  for (const lookup of ['lvDecl', 'lvPurDoc'])
    sandbox.fail(`/mobile/app/ws/lov/r/p/${lookup}`, { status: 500, times: 3 });
  // Stops at the reason, because the documents are not known there yet and the test has to see how
  // the panel deals with it.
  await fillToReason(page);
  await next(page);
  await openPanel(page)
    .getByRole('alert')
    .filter({ hasText: text('NOT_LOADED') })
    .waitFor();
  // The three failures are used up by now, so asking again brings the documents. The declarations,
  // armed in the same way, fail separately on the next panel.
  await openPanel(page)
    .getByRole('button', { name: text('DIALOG.ERROR_STATUS') })
    .click();
  await choose(document(page, 'Medical certificate'), pdf('certificate.pdf'));
  await next(page, 'RULES_DECLARATION');
  // While the declarations are unknown there is no box to tick, and the form must not pass that
  // off as nothing to declare.
  await expect(button(page, text('PROCEED_BTN'))).toBeDisabled();
  await openPanel(page)
    .getByRole('button', { name: text('DIALOG.ERROR_STATUS') })
    .click();
  await page.getByRole('checkbox', { name: 'I will resume duty' }).check();

  // A gateway timeout leaves open whether the server took the application, so the dialog must not
  // speak of a refusal.
  sandbox.fail(SUBMIT, { status: 504 });
  await next(page);
  await act(page, 'Save Draft');
  await expect(page.getByRole('dialog')).toContainText('What you sent may have been received all the same.');
  await button(page, text('DIALOG.OK_STATUS')).click();
  // The entries outlast the lost answer and can be sent again. The file is uploaded only now,
  // since uploads wait for a saved application.
  await button(page, text('PROCEED_BTN')).click();
  await act(page, 'Save Draft');
  await closeUploadStatus(page, '1 out of 1');
  await confirmResult(page, 'DRAFT SAVED');
});

test('a draft waits in its applicant’s inbox as it was left', async ({ page, sandbox, browser, baseURL }) => {
  test.slow();
  await signInAt(page, sandbox, 'ANITA01', 'ULVO');
  await openForm(page, 'Apply for Leave');
  await fill(page, { purpose: 'Private affairs' });
  await next(page);
  // The second tap must not save a second draft; the single N below proves it.
  await tapTwice(page.locator('app-forms-action-sheet').getByRole('button', { name: 'Save Draft' }));
  await confirmResult(page, 'DRAFT SAVED');
  await expect(openPanel(page)).toContainText('5001');
  expect(statuses(sandbox)).toEqual(['N']);

  // Signs the same person in afresh, so that what is shown comes from the saved draft and not from
  // the first page's memory.
  const later = await visitor(browser, baseURL, sandbox, 'ANITA01', 'ULVO');
  await takeAction(later, 'Application for Earned Leave from 10/');
  await next(later, 'LEAVE_DETAILS');
  // The type is settled once the draft is saved, while the purpose can still be changed.
  await expect(later.getByRole('combobox', { name: text('LEAVE_TYPE') })).toBeDisabled();
  await select(later, 'LEAVE_PURPOSE', 'Medical treatment');
  await next(later, 'LEAVE_DURATION_HEADER');
  await pickDay(later, text('LEAVE_FROM_DATE_FORMAT'), 1);
  await later.getByRole('textbox', { name: text('LEAVE_TO_DATE_FORMAT') }).press('Enter');
  // The purpose allows ten days.
  const calendar = later.locator('mat-calendar');
  // Both ends count: from the 1st, ten days reach to the 10th, and the 11th is one too many.
  await expect(calendar.getByRole('button', { name: / 10 / })).toBeEnabled();
  await expect(calendar.getByRole('button', { name: / 11 / })).toHaveAttribute('aria-disabled', 'true');
});

test('leave can be sent higher for approval, to nobody chosen for another department', async ({ page, sandbox }) => {
  await signInAt(page, sandbox, 'HO100', 'HHOA');
  await takeAction(page, 'Application for Commuted Leave');
  await button(page, text('PROCEED_BTN')).click();
  await act(page, 'Forward For Approval');
  const dialog = page.getByRole('dialog');
  const chooseIn = async (field: string, option: string) => {
    // An exact name is needed, as the name of this field is also the beginning of the one for the
    // level.
    await dialog.getByRole('combobox', { name: field, exact: true }).press('Enter');
    // The options open in a layer of their own outside the dialog, so they are looked for on the
    // whole page.
    await page.getByRole('option', { name: option }).click();
  };
  await chooseIn('Kavo department', 'Finance');
  await chooseIn('Kavo department level', 'Secretariat');
  await dialog.getByRole('row', { name: 'Gita Mondal' }).click();
  // Changing the department after a person was picked must drop that person, or the leave would go
  // to someone who is no longer in view.
  await chooseIn('Kavo department', 'Treasuries');
  await button(page, text('SUBMIT_BTN')).click();
  await expect(page.getByText(text('SELECT_FORWARDING_AUTHORITY'))).toBeVisible();
  await chooseIn('Kavo department level', 'Directorate');
  await sendTo(page, 'Chandana Roy');
  await confirmResult(page, 'FORWARDED');
  // The holder joins the user and the role of the person chosen, the same pair that signs in as
  // the authority in the next test.
  expect(sandbox.state.applications[0]).toMatchObject({ holder: 'DIR100/HDAA', kind: 'LEAVEAPP' });
});

test('a leave that the balance does not cover is not approved', async ({ page, sandbox }) => {
  await signInAt(page, sandbox, 'DIR100', 'HDAA');
  await takeAction(page, 'Application for Half Pay Leave');
  const approve = async () => {
    await button(page, text('PROCEED_BTN')).click();
    await act(page, 'Approve');
  };
  // This try only brings up the mark that is missing. The balance is judged on the second, after
  // the box is ticked.
  await approve();
  await openPanel(page).getByRole('checkbox', { name: 'Satisfied' }).first().check();
  await approve();
  await expect(page.getByRole('dialog')).toContainText('Duration cannot be greater than balance leave available.');
  await button(page, text('DIALOG.OK_STATUS')).click();
  await expect(page).toHaveURL('/leave');
  expect(statuses(sandbox)).toEqual([]);
});

test('an Android phone is told the days that it may offer, and clears them all with the first', async ({
  page,
  sandbox,
}) => {
  await sandbox.device('android');
  await signInAt(page, sandbox, 'ANITA01', 'ULVO');
  // Empties the record of calls, so that those made while signing in are not counted with the
  // form's.
  await page.evaluate(() => (window.simulatedPhone.calls.length = 0));
  await openForm(page, 'Apply for Leave');
  await next(page, 'LEAVE_DETAILS');
  const callsOf = (operation: string) =>
    page.evaluate((name) => window.simulatedPhone.calls.filter((call) => call.operation === name), operation);
  expect([(await callsOf('Spinner.show')).length, (await callsOf('Spinner.hide')).length]).toEqual([1, 1]);
  await select(page, 'LEAVE_DEPT', 'Judicial');
  await select(page, 'LEAVE_TYPE', 'Earned Leave');
  await select(page, 'LEAVE_PURPOSE', 'Medical treatment');
  await next(page, 'LEAVE_DURATION_HEADER');

  const phone = page.locator('simulated-phone');
  // With a day the phone's picker is set, without one it is cleared.
  const pick = async (field: string, day?: string) => {
    await page.getByRole('textbox', { name: text(field) }).press('Enter');
    if (day) await phone.getByLabel('date').fill(day);
    await phone.getByRole('button', { name: day ? 'Set' : 'Clear' }).click();
  };
  await pick('LEAVE_FROM_DATE_FORMAT', '2027-01-10');
  await pick('LEAVE_TO_DATE_FORMAT', '2027-01-12');
  // The last picker shown was for the end of the leave, so its limits follow from the 10th chosen
  // as the start.
  const [picker] = (await callsOf('DatePicker.show')).at(-1)!.args as [Record<string, number>];
  // The purpose allows ten days.
  const limits = await page.evaluate(() => [new Date(2027, 0, 10).getTime(), new Date(2027, 0, 19, 0, 0, 1).getTime()]);
  // Ten days from the 10th end on the 19th. The upper limit lies one second into that day, the
  // lower at midnight of the first. Both are worked out in the page, so that its time zone
  // applies.
  expect([picker['minDate'], picker['maxDate']]).toEqual(limits);

  await pick('LEAVE_FROM_DATE_FORMAT');
  await expect(page.getByRole('textbox', { name: text('LEAVE_TO_DATE_FORMAT') })).toHaveValue('');
});
