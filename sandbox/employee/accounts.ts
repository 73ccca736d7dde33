import { sha512 } from '../digest';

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
  /** Asked for when the ID is linked, unlocked or unlinked. */
  password: string;
  /** What the module answer says of the employee behind each role. */
  extras: Record<string, string>;
}

export interface AccountProfile {
  name: string;
  mobileNo: string;
  email: string;
  desig: string;
  securityQ: string;
}

export interface Account {
  /** How the README names it. */
  kind: string;
  mobileNo: string;
  /** As people type it; empty for one who has yet to sign up. The servers know `key` alone. */
  mpin: string;
  /** The digest of the MPIN. */
  key: string;
  profile: AccountProfile;
  /** The digest of the answer to the security question. */
  answerKey: string;
  users: AccountUser[];
  /** The devices that may sign in without a code. */
  boundTo: string[];
}

/** An ID that nobody has linked yet. */
export interface LinkableId extends AccountUser {
  /** Taken over by an account that has none. */
  profile?: Pick<AccountProfile, 'name' | 'email' | 'desig'>;
}

export interface Session {
  accessToken: string;
  clientId: string;
  userType: string;
  mobileNo: string;
}

/** What every browser calls itself, and the serial of the simulated phones. */
export const KNOWN_DEVICES = ['12345', 'simulated-phone'];

const ULVO: AccountRole = { roleId: 'ULVO', roleAbbr: 'ULVO', roleDesc: 'Employee Self Service' };
const HHOA: AccountRole = { roleId: '21', roleAbbr: 'HHOA', roleDesc: 'Head of Office Approver' };
const HAAA: AccountRole = { roleId: '24', roleAbbr: 'HAAA', roleDesc: 'Additional Approver' };
const HDAA: AccountRole = { roleId: '23', roleAbbr: 'HDAA', roleDesc: 'Directorate Approver' };
const CASHIER: AccountRole = { roleId: '22', roleAbbr: 'HCSH', roleDesc: 'Cashier' };

const PASSWORD = 'Welcome1';

function account(
  kind: string,
  mobileNo: string,
  mpin: string,
  name: string,
  desig: string,
  users: AccountUser[],
  differences: Partial<Account> = {},
): Account {
  const email = name && `${name.split(' ')[0]?.toLowerCase()}@example.org`;
  return {
    kind,
    mobileNo,
    mpin,
    key: mpin && sha512(mpin),
    profile: { name, mobileNo, email, desig, securityQ: '1' },
    answerKey: sha512('Blue'),
    users,
    boundTo: [...KNOWN_DEVICES],
    ...differences,
  };
}

function userId(
  uId: string,
  employeeNo: string,
  tag: string,
  roles: AccountRole[],
  isLocked: AccountUser['isLocked'] = 'N',
): AccountUser {
  const extras = {
    int_employee_id: `5${employeeNo}`,
    employee_no: employeeNo,
    login_id: uId,
    user_id: `7${employeeNo}`,
    bco_code: 'BCO01',
    head_office_code: 'HO01',
    int_head_of_office_id: '301',
  };
  return { uId, type: roles.includes(ULVO) ? '100' : '110', tag, isLocked, roles, password: PASSWORD, extras };
}

export function seedAccounts(): Account[] {
  return [
    account('applicant', '9000000001', '1111', 'Anita Ghosh', 'Upper Division Clerk', [
      userId('ANITA01', '2001', 'Self service', [ULVO]),
    ]),
    account('authority', '9000000002', '2222', 'Bimal Sen', 'Deputy Secretary', [
      userId('BIMAL01', '2002', 'Self service', [ULVO]),
      userId('HO100', '2002', 'Finance Office', [HHOA, CASHIER]),
    ]),
    account('director', '9000000003', '3333', 'Chandana Roy', 'Director', [
      userId('DIR100', '2003', 'Directorate', [HDAA]),
    ]),
    account('secretary', '9000000008', '8888', 'Gita Mondal', 'Additional Secretary', [
      userId('SEC800', '2008', 'Secretariat', [HAAA]),
    ]),
    account(
      'clerk',
      '9000000004',
      '4444',
      'Chandan Das',
      'Lower Division Clerk',
      [userId('CLK400', '2004', 'Treasury Office', [CASHIER])],
      { boundTo: [] },
    ),
    account('officer', '9000000005', '5555', 'Dipa Roy', 'Treasury Officer', [
      userId('TRE500', '2005', 'Treasury Office', [HHOA, CASHIER]),
      userId('PEN500', '2005', 'Pension Office', [HHOA], 'Y'),
    ]),
    account('newcomer', '9000000006', '', '', '', [], { boundTo: [] }),
    account(
      'mismatch',
      '9000000007',
      '7777',
      'Esha Paul',
      'Accountant',
      [userId('ACC700', '2007', 'Accounts Office', [CASHIER])],
      { profile: { name: 'Esha Paul', mobileNo: '9000000099', email: '', desig: '', securityQ: '1' } },
    ),
  ];
}

export function seedLinkableIds(): LinkableId[] {
  return [
    {
      ...userId('FARHAN01', '2006', '', [ULVO]),
      profile: { name: 'মোঃ ফারহান আলি', email: '', desig: 'Inspector' },
    },
    userId('AUD600', '2006', '', [CASHIER]),
  ];
}

/** What replies say of an account's IDs. */
export function listedUsers({ users }: Account) {
  return users.map(({ uId, type, tag, isLocked, roles }) => ({ uId, type, tag, isLocked, roles }));
}
