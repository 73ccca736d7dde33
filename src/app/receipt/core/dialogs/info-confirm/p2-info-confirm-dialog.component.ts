/*
 * Puts two buttons under a status message. The drawing is left to the status frame, and only the
 * button texts are prepared here, in capitals.
 */
import { UpperCasePipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { MAT_DIALOG_DATA } from '@angular/material/dialog';
import { StatusDialogData, StatusDialogFrameComponent } from '../status/status-dialog-frame.component';

@Component({
  selector: 'app-info-confirm-dialog',
  imports: [StatusDialogFrameComponent, UpperCasePipe],
  template: `
    <p2-status-dialog-frame [data]="data" [okTxt]="data.okTxt | uppercase" [cancelTxt]="data.cancelTxt | uppercase" />
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2InfoConfirmDialogComponent {
  /**
   * The whole object goes to the frame, while the button texts are bound separately.
   */
  protected readonly data = inject<StatusDialogData & { okTxt: string; cancelTxt: string }>(MAT_DIALOG_DATA);
}
