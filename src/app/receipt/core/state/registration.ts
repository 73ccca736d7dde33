import { Raw, isYes } from '../../../core/request/answer';

/**
 * What the servers know of a mobile number: nothing, a secret for this build of the app, one only for the other build, or an
 * account without any secret.
 */
export type Registration = 'unknown' | 'here' | 'elsewhere' | 'none';

export function registrationOf({ isReg, isWebReg, isMobReg }: Raw, isMobileApp: boolean): Registration {
  if (isReg === 'N') return 'unknown';
  const [here, elsewhere] = isMobileApp ? [isMobReg, isWebReg] : [isWebReg, isMobReg];
  if (isYes(here)) return 'here';
  return isYes(elsewhere) ? 'elsewhere' : 'none';
}
