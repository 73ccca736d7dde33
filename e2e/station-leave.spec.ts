/*
 * Takes a station leave from the applicant's form to the authority's approval, in a plain browser
 * and on a simulated Android phone, and tries the ways out: a failed opening, a screen left early
 * and the back key. ANITA01 applies and HO100 decides, both against the same sandbox, whose
 * recorded requests and stored applications show what reached the server. fill() completes the
 * form in the browser, while the phone test sets dates and times through the phone's dialogs and
 * shares only fillTexts().
 */
import { Page } from '@playwright/test';
import { button, confirmResult, decide, openForm, pickDay, sendTo, takeAction, visitor } from './applications';
import { tapTwice, textsOf } from './employee';
import { doubleTap } from './hand';
import { expect, test } from './sandbox';
import { signInAt } from './signed-in';

const text = textsOf('eng');
const GATEWAY = '/mobile/app/ws/gateway/r/p';
const SUBMIT = `${GATEWAY}/submitStationLeave`;

async function fillTexts(page: Page): Promise<void> {
  await page.getByLabel(text('PURPOSE_DETAILS')).fill('Inspection');
  await page.getByLabel(text('ADDRESS_DETAILS')).fill('12 Hill Road');
  // Typed with a hyphen and a space on purpose: the authority is later expected to read
  // 0351234567.
  await page.getByLabel(text('CONTACT_NUMBER')).fill('0351-234 567');
}

async function fill(page: Page): Promise<void> {
  // The 10th chosen here is what the authority's list shows later as "from 10/".
  await pickDay(page, text('FROM_DATE_FORMAT'), 10);
  await pickDay(page, text('TO_DATE_FORMAT'), 12);
  await page.getByLabel(text('FROM_TIME_FORMAT')).fill('9:30 AM');
  await page.getByLabel(text('TO_TIME_FORMAT')).fill('6:00 PM');
  await fillTexts(page);
}

test('a station leave is forwarded, read and approved', async ({ page, sandbox, browser, baseURL }) => {
  // Triples the time limit, since two users sign in and work one after the other.
  test.slow();
  await signInAt(page, sandbox, 'ANITA01', 'ULVO');
  await openForm(page, 'Apply for Station Leave');
  await expect(page.getByRole('main').getByText('Anita Ghosh')).toBeVisible();
  await fill(page);

  await tapTwice(button(page, text('FORWARD_BTN')));
  // The PDF is downloaded in the course of sendTo(), so the wait has to be set up before it and
  // awaited after.
  const download = page.waitForEvent('download');
  await sendTo(page, 'Bimal Sen');
  expect((await download).suggestedFilename()).toBe('Station leave application 5001.pdf');
  await confirmResult(page, 'Application number: 5001');
  await expect(page).toHaveURL('/module-features');
  // FORWARD was tapped twice, yet one lookup of the authorities and one submission are allowed. A
  // second submission would mean a second application.
  expect(sandbox.requests(`${GATEWAY}/fetchSanctioningAuthority`)).toHaveLength(1);
  expect(sandbox.requests(SUBMIT)).toHaveLength(1);

  const authority = await visitor(browser, baseURL, sandbox, 'HO100', 'HHOA');
  await takeAction(authority, 'Permission to leave the station from 10/');
  await expect(authority.getByRole('main')).toContainText('0351234567');
  // The authority reads the application as plain text; no field may be left to edit.
  await expect(authority.getByRole('main').locator('input, textarea')).toHaveCount(0);
  const taken = authority.waitForEvent('download');
  await tapTwice(button(authority, text('DOWNLOAD_APPLICATION_BTN')));
  await taken;
  // One PDF was made for the applicant on forwarding and one for the authority here. The double
  // tap on the download button must not bring the count to three.
  expect(sandbox.requests('/harnel-services/api/report/pdf')).toHaveLength(2);
  await button(authority, text('PROCEED_BTN')).click();
  await decide(authority, 'Approve');
  expect(sandbox.state.applications[0]).toMatchObject({ requestId: '5001', status: 'A', holder: '' });
});

test('a double tap on PROCEED opens the actions, and chooses none', async ({ page, sandbox }) => {
  await signInAt(page, sandbox, 'HO100', 'HHOA');
  await takeAction(page, 'Permission to leave the station');
  const proceed = button(page, text('PROCEED_BTN'));
  await expect(proceed).toBeEnabled();
  await proceed.evaluate((element) => element.scrollIntoView());
  // The second tap may fall where the action sheet has just opened, and must not pick an action
  // there. decide() follows without another press of PROCEED, so it also relies on the sheet that
  // this double tap opened.
  await doubleTap(proceed);
  await expect(button(page, text('DIALOG.YES_STATUS'))).toHaveCount(0);
  await decide(page, 'Approve');
});

test('a failed opening is told once and leads one step back', async ({ page, sandbox }) => {
  await signInAt(page, sandbox, 'ANITA01', 'ULVO');
  // Set after signing in and before the form is opened, so that the failure meets the form's own
  // request.
  sandbox.fail(`${GATEWAY}/lvEmpDtls`, { status: 500 });
  await openForm(page, 'Apply for Station Leave');
  // The locator has to match a single element here, so two dialogs at once would fail the check.
  await expect(page.getByRole('dialog')).toHaveText(/Fetching employee details failed!/);
  await button(page, text('DIALOG.OK_STATUS')).click();
  await expect(page).toHaveURL('/module-features');
});

