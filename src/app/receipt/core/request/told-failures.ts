import { DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { EMPTY, Observable, catchError, firstValueFrom, map, of, throwError } from 'rxjs';
import { TransportFailure } from '../../../core/request/exchange';
import { P2DialogsService } from '../dialogs/p2-dialogs.service';
import { P2ErrorService } from './p2-error.service';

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

/** What the servers have answered, or the text with which they refused. */
export interface Verdict<Value> {
  value?: Value;
  refusal?: string;
}

/** Likewise for requests that fail with a `TransportFailure` when no answer came: a lost one is no refusal. */
export function tellingLosses(): <Value>(request: Observable<Value>) => Promise<Verdict<Value> | undefined> {
  const errors = inject(P2ErrorService);
  const answerTo = tellingFailures();
  return <Value>(request: Observable<Value>) =>
    answerTo(
      request.pipe(
        map((value): Verdict<Value> => ({ value })),
        catchError((failure: TransportFailure | string) =>
          failure instanceof TransportFailure
            ? throwError(() => errors.parseFailure(failure))
            : of<Verdict<Value>>({ refusal: failure }),
        ),
      ),
    );
}
