/*
 * Shows the item passed in as dialog data and turns the user's choice into the dialog's result.
 * The inbox looks up a route by that result, so a requestSourceType listed there leads on to an
 * application, while false leaves the user in the inbox.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { MatButton } from '@angular/material/button';
import { MAT_DIALOG_DATA, MatDialogModule, MatDialogRef } from '@angular/material/dialog';
import { TranslatePipe } from '@ngx-translate/core';
import { InboxItem } from '../../../core/employee-requests/inbox-item';
import { ApplicationHandOver } from '../../menu/application-hand-over.service';

/** One inbox item in full. Closes with the kind of request when the user takes action, else with false. */
@Component({
  selector: 'app-notify-dialog',
  imports: [MatButton, MatDialogModule, TranslatePipe],
  templateUrl: './notify-dialog.component.html',
  styleUrl: './notify-dialog.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NotifyDialogComponent {
  private readonly handOver = inject(ApplicationHandOver);
  private readonly dialog = inject<MatDialogRef<unknown, string | false>>(MatDialogRef);

  protected readonly item = inject<InboxItem>(MAT_DIALOG_DATA);

  protected takeAction(): void {
    // Given before closing, because the result of close() is what sets the inbox on its way to the
    // application.
    this.handOver.give(this.item);
    this.dialog.close(this.item.requestSourceType);
  }

  protected onClose(): void {
    this.dialog.close(false);
  }
}
