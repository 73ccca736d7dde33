import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { MAT_DIALOG_DATA } from '@angular/material/dialog';
import { mdiInformation } from '@mdi/js';
import { DialogFrameComponent } from '../frame/dialog-frame.component';

/** Its X counts as its button. */
@Component({
  selector: 'app-alert-dialog',
  imports: [DialogFrameComponent],
  template: `
    <p2-dialog-frame
      iconColor="var(--mat-sys-primary)"
      [title]="data.title"
      [icon]="icon"
      [okTxt]="data.okTxt"
      [closable]="true"
      [closeValue]="true"
    >
      <div [innerHTML]="data.message"></div>
    </p2-dialog-frame>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2AlertDialogComponent {
  protected readonly data = inject<{ title: string; message: string; okTxt: string }>(MAT_DIALOG_DATA);
  protected readonly icon = mdiInformation;
}
