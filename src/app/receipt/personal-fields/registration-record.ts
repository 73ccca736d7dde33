import { format } from 'date-fns';
import type { ChoiceName } from './personal-field-table';
import type { PersonalDetails } from './personal-form';

/** Creates an account, or changes it. Secrets and answers travel as digests. */
export interface P2RegistrationDetails {
  /** Empty for a new account. */
  pavexUserId: unknown;
  loginId: '';
  mob: string;
  emailId: string;
  userFirstName: string;
  userMiddleName: string;
  userLastName: string;
  qpin: string;
  oldQpin?: string;
  address1: string;
  address2: string;
  pin: string;
  istrmsaccptd: '' | 'Y';
  secId: unknown;
  secAns: string;
  isActive: '' | 'Y';
  status: '' | 'ACTIVE';
  deviceId: string;
  city: '';
  stateId: unknown;
  district?: '';
  dob: string;
  webPaswd: string;
  oldWebPaswd: string;
  govtId: unknown;
  govtIdNo: string;
  gender: unknown;
}

/** The same for every device. */
export const DEVICE_ID = 'X12345';

/** To the servers an empty text says that nothing has changed. */
export const DELETED = '[Deleted]';

export interface AccountEntry {
  mobileNo: string;
  personal: PersonalDetails;
  keys: Readonly<Record<ChoiceName, unknown>>;
  /** A QPIN in the phone app, else a password. Empty: the old one stays. */
  secret: string;
  isPin: boolean;
  /** None: the old one stays. */
  question?: { id: unknown; answer: string };
  /** Of who is registered already. */
  account?: {
    id: unknown;
    /** Proves who sets a new one. */
    oldSecret: string;
    /** The fields that held something and are empty now. */
    deleted: readonly string[];
  };
}

/** Yields the members in the order in which the servers know them. */
export function registrationRecord(
  { mobileNo, personal, keys, secret, isPin, question, account }: AccountEntry,
  digest: (text: string) => string,
): P2RegistrationDetails {
  const digestOf = (text: string) => (text ? digest(text) : '');
  const orDeleted = (name: keyof PersonalDetails, text: string) => (account?.deleted.includes(name) ? DELETED : text);
  const newSecret = digestOf(secret);
  const oldSecret = secret && account ? digestOf(account.oldSecret) : '';
  return {
    pavexUserId: account?.id ?? '',
    loginId: '',
    mob: mobileNo,
    emailId: orDeleted('email', personal.email),
    userFirstName: personal.firstName,
    userMiddleName: orDeleted('middleName', personal.middleName),
    userLastName: personal.lastName,
    qpin: isPin ? newSecret : '',
    ...(account && { oldQpin: isPin ? oldSecret : '' }),
    address1: personal.address,
    address2: orDeleted('address2', personal.address2),
    pin: personal.pincode,
    istrmsaccptd: account ? '' : 'Y',
    secId: question?.id ?? '',
    secAns: question ? digest(question.answer) : '',
    isActive: account ? '' : 'Y',
    status: account ? '' : 'ACTIVE',
    deviceId: account ? '' : DEVICE_ID,
    city: '',
    stateId: keys.state,
    ...(account && { district: '' as const }),
    dob: orDeleted('birthDate', personal.birthDate ? format(personal.birthDate, 'dd/MM/yyyy') : ''),
    webPaswd: isPin ? '' : newSecret,
    oldWebPaswd: isPin ? '' : oldSecret,
    govtId: keys.govtId,
    govtIdNo: personal.cardNo,
    gender: keys.gender,
  };
}
