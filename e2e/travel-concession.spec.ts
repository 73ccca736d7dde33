/*
 * Takes the travel concession form through drafting, passengers, forwarding and approval, in a
 * browser and on a simulated phone, with a sandbox answering its requests. Some tests start from a
 * blank form as an employee, others open an application that the sandbox already holds. Passengers
 * are kept in a sheet of their own with its own save request, and it can be opened once the
 * journey has been saved with a draft. The tests check the page as well as the recorded requests,
 * among them that double taps send a thing once. The panels build on one another: the type decides
 * the blocks and places offered later.
 */
import { Locator, Page } from '@playwright/test';
import { expectAccessible } from './accessible';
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
import { holdAnswers, tapTwice, textsOf } from './employee';
import { expect, test } from './sandbox';
import { signInAt } from './signed-in';

const text = textsOf('eng');
const GATEWAY = '/mobile/app/ws/gateway/r/p';
const LOOKUPS = '/mobile/app/ws/lov/r/p';
const SAVE = `${GATEWAY}/saveLtcHtcTcApplication`;
const PASSENGERS = `${GATEWAY}/saveLtcHtcTcAppRelationShipDetails`;
/**
 * In the order in which the form opens them. The employee's own details come before these and are
 * open from the start, so they are not listed.
 */
const PANELS = ['APPL_TYPE', 'TC_BLOCK_YR', 'JOURNEY_DETAILS', 'ADVANCE_DETAILS', 'OTHR_DETAILS', 'UPLOAD_DOCUMENT'];
const SEEDED = 'Travel concession for the block';
/**
 * Turns a label such as FORWARD into Forward, the form in which the action sheet shows it. Bengali
 * script has no letter case and passes through unchanged.
 */
const titleCase = (name: string) => name.charAt(0) + name.slice(1).toLowerCase();
const cards = (place: Page | Locator) => place.locator('app-row-cards section');
const sheet = (page: Page) => page.locator('app-passenger-details');

async function chooseBlock(page: Page, from: string): Promise<void> {
  const field = page.getByRole('textbox', { name: text('FROM_YR') });
  const row = page.getByRole('row', { name: from });
  // It doesn't open before the blocks have come.
  await expect(async () => {
    // Enter is pressed only while the row is not showing, so a repeated attempt leaves a list that
    // has opened alone. The short wait makes an attempt fail quickly, and toPass then tries again.
    if (!(await row.isVisible())) await field.press('Enter');
    await expect(row).toBeVisible({ timeout: 500 });
  }).toPass();
  await row.click();
  // Clicking the row merely marks the block; submitting puts it into the field.
  await button(page, text('SUBMIT_BTN')).click();
  await expect(field).toHaveValue(from);
}

async function openPassengers(page: Page): Promise<Locator> {
  // Each journey can have such a button, so the first is taken. It is tapped twice to show that
  // this does no harm, and the wait for a card makes sure the sheet is filled before a test goes
  // on.
  await tapTwice(button(page, text('ADD_PASSENGER')).first());
  await expect(cards(sheet(page)).first()).toBeVisible();
  return sheet(page);
}

/**
 * Stops at the journeys, since that panel is where the tests using this begin their work.
 */
async function openSeeded(page: Page): Promise<void> {
  await takeAction(page, SEEDED);
  for (const panel of ['APPL_TYPE', 'TC_BLOCK_YR', 'JOURNEY_DETAILS']) await next(page, panel);
}

