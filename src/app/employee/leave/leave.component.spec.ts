/*
 * Drives the whole leave screen against a fake server and looks at what it submits. Each test
 * opens stored application 5001 in a role and with a chosen button, then presses it or reads the
 * page. The fake keeps the submissions, so a test can tell an action that was stopped from one
 * that went through.
 */
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { of, throwError } from 'rxjs';
import { FileUploadDownloadService } from '../../core/employee-requests/file-upload-download.service';
import { SharedDataService } from '../../core/navigation/shared-data.service';
import { actionEnded, screenSurroundings } from '../application/testing/screen-surroundings';
import { LeaveComponent } from './leave.component';

/**
 * The answer in the server's own shape. Document 31 is mandatory and already found satisfactory,
 * and there are no declarations, so an approval can only be stopped here by a missing file.
 */
const STORED = {
  employee: { requestId: 5001, employeeNo: '2001', intEmployeeId: 52001 },
  leaveType: { leaveId: 12, typeofleaveabbr: 'EL', typeofleavedesc: 'Earned Leave' },
  currentStatus: 'F',
  leaveDepartmentId: 186,
  leaveDepartment: 'Judicial',
  purposeId: 21,
  purpose: 'Treatment',
  leaveForwardingAuthorityRole: 'HHOA',
  leaveSanctioningAuthorityRole: 'Y',
  fromDate: '10/01/2025',
  toDate: '12/01/2025',
  // As older versions of the app have left it: without a first day there is no such holiday.
  prefixToDate: '09/01/2025',
  duration: 3,
  balanceLeave: 7,
  reason: 'Rest',
  leaveStationId: 'N',
  leaveStationContactNo: '03512345678',
  leaveRuleList: [{ leaveRuleId: 53, leaveRuleDesc: 'Rule' }],
  purposeDocList: [
    { purDocId: 31, purDocDesc: 'Certificate', purDocMandatoryFlag: 'Y', purDocSatFlag: 'Y' },
    { purDocId: 32, purDocDesc: 'Prescription' },
  ],
  declarationList: [],
  noteList: [],
};
/**
 * The file belongs to document 31 through fileRef1.
 */
const CERTIFICATE = { fileRef1: '31', fileName: 'certificate.pdf', docId: 7, contentId: 'c7' };

