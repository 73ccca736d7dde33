/*
 * Registers new members and updates those who are signed in, through one endpoint. An empty
 * pavexUserId marks a new account. faultIn checks the form of the request before anything reads it
 * further, then the number must be the one proven by the code. newMember and change both end in
 * keep, which derives the profile, the facts and the user record from the request, so that the
 * three agree.
 */
import { Endpoint, Refusal, success } from '../endpoint';
import { fromPhoneApp } from './member-sign-in';
import { DIGEST, Member, QUESTIONS, factsOf } from './members';
import { STATES } from './payments/departments';
import { USERS } from './people';
import { Fault, portalEndpoint, RECEIPT } from './portal-endpoint';
import { GENDERS, ID_TYPES, Profile } from './member-profile';
import type { PortalState } from './state';

/**
 * The types only promise text: until faultIn has passed, a member may be missing or of another
 * type.
 */
type Details = Record<string, unknown> & Record<keyof Profile | 'mob' | Secret, string>;
type Secret = 'qpin' | 'webPaswd' | 'oldQpin' | 'oldWebPaswd' | 'secAns';

const MEMBERS =
  'pavexUserId,loginId,mob,emailId,userFirstName,userMiddleName,userLastName,qpin,oldQpin,address1,address2,pin,' +
  'istrmsaccptd,secId,secAns,isActive,status,deviceId,city,stateId,district,dob,webPaswd,oldWebPaswd,govtId,govtIdNo,gender';
const DELETED = '[Deleted]';
const FIRST_ID = 601;

/**
 * Compares without conversion, so the text 10 does not match a key that is the number 10.
 */
const isKeyOf = (choices: readonly { key: unknown }[], key: unknown) => choices.some((choice) => choice.key === key);

/** New accounts, and changes of those that there are. */
export function registrationEndpoints(endpoint: Endpoint): void {
  const portal = portalEndpoint(endpoint);

  portal<Details>([RECEIPT], '/api/json/pvx.reg.upsrt', { auth: true, proof: 'code' }, (call) => {
    const { req, session, provenNumber } = call;
    const { portals } = call.state;
    const isNew = req['pavexUserId'] === '';
    const fault = faultIn(req, isNew, fromPhoneApp(call));
    if (fault) throw new Fault(fault);
    if (req.mob !== provenNumber) throw new Fault('another number than the code was sent to');

    const member = portals.members.find(({ user }) => user.mobileNo === req.mob);
    if (isNew) {
      if (member) throw new Refusal('This mobile number is registered already.');
      portals.members.push(newMember(portals, req));
      return success(undefined, { msg: 'You have been registered.' });
    }
    // The number, the ID and the session must all point to the same member, so nobody can change
    // another's profile.
    if (!member || member.user.id !== req['pavexUserId'] || member.user.uId !== session?.user.uId) {
      throw new Fault(`${req.mob} is not the user who is signed in`);
    }
    change(member, req);
    return success(undefined, { msg: 'Your profile has been updated.' });
  });
}

