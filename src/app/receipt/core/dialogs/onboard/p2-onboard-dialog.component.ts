/*
 * Shows a header, a body of server text and one full-width button. Pressing it closes the sheet
 * with true, which P2DialogsService.onboardDialog hands on as its answer.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { MatButton } from '@angular/material/button';
import { MAT_DIALOG_DATA, MatDialogModule } from '@angular/material/dialog';
import { ServerTextComponent } from '../../../../core/markup/server-text.component';

/** A sheet that is read once: its only way out is the button at its foot. */
@Component({
  selector: 'app-p2-onboard-dialog',
  imports: [MatButton, MatDialogModule, ServerTextComponent],
  template: `
    <h2 mat-dialog-title>{{ data.header }}</h2>
    <mat-dialog-content><app-server-text [text]="data.body" /></mat-dialog-content>
    <mat-dialog-actions>
      <button type="button" matButton="filled" [mat-dialog-close]="true">{{ data.okText }}</button>
    </mat-dialog-actions>
  `,
  styles: `
    mat-dialog-content {
      color: var(--mat-sys-on-surface);
      scrollbar-width: none;
    }

    mat-dialog-actions {
      padding: 8px 24px 16px;
    }

    button {
      width: 100%;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2OnboardDialogComponent {
  /**
   * Whoever opens the sheet must pass all three texts as dialog data. The type is only claimed
   * here: nothing checks the object when the sheet opens.
   */
  protected readonly data = inject<{ header: string; body: string; okText: string }>(MAT_DIALOG_DATA);
}
