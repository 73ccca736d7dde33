import { signal } from '@angular/core';

/** The work behind buttons that must not be pressed twice: another try while one is at work does nothing. */
export class OneAtATime {
  private readonly busy = signal(false);
  readonly isBusy = this.busy.asReadonly();

  async run(work: () => Promise<unknown>): Promise<void> {
    if (this.busy()) return;
    this.busy.set(true);
    try {
      await work();
    } finally {
      this.busy.set(false);
    }
  }
}