describe('a leave', () => {
  let fixture: ComponentFixture<LeaveComponent>;
  // Gives the same answer whatever is sent, so the tests judge the submission and not the reply.
  const applyLeave = vi.fn(() => of(STORED));
  const element = () => fixture.nativeElement as HTMLElement;

  async function open(role: string, action: string, files: unknown, stored: object = STORED) {
    // The mock is shared by all tests, and calls left from an earlier one would be counted as
    // submissions of this one.
    applyLeave.mockClear();
    const server = {
      getLeaveDetails: () => of(stored),
      // A null list makes the call fail, while an empty array is a list that came without files.
      getDownloadFileList: () => (files ? of({ files }) : throwError(() => 'failed')),
      getLov: () => of([]),
      getPreviousLeaveDetails: () => of({}),
      applyLeave,
    };
    const act = (buttons: readonly { name: string }[]) => buttons.findIndex(({ name }) => name === action);
    TestBed.configureTestingModule({ providers: screenSurroundings({ server, role, choice: {}, act }) });
    // Must precede the creation of the component, which decides between a new and a stored
    // application while it is constructed.
    TestBed.inject(SharedDataService).update({ data: { requestId: '5001', empId: '52001' } });
    fixture = TestBed.createComponent(LeaveComponent);
    await fixture.whenStable();
  }

  async function proceed(): Promise<Record<string, unknown>[]> {
    const buttons = [...element().querySelectorAll('button')];
    buttons.find(({ textContent }) => textContent.includes('PROCEED_BTN'))!.click();
    await actionEnded(fixture);
    // The mock is declared without parameters, so its calls have to be cast before the request can
    // be read. An empty result means that nothing was sent.
    return (applyLeave.mock.calls as unknown as [{ req: { data: Record<string, unknown> } }][]).map(
      ([{ req }]) => req.data,
    );
  }

  // An undefined status stands for an approval that is held back. A file without a contentId
  // counts as missing, but a list that failed to load does not block the approval, and a rejection
  // needs no files.
  it.each<[action: string, status: string | undefined, files: string, list: unknown]>([
    ['APPROVE_BTN', undefined, 'none', []],
    ['APPROVE_BTN', undefined, 'a certificate that nobody can fetch', [{ ...CERTIFICATE, contentId: null }]],
    ['APPROVE_BTN', 'A', 'the certificate', [CERTIFICATE]],
    ['APPROVE_BTN', 'A', 'a list that did not come', null],
    ['REJECT_BTN', 'CR', 'none', []],
  ])('leads an authority from %s to %s with %s', async (action, status, _, list) => {
    await open('HHOA', action, list);
    // Comparing the whole list also proves that the leave is sent only once.
    expect((await proceed()).map(({ currentStatus }) => currentStatus)).toEqual(status ? [status] : []);
    const alerts = [...element().querySelectorAll('[role=alert]')].map(({ textContent }) => textContent.trim());
    expect(alerts.includes('Certificate IS_REQUIRED')).toBe(!status);
  });

  it('shows an authority the rule of its department', async () => {
    await open('HHOA', '', []);
    const info = element().querySelector<HTMLElement>('#department-info')!;
    expect([info.textContent.trim(), info.hidden]).toEqual(['INFO_MSG_RULE_NO_20_141', false]);
    element().querySelector<HTMLElement>('[aria-controls=department-info]')!.click();
    await fixture.whenStable();
    expect(info.hidden).toBe(true);
  });

  it('comes back to its office with a file that nobody has judged', async () => {
    const [certificate, prescription] = STORED.purposeDocList;
    // Both documents start as satisfactory, so the 'N' expected below can only come from the new
    // file.
    const purposeDocList = [certificate, { ...prescription, purDocSatFlag: 'Y' }];
    // Spying on the prototype reaches the service whichever injector creates it.
    const upload = vi.spyOn(FileUploadDownloadService.prototype, 'uploadFile');
    upload.mockReturnValueOnce(of({ docId: '8', contentId: 'c8' }));
    await open('ULVO', 'SAVE_DRAFT_BTN', [], { ...STORED, currentStatus: 'N', purposeDocList });
    const chooser = element().querySelector<HTMLInputElement>('input[type=file]')!;
    // A script cannot fill a file input by its value, so the property is defined on the element.
    Object.defineProperty(chooser, 'files', { value: [new File(['x'], 'other.pdf', { type: 'application/pdf' })] });
    chooser.dispatchEvent(new Event('change'));
    await fixture.whenStable();
    const [sent] = await proceed();
    // A new file has not been judged yet: document 31 loses its tick, while 32, which got no file,
    // keeps it.
    expect(sent!['purposeDocList']).toMatchObject([
      { purDocId: '31', purDocSatFlag: 'N' },
      { purDocId: '32', purDocSatFlag: 'Y' },
    ]);
  });

  it('is saved without what was taken back', async () => {
    await open('ULVO', 'SAVE_DRAFT_BTN', [CERTIFICATE], { ...STORED, currentStatus: 'N' });
    const [sent] = await proceed();
    expect(sent).toMatchObject({
      leaveStation: 'N',
      leaveStationContactNo: '',
      prefixToDate: '',
      toDate: '12/01/2025',
    });
    const { form } = fixture.componentInstance as unknown as { form: LeaveComponent['form'] };
    // The form has lost the holiday too, not just the record. Dates are day first, so '12/01/2025'
    // is 12 January, month 0.
    expect(form.duration.getRawValue()).toMatchObject({ prefixToDate: null, toDate: new Date(2025, 0, 12) });
  });
});
