/*
 * Tests the letter filter with key events on a real input, and the pattern validator by calling it
 * directly.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormControl } from '@angular/forms';
import { P2AlphabetOnlyDirective } from './p2-alphabet-only.directive';
import { P2CustomValidators } from './p2-custom-validators';

@Component({
  template: `<input appAlphabetOnly />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
  imports: [P2AlphabetOnlyDirective],
})
class NameComponent {}

// Several rows sit at the edges of the blocked ranges: 122 passes and 123 doesn't, while 46 falls
// in the gap between 32 and 48.
it.each([
  ['a', 65, true],
  ['z', 90, true],
  ['backspace', 8, true],
  ['tab', 9, true],
  ['the arrow to the left', 37, true],
  ['Delete', 46, true],
  ['5', 53, false],
  ['5 of the keypad', 101, false],
  ['the blank', 32, false],
  ['-', 189, false],
  ['F11', 122, true],
  ['F12', 123, false],
])('in a name, %s (%i) is taken: %s', (_, keyCode, taken) => {
  // Without `cancelable`, `defaultPrevented` would stay false for blocked keys, too.
  const press = new KeyboardEvent('keydown', { keyCode, cancelable: true });
  const fixture = TestBed.createComponent(NameComponent);
  (fixture.nativeElement as HTMLElement).querySelector('input')!.dispatchEvent(press);
  expect(press.defaultPrevented).toBe(!taken);
});

it.each([
  ['', null],
  [null, null],
  ['abc', { hasNumber: true }],
  ['ab1', null],
])('%j against a pattern of digits: %j', (value, errors) => {
  // With `test`, 'ab1' would match first and fail on the second call, which would start at index
  // 3.
  const check = P2CustomValidators.patternValidator(/[0-9]/g, { hasNumber: true });
  const control = new FormControl(value);
  // Twice: a global pattern remembers where it stopped.
  expect([check(control), check(control)]).toEqual([errors, errors]);
});
