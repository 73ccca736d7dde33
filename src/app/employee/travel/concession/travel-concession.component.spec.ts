/*
 * Drives the travel concession screen against a mocked server, from opening through to the data
 * that a save or a decision sends. Each test calls open() first, which builds the server anew,
 * clears the recorded calls and renders the component, and then works on its form or its buttons.
 * proceed() clicks the button that starts an action and hands back what reached the server, so an
 * empty list means that nothing was sent. The stored claim and the expected submission share
 * constants, so a field that changes its name or format on the way shows up as a difference.
 */
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { MatBottomSheet } from '@angular/material/bottom-sheet';
import { of, throwError } from 'rxjs';
import { SharedDataService } from '../../../core/navigation/shared-data.service';
import { SOMETHING_WENT_WRONG } from '../../../core/request/server-text';
import { actionEnded, screenSurroundings } from '../../application/testing/screen-surroundings';
import { ConcessionForm } from './concession-form';
import { PassengerDetailsData } from './passengers/passenger-details.component';
import { TravelConcessionComponent } from './travel-concession.component';

/**
 * Keyed by the id that getLov is asked for. An empty list is still an answer, as for the blocks of
 * years, whereas an id without rows makes the request fail.
 */
const ROWS: Record<string, object[]> = {
  empBasicDtlsAfterLoanApp: [{ employee_no: '2001', int_employee_id: 52001 }],
  Country_List_LOV: [
    { int_country_id: 7, country_name: 'Nepal' },
    { int_country_id: 8, country_name: 'Bhutan' },
  ],
  Mode_of_Travel_List_LOV: [{ travelmodeid: 3, modedesc: 'Train' }],
  Relationship_LOV: [{ int_other_master_id: 21, master_descr: 'Self' }],
  Block_Year_LOV: [],
  Last_LTC_Taken_date_LOV: [{ val: '12/05/2021' }],
};

/** What comes and goes under the same names. */
const FILED = {
  ltcHtctcTypeRadioFlag: 'LTC',
  ltcLocTypeRadioFlag: 'O',
  lastLtctakenDate: '03/02/2020',
  headquarter: 'Northtown',
  placeVisitedDesc: 'The hills',
  advancedReqFlag: 'Y',
  leaveReqFlag: 'Y',
  natureOfLeave: 'Earned Leave',
  leaveFromDt: '04/01/2027',
  leaveToDt: '08/01/2027',
  periodOfLeave: 5,
};
/**
 * Just the fields that are equal in both directions. Row ids and the mode are left out because
 * they come as numbers and go as strings: 31 comes in and '31' goes out.
 */
const JOURNEY = {
  journeySource: 'Nepal',
  journeySourceDate: '04/01/2027',
  departureTime: '9:05 AM',
  journeyDestination: 'Bhutan',
  journeyDestDate: '05/01/2027',
  arrivalTime: '6:30 PM',
};
/**
 * The claim as the server tells it, with ids and amounts as numbers. The approved amount is null
 * because nobody has decided yet. A save is answered with this same record.
 */
const STORED = {
  ...FILED,
  ...{ requestId: 77, applicationId: 'TC77', intltcHtcApplicationId: 700077, intBlockYrId: 92 },
  ...{ blockYrFromDt: '01/01/2026', blockYrToDt: '31/12/2029' },
  ...{ totalAmount: 1800.5, appliedAdvanceAmt: 1500, approveAdvancedAmt: null },
  expendList: [{ intExpenditureId: 41, expenditureDesc: 'Train', amount: 1800.5 }],
  journeyList: [{ ...JOURNEY, journeyDetailsId: 31, intSourceCountryId: 7, intCountryId: 8, intModeId: 3 }],
};