test('a travel concession goes from draft to approval', async ({ page, sandbox, browser, baseURL }) => {
  test.slow();
  await signInAt(page, sandbox, 'ANITA01', 'ULVO');
  await openForm(page, 'Travel Concession', 'Travel');
  await next(page, 'APPL_TYPE');
  await select(page, 'APPL_TYPE', 'LTC');
  await select(page, 'APPL_SUB_TYPE', 'Outside India');
  await next(page, 'TC_BLOCK_YR');
  await chooseBlock(page, '01/01/2026');
  // For this type the last concession is already known, so the date is filled in without the
  // employee's doing.
  await expect(page.getByRole('textbox', { name: text('LAST_LTC_DATE') })).toHaveValue('12/05/2021');
  await next(page, 'JOURNEY_DETAILS');
  await pickDay(page, text('DEPARTURE_DATE'), 10);
  await page.getByLabel(text('FROM_TIME_FORMAT')).fill('9:05 AM');
  // For travel outside India the places are countries chosen from a list; for other kinds they are
  // typed.
  await select(page, 'DEPARTURE_SOURCE', 'Nepal');
  await pickDay(page, text('ARRIVAL_DATE'), 11);
  await page.getByLabel(text('TO_TIME_FORMAT')).fill('6:00 PM');
  await select(page, 'ARRIVAL_DESTINATION', 'Bhutan');
  await select(page, 'MODE_OF_TRAVEL', 'Train');
  await page.getByLabel(text('TOUR_HEADQUARTER')).fill('Northtown');
  // The line break is deliberate: the authority must later see the text with both lines intact.
  await page.getByLabel(text('DESTINATION'), { exact: true }).fill('The hills\nand the lake');
  // Passengers belong to a saved journey, so there is no button for them until the draft has been
  // filed.
  await expect(button(page, text('ADD_PASSENGER'))).toHaveCount(0);
  await next(page, 'ADVANCE_DETAILS');
  await select(page, 'ADVANCE_REQ', 'NO');
  await next(page, 'OTHR_DETAILS');
  await select(page, 'LEAVE_REQ', 'NO');
  await next(page, 'UPLOAD_DOCUMENT');
  await choose(page.locator('app-document-upload'), pdf('ticket.pdf'));
  // A file alone is not enough; the button stays disabled until the description is there too.
  await expect(button(page, text('PROCEED_BTN'))).toBeDisabled();
  await page.getByLabel(text('DOCUMENT_DESCRIPTION_PLACEHOLDER')).fill('Ticket');
  await next(page);
  const actions = page.locator('app-forms-action-sheet').getByRole('button');
  // A new application offers no forwarding yet. It has to become a draft first, which also makes
  // room for the passengers.
  await expect(actions).toHaveText(['Save Draft', 'Close']);
  await tapTwice(actions.first());
  await closeUploadStatus(page, '1 out of 1');
  await confirmResult(page, 'DRAFT SAVED');
  await expect(openPanel(page)).toContainText('TC5001');
  // Once the draft is filed, its type can no longer be changed.
  await expect(page.getByRole('combobox', { name: text('APPL_TYPE') })).toBeDisabled();

  await next(page, 'TC_BLOCK_YR');
  await next(page, 'JOURNEY_DETAILS');
  const passengers = await openPassengers(page);
  // The first card comes with the employee as passenger, leaving the age to be filled in. Saving
  // without it must show the message and keep the sheet open.
  await expect(passengers.getByLabel(text('PASSENGER_NAME'))).toHaveValue('Anita Ghosh');
  await expect(passengers.getByRole('combobox')).toHaveText('Self');
  await button(page, text('SAVE_BTN')).click();
  await expect(passengers).toContainText(text('REQUIRED'));
  await passengers.getByLabel(text('AGE')).fill('41');
  // Tapped twice on purpose; a single passenger request is expected further down.
  await tapTwice(button(page, text('SAVE_BTN')));
  await page
    .getByRole('dialog')
    .filter({ hasText: text('DIALOG.PASSENGER_MSG') })
    .getByRole('button')
    .click();
  await expect(passengers).toBeHidden();

  await button(page, text('PROCEED_BTN')).click();
  await act(page, 'Forward');
  await sendTo(page, 'Bimal Sen');
  await confirmResult(page, 'FORWARDED');
  await expect(page).toHaveURL('/module-features');

  const sent = sandbox.requests(SAVE).map(({ body }) => body.req.data);
  // The draft and the forwarding are the two saves, and the known last date must go along with
  // both.
  expect(sent.map(({ actionType, lastLtctakenDate }) => [actionType, lastLtctakenDate])).toEqual([
    ['E', '12/05/2021'],
    ['F', '12/05/2021'],
  ]);
  // The journey keeps an id of its own in the second save, together with the place that was
  // chosen.
  expect(sent[1].journeyList[0]).toMatchObject({ journeyDetailsId: '500101', journeySource: 'Nepal' });
  expect(sandbox.requests(PASSENGERS)).toHaveLength(1);
  expectEachOnce(sandbox);

  const authority = await visitor(browser, baseURL, sandbox, 'HO100', 'HHOA');
  await takeAction(authority, 'Travel concession of the kind LTC');
  await next(authority, 'APPL_TYPE');
  await expect(authority.getByRole('combobox', { name: text('APPL_SUB_TYPE') })).toHaveText('Outside India');
  await next(authority, 'TC_BLOCK_YR');
  // The block that begins on 01/01/2026 covers four years, to the end of 2029.
  await expect(authority.getByRole('textbox', { name: text('TO_YR') })).toHaveValue('31/12/2029');
  await next(authority, 'JOURNEY_DETAILS');
  await expect(authority.getByRole('combobox', { name: text('ARRIVAL_DESTINATION') })).toHaveText('Bhutan');
  await expect(authority.getByLabel(text('DESTINATION'), { exact: true })).toHaveValue('The hills\nand the lake');
  await next(authority, 'ADVANCE_DETAILS');
  await expect(authority.getByRole('combobox', { name: text('ADVANCE_REQ') })).toBeDisabled();
  await next(authority, 'OTHR_DETAILS');
  await next(authority, 'DOWNLOAD_DOCUMENT');
  await download(authority, 'Ticket', 'ticket.pdf');
  await button(authority, text('PROCEED_BTN')).click();
  await decide(authority, 'Approve');
  // Approval leaves the application with nobody, hence the empty holder.
  expect(sandbox.state.applications[0]).toMatchObject({ requestId: '5001', status: 'A', holder: '' });
});

