/*
 * Keeps the menus of each role, serves them, and decides from the same tables whether an id may be
 * used. An entry added here therefore appears in the menu and also passes isOffered, which the
 * report endpoints ask before they serve a report. Sessions of type "10" get the menus of their
 * role, others the guest menus.
 */
import { Endpoint, success } from '../endpoint';
import { EmployeeCall, demand, employeeEndpoint } from './employee-endpoint';

interface MenuEntry {
  id: string;
  text: string;
  type: string;
  icon: string;
}

const entry = (id: string, text: string, type: string, icon = 'Y'): MenuEntry => ({ id, text, type, icon });

const COMMON = [
  entry('pavexMakePayment', 'Make Payment', 'extform', 'N'),
  entry('S.2.2', 'Know Your Payment Status', 'search', 'N'),
  entry('F.2.9', 'Stamp Balance', 'report', 'N'),
  entry('s.ma.037', 'Locate Pay and Accounts Office', 'search', 'N'),
  entry('s.ma.038', 'Locate Offices', 'search', 'N'),
  entry('s.ma.041', 'General Information', 'report', 'N'),
];

/** The menus of each role; "0" holds entries that are modules of their own. */
const MODULES: Record<string, Record<string, MenuEntry[]>> = {
  ULVO: {
    ULVO: [
      entry('leaveBalance', 'Leave Balance', 'report'),
      entry('submitLeave', 'Apply for Leave', 'extform'),
      entry('submitStationLeave', 'Apply for Station Leave', 'extform'),
      entry('submitJoiningReport', 'Joining Report', 'extform'),
    ],
    Salary: [entry('paySlip', 'Pay Slip', 'report'), entry('salaryHistory', 'Salary History', 'search')],
    Travel: [
      entry('saveTourApplication', 'Tour', 'extform'),
      entry('saveTransferApplication', 'Transfer TA', 'extform'),
      entry('HTC-LTC-TC', 'Travel Concession', 'extform'),
    ],
    '0': [entry('loanApply', 'Loan', 'extform'), ...COMMON],
  },
  HHOA: {
    HARNEL: [
      entry('staffList', 'Staff List', 'report'),
      entry('submitLeave', 'Leave for an Employee', 'extform'),
      entry('findEmployee', 'Find an Employee', 'search'),
    ],
    'MIS & DASHBOARD': [entry('leaveByOffice', 'Leave by Office', 'report')],
    // A form that this app doesn't know yet.
    '0': [entry('submitQuarters', 'Quarters', 'extform'), ...COMMON],
  },
  HAAA: { '0': COMMON },
  HDAA: { '0': COMMON },
  HCSH: { Dravik: [entry('billStatus', 'Bill Status', 'report')], '0': COMMON },
};

/**
 * Has the shape of a role's menus, so isOffered can search both in the same way.
 */
const GUEST_MODULES = { '0': COMMON };

/** What the caller's menus offer. */
export function isOffered(
  id: string,
  { session, headers }: Pick<EmployeeCall<unknown>, 'session' | 'headers'>,
): boolean {
  // The role is the abbreviation in the app-rid header, not a roleId. A missing header becomes the
  // text "undefined", which has no menus, so the answer is false.
  const modules = session?.userType === '10' ? MODULES[String(headers['app-rid'])] : GUEST_MODULES;
  return Object.values(modules ?? {}).some((entries) => entries.some((entry) => entry.id === id));
}

export function moduleEndpoints(endpoint: Endpoint): void {
  employeeEndpoint(endpoint)<Record<'userId' | 'roleId' | 'clientId' | 'type', string>>(
    '/mobile/app/ws/ui/m/p',
    { auth: true, plain: true },
    ({ req, session, state, headers }) => {
      // The body has to repeat the client id and the type of the session it comes with.
      demand(session && session.clientId === req.clientId && session.userType === req.type, 'clientId or type');
      if (req.type !== '10') return success(GUEST_MODULES);
      // The search starts from the account of the session's number, so a userId that belongs to
      // another account finds nothing.
      const user = state.accounts
        .find(({ mobileNo }) => mobileNo === session.mobileNo)
        ?.users.find(({ uId }) => uId === req.userId);
      const role = user?.roles.find(({ roleId }) => roleId === req.roleId);
      demand(user && role, `no role ${req.roleId} for ${req.userId}`);
      // The headers must name the same user and role as the body, because isOffered later reads
      // the role from the header.
      demand(headers['app-uid'] === req.userId && headers['app-rid'] === role.roleAbbr, 'App-UID or App-RID');
      // role_abbr stands after the spread and so replaces one that the user's extras may hold.
      return success(MODULES[role.roleAbbr], { extras: { ...user.extras, role_abbr: role.roleAbbr } });
    },
  );
}
