import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { MAT_DIALOG_DATA } from '@angular/material/dialog';
import { StatusDialogData, StatusDialogFrameComponent } from '../status/status-dialog-frame.component';

/** Without a button text nothing but a new dialog or a new start closes it, when it is locked. */
@Component({
  selector: 'app-info-dialog',
  imports: [StatusDialogFrameComponent],
  template: `<p2-status-dialog-frame [data]="data" [okTxt]="data.close" />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2InfoDialogComponent {
  protected readonly data = inject<StatusDialogData & { close?: string }>(MAT_DIALOG_DATA);
}
