/*
 * Takes a tour application through its panels of journeys, details, advance and documents, from
 * the draft to the approval, and tests the rules for adding, deleting and ordering journeys.
 * fill() walks the panels in their fixed order with next() and uses travel() for each journey; it
 * stops at the documents, which the test adds itself. Other tests start from an application
 * already in the sandbox, found by its subject. The bodies of the save requests show what the
 * server was told, which can differ from what the screen displays.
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
  select,
  sendTo,
  takeAction,
  visitor,
} from './applications';
import { tapTwice, textsOf } from './employee';
import { expect, test } from './sandbox';
import { signInAt } from './signed-in';

const text = textsOf('eng');
const GATEWAY = '/mobile/app/ws/gateway/r/p';
const SAVE = `${GATEWAY}/saveTourApplication`;
const SEEDED = 'Tour to the district treasury';
const cards = (page: Page) => page.locator('app-row-cards section');

/** Fills in one journey of the panel. */
async function travel(page: Page, row: number, days: [number, number], [from, to]: [string, string]): Promise<void> {
  // Rows count from 0 here. The cards repeat the same labels, so the fields are looked up inside
  // one card and never on the whole page.
  const card = cards(page).nth(row);
  await pickDay(card, text('DEPARTURE_DATE'), days[0]);
  await card.getByLabel(text('DEPARTURE_SOURCE')).fill(from);
  await pickDay(card, text('ARRIVAL_DATE'), days[1]);
  await card.getByLabel(text('ARRIVAL_DESTINATION')).fill(to);
  await card.getByLabel(text('MODE_OF_TRAVEL')).fill('Train');
}

async function fill(page: Page): Promise<void> {
  await next(page, 'JOURNEY_DETAILS');
  await travel(page, 0, [10, 10], ['Northtown', 'Rivertown']);
  await button(page, text('ADD_MORE_BTN')).click();
  await travel(page, 1, [12, 13], ['Rivertown', 'Northtown']);
  await next(page, 'TOUR_DETAILS');
  await page.getByLabel(text('TOUR_HEADQUARTER')).fill('Northtown');
  await page.getByLabel(text('TOUR_RESIDENTIAL_ADDRESS')).fill('12 Hill Road');
  await page.getByLabel(text('PURPOSE_OF_TOUR')).fill('Inspection');
  // The journeys run from the 10th to the 13th, which makes four days. The decimal form is typed
  // on purpose: the saved data must hold '4'.
  await page.getByLabel(text('DURATION_OF_TOUR')).fill('4.0');
  await next(page, 'ADVANCE_DETAILS');
  await select(page, 'ADVANCE_REQUIRED', 'YES');
  await page.getByLabel(text('ADVANCE_AMOUNT_REQUIRED')).fill('500');
  await next(page, 'UPLOAD_DOCUMENT');
}

