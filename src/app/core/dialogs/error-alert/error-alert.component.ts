/*
 * Shows a closable banner while its bound text isn't empty, and clears that text in the parent as
 * well when the user closes it.
 */
import { ChangeDetectionStrategy, Component, model } from '@angular/core';
import { MatIconButton } from '@angular/material/button';
import { mdiClose } from '@mdi/js';
import { TranslatePipe } from '@ngx-translate/core';
import { IconComponent } from '../../icon/icon.component';

/** A screen's last failure, until its user closes it: `[(error)]` is the text, empty for none. */
@Component({
  selector: 'app-error-alert',
  imports: [IconComponent, MatIconButton, TranslatePipe],
  template: `
    @if (error()) {
      <div class="banner" role="alert">
        <span class="text">{{ error() }}</span>
        <button matIconButton type="button" [attr.aria-label]="'CLOSE_BTN' | translate" (click)="error.set('')">
          <app-icon [path]="close" />
        </button>
      </div>
    }
  `,
  styleUrl: './error-alert.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ErrorAlertComponent {
  /**
   * Closing writes an empty string back through the two-way binding. The parent can then set the
   * same text again and have it count as a change.
   */
  readonly error = model.required<string>();

  /**
   * Templates reach only members of their class, hence the field.
   */
  protected readonly close = mdiClose;
}
