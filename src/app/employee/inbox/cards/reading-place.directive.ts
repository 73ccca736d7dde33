import { Directive, ElementRef, afterRenderEffect, effect, inject, input } from '@angular/core';
import { rowHeight } from './row-height';

/**
 * Keeps what is read where it is while pages come and go above it. Not every phone's web view does so by itself, and
 * those that do would move the list a second time: their own way is switched off.
 */
@Directive({ selector: '[appReadingPlace]', host: { '[style.overflow-anchor]': '"none"' } })
export class ReadingPlaceDirective {
  readonly rows = input.required<readonly unknown[]>({ alias: 'appReadingPlace' });

  constructor() {
    const list = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    let shown: readonly unknown[] = [];
    let position = 0;
    // Read before the rows are drawn anew: a list that gets shorter cuts its position.
    effect(() => {
      this.rows();
      position = list.scrollTop;
    });
    afterRenderEffect(() => {
      const rows = this.rows();
      const moved = rowsAdded(shown, rows);
      shown = rows;
      if (moved !== 0) list.scrollTop = moved === undefined ? 0 : position + moved * rowHeight();
    });
  }
}

/** How many rows stand newly in front; negative for rows gone from there. None when it is another list. */
function rowsAdded(before: readonly unknown[], after: readonly unknown[]): number | undefined {
  const added = after.indexOf(before[0]);
  const gone = before.indexOf(after[0]);
  return added >= 0 ? added : gone >= 0 ? -gone : undefined;
}
