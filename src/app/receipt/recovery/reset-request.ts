import type { NewSecret } from './recovery-account';
import type { Proof } from './proofs';

/** Sets a new password or QPIN. Secrets and answers travel as digests. */
export interface P2ResetPasswordRequest {
  typeId: '10' | '20';
  pavexUserId: unknown;
  loginId: '';
  mob: string;
  qpin: string;
  secId: unknown;
  /** Absent where the secret for the other build of the app proves who asks. */
  secType?: Proof['type'];
  secAns: string;
  deviceId: string;
  webPaswd: string;
}

/** Yields the members in the order in which the servers know them. */
export function resetRequest(
  { mobileNo, account, secret, existing, isPin, proof, deviceId = 'P71029' }: NewSecret,
  digest: (text: string) => string,
): P2ResetPasswordRequest {
  const other = existing ? digest(existing) : '';
  return {
    typeId: isPin ? '20' : '10',
    pavexUserId: account.id,
    loginId: '',
    mob: mobileNo,
    qpin: isPin ? digest(secret) : other,
    secId: proof ? account.questionId : '',
    ...(proof && { secType: proof.type }),
    secAns: proof ? digest(proof.text) : '',
    deviceId,
    webPaswd: isPin ? other : digest(secret),
  };
}
