import { Directive, booleanAttribute, inject, input } from '@angular/core';
import { InputFilter } from '../../../core/inputs/input-filter';
import { P2ConfigService } from '../state/p2-config.service';

/** Removes the characters that the servers don't want in free texts. */
@Directive({ selector: 'input[sanitized], textarea[sanitized]' })
export class P2SanitizedInputDirective extends InputFilter {
  readonly sanitized = input(true, { transform: booleanAttribute });

  private readonly unwanted = inject(P2ConfigService).unwantedCharacters();

  protected override filter(text: string): string {
    return this.sanitized() ? text.replace(this.unwanted, '') : text;
  }
}
