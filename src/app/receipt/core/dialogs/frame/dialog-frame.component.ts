import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { MatButton, MatIconButton } from '@angular/material/button';
import { MatDialogModule, MatDialogRef } from '@angular/material/dialog';
import { MatDivider } from '@angular/material/divider';
import { mdiClose } from '@mdi/js';
import { IconComponent } from '../../../../core/icon/icon.component';

/** What the receipt and vendor portals' dialogs share: close control, title, divider and the row of buttons. */
@Component({
  selector: 'p2-dialog-frame',
  imports: [IconComponent, MatButton, MatDialogModule, MatDivider, MatIconButton],
  templateUrl: './dialog-frame.component.html',
  styleUrl: './dialog-frame.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DialogFrameComponent {
  private readonly dialog = inject<MatDialogRef<unknown>>(MatDialogRef);

  readonly title = input.required<string>();
  /** Drawn before the title. */
  readonly icon = input<string>();
  readonly iconColor = input('');

  readonly okTxt = input<string>();
  readonly okValue = input<unknown>(true);
  readonly okDisabled = input(false);
  /** What the main button does can't be taken back. */
  readonly isDangerous = input(false);
  readonly cancelTxt = input<string>();

  /** By default there is an X wherever a tap beside the dialog closes it, too. */
  readonly closable = input(!this.dialog.disableClose);
  readonly closeValue = input<unknown>();

  protected readonly closeIcon = mdiClose;
}
