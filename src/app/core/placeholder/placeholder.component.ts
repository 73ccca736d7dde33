/*
 * Shows a picture and a heading in place of a screen, with the route's data deciding which of two
 * forms appears. On an employee route the heading is translated and falls back from the route's
 * title to the shared page title, then to APP_TITLE. Other routes show their label as it stands.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { SharedDataService } from '../navigation/shared-data.service';
import { isEmployeeRoute } from '../navigation/route-header-data';

/** Stands where a screen is still to come. */
@Component({
  selector: 'app-placeholder',
  imports: [TranslatePipe],
  template: `
    <img src="assets/images/work.svg" alt="" width="160" height="120" />
    @if (isEmployee) {
      <h1>{{ data['title'] || shared().pageTitle || 'APP_TITLE' | translate }}</h1>
      <p>{{ 'WORK_PROGRESS' | translate }}</p>
    } @else {
      <h1>{{ data['label'] }}</h1>
      <p>Work in progress</p>
    }
  `,
  styles: `
    :host {
      display: block;
      padding: 15vh 24px 24px;
      text-align: center;
    }

    h1 {
      margin: 24px 0 8px;
      font: var(--mat-sys-title-large);
      font-weight: 600;
    }

    p {
      margin: 0;
      color: var(--mat-sys-on-surface-variant);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PlaceholderComponent {
  /**
   * Taken once, at creation, and declared ahead of isEmployee, whose initializer reads it.
   */
  protected readonly data = inject(ActivatedRoute).snapshot.data;
  /**
   * Kept uncalled: the template calls it only when an employee route has no title.
   */
  protected readonly shared = inject(SharedDataService).view;
  /** The receipt and vendor portals are English, whatever the language of the app. */
  protected readonly isEmployee = isEmployeeRoute(this.data);
}
