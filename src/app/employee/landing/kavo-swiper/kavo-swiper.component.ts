import { ChangeDetectionStrategy, Component, ElementRef, effect, inject, signal, viewChild } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import EmblaCarousel, { EmblaCarouselType } from 'embla-carousel';
import { Announcement, Config } from '../../../core/configuration/config';
import { DialogsService } from '../../../core/dialogs/dialogs.service';

const EXCERPT_LENGTH = 107;
const TIME_PER_SLIDE = 10000;

/** The servers' announcements, one at a time. Draws nothing when there are none. */
@Component({
  selector: 'carousel-swiper',
  imports: [TranslatePipe],
  templateUrl: './kavo-swiper.component.html',
  styleUrl: './kavo-swiper.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class KavoSwiperComponent {
  private readonly dialogs = inject(DialogsService);
  private readonly viewport = viewChild<ElementRef<HTMLElement>>('viewport');
  private carousel?: EmblaCarouselType;

  protected readonly announcements = inject(Config).getAnnouncements;
  protected readonly selected = signal(0);

  constructor() {
    effect((onCleanup) => {
      const viewport = this.viewport();
      if (viewport) onCleanup(this.run(viewport.nativeElement));
    });
  }

  protected excerpt({ text = '' }: Announcement): string {
    return text.length > EXCERPT_LENGTH ? text.slice(0, EXCERPT_LENGTH) + '...' : text;
  }

  protected show(position: number): void {
    this.carousel?.scrollTo(position);
  }

  protected showAll(position: number): void {
    const { title, text = '' } = this.announcements()[position];
    void this.dialogs.alert(title, text, 'OK');
  }

  /** Each slide has its full time, however it came to be shown. */
  private run(viewport: HTMLElement): () => void {
    const carousel = EmblaCarousel(viewport, { loop: true });
    const withoutMotion = matchMedia('(prefers-reduced-motion: reduce)').matches;
    let timer: ReturnType<typeof setTimeout>;
    const settle = () => {
      this.selected.set(carousel.selectedScrollSnap());
      clearTimeout(timer);
      timer = setTimeout(() => carousel.scrollNext(withoutMotion), TIME_PER_SLIDE);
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
