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
    roles: [{ roleId: '2', roleAbbr: 'DPTU', roleDesc: 'Department User' }],
  },
};

export interface PortalSession {
  clientId: string;
  accessToken: string;
  user: (typeof USERS)[keyof typeof USERS];
}
