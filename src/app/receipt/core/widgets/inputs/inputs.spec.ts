import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { P2AlphabetOnlyDirective } from './p2-alphabet-only.directive';
import { P2CustomValidators } from './p2-custom-validators';
import { P2NumberWithSlashDirective } from './p2-number-with-slash.directive';

@Component({
  template: `
    <input id="name" appAlphabetOnly />
    <input id="date" numbersWithSlash [formControl]="date" />
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
  imports: [P2AlphabetOnlyDirective, P2NumberWithSlashDirective, ReactiveFormsModule],
})
class FieldsComponent {
  readonly date = new FormControl('');
}

function render() {
  const fixture = TestBed.createComponent(FieldsComponent);
  fixture.detectChanges();
  const field = (id: string) => (fixture.nativeElement as HTMLElement).querySelector<HTMLInputElement>(`#${id}`)!;
  return { field, date: fixture.componentInstance.date };
}

it.each([
  ['a', 65, true],
  ['z', 90, true],
  ['backspace', 8, true],
  ['tab', 9, true],
  ['5', 53, false],
  ['5 of the keypad', 101, false],
  ['the blank', 32, false],
  ['-', 189, false],
  ['F11', 122, true],
  ['F12', 123, false],
])('in a name, %s (%i) is taken: %s', (_, keyCode, taken) => {
  const press = new KeyboardEvent('keydown', { keyCode, cancelable: true });
  render().field('name').dispatchEvent(press);
  expect(press.defaultPrevented).toBe(!taken);
});

it('a typed date keeps its slashes only', () => {
  const { field, date } = render();
  for (const [typed, kept] of [
    ['05/03/2024', '05/03/2024'],
    ['05-03-2024', '05032024'],
  ] as const) {
    field('date').value = typed;
    field('date').dispatchEvent(new Event('input', { bubbles: true }));
    expect(date.value).toBe(kept);
  }
});

it.each([
  ['', null],
  [null, null],
  ['abc', { hasNumber: true }],
  ['ab1', null],
])('%j against a pattern of digits: %j', (value, errors) => {
  const check = P2CustomValidators.patternValidator(/[0-9]/g, { hasNumber: true });
  const control = new FormControl(value);
  // Twice: a global pattern remembers where it stopped.
  expect([check(control), check(control)]).toEqual([errors, errors]);
});
