/*
 * Turns a stored leave application into the record from which the leave screens are filled.
 * toLeaveApplicationDetails copies plain texts by table and leaves the employee, the type's
 * dependents and the additional documents to helpers. Rules, purpose documents and declarations
 * come out twice: as check items for display, and as the server's own rows.
 */
import { Raw, filled, isYes, neededRecord, neededRows, number, rows, text, texts } from '../../../core/request/answer';
import { LeaveCheckItem, LeaveOption, LeaveTypeDependents } from './choices';
import { LeaveEmployeeDetails, PrevLeaveDetails, toPrevLeaveDetails } from './employee';
import { DeclarationRow, LeaveRuleRow, LeaveSubmitResult, NoteRow, PurposeDocRow } from './leave-submit-result';

/**
 * Field here, key of the server there; the keys on the left also make up part of
 * LeaveApplicationDetails, so a new row extends both. Note that formMode is the stored
 * currentStatus, the same value by which additionalDocs recognises a draft.
 */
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

/**
 * Read from the nested employee record. Its keys differ from those of the employee lookup: the
 * employee type is employeeStatusId here and employeeTypeId there, the service type serviceTypeIdF
 * and serviceTypeId.
 */
const EMPLOYEE = {
  empNo: 'employeeNo',
  empId: 'intEmployeeId',
  empFullName: 'employeeFullName',
  empTypeId: 'employeeStatusId',
  employmentTypeId: 'employmentStatusId',
  serviceTypeId: 'serviceTypeIdF',
  genderId: 'genderId',
} as const;
/**
 * Part of the employee's details too, but found at the top level of the application.
 */
const POST = {
  deptId: 'departmentId',
  pay: 'pay',
  postId: 'postId',
  postName: 'postHeld',
  department: 'department',
} as const;

/** A leave application as it is stored. Dates are as the server writes them, empty when absent. */
export type LeaveApplicationDetails = Record<keyof typeof TEXTS, string> & {
  employeeDetails: LeaveEmployeeDetails & { empNo: string };
  /**
   * This list and the two after it hold a single option, the stored choice, not all that could be
   * chosen.
   */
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
  /**
   * Read from balanceLeave, whereas the balance within typeDependents comes from availableLeave.
   */
  balance: number;
  /** As text, for its leading zeros. */
  lsContact: string | null;
  type: string;
  /**
   * This and the next two are the rows behind leaveRules, leavePurposeDocs and leaveDeclarations,
   * with the server's keys.
   */
  lvRuleList: LeaveRuleRow[];
  purposeDocList: PurposeDocRow[];
  decList: DeclarationRow[];
  /**
   * JSON text of a list of id and desc, not the list itself.
   */
  additionalDocList: string;
};

/**
 * The nested employee and leaveType are read first because several fields draw on them, among them
 * the request id, the type option and the employee number for the additional documents.
 */
