import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { NativeService } from '../../../native/native.service';

/** From this width on the map stands lower. */
const WIDE = 600;

/** The pictures behind every screen. They keep their first size, so that the keyboard doesn't squeeze them. */
@Component({
  selector: 'app-background',
  template: `
    <img class="picture" src="assets/images/background.svg" alt="" [width]="imgWidth" [height]="imgHeight" />
    <img
      class="map"
      src="assets/images/map.svg"
      alt=""
      [width]="imgWidth"
      [height]="imgHeight"
      [style.top]="mapTop()"
    />
  `,
  styles: `
    img {
      position: fixed;
      z-index: -1;
      pointer-events: none;
    }

    .picture {
      top: 0;
      left: 0;
      object-fit: cover;
    }

    .map {
      left: 50%;
      transform: translate(-50%, -45%);
    }
  `,
  host: { '(window:resize)': 'placeMap()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BackgroundComponent {
  private readonly isIos = inject(NativeService).isIos;

  protected readonly imgWidth = this.windowWidth();
  protected readonly imgHeight = this.isIos ? innerHeight : outerHeight;
  protected readonly mapTop = signal('50%');

  protected placeMap(): void {
    this.mapTop.set(this.windowWidth() >= WIDE ? '620px' : '310px');
  }

  private windowWidth(): number {
    return this.isIos ? innerWidth : outerWidth;
  }
}
