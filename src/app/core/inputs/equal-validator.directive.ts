import { DestroyRef, Directive, inject, input } from '@angular/core';
import { AbstractControl, NG_VALIDATORS, ValidationErrors, Validator } from '@angular/forms';
import { Subscription } from 'rxjs';
import { checkAgainOn } from './check-again';

/**
 * `validateEqual="other"`: the control must repeat the control `other` of its form. An edit of either is checked:
 * a value changed after its confirmation is not confirmed.
 */
@Directive({
  selector: '[validateEqual][formControlName], [validateEqual][formControl], [validateEqual][ngModel]',
  providers: [{ provide: NG_VALIDATORS, useExisting: EqualValidator, multi: true }],
})
export class EqualValidator implements Validator {
  readonly validateEqual = input.required<string>();

  readonly registerOnValidatorChange = checkAgainOn(this.validateEqual);

  private other?: AbstractControl;
  private otherChanges?: Subscription;

  constructor() {
    inject(DestroyRef).onDestroy(() => this.otherChanges?.unsubscribe());
  }

  validate(control: AbstractControl): ValidationErrors | null {
    const other = control.parent?.get(this.validateEqual());
    if (!other) return null;

    if (other !== this.other) {
      this.otherChanges?.unsubscribe();
      this.other = other;
      this.otherChanges = other.valueChanges.subscribe(() => control.updateValueAndValidity());
    }
    // The screens' messages go by the key alone; its value has always been false.
    return other.value === control.value ? null : { validateEqual: false };
  }
}
