/*
 * Follows the joining report, by which an employee returns from leave, from the choice of leaves
 * to the authority's decision. Most steps go through the page, but the tests also reach into the
 * sandbox's state, to arrange who holds a report or which leaves are already reported, and to
 * confirm what was stored. State must be changed before the page asks for it. A second signed-in
 * visitor shares the same sandbox, which is how a report sent by one person reaches another.
 */
import { Page } from '@playwright/test';
import { desk } from '../sandbox/employee/applications';
import { button, confirmResult, decide, openForm, sendTo, takeAction, visitor } from './applications';
import { tapTwice, textsOf } from './employee';
import { expect, test } from './sandbox';
import { signInAt } from './signed-in';

const text = textsOf('eng');
const GATEWAY = '/mobile/app/ws/gateway/r/p';
const SUBMIT = `${GATEWAY}/submitJoiningReport`;

const leave = (page: Page, requestId: string) => page.getByRole('dialog').getByLabel(`Request Id : ${requestId}`);
/**
 * Finds a value by its label. The date labels can occur more than once, hence the first() in the
 * tests.
 */
const shown = (page: Page, key: string) =>
  page.locator('app-joining-report-form2 dl div').filter({ hasText: text(key) });

/** From the home screen to the choice of leaves. */
async function openLeaves(page: Page): Promise<void> {
  await openForm(page, 'Joining Report');
  await expect(page.getByRole('main')).toContainText('Anita Ghosh');
  await button(page, text('NEXT_BTN')).click();
  // Nothing has been chosen yet, so the report cannot be finished.
  await expect(button(page, text('DONE_BTN'))).toBeDisabled();
  await button(page, text('SELECT_LEAVES_BTN')).click();
}

test('leaves that follow on one another are reported, and the report is decided on', async ({
  page,
  sandbox,
  browser,
  baseURL,
}) => {
  test.slow();
  await signInAt(page, sandbox, 'ANITA01', 'ULVO');
  await openLeaves(page);
  await leave(page, '4002').click();
  // The two leaves do adjoin, but 4001 is the earlier one: adding it after 4002 is refused, and
  // its box is cleared again.
  await leave(page, '4001').click();
  const warning = page.getByRole('dialog', { name: text('INFO_ALERT.INFO_WARNING_TITLE') });
  await expect(warning).toContainText('Select continuous leaves only');
  await button(page, text('INFO_ALERT.INFO_STATUS')).click();
  await expect(leave(page, '4001')).not.toBeChecked();

  // 4002 was still ticked, so this click takes it away. The leaves can then be chosen from the
  // earlier to the later.
  await leave(page, '4002').click();
  await leave(page, '4001').click();
  await leave(page, '4002').click();
  await button(page, text('ADD_LEAVES_BTN')).click();
  // The first pair of dates spans the whole report, from the start of 4001 to the end of 4002.
  await expect(shown(page, 'FROM_DATE_FORMAT').first()).toContainText('01/12/2026');
  await expect(shown(page, 'TO_DATE_FORMAT').first()).toContainText('10/12/2026');
  await expect(shown(page, 'JOINING_DATE_FORMAT')).toContainText('12/12/2026');

  await tapTwice(button(page, text('FORWARD_BTN')));
  // The wait must begin before the report is sent, or the download could be over before anyone
  // listens.
  const download = page.waitForEvent('download');
  await sendTo(page, 'Bimal Sen');
  expect((await download).suggestedFilename()).toBe('Joining report 5001.pdf');
  await confirmResult(page, 'FORWARDED');
  await expect(page).toHaveURL('/module-features');
  // FORWARD was tapped twice above, yet the report may be submitted only once.
  expect(sandbox.requests(SUBMIT)).toHaveLength(1);
  expect(sandbox.state.joinedLeaves).toEqual(['4001', '4002']);

  const authority = await visitor(browser, baseURL, sandbox, 'HO100', 'HHOA');
  await takeAction(authority, 'Joining report for 12/12/2026');
  await button(authority, text('NEXT_BTN')).click();
  await expect(shown(authority, 'JOINING_DATE_FORMAT')).toContainText('12/12/2026');
  // The authority sees the same dates but has no way to change the leaves behind them.
  await expect(button(authority, text('SELECT_LEAVES_BTN'))).toHaveCount(0);
  await button(authority, text('DONE_BTN')).click();
  await decide(authority, 'Reject');
  // Looks at the stored report as well, since the dialog alone would not prove that the decision
  // arrived.
  expect(sandbox.state.applications[0]).toMatchObject({ requestId: '5001', status: 'CR', holder: '' });
});

test('only what was added to the report stays in it', async ({ page, sandbox }) => {
  await signInAt(page, sandbox, 'ANITA01', 'ULVO');
  await openLeaves(page);
  await leave(page, '4001').click();
  await leave(page, '4002').click();
  await button(page, text('ADD_LEAVES_BTN')).click();
  await button(page, `${text('DELETE_BTN')} 4001`).click();
  // With 4001 gone, the report begins where 4002 begins: 06/12 instead of 01/12.
  await expect(shown(page, 'FROM_DATE_FORMAT').first()).toContainText('06/12/2026');

  await button(page, text('SELECT_LEAVES_BTN')).click();
  await expect(leave(page, '4001')).not.toBeChecked();
  // This click changes the dialog only. CANCEL drops the change, so the joining date of 4002 must
  // remain in the report.
  await leave(page, '4002').click();
  await button(page, text('CANCEL_BTN')).click();
  await expect(shown(page, 'JOINING_DATE_FORMAT')).toContainText('12/12/2026');
});

test('without a leave to report the form is left, and says whether there is none', async ({ page, sandbox }) => {
  await signInAt(page, sandbox, 'ANITA01', 'ULVO');
  // A failed request and an empty list must not be confused: each has its own message, though both
  // lead back to the features.
  sandbox.fail('/mobile/app/ws/lov/r/p/lvReqJoin', { errDesc: 'E1:The leaves are being moved' });
  await openForm(page, 'Joining Report');
  await expect(page.getByRole('dialog')).toContainText('Fetching joining leaves report details failed!');
  await button(page, text('DIALOG.OK_STATUS')).click();
  await expect(page).toHaveURL('/module-features');

  // With every leave already reported, the list comes back empty. The failure above was spent on
  // the first attempt.
  sandbox.state.joinedLeaves = ['4001', '4002', '4003'];
  await button(page, 'Joining Report').click();
  await expect(page.getByRole('dialog')).toContainText('No leaves found to apply joining report!');
  await button(page, text('DIALOG.OK_STATUS')).click();
  await expect(page).toHaveURL('/module-features');
});

test('an applicant can read a report but not send it again', async ({ page, sandbox }) => {
  const report = sandbox.state.applications.find(({ kind }) => kind === 'LEAVEJOINING')!;
  // The report is moved to Bimal's desk before he signs in, so that he finds it among the things
  // to act on.
  report.holder = desk('BIMAL01', 'ULVO');
  await signInAt(page, sandbox, 'BIMAL01', 'ULVO');
  await takeAction(page, 'Joining report after Earned Leave');
  await button(page, text('NEXT_BTN')).click();
  await expect(shown(page, 'JOINING_DATE_FORMAT')).toContainText('06/12/2026');
  await expect(button(page, text('DONE_BTN'))).toBeDisabled();
  await expect(button(page, text('FORWARD_BTN'))).toHaveCount(0);
  // Reading must do with what the report itself holds, without asking for the employee's details.
  expect(sandbox.requests(`${GATEWAY}/lvEmpDtls`)).toHaveLength(0);
});
