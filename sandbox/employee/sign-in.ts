import { randomUUID } from 'node:crypto';
import { Endpoint, Refusal, success } from '../endpoint';
import type { SandboxState } from '../state';
import { Account } from './accounts';
import { employeeEndpoint, sha512 } from './employee-endpoint';

export function signInEndpoints(endpoint: Endpoint): void {
  const employee = employeeEndpoint(endpoint);

  employee<Record<'uId' | 'typeId' | 'key', string>>('/mobile/auth/ws/auth/token', {}, ({ req, state }) => {
    const account = state.accounts.find(({ mobileNo }) => mobileNo === req.uId);
    if (!account || req.key !== sha512(account.mpin)) throw new Refusal('E101:Invalid mobile number or MPIN.');
    return success(startSession(state, account, req.typeId));
  });

  employee('/mobile/auth/ws/auth/logout', { auth: true }, ({ session, state }) => {
    // The idle countdown signs out whoever is there, and nobody may be.
    state.sessions = state.sessions.filter((other) => other !== session);
    return success();
  });
}

function startSession(state: SandboxState, { mobileNo, users, profile }: Account, userType: string) {
  const session = { accessToken: randomUUID(), clientId: randomUUID(), userType, mobileNo };
  state.sessions.push(session);
  const listed = users.map(({ uId, type, tag, isLocked, roles }) => ({ uId, type, tag, isLocked, roles }));
  return { access_token: session.accessToken, client_id: session.clientId, extras: { users: listed, profile } };
}
