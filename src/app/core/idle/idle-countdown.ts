import { DOCUMENT, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { fromEvent, merge } from 'rxjs';

const TICK = 1000;

/**
 * Acts once when nobody has touched the app for longer than the given seconds; the next touch starts a new countdown.
 * It begins with the first touch, or at once with `restart()`. To be created where `inject` works; ends with its owner.
 */
export class IdleCountdown {
  private readonly document = inject(DOCUMENT);
  private startedAt = 0;
  private ticking?: ReturnType<typeof setInterval>;

  constructor(
    private readonly seconds: number,
    private readonly atZero: () => void,
  ) {
    // Scrolling doesn't bubble: the window hears the parts of a page only while the event travels down.
    const touches = [
      ...['keyup', 'click', 'touchend'].map((name) => fromEvent(this.document, name)),
      fromEvent(this.document.defaultView!, 'scroll', { capture: true, passive: true }),
    ];
    merge(...touches)
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.touched());
    fromEvent(this.document, 'visibilitychange')
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.check());
    inject(DestroyRef).onDestroy(() => this.stop());
  }

  restart(): void {
    this.stop();
    this.startedAt = Date.now();
    this.ticking = setInterval(() => this.check(), TICK);
  }

  /** A phone that slept may report the touch that woke it before any tick. */
  private touched(): void {
    if (!this.check()) this.restart();
  }

  /** By the clock, since a hidden or sleeping page gets no ticks. The half tick is for timers that fire early. */
  private check(): boolean {
    const isOver = this.ticking !== undefined && Date.now() - this.startedAt > this.seconds * 1000 + TICK / 2;
    if (isOver) {
      this.stop();
      this.atZero();
    }
    return isOver;
  }

  private stop(): void {
    clearInterval(this.ticking);
    this.ticking = undefined;
  }
}
