/*
 * Wraps the employee endpoint for the application screens, which send a record together with the
 * user who acts. Each operation passes the session check first, then checkUser compares the acting
 * user with the account and role in the headers, and only then does the handler run.
 */
import { Endpoint } from '../endpoint';
import { EmployeeCall, demand, employeeEndpoint } from './employee-endpoint';

/** Who acts, as a request says; each family of applications sends some of the fields. */
interface ActingUser {
  userId: string;
  roleId: string;
  roleAbbr?: string;
  userRole?: { roleAbbr: string };
}

export type GatewayCall<Data> = Omit<EmployeeCall<unknown>, 'req'> & { data: Data; user: ActingUser };

/** The operations of the application screens: a record, and a user who must be the one signed in. */
export function gateway(endpoint: Endpoint) {
  const employee = employeeEndpoint(endpoint);
  return <Data>(operation: string, handler: (call: GatewayCall<Data>) => unknown): void =>
    employee<{ data: Data; user: ActingUser }>(
      `/mobile/app/ws/gateway/r/p/${operation}`,
      { auth: true, ending: 'tail' },
      ({ req, ...call }) => {
        checkUser(req.user, call);
        return handler({ ...call, data: req.data, user: req.user });
      },
    );
}

function checkUser(user: ActingUser, { session, state, headers }: Omit<EmployeeCall<unknown>, 'req'>): void {
  // The session is undefined when the access token header is empty, so that case has to be refused
  // here.
  demand(session, 'nobody is signed in');
  const role = headers['app-rid'];
  const account = state.accounts.flatMap(({ users }) => users).find(({ uId }) => uId === headers['app-uid']);
  const roleId = account?.roles.find(({ roleAbbr }) => roleAbbr === role)?.roleId;
  // In the role ULVO the user acts as "0", "0" and "ESS" whatever the account; in other roles the
  // ids come from the account.
  const right =
    role === 'ULVO'
      ? { userId: '0', roleId: '0', roleAbbr: 'ESS' }
      : { userId: account?.extras.user_id, roleId, roleAbbr: role };
  // The abbreviation may come in either field or in both, but at least one is needed and they must
  // agree.
  const abbreviations = [user.roleAbbr, user.userRole?.roleAbbr].filter((abbr) => abbr !== undefined);
  demand(
    String(user.userId) === right.userId &&
      String(user.roleId) === right.roleId &&
      abbreviations.length > 0 &&
      abbreviations.every((abbr) => abbr === right.roleAbbr),
    `the acting user ${JSON.stringify(user)} in the role ${String(role)}`,
  );
}
