/*
 * Hands out captchas and one-time codes to both portals and records which mobile number was
 * confirmed. Asking for a code forgets the earlier confirmation; validating one stores the number
 * that the portal endpoint has proven.
 */
import { randomUUID } from 'node:crypto';
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { sendCode, sentTo } from '../employee/codes';
import { Endpoint, success } from '../endpoint';
import { PortalCall, portalEndpoint, RECEIPT, VENDOR } from './portal-endpoint';

/** Each picture is named after what it shows. */
const PICTURES = join(import.meta.dirname, 'captcha');
/**
 * The file abc123.jpg yields the answer abc123, so renaming a picture changes its answer.
 */
const ANSWERS = readdirSync(PICTURES).map((file) => file.replace('.jpg', ''));
const USUAL_ANSWER = 'abc123';

export function codeEndpoints(endpoint: Endpoint): void {
  const portal = portalEndpoint(endpoint);
  const roots = [RECEIPT, VENDOR];

  portal(roots, '/api/captcha/gen/g', { method: 'GET', bodiless: true }, ({ state }) => {
    const { portals, freshCodes } = state;
    // Without an earlier captcha indexOf gives -1, so the first picture is next. After the last of
    // three, (2 + 1) % 3 returns to 0.
    const next = ANSWERS[(ANSWERS.indexOf(portals.captcha?.answer ?? '') + 1) % ANSWERS.length]!;
    const answer = freshCodes ? next : USUAL_ANSWER;
    portals.captcha = { id: randomUUID(), answer };
    const captcha = readFileSync(join(PICTURES, `${answer}.jpg`), 'base64');
    return success({ captcha, id: portals.captcha.id, expires_in: '300' });
  });

  for (const path of ['/api/otp/gen/otp', '/api/otp/resend/p']) {
    portal<{ mob: string; typeId: string }>(roots, path, {}, ({ req, state }) => {
      // Cleared before sending, so that a number confirmed earlier doesn't count while a new code
      // is pending.
      state.portals.confirmedNumber = undefined;
      const { clientId } = sendCode(state, req.mob, 'OTP');
      return success({ clientId }, { msg: sentTo(req.mob) });
    });
  }

  const confirm = ({ state, provenNumber }: PortalCall<unknown>) => {
    state.portals.confirmedNumber = provenNumber;
    return success([{ status: 'S' }]);
  };
  portal([RECEIPT], '/api/json/generic.otp.validate', { auth: true, proof: 'code' }, confirm);
  portal([VENDOR], '/api/json/yelt.otp.validate', { auth: true, proof: 'code' }, confirm);
}
