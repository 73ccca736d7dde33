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
