import { Injectable, computed, inject, signal } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { Subscription, firstValueFrom } from 'rxjs';
import { DialogOpener } from '../../core/dialogs/dialog-opener.service';
import { DialogsService } from '../../core/dialogs/dialogs.service';
import { ApplicationSession } from '../application/application-session';
import { LeaveService } from '../leave/leave.service';
import { JoinableLeave } from '../leave/records/joining-report';
import { SearchLeaveComponent } from './search-leave/search-leave.component';

/** The employee's leaves that no joining report covers yet, and which of them this one will. */
@Injectable()
export class JoinableLeaves {
  private readonly session = inject(ApplicationSession);
  private readonly leave = inject(LeaveService);
  private readonly dialogs = inject(DialogsService);
  private readonly opener = inject(DialogOpener);
  private readonly translate = inject(TranslateService);

  private readonly leaves = signal<readonly JoinableLeave[]>([]);
  /** In the order of the server's list, whatever the order of choosing. */
  readonly chosen = computed(() => this.leaves().filter(({ checked }) => checked));
  private isReported = false;
  private loading?: Subscription;

  get dirty(): boolean {
    return !this.isReported && this.chosen().length > 0;
  }

  markAsPristine(): void {
    this.isReported = true;
  }

  load(employeeId: string): void {
    if (!employeeId) {
      this.dialogs.showToast(this.translate.instant('USER_NOT_ATTACHED') as string);
      return;
    }
    if (this.loading && !this.loading.closed) return;
    this.loading = this.session.load(this.leave.getReqJoinLeaves({ employeeId })).subscribe((leaves) => {
      if (!leaves) {
        void this.session.failAndLeave('JOINING_REPORT_DETAILS_ERROR_MSG');
        return;
      }
      this.leaves.set(leaves);
      if (!leaves.length) void this.session.failAndLeave('JOINING_REPORT_LEAVES_ERROR_MSG', 'INFO_TITLE');
    });
  }

  select(employeeId: string): void {
    if (!this.leaves().length) this.load(employeeId);
    else void this.session.act(() => this.openLeavesDialog());
  }

  remove(requestId: string): void {
    this.leaves.update((leaves) =>
      leaves.map((leave) => (leave.requestId === requestId ? { ...leave, checked: false } : leave)),
    );
  }

  private async openLeavesDialog(): Promise<void> {
    const dialog = this.opener.open<SearchLeaveComponent, readonly JoinableLeave[]>(
      SearchLeaveComponent,
      this.leaves(),
      { locked: true },
      { ariaLabel: this.translate.instant('SELECT_LEAVES_BTN') as string },
    );
    const leaves = await firstValueFrom(dialog.afterClosed());
    if (leaves) this.leaves.set(leaves);
  }
}
