import { ChangeDetectionStrategy, Component, output } from '@angular/core';
import { MatButton } from '@angular/material/button';
import { TranslatePipe } from '@ngx-translate/core';

/** Stands in place of what a failed lookup should have brought, and offers another try. */
@Component({
  selector: 'app-not-loaded',
  imports: [MatButton, TranslatePipe],
  template: `
    <p class="fault" role="alert">{{ 'NOT_LOADED' | translate }}</p>
    <button matButton="outlined" type="button" (click)="retry.emit()">{{ 'DIALOG.ERROR_STATUS' | translate }}</button>
  `,
  styles: `
    p {
      margin-bottom: 8px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NotLoadedComponent {
  readonly retry = output();
}
