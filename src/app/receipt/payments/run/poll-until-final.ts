import { Observable, catchError, first, map, mergeMap, of, timer } from 'rxjs';

interface Answered<Answer> {
  end: 'answered';
  answer: Answer;
}
type Reply<Answer> = Answered<Answer> | 'pending' | 'unknown';
export type PollEnd<Answer> = Answered<Answer> | { end: 'too late' };

export interface Polling<Answer> {
  ask: () => Observable<Answer | 'P'>;
  /** Milliseconds between two questions. */
  every: number;
  /** Milliseconds after which waiting ends. */
  limit: number;
}

/**
 * Asks at once and then in regular turns, whether or not earlier questions are answered. The first final answer counts. A
 * question that is lost or refused says nothing of the payment: money may be moving all the same.
 */
export function pollUntilFinal<Answer>({ ask, every, limit }: Polling<Answer>): Observable<PollEnd<Answer>> {
  const began = Date.now();
  const pending = (): PollEnd<Answer> | undefined => (Date.now() - began > limit ? { end: 'too late' } : undefined);
  return timer(0, every).pipe(
    mergeMap(() => askOnce(ask)),
    map((reply) => (typeof reply === 'string' ? pending() : reply)),
    first((end) => end !== undefined),
  );
}

/** What is known now. */
export function askOnce<Answer>(ask: Polling<Answer>['ask']): Observable<Reply<Answer>> {
  return ask().pipe(
    map((answer): Reply<Answer> => (answer === 'P' ? 'pending' : { end: 'answered', answer })),
    catchError(() => of('unknown' as const)),
  );
}
