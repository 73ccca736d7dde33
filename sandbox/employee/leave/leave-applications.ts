/*
 * Registers the gateway operations behind leave applications, from the employee's details and
 * possible authorities to submitting an application and opening it again. A submission passes
 * through file(), which yields the application and its requestId; the record is then replaced by a
 * copy with row ids and note authors, and the answer is cut from that copy. Opening an application
 * joins its record with the texts of the lookup tables, and first makes up a record if there is
 * none. The id checks go through demand, so an id unknown to the tables stops the operation
 * instead of giving a half-filled answer.
 */
import { Endpoint, success } from '../../endpoint';
import { Application } from '../applications';
import { demand } from '../employee-endpoint';
import { AUTHORITIES, Filing, file, openedApplication } from '../filing';
import { GatewayCall, gateway } from '../gateway';
import { employeeBy, employeeByInternalId } from '../people';
import {
  AUTHORITIES_OF_LEVEL,
  DECLARATIONS,
  DEPARTMENTS,
  PURPOSES,
  PURPOSE_DOCS,
  RULES,
  TYPES,
  authorityRows,
} from './leave-lookups';

type Rows = Record<string, string>[];

/**
 * The submitted form, which is also what an application keeps as its record. Fields not named
 * here, such as purposeId, duration or fromDate, are reached by their string keys.
 */
interface LeaveRecord extends Record<string, unknown> {
  employee: { intEmployeeId: string; serviceTypeIdF: string; requestId: string };
  leaveType: { leaveId: string };
  currentStatus: string;
  leaveForwardingAuthorityId: string;
  activityDoneByUser: string;
  leaveRuleList: Rows;
  purposeDocList: Rows;
  declarationList: Rows;
  noteList: Rows;
}

/** What the server keeps of every employee alike. */
const EMPLOYMENT = { pay: '45000', postId: '17', departmentId: '3' };

export function leaveEndpoints(endpoint: Endpoint): void {
  const operation = gateway(endpoint);

  operation<{ employeeNo: string; activeFlag: string }>('lvEmpDtls', ({ data, state }) => {
    demand(['LEAVEAPP', 'STATIONLEAVE'].includes(data.activeFlag), `activeFlag ${data.activeFlag}`);
    const { name, intEmpId } = employeeBy(state, data.employeeNo);
    return success({
      ...EMPLOYMENT,
      intEmployeeId: intEmpId,
      employeeFullName: name,
      employeeTypeId: 1,
      employmentTypeId: 2,
      serviceTypeId: 4,
      genderId: 1,
      postHeld: 'Upper Division Clerk',
      department: 'Finance',
    });
  });

  // The answer is the same for every well-formed date; only a malformed one is refused.
  operation<{ fromDate: string }>('prevLeaveDetails', ({ data }) => {
    demand(isDate(data.fromDate), `fromDate ${data.fromDate}`);
    return success({
      preLeaveTypeId: '11',
      preLeaveTypeDetailId: '111',
      prevFromDate: '02/11/2026',
      prevToDate: '02/11/2026',
      prevResumeDate: '03/11/2026',
    });
  });

  operation<{ fromDate: string }>('fetchSanctioningAuthority', ({ data, headers }) => {
    demand(isDate(data.fromDate), `fromDate ${data.fromDate}`);
    // Authorities with the same role as the caller's app-rid header are left out, so nobody is
    // offered their own role to forward to.
    const others = AUTHORITIES.filter(({ roleAbbr }) => roleAbbr !== headers['app-rid']);
    return success({ leaveForwardingAuthorityList: authorityRows(others.map(({ id }) => id)) });
  });

  operation<Record<string, string>>('fetchPermissionAuthority', ({ data }) => {
    const { departmentIdForPermission, levelIdForPermission, systemDate } = data;
    // A missing systemDate fails here too, because the pattern is then tested against the text
    // "undefined".
    demand(departmentIdForPermission && isDate(systemDate!), `department or date in ${JSON.stringify(data)}`);
    // A level that the table does not know gives an empty list, just like level 82, which is known
    // but has nobody.
    return success({ leaveForwardingAuthorityList: authorityRows(AUTHORITIES_OF_LEVEL[levelIdForPermission!] ?? []) });
  });

  operation<LeaveRecord>('submitLeave', (call) => {
    const { data, state } = call;
    // Looked up before file() so that an unknown leave type is refused before anything is filed.
    const type = byId(TYPES, 'int_leave_type_id', data.leaveType.leaveId);
    // The authors are taken from the record kept so far, so this comes before file(), which is
    // handed the raw data as the new record.
    const noteList = withAuthors(call);
    const application = file(call, {
      requestId: data.employee.requestId,
      kind: 'LEAVEAPP',
      subject: `Application for ${String(type['leave_type_desc'])} from ${String(data['fromDate'])}`,
      applicant: employeeByInternalId(state, data.employee.intEmployeeId),
      status: data.currentStatus,
      next: nextOf(data),
      record: data,
    });
    // Set only now because the row ids are built from the requestId of the filed application,
    // which a first submission may not have sent. The notes with authors take the place of the
    // ones in data.
    application.record = withRowIds(application.requestId, { ...data, noteList });
    return success(stored(application));
  });

  operation<{ leaveApplicationId: string }>('searchLeaveDetails', (call) => {
    const application = openedApplication(call, call.data.leaveApplicationId);
    // A made-up record is stored on first opening, so later openings and resubmissions find the
    // same rows and note ids.
    application.record ??= seededRecord(application);
    return success(details(application));
  });
}

