import { randomUUID } from 'node:crypto';
import { sha512 } from '../digest';
import { Endpoint, Refusal, success } from '../endpoint';
import type { SandboxState } from '../state';
import { PortalSession, USERS } from './people';
import { portalEndpoint, RECEIPT, SITE, VENDOR_TOKENS } from './portal-endpoint';

export function startSession(state: SandboxState, kind: keyof typeof USERS): PortalSession {
  const session = { clientId: randomUUID(), accessToken: randomUUID(), user: USERS[kind] };
  state.portals.sessions.push(session);
  return session;
}

/** Session storage as a sign-in leaves it, for tests that begin signed in. */
export function storageOf({ clientId, accessToken, user }: PortalSession): Record<string, string> {
  const [role] = user.roles;
  return {
    o_data_6: clientId,
    o_data_7: sha512(accessToken),
    o_data_8: role.roleAbbr,
    o_data_9: role.roleDesc,
    l_client_type: 'U',
    l_expires_in: '3600',
    l_created_at: String(Date.now()),
    u_data: Buffer.from(JSON.stringify(user)).toString('base64'),
    u_data_n:
      'userFirstName' in user ? `${user.userFirstName} ${user.userLastName}` : `${user.firstName} ${user.lastName}`,
    loginInFlag: 'true',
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
      state.portals.sessions = state.portals.sessions.filter((other) => other !== session);
      return success();
    });
  signOut([RECEIPT], '/oauth2/api/auth/logout/pvx');
  signOut([VENDOR_TOKENS], '/api/auth/logout/pvx');
}
