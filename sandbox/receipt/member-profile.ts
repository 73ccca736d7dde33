import type { User } from './people';

/** What the servers keep of a member of the public, named as the app sends it. Choices are kept by their keys. */
export interface Profile {
  userFirstName: string;
  userMiddleName: string;
  userLastName: string;
  /** "dd/mm/yyyy" */
  dob: string;
  gender: string;
  emailId: string;
  address1: string;
  address2: string;
  stateId: string;
  pin: string;
  govtId: string;
  govtIdNo: string;
}

export const ID_TYPES = ['Driving Licence', 'PAN Card', 'Passport', 'Voter Card', 'Aadhaar Card', 'Ration Card'].map(
  (val, at) => ({ key: String(at + 1), val }),
);
export const GENDERS = [
  { key: 'F', val: 'Female' },
  { key: 'M', val: 'Male' },
  { key: 'T', val: 'Transgender' },
];

export function profileOf(user: User, more: Partial<Profile> = {}): Profile {
  return {
    userFirstName: user.userFirstName ?? user.firstName ?? '',
    userMiddleName: user.userMiddleName ?? '',
    userLastName: user.userLastName ?? user.lastName ?? '',
    dob: '',
    gender: 'F',
    emailId: user.email ?? '',
    address1: user.address ?? '',
    address2: user.address2 ?? '',
    stateId: user.stateId ?? '10',
    pin: user.pin ?? '700001',
    govtId: '',
    govtIdNo: '',
    ...more,
  };
}
