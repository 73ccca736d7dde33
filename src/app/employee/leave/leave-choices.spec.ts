/*
 * Checks how the choices in the leave form depend on each other and what is finally sent. The real
 * state, lookups, documents and submission work together here, while the leave service and the
 * session are stubs. Most answers come at once through `of`, so a choice has had its effect when
 * `choose` returns; subjects and `defer` stand in where order or repetition matters. The last test
 * follows one application through saving and forwarding.
 */
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { Observable, Subject, defer, firstValueFrom, of } from 'rxjs';
import { provideTestEnvironment } from '../../core/environment/testing/test-environment';
import { FileUploadDownloadService } from '../../core/employee-requests/file-upload-download.service';
import { ApplicationMessages } from '../application/application-messages.service';
import { ApplicationSession } from '../application/application-session';
import { LeaveDocuments } from './documents/leave-documents.service';
import { LeaveLookups } from './leave-lookups.service';
import { LeaveState, withItem } from './leave-state';
import { LeaveSubmission } from './leave-submission.service';
import { LeaveService } from './leave.service';

/**
 * The balance of 30 is what the available and the remaining days start from once this type is
 * chosen.
 */
const EARNED = { optionName: 'Earned', optionValue: '12', abbreviation: 'EL', debitedFrom: 'Earned', balance: 30 };
const RULE = { id: '53', desc: 'Rule', value: false };
/**
 * Months count from 0, so `day(10)` is local midnight on 10 January 2025.
 */
const day = (date: number) => new Date(2025, 0, date);

