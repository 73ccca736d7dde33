import { MonoTypeOperatorFunction, catchError, throwError } from 'rxjs';
import { SOMETHING_WENT_WRONG } from './server-text';

/**
 * Stands at the end of every request method. Its callers show what it fails with, so an answer that could not be read
 * after all must not reach them as a program's own error.
 */
export function readableFailure<Value>(): MonoTypeOperatorFunction<Value> {
  return catchError((failure: unknown) => {
    if (!(failure instanceof Error)) return throwError(() => failure);
    console.error(failure);
    return throwError(() => SOMETHING_WENT_WRONG);
  });
}
