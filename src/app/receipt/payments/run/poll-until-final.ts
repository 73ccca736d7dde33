import { Observable, catchError, first, map, mergeMap, of, timer } from 'rxjs';
import { TransportFailure } from '../../../core/request/exchange';

export type PollEnd<Answer> = { end: 'answered'; answer: Answer } | { end: 'refused' } | { end: 'too late' };

export interface Polling<Answer> {
  /** Fails with the `TransportFailure` itself where no answer came. */
  ask: () => Observable<Answer | 'P'>;
  /** Milliseconds between two questions. */
  every: number;
  /** Milliseconds after which waiting ends. */
  limit: number;
}

/**
 * Asks at once and then in regular turns, whether or not earlier questions are answered. The first final answer counts. A
 * lost question is none: money may be moving all the same.
 */
export function pollUntilFinal<Answer>({ ask, every, limit }: Polling<Answer>): Observable<PollEnd<Answer>> {
  const began = Date.now();
  const pending = (): PollEnd<Answer> | undefined => (Date.now() - began > limit ? { end: 'too late' } : undefined);
  return timer(0, every).pipe(
    mergeMap(() =>
      ask().pipe(
        map((answer) => (answer === 'P' ? pending() : { end: 'answered' as const, answer })),
        catchError((failure) => of(failure instanceof TransportFailure ? pending() : { end: 'refused' as const })),
      ),
    ),
    first((end) => end !== undefined),
  );
}
