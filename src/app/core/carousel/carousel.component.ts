import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  computed,
  effect,
  inject,
  input,
  signal,
  viewChild,
} from '@angular/core';
import { mdiChevronLeft, mdiChevronRight } from '@mdi/js';
import EmblaCarousel, { EmblaCarouselType } from 'embla-carousel';
import { spareMoment } from '../lists/spare-moment';
import { IconComponent } from '../icon/icon.component';

/**
 * Shows the elements inside it one at a time, and moves on by itself. Each has its full time, however it was reached. It
 * stands while it is used, once a dot has chosen an element, and for whoever wants less motion.
 */
@Component({
  selector: 'app-carousel',
  imports: [IconComponent],
  template: `
    <div class="viewport" #viewport>
      <div class="slides"><ng-content /></div>
    </div>
    @if (arrowTexts(); as texts) {
      <button class="arrow" type="button" [attr.aria-label]="texts[0]" (click)="carousel?.scrollPrev()">
        <app-icon [path]="previous" />
      </button>
      <button class="arrow next" type="button" [attr.aria-label]="texts[1]" (click)="carousel?.scrollNext()">
        <app-icon [path]="next" />
      </button>
    }
    @if (hasDots()) {
      <div class="dots">
        @for (dot of dots(); track $index) {
          <button
            type="button"
            [attr.aria-label]="$index + 1 + ' / ' + count()"
            [attr.aria-current]="$index === selected()"
            (click)="choose($index)"
          ></button>
        }
      </div>
    }
  `,
  styleUrl: './carousel.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CarouselComponent {
  readonly count = input.required<number>();
  /** Milliseconds. */
  readonly timePerSlide = input.required<number>();
  /** Labels of the buttons to the slides before and after; none leaves them out. */
  readonly arrowTexts = input<readonly [string, string]>();
  readonly hasDots = input(true);

  private readonly viewport = viewChild.required<ElementRef<HTMLElement>>('viewport');
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  protected carousel?: EmblaCarouselType;
  private isChosen = false;
  protected readonly dots = computed(() => Array.from({ length: this.count() }));
  protected readonly previous = mdiChevronLeft;
  protected readonly next = mdiChevronRight;

  /** Position of the slide shown. */
  readonly selected = signal(0);

  constructor() {
    effect((onCleanup) => {
      const [viewport, timePerSlide] = [this.viewport().nativeElement, this.timePerSlide()];
      // It measures the page, which is still being drawn.
      let stop: (() => void) | undefined;
      const start = spareMoment.subscribe(() => (stop = this.run(viewport, timePerSlide)));
      onCleanup(() => {
        start.unsubscribe();
        stop?.();
      });
    });
  }

  protected choose(position: number): void {
    this.isChosen = true;
    this.carousel?.scrollTo(position);
  }

  private run(viewport: HTMLElement, timePerSlide: number): () => void {
    const carousel = EmblaCarousel(viewport, { loop: true });
    const withoutMotion = matchMedia('(prefers-reduced-motion: reduce)');
    let timer: ReturnType<typeof setTimeout>;
    const settle = () => {
      this.selected.set(carousel.selectedScrollSnap());
      clearTimeout(timer);
      timer = setTimeout(
        () => (withoutMotion.matches || this.isInUse() ? settle() : carousel.scrollNext()),
        timePerSlide,
      );
    };
    carousel.on('select', settle).on('reInit', settle);
    settle();
    this.carousel = carousel;
    return () => {
      clearTimeout(timer);
      carousel.destroy();
    };
  }

  /** Also while a dialog lies over it, which gives the focus back to where it was opened. */
  private isInUse(): boolean {
    // After a tap a finger seems to stay on it.
    const isUnderPointer = matchMedia('(hover: hover)').matches && this.host.matches(':hover');
    return this.isChosen || isUnderPointer || this.host.matches(':focus-within, [aria-hidden=true] *');
  }
}
