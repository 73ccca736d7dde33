/*
 * Drives the countdown with faked time, so that seconds pass at once and the clock can also jump
 * without a tick.
 */
import { TestBed } from '@angular/core/testing';
import { Countdown } from './countdown.service';

describe('Countdown', () => {
  let countdown: Countdown;

  beforeEach(() => {
    vi.useFakeTimers();
    countdown = TestBed.configureTestingModule({ providers: [Countdown] }).inject(Countdown);
  });
  afterEach(() => vi.useRealTimers());

  it('counts seconds to 0 and stays there until it is started again', () => {
    countdown.start(3);
    const seen = [1, 2, 3, 4].map(() => {
      vi.advanceTimersByTime(1000);
      return countdown.timeLeft();
    });
    expect(seen).toEqual([2, 1, 0, 0]);

    countdown.start(3);
    countdown.start(3);
    vi.advanceTimersByTime(1000);
    // Two starts in a row still lose one second per second: 2 is left, not 1.
    expect(countdown.timeLeft()).toBe(2);
  });

  it('is right at the first tick after the phone has slept', () => {
    countdown.start(120);
    // Moves the clock but fires no timer: 120 - 89 - 1 leaves 30 at the next tick.
    vi.setSystemTime(Date.now() + 89_000);
    vi.advanceTimersByTime(1000);
    expect(countdown.timeLeft()).toBe(30);
  });
});
