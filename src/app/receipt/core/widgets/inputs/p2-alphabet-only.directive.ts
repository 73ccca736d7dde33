import { Directive, booleanAttribute, input } from '@angular/core';

/** Key codes that type no Latin letter. Between the blank and the digits lie those that move the caret or delete. */
const BLOCKED = [
  [32, 32],
  [48, 64],
  [96, 105],
  [123, Infinity],
] as const;

/** For names: a letter key of any keyboard works, whatever its letter is. */
@Directive({ selector: '[appAlphabetOnly]', host: { '(keydown)': 'check($event)' } })
export class P2AlphabetOnlyDirective {
  readonly appAlphabetOnly = input(true, { transform: booleanAttribute });

  protected check(event: KeyboardEvent): void {
    if (!this.appAlphabetOnly()) return;
    // What a key types depends on the keyboard in use, its code doesn't.
    const { keyCode } = event;
    if (BLOCKED.some(([first, last]) => first <= keyCode && keyCode <= last)) event.preventDefault();
  }
}
