/*
 * Covers the page with a notice while the user is sent to the bank. The dialogs service holds the
 * switch; this component just reads it, so whoever starts a payment needs no reference to it.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { P2DialogsService } from '../dialogs/p2-dialogs.service';
import { BusyLayerComponent } from './busy-layer.component';

@Component({
  selector: 'p2-payment-overlay',
  imports: [BusyLayerComponent],
  template: `
    @if (dialogs.showPaymentOverlay()) {
      <p2-busy-layer>
        <h2>Please wait, redirecting to bank for payment...</h2>
        <p>Do not refresh, go back, or close this window.</p>
      </p2-busy-layer>
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2PaymentOverlayComponent {
  protected readonly dialogs = inject(P2DialogsService);
}