export function toLeaveApplicationDetails(raw: Raw): LeaveApplicationDetails {
  const employee = neededRecord(raw['employee']);
  const leaveType = neededRecord(raw['leaveType']);
  // The names on the left go by position with the lists below. All four have the same type, so the
  // compiler wouldn't notice if two changed places.
  const [rules, purposeDocs, declarations, notes] = [
    'leaveRuleList',
    'purposeDocList',
    'declarationList',
    'noteList',
  ].map((list) => neededRows(raw[list]));
  // Wraps a stored name and id as a list of one, the form in which the choices are kept.
  const option = (name: unknown, value: unknown) => [{ optionName: filled(name), optionValue: filled(value) }];
  // A contact of "0" stands for none and becomes null, as does an empty one; any other number
  // stays text.
  const contact = filled(raw['leaveStationContactNo']);
  // A stored rule gets the value true without a look at the row, while documents and declarations
  // read their flags. Notes without a single key are dropped. The raw lists are only cast, not
  // converted: they share their row objects with the server's answer.
  return {
    ...texts(raw, TEXTS, filled),
    employeeDetails: toEmployee(raw, employee),
    leaveDepartments: option(raw['leaveDepartment'], raw['leaveDepartmentId']),
    leaveTypes: option(leaveType['typeofleavedesc'], leaveType['leaveId']),
    leavePurposes: option(raw['purpose'], raw['purposeId']),
    typeDependents: toTypeDependents(raw, leaveType),
    leaveResponse: {
      reqId: filled(employee['requestId']),
      leaveAppId: filled(raw['leaveApplicationId']),
      empPurId: filled(raw['employeePurId']),
      additionalDetId: filled(raw['additionalDetailRowId']),
      additionalDoc: raw['additionalDoc'],
    },
    forwardingAuthorities: {
      sancAuthRole: filled(raw['leaveForwardingAuthorityRole']),
      sancAuthRoleFlag: filled(raw['leaveSanctioningAuthorityRole']),
    },
    prevLvDetails: toPrevLeaveDetails(raw),
    leaveRules: rules!.map((rule) => ({
      desc: filled(rule['leaveRuleDesc']),
      value: true,
      id: filled(rule['leaveRuleId']),
    })),
    leavePurposeDocs: purposeDocs!.map((doc) => ({
      desc: filled(doc['purDocDesc']),
      value: isYes(doc['purDocSubFlag']),
      satisfiedVal: isYes(doc['purDocSatFlag']),
      id: filled(doc['purDocId']),
      required: isYes(doc['purDocMandatoryFlag']),
    })),
    leaveDeclarations: declarations!.map((declaration) => ({
      desc: filled(declaration['declarationDesc']),
      value: isYes(declaration['declarationSubFlag']),
      satisfiedVal: isYes(declaration['declarationSatFlag']),
      id: filled(declaration['declarationId']),
      required: isYes(declaration['decMandatoryFlag']),
    })),
    leaveNotes: notes!.filter((note) => Object.keys(note).length > 0) as NoteRow[],
    numHolidays: number(raw['totalHolidaysCL']),
    totAbsence: number(raw['totalAbsenceCL']),
    numHalfPayLeave: number(raw['noOfLeave']),
    duration: number(raw['duration']),
    balance: number(raw['balanceLeave']),
    lsContact: contact === '0' ? null : contact || null,
    type: filled(leaveType['leaveId']),
    lvRuleList: rules as unknown as LeaveRuleRow[],
    purposeDocList: purposeDocs as unknown as PurposeDocRow[],
    decList: declarations as unknown as DeclarationRow[],
    additionalDocList: additionalDocs(raw, filled(employee['employeeNo'])),
  };
}

/**
 * The two tables have no field in common, so neither spread overwrites the other; together they
 * cover all of LeaveEmployeeDetails and add empNo.
 */
function toEmployee(raw: Raw, employee: Raw): LeaveApplicationDetails['employeeDetails'] {
  return {
    ...texts(employee, EMPLOYEE, filled),
    ...texts(raw, POST, filled),
  };
}

/**
 * Yields the same fields as toTypeOption does from a lookup row, but only the two abbreviations
 * come from the leave type; the rest belongs to the application.
 */
function toTypeDependents(raw: Raw, leaveType: Raw): LeaveTypeDependents {
  return {
    abbreviation: filled(leaveType['typeofleaveabbr']),
    childAbbr: filled(leaveType['childabbr']),
    debitedFrom: filled(raw['leaveDebitedFrom']),
    debitedFromId: filled(raw['leaveDebitedFromId']),
    mdLeaveType: filled(raw['mdLeaveTypeId']),
    // The server's own spelling.
    deductedPercent: number(raw['leaveDedeuctedPercentage']),
    balance: number(raw['availableLeave']),
  };
}

/** A draft always has a row to fill in. */
function additionalDocs(raw: Raw, empNo: string): string {
  // Of each stored row only id and desc are kept.
  const stored = parsedList(raw['add_doc_file_dtl']).map((row) => texts(row, { id: 'id', desc: 'desc' }));
  // A draft without stored rows gets one blank row: for employee number 4711 its id is
  // "upload_4711_1". In any other status an empty list stays empty and is returned as "[]".
  const isDraft = raw['currentStatus'] === 'N';
  return JSON.stringify(stored.length || !isDraft ? stored : [{ id: `upload_${empNo}_1`, desc: '' }]);
}

/**
 * Text that can't be parsed yields an empty list, so a damaged or absent value doesn't make the
 * whole application fail to load.
 */
function parsedList(json: unknown): Raw[] {
  try {
    return rows(JSON.parse(text(json)));
  } catch {
    return [];
  }
}
