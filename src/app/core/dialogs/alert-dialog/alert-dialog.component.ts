/*
 * Shows a title, a plain-text message and one button that ends the dialog, so an opener can wait
 * for the close but gets no answer to read from it.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { MatButton } from '@angular/material/button';
import { MAT_DIALOG_DATA, MatDialogModule } from '@angular/material/dialog';

/**
 * The pre-line style keeps the message's line breaks, and markup in it shows as typed.
 */
@Component({
  selector: 'app-alert-dialog',
  imports: [MatButton, MatDialogModule],
  template: `
    <h2 mat-dialog-title>{{ data.title }}</h2>
    <mat-dialog-content class="message">{{ data.message }}</mat-dialog-content>
    <mat-dialog-actions align="end">
      <button matButton mat-dialog-close>{{ data.okTxt }}</button>
    </mat-dialog-actions>
  `,
  styles: `
    .message {
      white-space: pre-line;
      overflow-wrap: anywhere;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AlertDialogComponent {
  readonly data = inject<{ title: string; message: string; okTxt: string }>(MAT_DIALOG_DATA);
}
