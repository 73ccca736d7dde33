import { Directive, booleanAttribute, inject, input } from '@angular/core';
import { InputFilter } from '../../../core/inputs/input-filter';
import { textFromBase64 } from '../../../core/request/base64';
import { P2ConfigService } from '../state/p2-config.service';

const UNWANTED = /[^A-Za-z0-9 (),&.@/_':-]/g;

/** Removes the characters that the servers don't want in free texts. */
@Directive({ selector: 'input[sanitized], textarea[sanitized]' })
export class P2SanitizedInputDirective extends InputFilter {
  readonly sanitized = input(true, { transform: booleanAttribute });

  private readonly unwanted = patternFrom(inject(P2ConfigService).serverSettings().sanitizationregex) ?? UNWANTED;

  protected override filter(text: string): string {
    return this.sanitized() ? text.replace(this.unwanted, '') : text;
  }
}

function patternFrom(base64: string | undefined): RegExp | undefined {
  if (!base64) return undefined;
  try {
    return new RegExp(textFromBase64(base64), 'g');
  } catch {
    return undefined;
  }
}
