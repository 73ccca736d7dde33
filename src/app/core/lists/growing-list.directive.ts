import { DestroyRef, Directive, ElementRef, effect, inject, input, signal, untracked } from '@angular/core';
import { Subscription, finalize } from 'rxjs';
import { inSteps } from './in-steps';

const PAGE = 30;
/** About a screenful comes at once, so that the list can be scrolled to. */
const FIRST = 10;
/** How far below the screen the next rows are drawn. */
const AHEAD = '800px';

/**
 * Stands at the end of a long list and lets it grow as the reader comes near: `shown()` are the rows to draw, a few more
 * in each frame.
 */
@Directive({ selector: '[growingList]', exportAs: 'growingList' })
export class GrowingListDirective<Row> {
  readonly growingList = input.required<readonly Row[]>();

  private readonly rows = signal<readonly Row[]>([]);
  readonly shown = this.rows.asReadonly();

  private isNear = true;
  private growth?: Subscription;

  constructor() {
    const observer = new IntersectionObserver(
      ([entry]) => {
        this.isNear = entry?.isIntersecting ?? false;
        if (this.isNear) this.grow();
      },
      { rootMargin: AHEAD },
    );
    observer.observe(inject<ElementRef<HTMLElement>>(ElementRef).nativeElement);
    inject(DestroyRef).onDestroy(() => {
      observer.disconnect();
      this.growth?.unsubscribe();
    });
    effect(() => {
      this.growingList();
      untracked(() => this.restart());
    });
  }

  /** Settles once all rows are there, for whoever needs the whole list. */
  complete(): Promise<void> {
    this.growth?.unsubscribe();
    return new Promise((resolve) => {
      this.growth = inSteps(this.rows(), this.growingList())
        .pipe(finalize(resolve))
        .subscribe((rows) => this.rows.set(rows));
    });
  }

  private restart(): void {
    this.growth?.unsubscribe();
    this.growth = undefined;
    this.rows.set(this.growingList().slice(0, FIRST));
    this.grow();
  }

  private grow(): void {
    const all = this.growingList();
    const now = this.rows();
    if (this.growth || now.length >= all.length) return;
    this.growth = inSteps(now, all.slice(0, now.length + PAGE)).subscribe({
      next: (rows) => this.rows.set(rows),
      complete: () => {
        this.growth = undefined;
        // The end may not have left the screen, and then nobody tells that it is near.
        if (this.isNear) this.grow();
      },
    });
  }
}
