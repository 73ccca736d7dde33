/*
 * Runs StationLeaveComponent through its rendered page, with mocks in place of the server and the
 * device. Each test calls open first, which builds a new server and the fixture that the other
 * helpers read; then it presses buttons or fills the form, and checks the requests sent and what
 * the page shows. The mocks for toasts, leaving, saving and picking are made once for the whole
 * group.
 */
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { NEVER, Observable, of } from 'rxjs';
import { SharedDataService } from '../../core/navigation/shared-data.service';
import { screenSurroundings } from '../application/testing/screen-surroundings';
import { StationLeaveForm } from './station-leave-form';
import { StationLeaveComponent } from './station-leave.component';

/**
 * The answer to the lookup for a new application. Its id is a number here, while the submission is
 * expected to carry it as text.
 */
const EMPLOYEE = { intEmployeeId: 52001, serviceTypeId: '4', employeeFullName: 'Anita Ghosh', pay: '1', postId: '2' };
/**
 * An application already forwarded, so it is shown filled in and locked. It holds no pay or post;
 * the test of a returned one adds them.
 */
const STORED = {
  employee: { intEmployeeId: 52001, serviceTypeIdF: 4, requestId: '77', employeeNo: '2001', employeeFullName: 'Anita' },
  leaveType: { leaveId: 9 },
  currentStatus: 'F',
  leaveStationFromDate: '10/01/2025',
  leaveStationToDate: '12/01/2025',
  leaveStationFromTime: '9:05 AM',
  leaveStationToTime: '6:00 PM',
  leaveStationPurpose: 'O',
  leaveStationPurposeReason: 'Inspection',
  leaveStationAddress: '1 Hill Road',
  leaveStationContactNo: '0123',
};
const PDF = { status: 200, headers: new Map(), bytes: new TextEncoder().encode('%PDF-1.4') };

