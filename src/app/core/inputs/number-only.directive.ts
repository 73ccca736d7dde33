import { Directive, computed, inject, input, numberAttribute } from '@angular/core';
import { AbstractControl, NG_VALIDATORS, ValidationErrors, Validator } from '@angular/forms';
import { Config } from '../employee-configuration/config';
import { checkAgainOn } from './check-again';
import { digitsOf, hasPaise } from './digits';
import { InputFilter } from './input-filter';

const FILTERED = new Set(['mobile', 'mpin', 'otp', 'number']);
const MOBILE_LENGTH = 10;

/** No mobile number begins with 0 to 5, but what address books put before one does. */
const FOREIGN_START = /^(?!0{1,2}(?:9|$)|0[6-9])[0-5]+/;

/**
 * The filter of all fields for digits. `numberOnly="mobile | mpin | otp | number"` keeps them up to the type's length; any
 * other length gives the error `pattern`, except with "number". An empty field is left to `required`. Any other type
 * neither filters nor checks.
 */
@Directive({
  selector: 'input[numberOnly]',
  providers: [{ provide: NG_VALIDATORS, useExisting: NumberOnlyDirective, multi: true }],
})
export class NumberOnlyDirective extends InputFilter implements Validator {
  private readonly config = inject(Config);

  readonly numberOnly = input.required<string>();
  /** In place of the configured length of an MPIN or code; for "number" the most digits taken. */
  readonly length = input(0, { transform: (value: unknown) => numberAttribute(value, 0) });

  readonly registerOnValidatorChange = checkAgainOn(computed(() => `${this.numberOnly()} ${this.length()}`));

  validate({ value }: AbstractControl): ValidationErrors | null {
    const typed = String(value ?? '');
    const isChecked = FILTERED.has(this.numberOnly()) && this.numberOnly() !== 'number';
    if (!typed || !isChecked) return null;
    const isUnfinished = this.numberOnly() === 'mobile' && typed.startsWith('0');
    return isUnfinished || typed.length !== this.fullLength() ? { pattern: true } : null;
  }

  protected override filter(text: string): string {
    if (!FILTERED.has(this.numberOnly())) return text;
    const digits = digitsOf(text, this.fullLength());
    return this.numberOnly() === 'mobile' ? digits.replace(FOREIGN_START, '') : digits;
  }

  protected override isUnfinished(text: string): boolean {
    return this.numberOnly() === 'number' && hasPaise(text, this.fullLength());
  }

  private fullLength(): number {
    const length = this.length() > 0 ? this.length() : undefined;
    switch (this.numberOnly()) {
      case 'mobile':
        return MOBILE_LENGTH;
      case 'mpin':
        return length ?? this.config.getMpinLen();
      case 'otp':
        return length ?? this.config.getOtpLen();
      default:
        return length ?? Infinity;
    }
  }
}
