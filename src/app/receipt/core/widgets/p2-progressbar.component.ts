import { ChangeDetectionStrategy, Component, inject, linkedSignal, signal } from '@angular/core';
import { P2DialogsService } from '../dialogs/p2-dialogs.service';
import { BusyLayerComponent } from './busy-layer.component';

/** Phones tell of the click some moments after the finger has gone. */
const CLICK_DELAY = 50;

@Component({
  selector: 'app-progressbar',
  imports: [BusyLayerComponent],
  template: `
    @if (isShown()) {
      <p2-busy-layer><h2>Please wait, loading...</h2></p2-busy-layer>
    }
  `,
  host: {
    '(document:pointerdown)': 'press(true)',
    '(document:pointerup)': 'press(false)',
    '(document:pointercancel)': 'press(false)',
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2ProgressbarComponent {
  private readonly dialogs = inject(P2DialogsService);
  private readonly isPressing = signal(false);
  private ending?: ReturnType<typeof setTimeout>;

  /** Whoever presses a button leaves a field by it, which may ask the servers: the layer must not come under the finger. */
  protected readonly isShown = linkedSignal<{ isBusy: boolean; isPressing: boolean }, boolean>({
    source: () => ({ isBusy: this.dialogs.loadingCount() > 0, isPressing: this.isPressing() }),
    computation: ({ isBusy, isPressing }, before) => isBusy && (!isPressing || before?.value === true),
  });

  protected press(isDown: boolean): void {
    clearTimeout(this.ending);
    if (isDown) this.isPressing.set(true);
    else this.ending = setTimeout(() => this.isPressing.set(false), CLICK_DELAY);
  }
}
