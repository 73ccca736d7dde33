import {
  DestroyRef,
  Directive,
  ElementRef,
  computed,
  effect,
  inject,
  input,
  linkedSignal,
  signal,
  untracked,
} from '@angular/core';
import { Subscription, finalize } from 'rxjs';
import { inSteps } from './in-steps';

const PAGE = 30;
const PART = 10;
/** Drawn at a time: a row of a table can hold many buttons. */
const STEP = 1;
/** Of a row; hardly any is lower. */
const HEIGHT = 40;
/** How far below the screen the next rows are drawn. */
const AHEAD = '800px';

/**
 * Stands at the end of a long list and lets it grow as the reader comes near: `parts()` are the rows to draw, one more
 * whenever a frame has time left. A component for each part leaves those above alone when the last one grows.
 */
@Directive({ selector: '[growingList]', exportAs: 'growingList', host: { '[style.height.px]': 'room()' } })
export class GrowingListDirective<Row> {
  readonly growingList = input.required<readonly Row[]>();

  private readonly rows = signal<readonly Row[]>([]);
  readonly parts = linkedSignal<readonly Row[], readonly (readonly Row[])[]>({
    source: this.rows,
    computation: (rows, before) =>
      Array.from({ length: Math.ceil(rows.length / PART) }, (_, index) => {
        const part = rows.slice(index * PART, (index + 1) * PART);
        const same = before?.value[index];
        return same?.length === part.length && same[0] === part[0] ? same : part;
      }),
  }).asReadonly();

  /** For the first rows, so that the list can be scrolled to before they are there. */
  protected readonly room = computed(() => {
    const missing = Math.min(PAGE, this.growingList().length) - this.rows().length;
    return Math.max(0, missing) * HEIGHT;
  });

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
    this.rows.set([]);
    this.grow();
  }

  private grow(): void {
    const all = this.growingList();
    const now = this.rows();
    if (this.growth || now.length >= all.length) return;
    this.growth = inSteps(now, all.slice(0, now.length + PAGE), STEP).subscribe({
      next: (rows) => this.rows.set(rows),
      complete: () => {
        this.growth = undefined;
        // The end may not have left the screen, and then nobody tells that it is near.
        if (this.isNear) this.grow();
      },
    });
  }
}
