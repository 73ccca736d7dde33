/*
 * Asks a question with two buttons in the shared frame. The frame's default makes true the value
 * of the main button. Both button texts are turned into capitals here, so callers may write them
 * in any case.
 */
import { UpperCasePipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { MAT_DIALOG_DATA } from '@angular/material/dialog';
import { ServerTextComponent } from '../../../../core/markup/server-text.component';
import { DialogFrameComponent } from '../frame/dialog-frame.component';

/**
 * Nothing is optional, as the template binds each field without a fallback.
 */
export interface ConfirmDialogData {
  title: string;
  message: string;
  okTxt: string;
  cancelTxt: string;
  isDangerous: boolean;
}

@Component({
  selector: 'app-confirm-dialog',
  imports: [DialogFrameComponent, ServerTextComponent, UpperCasePipe],
  template: `
    <p2-dialog-frame
      [title]="data.title"
      [okTxt]="data.okTxt | uppercase"
      [cancelTxt]="data.cancelTxt | uppercase"
      [isDangerous]="data.isDangerous"
    >
      <app-server-text [text]="data.message" />
    </p2-dialog-frame>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2ConfirmDialogComponent {
  /**
   * The type is not checked at run time: whoever opens the dialog has to pass this shape.
   */
  protected readonly data = inject<ConfirmDialogData>(MAT_DIALOG_DATA);
}
