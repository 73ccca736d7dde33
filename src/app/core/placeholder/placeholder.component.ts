import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';

/** Stands where a screen is still to come. */
@Component({
  selector: 'app-placeholder',
  imports: [TranslatePipe],
  template: `
    <h1>{{ title | translate }}</h1>
    <p>{{ 'WORK_PROGRESS' | translate }}</p>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PlaceholderComponent {
  private readonly data = inject(ActivatedRoute).snapshot.data;
  protected readonly title = String(this.data['title'] || this.data['label'] || 'APP_TITLE');
}
