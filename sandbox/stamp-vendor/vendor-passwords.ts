/*
 * Replaces the password digest of a vendor after a row of checks on the request, the first broken
 * one of which becomes the `Fault`. The request then decides the case: with the flag the old
 * password is not asked for, without it `curPwd` must match what is stored, and a mismatch is a
 * regular answer with status "F".
 */
import { Endpoint, Refusal, success } from '../endpoint';
import { Fault, portalEndpoint, SITE } from '../receipt/portal-endpoint';
import { findVendor } from './vendor-sign-in';

interface PasswordRequest {
  mob: string;
  newPwd: string;
  forgetPwdFlag?: 'Y';
  curPwd?: string;
}

const DIGEST = /^[0-9a-f]{128}$/;

/** First, forgotten and current passwords. */
export function vendorPasswordEndpoints(endpoint: Endpoint): void {
  const portal = portalEndpoint(endpoint);

  portal<PasswordRequest>([SITE], '/YELT/YELT/reset/pwd.do', { auth: true, bare: true }, ({ req, state, tail }) => {
    const { mob, newPwd, forgetPwdFlag, curPwd, ...more } = req;
    const { confirmedNumber } = state.portals;
    // Conditions with the words for their failure, in order of report. Without `curPwd` the new
    // digest is tested twice, so its absence is no fault.
    const rightful: [unknown, string][] = [
      [!tail.length && !Object.keys(more).length, `${tail} ${Object.keys(more)}`],
      [[newPwd, curPwd ?? newPwd].every((password) => DIGEST.test(password)), 'no digest of a password'],
      [forgetPwdFlag === undefined || (forgetPwdFlag === 'Y' && !curPwd), 'forgotten and current at once'],
      [mob === confirmedNumber, 'no code confirmed since the last one was sent'],
    ];
    const fault = rightful.find(([right]) => !right)?.[1];
    if (fault) throw new Fault(fault);

    const vendor = findVendor(state, mob, 'V');
    if (!vendor) throw new Refusal('E404:This number is not registered.');
    // Who has a password and has not forgotten it must know it.
    if (!forgetPwdFlag && vendor.password !== curPwd) return success({ pwdResetStatus: 'F' });
    // A first password gets here without the flag, too: none is stored and none is sent, and the
    // two undefined values are equal.
    vendor.password = newPwd;
    return success({ pwdResetStatus: 'S' });
  });
}
