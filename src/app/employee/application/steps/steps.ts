import { computed, signal } from '@angular/core';

/** How far a stepwise form has come. The last step done leaves all of them behind. */
export class Steps {
  private readonly reached = signal(0);
  private readonly shown = signal<number | undefined>(0);

  /** The step being filled in; the number of steps once all are done. */
  readonly current = this.reached.asReadonly();
  /** The open panel: a tap on its header closes it, and leaves the step where it is. */
  readonly open = computed(() => this.shown());

  go(step: number): void {
    this.reached.set(step);
    this.shown.set(step);
  }

  close(step: number): void {
    if (this.shown() === step) this.shown.set(undefined);
  }
}

/** What an accordion knows of its panels. */
export abstract class Step {}
