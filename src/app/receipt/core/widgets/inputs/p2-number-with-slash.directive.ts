import { Directive } from '@angular/core';
import { InputFilter } from '../../../../core/inputs/input-filter';

const LENGTH = 'dd/mm/yyyy'.length;

/** For dates that are typed. */
@Directive({ selector: 'input[numbersWithSlash]' })
export class P2NumberWithSlashDirective extends InputFilter {
  protected override filter(text: string): string {
    return text.replace(/[^0-9/]/g, '').slice(0, LENGTH);
  }
}
