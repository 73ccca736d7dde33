/*
 * Serves the changes that an account's holder makes to it: a new MPIN, the user IDs linked to it,
 * and its profile. The handlers change the shared sandbox state in place. Resetting an MPIN and
 * linking or unlocking an ID take two requests, the first of which sends a code that the second
 * must bring back. The MPIN path works without a signed-in session, while the other two find their
 * account through it.
 */
import { Endpoint, Refusal, success } from '../endpoint';
import type { SandboxState } from '../state';
import { Account, AccountProfile, AccountUser, listedUsers, Session } from './accounts';
import { sendCode, sentTo, takeCode } from './codes';
import { demand, demandFields, employeeEndpoint } from './employee-endpoint';
import { accountOf, answerKey } from './sign-in';

type Texts = Record<string, string>;

/** What each mode sends besides `uId`, `mode`, `type`, and for links `clientId` and `role`. */
const MPIN_FIELDS: Record<string, string[]> = {
  FORGOT: [],
  RESEND: [],
  VERIFY: ['clientId', 'refreshKey', 'key'],
  UPDATE: ['clientId', 'refreshKey', 'key'],
};
const LINK_FIELDS: Record<string, string[]> = {
  OTP: ['key'],
  DELETE: ['key'],
  ADD: ['key', 'refreshkey'],
  AUTH: ['key', 'refreshkey'],
  UPDATE: ['tag'],
};
const PROFILE_FIELDS = ['name', 'email', 'desig'] as const;

export function accountUpkeepEndpoints(endpoint: Endpoint): void {
  const employee = employeeEndpoint(endpoint);

  employee<Texts>('/mobile/app/act/ws/profile/mpin', {}, ({ req, state }) => {
    // The question and its answer come as a pair: if the first is in the request, both are
    // demanded.
    const answered = 'securityQ' in req ? ['securityQ', 'securityA'] : [];
    demandFields(req, 'uId', 'mode', 'type', ...(MPIN_FIELDS[req.mode] ?? []), ...answered);
    const account = accountOf(state, req.uId);
    // An empty key marks an account that has not signed up, or one whose holder deleted it through
    // the profile path below.
    if (!account?.key) throw new Refusal('E106:This number has not signed up.');
    if (req.mode === 'VERIFY') resetMpin(state, account, req);
    else if (req.mode === 'UPDATE') changeMpin(state, account, req);
    else {
      // The new clientId goes back to the caller because resetMpin compares it with the one kept
      // beside the code. The key in this reply is the number of the security question, not an
      // MPIN.
      const { clientId } = sendCode(state, account.mobileNo, 'MPIN');
      const msg = `A temporary MPIN has been sent to ******${account.mobileNo.slice(-4)}.`;
      return success({ clientId, key: account.profile.securityQ }, { msg });
    }
    return success();
  });

  employee<Texts>('/mobile/app/act/ws/profile/link', { auth: true }, ({ req, state, session }) => {
    demandFields(req, 'uId', 'clientId', 'type', 'mode', 'role', ...(LINK_FIELDS[req.mode] ?? []));
    const account = signedIn(state, session, req);
    const mode = req.mode;
    // The account's own IDs come first. Only OTP and ADD may also name an ID that nobody has
    // linked, since those are the steps that lead to linking it.
    const id = ownId(account, req.uId) ?? (mode === 'OTP' || mode === 'ADD' ? freeId(state, req.uId) : undefined);
    // The request's role is matched against the ID's type, "100" or "110". The password is
    // compared only if sent, as UPDATE, which changes just the tag, need not bring one.
    if (!id || id.type !== req.role || ('key' in req && req.key !== id.password)) {
      throw new Refusal('E201:Invalid user ID or password.');
    }
    if (mode === 'OTP') {
      sendCode(state, account.mobileNo, 'OTP');
      return success(undefined, { msg: sentTo(account.mobileNo) });
    }
    // ADD and AUTH must bring the code sent by OTP. It is taken before anything changes, so a
    // refused code leaves the ID as it was.
    if ('refreshkey' in req) takeCode(state, account.mobileNo, req.refreshkey);
    if (mode === 'AUTH') {
      id.isLocked = 'N';
      return success();
    }
    if (mode === 'ADD') link(state, account, id);
    else if (mode === 'UPDATE') id.tag = req.tag.trim();
    else unlink(state, account, id);
    return success({ users: listedUsers(account), profile: account.profile });
  });

  employee<Texts>('/mobile/app/act/ws/profile/updt', { auth: true }, ({ req, state, session }) => {
    const account = signedIn(state, session, req);
    if (req.mode === 'DELETE') {
      demandFields(req, 'clientId', 'type', 'mode');
      // Empties the key and forgets the devices, but the account itself stays, with its profile
      // and linked IDs.
      Object.assign(account, { key: '', boundTo: [] });
      return success({});
    }
    const more = [
      ...('mobileNo' in req ? ['mobileNo'] : []),
      ...('securityQ' in req ? ['securityQ', 'securityA'] : []),
    ];
    demandFields(req, 'clientId', 'type', 'mode', ...PROFILE_FIELDS, ...more);
    // The mobile number cannot be changed here: it is either left out or the account's own.
    demand(req.mode === 'UPDATE' && [account.mobileNo, undefined].includes(req.mobileNo), 'mode or mobileNo');
    const changed: Partial<AccountProfile> = Object.fromEntries(PROFILE_FIELDS.map((field) => [field, req[field]]));
    if ('securityQ' in req) {
      changed.securityQ = req.securityQ;
      account.answerKey = answerKey(state, req.securityA);
    }
    Object.assign(account.profile, changed);
    return success({ profile: account.profile });
  });
}

