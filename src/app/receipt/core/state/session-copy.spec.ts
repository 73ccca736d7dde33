/*
 * Plays a payer's trip to the bank: back within the hour, back too late, and back with another
 * payment's id.
 */
import { restoreSession, saveSession } from './session-copy';

it.each([
  ['7', 59, 'digest'],
  ['7', 61, null],
  ['8', 1, null],
])('the return of payment %s after %i minutes takes up the session: %s', (paymentId, minutes, restored) => {
  // Fake timers move `Date.now()` too, on which the hour's limit rests.
  vi.useFakeTimers();
  sessionStorage.setItem('o_data_7', 'digest');
  saveSession('7');
  sessionStorage.clear();
  vi.advanceTimersByTime(minutes * 60_000);
  restoreSession(paymentId);
  expect([sessionStorage.getItem('o_data_7'), localStorage.length]).toEqual([restored, 0]);
  sessionStorage.clear();
  vi.useRealTimers();
});
