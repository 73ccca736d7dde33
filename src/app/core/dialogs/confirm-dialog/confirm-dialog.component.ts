import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { MatButton } from '@angular/material/button';
import { MAT_DIALOG_DATA, MatDialogModule } from '@angular/material/dialog';

@Component({
  selector: 'app-confirm-dialog',
  imports: [MatButton, MatDialogModule],
  template: `
    <h2 mat-dialog-title>{{ data.title }}</h2>
    <mat-dialog-content [innerHTML]="data.message" />
    <mat-dialog-actions align="end">
      <button matButton mat-dialog-close>{{ data.cancelTxt }}</button>
      <button matButton="filled" [mat-dialog-close]="true">{{ data.okTxt }}</button>
    </mat-dialog-actions>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ConfirmDialogComponent {
  /** The message may hold markup; the framework sanitises it. */
  readonly data = inject<{ title: string; message: string; okTxt: string; cancelTxt: string }>(MAT_DIALOG_DATA);
}
