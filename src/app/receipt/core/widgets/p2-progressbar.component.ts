import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { P2DialogsService } from '../dialogs/p2-dialogs.service';
import { BusyLayerComponent } from './busy-layer.component';

@Component({
  selector: 'app-progressbar',
  imports: [BusyLayerComponent],
  template: `
    @if (dialogs.loadingCount() > 0) {
      <p2-busy-layer><h2>Please wait, loading...</h2></p2-busy-layer>
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2ProgressbarComponent {
  protected readonly dialogs = inject(P2DialogsService);
}
