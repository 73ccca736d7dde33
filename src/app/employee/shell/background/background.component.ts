import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { NativeService } from '../../../native/native.service';

/** From this width on the map stands lower. */
const WIDE = 600;

/**
 * The pictures behind every screen. They keep their size while the keyboard squeezes the window, and change it with a
 * phone that is turned.
 */
@Component({
  selector: 'app-background',
  template: `
    @let window = size();
    <img class="picture" src="assets/images/background.svg" alt="" [width]="window.width" [height]="window.height" />
    <img
      class="map"
      src="assets/images/map.svg"
      alt=""
      [width]="window.width"
      [height]="window.height"
      [style.top]="mapTop()"
    />
  `,
  styles: `
    img {
      position: fixed;
      z-index: -1;
      object-fit: cover;
      pointer-events: none;
    }

    .picture {
      top: 0;
      left: 0;
    }

    // No more than a hint: texts stand on it.
    .map {
      left: 50%;
      opacity: 0.35;
      transform: translate(-50%, -45%);
    }
  `,
  host: { '(window:resize)': 'resized()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BackgroundComponent {
  private readonly isIos = inject(NativeService).isIos;

  protected readonly size = signal(this.measure());
  protected readonly mapTop = signal('50%');

  protected resized(): void {
    const size = this.measure();
    if (size.width !== this.size().width || size.height > this.size().height) this.size.set(size);
    this.mapTop.set(size.width >= WIDE ? '620px' : '310px');
  }

  private measure(): { width: number; height: number } {
    return this.isIos ? { width: innerWidth, height: innerHeight } : { width: outerWidth, height: outerHeight };
  }
}
