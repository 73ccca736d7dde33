/*
 * Runs the transfer screen against a faked server and checks what it sends, which actions it
 * offers and how its fields affect one another. The helper open builds the screen for a role, with
 * or without a stored application, and fixes which action will be picked. The helper proceed
 * clicks the button and hands back the requests. Both work on variables that open sets anew, so a
 * test has to call open before anything else.
 */
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { SharedDataService } from '../../../core/navigation/shared-data.service';
import { actionEnded, screenSurroundings } from '../../application/testing/screen-surroundings';
import { TransferForm } from './transfer-form';
import { TransferTaComponent } from './transfer.component';

/**
 * The fields as the screen is expected to send them, with dates and amounts as text. The tests
 * spread this into their expectations and replace what differs.
 */
const FILED = {
  manualSystemRadioBtn: 'Y',
  transferOrderNo: 'HO/77',
  transferOrderDate: '02/02/2025',
  oldHeadQuater: 'Northtown',
  oldResAddress: '12 Hill Road',
  newHeadQuater: 'Rivertown',
  newResAddress: '3 Ferry Lane',
  dateOfRelease: '06/02/2025',
  foreOrAfterNoon: '0',
  remarks: 'On request',
  advanceReqFlag: 'Y',
  appliedAdvanceAmt: '1000',
  approveAdvancedAmt: '0',
};
/**
 * Numbers, as the server answers them. The request id is expected to go back as the text '77', the
 * application's key as the number 700077.
 */
const KEYS = { requestId: 77, applicationId: 'TR77', intTransferApplicationId: 700077 };
/**
 * Some values differ in kind from those sent: the number 0 for the half of the day must go back as
 * '0', the order's key 8101 as '8101', and a null approved amount must not count as a decision.
 */
const STORED = {
  ...FILED,
  ...KEYS,
  intTransferOrderNo: 8101,
  foreOrAfterNoon: 0,
  approveAdvancedAmt: null,
  expendList: [
    { intExpenditureId: 41, expenditureDesc: 'Lorry', amount: '1,200.50' },
    // Its end must not be forgotten, nor hold the form back.
    { intExpenditureId: 42, amount: 'none', expDeleteFlag: 'D' },
  ],
};

