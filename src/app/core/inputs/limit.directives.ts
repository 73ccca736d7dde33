/*
 * Two form validators that hold a field's amount against a bound from the template. Angular finds
 * them through NG_VALIDATORS and calls validate with the control; each hands its own comparison to
 * one shared helper, which runs it only when a limit is set. A null result means the field passes.
 */
import { Directive, input } from '@angular/core';
import { AbstractControl, NG_VALIDATORS, ValidationErrors, Validator } from '@angular/forms';
import { amountOf, numberIn } from './amount/amount';
import { checkAgainOn } from './check-again';

export type Limit = number | string | null | undefined;

/** Without a limit nothing exceeds it; what is no number exceeds none. An empty field counts as 0. */
function exceeds(limit: Limit, over: (limit: number) => boolean): boolean {
  return limit !== null && limit !== undefined && over(numberIn(limit));
}

const valueOf = ({ value }: AbstractControl) => (value === null || value === '' ? 0 : amountOf(value));

@Directive({
  selector: '[validateMaxLimit]',
  providers: [{ provide: NG_VALIDATORS, useExisting: MaxLimitDirective, multi: true }],
})
export class MaxLimitDirective implements Validator {
  readonly validateMaxLimit = input.required<Limit>();
  readonly registerOnValidatorChange = checkAgainOn(this.validateMaxLimit);

  validate(control: AbstractControl): ValidationErrors | null {
    // The comparison is strict, so an amount equal to the limit is valid.
    return exceeds(this.validateMaxLimit(), (limit) => valueOf(control) > limit) ? { maxLimit: true } : null;
  }
}

@Directive({
  selector: '[validateMinLimit]',
  providers: [{ provide: NG_VALIDATORS, useExisting: MinLimitDirective, multi: true }],
})
export class MinLimitDirective implements Validator {
  readonly validateMinLimit = input.required<Limit>();
  readonly registerOnValidatorChange = checkAgainOn(this.validateMinLimit);

  validate(control: AbstractControl): ValidationErrors | null {
    // Since an empty field counts as 0, a limit of 1 gives minLimit before anything is typed.
    return exceeds(this.validateMinLimit(), (limit) => valueOf(control) < limit) ? { minLimit: true } : null;
  }
}
