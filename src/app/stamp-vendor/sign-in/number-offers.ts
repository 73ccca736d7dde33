import { isYes, record } from '../../core/request/answer';

/** Stamp vendor or individual. */
export type VendorKind = 'V' | 'I';

/** What a number is good for. */
export interface NumberOffers {
  signIn: boolean;
  register: boolean;
  /** The account has no password yet, and can't be used before. */
  firstPassword: boolean;
}

export function offersFrom(data: unknown): NumberOffers {
  const { pwdResetFlag, loginBtn, registerBtn } = record(data);
  const firstPassword = isYes(pwdResetFlag);
  const register = isYes(registerBtn);
  return { signIn: isYes(loginBtn) && !register && !firstPassword, register, firstPassword };
}
