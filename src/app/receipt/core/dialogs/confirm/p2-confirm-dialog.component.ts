import { UpperCasePipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { MAT_DIALOG_DATA } from '@angular/material/dialog';
import { DialogFrameComponent } from '../frame/dialog-frame.component';

@Component({
  selector: 'app-confirm-dialog',
  imports: [DialogFrameComponent, UpperCasePipe],
  template: `
    <p2-dialog-frame [title]="data.title" [okTxt]="data.okTxt | uppercase" [cancelTxt]="data.cancelTxt | uppercase">
      <div [innerHTML]="data.message"></div>
    </p2-dialog-frame>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2ConfirmDialogComponent {
  protected readonly data = inject<Record<'title' | 'message' | 'okTxt' | 'cancelTxt', string>>(MAT_DIALOG_DATA);
}
