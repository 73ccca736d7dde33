/*
 * Keeps a station-leave application in two forms: the values to show, and a cut-down copy of the
 * raw answer for a decision to send back. toStationLeaveDetails builds both from one answer and
 * picks the copy's fields with only(), while toStationLeaveSubmitResult reads the numbers out of
 * the answer to a submission.
 */
import { Raw, filled, neededRecord, neededText, record, text, texts } from '../../../core/request/answer';

/** The fields that a decision sends back exactly as they were loaded. */
const STATION_LEAVE_FIELDS = [
  'currentStatus',
  'pay',
  'postId',
  'departmentId',
  'leaveApplicationId',
  'additionalDetailRowId',
  'leaveStationFromDate',
  'leaveStationToDate',
  'leaveStationFromTime',
  'leaveStationToTime',
  'leaveStationPurpose',
  'leaveStationPurposeReason',
  'leaveStationAddress',
  'leaveStationContactNo',
  'leaveSanctioningOrRejectedAuthorityRole',
] as const;
const EMPLOYEE_FIELDS = ['intEmployeeId', 'serviceTypeIdF', 'requestId'] as const;

/**
 * The key is the client's name and the value the server's: empNo is filled from employeeNo.
 */
const EMPLOYEE = {
  empId: 'intEmployeeId',
  serviceTypeId: 'serviceTypeIdF',
  requestId: 'requestId',
  empNo: 'employeeNo',
  empFullName: 'employeeFullName',
} as const;

export interface StationLeaveDetails {
  currentStatus: string;
  empDetails: Record<keyof typeof EMPLOYEE, string>;
  /** As it was loaded, whatever the form shows: a decision sends it back. */
  record: Raw;
}

export function toStationLeaveDetails(raw: Raw): StationLeaveDetails {
  const employee = neededRecord(raw['employee']);
  return {
    currentStatus: text(raw['currentStatus']),
    empDetails: texts(employee, EMPLOYEE),
    record: {
      ...only(raw, STATION_LEAVE_FIELDS),
      employee: only(employee, EMPLOYEE_FIELDS),
      leaveType: only(neededRecord(raw['leaveType']), ['leaveId']),
    },
  };
}

/**
 * A field that raw lacks still becomes a key, with the value undefined, and nested values are
 * shared with raw, not cloned.
 */
function only(raw: Raw, fields: readonly string[]): Raw {
  return Object.fromEntries(fields.map((field) => [field, raw[field]]));
}

export interface StationLeaveSubmitResult {
  reqId: string;
  leaveAppId: string;
  additionalDetId: string;
}

export function toStationLeaveSubmitResult(raw: Raw): StationLeaveSubmitResult {
  return {
    reqId: neededText(record(raw['employee'])['requestId']),
    leaveAppId: filled(raw['leaveApplicationId']),
    additionalDetId: filled(raw['additionalDetailRowId']),
  };
}
