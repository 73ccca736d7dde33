import { ChangeDetectorRef, Signal, inject } from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { AbstractControl } from '@angular/forms';
import { switchMap } from 'rxjs';

/** Renders a field anew with its form: a submit, or a value set in code, is no event of the field's own view. */
export function followControl(control: Signal<AbstractControl>): void {
  const view = inject(ChangeDetectorRef);
  toObservable(control)
    .pipe(
      switchMap(({ root }) => root.events),
      takeUntilDestroyed(),
    )
    .subscribe(() => view.markForCheck());
}
