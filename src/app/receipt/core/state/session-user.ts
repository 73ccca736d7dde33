/** The signed-in user as the servers send it. Each kind of sign-in fills other fields. */
export interface P2SessionUser {
  userFirstName?: string;
  userMiddleName?: string;
  userLastName?: string;
  firstName?: string;
  lastName?: string;
  mobileNo?: string;
  email?: string;
  address?: string;
  qpinChngRqrd?: string;
  pswdChngRqrd?: string;
  istrmsaccptd?: string;
  status?: string;
  type?: string;
  uId?: string;
  secId?: string;
  roles?: P2Role[];
  [field: string]: unknown;
}

export interface P2Role {
  roleId?: string;
  roleAbbr?: string;
  roleDesc?: string;
  [field: string]: unknown;
}

const EMPTY_PROFILE = {
  userName: '',
  userMobile: '',
  userPhone: '',
  userEmail: '',
  userAddress1: '',
  userAddress2: '',
  userState: '',
  userPinCode: '',
  id: '',
  moduleId: '',
  qpinChngRqrd: '',
  pswdChngRqrd: '',
  istrmsaccptd: '',
  status: '',
  type: '',
  uId: '',
  secId: '',
};

export type LoggedInProfile = typeof EMPTY_PROFILE;

export function profileFrom(user: P2SessionUser): LoggedInProfile {
  const {
    qpinChngRqrd = '',
    pswdChngRqrd = '',
    istrmsaccptd = '',
    status = '',
    type = '',
    uId = '',
    secId = '',
  } = user;
  return {
    ...EMPTY_PROFILE,
    userName: nameOf(user),
    userMobile: user.mobileNo ?? '',
    userEmail: user.email ?? '',
    userAddress1: user.address ?? '',
    ...{ qpinChngRqrd, pswdChngRqrd, istrmsaccptd, status, type, uId, secId },
  };
}

function nameOf({ userFirstName, userMiddleName, userLastName, firstName, lastName }: P2SessionUser): string {
  const joined = (...names: (string | undefined)[]) => names.filter(Boolean).join(' ');
  return joined(userFirstName, userMiddleName, userLastName) || joined(firstName, lastName);
}
