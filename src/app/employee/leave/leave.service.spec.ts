/*
 * Checks how LeaveService translates between the server's names and the app's records, and what it
 * makes of failures. All server calls go to one mock, so a test sets a single answer, calls a
 * method and compares the result. Failures differ by method: some give null, some an empty list,
 * and a submission without a number gives an error.
 */
import { TestBed } from '@angular/core/testing';
import { Observable, firstValueFrom, of, throwError } from 'rxjs';
import { DialogsService } from '../../core/dialogs/dialogs.service';
import { ReqResControllerService } from '../../core/employee-requests/req-res-controller.service';
import { LostAnswer } from '../../core/request/lost-answer';
import { SelfServiceRequest } from '../application/acting-user';
import { LeaveService } from './leave.service';
import { getLeaveTypeDependents } from './records/choices';

/**
 * Ids are numbers here, as the server sends them, while the records hold strings. The empty first
 * note and the missing dates are there on purpose for the tests of defaults.
 */
const LEAVE = {
  employee: { requestId: 12, employeeNo: '2001', employeeStatusId: 1, serviceTypeIdF: 4 },
  leaveType: { leaveId: 12, typeofleaveabbr: 'EL' },
  currentStatus: 'N',
  leaveForwardingAuthorityRole: 'HHOA',
  leaveSanctioningAuthorityRole: 'Y',
  leaveStationContactNo: '0123',
  leaveRuleList: [{ leaveRuleId: 53, leaveRuleDesc: 'Rule' }],
  purposeDocList: [{ purDocId: 31, purDocSubFlag: 'Y', purDocSatFlag: 'N', purDocMandatoryFlag: 'Y' }],
  declarationList: [],
  noteList: [{}, { notes: 'Seen' }],
};

describe('the leave servers', () => {
  const answer = vi.fn<(body: unknown) => Observable<unknown>>();
  const showToast = vi.fn();
  // Its content does not matter, since the mock answers without looking at it.
  const request = {} as SelfServiceRequest;
  let leave: LeaveService;

  beforeEach(() => {
    // Forgets earlier calls; otherwise the test that expects no toast could see one from a test
    // before it.
    vi.clearAllMocks();
    vi.spyOn(console, 'error').mockImplementation(() => undefined);
    TestBed.configureTestingModule({
      providers: [
        { provide: ReqResControllerService, useValue: { getLov: answer, getLeaveDetails: answer, applyLeave: answer } },
        { provide: DialogsService, useValue: { showToast } },
      ],
    });
    leave = TestBed.inject(LeaveService);
  });

  it('are asked by their own names, and answer by ours', async () => {
    // The odd third key is the column's literal name in the answer. The empty second row shows the
    // defaults: empty strings, and 0 for the limit.
    answer.mockReturnValue(of([{ int_leave_purpose_id: 21, description: 'Rest', "nvl(t.max_limit,'')": '10' }, {}]));
    expect(await firstValueFrom(leave.getLeavePurposes({ srv: '4', dept: '167', leaveType: '12' }))).toEqual([
      { optionName: 'Rest', optionValue: '21', maxLimit: 10 },
      { optionName: '', optionValue: '', maxLimit: 0 },
    ]);
    expect(answer).toHaveBeenCalledWith({
      id: 'lvPurpose',
      req: { service_pk: '4', int_other_master_id: '167', int_leave_type_id: '12' },
    });
  });

  // Null lets a caller tell a failed request from a list that is really empty, which matters where
  // something mandatory may be missing.
  it('fail without an error, and only some say why; lists that may hold what is mandatory are not empty', async () => {
    answer.mockReturnValue(throwError(() => 'No luck'));
    expect(await firstValueFrom(leave.getLeaveDeclarations({ leaveType: '12' }))).toBeNull();
    expect(await firstValueFrom(leave.getLeaveDetailsFromNotification(request))).toBeNull();
    expect(showToast).not.toHaveBeenCalled();
    expect(await firstValueFrom(leave.getLeaveDepts({}))).toBeNull();
    expect(await firstValueFrom(leave.getLeaveKavoDept({}))).toEqual([]);
    // The first two calls were silent, so the single toast comes from one of the last two, with
    // the server's own text.
    expect(showToast.mock.calls).toEqual([['No luck']]);
  });

  // The number decides: with it a leave counts as accepted even when its lists are null or hold
  // null, and without it the answer is taken as lost.
  it.each([
    ['a list missing', { employee: { requestId: 12 }, noteList: null, declarationList: [null] }, { reqId: '12' }],
    ['no number', { employee: null }, new LostAnswer('Something Went Wrong')],
    ['nothing', undefined, new LostAnswer('Something Went Wrong')],
  ])('accept a leave, and answer with %s', async (_, data, result) => {
    answer.mockReturnValue(of(data));
    // Turning a rejection into a value lets one expectation serve both the answers and the errors.
    const heard = await firstValueFrom(leave.submitLeave(request)).catch((failure: unknown) => failure);
    expect(heard).toMatchObject(result);
  });

  it('give back a stored application', async () => {
    answer.mockReturnValue(of(LEAVE));
    // A rule is ticked because it is in the stored list, and 'Y' and 'N' become true and false.
    // Arrays must match in length, so this also proves that the empty note is dropped.
    expect(await firstValueFrom(leave.getLeaveDetailsFromNotification(request))).toMatchObject({
      employeeDetails: { empNo: '2001', empTypeId: '1', serviceTypeId: '4' },
      forwardingAuthorities: { sancAuthRole: 'HHOA', sancAuthRoleFlag: 'Y' },
      leaveRules: [{ id: '53', desc: 'Rule', value: true }],
      leavePurposeDocs: [{ id: '31', value: true, satisfiedVal: false, required: true }],
      leaveNotes: [{ notes: 'Seen' }],
      lsContact: '0123',
      fromDate: '',
      duration: 0,
    });
  });

  // A draft whose list is missing or unreadable gets one empty row, its id made with the employee
  // number 2001. A list that can be read is kept as it is, even an empty one.
  it.each([
    ['N', undefined, '[{"id":"upload_2001_1","desc":""}]'],
    ['N', 'broken', '[{"id":"upload_2001_1","desc":""}]'],
    ['F', '[]', '[]'],
    ['F', '[{"id":"upload_2001_2","desc":"Ticket"}]', '[{"id":"upload_2001_2","desc":"Ticket"}]'],
  ])('list the additional documents in status %s, stored as %s', async (currentStatus, stored, list) => {
    answer.mockReturnValue(of({ ...LEAVE, currentStatus, add_doc_file_dtl: stored }));
    const details = await firstValueFrom(leave.getLeaveDetailsFromNotification(request));
    expect(details?.additionalDocList).toBe(list);
  });

  // Without any one of these parts the whole application counts as failed, instead of being shown
  // with a gap.
  it.each(['leaveRuleList', 'purposeDocList', 'declarationList', 'noteList', 'employee', 'leaveType'])(
    'have failed when a stored application lacks %s',
    async (part) => {
      // The key after the spread overrides the one from LEAVE, so exactly one part is missing in
      // each run.
      answer.mockReturnValue(of({ ...LEAVE, [part]: undefined }));
      expect(await firstValueFrom(leave.getLeaveDetailsFromNotification(request))).toBeNull();
    },
  );

  it('know nothing of a type that is not in the list', () => {
    // An empty object, not undefined, so a caller can read its fields without checking first.
    expect(getLeaveTypeDependents([], '12')).toEqual({});
  });
});
