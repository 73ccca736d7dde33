/*
 * Opens, describes and ends the portals' sessions. openSession adds one to the shared list,
 * tokenOf words it as a token server's answer, and storageOf as the browser storage of someone who
 * is signed in already. startSession does the same for a named test user. Signing out takes the
 * session off the list again.
 */
import { randomUUID } from 'node:crypto';
import { sha512 } from '../digest';
import { Endpoint, Refusal, success } from '../endpoint';
import type { SandboxState } from '../state';
import { recordOf } from './members';
import { ROLE_MENUS } from './menu';
import { PortalSession, User, UserName, USERS } from './people';
import { portalEndpoint, RECEIPT, SITE, VENDOR_TOKENS } from './portal-endpoint';
import type { PortalState } from './state';

const CLIENT_TYPE = 'U';
const VENDOR_TYPE = '70';
/** In seconds. */
const SESSION_LENGTH = 3600;

export function startSession({ portals }: SandboxState, kind: UserName): PortalSession {
  // A test user who is also a member gets the member's present record, so changes made since the
  // start show up in the session.
  const member = portals.members.find(({ user }) => user.uId === USERS[kind].uId);
  return openSession(portals, member ? recordOf(member) : USERS[kind]);
}

export function openSession(portals: PortalState, user: User): PortalSession {
  const session: PortalSession = {
    clientId: randomUUID(),
    accessToken: randomUUID(),
    refreshToken: randomUUID(),
    createdAt: Date.now(),
    user,
  };
  // The session object itself is stored, and signing out finds it again by identity.
  portals.sessions.push(session);
  return session;
}

/** What the token servers answer. */
export function tokenOf(session: PortalSession, users: readonly User[] = [session.user]) {
  // The lifetime is only reported here: nothing in openSession or tokenOf ends a session after
  // 3600 seconds.
  return success({
    client_id: session.clientId,
    access_token: session.accessToken,
    refresh_token: session.refreshToken,
    client_type: CLIENT_TYPE,
    expires_in: SESSION_LENGTH,
    created_at: session.createdAt,
    extras: { users },
  });
}

const base64 = (value: unknown) => Buffer.from(JSON.stringify(value)).toString('base64');

/** Session storage as a sign-in leaves it, for tests that begin signed in. That of vendors leaves no menu. */
export function storageOf({ clientId, accessToken, createdAt, user }: PortalSession): Record<string, string> {
  // Only the first role counts for the menu and the role's name.
  const [role] = user.roles;
  // For a role without a menu this is undefined, and the spread below then leaves out both menu
  // entries.
  const menu = ROLE_MENUS[role.roleAbbr];
  const { fullName, userFirstName, userLastName, firstName, lastName } = user;
  return {
    o_data_6: clientId,
    o_data_7: sha512(accessToken),
    o_data_8: role.roleAbbr,
    o_data_9: role.roleDesc,
    l_client_type: CLIENT_TYPE,
    l_expires_in: String(SESSION_LENGTH),
    l_created_at: String(createdAt),
    u_data: base64(user),
    u_data_n: fullName ?? (userFirstName ? `${userFirstName} ${userLastName}` : `${firstName} ${lastName}`),
    ...(menu && { allModule: JSON.stringify(menu), u_modules: base64(menu) }),
    [user.type === VENDOR_TYPE ? 'vendorInFlag' : 'loginInFlag']: 'true',
  };
}

export function sessionEndpoints(endpoint: Endpoint): void {
  const portal = portalEndpoint(endpoint);

  portal([RECEIPT, SITE], '/api/json/pvx.auth.check', { auth: true }, ({ session }) => {
    if (!session) throw new Refusal('E401:Nobody is signed in.');
    return success();
  });

  const signOut = (paths: string[], path: string) =>
    portal(paths, path, { auth: true }, ({ session, state }) => {
      // Without a session nothing is filtered out, and signing out still succeeds.
      state.portals.sessions = state.portals.sessions.filter((other) => other !== session);
      return success();
    });
  signOut([RECEIPT], '/oauth2/api/auth/logout/pvx');
  signOut([VENDOR_TOKENS], '/api/auth/logout/pvx');
}
