/*
 * Turns the two findings in `faults` into a single alert. Each finding adds its own line, both can
 * stand together, and without either nothing is rendered.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { AmountFaults, largestPayment } from '../../run/amounts';

/** Why the amounts can't be paid. */
@Component({
  selector: 'app-amount-faults',
  template: `
    @if (faults().hasInvalid || faults().isTooMuch) {
      <div role="alert">
        <p class="fault">There are some errors on this page.</p>
        @if (faults().hasInvalid) {
          <p class="fault">Some amount fields are empty, negative or 0, which is not valid.</p>
        }
        @if (faults().isTooMuch) {
          <p class="fault">Total amount is more than ₹{{ limit() }}, which is not allowed.</p>
        }
        <p class="fault">Please revise your inputs and check here again.</p>
      </div>
    }
  `,
  styles: `
    div {
      padding: 12px 16px;
      border-radius: 12px;
      background: var(--mat-sys-error-container);
    }

    .fault {
      color: var(--mat-sys-on-error-container);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AmountFaultsComponent {
  readonly faults = input.required<AmountFaults>();
  /**
   * Called in a field initializer, so `largestPayment` runs within Angular's injection context.
   * What it returns is itself called in the template to get the figure.
   */
  protected readonly limit = largestPayment();
}
