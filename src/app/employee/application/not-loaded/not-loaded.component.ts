import { ChangeDetectionStrategy, Component, output } from '@angular/core';
import { MatButton } from '@angular/material/button';
import { TranslatePipe } from '@ngx-translate/core';

/** Stands in place of what a failed lookup should have brought, and offers another try. */
@Component({
  selector: 'app-not-loaded',
  imports: [MatButton, TranslatePipe],
  template: `
    <p role="alert">{{ 'NOT_LOADED' | translate }}</p>
    <button matButton="outlined" type="button" (click)="retry.emit()">{{ 'DIALOG.ERROR_STATUS' | translate }}</button>
  `,
  styles: `
    p {
      margin: 0 0 8px;
      color: var(--mat-sys-error);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NotLoadedComponent {
  readonly retry = output();
}
