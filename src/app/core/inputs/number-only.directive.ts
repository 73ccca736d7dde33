import { Directive, computed, inject, input, numberAttribute } from '@angular/core';
import { AbstractControl, NG_VALIDATORS, ValidationErrors, Validator } from '@angular/forms';
import { Config } from '../employee-configuration/config';
import { checkAgainOn } from './check-again';
import { InputFilter, digitsOf } from './input-filter';

const FILTERED = new Set(['mobile', 'mpin', 'otp', 'number']);
const MOBILE_LENGTH = 10;

/**
 * Mobile numbers begin with 6 to 9: a leading 0 or country code, as address books store them, is dropped. Without its
 * plus sign, "91" is one only before a whole number.
 */
function mobileDigits(text: string): string {
  const digits = digitsOf(text.replace(/^\s*\+91/, ''));
  return digits.replace(/^0*91(?=\d{10}$)/, '').replace(/^[0-5]+/, '');
}

/**
 * `numberOnly="mobile | mpin | otp | number"` keeps digits up to the type's length. Too few of them give the error
 * `pattern`; an empty field is left to `required`. Any other type neither filters nor checks.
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
    const typed = String(value ?? '').length;
    const checked = FILTERED.has(this.numberOnly()) && this.numberOnly() !== 'number';
    return checked && typed > 0 && typed < this.fullLength() ? { pattern: true } : null;
  }

  protected override filter(text: string): string {
    if (!FILTERED.has(this.numberOnly())) return text;
    const digits = this.numberOnly() === 'mobile' ? mobileDigits(text) : digitsOf(text);
    return digits.slice(0, this.fullLength());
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
