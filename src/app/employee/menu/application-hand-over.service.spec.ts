/*
 * Follows an inbox item from ApplicationHandOver through the shared data to OpenedApplication,
 * which reads it as it is created. Hence the order in each test: the data is set first, then
 * OpenedApplication is injected.
 */
import { TestBed } from '@angular/core/testing';
import { InboxItem } from '../../core/employee-requests/inbox-item';
import { SharedDataService } from '../../core/navigation/shared-data.service';
import { User } from '../../core/employee-session/user';
import { ApplicationHandOver, OpenedApplication } from './application-hand-over.service';

/**
 * The missing employee id is handed over as N/A and only becomes empty when it is taken.
 */
const item = { requestId: '1204', intEmpId: 'N/A', requestSourceType: 'LEAVEAPP', requestType: 'Leave' } as InboxItem;

describe('the hand-over of an application', () => {
  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: [OpenedApplication, { provide: User, useValue: { isApplicant: () => false } }],
    });
  });

  it('reaches the screen, and is gone after it', () => {
    const shared = TestBed.inject(SharedDataService);
    TestBed.inject(ApplicationHandOver).give(item);
    expect(shared.current).toEqual({
      pageTitle: 'HARNEL',
      subTitle: 'Leave',
      data: { requestId: '1204', empId: 'N/A', type: 'LEAVEAPP' },
    });

    const opened = TestBed.inject(OpenedApplication);
    expect(opened.heading).toBe('Leave');
    expect(opened.taken).toEqual({ requestId: '1204', empId: '', type: 'LEAVEAPP' });

    // Called by hand in place of a screen that closes.
    opened.ngOnDestroy();
    expect(shared.current.data).toBe('');
  });

  // Neither an object of another kind nor an unavailable request id counts as an application, even
  // if the other ids are there.
  it.each([undefined, '', { report_id: '7' }, { requestId: 'N/A', empId: '3', type: 'LEAVEAPP' }])(
    'starts a new application from %o',
    (data) => {
      TestBed.inject(SharedDataService).update({ data });
      expect(TestBed.inject(OpenedApplication).taken).toBeUndefined();
    },
  );

  it('leaves alone what the next screen is to find', () => {
    const shared = TestBed.inject(SharedDataService);
    const opened = TestBed.inject(OpenedApplication);
    // Data that was replaced meanwhile is no longer the object that was read at the start, so
    // closing must not empty it.
    shared.update({ data: { report_id: '7' } });
    opened.ngOnDestroy();
    expect(shared.current.data).toEqual({ report_id: '7' });
  });
});
