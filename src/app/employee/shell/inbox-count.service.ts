/*
 * Fetches the number of waiting requests for the home screen and offers it as a short label. The
 * number itself lives in Config: fetch writes it there and the label follows it, so others can set
 * it too, as RoleSwitch does when it clears it.
 */
import { Injectable, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Subscription } from 'rxjs';
import { Config } from '../../core/employee-configuration/config';
import { DialogsService } from '../../core/dialogs/dialogs.service';
import { ReqResControllerService } from '../../core/employee-requests/req-res-controller.service';
import { URLMapping } from '../../core/navigation/url-mapping';
import { number, rows } from '../../core/request/answer';
import { User } from '../../core/employee-session/user';

/** How many requests wait in the inbox of the current role. */
@Injectable({ providedIn: 'root' })
export class InboxCount {
  private readonly config = inject(Config);
  private readonly controller = inject(ReqResControllerService);
  private readonly dialogs = inject(DialogsService);
  private readonly user = inject(User);

  private readonly count = toSignal(this.config.getInboxCount(), { initialValue: 0 });
  private request?: Subscription;

  /**
   * 99 is shown as 99, while 100 and 250 both become 99+.
   */
  readonly label = computed(() => (this.count() < 100 ? String(this.count()) : '99+'));

  /** An answer still on its way belongs to a role or a screen that was left. */
  fetch(route: string | undefined): void {
    // Stands before the check below, so that leaving the home screen also cancels a running
    // request.
    this.request?.unsubscribe();
    if (route !== URLMapping.DASHBOARD || !this.config.isRole4Inbox(this.user.getCurrentRoleAbbr())) return;
    this.request = this.controller.getLov({ id: 'inboxCount', req: { reqFor: '' } }).subscribe({
      // An answer without rows gives undefined here, which ends up as 0; a cnt of '7' gives 7.
      next: (data) => this.config.setInboxCount(number(rows(data)[0]?.['cnt'])),
      error: (text: string) => {
        this.dialogs.showToast(text);
        this.config.setInboxCount(0);
      },
    });
  }
}
