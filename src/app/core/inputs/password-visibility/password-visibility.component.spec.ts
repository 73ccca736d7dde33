/*
 * Sends each case's pointer events in order to the button of a new component, then compares the
 * final state of hide.
 */
import { TestBed } from '@angular/core/testing';
import { PasswordVisibilityComponent } from './password-visibility.component';

it.each([
  ['a tap', 'touch', ['pointerenter', 'pointerleave', 'click'], false],
  ['a second tap', 'touch', ['click', 'pointerenter', 'pointerleave', 'click'], true],
  ['a mouse over it', 'mouse', ['pointerenter'], false],
  ['a mouse that left', 'mouse', ['pointerenter', 'pointerleave'], true],
])('%s shows or hides the password', (_, pointerType, events, hidden) => {
  const fixture = TestBed.createComponent(PasswordVisibilityComponent);
  fixture.detectChanges();
  const button = (fixture.nativeElement as HTMLElement).querySelector('button')!;
  // hide begins as true and touch enters and leaves change nothing, so two clicks bring it back to
  // true.
  for (const event of events) button.dispatchEvent(new PointerEvent(event, { pointerType }));
  expect(fixture.componentInstance.hide()).toBe(hidden);
});
