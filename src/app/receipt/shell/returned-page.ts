import { inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { fromEvent } from 'rxjs';
import { AppExit } from '../../core/app-exit/app-exit.service';
import { p2Session } from '../core/state/storage-keys';

/**
 * Browsers may show a page that was left again as it was, with all that it holds. If its session has ended meanwhile, it
 * starts anew, before the next person reads it. Who comes back in the same session, say from a bank, goes on.
 */
export function renewReturnedPage(): void {
  const exit = inject(AppExit);
  let shown: string | undefined;
  fromEvent(window, 'pagehide')
    .pipe(takeUntilDestroyed())
    .subscribe(() => (shown = p2Session.get('o_data_7')));
  fromEvent<PageTransitionEvent>(window, 'pageshow')
    .pipe(takeUntilDestroyed())
    .subscribe(({ persisted }) => {
      if (!persisted || p2Session.get('o_data_7') === shown) return;
      document.documentElement.hidden = true;
      // Nobody is asked about entries of a session that is over.
      exit.isRestarting = true;
      exit.reload();
    });
}
