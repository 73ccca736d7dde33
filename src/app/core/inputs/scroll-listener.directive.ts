import { Directive, ElementRef, inject, output } from '@angular/core';

export interface ScrollReport {
  /** Pixels from the top. */
  position: number;
  /** The same as a percentage of the way to the end. */
  topDistance: number;
  direction: 'up' | 'down';
}

/**
 * Reports the scrolls of a list that loads more near its ends. It listens by itself: a listener of the framework would
 * have the screen checked at every frame of a scroll.
 */
@Directive({ selector: '[scrollListener]' })
export class ScrollListener {
  readonly scrolled = output<ScrollReport>();

  private readonly list = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private previous = 0;

  constructor() {
    this.list.addEventListener('scroll', () => this.report(), { passive: true });
  }

  private report(): void {
    const { scrollTop, scrollHeight, clientHeight } = this.list;
    // A list that has just shrunk to its frame still reports a scroll.
    const topDistance = scrollHeight > clientHeight ? (scrollTop / (scrollHeight - clientHeight)) * 100 : 0;
    const direction = topDistance > this.previous ? 'down' : 'up';
    this.previous = topDistance;
    this.scrolled.emit({ position: scrollTop, topDistance, direction });
  }
}
