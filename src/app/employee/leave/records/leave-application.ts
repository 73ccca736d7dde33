import { LeaveCheckItem, LeaveOption, LeaveTypeDependents } from './choices';
import { LeaveEmployeeDetails, PrevLeaveDetails, toPrevLeaveDetails } from './employee';
import { DeclarationRow, LeaveRuleRow, LeaveSubmitResult, NoteRow, PurposeDocRow } from './leave-submit-result';
import { Raw, flag, number, part, rows, text, texts } from './reply-fields';

const TEXTS = {
  fromDate: 'fromDate',
  toDate: 'toDate',
  prefixFromDate: 'prefixFromDate',
  prefixToDate: 'prefixToDate',
  suffixFromDate: 'suffixFromDate',
  suffixToDate: 'suffixToDate',
  joinDate: 'dateOfJoining',
  halfOrFull: 'halffullDayId',
  reason: 'reason',
  formMode: 'currentStatus',
  leaveStation: 'leaveStationId',
  lsFromDate: 'leaveStationFromDate',
  lsToDate: 'leaveStationToDate',
  lsAddress: 'leaveStationAddress',
  dept: 'leaveDepartmentId',
  purpose: 'purposeId',
} as const;

/** A leave application as it is stored. Dates are as the server writes them, empty when absent. */
export type LeaveApplicationDetails = Record<keyof typeof TEXTS, string> & {
  employeeDetails: LeaveEmployeeDetails & { empNo: string };
  leaveDepartments: LeaveOption[];
  leaveTypes: LeaveOption[];
  leavePurposes: LeaveOption[];
  typeDependents: LeaveTypeDependents;
  leaveResponse: Pick<LeaveSubmitResult, 'reqId' | 'leaveAppId' | 'empPurId' | 'additionalDetId' | 'additionalDoc'>;
  /** The sanctioning role, and whether the holder may sanction. */
  forwardingAuthorities: { sancAuthRole: string; sancAuthRoleFlag: string };
  prevLvDetails: PrevLeaveDetails;
  leaveRules: LeaveCheckItem[];
  leavePurposeDocs: LeaveCheckItem[];
  leaveDeclarations: LeaveCheckItem[];
  leaveNotes: NoteRow[];
  numHolidays: number;
  totAbsence: number;
  numHalfPayLeave: number;
  duration: number;
  balance: number;
  /** As text, for its leading zeros. */
  lsContact: string | null;
  type: string;
  lvRuleList: LeaveRuleRow[];
  purposeDocList: PurposeDocRow[];
  decList: DeclarationRow[];
  additionalDocList: string;
};

export function toLeaveApplicationDetails(raw: Raw): LeaveApplicationDetails {
  const employee = part(raw['employee']);
  const leaveType = part(raw['leaveType']);
  const [rules, purposeDocs, declarations, notes] = [
    'leaveRuleList',
    'purposeDocList',
    'declarationList',
    'noteList',
  ].map((list) => rows(raw[list]));
  const option = (name: unknown, value: unknown) => [{ optionName: text(name), optionValue: text(value) }];
  const contact = text(raw['leaveStationContactNo']);
  return {
    ...texts(raw, TEXTS),
    employeeDetails: toEmployee(raw, employee),
    leaveDepartments: option(raw['leaveDepartment'], raw['leaveDepartmentId']),
    leaveTypes: option(leaveType['typeofleavedesc'], leaveType['leaveId']),
    leavePurposes: option(raw['purpose'], raw['purposeId']),
    typeDependents: toTypeDependents(raw, leaveType),
    leaveResponse: {
      reqId: text(employee['requestId']),
      leaveAppId: text(raw['leaveApplicationId']),
      empPurId: text(raw['employeePurId']),
      additionalDetId: text(raw['additionalDetailRowId']),
      additionalDoc: raw['additionalDoc'],
    },
    forwardingAuthorities: {
      sancAuthRole: text(raw['leaveForwardingAuthorityRole']),
      sancAuthRoleFlag: text(raw['leaveSanctioningAuthorityRole']),
    },
    prevLvDetails: toPrevLeaveDetails(raw),
    leaveRules: rules!.map((rule) => ({
      desc: text(rule['leaveRuleDesc']),
      value: true,
      id: text(rule['leaveRuleId']),
    })),
    leavePurposeDocs: purposeDocs!.map((doc) => ({
      desc: text(doc['purDocDesc']),
      value: flag(doc['purDocSubFlag']),
      satisfiedVal: flag(doc['purDocSatFlag']),
      id: text(doc['purDocId']),
      required: flag(doc['purDocMandatoryFlag']),
    })),
    leaveDeclarations: declarations!.map((declaration) => ({
      desc: text(declaration['declarationDesc']),
      value: flag(declaration['declarationSubFlag']),
      satisfiedVal: flag(declaration['declarationSatFlag']),
      id: text(declaration['declarationId']),
      required: flag(declaration['decMandatoryFlag']),
    })),
    leaveNotes: notes!.filter((note) => Object.keys(note).length > 0) as NoteRow[],
    numHolidays: number(raw['totalHolidaysCL']),
    totAbsence: number(raw['totalAbsenceCL']),
    numHalfPayLeave: number(raw['noOfLeave']),
    duration: number(raw['duration']),
    balance: number(raw['balanceLeave']),
    lsContact: contact === '0' ? null : contact || null,
    type: text(leaveType['leaveId']),
    lvRuleList: rules as unknown as LeaveRuleRow[],
    purposeDocList: purposeDocs as unknown as PurposeDocRow[],
    decList: declarations as unknown as DeclarationRow[],
    additionalDocList: additionalDocs(raw, text(employee['employeeNo'])),
  };
}

function toEmployee(raw: Raw, employee: Raw): LeaveApplicationDetails['employeeDetails'] {
  return {
    ...texts(employee, {
      empNo: 'employeeNo',
      empId: 'intEmployeeId',
      empFullName: 'employeeFullName',
      empTypeId: 'employeeStatusId',
      employmentTypeId: 'employmentStatusId',
      serviceTypeId: 'serviceTypeIdF',
      genderId: 'genderId',
    }),
    ...texts(raw, {
      deptId: 'departmentId',
      pay: 'pay',
      postId: 'postId',
      postName: 'postHeld',
      department: 'department',
    }),
  };
}

function toTypeDependents(raw: Raw, leaveType: Raw): LeaveTypeDependents {
  return {
    abbreviation: text(leaveType['typeofleaveabbr']),
    childAbbr: text(leaveType['childabbr']),
    debitedFrom: text(raw['leaveDebitedFrom']),
    debitedFromId: text(raw['leaveDebitedFromId']),
    mdLeaveType: text(raw['mdLeaveTypeId']),
    // The server's own spelling.
    deductedPercent: number(raw['leaveDedeuctedPercentage']),
    balance: number(raw['availableLeave']),
  };
}

/** A draft always has a row to fill in. */
function additionalDocs(raw: Raw, empNo: string): string {
  const stored = parsedList(raw['add_doc_file_dtl']);
  const isDraft = raw['currentStatus'] === 'N';
  return JSON.stringify(stored.length || !isDraft ? stored : [{ id: `upload_${empNo}_1`, desc: '' }]);
}

function parsedList(json: unknown): unknown[] {
  try {
    const list: unknown = JSON.parse(text(json));
    return Array.isArray(list) ? list : [];
  } catch {
    return [];
  }
}
