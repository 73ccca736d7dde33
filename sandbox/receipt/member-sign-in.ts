/*
 * Looks members up and turns a matching secret into a session. The two validation calls report
 * what a number has registered, the token call opens a session, and the elevation call trades an
 * open session for a new one that remembers the elevated request. They share the members and
 * sessions in state.portals, and elevation works only for a caller who is already signed in.
 */
import { sha512 } from '../digest';
import { Endpoint, Refusal } from '../endpoint';
import { Fact, Member, recordOf } from './members';
import { Fault, PortalCall, portalEndpoint, RECEIPT } from './portal-endpoint';
import { openSession, tokenOf } from './sessions';

type Texts = Readonly<Record<string, string>>;

const yes = (fact: unknown) => (fact ? 'Y' : 'N');

export function fromPhoneApp({ headers }: Pick<PortalCall<unknown>, 'headers'>): boolean {
  return headers['api-ref-id'] === 'mpvx';
}

/** Signing in with a mobile number, on the web with a password, in the phone app with a QPIN. */
export function memberEndpoints(endpoint: Endpoint): void {
  const portal = portalEndpoint(endpoint);
  // A number that is not ten digits is a fault, but a well-formed number that nobody has gives
  // undefined, so callers must cope without a member.
  const found = (call: PortalCall<Texts>) => {
    const { mob } = call.req;
    if (!/^\d{10}$/.test(mob)) throw new Fault(`the number is ${mob}`);
    return call.state.portals.members.find(({ user }) => user.mobileNo === mob);
  };

  portal<Texts>([RECEIPT], '/api/json/pvx.login.mvalidation', {}, (call) => ({
    resp: { status: 'S', ...registrationOf(found(call)) },
  }));

  portal<Texts>([RECEIPT], '/api/json/pvx.reg.mvalidation', { auth: true, proof: 'captcha' }, (call) => {
    const member = found(call);
    const has = (fact: Fact) => yes(member?.facts[fact]);
    const facts = { hasDob: has('D'), hasEmail: has('E'), hasGovtId: has('G'), hasPin: has('P') };
    // An explicit hasBirthYear goes first, and otherwise a known date of birth counts. A member
    // with hasBirthYear true and no D is told hasDob N and hasBirthYear Y.
    const hasBirthYear = yes(member?.hasBirthYear ?? member?.facts.D);
    return { resp: { status: 'S', ...registrationOf(member), ...facts, hasBirthYear } };
  });

  portal<Texts>([RECEIPT], '/oauth2/api/auth/token/pvx', { auth: true, proof: 'captcha' }, (call) => {
    const { uId, typeId, key, ...more } = call.req;
    if (typeId !== '10' || Object.keys(more).length) throw new Fault(`members ${Object.keys(call.req)}`);
    const member = call.state.portals.members.find(({ user }) => user.uId === uId);
    const secret = fromPhoneApp(call) ? member?.qpin : member?.password;
    // An unknown user, a member without a secret for this channel and a wrong key get the same
    // refusal. Without the test of secret, a missing key would equal a missing secret and pass.
    if (!member || !secret || key !== secret) throw new Refusal('E401:Invalid mobile number or password.');
    return tokenOf(openSession(call.state.portals, recordOf(member)));
  });

  portal<Texts>([RECEIPT], '/oauth2/api/auth/token/pvx.auth.elevate.20', { auth: true }, ({ req, session, state }) => {
    const { id, key, pavexUserId, l2key } = req;
    const { members, sessions } = state.portals;
    const member = members.find(({ user }) => user.uId === session?.user.uId);
    // The request has to name the caller's own session twice over, by its client id and by the
    // digest of its access token.
    if (!session || !member || id !== session.clientId || key !== sha512(session.accessToken)) {
      throw new Fault('names another session');
    }
    if (pavexUserId !== undefined && pavexUserId !== member.user.id) throw new Fault(`user ${pavexUserId}`);
    if (!member.highSecurity || l2key !== member.highSecurity) throw new Refusal('Invalid high-security password.');
    const elevated = openSession(state.portals, recordOf(member));
    // Kept whole, as pvx.menu later compares its own request with it, member for member.
    elevated.elevation = req;
    // The new session takes the place of the old one, which leaves the shared list.
    sessions.splice(sessions.indexOf(session), 1);
    return tokenOf(elevated);
  });
}

/**
 * Without a member there are only three flags, all N, and no ids. A member with neither password
 * nor QPIN is still isReg Y, with N for web and phone.
 */
export function registrationOf(member: Member | undefined) {
  if (!member) return { isReg: 'N', isWebReg: 'N', isMobReg: 'N' };
  const { password, qpin, highSecurity, user } = member;
  return {
    isReg: 'Y',
    isWebReg: yes(password),
    isMobReg: yes(qpin),
    pavexUserId: user.id,
    secId: user.secId,
    hasL2Pswd: yes(highSecurity),
  };
}
