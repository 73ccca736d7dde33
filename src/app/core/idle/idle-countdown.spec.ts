/*
 * Runs the countdown on fake timers, with a limit of 900 s, to check when it acts, what restarts
 * it and what ends it. Moving the timers forward produces ticks, while setting only the clock
 * imitates a sleeping phone.
 */
import { TestBed } from '@angular/core/testing';
import { IdleCountdown } from './idle-countdown';

const SECOND = 1000;

describe('IdleCountdown', () => {
  let countdown: IdleCountdown;
  let atZero: ReturnType<typeof vi.fn<() => void>>;

  beforeEach(() => {
    vi.useFakeTimers();
    atZero = vi.fn<() => void>();
    countdown = TestBed.runInInjectionContext(() => new IdleCountdown(900, atZero));
  });

  afterEach(() => vi.useRealTimers());

  it.each<[string, () => EventTarget]>([
    ['keyup', () => document],
    ['click', () => document],
    ['touchend', () => document],
    ['scroll', () => document.body.appendChild(document.createElement('main'))],
  ])('acts once, 901 s after the last %s', (name, target) => {
    countdown.restart();
    vi.advanceTimersByTime(899 * SECOND);
    target().dispatchEvent(new Event(name));
    // The tick at 900 s is not yet past the limit of 900.5 s; the one at 901 s is.
    vi.advanceTimersByTime(901 * SECOND - 1);
    expect(atZero).not.toHaveBeenCalled();
    vi.advanceTimersByTime(1);
    vi.advanceTimersByTime(2000 * SECOND);
    expect(atZero).toHaveBeenCalledTimes(1);

    document.dispatchEvent(new Event('click'));
    vi.advanceTimersByTime(901 * SECOND);
    expect(atZero).toHaveBeenCalledTimes(2);
  });

  it.each(['visibilitychange', 'click'])('counts the time that a phone slept, when it wakes with a %s', (name) => {
    countdown.restart();
    // The clock jumps but no tick runs, so the event itself must notice that 902 s have passed.
    vi.setSystemTime(Date.now() + 902 * SECOND);
    document.dispatchEvent(new Event(name));
    expect(atZero).toHaveBeenCalledTimes(1);
  });

  it('waits for the first touch unless it is started, and ends with its owner', () => {
    vi.advanceTimersByTime(1000 * SECOND);
    document.dispatchEvent(new Event('click'));
    // Destroying the injector drops the listeners and stops the countdown that the first click
    // began.
    TestBed.resetTestingModule();
    document.dispatchEvent(new Event('click'));
    vi.advanceTimersByTime(1000 * SECOND);
    expect(atZero).not.toHaveBeenCalled();
  });
});
