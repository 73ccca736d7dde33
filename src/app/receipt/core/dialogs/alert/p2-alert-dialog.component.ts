/*
 * Shows one message with an information icon in the shared frame. The X is asked for outright,
 * because by default the frame leaves it out where a tap beside the dialog doesn't close it, and
 * its value is the true that the button has by default.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { MAT_DIALOG_DATA } from '@angular/material/dialog';
import { mdiInformation } from '@mdi/js';
import { ServerTextComponent } from '../../../../core/markup/server-text.component';
import { DialogFrameComponent } from '../frame/dialog-frame.component';

/** Its X counts as its button. */
@Component({
  selector: 'app-alert-dialog',
  imports: [DialogFrameComponent, ServerTextComponent],
  template: `
    <p2-dialog-frame
      iconColor="var(--mat-sys-primary)"
      [title]="data.title"
      [icon]="icon"
      [okTxt]="data.okTxt"
      [closable]="true"
      [closeValue]="true"
    >
      <app-server-text [text]="data.message" />
    </p2-dialog-frame>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2AlertDialogComponent {
  /**
   * The button text is shown in the case it is given.
   */
  protected readonly data = inject<{ title: string; message: string; okTxt: string }>(MAT_DIALOG_DATA);
  protected readonly icon = mdiInformation;
}
