import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { MatButton } from '@angular/material/button';
import { TranslatePipe } from '@ngx-translate/core';
import { AccountActions } from '../account-actions.service';

/** Submits the form around it. */
@Component({
  selector: 'app-submit-button',
  imports: [MatButton, TranslatePipe],
  template: `
    <button
      matButton="filled"
      type="submit"
      [class.danger]="isDangerous()"
      [attr.aria-busy]="actions.busy()"
      [disabled]="disabled()"
    >
      {{ label() | translate }}
    </button>
  `,
  styles: `
    button {
      width: 100%;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SubmitButtonComponent {
  protected readonly actions = inject(AccountActions);

  readonly label = input.required<string>();
  readonly disabled = input(false);
  /** What it does can't be taken back. */
  readonly isDangerous = input(false);
}
