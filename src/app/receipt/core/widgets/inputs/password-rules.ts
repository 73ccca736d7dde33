import { ValidatorFn, Validators } from '@angular/forms';
import { P2CustomValidators } from './p2-custom-validators';

/** The blank and the signs of a US keyboard. */
export const ALL_SIGNS = /[ -/:-@[-`{-~]/;
/** Likewise, without tilde and backquote, which some of the servers don't count. */
export const USUAL_SIGNS = /[ -/:-@[-_{-}]/;

/** The servers' rules for passwords. An empty one is left to `required`. */
export function passwordRules(signs: RegExp): ValidatorFn[] {
  return [
    Validators.minLength(8),
    Validators.maxLength(20),
    P2CustomValidators.patternValidator(/[0-9]/, { hasNumber: true }),
    P2CustomValidators.patternValidator(/[A-Z]/, { hasCapitalCase: true }),
    P2CustomValidators.patternValidator(/[a-z]/, { hasSmallCase: true }),
    P2CustomValidators.patternValidator(signs, { hasSpecialCharacters: true }),
  ];
}
