import { ElementRef, Injector, afterNextRender, inject } from '@angular/core';

/** Form controls say by themselves that they are invalid; anything else that is wrong says it by the attribute. */
const INVALID = ':is(input, textarea, mat-select, mat-radio-group, mat-checkbox).ng-invalid, [data-invalid]';
const FOCUSABLE = 'input:not([hidden]), textarea, select, button, [tabindex]';

/**
 * For a form that can't be sent yet: yields a function that brings its first invalid field into view and gives it the
 * focus, once the messages show. Needs the injection context of the component that holds the fields.
 */
export function firstInvalid(): () => void {
  const form = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  const injector = inject(Injector);
  return () => afterNextRender({ read: () => focusFirstInvalid(form) }, { injector });
}

function focusFirstInvalid(form: HTMLElement): void {
  const field = form.querySelector<HTMLElement>(INVALID);
  const target = field?.matches(FOCUSABLE) ? field : field?.querySelector<HTMLElement>(FOCUSABLE);
  if (!field || !target) return;
  (field.closest('mat-form-field') ?? field).scrollIntoView({ block: 'center' });
  // A field with a list would open it, over the fields and messages below.
  const keepClosed = (event: Event) => event.stopImmediatePropagation();
  target.addEventListener('focusin', keepClosed, { capture: true, once: true });
  target.focus({ preventScroll: true });
  target.removeEventListener('focusin', keepClosed, { capture: true });
}
