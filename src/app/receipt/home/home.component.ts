import { ChangeDetectionStrategy, Component } from '@angular/core';
import { P2ActionTilesComponent } from '../core/widgets/action-tiles/p2-action-tiles.component';
import { P2CarouselSwiperComponent } from '../core/widgets/carousel/p2-carousel-swiper.component';

/** The receipt portal's home page, open to everybody. */
@Component({
  selector: 'app-home',
  imports: [P2ActionTilesComponent, P2CarouselSwiperComponent],
  template: `
    <p2-carousel-swiper />
    <p2-action-tiles />
  `,
  styles: `
    :host {
      display: flex;
      flex-direction: column;
      gap: 16px;
      max-width: 1280px;
      margin: 0 auto;
      padding: 16px;
    }

    @media (min-width: 960px) {
      p2-carousel-swiper {
        order: 1;
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2HomeComponent {}
