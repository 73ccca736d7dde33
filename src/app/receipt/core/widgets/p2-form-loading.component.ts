import { ChangeDetectionStrategy, Component } from '@angular/core';

/** Stands in for a form or result page until its data has arrived. */
@Component({
  selector: 'p2-form-loading',
  template: `
    <div class="bar header"></div>
    <div class="card">
      @for (field of [1, 2, 3, 4, 5, 6]; track field) {
        <div class="bar field"></div>
      }
      <div class="buttons">
        <div class="bar"></div>
        <div class="bar"></div>
        <div class="bar"></div>
      </div>
    </div>
  `,
  styleUrl: './skeleton.scss',
  styles: `
    .header {
      margin-bottom: 16px;
    }

    .field {
      flex: 1 0 calc(50% - 12px);
    }

    @media (max-width: 599.98px) {
      .field {
        flex-basis: 100%;

        &:nth-child(n + 5) {
          display: none;
        }
      }
    }
  `,
  host: { role: 'status', 'aria-label': 'Loading...' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2FormLoadingComponent {}
