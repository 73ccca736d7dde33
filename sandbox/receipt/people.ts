/**
 * Provides the people who can sign in and the shape of a session. Each entry of USERS is a
 * different case, varying in name fields, roles, address or state, so that screens meet the gaps
 * real profiles have. Their constants for roles are shared, and UserName is derived from the
 * entries, so a new person becomes a valid name by being added. A session holds its user whole,
 * and other endpoints read the profile from there.
 */
interface Role {
  roleId: string;
  roleAbbr: string;
  roleDesc: string;
}

/** As the servers send them: each kind of user has other fields. */
export interface User {
  /** Not all have one. */
  id?: string;
  /**
   * The mobile number for people of type 40, and a code such as D1001 for those of type 50.
   */
  uId: string;
  /**
   * Also ties a person to the past payment, which is handed out only if this equals the
   * depositor's number there.
   */
  mobileNo: string;
  /**
   * Names come in three forms: the user... fields, firstName with lastName, or a single fullName.
   * The user called unknown has none of them, so a reader must try each and cope with nothing.
   */
  userFirstName?: string;
  userMiddleName?: string;
  userLastName?: string;
  firstName?: string;
  lastName?: string;
  fullName?: string;
  email?: string;
  address?: string;
  /** Of the security question. */
  secId?: string;
  /** What payments take from the profile. */
  phone?: string;
  address1?: string;
  address2?: string;
  /**
   * A string, while the keys of STATES are numbers. It may also be missing from that list, as '99'
   * is.
   */
  stateId?: string;
  pin?: string;
  type: string;
  /**
   * The tuple type demands at least one role, so the first can be read without a check. The order
   * carries meaning, because the first one counts.
   */
  roles: readonly [Role, ...Role[]];
}

const PUBLIC: Role = { roleId: '1', roleAbbr: 'PUBL', roleDesc: 'Public' };
/**
 * Not tied to type 50: twoRoles is of type 40 and has this as the second role, after the public
 * one.
 */
const DEPARTMENT_USER: Role = { roleId: '2', roleAbbr: 'DPTU', roleDesc: 'Department User' };
const ADMINISTRATOR: Role = { roleId: '4', roleAbbr: 'ADMN', roleDesc: 'Administrator' };

/** One who signs in with his mobile number. */
const member = (id: string, mobileNo: string, firstName: string, lastName: string, ...roles: Role[]) => ({
  id,
  uId: mobileNo,
  mobileNo,
  firstName,
  lastName,
  email: `${firstName.toLowerCase()}@example.org`,
  address: '1 Treasury Street',
  address1: '1 Treasury Street',
  stateId: '10',
  pin: '700001',
  secId: '2',
  type: '40',
  roles: [roles[0] ?? PUBLIC, ...roles.slice(1)] as const,
});

/** 120 characters. */
const LONG_ADDRESS =
  'Flat 4B, Shanti Niketan Apartments, 112/7 Netaji Subhas Chandra Bose Road, Near the Old Head Post Office, Haripur (East)';

/**
 * Checked with satisfies instead of a type annotation, so mistakes in a user are reported while
 * the exact keys survive for UserName.
 */
export const USERS = {
  public: {
    id: '501',
    uId: '9000000011',
    mobileNo: '9000000011',
    userFirstName: 'রমা',
    userMiddleName: '',
    userLastName: 'দাস',
    email: 'rama@example.org',
    address: '12 লেক রোড',
    secId: '1',
    phone: '03325550123',
    address1: '12 লেক রোড',
    address2: '',
    stateId: '10',
    pin: '700001',
    type: '40',
    roles: [PUBLIC],
  },
  twoRoles: member('502', '9000000031', 'Bimal', 'Dey', PUBLIC, DEPARTMENT_USER),
  administrator: member('503', '9000000032', 'Chitra', 'Sen', ADMINISTRATOR),
  newAdministrator: member('504', '9000000033', 'Dipak', 'Kar', ADMINISTRATOR),
  expired: member('505', '9000000034', 'Esha', 'Pal'),
  webOnly: member('506', '9000000035', 'Farid', 'Ali'),
  phoneOnly: member('507', '9000000036', 'Gita', 'Bose'),
  withoutSecret: member('508', '9000000037', 'Hari', 'Nath'),
  birthYearOnly: member('509', '9000000038', 'Indira', 'Roy'),
  longAddress: {
    ...member('510', '9000000039', 'Jyoti', 'Bandyopadhyay'),
    address: LONG_ADDRESS,
    address1: LONG_ADDRESS,
  },
  withoutAddress: { ...member('511', '9000000040', 'Kabir', 'Molla'), address: '', address1: '' },
  /** The list of states lacks his. His address was written on two lines. */
  fromElsewhere: {
    ...member('512', '9000000041', 'Lila', 'Tamang'),
    address: 'Main Bazaar\nStation Road',
    address1: 'Main Bazaar\nStation Road',
    stateId: '99',
    pin: '799001',
  },
  department: {
    id: '5001',
    uId: 'D1001',
    mobileNo: '9000000012',
    firstName: 'Anil',
    lastName: 'Roy',
    email: 'anil@example.org',
    address: '1 Treasury Street',
    type: '50',
    roles: [DEPARTMENT_USER],
  },
  /** The first of the roles counts. */
  threeRoles: {
    uId: 'D1002',
    mobileNo: '9000000013',
    fullName: 'সুমিত্রা সেন',
    type: '50',
    roles: [DEPARTMENT_USER, { roleId: '3', roleAbbr: 'DEF', roleDesc: 'Defacement Officer' }, ADMINISTRATOR],
  },
  reports: {
    uId: 'D1003',
    mobileNo: '9000000014',
    firstName: 'Kamal',
    lastName: 'Bose',
    type: '50',
    roles: [{ roleId: '5', roleAbbr: 'MIS', roleDesc: 'Reports' }],
  },
  /** The token server knows this one, the portal doesn't. */
  unknown: {
    uId: 'D1004',
    mobileNo: '9000000015',
    type: '50',
    roles: [DEPARTMENT_USER],
  },
} satisfies Record<string, User>;

/**
 * A union of the literal keys above; annotating USERS as a Record would widen it to string.
 */
export type UserName = keyof typeof USERS;

export const PASSWORD = 'Welcome1';
export const QPIN = '1234';
export const HIGH_SECURITY_PASSWORD = 'Welcome1!';

/**
 * A request belongs to a session if its client id matches and its token header is the SHA-512
 * digest of the access token.
 */
export interface PortalSession {
  clientId: string;
  /**
   * Kept in plain form, since the digest is computed from it at each lookup.
   */
  accessToken: string;
  refreshToken: string;
  /** Milliseconds since 1970. */
  createdAt: number;
  /**
   * The complete user, so the fields missing from a profile are missing here, too.
   */
  user: User;
  /** The request that the second password came with. */
  elevation?: object;
}
