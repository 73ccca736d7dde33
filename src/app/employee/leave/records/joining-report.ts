import { Raw, part, rows, text } from './reply-fields';

/** A row of "lvReqJoin", or of a joining report that was loaded. Dates are as the server writes them. */
export interface JoinableLeave {
  requestId: string;
  leaveId: string;
  leaveTypeDesc: string;
  leaveFrom: string | null;
  leaveTo: string | null;
  prefixFrom: string | null;
  prefixTo: string | null;
  suffixFrom: string | null;
  suffixTo: string | null;
  resumeDate?: string | null;
  sanctioningAuthority: string;
  status: string;
  pendingAtUser?: string;
  leaveJoiningReportDetailId: string;
  checked: boolean;
}

const dateText = (value: unknown) => text(value) || null;

export function toJoinableLeave(raw: Raw): JoinableLeave {
  return {
    requestId: text(raw['request_id']),
    leaveId: text(raw['int_leave_id']),
    leaveTypeDesc: text(raw['leave_type_desc']),
    leaveFrom: dateText(raw['leave_from_date']),
    leaveTo: dateText(raw['leave_to_date']),
    prefixFrom: dateText(raw['prefix_from_date']),
    prefixTo: dateText(raw['prefix_to_date']),
    suffixFrom: dateText(raw['suffix_from_date']),
    suffixTo: dateText(raw['suffix_to_date']),
    resumeDate: dateText(raw['resume_date']),
    sanctioningAuthority: text(raw['sanctioning_authority']),
    status: text(raw['status']),
    // The server's own spelling.
    pendingAtUser: text(raw['pendeing_at_user']),
    leaveJoiningReportDetailId: '',
    checked: false,
  };
}

function toReportedLeave(raw: Raw): JoinableLeave {
  const leaveType = part(raw['leaveType']);
  return {
    requestId: text(part(raw['employee'])['requestId']),
    leaveId: text(leaveType['leaveId']),
    leaveTypeDesc: text(leaveType['typeofleavedesc']),
    leaveFrom: dateText(raw['fromDate']),
    leaveTo: dateText(raw['toDate']),
    prefixFrom: dateText(raw['prefixFromDate']),
    prefixTo: dateText(raw['prefixToDate']),
    suffixFrom: dateText(raw['suffixFromDate']),
    suffixTo: dateText(raw['suffixToDate']),
    sanctioningAuthority: text(raw['leaveSanctioningAuthority']),
    status: text(raw['leaveStatus']),
    leaveJoiningReportDetailId: text(raw['leaveJoiningReportDetailId']),
    checked: true,
  };
}

export interface JoiningReportDetails {
  employeeDetails: Record<
    'empNo' | 'empId' | 'empFullName' | 'employmentTypeId' | 'department' | 'serviceTypeDesc' | 'pay' | 'postName',
    string
  >;
  fromDate: string | null;
  toDate: string | null;
  prefixFromDate: string | null;
  suffixToDate: string | null;
  dateOfJoining: string | null;
  leaveRequestId: string;
  currentStatus: string;
  leaveJoiningReportHeaderId: string;
  leaves: JoinableLeave[];
}

export function toJoiningReportDetails(raw: Raw): JoiningReportDetails {
  const employee = part(raw['employee']);
  const leaves = rows(raw['leaveApplicationList']).map(toReportedLeave);
  const [first, last] = [leaves[0], leaves.at(-1)];
  if (!first || !last) throw new TypeError('A joining report without leaves');
  return {
    employeeDetails: {
      empNo: text(employee['employeeNo']),
      empId: text(employee['intEmployeeId']),
      empFullName: text(employee['employeeFullName']),
      employmentTypeId: text((raw['leave'] as Raw | undefined)?.['employmentStatusId']),
      department: text(raw['department']),
      serviceTypeDesc: text(employee['serviceTypeDesc']),
      pay: text(raw['pay']),
      postName: text(raw['postHeld']),
    },
    fromDate: first.leaveFrom,
    toDate: last.leaveTo,
    prefixFromDate: first.prefixFrom,
    suffixToDate: last.suffixTo,
    dateOfJoining: dateText(raw['dateOfJoining']),
    leaveRequestId: text(raw['leaveApplicationId']),
    currentStatus: text(raw['currentStatus']),
    leaveJoiningReportHeaderId: text(raw['leaveJoiningReportHeaderId']),
    leaves,
  };
}
