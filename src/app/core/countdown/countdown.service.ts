import { Injectable, OnDestroy, signal } from '@angular/core';

const SECOND = 1000;

/**
 * Counts whole seconds down to 0, for the screen that provides it. Each tick reads the clock: timers sleep while the
 * user is away in the messages app, and the time left must be right on return.
 */
@Injectable()
export class Countdown implements OnDestroy {
  private readonly left = signal(0);
  private ticker?: ReturnType<typeof setInterval>;

  readonly timeLeft = this.left.asReadonly();

  start(seconds: number): void {
    this.stop();
    const end = Date.now() + seconds * SECOND;
    this.left.set(seconds);
    this.ticker = setInterval(() => {
      this.left.set(Math.max(0, Math.round((end - Date.now()) / SECOND)));
      if (this.left() === 0) this.stop();
    }, SECOND);
  }

  stop(): void {
    clearInterval(this.ticker);
  }

  ngOnDestroy(): void {
    this.stop();
  }
}
