/*
 * Leads a mobile number to a session. The number is looked up first, and the answer tells whether
 * to set a password, sign in or register; then a password digest or a confirmed code is exchanged
 * for a token, and both ways end in `answerFor`, which opens the session. The remaining endpoints
 * check a role, the user and the menu against that session. Vendors are read from the shared state
 * and not changed here.
 */
import { sha512 } from '../digest';
import { Call, Endpoint, Refusal, success } from '../endpoint';
import { Fault, portalEndpoint, VENDOR, VENDOR_TOKENS } from '../receipt/portal-endpoint';
import { openSession, tokenOf } from '../receipt/sessions';
import type { SandboxState } from '../state';
import { REFUSED_NUMBER, Vendor } from './vendors';

type Texts = Readonly<Record<string, string>>;

/**
 * Both lists are alphabetical because `membersOf` sorts; a member too many or too few makes the
 * texts differ.
 */
const CODE_MEMBERS = 'key,mob,typeId,uId,uInfo';
const PASSWORD_MEMBERS = 'key,mob,typeId,uId';
const membersOf = (values: object) => Object.keys(values).sort().join();

/**
 * Without a kind the first vendor with the number is taken, be it a stamp vendor or an individual.
 */
export function findVendor({ portals }: SandboxState, mobile: string, kind?: string): Vendor | undefined {
  return portals.vendors.find((vendor) => vendor.mobile === mobile && (!kind || vendor.kind === kind));
}

/** From the number to the token, and whom a token belongs to. */
export function vendorSignInEndpoints(endpoint: Endpoint): void {
  const portal = portalEndpoint(endpoint);

  portal<Texts>([VENDOR], '/api/json/rt/p/gtw.yelt.updated.mob.validation', {}, ({ req, state }) => {
    const { mob, selectedVendorType, ...more } = req;
    if (!/^\d{10}$/.test(mob) || !/^[VI]$/.test(selectedVendorType) || Object.keys(more).length) {
      throw new Fault(`asks about ${JSON.stringify(req)}`);
    }
    if (mob === REFUSED_NUMBER) throw new Refusal('This number has been blocked. Please contact your treasury office.');
    const vendor = findVendor(state, mob, selectedVendorType);
    // Just one of the three flags becomes "Y". V003, of kind "V" without a password, gets
    // `pwdResetFlag`; V004, an individual without one, gets `loginBtn`, as he can come in by code;
    // an unknown number gets `registerBtn`.
    const mustSet = vendor?.kind === 'V' && !vendor.password;
    return success({
      pwdResetFlag: mustSet ? 'Y' : 'N',
      loginBtn: vendor && !mustSet ? 'Y' : 'N',
      registerBtn: vendor ? 'N' : 'Y',
    });
  });

  // This service alone has neither the addresses nor the headers of the others.
  for (const source of ['yelt', 'myelt']) {
    const path = `${VENDOR_TOKENS}/api/auth/token/${source}/yeltapp`;
    endpoint<{ req: Texts }>(path, (call) => {
      // This endpoint bypasses `portal`, so its faults are noted by hand. The caller sees the same
      // answer for a fault, an unknown number and a wrong password; the difference shows in
      // `faults` alone.
      const fault = passwordFault(call);
      if (fault) call.state.portals.faults.push(`${path}: ${fault}`);
      const { mob, key } = call.body.req;
      const vendor = findVendor(call.state, mob);
      if (fault || !vendor?.password || vendor.password !== key) {
        return { resp: { status: 'F', errDesc: 'Invalid mobile number or password.' } };
      }
      return answerFor(vendor, call.state);
    });
  }

  portal<Texts>(
    [VENDOR_TOKENS],
    '/api/auth/token/admin',
    { proof: 'code' },
    ({ req, bodyText, state, provenNumber }) => {
      // The raw body is parsed again to reach the `uInfo` at its top level, which must equal the
      // one within `req`.
      const { uInfo } = JSON.parse(bodyText) as Texts;
      if (membersOf(req) !== CODE_MEMBERS || req['typeId'] !== '20' || uInfo !== req['uInfo']) {
        throw new Fault(`sends ${bodyText}`);
      }
      const vendor = findVendor(state, req['mob']);
      // Three numbers must agree: `mob`, `uId` and the one proven by the code.
      if (!vendor || req['uId'] !== req['mob'] || req['mob'] !== provenNumber) {
        throw new Fault('another number than the code was sent to');
      }
      return answerFor(vendor, state);
    },
  );

  portal<Texts>([VENDOR_TOKENS], '/api/auth/info/in/12345', { auth: true }, ({ req, session }) => {
    // A role counts as held when its member names and its `roleId` agree; the other values are not
    // compared. Without a session the result is undefined, which is a fault as well.
    const holds = session?.user.roles.some(
      (role) => membersOf(role) === membersOf(req) && role.roleId === req['roleId'],
    );
    if (!holds) throw new Fault(`no role ${JSON.stringify(req)}`);
    return success();
  });

  portal([VENDOR], '/oauth2/api/auth/user/yelt', { auth: true, unwrapped: true }, ({ req, session }) => {
    // No members join to an empty text, which is falsy, so an empty request passes.
    if (membersOf(req)) throw new Fault('sends more than the session');
    if (!session) throw new Refusal('E401:Nobody is signed in.');
    return success({ users: [session.user] });
  });

  portal<Texts>([VENDOR], '/api/json/rt/p/gtw.yelt.menu.dtls', { auth: true }, ({ req, session, state }) => {
    // Vendors without a user are passed over. With nobody signed in no `uId` matches, and the
    // request ends as a fault below.
    const vendor = state.portals.vendors.find(({ user }) => user && user.uId === session?.user.uId);
    const { userId, intVendorId } = vendor?.user ?? {};
    if (!vendor || req['mob'] !== userId || req['intVendorId'] !== intVendorId) throw new Fault('the menu of another');
    return success(vendor.menu);
  });
}

/**
 * Gives the words for the first check that fails, or undefined when the request is in order. The
 * address must go on for two more parts after the registered path.
 */
function passwordFault({ method, headers, tail, body }: Call<{ req: Texts }>): string | undefined {
  const { req } = body;
  if (method !== 'POST' || tail.length !== 2) return `${method} ${tail}`;
  if (headers['api-ref-id'] !== 'yelt') return `Api-Ref-Id ${headers['api-ref-id']}`;
  if ('api-client-id' in headers || 'api-hs-token' in headers) return 'session headers';
  if (membersOf(req) !== PASSWORD_MEMBERS || req['typeId'] !== '1' || req['uId'] !== req['mob']) {
    return `members ${membersOf(req)}`;
  }
  return /^[0-9a-f]{128}$/.test(req['key']) && req['key'] !== sha512('') ? undefined : 'no digest of a password';
}

function answerFor({ user }: Vendor, state: SandboxState) {
  // A session is opened even for a vendor without a user. This one has no `intVendorId`, so
  // `vendorOf` finds no vendor in such a session, and the token answer lists no users.
  const nobody = { uId: '', mobileNo: '', type: '', roles: [] as never };
  const session = openSession(state.portals, user ?? nobody);
  return tokenOf(session, user ? [user] : []);
}
