/*
 * Counts down ten seconds on screen and then posts the environment's test data to the department's
 * test page. The constructor starts the countdown, and an effect watches its signal for the end.
 * The same signal drives the template, where the card goes once no time is left.
 */
import { ChangeDetectionStrategy, Component, effect, inject } from '@angular/core';
import { Countdown } from '../../core/countdown/countdown.service';
import { ENVIRONMENT } from '../../core/environment/environment';
import { submitForm } from '../../core/posted-form/posted-form';

const SECONDS = 10;

/** Tries the return from a payment to a department's portal, without the payment. */
@Component({
  selector: 'app-landing',
  template: `
    <p>Please wait, redirecting to department portal in {{ countdown.timeLeft() }} seconds...</p>
    @if (countdown.timeLeft()) {
      <p class="card" aria-hidden="true">
        Please wait, redirecting to department portal in <b>{{ countdown.timeLeft() }}</b> seconds...
      </p>
    }
  `,
  styles: `
    .card {
      padding: 24px;
      background: var(--mat-sys-primary-container);
      color: var(--mat-sys-on-primary-container);
      font: var(--mat-sys-title-medium);
    }

    b {
      color: var(--mat-sys-error);
    }
  `,
  host: { class: 'page' },
  providers: [Countdown],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2LandingComponent {
  protected readonly countdown = inject(Countdown);

  constructor() {
    const { departmentTestPage, departmentTestData } = inject(ENVIRONMENT);
    this.countdown.start(SECONDS);
    // Runs again whenever the time left changes and returns early until it is 0. An effect first
    // runs after the constructor is done, so the countdown has been started before this looks at
    // it.
    effect(() => {
      if (this.countdown.timeLeft()) return;
      submitForm({
        action: departmentTestPage,
        method: 'POST',
        fields: [
          ['ENCDATA', departmentTestData],
          ['SERVICE_PROVIDER', 'ZUFINPAVEX'],
        ],
      });
    });
  }
}
