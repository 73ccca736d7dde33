/** A first password, one in place of a forgotten one, or another than the current one. */
export type PasswordMode = 'SET' | 'FORGOT' | 'RESET';

/** Passwords travel as digests. */
export interface YeltSetPasswordRequest {
  mob: string;
  newPwd: string;
  forgetPwdFlag?: 'Y';
  curPwd?: string;
}

export const TITLES: Readonly<Record<PasswordMode, string>> = {
  SET: 'Set Stamp Vendor Password',
  FORGOT: 'Forgot Stamp Vendor Password?',
  RESET: 'Reset Stamp Vendor Password',
};

export function modeFrom(text: string | null): PasswordMode {
  return text === 'FORGOT' || text === 'RESET' ? text : 'SET';
}

export function passwordRequest(
  mode: PasswordMode,
  mob: string,
  passwords: { secret: string; existing: string },
  digest: (text: string) => string,
): YeltSetPasswordRequest {
  return {
    mob,
    newPwd: digest(passwords.secret),
    ...(mode === 'FORGOT' && { forgetPwdFlag: 'Y' }),
    ...(mode === 'RESET' && { curPwd: digest(passwords.existing) }),
  };
}
