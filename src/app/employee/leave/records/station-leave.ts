import { Raw, part, text } from './reply-fields';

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

export type StationLeaveDetails = Record<(typeof STATION_LEAVE_FIELDS)[number], string> & {
  empDetails: Record<'empId' | 'serviceTypeId' | 'requestId' | 'empNo' | 'empFullName', string>;
  employee: Record<'intEmployeeId' | 'serviceTypeIdF' | 'requestId', string>;
  leaveType: { leaveId: string };
  activityDoneByUser: string;
};

export function toStationLeaveDetails(raw: Raw): StationLeaveDetails {
  const employee = part(raw['employee']) as Record<string, string>;
  return {
    ...(Object.fromEntries(STATION_LEAVE_FIELDS.map((field) => [field, raw[field]])) as Record<
      (typeof STATION_LEAVE_FIELDS)[number],
      string
    >),
    empDetails: {
      empId: employee['intEmployeeId']!,
      serviceTypeId: employee['serviceTypeIdF']!,
      requestId: employee['requestId']!,
      empNo: employee['employeeNo']!,
      empFullName: employee['employeeFullName']!,
    },
    employee: {
      intEmployeeId: employee['intEmployeeId']!,
      serviceTypeIdF: employee['serviceTypeIdF']!,
      requestId: employee['requestId']!,
    },
    leaveType: { leaveId: part(raw['leaveType'])['leaveId'] as string },
    activityDoneByUser: '',
  };
}

export interface StationLeaveSubmitResult {
  reqId: string;
  leaveAppId: string;
  additionalDetId: string;
}

export function toStationLeaveSubmitResult(raw: Raw): StationLeaveSubmitResult {
  return {
    reqId: text(part(raw['employee'])['requestId']),
    leaveAppId: text(raw['leaveApplicationId']),
    additionalDetId: text(raw['additionalDetailRowId']),
  };
}