test('a tour goes from draft to approval', async ({ page, sandbox, browser, baseURL }) => {
  test.slow();
  await signInAt(page, sandbox, 'ANITA01', 'ULVO');
  await openForm(page, 'Tour', 'Travel');
  await fill(page);
  await choose(page.locator('app-document-upload'), pdf('order.pdf'));
  // Without a panel name next() isn't told where to arrive. Here the panel stays open and asks for
  // the document's description; once that is filled in, the same call brings up the actions.
  await next(page);
  await expect(openPanel(page)).toContainText(text('DOCUMENT_DESCRIPTION_ERR'));
  await page.getByLabel(text('DOCUMENT_DESCRIPTION_PLACEHOLDER')).fill('Tour order');
  await next(page);
  // Tapped twice, but the list of saves checked below has room for a single draft.
  await tapTwice(page.locator('app-forms-action-sheet').getByRole('button', { name: 'Save Draft' }));
  await confirmResult(page, 'DRAFT SAVED');
  await closeUploadStatus(page, '1 out of 1');
  // The number given to the draft appears in the form. Forwarding must go on with that application
  // and not create another.
  await expect(openPanel(page)).toContainText('TO5001');
  await expect(button(page, text('DOWNLOAD_APPLICATION_BTN'))).toBeEnabled();

  await button(page, text('PROCEED_BTN')).click();
  await act(page, 'Save & Forward');
  await sendTo(page, 'Bimal Sen');
  await confirmResult(page, 'FORWARDED');
  await expect(page).toHaveURL('/module-features');
  const sent = sandbox.requests(SAVE).map(({ body }) => body.req.data);
  // Exactly two saves are expected, the draft with 'E' and the forwarding with 'F'. The first has
  // no requestId yet, and the second carries the 5001 that the first was given.
  expect(sent.map(({ actionType }) => actionType)).toEqual(['E', 'F']);
  expect(sent[0]).toMatchObject({ requestId: null, stayDuration: '4', advanceAmt: '500', approveAdvancedAmt: '' });
  expect(sent[1]).toMatchObject({ requestId: '5001', forwardingAuthId: '901', intTourApplicationId: 705001 });
  expectEachOnce(sandbox);

  const authority = await visitor(browser, baseURL, sandbox, 'HO100', 'HHOA');
  await takeAction(authority, 'Tour for Inspection');
  await next(authority, 'JOURNEY_DETAILS');
  await expect(cards(authority).nth(1).getByLabel(text('ARRIVAL_DESTINATION'))).toHaveValue('Northtown');
  await next(authority, 'TOUR_DETAILS');
  await expect(openPanel(authority)).toContainText('12 Hill Road');
  await next(authority, 'ADVANCE_DETAILS');
  const approved = authority.getByLabel(text('APPROVED_AMOUNT'));
  // One more than the 500 asked for is refused, and 500 itself passes, so the approved amount may
  // equal the request but not exceed it.
  await approved.fill('501');
  await next(authority);
  await expect(openPanel(authority)).toContainText(text('ERROR_ADV_AMOUNT_LIMT_REQUIRED'));
  await approved.fill('500');
  await next(authority, 'UPLOAD_DOCUMENT');
  await download(authority, 'Tour order', 'order.pdf');
  await button(authority, text('PROCEED_BTN')).click();
  await decide(authority, 'Approve');
  expect(sandbox.state.applications[0]).toMatchObject({ requestId: '5001', status: 'A', holder: '' });
});

test('journeys are added up to six, follow one another, and are sent until the server knows of their end', async ({
  page,
  sandbox,
}) => {
  test.slow();
  await signInAt(page, sandbox, 'HO100', 'HHOA');
  await takeAction(page, SEEDED);
  await next(page, 'JOURNEY_DETAILS');
  expectEachOnce(sandbox);
  const add = button(page, text('ADD_MORE_BTN'));
  // The application comes with two journeys, so the first press makes three and the fourth makes
  // six. At six the button for adding disappears.
  for (let count = 3; count <= 6; count++) {
    await add.click();
    await expect(cards(page)).toHaveCount(count);
  }
  await expect(add).toBeHidden();
  // The delete buttons count from 1, unlike travel() and nth(), which count from 0.
  const remove = (row: number) => button(page, `DELETE ${row}`).click();
  // Deleting from the end keeps the numbers of the remaining cards as they are. This leaves 1, 2
  // and 3; removing 2 then makes the former third, still empty, the second card.
  for (const row of [6, 5, 4]) await remove(row);
  await remove(2);
  await expect(cards(page)).toHaveCount(2);
  // The journey before it ended on the 4th; the deleted one doesn't count.
  await cards(page)
    .nth(1)
    .getByRole('textbox', { name: text('DEPARTURE_DATE') })
    .press('Enter');
  // The comma before the number and the space after it keep 4 from matching 14 or 24.
  const day = (number: number) =>
    page.locator('mat-calendar').getByRole('button', { name: new RegExp(`, ${number} `) });
  await expect(day(3)).toHaveAttribute('aria-disabled', 'true');
  await day(4).click();
  await expect(page.locator('mat-calendar')).toHaveCount(0);
  await travel(page, 1, [4, 5], ['Rivertown', 'Northtown']);
  // Moving the first arrival to the 5th, after the second departure was set to the 4th, breaks the
  // order from behind, where the second card's calendar can't prevent it. next() has to report it
  // on that card. Departing on the 5th is then enough, as the same day is allowed.
  await pickDay(cards(page).nth(0), text('ARRIVAL_DATE'), 5);
  await next(page);
  await expect(cards(page).nth(1)).toContainText(text('ERROR_DATE_RANGE'));
  await pickDay(cards(page).nth(1), text('DEPARTURE_DATE'), 5);

  await next(page, 'TOUR_DETAILS');
  await next(page, 'ADVANCE_DETAILS');
  await page.getByLabel(text('APPROVED_AMOUNT')).fill('400');
  await button(page, text('PROCEED_BTN')).click();
  await act(page, 'Save Draft');
  await confirmResult(page, 'press PROCEED button now to approve application');
  // The screen showed two journeys, but three rows are sent: the first unchanged, the deleted one
  // with its id and the flag 'D', and the new one without an id. Leaving the deleted row out would
  // not tell the server of its end.
  const [{ body }] = sandbox.requests(SAVE);
  const rows = body.req.data.tourList.map((row: Record<string, string>) => [
    row['journeyDetailsId'],
    row['journeyDeleteFlag'],
    row['farePaid'],
  ]);
  // What the app doesn't show goes back as it came.
  expect(rows).toEqual([
    ['1', 'I', 80],
    ['2', 'D', 80],
    ['', 'I', ''],
  ]);
  // After the save the deleted journey must not come back to the screen, so two cards are expected
  // again.
  await next(page, 'JOURNEY_DETAILS');
  await expect(cards(page)).toHaveCount(2);
});

