/*
 * Renders a form whose three fields can each be wrong, and checks that the function from
 * firstInvalid focuses the first wrong one in document order and scrolls once.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormControl, ReactiveFormsModule, Validators } from '@angular/forms';
import { firstInvalid } from './first-invalid';

@Component({
  imports: [ReactiveFormsModule],
  template: `
    <input id="name" [formControl]="name" />
    <div [attr.data-invalid]="hasFile ? null : ''"><button id="file">Choose File</button></div>
    <textarea id="reason" [formControl]="reason"></textarea>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
class FormComponent {
  readonly name = new FormControl('', Validators.required);
  readonly reason = new FormControl('', Validators.required);
  hasFile = false;
  /**
   * Called in an initializer because it injects the host element.
   */
  readonly show = firstInvalid();
}

// The reason stays empty throughout, so each row moves the first wrong field one further down. For
// "file" the marked div can't take the focus itself; its button does.
it.each([
  ['name', '', false],
  ['file', 'Anita', false],
  ['reason', 'Anita', true],
])('leads to "%s" first', async (id, name, hasFile) => {
  const scrolled = vi.fn();
  Element.prototype.scrollIntoView = scrolled;
  const fixture = TestBed.createComponent(FormComponent);
  const form = fixture.componentInstance;
  form.name.setValue(name);
  form.hasFile = hasFile;
  document.body.append(fixture.nativeElement as HTMLElement);
  await fixture.whenStable();

  form.show();
  // The focus moves only after the next render, which this awaits.
  await fixture.whenStable();
  expect(document.activeElement!.id).toBe(id);
  expect(scrolled).toHaveBeenCalledOnce();
});