test('passengers are kept with their journey, and an unfinished one with nobody', async ({ page, sandbox }) => {
  test.slow();
  await signInAt(page, sandbox, 'HO100', 'HHOA');
  await openSeeded(page);
  expectEachOnce(sandbox);
  const passengers = await openPassengers(page);
  const names = passengers.getByLabel(text('PASSENGER_NAME'));
  // The first name goes into the card already there; a further card is added for rows 1 and 2. The
  // row number also varies the ages, 40, 39 and 38, and picks a different relationship for each.
  for (const [row, name] of ['Anita Ghosh', 'Rahul Ghosh', 'Tuli Ghosh'].entries()) {
    // The journeys behind the sheet have a button with the same label, so the last one is the
    // sheet's.
    if (row) await button(page, text('ADD_MORE_BTN')).last().click();
    const card = cards(passengers).nth(row);
    await card.getByLabel(text('PASSENGER_NAME')).fill(name);
    await card.getByLabel(text('AGE')).fill(String(40 - row));
    await card.getByRole('combobox').click();
    await page.getByRole('option').nth(row).click();
  }
  // The message has to be dismissed before the sheet closes, and waiting for that keeps the next
  // opening from finding the old sheet.
  const save = async () => {
    await button(page, text('SAVE_BTN')).click();
    await page
      .getByRole('dialog')
      .filter({ hasText: text('DIALOG.PASSENGER_MSG') })
      .getByRole('button')
      .click();
    await expect(passengers).toBeHidden();
  };
  await save();
  await openPassengers(page);
  await expect(names).toHaveCount(3);
  await button(page, 'DELETE 2').last().click();
  await save();
  // Makes one string for each request, with one letter for each passenger row in it.
  const flags = sandbox
    .requests(PASSENGERS)
    .map(({ body }) =>
      body.req.data.passengerDtlList.map((row: Record<string, string>) => row['passengerDeleteFlag']).join(''),
    );
  // The second save still sends the removed passenger, marked D in the middle, so three rows go
  // out although two remain on view.
  expect(flags).toEqual(['III', 'IDI']);

  await openPassengers(page);
  await expect(names).toHaveCount(2);
  await expect(names.last()).toHaveValue('Tuli Ghosh');
  // An empty card is added and then dropped by closing instead of saving. It must not count as an
  // unfinished passenger that blocks the journey.
  await button(page, text('ADD_MORE_BTN')).last().click();
  await passengers.getByRole('button', { name: text('CLOSE_BTN') }).click();
  await expect(passengers).toBeHidden();
  await expect(button(page, text('PROCEED_BTN'))).toBeEnabled();
});

