/*
 * Lends a text field the character filter of its base class, with the pattern that the
 * configuration supplies.
 */
import { Directive, booleanAttribute, inject, input } from '@angular/core';
import { NgControl } from '@angular/forms';
import { CharacterFilter } from '../../../core/inputs/character-filter';
import { P2ConfigService } from '../state/p2-config.service';

/** Keeps out the characters that the servers don't want in free texts. */
@Directive({ selector: 'input[sanitized], textarea[sanitized]', exportAs: 'sanitized' })
export class P2SanitizedInputDirective extends CharacterFilter {
  /**
   * The bare attribute counts as true.
   */
  readonly sanitized = input(true, { transform: booleanAttribute });
  /**
   * The element must carry a forms directive, or the injection fails.
   */
  readonly ngControl = inject(NgControl);

  /**
   * Read once, at creation: the configuration must be there before the field is.
   */
  private readonly characters = inject(P2ConfigService).unwantedCharacters();

  /**
   * Undefined lets every character through.
   */
  protected override unwanted(): RegExp | undefined {
    return this.sanitized() ? this.characters : undefined;
  }
}
