/*
 * Shows the portal's pictures in a carousel, or one bundled picture as long as there are none. The
 * pictures come from the configuration's signal and are held from the first list that is not
 * empty. Creating the component also sends a request for notifications, whose answer is dropped.
 */
import { ChangeDetectionStrategy, Component, inject, linkedSignal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { CarouselComponent } from '../../../../core/carousel/carousel.component';
import { P2ReqResControllerService } from '../../request/p2-reqres.controller.service';
import { CarouselImage, P2ConfigService } from '../../state/p2-config.service';

/** The home page's pictures, which come with the portal's start. */
@Component({
  selector: 'p2-carousel-swiper',
  imports: [CarouselComponent],
  template: `
    @if (images().length) {
      <app-carousel [count]="images().length" [timePerSlide]="5000" [arrowTexts]="['Previous slide', 'Next slide']">
        @for (image of images(); track $index) {
          <img [src]="image.a_content" alt="Slideshow" />
        }
      </app-carousel>
    } @else {
      <img src="assets/p2-images/carousel_01.svg" alt="Slideshow" />
    }
  `,
  styles: `
    // No higher than 200 px.
    :host {
      display: block;
      width: 100%;
      max-width: 600px;
      margin-inline: auto;
    }

    img {
      display: block;
      flex: 0 0 100%;
      width: 100%;
      min-width: 0;
      aspect-ratio: 3;
      object-fit: cover;
    }

    // Looks and takes up what the carousel will.
    :host > img {
      margin-bottom: 28px;
      border-radius: 20px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2CarouselSwiperComponent {
  /** The first pictures that arrive stay. */
  protected readonly images = linkedSignal<readonly CarouselImage[], readonly CarouselImage[]>({
    source: inject(P2ConfigService).carouselImages,
    // Runs again when the source changes, with the earlier result in `shown`, which is undefined
    // the first time. The lists [], [a, b], [c] give [], [a, b], [a, b], so the slides do not
    // change under the viewer.
    computation: (latest, shown) => (shown?.value.length ? shown.value : latest),
  });

  /**
   * `inject` and `takeUntilDestroyed` without an argument work in an injection context, so both
   * calls belong in the constructor. Without the empty error handler, RxJS would report a failed
   * request as an unhandled error.
   */
  constructor() {
    // Asked for on each visit, though no part of the page shows the answer yet.
    inject(P2ReqResControllerService)
      .fetchDynamicNotificationsForHomepageCarousel({})
      .pipe(takeUntilDestroyed())
      .subscribe({ error: () => undefined });
  }
}
