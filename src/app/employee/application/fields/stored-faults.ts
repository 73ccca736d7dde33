import { Directive, afterRenderEffect, input, untracked } from '@angular/core';
import { AbstractControl } from '@angular/forms';
import { controlState } from '../../../core/inputs/control-state';

/**
 * Once drawn, a field has its control checked for more than before, such as a limit, and the form isn't told. What is so
 * found in a stored application counts like a fault that was typed: the form hears of it, and the field says it.
 */
export function tellStoredFaults(control: () => AbstractControl): void {
  const errors = controlState(control, () => control().errors);
  afterRenderEffect(() => {
    const found = errors();
    // That nothing is entered was known before, and is told when the user has been there.
    if (!found || found['required']) return;
    untracked(() => {
      if (control().pristine) control().markAsTouched();
      control().setErrors(found);
    });
  });
}

/** For fields that know nothing of applications. */
@Directive({ selector: '[tellsStoredFaults]' })
export class StoredFaultsDirective {
  readonly control = input.required<AbstractControl>();

  constructor() {
    tellStoredFaults(this.control);
  }
}