describe('station leave', () => {
  let server: Record<string, ReturnType<typeof vi.fn>>;
  let fixture: ComponentFixture<StationLeaveComponent>;
  const toast = vi.fn();
  const pop = vi.fn();
  const saveFile = vi.fn();
  const picked = vi.fn();

  // The defaults describe an applicant in a browser with a new application; a requestId opens a
  // stored one instead. The stored answer is an Observable so that a test can also pass one that
  // never comes.
  async function open({
    role = 'ULVO',
    requestId = '',
    isDevice = false,
    sheet = 0,
    stored = of(STORED) as Observable<typeof STORED>,
  }) {
    server = {
      getLov: vi.fn(() => of([{ int_leave_type_id: 9 }])),
      getLeaveEmployeeDetails: vi.fn(() => of(EMPLOYEE)),
      getStationLeaveDetails: vi.fn(() => stored),
      leaveForwardList: vi.fn(() => of([{}])),
      applyStationLeave: vi.fn(() => of({ employee: { requestId: 78 } })),
      downloadFromUrl: vi.fn(() => of(PDF)),
    };
    const choice = { fwdAuthId: '31', activityDone: 'HHOA' };
    const providers = screenSurroundings({
      ...{ server, role, choice, isDevice, toast, pop, saveFile, picked },
      act: () => sheet,
    });
    TestBed.configureTestingModule({ providers });
    // The id must be in place before the component is created, because its constructor already
    // decides between a stored and a new application.
    if (requestId) TestBed.inject(SharedDataService).update({ data: { requestId } });
    fixture = TestBed.createComponent(StationLeaveComponent);
    await fixture.whenStable();
  }

  // The form is protected in the component, hence the cast.
  const form = () => (fixture.componentInstance as unknown as { form: StationLeaveForm }).form;
  const element = () => fixture.nativeElement as HTMLElement;
  // Gives undefined when no button has the label, which the tests use to show that an action is
  // not offered.
  const button = (name: string) => [...element().querySelectorAll('button')].find((b) => b.textContent.includes(name));

  async function press(name: string) {
    button(name)!.click();
    await fixture.whenStable();
  }

  // Leaves the journey type at its initial value, official. The wait lets the fields that depend
  // on a date become enabled.
  async function fill() {
    form().patchValue({
      lsFromDate: new Date(2025, 0, 10),
      lsToDate: new Date(2025, 0, 12),
      lsFromTime: '9:05 AM',
      lsToTime: '6:00 PM',
      purpose: 'Inspection',
      lsAddress: '1 Hill Road',
      lsContact: '0123',
    });
    await fixture.whenStable();
  }

  it('is forwarded once complete, and taken home as a PDF', async () => {
    await open({});
    expect(server['getLeaveEmployeeDetails']!.mock.calls[0]![0].req.data).toEqual({
      employeeNo: '72001',
      activeFlag: 'STATIONLEAVE',
    });
    await press('FORWARD_BTN');
    expect(server['leaveForwardList']).not.toHaveBeenCalled();
    // Of eight fields, the journey type has a value, and the to date and both times are disabled
    // while the from date is empty. That leaves four to complain: from date, purpose, address and
    // contact.
    expect(element().querySelectorAll('mat-error')).toHaveLength(4);

    await fill();
    // A personal journey disables the purpose, yet the text filled in before is expected in the
    // request below.
    form().patchValue({ journeyType: 'P' });
    await fixture.whenStable();
    await press('FORWARD_BTN');

    const { data, user } = server['applyStationLeave']!.mock.calls[0]![0].req;
    expect(user).toEqual({ userId: '0', roleId: '0', roleAbbr: 'ESS', userRole: { roleAbbr: 'ESS' } });
    expect(data).toEqual({
      employee: { intEmployeeId: '52001', serviceTypeIdF: '4', requestId: '' },
      leaveType: { leaveId: '9' },
      currentStatus: 'F',
      pay: '1',
      postId: '2',
      departmentId: '',
      leaveApplicationId: '',
      additionalDetailRowId: '',
      leaveStationFromDate: '10/01/2025',
      leaveStationToDate: '12/01/2025',
      leaveStationFromTime: '9:05 AM',
      leaveStationToTime: '6:00 PM',
      leaveStationPurpose: 'P',
      leaveStationPurposeReason: 'Inspection',
      leaveStationAddress: '1 Hill Road',
      leaveStationContactNo: '0123',
      leaveForwardingAuthorityId: '31',
      activityDoneByUser: 'HHOA',
    });
    // The number comes from the server's answer to the submission, 78, and not from the request,
    // where it was empty.
    expect(decodeURIComponent(server['downloadFromUrl']!.mock.calls[0]![0])).toContain('{"REQUEST_ID":"78"}');
    expect(saveFile).toHaveBeenCalledWith(expect.objectContaining({ open: false }));
    expect(pop).toHaveBeenCalledOnce();
    // Once a number has been given the form is closed, and forwarding is no longer offered.
    expect(button('FORWARD_BTN')).toBeUndefined();
  });

  it('that came back is filed with the pay and post that it holds', async () => {
    const terms = { pay: 45000, postId: '17', departmentId: 3 };
    // The status N is not among those that are shown filled in, so the form opens empty and has to
    // be filled again. Its employee details lack pay and post, which makes the record the source:
    // 45000 there is sent as '45000'.
    await open({ requestId: '77', stored: of({ ...STORED, ...terms, currentStatus: 'N' }) });
    await fill();
    await press('FORWARD_BTN');
    expect(server['applyStationLeave']!.mock.calls[0]![0].req.data).toMatchObject({
      employee: { intEmployeeId: '52001', serviceTypeIdF: '4' },
      ...{ pay: '45000', postId: '17', departmentId: '3' },
    });
  });

  it('is decided on as it was filed', async () => {
    await open({ role: 'HHOA', requestId: '77', sheet: 2 });
    // A stored application brings its employee along, so no lookup is made.
    expect(server['getLeaveEmployeeDetails']).not.toHaveBeenCalled();
    expect(form().disabled).toBe(true);
    await press('PROCEED_BTN');
    // The leave id stays the number 9, since a decision sends the stored record back; a new
    // application sends it as text.
    expect(server['applyStationLeave']!.mock.calls[0]![0].req).toMatchObject({
      data: { currentStatus: 'CR', employee: { requestId: '77' }, leaveType: { leaveId: 9 }, activityDoneByUser: '' },
      user: { userId: '72001', roleId: '21', roleAbbr: 'HHOA' },
    });
  });

  it('can not be changed before it has come', async () => {
    // With an answer that never comes the page stays in its waiting state: nothing can be typed
    // and there is nothing to proceed with.
    await open({ role: 'HHOA', requestId: '77', stored: NEVER });
    expect(form().disabled).toBe(true);
    expect(button('PROCEED_BTN')!.disabled).toBe(true);
  });

  it('offers its applicant no second forward', async () => {
    await open({ requestId: '77' });
    expect(element().textContent).toContain('77');
    expect(button('FORWARD_BTN')).toBeUndefined();
  });

  it('keeps the times in order on a phone', async () => {
    await open({ isDevice: true });
    await fill();
    const { lsFromDate, lsToDate, lsFromTime, lsToTime } = form().controls;
    // Plays a choice in the device's picker: the mock answers the next question with the chosen
    // time in milliseconds, or with null for no choice, before the field is clicked.
    const tap = async (label: string, choice: Date | undefined) => {
      picked.mockResolvedValueOnce(choice?.getTime() ?? null);
      const field = [...element().querySelectorAll('mat-form-field')].find((f) => f.textContent.includes(label));
      field!.querySelector('input')!.click();
      await fixture.whenStable();
    };
    // Both dates are now the same day, so the times alone decide. Departure is at 9:05: arriving
    // at 9:05 is accepted, and at 9:04 it is refused.
    lsToDate.setValue(new Date(2025, 0, 10));
    await tap('TO_TIME', new Date(2025, 0, 10, 9, 5));
    expect(lsToTime.value).toBe('9:05 AM');
    await tap('TO_TIME', new Date(2025, 0, 10, 9, 4));
    expect([lsToTime.value, toast.mock.lastCall]).toEqual(['', ['DIALOG.ARRIVAL_TIME_LIMIT_ERROR_MSG']]);

    // Picked at 17:00, the date is expected at midnight, and the departure time is gone because
    // its day changed.
    await tap('FROM_DATE', new Date(2025, 0, 9, 17));
    expect([lsFromDate.value, lsFromTime.value]).toEqual([new Date(2025, 0, 9), null]);
    // Emptying the from date clears the whole period. The first four controls are the dates and
    // times; the arrival time turns from the empty text of the refusal into null.
    await tap('FROM_DATE', undefined);
    expect(Object.values(form().getRawValue()).slice(0, 4)).toEqual([null, null, null, null]);
  });
});
