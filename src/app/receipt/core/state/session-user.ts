/*
 * Brings the user records of different sign-ins into one flat profile, one display name and a list
 * of roles. `profileFrom` lays what the record holds over an all-empty profile and takes the name
 * from `nameOf`; `rolesOf` reads the roles from the same record on its own.
 */
import { rows, text, textsOf } from '../../../core/request/answer';

/** The signed-in user as the servers send it. Each kind of sign-in fills other fields. */
export interface P2SessionUser {
  userFirstName?: string;
  userMiddleName?: string;
  userLastName?: string;
  firstName?: string;
  lastName?: string;
  /** Counts where there is no first name. */
  fullName?: string;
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

/**
 * Gives `LoggedInProfile` its members as well, so a member added here widens the type.
 */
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
  // The empty profile must come first, since later members win. What nothing below fills, such as
  // `userPhone` or `userState`, stays an empty string.
  return {
    ...EMPTY_PROFILE,
    userName: nameOf(user),
    userMobile: text(user.mobileNo),
    userEmail: text(user.email),
    userAddress1: text(user.address),
    ...textsOf(user, 'qpinChngRqrd', 'pswdChngRqrd', 'istrmsaccptd', 'status', 'type', 'uId', 'secId'),
  };
}

export function rolesOf({ roles }: P2SessionUser): P2Role[] {
  // The raw role goes first, so fields without a name here survive beside the three that are read
  // as text.
  return rows(roles).map((raw) => ({ ...raw, ...textsOf(raw, 'roleId', 'roleAbbr', 'roleDesc') }));
}

/** As the app shows it: the kinds of sign-in name their users by different members. */
export function nameOf({
  userFirstName,
  userMiddleName,
  userLastName,
  firstName,
  lastName,
  fullName,
}: P2SessionUser): string {
  // Blank parts are dropped before joining, so a missing middle name leaves no double space.
  const joined = (...names: unknown[]) =>
    names
      .map((name) => text(name).trim())
      .filter(Boolean)
      .join(' ');
  // ` A ` and `B` as `userFirstName` and `userLastName` give `A B`. Without any of the three
  // `user…` names, `firstName` decides: with it comes `firstName lastName`, without it `fullName`,
  // and `lastName` alone if that is empty too.
  return (
    joined(userFirstName, userMiddleName, userLastName) ||
    (text(firstName) ? joined(firstName, lastName) : text(fullName) || text(lastName))
  );
}