test('a tour that did not come can be neither changed nor sent', async ({ page, sandbox }) => {
  await signInAt(page, sandbox, 'HO100', 'HHOA');
  // Only the tour's own data fails to come. The employee's details still appear in the open panel,
  // while both the way forward and PROCEED stay disabled, so a half-loaded application can't be
  // saved over the stored one.
  sandbox.fail(`${GATEWAY}/searchTourApplicationDetailsFromInbox`, { errDesc: 'E1:The tours are being moved' });
  await takeAction(page, SEEDED);
  await expect(page.getByText('The tours are being moved')).toBeVisible();
  await expect(openPanel(page)).toContainText('Upper Division Clerk');
  await expect(button(page, text('NEXT_BTN')).first()).toBeDisabled();
  await expect(button(page, text('PROCEED_BTN'))).toBeDisabled();
  await expect(button(page, text('DOWNLOAD_APPLICATION_BTN'))).toHaveCount(0);
});

for (const language of ['eng', 'ben'] as const) {
  test(`a tour fits small screens (${language})`, async ({ page, sandbox, browser, baseURL }, info) => {
    test.slow();
    const look = looks(info);
    const said = textsOf(language);
    const panels = ['JOURNEY_DETAILS', 'TOUR_DETAILS', 'ADVANCE_DETAILS', 'UPLOAD_DOCUMENT'];
    // The holder is written as user and role, and decides whose turn the application is. It is set
    // in the sandbox before the sign-in, so that the employee finds the application among his own
    // to act on.
    sandbox.state.applications.find(({ subject }) => subject.startsWith(SEEDED))!.holder = 'ANITA01/ULVO';
    await signInAt(page, sandbox, 'ANITA01', 'ULVO', language);
    await takeAction(page, SEEDED, said);
    await expect(openPanel(page)).toContainText('2001');
    await look(page, 'employee');
    for (const panel of panels) {
      await next(page, panel, said);
      await look(page, panel);
    }

    // Handed to the authority the same way, without forwarding it through the form, before the
    // second visitor signs in.
    sandbox.state.applications.find(({ subject }) => subject.startsWith(SEEDED))!.holder = 'HO100/HHOA';
    const authority = await visitor(browser, baseURL, sandbox, 'HO100', 'HHOA', language);
    await takeAction(authority, SEEDED, said);
    // The first three names lead as far as the advance. The approved amount is left empty there,
    // so the next step has no panel to arrive at, and the look taken afterwards is of the message
    // for the missing amount.
    for (const panel of panels.slice(0, 3)) await next(authority, panel, said);
    await next(authority, '', said);
    await look(authority, 'missing amount');
  });
}