test('what a screen asked for changes nothing once it is left', async ({ page, sandbox }) => {
  await signInAt(page, sandbox, 'ANITA01', 'ULVO');
  // The delay of five seconds keeps the answer outstanding while the screen is being left.
  sandbox.fail(`${GATEWAY}/lvEmpDtls`, { status: 500, delay: 5000 });
  // A status of 500 counts as a finished request; requestfailed is raised when a request ends
  // without an answer. Waiting for it shows that leaving the screen gave the request up, and the
  // listener must exist before the form opens.
  const givenUp = page.waitForEvent('requestfailed', (request) => request.url().includes('lvEmpDtls'));
  await openForm(page, 'Apply for Station Leave');
  await expect(page).toHaveURL('/station-leave');
  await button(page, text('DIALOG.GO_BACK_STATUS')).click();
  // The page's button and the one in the question bear the same words, so the second press is
  // narrowed to the dialog.
  await page
    .getByRole('dialog')
    .getByRole('button', { name: text('DIALOG.GO_BACK_STATUS') })
    .click();
  await expect(page).toHaveURL('/module-features');
  await givenUp;

  // The form is opened again to see that it gets its data and that neither the old error nor a
  // step back reaches it.
  await button(page, 'Apply for Station Leave').click();
  await expect(page.getByRole('main').getByText('Anita Ghosh')).toBeVisible();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(page).toHaveURL('/station-leave');
});

test('a phone picks dates and times, keeps the PDF, and goes back step by step', async ({ page, sandbox }) => {
  test.slow();
  await sandbox.device('android');
  await signInAt(page, sandbox, 'ANITA01', 'ULVO');
  await openForm(page, 'Apply for Station Leave');

  const phone = page.locator('simulated-phone');
  // Enter on the field opens the phone's dialog, where the value is filled in and set. Called
  // without a value, the helper presses Clear instead, and kind is not used.
  const pick = async (field: string, kind: 'date' | 'time', value?: string) => {
    await page.getByRole('textbox', { name: text(field) }).press('Enter');
    if (value) await phone.getByLabel(kind).fill(value);
    await phone.getByRole('button', { name: value ? 'Set' : 'Clear' }).click();
  };
  await pick('FROM_DATE_FORMAT', 'date', '2027-01-10');
  await pick('TO_DATE_FORMAT', 'date', '2027-01-10');
  await pick('FROM_TIME_FORMAT', 'time', '09:05');
  // Both dates are the same day, so the times decide. 09:04 is one minute before the departure at
  // 09:05: it is refused and the field stays empty. 09:05 itself is then accepted, so equal times
  // are allowed.
  await pick('TO_TIME_FORMAT', 'time', '09:04');
  await expect(phone.getByRole('status')).toHaveText(text('DIALOG.ARRIVAL_TIME_LIMIT_ERROR_MSG'));
  await expect(page.getByLabel(text('TO_TIME_FORMAT'))).toHaveValue('');
  await pick('TO_TIME_FORMAT', 'time', '09:05');
  await fillTexts(page);

  await button(page, text('FORWARD_BTN')).click();
  await sendTo(page, 'Bimal Sen');
  await expect(page.getByRole('dialog')).toContainText('FORWARDED');
  await expect
    .poll(() => page.evaluate(() => [...window.simulatedPhone.notifications.values()].map(({ text }) => text)))
    .toContain('Station leave application 5001.pdf downloaded.');
  await page.evaluate(() => {
    const { notifications, openedFiles, tapNotification } = window.simulatedPhone;
    // Emptied first, so that the list checked below holds only what tapping the notification
    // opens. The last key is taken as the newest notification.
    openedFiles.length = 0;
    tapNotification([...notifications.keys()].at(-1)!);
  });
  await expect
    .poll(() => page.evaluate(() => window.simulatedPhone.openedFiles.map(({ address }) => address)))
    .toEqual([`content://media/${encodeURIComponent('Station leave application 5001.pdf')}`]);
  // The last spinner call must be the one that hides it; ending on any other would leave the app
  // looking busy.
  const spinner = await page.evaluate(() => {
    const names = window.simulatedPhone.calls.map(({ operation }) => operation);
    return names.filter((name) => name.startsWith('Spinner.')).at(-1);
  });
  expect(spinner).toBe('Spinner.hide');

  // Under the result the back key only presses its button.
  await page.evaluate(() => window.simulatedPhone.pressBack());
  await expect(page).toHaveURL('/module-features');
});

test('the back key of a phone closes the actions first, and asks before it leaves', async ({ page, sandbox }) => {
  await sandbox.device('android');
  await signInAt(page, sandbox, 'HO100', 'HHOA');
  await takeAction(page, 'Permission to leave the station');
  await button(page, text('PROCEED_BTN')).click();
  const sheet = page.locator('app-forms-action-sheet');
  await expect(sheet).toBeVisible();
  const pressBack = () => page.evaluate(() => window.simulatedPhone.pressBack());

  // The first press closes only the sheet and stays at the address. The second meets no sheet and
  // asks before leaving, in the phone's own alert and not in a dialog of the page.
  await pressBack();
  await expect(sheet).toBeHidden();
  await expect(page).toHaveURL('/station-leave');
  await pressBack();
  const phone = page.locator('simulated-phone');
  await expect(phone.getByRole('alertdialog')).toContainText(text('DIALOG.BACK_MSG'));
  await phone.getByRole('button', { name: text('DIALOG.GO_BACK_STATUS') }).click();
  // The application was reached through takeAction(), so the way back ends at the notifications
  // and not at the module list. No submission may have been made on the way.
  await expect(page).toHaveURL('/notification');
  expect(sandbox.requests(SUBMIT)).toHaveLength(0);
});
