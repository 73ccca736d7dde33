import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { MatButton } from '@angular/material/button';
import { MatCheckbox, MatCheckboxChange } from '@angular/material/checkbox';
import { MAT_DIALOG_DATA, MatDialogModule, MatDialogRef } from '@angular/material/dialog';
import { TranslatePipe } from '@ngx-translate/core';
import { ApplicationMessages } from '../../application/application-messages.service';
import { JoinableLeave } from '../../leave/records/joining-report';
import { LeaveSummaryComponent } from '../leave-summary/leave-summary.component';

/** Chooses the leaves of a joining report: each must begin on the day on which the one before it ended. */
@Component({
  selector: 'app-search-leave',
  imports: [LeaveSummaryComponent, MatButton, MatCheckbox, MatDialogModule, TranslatePipe],
  templateUrl: './search-leave.component.html',
  styleUrl: './search-leave.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SearchLeaveComponent {
  private readonly messages = inject(ApplicationMessages);
  private readonly dialog = inject<MatDialogRef<SearchLeaveComponent, readonly JoinableLeave[]>>(MatDialogRef);
  protected readonly leaves = inject<readonly JoinableLeave[]>(MAT_DIALOG_DATA);

  /** In the order of ticking. */
  protected readonly selectedLeaves = signal(this.leaves.filter(({ checked }) => checked));

  protected checkLeave(leave: JoinableLeave, { checked, source }: MatCheckboxChange): void {
    if (!checked) {
      this.selectedLeaves.update((selected) => selected.filter(({ requestId }) => requestId !== leave.requestId));
      return;
    }
    const last = this.selectedLeaves().at(-1);
    if (!last || last.resumeDate === leave.leaveFrom) {
      this.selectedLeaves.update((selected) => [...selected, leave]);
      return;
    }
    source.checked = false;
    void this.messages.showResponseAlert({
      title: 'INFO_WARNING_TITLE',
      status: 'INFO_WARNING_STATUSTXT',
      message: 'INFO_MSG_WARNING',
      failed: true,
    });
  }

  protected addLeaves(): void {
    this.dialog.close(this.leaves.map((leave) => ({ ...leave, checked: this.selectedLeaves().includes(leave) })));
  }
}
