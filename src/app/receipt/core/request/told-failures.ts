import { DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { EMPTY, Observable, catchError, firstValueFrom } from 'rxjs';
import { P2DialogsService } from '../dialogs/p2-dialogs.service';

/**
 * For screens that go on with what the servers say: yields a function that waits for an answer. There is none when it
 * was lost on the way, which the user has been told by then, nor when he has left the screen.
 */
export function tellingFailures(): <Value>(request: Observable<Value>) => Promise<Value | undefined> {
  const dialogs = inject(P2DialogsService);
  const destroyRef = inject(DestroyRef);
  return (request) =>
    firstValueFrom(
      request.pipe(
        catchError((failure: string) => {
          dialogs.showToast(failure);
          return EMPTY;
        }),
        takeUntilDestroyed(destroyRef),
      ),
      { defaultValue: undefined },
    );
}
