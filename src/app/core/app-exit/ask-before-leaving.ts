import { inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { fromEvent } from 'rxjs';
import { NativeService } from '../../native/native.service';
import { AppExit } from './app-exit.service';

/**
 * While its host exists, the browser asks before a page goes that holds entries. The app's own exits wait for no answer:
 * a session that ends would stay in sight. A phone has the back key's question.
 */
export function askBeforeLeaving(hasEntries: () => boolean): void {
  const exit = inject(AppExit);
  if (inject(NativeService).isDevice) return;
  fromEvent(window, 'beforeunload')
    .pipe(takeUntilDestroyed())
    .subscribe((event) => {
      if (!exit.isRestarting && hasEntries()) event.preventDefault();
    });
}