function faultIn(req: Details, isNew: boolean, isApp: boolean): string | undefined {
  // A new account sends neither oldQpin nor district, an update sends the whole list. The order of
  // the members counts as well.
  const members = isNew ? MEMBERS.replace(/(oldQpin|district),/g, '') : MEMBERS;
  // Each build sends its own secret and must leave the other one empty.
  const [secret, other] = isApp ? [req.qpin, req.webPaswd] : [req.webPaswd, req.qpin];
  // An update sends these four empty, which join to three commas.
  const fixed = [req['istrmsaccptd'], req['isActive'], req['status'], req['deviceId']].join();
  const hasQuestion = isKeyOf(QUESTIONS, req['secId']) && DIGEST.test(req.secAns);
  // The first condition that fails names the fault. Those with !isNew let an update leave a value
  // empty, which keeps the old one, where a new account must give it.
  const rightful: [unknown, string][] = [
    [Object.keys(req).join() === members, `members ${Object.keys(req)}`],
    [fixed === (isNew ? 'Y,Y,ACTIVE,X12345' : ',,,'), `fixed members ${fixed}`],
    [!req['loginId'] && !req['city'] && !req['district'], 'members that stay empty'],
    [(DIGEST.test(secret) || (!isNew && secret === '')) && other === '', 'not one secret of this build'],
    [hasQuestion || (!isNew && req['secId'] === '' && req.secAns === ''), `question ${req['secId']}`],
    // As text only where the app has no list.
    [isKeyOf(STATES, req.stateId) || req.stateId === '10', `state ${req.stateId}`],
    [isKeyOf(GENDERS, req.gender) || (!isNew && req.gender === ''), `gender ${req.gender}`],
    [req.govtId === '' || (isKeyOf(ID_TYPES, req.govtId) && req.govtIdNo), `ID ${req.govtId} ${req.govtIdNo}`],
    [/^\d\d\/\d\d\/\d{4}$/.test(req.dob) || (!isNew && ['', DELETED].includes(req.dob)), `born ${req.dob}`],
    [req.userFirstName && req.userLastName && req.address1 && /^\d{6}$/.test(req.pin), 'something is missing'],
  ];
  return rightful.find(([right]) => !right)?.[1];
}

function newMember({ members }: PortalState, req: Details): Member {
  const { mob, qpin, webPaswd, secAns } = req;
  const { type, roles } = USERS.public;
  // Counts on from the members there are: with 4 of them the next ID is 605. This stays unique
  // only as long as members are never removed.
  const id = String(FIRST_ID + members.length);
  const member: Member = {
    user: { id, uId: mob, mobileNo: mob, type, roles },
    profile: profileIn(req),
    qpin,
    password: webPaswd,
    answer: secAns,
    facts: {},
  };
  keep(member, req);
  return member;
}

function change(member: Member, req: Details): void {
  const { qpin, oldQpin, webPaswd, oldWebPaswd, secAns } = req;
  // Checked before the first assignment, so a refusal changes nothing. faultIn lets through only
  // one new secret, hence the message can tell which one was meant.
  if ((qpin && oldQpin !== member.qpin) || (webPaswd && oldWebPaswd !== member.password)) {
    throw new Refusal(`The old ${qpin ? 'QPIN' : 'password'} is not right.`);
  }
  member.qpin = qpin || member.qpin;
  member.password = webPaswd || member.password;
  member.answer = secAns || member.answer;
  keep(member, req);
}

function keep(member: Member, req: Details): void {
  // The profile so far is passed on for the values that the request leaves empty. It must be read
  // before the next lines replace it.
  const profile = profileIn(req, member.profile);
  const { userFirstName, userMiddleName, userLastName, emailId, address1, address2, stateId, pin } = profile;
  member.profile = profile;
  member.facts = factsOf(profile);
  // The user is replaced by a new object and not altered, so whoever holds the old one keeps the
  // old values. Unnamed fields, such as the ID and roles, carry over.
  member.user = {
    ...member.user,
    ...{ userFirstName, userMiddleName, userLastName, address1, address2, stateId, pin },
    firstName: userFirstName,
    lastName: userLastName,
    email: emailId,
    address: address1,
    secId: req['secId'] ? String(req['secId']) : member.user.secId,
  };
}

/** Where something may be missing, an empty text changes nothing. */
function profileIn(req: Details, before?: Profile): Profile {
  const kept = (name: keyof Profile) => String(req[name]);
  // With an email stored, an empty text keeps it, while the deletion mark clears it. Members read
  // by kept have no such fallback: an empty govtId is stored as empty.
  const optional = (name: keyof Profile) => (req[name] === DELETED ? '' : kept(name) || (before?.[name] ?? ''));
  return {
    userFirstName: kept('userFirstName'),
    userMiddleName: optional('userMiddleName'),
    userLastName: kept('userLastName'),
    dob: optional('dob'),
    gender: optional('gender'),
    emailId: optional('emailId'),
    address1: kept('address1'),
    address2: optional('address2'),
    stateId: kept('stateId'),
    pin: kept('pin'),
    govtId: kept('govtId'),
    govtIdNo: kept('govtIdNo'),
  };
}