describe('the choices of a leave', () => {
  // Kept as mocks by name, so that a test can replace a single answer before it makes its choices.
  let leave: Record<string, ReturnType<typeof vi.fn>>;
  let state: LeaveState;
  let lookups: LeaveLookups;
  let submission: LeaveSubmission;

  beforeEach(() => {
    leave = {
      getLeaveTypes: vi.fn(() => of([EARNED])),
      getLeavePurposes: vi.fn(() => of([{ optionName: 'Rest', optionValue: '21', maxLimit: 10 }])),
      getLeaveRules: vi.fn(() => of([RULE])),
      getLeaveDeclarations: vi.fn(() => of([{ id: '41', desc: 'I return', value: false, required: true }])),
      getLeavePurposeDocs: vi.fn(() => of([{ id: '31', desc: 'Certificate', value: false }])),
      submitLeave: vi.fn(),
    };
    // Hands sources and records through untouched, so the tests see what the services themselves
    // put into a request.
    const session = {
      actor: {},
      load: (source: Observable<unknown>) => source,
      request: (record: unknown) => record,
    };
    TestBed.configureTestingModule({
      providers: [
        LeaveDocuments,
        LeaveLookups,
        LeaveState,
        LeaveSubmission,
        provideTestEnvironment(),
        provideTranslateService(),
        { provide: FileUploadDownloadService, useValue: {} },
        { provide: ApplicationSession, useValue: session },
        { provide: ApplicationMessages, useValue: {} },
        { provide: LeaveService, useValue: leave },
      ],
    });
    state = TestBed.inject(LeaveState);
    lookups = TestBed.inject(LeaveLookups);
    submission = TestBed.inject(LeaveSubmission);
    // Without an employee `selectDept()` stops before it asks for the types.
    state.employee.set({ empId: '52001', serviceTypeId: '4' } as ReturnType<typeof state.employee>);
  });

  // Setting the control does not start a lookup, so the matching handler is called after it, when
  // it can read the new value.
  function choose(field: 'dept' | 'type' | 'purpose', id: string) {
    state.form.controls.details.controls[field].setValue(id);
    ({ dept: () => lookups.selectDept(), type: () => lookups.selectType(), purpose: () => lookups.selectPurpose() })[
      field
    ]();
  }

  // The order counts: a choice empties those after it, and choosing the purpose resets the
  // duration and the station dates. The days are therefore filled in last: 3 of 30 taken leaves
  // 27.
  function chooseAll() {
    choose('dept', '167');
    choose('type', '12');
    choose('purpose', '21');
    state.form.controls.duration.patchValue({ fromDate: day(10), toDate: day(12), duration: 3, remBal: 27 });
    state.form.controls.reason.patchValue({ reason: 'Rest', lsFromDate: day(10) });
  }

  it('bring what depends on them', () => {
    chooseAll();
    expect(state.form.controls.details.getRawValue()).toMatchObject({ debitedFrom: 'Earned', availBal: 30 });
    expect([state.durationLimit(), state.leavePurposeDocs().length, state.leaveDeclarations().length]).toEqual([
      10, 1, 1,
    ]);
    // The only rule there is needs no choice.
    expect(state.leaveRules()).toEqual([{ ...RULE, value: true }]);
  });

  // Columns: the field chosen again, its id, the details expected then, the number of documents
  // and the remaining balance. Choosing type 12 again empties the purpose but brings back 30 days
  // from the type; department 166 empties the type as well, so the balance falls to 0. The same
  // purpose keeps the 30 and fetches its one document anew.
  it.each<['dept' | 'type' | 'purpose', string, object, number, number]>([
    ['purpose', '21', { type: '12', availBal: 30 }, 1, 30],
    ['type', '12', { dept: '167', purpose: '', availBal: 30 }, 0, 30],
    ['dept', '166', { dept: '166', type: '', purpose: '', debitedFrom: '', availBal: 0 }, 0, 0],
  ])('take away what depended on the earlier %s', (field, id, details, docs, balance) => {
    chooseAll();
    choose(field, id);
    expect(state.form.controls.details.getRawValue()).toMatchObject(details);
    expect(state.leavePurposeDocs()).toHaveLength(docs);
    // The 3 days typed before are gone in each case, and the remaining balance equals the
    // available one again.
    expect(state.form.controls.duration.getRawValue()).toMatchObject({ fromDate: null, duration: 0, remBal: balance });
    // The typed reason survives; the station dates do not, as they belong to the days of the
    // leave.
    expect(state.form.controls.reason.getRawValue()).toMatchObject({ reason: 'Rest', lsFromDate: null });
  });

  it('are open until their lists have come, which can be asked for again', () => {
    const answers = [null, [{ optionName: 'Rest', optionValue: '21', maxLimit: 10 }]];
    // `defer` takes the next answer at each subscription: null, which counts as a failure, and
    // then the list for the retry.
    leave['getLeavePurposes']!.mockReturnValue(defer(() => of(answers.shift())));
    choose('dept', '167');
    choose('type', '12');
    expect(lookups.hasFailed('purposes')).toBe(true);
    lookups.retry('purposes');
    expect([lookups.isOpen('purposes'), state.leavePurposes().length]).toEqual([false, 1]);
  });

  it('heed only the answer to the latest', () => {
    const [first, second] = [new Subject(), new Subject()];
    leave['getLeaveTypes']!.mockReturnValueOnce(first).mockReturnValueOnce(second);
    choose('dept', '166');
    choose('dept', '167');
    // The answers come in reverse order. If the late empty list for department 166 were heeded, it
    // would wipe out the types of 167.
    second.next([EARNED]);
    first.next([]);
    expect(state.leaveTypes()).toEqual([EARNED]);
  });

  it('go out with what was typed, and again under the ids that the server gave', async () => {
    // The rule needs no tick of its own here: as the only one of a new application it was ticked
    // when the type was chosen.
    chooseAll();
    state.leaveDeclarations.update((items) => withItem(items, '41', { value: true }));
    state.form.controls.duration.patchValue({ prefixToDate: day(9), suffixFromDate: day(13), joinDate: day(13) });
    state.form.controls.rules.setValue({ orderOrRecommend: 'Recommended' });
    // Both calls get this answer. The rule's ids are numbers in it, while the records sent hold
    // them as text.
    leave['submitLeave']!.mockReturnValue(
      of({
        reqId: '5001',
        leaveAppId: '15001',
        formMode: 'N',
        lvRuleList: [{ leaveRuleId: 53, employeeRuleId: 901 }],
        purposeDocList: [],
        decList: [{ declarationId: '41', employeeDecId: '902' }],
        noteList: [{ notes: 'Recommended', noteId: '903' }],
      }),
    );

    // Saving gives back the request's id and moves the state from new to saved, which the second
    // send builds on.
    expect(await firstValueFrom(submission.send('save'))).toBe('5001');
    expect([state.mode(), state.applicationNo()]).toEqual(['N', '5001']);
    await firstValueFrom(submission.send('forward', { fwdAuthId: '31', activityDone: 'HHOA' }));

    const [first, second] = leave['submitLeave']!.mock.calls.map(([record]) => record);
    // The first record has no ids from the server yet, so those fields are empty. Dates go out as
    // day/month/year and the duration of 3 as text.
    expect(first).toMatchObject({
      employee: { intEmployeeId: '52001', requestId: '' },
      currentStatus: 'N',
      fromDate: '10/01/2025',
      dateOfJoining: '13/01/2025',
      // Without holidays before and after, the days that would border them are none.
      prefixToDate: '',
      suffixFromDate: '',
      totalHolidaysCL: '',
      duration: '3',
      leaveRuleList: [{ leaveRuleId: '53', employeeRuleId: '' }],
      declarationList: [{ declarationId: '41', declarationSubFlag: 'Y', declarationSatFlag: 'N', employeeDecId: '' }],
      noteList: [{ notes: 'Recommended', noteId: '' }],
      leaveForwardingAuthorityId: '',
    });
    // The second record carries the ids of the first answer, matched by rule and declaration: rule
    // 53 now has 901, declaration 41 has 902. The forward choice supplies the authority and the
    // role.
    expect(second).toMatchObject({
      employee: { requestId: '5001' },
      leaveApplicationId: '15001',
      currentStatus: 'F',
      leaveRuleList: [{ leaveRuleId: '53', employeeRuleId: '901' }],
      declarationList: [{ employeeDecId: '902' }],
      noteList: [{ notes: 'Recommended', noteId: '903' }],
      leaveForwardingAuthorityId: '31',
      activityDoneByUser: 'HHOA',
    });
  });
});
