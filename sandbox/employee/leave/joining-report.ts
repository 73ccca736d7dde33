/*
 * Files joining reports and reads them back. A submission is matched against the approved leaves,
 * goes through the common filing step, and then updates state.joinedLeaves, which decides what
 * reqJoinRows still offers. The search opens a report for its applicant or holder and rebuilds the
 * leave rows from the ids in the stored record, so leave details aren't kept in the report.
 */
import { Endpoint, success } from '../../endpoint';
import type { SandboxState } from '../../state';
import { Application } from '../applications';
import { demand } from '../employee-endpoint';
import { file, openedApplication } from '../filing';
import { gateway } from '../gateway';
import { employeeByInternalId } from '../people';
import { approvedLeaves, reqJoinRows } from './joinable-leaves';
import { nextOf } from './leave-applications';

interface JoiningReportRecord extends Record<string, unknown> {
  employee: { intEmployeeId: string };
  leaveRequestId: string;
  currentStatus: string;
  leaveApplicationList: { leaveType: { leaveId: string }; leaveJoiningReportDetailId: string; mode: string }[];
  dateOfJoining: string;
  leaveForwardingAuthorityId: string;
  leaveForwardingAuthorityRole: string;
}

export function joiningReportEndpoints(endpoint: Endpoint): void {
  const operation = gateway(endpoint);

  operation<JoiningReportRecord>('submitJoiningReport', (call) => {
    const { data, state } = call;
    demand(['F', 'A', 'CR'].includes(data.currentStatus), `currentStatus ${data.currentStatus}`);
    const covered = coveredLeaves(state, data);
    // Each approved leave counts once, so an unknown id makes the lengths differ, and so does a
    // repeated one: "14001" twice gives one leave for two rows. The second condition refuses an
    // empty list.
    demand(covered.length === data.leaveApplicationList.length && covered.length, 'a leave that nobody approved');
    // Only a new report is checked against the waiting leaves. When a filed one moves on, its
    // leaves are already in joinedLeaves and would be refused.
    if (!data.leaveRequestId) {
      const waiting = reqJoinRows(state, data.employee.intEmployeeId).map((row) => row.request_id);
      demand(
        covered.every(({ requestId }) => waiting.includes(requestId)),
        'a leave that has its report',
      );
      // The covered leaves stand in the order of approvedLeaves, not in that of the request. A
      // report on 4001 and 4002 must therefore give 12/12/2026, the resume date of 4002.
      demand(data.dateOfJoining === covered.at(-1)!.resume, `dateOfJoining ${data.dateOfJoining}`);
    }
    // Filing comes before the change to joinedLeaves, so a refusal in it leaves that list as it
    // was.
    const { requestId } = file(call, {
      requestId: data.leaveRequestId,
      kind: 'LEAVEJOINING',
      subject: `Joining report for ${data.dateOfJoining}`,
      applicant: employeeByInternalId(state, data.employee.intEmployeeId),
      status: data.currentStatus,
      next: nextOf({ ...data, activityDoneByUser: data.leaveForwardingAuthorityRole }),
      record: data,
    });
    const numbers = covered.map((leave) => leave.requestId);
    // The leaves of a rejected report need another one.
    state.joinedLeaves = state.joinedLeaves.filter((number) => !numbers.includes(number));
    // The numbers were taken out just before, so a report that is submitted again doesn't enter
    // them twice.
    if (data.currentStatus !== 'CR') state.joinedLeaves.push(...numbers);
    return success({ leaveRequestId: requestId });
  });

  operation<{ leaveApplicationId: string }>('searchJoiningReportDetails', (call) => {
    const application = openedApplication(call, call.data.leaveApplicationId);
    // Fills in a record just for an application without one and keeps it there, so later searches
    // read the same record.
    application.record ??= seededRecord(application, call.state);
    const { requestId, applicant, status } = application;
    const record = application.record as JoiningReportRecord;
    return success({
      employee: {
        employeeNo: applicant.employeeNo,
        intEmployeeId: applicant.intEmpId,
        employeeFullName: applicant.name,
        serviceTypeDesc: 'State service',
      },
      leave: { employmentStatusId: 2 },
      department: 'Finance',
      pay: '45000',
      postHeld: 'Upper Division Clerk',
      dateOfJoining: record.dateOfJoining,
      leaveApplicationId: requestId,
      currentStatus: status,
      leaveJoiningReportHeaderId: `4${requestId}`,
      leaveApplicationList: coveredLeaves(call.state, record).map((leave) => ({
        employee: { requestId: leave.requestId },
        leaveType: { leaveId: leave.leaveId, typeofleavedesc: leave.type[1] },
        fromDate: leave.from,
        toDate: leave.to,
        prefixFromDate: leave.prefixFrom,
        suffixToDate: leave.suffixTo,
        leaveSanctioningAuthority: 'Bimal Sen',
        leaveStatus: 'Approved',
        leaveJoiningReportDetailId: `5${leave.requestId}`,
      })),
    });
  });
}

function coveredLeaves(
  state: SandboxState,
  { leaveApplicationList }: Pick<JoiningReportRecord, 'leaveApplicationList'>,
) {
  // These are prefixed ids such as "14001", so they are compared with leaveId and not with
  // requestId.
  const ids = leaveApplicationList.map(({ leaveType }) => leaveType.leaveId);
  return approvedLeaves(state).filter(({ leaveId }) => ids.includes(leaveId));
}

/** Of a report that waited in the inbox from the start: any leave will do. */
function seededRecord({ applicant }: Application, state: SandboxState) {
  // The first entry is the seeded leave 4001, which gives the leaveId "14001" and the joining date
  // 06/12/2026. The seeded leaves keep the list from being empty.
  const [{ leaveId, resume }] = approvedLeaves(state) as [ReturnType<typeof approvedLeaves>[number]];
  return {
    employee: { intEmployeeId: applicant.intEmpId },
    leaveApplicationList: [{ leaveType: { leaveId } }],
    dateOfJoining: resume,
  };
}
