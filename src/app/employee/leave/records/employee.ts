/*
 * Turns server records into the employee, previous leave and forwarding authority records of the
 * leave screens. Each table pairs a field with the server's key for it, and the record type is
 * derived from the table, so a new row extends the type and the mapping together.
 */
import { Raw, filled, texts } from '../../../core/request/answer';

const EMPLOYEE = {
  empId: 'intEmployeeId',
  empFullName: 'employeeFullName',
  empTypeId: 'employeeTypeId',
  employmentTypeId: 'employmentTypeId',
  deptId: 'departmentId',
  serviceTypeId: 'serviceTypeId',
  pay: 'pay',
  postId: 'postId',
  genderId: 'genderId',
  postName: 'postHeld',
  department: 'department',
} as const;
/**
 * The table doesn't read empNo, so it stays optional here; a stored leave application brings it
 * along.
 */
export type LeaveEmployeeDetails = Record<keyof typeof EMPLOYEE, string> & { empNo?: string };
export const toEmployeeDetails = (raw: Raw): LeaveEmployeeDetails => texts(raw, EMPLOYEE, filled);

const PREVIOUS_LEAVE = {
  prevLvTypeId: 'preLeaveTypeId',
  prevLvTypeDetId: 'preLeaveTypeDetailId',
  prevFromDate: 'prevFromDate',
  prevToDate: 'prevToDate',
  prevResumeDate: 'prevResumeDate',
} as const;
export type PrevLeaveDetails = Record<keyof typeof PREVIOUS_LEAVE, string>;
/**
 * Also applied to a whole stored application, which therefore has to carry the previous leave
 * under these same keys at its top level.
 */
export const toPrevLeaveDetails = (raw: Raw): PrevLeaveDetails => texts(raw, PREVIOUS_LEAVE, filled);

const AUTHORITY = {
  fwdAuthId: 'leaveForwardingAuthorityId',
  fwdAuthName: 'leaveForwardingAuthorityName',
  sancAuthRole: 'leaveSanctioningAuthorityRole',
  sancAuthRoleId: 'leaveSanctioningAuthorityRoleId',
  sancAuthRoleAbbr: 'leaveSanctioningAuthorityRoleAbbr',
  sancAuthPost: 'leaveSanctioningAuthorityPost',
  sancAuthDept: 'leaveSanctioningAuthorityDepartment',
  sancAuthOffice: 'leaveSanctioningAuthorityOfficeName',
} as const;
export type LeaveForwardingAuthority = Record<keyof typeof AUTHORITY, string>;
export const toForwardingAuthority = (raw: Raw): LeaveForwardingAuthority => texts(raw, AUTHORITY, filled);

/** Whom the application goes to next, and the role in which it is acted on there. */
export interface LeaveForwardChoice {
  fwdAuthId: string;
  activityDone: string;
}
