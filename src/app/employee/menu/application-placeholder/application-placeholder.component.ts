/*
 * Shows the heading and request id of the application it was opened with, above a notice that work
 * is in progress. Providing its own OpenedApplication ties the hand-over to this component: it is
 * read on creation and cleared on leaving, and a new application simply shows no id.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { OpenedApplication } from '../application-hand-over.service';

/** Stands where an application screen is still to come, and takes its hand-over. */
@Component({
  selector: 'app-application-placeholder',
  imports: [TranslatePipe],
  providers: [OpenedApplication],
  template: `
    <h1>{{ opened.heading }}</h1>
    @if (opened.taken; as application) {
      <p>{{ application.requestId }}</p>
    }
    <p>{{ 'WORK_PROGRESS' | translate }}</p>
  `,
  styles: `
    :host {
      display: block;
      padding: 16px;
    }

    h1 {
      font: var(--mat-sys-title-large);
      overflow-wrap: anywhere;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ApplicationPlaceholderComponent {
  protected readonly opened = inject(OpenedApplication);
}
