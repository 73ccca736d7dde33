import { Directive } from '@angular/core';
import { latinDigits } from '../../../../core/inputs/digits';
import { InputFilter } from '../../../../core/inputs/input-filter';

const LENGTH = 'dd/mm/yyyy'.length;

/** For dates that are typed, with whatever people put between their numbers. */
@Directive({ selector: 'input[numbersWithSlash]' })
export class P2NumberWithSlashDirective extends InputFilter {
  protected override filter(text: string): string {
    return latinDigits(text)
      .replace(/[^0-9/.\s-]/g, '')
      .trimStart()
      .replace(/\s*[/.-]\s*/g, '/')
      .replace(/([0-9])\s+(?=[0-9])/g, '$1/')
      .slice(0, LENGTH);
  }
}
