import { Directive } from '@angular/core';
import { AbstractControl, NG_VALIDATORS, ValidationErrors, Validator } from '@angular/forms';

/** For number fields: the same digits as text are no number. */
@Directive({
  selector: '[validateIntegerOnly]',
  providers: [{ provide: NG_VALIDATORS, useExisting: OnlyIntegerDirective, multi: true }],
})
export class OnlyIntegerDirective implements Validator {
  validate({ value }: AbstractControl): ValidationErrors | null {
    return Number.isInteger(value) ? null : { integerOnly: true };
  }
}

/** Amounts and ages, typed as text. An empty field is left to `required`. */
@Directive({
  selector: '[validateNumberOnly]',
  providers: [{ provide: NG_VALIDATORS, useExisting: OnlyNumberDirective, multi: true }],
})
export class OnlyNumberDirective implements Validator {
  validate({ value }: AbstractControl): ValidationErrors | null {
    return Number(value ?? 0) >= 0 ? null : { numberOnly: true };
  }
}
