import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { UpperCasePipe } from '@angular/common';
import { MAT_DIALOG_DATA, MatDialogRef } from '@angular/material/dialog';
import { DialogFrameComponent } from '../../core/dialogs/frame/dialog-frame.component';

/** Asks for a code or password that the field inside leaves in the session: the answer is only that it is there. */
@Component({
  selector: 'p2-secret-dialog-frame',
  imports: [DialogFrameComponent, UpperCasePipe],
  template: `
    <p2-dialog-frame
      [title]="title()"
      [okTxt]="data.okTxt | uppercase"
      [cancelTxt]="data.cancelTxt | uppercase"
      [okDisabled]="!complete()"
    >
      <div class="field"><ng-content /></div>
    </p2-dialog-frame>
  `,
  styles: `
    .field {
      max-width: 360px;
    }
  `,
  host: { '(keydown.enter)': 'confirm($event)' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SecretDialogFrameComponent {
  private readonly dialog = inject<MatDialogRef<unknown, true>>(MatDialogRef);
  protected readonly data = inject<{ okTxt: string; cancelTxt: string }>(MAT_DIALOG_DATA);

  readonly title = input.required<string>();
  readonly complete = input.required<boolean>();

  protected confirm({ target }: Event): void {
    // On a button the key presses that button.
    if (target instanceof HTMLInputElement && this.complete()) this.dialog.close(true);
  }
}