describe('a travel concession', () => {
  let server: Record<string, ReturnType<typeof vi.fn>>;
  let fixture: ComponentFixture<TravelConcessionComponent>;
  let offered: string[];
  const alert = vi.fn<(...texts: string[]) => Promise<void>>(async () => undefined);
  const pop = vi.fn();
  const toast = vi.fn();
  const screen = () => fixture.componentInstance as unknown as { form: ConcessionForm };

  // Leaving out `stored` opens a new application. Null stands for a claim that was asked for but
  // that the server doesn't have, so the two must not be merged.
  async function open({
    role = 'ULVO',
    stored = undefined as object | null | undefined,
    action = '',
    answers = ROWS as Record<string, object[] | undefined>,
  }) {
    // Forgets the calls of earlier tests but keeps the implementations, so `alert` still returns a
    // promise. Without it, the counts of alerts and of leaving the screen would add up over the
    // tests.
    vi.clearAllMocks();
    // The index of a type is added to 63, so "LTC" gets 63, "HTC" 64 and "TC" 65. Saves and
    // decisions alike arrive at saveHTCLTCTC.
    server = {
      getLov: vi.fn(({ id }: { id: string }) => (answers[id] ? of(answers[id]) : throwError(() => 'failed'))),
      getTravelId: vi.fn(() =>
        of(['LTC', 'HTC', 'TC'].map((traveltypeabbr, id) => ({ traveltypeid: 63 + id, traveltypeabbr }))),
      ),
      getTravelDetailsFromNotification: vi.fn(() => of(stored)),
      getDownloadFileList: vi.fn(() => of({ files: [] })),
      forwardTourList: vi.fn(() => of({ appAuthList: [{}] })),
      saveHTCLTCTC: vi.fn(() => of(STORED)),
    };
    // Notes the names of the buttons that can be used, then picks the action by name among all of
    // them, disabled ones included. That way a test can try an action on an invalid form. A name
    // that no button has gives -1.
    const act: Parameters<typeof screenSurroundings>[0]['act'] = (buttons) => {
      offered = buttons.filter(({ hidden, disabled }) => !hidden && !disabled).map(({ name }) => name);
      return buttons.findIndex(({ name }) => name === action);
    };
    const choice = { forwardingAuthId: '31', appAuthorityRoleAbbr: 'HHOA' };
    TestBed.configureTestingModule({ providers: screenSurroundings({ server, role, choice, act, alert, pop, toast }) });
    // Has to come before the component is created, whose constructor already looks for a request
    // that was taken over. Null passes this check too, since that claim is asked for as well.
    if (stored !== undefined) TestBed.inject(SharedDataService).update({ data: { requestId: '77', empId: '52001' } });
    fixture = TestBed.createComponent(TravelConcessionComponent);
    await fixture.whenStable();
  }

  // Returns the data of each call to saveHTCLTCTC since open(), in order. It waits for the action
  // to end first, or the list could be read too early.
  async function proceed() {
    const buttons = [...(fixture.nativeElement as HTMLElement).querySelectorAll('button')];
    buttons.find(({ textContent }) => textContent.includes('PROCEED_BTN'))!.click();
    await actionEnded(fixture);
    return server['saveHTCLTCTC']!.mock.calls.map(([{ data }]) => data);
  }

  // prettier-ignore
  it.each([
    ['its applicant', 'ULVO', 'SAVE_DRAFT_BTN', { actionType: 'E' }],
    ['its applicant', 'ULVO', 'FORWARD_BTN', { actionType: 'F', forwardingAuthId: '31', appAuthorityRoleAbbr: 'HHOA' }],
    ['its applicant', 'ULVO', 'CANCEL_BTN', { actionType: 'R' }],
    ['an authority', 'HHOA', 'SAVE_DRAFT_BTN', { actionType: 'E' }],
    ['an authority', 'HHOA', 'APPROVE_BTN', { actionType: 'A' }],
    ['an authority', 'HHOA', 'REJECT_BTN', { actionType: 'R' }],
  ])('goes back as it came from %s (%s, %s)', async (_who, role, action, differing) => {
    await open({ role, stored: STORED, action });
    const isApplicant = role === 'ULVO';
    const [sent] = await proceed();
    // Saving and closing are open to both roles, but an applicant forwards or cancels where an
    // authority approves or rejects.
    const decisions = isApplicant ? ['FORWARD_BTN', 'CANCEL_BTN'] : ['APPROVE_BTN', 'REJECT_BTN'];
    expect(offered).toEqual(['CLOSE_BTN', 'SAVE_DRAFT_BTN', ...decisions]);
    // Expected three times over: in the submission itself, in its expenditure row and in its
    // journey row.
    const common = {
      intltcHtcApplicationId: 700077,
      intEmployeeId: '52001',
      requestType: 'LTCAPPLI',
      requestId: '77',
      dscFlag: false,
      actionType: differing.actionType,
    };
    // Later spreads win, so `differing` comes last and replaces the null authority when the claim
    // is forwarded. An authority's approved amount starts from the advance applied for: null was
    // stored, and '1500' goes out. The mode's name 'Train' isn't in the stored journey but is
    // looked up from mode 3.
    expect(sent).toEqual({
      ...FILED,
      ...common,
      ...{ travelTypeId: 63, intBlockYrId: 92, totalAmount: '1800.5', appliedAdvanceAmt: '1500' },
      ...(isApplicant ? { essFlag: 'Y', approveAdvancedAmt: '' } : { essFlag: 'N', approveAdvancedAmt: '1500' }),
      ...{ forwardingAuthId: null, appAuthorityRoleAbbr: null },
      expendList: [{ ...common, intExpenditureId: '41', expenditureDesc: 'Train', amount: '1800.5' }],
      journeyList: [
        {
          ...JOURNEY,
          ...common,
          ...{ journeyDetailsId: '31', intSourceCountryId: '7', intCountryId: '8' },
          ...{ intModeId: '3', modeOfTravel: 'Train', journeyDistance: '', farePaid: '' },
        },
      ],
      ...differing,
    });
  });

  // Each case is just over a limit: 1900 against an expenditure of 1800.5, 1501 against an advance
  // of 1500, and a journey repeated under another id, so that both cover the same days.
  it.each([
    ['an advance beyond its expenditure', { appliedAdvanceAmt: 1900 }, 'PROPOSED_EXPD_ERR'],
    ['an approval beyond the advance', { approveAdvancedAmt: 1501 }, 'ERROR_ADV_AMOUNT_LIMT_REQUIRED'],
    [
      'journeys that overlap',
      { journeyList: [...STORED.journeyList, { ...STORED.journeyList[0], journeyDetailsId: 32 }] },
      'ERROR_DATE_RANGE',
    ],
  ])('is not decided on with %s, and its panel says so', async (_what, stored, message) => {
    await open({ role: 'HHOA', stored: { ...STORED, ...stored }, action: 'APPROVE_BTN' });
    expect(await proceed()).toEqual([]);
    const errors = (fixture.nativeElement as HTMLElement).querySelectorAll('mat-error');
    expect([...errors].map(({ textContent }) => textContent.trim())).toContain(message);
  });

  it('is saved without what was not asked for, and its places as they were typed', async () => {
    // Both questions are answered with "N", while the stored leave fields stay filled, to show
    // that the answer decides what is sent and not what was stored.
    const questions = { advancedReqFlag: 'N', leaveReqFlag: 'N', expendList: [], appliedAdvanceAmt: null };
    const [journey] = STORED.journeyList;
    const journeyList = [{ ...journey, journeyDetailsId: null, intSourceCountryId: null, intCountryId: null }];
    const stored = { ...STORED, ...questions, ltcHtctcTypeRadioFlag: 'HTC', ltcLocTypeRadioFlag: null, journeyList };
    await open({ role: 'HHOA', stored, action: 'SAVE_DRAFT_BTN' });
    const [sent] = await proceed();
    // Without an advance the approved amount is absent even for an authority, while the advance
    // itself goes as 0.
    expect(sent).not.toHaveProperty('approveAdvancedAmt');
    expect(sent).toMatchObject({ travelTypeId: 64, ltcLocTypeRadioFlag: '', appliedAdvanceAmt: 0 });
    expect(sent).toMatchObject({ periodOfLeave: '', natureOfLeave: '', leaveFromDt: '', leaveToDt: '' });
    // A missing row id stays null, but missing country ids become empty strings. The typed name
    // 'Nepal' is kept even though the list has a country of that name.
    const added = { journeyDetailsId: null, intSourceCountryId: '', intCountryId: '' };
    expect(sent.journeyList[0]).toMatchObject({ ...added, journeySource: 'Nepal' });
  });

  it.each([null, {}, { appAuthList: [] }])('goes nowhere when the authorities are %j', async (answer) => {
    await open({ stored: STORED, action: 'FORWARD_BTN' });
    // Set after open(), which creates the mocks afresh and would otherwise replace this answer.
    server['forwardTourList']!.mockReturnValue(of(answer));
    expect(await proceed()).toEqual([]);
    expect(toast.mock.lastCall).toEqual(['DIALOG.FORWARDING_AUTHORITIES_NOT_FOUND_ERROR_MSG']);
  });

  it('is saved with its passengers, but not an advance that is being changed', async () => {
    await open({ stored: STORED });
    const sheets = TestBed.inject(MatBottomSheet);
    // Keeps the sheet from really opening. The result is one that closes at once without a value,
    // and the test then reads the data that it was given.
    const opened = vi.spyOn(sheets, 'open').mockReturnValue({ afterDismissed: () => of(undefined) } as never);
    screen().form.controls.advanceDetails.controls.advanceAmt.setValue('99999');
    await fixture.whenStable();
    const buttons = [...(fixture.nativeElement as HTMLElement).querySelectorAll('button')];
    buttons.find(({ textContent }) => textContent.includes('ADD_PASSENGER'))!.click();
    const [, config] = opened.mock.lastCall!;
    // The stored advance of 1500 goes along, not the 99999 just typed. Amounts taken from the
    // stored record stay numbers here, unlike in a submission.
    expect((config!.data as PassengerDetailsData).application).toMatchObject({
      ...{ headquarter: 'Northtown', requestId: '77' },
      ...{ advancedReqFlag: 'Y', totalAmount: 1800.5, appliedAdvanceAmt: 1500 },
    });
  });

  // The first case finds no claim, the second makes one list fail by giving it no rows, and the
  // third has a type that getTravelId doesn't name.
  it.each([
    ['the application', null, ROWS, 'DIALOG.APPLICATION_DETAILS_ERROR_MSG'],
    ['its blocks of years', STORED, { ...ROWS, Block_Year_LOV: undefined }, 'DIALOG.BLOCK_YEAR_ERROR_MSG'],
    ['its type', { ...STORED, ltcHtctcTypeRadioFlag: 'XTC' }, ROWS, SOMETHING_WENT_WRONG],
  ])('leads back when the server does not know %s', async (_what, stored, answers, message) => {
    await open({ stored, answers });
    // The second argument of an alert is its message. The comparison also proves that there is one
    // alert and that the screen is left once, not once per failed request.
    expect([alert.mock.calls.map(([, told]) => told), pop.mock.calls.length]).toEqual([[message], 1]);
  });

  it('leads from the last panel to the first that lacks something', async () => {
    await open({});
    const panels = () => [...(fixture.nativeElement as HTMLElement).querySelectorAll('mat-expansion-panel')];
    [...panels().at(-1)!.querySelectorAll('button')].at(-1)!.click();
    await fixture.whenStable();
    // The first group of the form is incomplete, and its panel is the second one, index 1, because
    // a panel without a group of the form precedes it.
    expect(panels().findIndex((panel) => panel.classList.contains('mat-expanded'))).toBe(1);
    expect(panels()[1]!.textContent).toContain('REQUIRED');
  });

  // The expected pair is the year of the date and whether the field can be edited. A failed
  // request ends like an empty answer: the user is asked.
  it.each([
    ['is known', [{ val: '12/05/2021' }], [2021, false]],
    ['is not', [], [undefined, true]],
    ['can not be found out', undefined, [undefined, true]],
  ])('tells the date of the last one, or asks for it, when it %s', async (_when, rows, expected) => {
    await open({ answers: { ...ROWS, Last_LTC_Taken_date_LOV: rows } });
    const { applicationType, blockDetails } = screen().form.controls;
    applicationType.controls.appType.setValue('LTC');
    const [type] = fixture.debugElement.queryAll(({ name }) => name === 'app-application-type');
    (type!.componentInstance as { typeChosen(): void }).typeChosen();
    const { lastLtctakenDate } = blockDetails.controls;
    const state = () => [lastLtctakenDate.value?.getFullYear(), lastLtctakenDate.enabled];
    expect(state()).toEqual(expected);

    // A date told for one block may lie within another.
    if (lastLtctakenDate.enabled) lastLtctakenDate.setValue(new Date(2027, 0, 1));
    // The block starts on 1 January 2026, so the latest date allowed is the day before, 31
    // December 2025. The entered 1 January 2027 lies beyond it and is dropped, while a date known
    // from the server stays, locked.
    const block = { int_ta_da_block_year_id: '92', bl_from_date: '01/01/2026', bl_to_date: '31/12/2029' };
    blockDetails.choose(block, new Date(2026, 0, 1));
    expect([...state(), blockDetails.maxLastLtcDate()]).toEqual([...expected, new Date(2025, 11, 31)]);
  });
});