describe('a transfer', () => {
  let server: Record<string, ReturnType<typeof vi.fn>>;
  let fixture: ComponentFixture<TransferTaComponent>;
  let offered: string[];
  // The form is protected in the component, so the test reaches it by way of a cast.
  const form = () => (fixture.componentInstance as unknown as { form: TransferForm }).form;

  async function open(role: string, isStored: boolean, action = '') {
    // applyTransfer answers with STORED whatever it is sent, so a new application has the keys of
    // a stored one after its first save. getTravelId needs at least one row, or the screen would
    // not open.
    server = {
      getLov: vi.fn(() => of([{ employee_no: '2001', int_employee_id: 52001 }])),
      getTravelId: vi.fn(() => of([{ traveltypeid: 62 }])),
      getTransferDetails: vi.fn(() => of(STORED)),
      getDownloadFileList: vi.fn(() => of({ files: [] })),
      transferForwardList: vi.fn(() => of([{}])),
      applyTransfer: vi.fn(() => of(STORED)),
    };
    // Notes the names of the buttons that are visible and enabled. The index returned counts in
    // the full list, not in the filtered one, and is -1 when no button has the name.
    const act: Parameters<typeof screenSurroundings>[0]['act'] = (buttons) => {
      offered = buttons.filter(({ hidden, disabled }) => !hidden && !disabled).map(({ name }) => name);
      return buttons.findIndex(({ name }) => name === action);
    };
    const choice = { forwardingAuthId: '31', appAuthorityRoleAbbr: 'HHOA' };
    TestBed.configureTestingModule({ providers: screenSurroundings({ server, role, choice, act }) });
    // Has to come before the component is created, because its constructor decides whether there
    // is a stored application to fetch.
    if (isStored) TestBed.inject(SharedDataService).update({ data: { requestId: '77', empId: '52001' } });
    fixture = TestBed.createComponent(TransferTaComponent);
    await fixture.whenStable();
  }

  async function proceed() {
    const buttons = [...(fixture.nativeElement as HTMLElement).querySelectorAll('button')];
    buttons.find(({ textContent }) => textContent.includes('PROCEED_BTN'))!.click();
    await actionEnded(fixture);
    // The mock collects its calls, so this returns all requests since open, not just those of the
    // last click.
    return server['applyTransfer']!.mock.calls.map(([{ req }]) => req);
  }

  // prettier-ignore
  it.each([
    ['its applicant', 'ULVO', 'SAVE_DRAFT_BTN', { actionType: 'E', essFlag: 'Y' }, { userId: '0', roleId: '0', userRole: { roleAbbr: 'ESS' } }],
    ['its applicant', 'ULVO', 'FORWARD_BTN', { actionType: 'F', forwardingAuthId: '31', appAuthorityRoleAbbr: 'HHOA' }, {}],
    ['its applicant', 'ULVO', 'CANCEL_BTN', { actionType: 'R' }, {}],
    ['an authority', 'HHOA', 'SAVE_DRAFT_BTN', { actionType: 'E', essFlag: 'N' }, { userId: '72001', roleId: '21', userRole: { roleAbbr: 'HHOA' } }],
    ['an authority', 'HHOA', 'APPROVE_BTN', { actionType: 'A' }, {}],
    ['an authority', 'HHOA', 'REJECT_BTN', { actionType: 'R' }, {}],
  ])('goes back as it came from %s (%s, %s)', async (_who, role, action, differing, user) => {
    await open(role, true, action);
    // An authority says how much is approved, be it nothing.
    if (role !== 'ULVO') {
      // The stored null left the approved amount empty, so the form is invalid and nothing is
      // sent. An explicit '0' is enough to let the next attempt through.
      expect(await proceed()).toEqual([]);
      form().controls.advance.controls.approvedAmt.setValue('0');
      await fixture.whenStable();
    }
    const [request] = await proceed();
    const decisions = role === 'ULVO' ? ['FORWARD_BTN', 'CANCEL_BTN'] : ['APPROVE_BTN', 'REJECT_BTN'];
    expect(offered).toEqual(['CLOSE_BTN', 'SAVE_DRAFT_BTN', ...decisions]);
    expect(request.user).toMatchObject(user);
    // Expected at the top of the data and again in each expenditure row.
    const common = {
      intTransferApplicationId: 700077,
      intEmployeeId: '52001',
      requestType: 'TRANSAPPLI',
      requestId: '77',
      dscFlag: false,
      actionType: differing.actionType,
    };
    // The differing fields come last, so that forwarding replaces the two nulls with '31' and
    // 'HHOA'. The row flagged 'D' must be sent as well, although its amount is no number.
    expect(request.data).toEqual({
      ...FILED,
      ...common,
      travelTypeId: 62,
      intTransferOrderNo: '8101',
      essFlag: role === 'ULVO' ? 'Y' : 'N',
      forwardingAuthId: null,
      appAuthorityRoleAbbr: null,
      expendList: [
        { ...common, intExpenditureId: '41', expenditureDesc: 'Lorry', amount: '1200.5', expDeleteFlag: 'I' },
        { ...common, intExpenditureId: '42', expenditureDesc: '', amount: '0', expDeleteFlag: 'D' },
      ],
      ...differing,
    });
  });

  it('is saved before it is forwarded for the first time', async () => {
    await open('ULVO', false, 'FORWARD_BTN');
    // Months count from 0, so these dates are 2 and 6 February, as in FILED. The type 'N' and the
    // forenoon '0' are defaults and needn't be set.
    form().controls.details.patchValue({
      orderNum: 'HO/77',
      orderDate: new Date(2025, 1, 2),
      oldDetails: { headquarters: 'Northtown', residentialAddress: '12 Hill Road' },
      newDetails: { headquarters: 'Rivertown', residentialAddress: '3 Ferry Lane' },
      releaseDate: new Date(2025, 1, 6),
      remarks: 'On request',
    });
    await fixture.whenStable();
    const requests = await proceed();
    expect(offered).toEqual(['CLOSE_BTN', 'SAVE_DRAFT_BTN', 'FORWARD_BTN']);
    // The first request has no keys yet. The second one takes them from the answer to the first.
    expect(requests.map(({ data }) => [data.actionType, data.requestId, data.intTransferApplicationId])).toEqual([
      ['E', '', ''],
      ['F', '77', 700077],
    ]);
    // A typed order has no key, and an untouched expenditure part means no advance and no rows.
    expect(requests[0].data).toMatchObject({
      ...{ ...FILED, manualSystemRadioBtn: 'N', advanceReqFlag: 'N', appliedAdvanceAmt: '0' },
      ...{ intTransferOrderNo: '', expendList: [] },
    });
  });

  it('tells places that are alike, and no release before the order', async () => {
    await open('ULVO', false);
    const { oldDetails, newDetails, orderDate, releaseDate } = form().controls.details.controls;
    const [before, after] = [oldDetails.controls.headquarters, newDetails.controls.headquarters];
    const alike = () => [before, after].map((place) => place.hasError('equals'));
    expect(alike()).toEqual([false, false]);
    before.setValue('Head Office');
    after.setValue(' head office ');
    // Case and outer spaces don't make two places different.
    expect(alike()).toEqual([true, true]);
    // One field alone is changed, yet the error has to leave both.
    before.setValue('Northtown');
    expect(alike()).toEqual([false, false]);

    // Takes a day in January 2025, or none to clear the order date. Setting a value in code
    // doesn't apply the rule for the release, so it is called here.
    const order = (day?: number) => {
      orderDate.setValue(day ? new Date(2025, 0, day) : null);
      form().controls.details.orderDateChanged();
      return [releaseDate.value?.getDate(), releaseDate.enabled];
    };
    releaseDate.setValue(new Date(2025, 0, 10));
    // The calls run from left to right on the same controls. The 10th keeps the release, the 11th
    // clears it, no date locks it, and the 9th unlocks it without bringing the lost date back.
    expect([order(10), order(11), order(), order(9)]).toEqual([
      [10, true],
      [undefined, true],
      [undefined, false],
      [undefined, true],
    ]);
  });
});
