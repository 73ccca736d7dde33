import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  computed,
  effect,
  input,
  signal,
  viewChild,
} from '@angular/core';
import { mdiChevronLeft, mdiChevronRight } from '@mdi/js';
import EmblaCarousel, { EmblaCarouselType } from 'embla-carousel';
import { IconComponent } from '../icon/icon.component';

/** Shows the elements inside it one at a time, and moves on by itself. Each has its full time, however it was reached. */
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
    <div class="dots">
      @for (dot of dots(); track $index) {
        <button
          type="button"
          [attr.aria-label]="$index + 1 + ' / ' + count()"
          [attr.aria-current]="$index === selected()"
          (click)="carousel?.scrollTo($index)"
        ></button>
      }
    </div>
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

  private readonly viewport = viewChild.required<ElementRef<HTMLElement>>('viewport');
  protected carousel?: EmblaCarouselType;
  protected readonly dots = computed(() => Array.from({ length: this.count() }));
  protected readonly previous = mdiChevronLeft;
  protected readonly next = mdiChevronRight;

  /** Position of the slide shown. */
  readonly selected = signal(0);

  constructor() {
    effect((onCleanup) => onCleanup(this.run(this.viewport().nativeElement, this.timePerSlide())));
  }

  private run(viewport: HTMLElement, timePerSlide: number): () => void {
    const carousel = EmblaCarousel(viewport, { loop: true });
    const withoutMotion = matchMedia('(prefers-reduced-motion: reduce)').matches;
    let timer: ReturnType<typeof setTimeout>;
    const settle = () => {
      this.selected.set(carousel.selectedScrollSnap());
      clearTimeout(timer);
      timer = setTimeout(() => carousel.scrollNext(withoutMotion), timePerSlide);
    };
    carousel.on('select', settle).on('reInit', settle);
    settle();
    this.carousel = carousel;
    return () => {
      clearTimeout(timer);
      carousel.destroy();
    };
  }
}