export function isDate(text: string): boolean {
  // Only the shape counts: two digits, two digits and four digits. 02/11/2026 passes, 2/11/2026
  // does not.
  return /^\d\d\/\d\d\/\d{4}$/.test(text);
}

/**
 * Turns a status into what happens to the filing next; station leave uses it as well. Only F
 * passes the application on, to the given authority and role: F with authority 902 gives {
 * authorityId: '902', roleAbbr }. The other known statuses either leave it waiting or end it.
 */
export function nextOf({
  currentStatus,
  leaveForwardingAuthorityId: authorityId,
  activityDoneByUser: roleAbbr,
}: Pick<LeaveRecord, 'currentStatus' | 'leaveForwardingAuthorityId' | 'activityDoneByUser'>): Filing['next'] {
  const next: Record<string, Filing['next']> = {
    N: 'waits',
    PE: 'waits',
    F: { authorityId, roleAbbr },
    A: 'ends',
    CR: 'ends',
    C: 'ends',
  };
  // A status outside the table yields undefined and is refused here, so a new status needs an
  // entry above first.
  demand(next[currentStatus], `currentStatus ${currentStatus}`);
  return next[currentStatus];
}

/** The app sends notes without their authors: known ones keep theirs, a new one is the caller's. */
function withAuthors({ data, state, headers, user }: GatewayCall<LeaveRecord>): Rows {
  // On a first submission no application matches, the list of known notes is empty, and every note
  // gets the caller as its author.
  const known = state.applications.find(({ requestId }) => requestId === data.employee.requestId)?.record;
  const notes = (known as LeaveRecord | undefined)?.noteList ?? [];
  // The caller's name comes from the account that has a user with the app-uid of the headers;
  // without such an account the name is an empty text.
  const caller = state.accounts.find(({ users }) => users.some(({ uId }) => uId === headers['app-uid']));
  const own = { noteCreater: caller?.profile.name ?? '', noteCreatorId: user.roleId };
  return data.noteList.map((note) => {
    // Notes are matched by noteId. Kept notes have been through withRowIds and so have an id,
    // which means that a new note with an empty id matches none of them and falls back to the
    // caller.
    const { noteCreater, noteCreatorId } = notes.find(({ noteId }) => noteId === note['noteId']) ?? own;
    return { ...note, noteCreater: noteCreater!, noteCreatorId: noteCreatorId! };
  });
}

