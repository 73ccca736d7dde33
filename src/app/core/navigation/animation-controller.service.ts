/*
 * Turns the direction of a move into one message to the native side, so that callers needn't ask
 * which platform they run on.
 */
import { Injectable, inject } from '@angular/core';
import { NativeService } from '../../native/native.service';

@Injectable({ providedIn: 'root' })
export class AnimationControllerService {
  private readonly native = inject(NativeService);

  /** Slides the whole page, on Android only. */
  setNativeAnimation(direction: 'left' | 'right'): void {
    if (this.native.isAndroid) {
      this.native.tell('Page.slide', { direction, duration: 300, slowdownFactor: 4, delay: 500 });
    }
  }
}
