import { ChangeDetectorRef, Signal, inject } from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { skip } from 'rxjs';

/** A directive's `registerOnValidatorChange`: its control is checked again whenever a setting of the check changes. */
export function checkAgainOn(setting: Signal<unknown>): (check: () => void) => void {
  const view = inject(ChangeDetectorRef);
  let check: (() => void) | undefined;
  toObservable(setting)
    .pipe(skip(1), takeUntilDestroyed())
    .subscribe(() => {
      check?.();
      view.markForCheck();
    });
  return (registered) => (check = registered);
}