/** Every row of a list has an id of its own within one application. */
function withRowIds(requestId: string, record: LeaveRecord): LeaveRecord {
  // Joins the requestId and the row's own id as text: request 70 with rule 51 gives 7051.
  const ids = (rows: Rows, id: string, rowId: string) =>
    rows.map((row) => ({ ...row, [rowId]: `${requestId}${row[id]}` }));
  // Builds a new record and leaves the one passed in unchanged. A note that already has an id
  // keeps it, since withAuthors finds its author by that id; a new one gets the requestId and its
  // position, so the third note of request 70 becomes 702.
  return {
    ...record,
    employee: { ...record.employee, requestId },
    leaveRuleList: ids(record.leaveRuleList, 'leaveRuleId', 'employeeRuleId'),
    purposeDocList: ids(record.purposeDocList, 'purDocId', 'employeePurDocId'),
    declarationList: ids(record.declarationList, 'declarationId', 'employeeDecId'),
    noteList: record.noteList.map((note, index) => ({ ...note, noteId: note['noteId'] || `${requestId}${index}` })),
  };
}

/**
 * The answer to a submission, and also a layer of details(). The ids are the requestId behind a
 * fixed digit: request 70 has application 170, purpose 270 and additional detail 370.
 */
function stored({ requestId, record, status }: Application) {
  const { leaveRuleList, purposeDocList, declarationList, noteList, add_doc_file_dtl } = record as LeaveRecord;
  return {
    employee: { requestId },
    leaveApplicationId: `1${requestId}`,
    currentStatus: status,
    employeePurId: `2${requestId}`,
    additionalDetailRowId: `3${requestId}`,
    leaveRuleList,
    purposeDocList,
    declarationList,
    noteList,
    add_doc_file_dtl,
    additionalDoc: null,
  };
}

function details(application: Application) {
  const record = application.record as LeaveRecord;
  const { name, employeeNo, intEmpId } = application.applicant;
  const type = byId(TYPES, 'int_leave_type_id', record.leaveType.leaveId);
  const purpose = byId(PURPOSES, 'int_leave_purpose_id', record['purposeId']);
  // Adds the table's text to each row and, if a flag name is given, its mandatory flag. Rules have
  // no such flag, so their call leaves the name out and nothing is spread in.
  const describe = (
    rows: Rows,
    id: string,
    from: Record<string, unknown>[],
    key: string,
    desc: string,
    flag?: string,
  ) =>
    rows.map((row) => {
      const known = byId(from, key, row[id]);
      return { ...row, [desc]: known['description'], ...(flag && { [flag]: known['mandatory_flag'] }) };
    });
  // The order matters, as later entries win. The raw record comes first, then the short employee
  // of stored() is replaced by the full one, and plain ids such as leaveDepartment give way to
  // texts. The balance may go below zero: half pay leave with a balance of 2 and a duration of 3
  // gives -1.
  return {
    ...record,
    ...stored(application),
    ...EMPLOYMENT,
    employee: {
      requestId: application.requestId,
      employeeNo,
      intEmployeeId: intEmpId,
      employeeFullName: name,
      employeeStatusId: 1,
      employmentStatusId: 2,
      serviceTypeIdF: 4,
      genderId: 1,
    },
    postHeld: 'Upper Division Clerk',
    department: 'Finance',
    leaveDepartment: byId(DEPARTMENTS, 'int_other_master_id', record['leaveDepartment'])['master_descr'],
    leaveDepartmentId: record['leaveDepartment'],
    leaveType: {
      leaveId: record.leaveType.leaveId,
      typeofleavedesc: type['leave_type_desc'],
      typeofleaveabbr: type['parent_leave_type_abbr'],
      childabbr: type['leave_type_abbr'],
    },
    purpose: purpose['description'],
    leaveDebitedFrom: type['debited_from'],
    leaveDedeuctedPercentage: type['dtl_value'],
    availableLeave: type['balance'],
    balanceLeave: Number(type['balance']) - Number(record['duration']),
    halffullDayId: record['halffullDay'],
    leaveStationId: record['leaveStation'],
    ...sanctioning(String(type['leave_type_abbr']), application),
    leaveRuleList: describe(
      record.leaveRuleList,
      'leaveRuleId',
      Object.values(RULES).flat(),
      'int_leave_rule_id',
      'leaveRuleDesc',
    ),
    purposeDocList: describe(
      record.purposeDocList,
      'purDocId',
      Object.values(PURPOSE_DOCS).flat(),
      'int_leave_pur_doc_id',
      'purDocDesc',
      'purDocMandatoryFlag',
    ),
    declarationList: describe(
      record.declarationList,
      'declarationId',
      DECLARATIONS,
      'int_leave_decl_id',
      'declarationDesc',
      'decMandatoryFlag',
    ),
  };
}

