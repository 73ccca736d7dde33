export interface AccountRole {
  roleId: string;
  roleAbbr: string;
  roleDesc: string;
}

export interface AccountUser {
  uId: string;
  /** "100" for an employee's self-service ID, "110" for an office ID. */
  type: '100' | '110';
  tag: string;
  isLocked: 'Y' | 'N';
  roles: AccountRole[];
  /** What the module answer says of the employee behind each role. */
  extras: Record<string, string>;
}

export interface Account {
  /** How the README names it. */
  kind: string;
  mobileNo: string;
  mpin: string;
  profile: { name: string; mobileNo: string; email: string; desig: string; securityQ: string };
  securityAnswer: string;
  users: AccountUser[];
  /** The devices that may sign in without a code. */
  boundTo: string[];
}

export interface Session {
  accessToken: string;
  clientId: string;
  userType: string;
  mobileNo: string;
}

/** What every browser calls itself, and the serial of the simulated phones. */
export const KNOWN_DEVICES = ['12345', 'simulated-phone'];

const ULVO: AccountRole = { roleId: '10', roleAbbr: 'ULVO', roleDesc: 'Employee Self Service' };
const HHOA: AccountRole = { roleId: '21', roleAbbr: 'HHOA', roleDesc: 'Head of Office Approver' };
const HDAA: AccountRole = { roleId: '23', roleAbbr: 'HDAA', roleDesc: 'Directorate Approver' };
const CASHIER: AccountRole = { roleId: '22', roleAbbr: 'HCSH', roleDesc: 'Cashier' };

function account(
  kind: string,
  mobileNo: string,
  mpin: string,
  name: string,
  desig: string,
  users: AccountUser[],
): Account {
  const email = `${name.split(' ')[0]?.toLowerCase()}@example.org`;
  return {
    kind,
    mobileNo,
    mpin,
    profile: { name, mobileNo, email, desig, securityQ: '1' },
    securityAnswer: 'Blue',
    users,
    boundTo: [...KNOWN_DEVICES],
  };
}

function employee(employeeNo: string, uId: string): Record<string, string> {
  return {
    int_employee_id: `5${employeeNo}`,
    employee_no: employeeNo,
    login_id: uId,
    user_id: `7${employeeNo}`,
    bco_code: 'BCO01',
    head_office_code: 'HO01',
    int_head_of_office_id: '301',
  };
}

export function seedAccounts(): Account[] {
  return [
    account('applicant', '9000000001', '1111', 'Anita Ghosh', 'Upper Division Clerk', [
      {
        uId: 'ANITA01',
        type: '100',
        tag: 'Self service',
        isLocked: 'N',
        roles: [ULVO],
        extras: employee('2001', 'ANITA01'),
      },
    ]),
    account('authority', '9000000002', '2222', 'Bimal Sen', 'Deputy Secretary', [
      {
        uId: 'BIMAL01',
        type: '100',
        tag: 'Self service',
        isLocked: 'N',
        roles: [ULVO],
        extras: employee('2002', 'BIMAL01'),
      },
      {
        uId: 'HO100',
        type: '110',
        tag: 'Finance Office',
        isLocked: 'N',
        roles: [HHOA, CASHIER],
        extras: employee('2002', 'HO100'),
      },
    ]),
    account('director', '9000000003', '3333', 'Chandana Roy', 'Director', [
      {
        uId: 'DIR100',
        type: '110',
        tag: 'Directorate',
        isLocked: 'N',
        roles: [HDAA],
        extras: employee('2003', 'DIR100'),
      },
    ]),
  ];
}
