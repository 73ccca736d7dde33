/*
 * Handles sign-up, sign-in and sign-out, and the codes they need. Employees sign in with a key,
 * and on a new phone confirm a code as well; other types sign in by code alone. Both ways end in
 * newSession, which adds to the sessions in the state. Sign-up fills in an account that already
 * exists and starts no session.
 */
import { randomUUID } from 'node:crypto';
import { sha512 } from '../digest';
import { Endpoint, Refusal, success } from '../endpoint';
import type { SandboxState } from '../state';
import { Account, listedUsers } from './accounts';
import { sendCode, sentTo, takeCode } from './codes';
import { demand, demandFields, employeeEndpoint } from './employee-endpoint';

type Texts = Record<string, string>;

const EMPLOYEE = '10';
const DEVICE_CODE = '60';
const SIGN_UP_FIELDS = ['mob', 'isTrmsAccptd', 'typeId', 'securityQ', 'securityA', 'key'];

export function signInEndpoints(endpoint: Endpoint): void {
  const employee = employeeEndpoint(endpoint);

  employee<Texts>('/mobile/auth/ws/auth/token', {}, ({ req, state, udid }) => {
    if (req.typeId !== EMPLOYEE) return success(signInByCode(state, req));
    demandFields(req, 'uId', 'typeId', 'key');
    const account = accountOf(state, req.uId);
    // An unknown number, an account that hasn't signed up and a wrong key get the same answer, so
    // it doesn't tell them apart.
    if (!account?.key || req.key !== account.key) throw new Refusal('E101:Invalid mobile number or MPIN.');
    if (account.boundTo.includes(udid)) return success(startSession(state, account));
    // The key was right but the phone isn't bound yet. No session starts; the device path below
    // finishes the sign-in with this code.
    sendCode(state, req.uId, 'OTP');
    return { resp: { status: 'DEVICE_AUTH_REQUIRED', errDesc: `E120:This phone is new. ${sentTo(req.uId)}` } };
  });

  employee<Texts>('/mobile/auth/ws/auth/device', {}, ({ req, state, udid }) => {
    demandFields(req, 'uId', 'typeId', 'key');
    const account = accountOf(state, req.uId);
    demand(account && req.typeId === EMPLOYEE, 'uId or typeId');
    // Here key holds the code, not the MPIN. The phone is bound after the code was taken, so later
    // sign-ins from it need no code.
    takeCode(state, req.uId, req.key);
    account.boundTo.push(udid);
    return success(startSession(state, account));
  });

  employee<Texts>('/mobile/app/act/ws/otp/gen', {}, ({ req, state }) => {
    // Ten digits, the first from 6 to 9.
    demand(/^[6-9]\d{9}$/.test(req.mob), `mob ${req.mob}`);
    checkCodeRequest(state, req);
    const { clientId } = sendCode(state, req.mob, 'OTP');
    return success({ clientId, expMilli: 120_000 }, { msg: sentTo(req.mob) });
  });

  employee<Texts>('/mobile/app/act/ws/reg/save', {}, ({ req, state, udid }) => {
    demandFields(req, ...SIGN_UP_FIELDS, 'otp', 'srcId', 'clientId', 'uId');
    demand(req.uId === req.mob && req.srcId, 'uId or srcId');
    // Ties the sign-up to the latest request for a code; the clientId of an earlier one no longer
    // matches.
    demand(req.clientId === state.codes[req.mob]?.clientId, 'clientId is not that of the newest code');
    takeCode(state, req.mob, req.otp);
    const account = accountOf(state, req.mob)!;
    account.key = req.key;
    account.answerKey = answerKey(state, req.securityA);
    account.profile.securityQ = req.securityQ;
    account.boundTo.push(udid);
    return success();
  });

  // Without a session the filter removes nothing, and the answer is still a success.
  employee('/mobile/auth/ws/auth/logout', { auth: true }, ({ session, state }) => {
    // The idle countdown signs out whoever is there, and nobody may be.
    state.sessions = state.sessions.filter((other) => other !== session);
    return success();
  });
}

export function accountOf(state: SandboxState, mobile: string): Account | undefined {
  return state.accounts.find(({ mobileNo }) => mobileNo === mobile);
}

/** Answers arrive as digests only while the configuration says so. */
export function answerKey({ configuration }: SandboxState, answer: string): string {
  // Either way a digest is returned: a plain answer is hashed here, while with SQENC at "Y" it
  // must arrive hashed.
  if (configuration.values['SQENC'] !== 'Y') return sha512(answer);
  demand(isDigest(answer), 'the answer is no digest');
  return answer;
}

function checkCodeRequest(state: SandboxState, req: Texts): void {
  // The security question marks a request as sign-up. Its number must have an account, but one
  // without a key.
  if ('securityQ' in req) {
    demandFields(req, ...SIGN_UP_FIELDS);
    // answerKey is called for its demand; the digest it returns is never empty and so counts as
    // true.
    demand(isDigest(req.key) && req.isTrmsAccptd === 'Y' && answerKey(state, req.securityA), 'key or isTrmsAccptd');
    const account = accountOf(state, req.mob);
    if (!account) throw new Refusal('E104:This number is not registered with the employee system.');
    if (account.key) throw new Refusal('E105:This number has signed up already.');
    return;
  }
  const isResend = 'clientId' in req;
  demandFields(req, 'mob', 'uId', 'typeId', ...(isResend ? ['clientId'] : []));
  // A first request is for types 20 and 30. Type 10 gets its code from the token path, and can ask
  // here for a resend alone.
  demand(req.uId === '' && (isResend || ['20', '30'].includes(req.typeId)), 'uId or typeId');
  if (isResend) {
    // The answer that announces a device code carries no clientId, so its resend must send an
    // empty one.
    const newest = req.typeId === DEVICE_CODE ? '' : state.codes[req.mob]?.clientId;
    demand(req.clientId === newest, 'clientId is not that of the newest code');
  }
}

function signInByCode(state: SandboxState, req: Texts) {
  demandFields(req, 'clientId', 'uId', 'typeId', 'key');
  demand(req.clientId === state.codes[req.uId]?.clientId, 'clientId is not that of the newest code');
  takeCode(state, req.uId, req.key);
  return newSession(state, req.uId, req.typeId);
}

function startSession(state: SandboxState, account: Account) {
  const extras = { users: listedUsers(account), profile: account.profile };
  // Just employees get their users and profile along with the tokens.
  return { ...newSession(state, account.mobileNo, EMPLOYEE), extras };
}

function newSession(state: SandboxState, mobileNo: string, userType: string) {
  // Token and client id are independent random values. Earlier sessions of the number stay in the
  // list.
  const session = { accessToken: randomUUID(), clientId: randomUUID(), userType, mobileNo };
  state.sessions.push(session);
  return { access_token: session.accessToken, client_id: session.clientId };
}

function isDigest(text: string): boolean {
  return /^[0-9a-f]{128}$/.test(text);
}