test('the last type chosen counts, and brings its own blocks and places', async ({ page, sandbox }) => {
  await signInAt(page, sandbox, 'ANITA01', 'ULVO');
  await openForm(page, 'Travel Concession', 'Travel');
  await next(page, 'APPL_TYPE');
  // Holds back the answers about the sub-types, so that both choices below are made before either
  // is answered.
  const release = await holdAnswers(page, `${LOOKUPS}/getTravelTypeIdForTour`);
  await select(page, 'APPL_TYPE', 'HTC');
  // Anchored because HTC and LTC contain TC as well.
  await select(page, 'APPL_TYPE', /^TC$/);
  release();
  await next(page, 'TC_BLOCK_YR');
  await chooseBlock(page, '01/01/2026');
  await page.getByRole('textbox', { name: text('TO_YR') }).press('Enter');
  await expect(page.getByRole('row')).toHaveCount(2);
  await button(page, text('CANCEL_BTN')).click();
  // A single id shows that blocks were fetched for the type chosen last and not for the one it
  // replaced.
  expect(sandbox.requests(`${LOOKUPS}/Block_Year_LOV`).map(({ body }) => body.req.int_travel_type_id)).toEqual(['65']);

  // Without a known last date the employee tells it: it lies before the block.
  await pickDay(page, text('LAST_LTC_DATE'), 14);
  // Day 14 lands in December 2025, the month before the block that starts on 01/01/2026.
  await expect(page.getByRole('textbox', { name: text('LAST_LTC_DATE') })).toHaveValue('14/12/2025');
  await next(page, 'JOURNEY_DETAILS');
  // For this type the place is free text, unlike the list of countries used further down.
  await page.getByLabel(text('DEPARTURE_SOURCE')).fill('Northtown');

  const header = (key: string) => page.locator('mat-expansion-panel-header').filter({ hasText: text(key) });
  // Clicking a panel's header goes back to it, which next cannot do.
  await header('APPL_TYPE').click();
  await select(page, 'APPL_TYPE', 'LTC');
  await select(page, 'APPL_SUB_TYPE', 'Outside India');
  await next(page, 'TC_BLOCK_YR');
  // A block belongs to its type, so changing the type empties it and another must be chosen.
  await expect(page.getByRole('textbox', { name: text('FROM_YR') })).toHaveValue('');
  await chooseBlock(page, '01/01/2022');
  await next(page, 'JOURNEY_DETAILS');
  await select(page, 'DEPARTURE_SOURCE', 'Nepal');
  await header('APPL_TYPE').click();
  await select(page, 'APPL_SUB_TYPE', 'Inside India');
  // Changing just the sub-type keeps the block, so nothing is chosen here. The place is emptied
  // all the same, because Nepal came from the list for travel outside India.
  await next(page, 'TC_BLOCK_YR');
  await next(page, 'JOURNEY_DETAILS');
  await expect(page.getByLabel(text('DEPARTURE_SOURCE'))).toHaveValue('');
});

test('a concession that nothing is known for tells it once, and goes back once', async ({ page, sandbox }) => {
  await signInAt(page, sandbox, 'ANITA01', 'ULVO');
  // Four lookups fail together, yet the employee is to see one message. Each is set to fail nine
  // times, so that asking again does not succeed by chance.
  for (const lookup of ['empBasicDtlsAfterLoanApp', 'Country_List_LOV', 'Mode_of_Travel_List_LOV', 'Relationship_LOV'])
    sandbox.fail(`${LOOKUPS}/${lookup}`, { errDesc: 'E1:The lists are being moved', times: 9 });
  await openForm(page, 'Travel Concession', 'Travel');
  const alert = page.getByRole('dialog');
  // Playwright refuses to click when several elements match, so a second dialog with a button
  // would fail here.
  await alert.getByRole('button').click();
  await expect(page).toHaveURL('/module-features');
  await expect(alert).toHaveCount(0);
});