/** The holder sanctions earned leave; half pay goes to the director, and commuted leave needs a higher office. */
function sanctioning(type: string, { holder }: Application) {
  // The role is the part of holder after the first slash; a holder without a slash gives an empty
  // text.
  return {
    leaveForwardingAuthorityRole: type === 'HPL' ? 'HDAA' : (holder.split('/')[1] ?? ''),
    leaveSanctioningAuthorityRole: type === 'CommL' ? 'N' : 'Y',
  };
}

/** Of an application that waited in the inbox from the start. */
function seededRecord({ requestId, applicant, subject, status }: Application): LeaveRecord {
  // The type is recognised by its description inside the subject. If none occurs there, the second
  // entry of TYPES, earned leave, is used.
  const type = TYPES.find((one) => subject.includes(one.leave_type_desc)) ?? TYPES[1]!;
  // The first two dates in the subject become the period. With a single date, only toDate falls
  // back to its default.
  const [fromDate = '04/01/2027', toDate = '06/01/2027'] = subject.match(/\d\d\/\d\d\/\d{4}/g) ?? [];
  // The ids filled in here must exist in the lookup tables, because details() resolves them and
  // refuses unknown ones. Half pay leave has no rules, so its rule list stays empty. Going through
  // withRowIds also gives the one note its id.
  return withRowIds(requestId, {
    employee: { intEmployeeId: applicant.intEmpId, serviceTypeIdF: '4', requestId },
    leaveType: { leaveId: String(type.int_leave_type_id) },
    currentStatus: status,
    leaveForwardingAuthorityId: '',
    activityDoneByUser: '',
    leaveDepartment: '167',
    purposeId: '22',
    fromDate,
    toDate,
    dateOfJoining: '07/01/2027',
    duration: '3',
    totalHolidaysCL: '0',
    totalAbsenceCL: '3',
    halffullDay: 'FD',
    reason: 'Family function',
    leaveStation: 'N',
    leaveDebitedFromId: String(type.int_leave_type_dtl_id),
    mdLeaveTypeId: String(type.int_md_leave_type_id),
    add_doc_file_dtl: '[]',
    leaveRuleList: (RULES[type.int_leave_type_id] ?? [])
      .slice(0, 1)
      .map((rule) => ({ leaveRuleId: String(rule['int_leave_rule_id']) })),
    purposeDocList: [],
    declarationList: DECLARATIONS.map((declaration) => ({
      declarationId: String(declaration['int_leave_decl_id']),
      declarationSubFlag: 'Y',
      declarationSatFlag: 'N',
    })),
    noteList: [{ notes: 'Recommended.', noteCreater: 'Section Officer', noteCreatorId: '55' }],
  });
}

/**
 * Compares as texts because the tables hold numbers while the forms send strings, so 11 matches
 * '11'. It returns a row or fails, and callers need not check for undefined.
 */
function byId(rows: readonly Record<string, unknown>[], key: string, id: unknown): Record<string, unknown> {
  const row = rows.find((one) => String(one[key]) === String(id));
  demand(row, `no ${key} ${String(id)}`);
  return row;
}
