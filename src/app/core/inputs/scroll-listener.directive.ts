import { Directive, output } from '@angular/core';

export interface ScrollReport {
  /** Pixels from the top. */
  position: number;
  /** The same as a percentage of the way to the end. */
  topDistance: number;
  direction: 'up' | 'down';
}

/** Reports the scrolls of a list that loads more near its ends. */
@Directive({ selector: '[scrollListener]', host: { '(scroll)': 'report($event)' } })
export class ScrollListener {
  readonly scrolled = output<ScrollReport>();

  private previous = 0;

  protected report({ target }: Event): void {
    const { scrollTop, scrollHeight, clientHeight } = target as HTMLElement;
    // A list that has just shrunk to its frame still reports a scroll.
    const topDistance = scrollHeight > clientHeight ? (scrollTop / (scrollHeight - clientHeight)) * 100 : 0;
    const direction = topDistance > this.previous ? 'down' : 'up';
    this.previous = topDistance;
    this.scrolled.emit({ position: scrollTop, topDistance, direction });
  }
}
