/*
 * Tabs settle through one shared entry in local storage which of them may go on. start() writes
 * this tab's id there, and a timer then compares the entry with what this tab last read back. When
 * another tab has written its own id, a dialog blocks this one until the user claims the portal
 * here, which overwrites the entry and makes the other tab ask in turn.
 */
import { Injectable, OnDestroy, inject } from '@angular/core';
import { P2DialogsService } from '../core/dialogs/p2-dialogs.service';
import { newTabId } from '../core/state/instance-ids';
import { p2Local } from '../core/state/storage-keys';

const USUAL_INTERVAL = 5000;
const SHORTEST_INTERVAL = 1000;

/** Lets one tab at a time use the portal: the one that opened last, or that the user has chosen since. */
@Injectable()
export class TabGuard implements OnDestroy {
  private readonly dialogs = inject(P2DialogsService);

  private readonly tabId = newTabId();
  private holder?: string;
  /**
   * The timer runs on while the dialog is open; without this flag every tick would open another.
   */
  private isAsking = false;
  private timer?: ReturnType<typeof setInterval>;

  start(interval: string | undefined): void {
    this.takeOver();
    // Missing, unreadable or zero gives 5000 ms; "250" is raised to 1000, "30000" stays as it is.
    const milliseconds = Number.parseInt(interval ?? '', 10) || USUAL_INTERVAL;
    this.timer = setInterval(() => void this.check(), Math.max(SHORTEST_INTERVAL, milliseconds));
  }

  ngOnDestroy(): void {
    clearInterval(this.timer);
  }

  private takeOver(): void {
    p2Local.set('unique-tab-id', this.tabId);
    // Where nothing can be stored, nobody can be told apart.
    this.holder = p2Local.get('unique-tab-id');
  }

  private async check(): Promise<void> {
    if (this.isAsking || p2Local.get('unique-tab-id') === this.holder) return;
    this.isAsking = true;
    const isWanted = await this.dialogs.infoalert(
      'Error',
      'Another instance of PAVEX2.0 is active on your device.',
      'Only one instance can be active at any time. Please click the button below if you want to invalidate all other sessions and use this session only.',
      'USE THIS SESSION ONLY',
      { flag: false },
    );
    this.isAsking = false;
    // Without a yes the holder stays as it was, so the next tick asks again.
    if (isWanted) this.takeOver();
  }
}
