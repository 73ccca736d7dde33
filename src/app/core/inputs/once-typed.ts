import { Observable, of, timer } from 'rxjs';

const PAUSE = 800;

/**
 * For whoever asks the servers about a mobile number while it is typed. Ten digits that begin with 91 may be a number, or
 * a country code and the number's beginning: only a pause tells.
 */
export function onceTyped(mobileNo: string): Observable<unknown> {
  return /^91[6-9]/.test(mobileNo) ? timer(PAUSE) : of(mobileNo);
}
