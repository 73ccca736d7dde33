import { Signal, computed, effect, untracked } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { AbstractControl } from '@angular/forms';
import { switchMap } from 'rxjs';

/** What is read from a control, as a signal: forms change without telling the views that show them. */
export function controlState<T>(control: () => AbstractControl, read: () => T): Signal<T> {
  const events = toSignal(toObservable(computed(control)).pipe(switchMap(({ events }) => events)));
  return computed(() => {
    events();
    return read();
  });
}

/** Keeps a control enabled exactly while the condition holds. A disabled one is not checked. */
export function enabledWhile(control: AbstractControl, condition: () => boolean): void {
  effect(() => {
    const enabled = condition();
    untracked(() => {
      if (enabled === control.enabled) return;
      if (enabled) control.enable();
      else control.disable();
    });
  });
}

/** A required field was left empty, and the user has been there or wants to go on. */
export function isLeftEmpty(control: () => AbstractControl): Signal<boolean> {
  return controlState(control, () => control().touched && control().hasError('required'));
}
