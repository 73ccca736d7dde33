import { EMPTY, Observable, Subject, Subscriber, concatMap, tap } from 'rxjs';

/** Milliseconds: a phone that is always busy still gets on. */
const LONGEST_WAIT = 100;

const waiting = new Subject<Subscriber<void>>();
waiting
  .pipe(
    concatMap((next) => {
      if (next.closed) return EMPTY;
      return spareTime.pipe(
        tap(() => {
          next.next();
          next.complete();
        }),
      );
    }),
  )
  .subscribe();

/**
 * When a frame has time left: the moment for one piece of work that would hold up a slow phone if it were done together.
 * Whoever else waits for one gets a later frame. What is made here is laid out by the next frame, not by the same.
 */
export const spareMoment = new Observable<void>((subscriber) => waiting.next(subscriber));

const spareTime = new Observable<void>((subscriber) => {
  const done = () => {
    subscriber.next();
    subscriber.complete();
  };
  requestAnimationFrame(() => {
    // Not every browser tells when it is idle; a task of its own is at least behind the frame.
    if (typeof requestIdleCallback === 'function') requestIdleCallback(done, { timeout: LONGEST_WAIT });
    else setTimeout(done);
  });
});
