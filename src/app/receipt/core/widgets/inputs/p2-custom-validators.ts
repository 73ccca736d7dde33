import { ValidationErrors, ValidatorFn } from '@angular/forms';

export const P2CustomValidators = {
  /** The pattern must match somewhere in the value. An empty one is left to `required`. */
  patternValidator(pattern: RegExp, error: ValidationErrors): ValidatorFn {
    return ({ value }) => {
      const text = String(value ?? '');
      return text && text.search(pattern) < 0 ? error : null;
    };
  },
};
