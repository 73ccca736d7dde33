/*
 * Filters what is typed into an input through digitsOf, passing no length and adding no validator.
 */
import { Directive } from '@angular/core';
import { InputFilter, digitsOf } from './input-filter';

@Directive({ selector: 'input[numbersOnly]' })
export class NumbersOnlyDirective extends InputFilter {
  protected override filter(text: string): string {
    return digitsOf(text);
  }
}
