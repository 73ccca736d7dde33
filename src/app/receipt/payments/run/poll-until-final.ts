import { Observable, catchError, first, map, mergeMap, of, tap, timer } from 'rxjs';
import { TransportFailure } from '../../../core/request/exchange';

interface Answered<Answer> {
  end: 'answered';
  answer: Answer;
}
type Reply<Answer> = Answered<Answer> | 'pending' | 'lost' | 'refused';
export type PollEnd<Answer> = Answered<Answer> | { end: 'refused' } | { end: 'too late' };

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
 * lost question is none: money may be moving all the same. Nor is one refusal, which may come from a server that is busy:
 * it counts once a question that was asked after it is refused, too.
 */
export function pollUntilFinal<Answer>({ ask, every, limit }: Polling<Answer>): Observable<PollEnd<Answer>> {
  const began = Date.now();
  let latest = 0;
  /** The latest question when the servers refused. */
  let doubted = Infinity;
  const endOf = (reply: Reply<Answer>, turn: number): PollEnd<Answer> | undefined => {
    if (typeof reply !== 'string') return reply;
    if (reply === 'refused' && turn > doubted) return { end: 'refused' };
    if (reply === 'refused') doubted = Math.min(doubted, latest);
    if (reply === 'pending') doubted = Infinity;
    return Date.now() - began > limit ? { end: 'too late' } : undefined;
  };
  return timer(0, every).pipe(
    tap((turn) => (latest = turn)),
    mergeMap((turn) => askOnce(ask).pipe(map((reply) => endOf(reply, turn)))),
    first((end) => end !== undefined),
  );
}

/** What is known now. */
export function askOnce<Answer>(ask: Polling<Answer>['ask']): Observable<Reply<Answer>> {
  return ask().pipe(
    map((answer): Reply<Answer> => (answer === 'P' ? 'pending' : { end: 'answered', answer })),
    catchError((failure) => of<Reply<Answer>>(failure instanceof TransportFailure ? 'lost' : 'refused')),
  );
}
