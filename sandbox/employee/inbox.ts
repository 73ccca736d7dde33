/*
 * Answers the lookups of the inbox from state.applications. The rows, the count and the employee
 * search all start from waitingAt, which keeps the applications held at the desk of the caller's
 * headers. The rows are then filtered and cut into pages, while the count covers everything that
 * waits there.
 */
import { Application, Employee, KINDS, callersDesk } from './applications';
import { EmployeeCall, demand } from './employee-endpoint';

type Call = EmployeeCall<Record<string, string>>;

const FIELDS = ['inboxType', 'roleId', 'userId', 'empId', 'searchBy', 'startIndex', 'maxLimit'];
const PAGE = 20;

/** The inbox, its types and count, and the search for employees in it. */
export const INBOX_LOOKUPS: Record<string, (call: Call) => unknown[]> = {
  // The keys offered here are the application kinds, which the inbox compares with inboxType.
  inboxType: () => [{ key: 'ALL', val: 'All' }, ...Object.entries(KINDS).map(([key, val]) => ({ key, val }))],

  inbox: (call) => {
    const { req } = call;
    // Both lists are sorted before the comparison, so the order of the fields doesn't matter, but
    // a missing or additional one is refused.
    demand(Object.keys(req).sort().join() === [...FIELDS].sort().join(), `inbox fields ${Object.keys(req).join()}`);
    checkIdentity(call);
    const start = Number(req['startIndex']);
    // A page starts at a multiple of 20: startIndex "20" yields the rows at 20 to 39, numbered
    // from seq 21.
    demand(start % PAGE === 0 && req['maxLimit'] === String(PAGE), `page ${req['startIndex']}, ${req['maxLimit']}`);
    // Filtering comes before the cut, so pages count matching rows only. An empty inboxType or
    // searchBy lets everything through.
    return waitingAt(call)
      .filter(({ kind }) => ['ALL', '', kind].includes(req['inboxType']!))
      .filter(({ applicant }) => ['', applicant.intEmpId].includes(req['searchBy']!))
      .slice(start, start + PAGE)
      .map((application, index) => inboxRow(application, start + index + 1));
  },

  inboxCount: (call) => {
    demand(call.req['reqFor'] === '', 'reqFor');
    const count = waitingAt(call).length;
    // The servers send either.
    return [{ cnt: call.headers['app-rid'] === 'ULVO' ? String(count) : count }];
  },

  empSearchInbox: (call) => {
    const { srcKey, maxLimit, startIndex } = call.req;
    demand(srcKey!.length >= 4 && maxLimit === '20' && startIndex === '0', `search ${JSON.stringify(call.req)}`);
    // Keyed by employee number, so someone with several waiting applications is found once.
    const employees = new Map<string, Employee>(
      waitingAt(call).map(({ applicant }) => [applicant.employeeNo, applicant]),
    );
    const found = [...employees.values()].filter(
      ({ name, employeeNo }) => name.includes(srcKey!.toUpperCase()) || employeeNo.includes(srcKey!),
    );
    return found.map(({ name, employeeNo, intEmpId }) => ({
      emp_first_name: name,
      employee_no: employeeNo,
      key_next: 'int_employee_id',
      int_employee_id: intEmpId,
    }));
  },
};

function waitingAt(call: Call): Application[] {
  demand(call.session, 'nobody is signed in');
  return call.state.applications.filter(({ holder }) => holder === callersDesk(call));
}

/** A self-service ID asks by employee, an office ID by user. */
function checkIdentity({ req, state, headers }: Call): void {
  const user = state.accounts.flatMap(({ users }) => users).find(({ uId }) => uId === headers['app-uid']);
  const role = user?.roles.find(({ roleAbbr }) => roleAbbr === headers['app-rid']);
  // The role in the header must be one that this user has, and roleId must belong to that same
  // role.
  demand(user && role && req['roleId'] === role.roleId, 'App-UID, App-RID or roleId');
  const { user_id, int_employee_id } = user.extras;
  // A user of type "100" sends empId and leaves userId empty; for others it is the reverse.
  const isRight =
    user.type === '100'
      ? req['empId'] === int_employee_id && req['userId'] === ''
      : req['userId'] === user_id && req['empId'] === '';
  demand(isRight, `userId "${req['userId']}", empId "${req['empId']}"`);
}

/**
 * The applicant is taken out of the application because the row carries just the name and internal
 * id. An empty id becomes undefined, which JSON leaves out.
 */
function inboxRow({ applicant, ...application }: Application, seq: number) {
  return {
    request_id: application.requestId,
    request_source_type: application.kind,
    request_subject: application.subject,
    request_type: application.kindText,
    emp_name: applicant.name,
    from_user: application.sentBy,
    int_emp_id: applicant.intEmpId || undefined,
    sent: application.sent,
    due_in_days: application.dueInDays,
    activity_time: `${application.sent} 11:30`,
    seq,
  };
}
