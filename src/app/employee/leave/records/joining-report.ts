/*
 * Brings two server answers with different keys into the one shape JoinableLeave: the rows of a
 * lookup, and the leaves within a stored joining report. toJoiningReportDetails maps each leave of
 * the report with toReportedLeave and then derives the period of the whole report from the first
 * and the last. In both, a date that is absent becomes null.
 */
import { Raw, filled, neededRecord, neededRows, record } from '../../../core/request/answer';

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
  /**
   * Set for lookup rows only; a leave of a loaded report has neither this nor pendingAtUser.
   */
  resumeDate?: string | null;
  sanctioningAuthority: string;
  status: string;
  pendingAtUser?: string;
  /**
   * Read from the server only for a leave of a loaded report, since a lookup row isn't part of one
   * yet.
   */
  leaveJoiningReportDetailId: string;
  /**
   * False for a lookup row, which has still to be picked; true for a leave that a report already
   * contains.
   */
  checked: boolean;
}

/**
 * Turns empty text into null, so that a missing date looks the same in every row.
 */
const dateText = (value: unknown) => filled(value) || null;

export function toJoinableLeave(raw: Raw): JoinableLeave {
  return {
    requestId: filled(raw['request_id']),
    leaveId: filled(raw['int_leave_id']),
    leaveTypeDesc: filled(raw['leave_type_desc']),
    leaveFrom: dateText(raw['leave_from_date']),
    leaveTo: dateText(raw['leave_to_date']),
    prefixFrom: dateText(raw['prefix_from_date']),
    prefixTo: dateText(raw['prefix_to_date']),
    suffixFrom: dateText(raw['suffix_from_date']),
    suffixTo: dateText(raw['suffix_to_date']),
    resumeDate: dateText(raw['resume_date']),
    sanctioningAuthority: filled(raw['sanctioning_authority']),
    status: filled(raw['status']),
    // The server's own spelling.
    pendingAtUser: filled(raw['pendeing_at_user']),
    leaveJoiningReportDetailId: '',
    checked: false,
  };
}

/**
 * The ids are nested here: the request id sits in the employee of the row, the leave id in its
 * leaveType.
 */
function toReportedLeave(raw: Raw): JoinableLeave {
  const leaveType = record(raw['leaveType']);
  return {
    requestId: filled(record(raw['employee'])['requestId']),
    leaveId: filled(leaveType['leaveId']),
    leaveTypeDesc: filled(leaveType['typeofleavedesc']),
    leaveFrom: dateText(raw['fromDate']),
    leaveTo: dateText(raw['toDate']),
    prefixFrom: dateText(raw['prefixFromDate']),
    prefixTo: dateText(raw['prefixToDate']),
    suffixFrom: dateText(raw['suffixFromDate']),
    suffixTo: dateText(raw['suffixToDate']),
    sanctioningAuthority: filled(raw['leaveSanctioningAuthority']),
    status: filled(raw['leaveStatus']),
    leaveJoiningReportDetailId: filled(raw['leaveJoiningReportDetailId']),
    checked: true,
  };
}

export interface JoiningReportDetails {
  employeeDetails: Record<
    'empNo' | 'empId' | 'empFullName' | 'employmentTypeId' | 'department' | 'serviceTypeDesc' | 'pay' | 'postName',
    string
  >;
  /**
   * These four span all leaves of the report, while dateOfJoining is a value of the report itself.
   */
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

/**
 * The employee's data is spread over the answer: names and ids come from employee, the employment
 * type from leave, and department, pay and post from the top level.
 */
export function toJoiningReportDetails(raw: Raw): JoiningReportDetails {
  const employee = neededRecord(raw['employee']);
  const leaves = neededRows(raw['leaveApplicationList']).map(toReportedLeave);
  // Nothing is sorted, so the period relies on the server's order. Leaves from 3 to 5 March and
  // from 6 to 10 March give a report from the 3rd to the 10th; with a single leave both ends come
  // from the same row.
  const [first, last] = [leaves[0], leaves.at(-1)];
  // A report without leaves has no period, so it counts as a failed answer. The check also rules
  // out undefined for the lines below.
  if (!first || !last) throw new TypeError('A joining report without leaves');
  return {
    employeeDetails: {
      empNo: filled(employee['employeeNo']),
      empId: filled(employee['intEmployeeId']),
      empFullName: filled(employee['employeeFullName']),
      employmentTypeId: filled(record(raw['leave'])['employmentStatusId']),
      department: filled(raw['department']),
      serviceTypeDesc: filled(employee['serviceTypeDesc']),
      pay: filled(raw['pay']),
      postName: filled(raw['postHeld']),
    },
    fromDate: first.leaveFrom,
    toDate: last.leaveTo,
    prefixFromDate: first.prefixFrom,
    suffixToDate: last.suffixTo,
    dateOfJoining: dateText(raw['dateOfJoining']),
    leaveRequestId: filled(raw['leaveApplicationId']),
    currentStatus: filled(raw['currentStatus']),
    leaveJoiningReportHeaderId: filled(raw['leaveJoiningReportHeaderId']),
    leaves,
  };
}
