import { LeaveForwardChoice } from '../leave/records/employee';
import { JoinableLeave, JoiningReportDetails } from '../leave/records/joining-report';

type ReportingEmployee = Pick<
  JoiningReportDetails['employeeDetails'],
  'empNo' | 'empId' | 'empFullName' | 'postName' | 'department'
>;

/** A joining report as it is shown and sent: a stored one as it came, or a new one. */
export type JoiningReportForm = Omit<JoiningReportDetails, 'employeeDetails' | 'currentStatus'> & {
  employeeDetails: ReportingEmployee;
};

/** Covers the time from the first leave to the last. Dates are the server's texts throughout. */
export function newReport(employeeDetails: ReportingEmployee, leaves: JoinableLeave[]): JoiningReportForm {
  const [first, last] = [leaves[0], leaves.at(-1)];
  return {
    employeeDetails,
    leaves,
    fromDate: first?.leaveFrom ?? null,
    toDate: last?.leaveTo ?? null,
    prefixFromDate: first?.prefixFrom ?? null,
    suffixToDate: last?.suffixTo ?? null,
    dateOfJoining: last?.resumeDate ?? null,
    leaveRequestId: '',
    leaveJoiningReportHeaderId: '',
  };
}

export function toRecord(report: JoiningReportForm, currentStatus: string, choice?: LeaveForwardChoice) {
  return {
    employee: { intEmployeeId: report.employeeDetails.empId },
    leaveRequestId: report.leaveRequestId,
    currentStatus,
    leaveApplicationList: report.leaves.map(({ leaveId, leaveJoiningReportDetailId }) => ({
      leaveType: { leaveId },
      leaveJoiningReportDetailId,
      mode: '',
    })),
    fromDate: report.fromDate,
    toDate: report.toDate,
    dateOfJoining: report.dateOfJoining,
    prefixFromDate: report.prefixFromDate,
    suffixToDate: report.suffixToDate,
    leaveForwardingAuthorityId: choice?.fwdAuthId ?? '',
    leaveForwardingAuthorityRole: choice?.activityDone ?? '',
    leaveJoiningReportHeaderId: report.leaveJoiningReportHeaderId,
  };
}
