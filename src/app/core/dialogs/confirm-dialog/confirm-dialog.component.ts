/*
 * Asks a question with two buttons and closes with the answer as a boolean, which the opener gets
 * from the dialog's afterClosed stream.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { MatButton } from '@angular/material/button';
import { MAT_DIALOG_DATA, MatDialogModule } from '@angular/material/dialog';
import { ServerTextComponent } from '../../markup/server-text.component';

/**
 * Cancel closes with false and the filled button with true. Escape or a tap beside an unlocked
 * dialog closes it with undefined, which a caller may have to tell from false.
 */
@Component({
  selector: 'app-confirm-dialog',
  imports: [MatButton, MatDialogModule, ServerTextComponent],
  template: `
    <h2 mat-dialog-title>{{ data.title }}</h2>
    <mat-dialog-content><app-server-text [text]="data.message" /></mat-dialog-content>
    <mat-dialog-actions align="end">
      <button matButton [mat-dialog-close]="false">{{ data.cancelTxt }}</button>
      <button matButton="filled" [mat-dialog-close]="true">{{ data.okTxt }}</button>
    </mat-dialog-actions>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ConfirmDialogComponent {
  /** The message may hold markup. */
  readonly data = inject<{ title: string; message: string; okTxt: string; cancelTxt: string }>(MAT_DIALOG_DATA);
}
