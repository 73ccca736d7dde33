/*
 * Issues one-time codes and redeems them through the shared state: sendCode stores a code under
 * its recipient, and takeCode compares a digest with it and deletes it on success.
 */
import { randomInt, randomUUID } from 'node:crypto';
import { sha512 } from '../digest';
import { Refusal } from '../endpoint';
import type { SandboxState } from '../state';
import { SentCode } from './records';

export function sendCode(state: SandboxState, to: string, kind: 'OTP' | 'MPIN'): SentCode {
  const length = kind === 'OTP' ? 6 : Number(state.configuration.values['mpinLength']);
  // Without freshCodes the digits are predictable: six places give 123456 and four give 1234.
  const digits = Array.from({ length }, (_, at) => (state.freshCodes ? randomInt(10) : (at + 1) % 10));
  const code = digits.join('');
  const sent = { code, clientId: randomUUID() };
  // Sending again to the same recipient replaces the earlier code.
  state.codes[to] = sent;
  state.textMessages.push({ to, text: `ZumKavo: ${kind}-${code} is for you alone.`, time: Date.now() });
  return sent;
}

export function sentTo(mobileNo: string): string {
  return `A code has been sent to ******${mobileNo.slice(-4)}.`;
}

/** A code serves once. */
export function takeCode(state: SandboxState, mobileNo: string, digest: string): void {
  const sent = state.codes[mobileNo];
  if (!sent || digest !== sha512(sent.code)) throw new Refusal('E103:The code is not right.');
  delete state.codes[mobileNo];
}
