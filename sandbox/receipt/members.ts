import { sha512 } from '../digest';
import { HIGH_SECURITY_PASSWORD, PASSWORD, QPIN, User, USERS } from './people';
import { Profile, profileOf } from './member-profile';

/** What may stand in for the answer to the security question: date of birth, e-mail, government ID, pincode. */
export type Fact = 'D' | 'E' | 'G' | 'P';

/** Who signs in with a mobile number, and how. Secrets are kept as digests. */
export interface Member {
  user: User;
  profile: Profile;
  password?: string;
  qpin?: string;
  highSecurity?: string;
  /** To the security question, as a digest. */
  answer: string;
  facts: Partial<Record<Fact, string>>;
  hasBirthYear?: boolean;
  /** Password and QPIN have expired. */
  mustChange?: boolean;
}

export const QUESTIONS = [
  { key: 1, val: 'What was the name of your first school?' },
  { key: 2, val: 'Which colour do you like best?' },
];

export const DIGEST = /^[0-9a-f]{128}$/;
const ANSWER = sha512('Blue');
/** Given to users who have no secret yet by the office that made them known. */
export const OFFICE_CODE = 'OFFICE-37';

export function seedMembers(): Member[] {
  const password = sha512(PASSWORD);
  const qpin = sha512(QPIN);
  const both = { password, qpin, answer: ANSWER, facts: {} };
  const members: (Omit<Member, 'profile'> & { profile?: Partial<Profile> })[] = [
    {
      ...both,
      user: USERS.public,
      facts: { D: '05/08/1985', E: USERS.public.email, G: 'ABCDE1234F', P: '700001' },
      profile: { dob: '05/08/1985', govtId: '2', govtIdNo: 'ABCDE1234F' },
    },
    { ...both, user: USERS.twoRoles },
    { ...both, user: USERS.administrator, highSecurity: sha512(HIGH_SECURITY_PASSWORD) },
    { ...both, user: USERS.newAdministrator },
    { ...both, user: USERS.expired, mustChange: true },
    { password, answer: ANSWER, facts: { E: USERS.webOnly.email }, user: USERS.webOnly, profile: { gender: '' } },
    { qpin, answer: ANSWER, facts: {}, user: USERS.phoneOnly },
    { answer: sha512(OFFICE_CODE), facts: {}, user: USERS.withoutSecret },
    { ...both, user: USERS.birthYearOnly, hasBirthYear: true },
    { ...both, user: USERS.longAddress },
    { ...both, user: USERS.withoutAddress },
    { ...both, user: USERS.fromElsewhere },
  ];
  return members.map((member) => ({ ...member, profile: profileOf(member.user, member.profile) }));
}

export function factsOf({ dob, emailId, govtIdNo, pin }: Profile): Member['facts'] {
  return { D: dob, E: emailId, G: govtIdNo, P: pin };
}

/** As the token servers send them. */
export function recordOf({ user, mustChange }: Member): User & Record<'pswdChngRqrd' | 'qpinChngRqrd', string> {
  const change = mustChange ? 'Y' : 'N';
  return { ...user, pswdChngRqrd: change, qpinChngRqrd: change };
}
