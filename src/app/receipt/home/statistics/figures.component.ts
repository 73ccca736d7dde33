/*
 * Shows four payment figures as a list of terms and values, with both inputs coming from the
 * parent. Figures win over the waiting state: once `stats` is there, `isLoading` no longer
 * matters. With neither, nothing is rendered.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { MatProgressSpinner } from '@angular/material/progress-spinner';
import { P2LatestStats } from '../../core/state/latest-stats';
import { P2IndianNumberPipe } from '../../core/pipes/indian-number.pipe';

/**
 * `satisfies` checks each `field` against `P2LatestStats`, while `as const` keeps the exact names,
 * so that the template's `stats[figure.field]` stays typed.
 */
const FIGURES = [
  { field: 'totalPayments', label: 'Total Payments' },
  { field: 'dailyPayments', label: 'Payments made today' },
  { field: 'totalRegistrations', label: 'Total users', wideLabel: 'Total registrations' },
  { field: 'totalAmtCollectedToday', label: 'Amount collected today', wideLabel: 'Amount collected today (₹)' },
] as const satisfies readonly { field: keyof P2LatestStats; label: string; wideLabel?: string }[];

/** What has been paid through the portal. Keeps its place while it waits. */
@Component({
  selector: 'app-figures',
  imports: [MatProgressSpinner, P2IndianNumberPipe],
  template: `
    @if (stats(); as stats) {
      <dl class="card">
        @for (figure of figures; track figure.field) {
          <div>
            <dt>
              <span class="narrow">{{ figure.label }}</span>
              <span class="wide">{{ figure.wideLabel }}</span>
            </dt>
            <dd>{{ stats[figure.field] | indianNumber }}</dd>
          </div>
        }
      </dl>
    } @else if (isLoading()) {
      <div class="card waiting">
        <mat-spinner class="narrow" diameter="50" aria-label="Statistics" />
        <span class="wide">fetching latest statistics...</span>
      </div>
    }
  `,
  styleUrl: './figures.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FiguresComponent {
  readonly stats = input.required<P2LatestStats | undefined>();
  readonly isLoading = input.required<boolean>();

  /**
   * The spread comes last, so a figure's own `wideLabel` replaces the default. "Total Payments"
   * has none and reads the same in both widths; `totalRegistrations` gives "Total users" and
   * "Total registrations".
   */
  protected readonly figures = FIGURES.map((figure) => ({ wideLabel: figure.label, ...figure }));
}