function resetMpin(state: SandboxState, account: Account, req: Texts): void {
  demand(req.clientId === state.codes[account.mobileNo]?.clientId, 'clientId is not that of the newest MPIN');
  // The question is asked only if the configuration still lists it. The answer must then be in the
  // request, and must be absent otherwise.
  const asked = state.configuration.securityQuestions.some(({ q_id }) => q_id === account.profile.securityQ);
  demand(asked === 'securityQ' in req, 'securityQ');
  if (asked && answerKey(state, req.securityA) !== account.answerKey) {
    throw new Refusal('E107:The security answer is not right.');
  }
  // Comes after the answer is checked, so a wrong answer ends the call before the code is touched.
  takeCode(state, account.mobileNo, req.refreshKey);
  account.key = req.key;
}

function changeMpin(state: SandboxState, account: Account, req: Texts): void {
  const session = state.sessions.find(({ clientId }) => clientId === req.clientId);
  demand(session?.mobileNo === account.mobileNo, 'clientId');
  // In this mode refreshKey carries the digest of the old MPIN, whereas resetMpin reads a sent
  // code from the same field.
  if (req.refreshKey !== account.key) throw new Refusal('E108:The old MPIN is not right.');
  account.key = req.key;
}

function signedIn(state: SandboxState, session: Session | undefined, req: Texts): Account {
  demand(session && req.clientId === session.clientId && req.type === '10', 'clientId or type');
  return accountOf(state, session.mobileNo)!;
}

/**
 * Letter case does not count: "anita01" finds "ANITA01".
 */
const named = (name: string) => (id: AccountUser) => id.uId.toLowerCase() === name.toLowerCase();
const ownId = ({ users }: Account, name: string) => users.find(named(name));
const freeId = ({ linkableIds }: SandboxState, name: string) => linkableIds.find(named(name));

/**
 * Moves an ID from the shared list to the account, so that no second account can link it. An ID
 * that the account already has is not on that list and fails the demand.
 */
function link(state: SandboxState, account: Account, id: AccountUser): void {
  const free = freeId(state, id.uId);
  demand(free, `${id.uId} is linked already`);
  state.linkableIds = state.linkableIds.filter((other) => other !== free);
  const { profile, ...user } = free;
  account.users.push(user);
  // Only an account without a name takes over the ID's profile; its mobile number and security
  // question stay. An ID without a profile changes nothing.
  if (!account.profile.name) Object.assign(account.profile, profile);
}

function unlink(state: SandboxState, account: Account, id: AccountUser): void {
  account.users = account.users.filter((other) => other !== id);
  // The ID goes back with its tag and lock as they are, but without the profile that link split
  // off.
  state.linkableIds.push(id);
}
