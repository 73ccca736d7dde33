import { Directive } from '@angular/core';
import { AbstractControl, NG_VALIDATORS, ValidationErrors, Validator, Validators } from '@angular/forms';

/**
 * Blanks don't fill a field that has to be filled in. The framework's own check takes them for a text, and still does where
 * another check wraps it.
 */
@Directive({
  selector: '[matInput]',
  providers: [{ provide: NG_VALIDATORS, useExisting: BlanksDirective, multi: true }],
})
export class BlanksDirective implements Validator {
  validate(control: AbstractControl): ValidationErrors | null {
    const { value } = control;
    const isBlank = typeof value === 'string' && value !== '' && !value.trim();
    return isBlank && control.hasValidator(Validators.required) ? { required: true } : null;
  }
}
