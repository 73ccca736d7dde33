import { Signal, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Observable, finalize, forkJoin, of, timer } from 'rxjs';
import { DialogsService } from '../../core/dialogs/dialogs.service';

const LOADER_TIME = 700;

/**
 * Covers the opening of an information page: for a moment, and for as long as the page's work takes. Leaving the page
 * abandons the work and lowers the loader. Answers whether it is over. For constructors and field initialisers.
 */
export function showOpeningLoader(work: Observable<unknown> = of(true)): Signal<boolean> {
  const dialogs = inject(DialogsService);
  const isOver = signal(false);
  dialogs.showLoader();
  forkJoin([timer(LOADER_TIME), work])
    .pipe(
      finalize(() => dialogs.hideLoader()),
      takeUntilDestroyed(),
    )
    .subscribe(() => isOver.set(true));
  return isOver;
}
