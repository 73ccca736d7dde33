/*
 * Turns the same figures as `FiguresComponent` into sentences and passes them through a carousel.
 * The slides follow from `statsObj` alone; `isLoading` only decides whether an empty paragraph,
 * with the minimum height of a slide, holds the place until then.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { CarouselComponent } from '../../../core/carousel/carousel.component';
import { P2LatestStats } from '../../core/state/latest-stats';

/** The figures in the phone app, one at a time. Keeps its place while it waits. */
@Component({
  selector: 'p2-mob-stats-swiper',
  imports: [CarouselComponent],
  template: `
    @if (statsObj()) {
      <app-carousel class="card" [count]="slides().length" [timePerSlide]="5000" [hasDots]="false">
        @for (slide of slides(); track $index) {
          <p>{{ slide }}</p>
        }
      </app-carousel>
    } @else if (isLoading()) {
      <p></p>
    }
  `,
  styles: `
    :host {
      display: block;
    }

    p {
      flex: 0 0 100%;
      min-height: 48px;
      margin: 0;
      padding: 12px;
      color: var(--mat-sys-primary);
      font: var(--mat-sys-title-small);
      text-align: center;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2MobStatsSwiperComponent {
  readonly statsObj = input.required<P2LatestStats | undefined>();
  readonly isLoading = input.required<boolean>();

  /**
   * The carousel's `count` is the length of this list, so a sentence added here is counted without
   * further change. The values go in as they are, with no number pipe: a `dailyPayments` of 1200
   * gives "Payments made today: 1200".
   */
  protected readonly slides = computed(() => {
    const stats = this.statsObj();
    if (!stats) return [];
    return [
      `Total payments: ${stats.totalPayments}`,
      `Payments made today: ${stats.dailyPayments}`,
      `Total users: ${stats.totalRegistrations}`,
      `Amount collected today: ${stats.totalAmtCollectedToday}`,
    ];
  });
}
