interface Role {
  roleId: string;
  roleAbbr: string;
  roleDesc: string;
}

/** As the servers send them: each kind of user has other fields. */
export interface User {
  uId: string;
  mobileNo: string;
  userFirstName?: string;
  userMiddleName?: string;
  userLastName?: string;
  firstName?: string;
  lastName?: string;
  fullName?: string;
  email?: string;
  address?: string;
  type: string;
  roles: readonly [Role, ...Role[]];
}

const DEPARTMENT_USER: Role = { roleId: '2', roleAbbr: 'DPTU', roleDesc: 'Department User' };

export const USERS = {
  public: {
    uId: '9000000011',
    mobileNo: '9000000011',
    userFirstName: 'রমা',
    userMiddleName: '',
    userLastName: 'দাস',
    email: 'rama@example.org',
    address: '12 লেক রোড',
    type: '40',
    roles: [{ roleId: '1', roleAbbr: 'PUBL', roleDesc: 'Public' }],
  },
  department: {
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
    roles: [
      DEPARTMENT_USER,
      { roleId: '3', roleAbbr: 'DEF', roleDesc: 'Defacement Officer' },
      { roleId: '4', roleAbbr: 'ADMN', roleDesc: 'Administrator' },
    ],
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

export type UserName = keyof typeof USERS;

export const PASSWORD = 'Welcome1';

export interface PortalSession {
  clientId: string;
  accessToken: string;
  refreshToken: string;
  /** Milliseconds since 1970. */
  createdAt: number;
  user: User;
}
