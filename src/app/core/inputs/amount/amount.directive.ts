import { Directive, ElementRef, booleanAttribute, computed, inject, input } from '@angular/core';
import {
  AbstractControl,
  ControlValueAccessor,
  NG_VALIDATORS,
  NG_VALUE_ACCESSOR,
  ValidationErrors,
  Validator,
} from '@angular/forms';
import { checkAgainOn } from '../check-again';
import { InputFilter } from '../input-filter';
import { amountOf, finishedAmount, plainAmount } from './amount';

/**
 * The field of all amounts: `amount="rupees"` takes whole ones, `amount="paise"` others, too. What can't be read stays in
 * the field, with the error `numberOnly`; paise that aren't taken have the error `paise`. A stored amount has them for as
 * long as nobody changes it.
 */
@Directive({
  selector: 'input[amount]',
  providers: [
    { provide: NG_VALUE_ACCESSOR, useExisting: AmountDirective, multi: true },
    { provide: NG_VALIDATORS, useExisting: AmountDirective, multi: true },
  ],
  host: {
    autocomplete: 'off',
    '(focus)': 'enter()',
    '(beforeinput)': 'erase($event)',
    '(input)': 'change()',
    '(blur)': 'leave()',
  },
})
export class AmountDirective extends InputFilter implements ControlValueAccessor, Validator {
  private readonly input = inject<ElementRef<HTMLInputElement>>(ElementRef).nativeElement;

  readonly amount = input.required<'rupees' | 'paise'>();
  /** The most digits before the point. */
  readonly digits = input<number>();
  /**
   * The control holds a number, null when empty, and NaN for what is none; numbers below 0 are left to other checks.
   * Otherwise it holds the text.
   */
  readonly asNumber = input(false, { transform: booleanAttribute });

  private readonly isWhole = computed(() => this.amount() === 'rupees');
  readonly registerOnValidatorChange = checkAgainOn(computed(() => `${this.amount()} ${this.digits()}`));

  /** The 0 that the field held when the user came, for as long as nothing else is entered. */
  private spared = '';

  private tell: (value: unknown) => void = () => undefined;
  private touch: () => void = () => undefined;

  registerOnChange(tell: (value: unknown) => void): void {
    this.tell = tell;
  }

  registerOnTouched(touch: () => void): void {
    this.touch = touch;
  }

  setDisabledState(isDisabled: boolean): void {
    this.input.disabled = isDisabled;
  }

  writeValue(value: unknown): void {
    this.spared = '';
    this.input.value = Number.isNaN(value) ? '' : String(value ?? '');
  }

  validate({ value, dirty }: AbstractControl): ValidationErrors | null {
    if (value === null || value === undefined || value === '') return null;
    const amount = amountOf(value);
    const isTooLong = Math.trunc(amount).toString().length > (this.digits() ?? Infinity);
    const isForeign = Number.isNaN(amount) || (amount < 0 && !this.asNumber());
    if (isForeign || isTooLong) return { numberOnly: true };
    return this.isWhole() && dirty && !Number.isInteger(amount) ? { paise: true } : null;
  }

  protected override filter(text: string): string {
    return plainAmount(text);
  }

  /** A 0 makes room: an amount typed before it would be ten times as much. */
  protected enter(): void {
    if (this.input.readOnly || amountOf(this.input.value) !== 0) return;
    this.spared = this.input.value;
    this.input.value = '';
  }

  /** Whoever deletes in the emptied field means the 0. The browser finds nothing to delete, and tells nobody. */
  protected erase({ inputType }: InputEvent): void {
    if (!this.spared || !inputType.startsWith('delete')) return;
    this.input.dispatchEvent(new InputEvent('input', { bubbles: true }));
  }

  /** Whoever reads the control while the field has the focus still finds the finished amount. */
  protected change(): void {
    this.spared = '';
    const text = finishedAmount(plainAmount(this.input.value), this.isWhole());
    if (!this.asNumber()) this.tell(text);
    else this.tell(text ? amountOf(text) : null);
  }

  protected leave(): void {
    this.input.value = finishedAmount(this.spared || this.input.value, this.isWhole());
    this.spared = '';
    this.touch();
  }
}