test('a phone keeps the times of a journey in order, and its back key closes the passengers first', async ({
  page,
  sandbox,
}) => {
  test.slow();
  await sandbox.device('android');
  await signInAt(page, sandbox, 'HO100', 'HHOA');
  await openSeeded(page);
  const phone = page.locator('simulated-phone');
  const pressBack = () => page.evaluate(() => window.simulatedPhone.pressBack());
  const arrival = (row: number) =>
    cards(page)
      .nth(row)
      .getByRole('textbox', { name: text('TO_TIME_FORMAT') });

  await arrival(0).press('Enter');
  // The phone's picker works with 24 hours, while the field shows the same time as 6:30 PM.
  await expect(phone.getByLabel('time')).toHaveValue('18:30');
  // A time that the journey does not allow is refused with a message, and the field keeps its
  // former value.
  await phone.getByLabel('time').fill('09:04');
  await phone.getByRole('button', { name: 'Set' }).click();
  await expect(phone.getByRole('status')).toHaveText(text('DIALOG.ARRIVAL_TIME_LIMIT_ERROR_MSG'));
  await expect(arrival(0)).toHaveValue('6:30 PM');
  // The first of these buttons adds a journey. It becomes the third card, index 2, and has no
  // dates yet, so asking for its time brings an alert instead of the picker.
  await button(page, text('ADD_MORE_BTN')).first().click();
  await arrival(2).press('Enter');
  const alert = phone.getByRole('alertdialog');
  await expect(alert).toContainText(text('DIALOG.DATE_ERR'));
  await alert.getByRole('button').click();

  await openPassengers(page);
  // The first press closes the sheet and stays on the form; the second asks before the form is
  // left.
  await pressBack();
  await expect(sheet(page)).toBeHidden();
  await expect(page).toHaveURL('/travel-concession');
  await pressBack();
  await expect(alert).toContainText(text('DIALOG.BACK_MSG'));
  await alert.getByRole('button', { name: text('DIALOG.GO_BACK_STATUS') }).click();
  await expect(page).toHaveURL('/notification');
});

for (const language of ['eng', 'ben'] as const) {
  test(`a draft is told in the language ${language}`, async ({ page, sandbox }, info) => {
    test.slow();
    const look = looks(info);
    const said = textsOf(language);
    // Handed to the employee before she signs in, so that the stored application turns up as her
    // own. The search must find it, otherwise the assignment throws.
    sandbox.state.applications.find(({ subject }) => subject.startsWith(SEEDED))!.holder = 'ANITA01/ULVO';
    await signInAt(page, sandbox, 'ANITA01', 'ULVO', language);
    await takeAction(page, SEEDED, said);
    await expect(openPanel(page)).toContainText('2001');
    await look(page, 'EMPLOYEE_DETAILS');
    for (const panel of PANELS) {
      await next(page, panel, said);
      await look(page, panel);
      // The steps below concern passengers and apply to the journeys alone.
      if (panel !== 'JOURNEY_DETAILS') continue;
      await button(page, said('ADD_PASSENGER')).first().click();
      await expect(cards(sheet(page))).toHaveCount(1);
      await button(page, said('SAVE_BTN')).click();
      await expect(sheet(page)).toContainText(said('REQUIRED'));
      await look(page, 'PASSENGER_DETAILS');
      await expectAccessible(page);
      // The sheet is closed unsaved, as it lies over the form and would be in the way of the next
      // panel.
      await sheet(page)
        .getByRole('button', { name: said('CLOSE_BTN') })
        .click();
      await expect(sheet(page)).toBeHidden();
    }
    await next(page, '', said);
    await look(page, 'actions');
    // The texts hold this label in capitals, but the action is found by its capitalised form.
    await act(page, titleCase(said('FORWARD_BTN')));
    await expect(page.getByRole('row', { name: 'Bimal Sen' })).toBeVisible();
    await look(page, 'authorities');
  });
}
