import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { MatButton } from '@angular/material/button';
import { MatProgressBar } from '@angular/material/progress-bar';
import { TranslatePipe } from '@ngx-translate/core';
import { AccountActions } from '../account-actions.service';

/** Submits the form around it, and shows that the screen's action runs. */
@Component({
  selector: 'app-submit-button',
  imports: [MatButton, MatProgressBar, TranslatePipe],
  template: `
    <button matButton="filled" type="submit" [attr.aria-busy]="actions.busy()" [disabled]="disabled()">
      {{ label() | translate }}
    </button>
    @if (actions.busy()) {
      <mat-progress-bar mode="indeterminate" aria-hidden="true" />
    }
  `,
  styleUrl: './submit-button.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SubmitButtonComponent {
  protected readonly actions = inject(AccountActions);

  readonly label = input.required<string>();
  readonly disabled = input(false);
}
