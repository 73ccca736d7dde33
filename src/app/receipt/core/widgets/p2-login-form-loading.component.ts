import { ChangeDetectionStrategy, Component } from '@angular/core';

/** Stands in for a sign-in form until its definition has arrived. */
@Component({
  selector: 'p2-login-form-loading',
  template: `
    <div class="card">
      <div class="bar field"></div>
      <div class="bar field"></div>
      <div class="bar half"></div>
      <div class="bar half"></div>
      <div class="buttons"><div class="bar"></div></div>
    </div>
  `,
  styleUrl: './skeleton.scss',
  styles: `
    .card {
      max-width: 400px;
    }

    .field {
      flex: 1 0 100%;
    }

    .half {
      flex: 1 0 calc(50% - 12px);
    }

    .buttons {
      justify-content: end;
    }

    @media (max-width: 599.98px) {
      .buttons {
        justify-content: center;
      }
    }
  `,
  host: { role: 'status', 'aria-label': 'Loading...' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2LoginFormLoadingComponent {}
