import { Injectable, inject } from '@angular/core';
import { AppExit } from '../../core/app-exit/app-exit.service';
import { ConfigService } from '../../core/portals/config.service';
import { P2DialogsService } from '../core/dialogs/p2-dialogs.service';
import { P2AuthService } from '../core/session/p2-auth.service';
import { p2Session } from '../core/state/storage-keys';

/** The ways out of a session and out of the portal. */
@Injectable({ providedIn: 'root' })
export class PortalExit {
  private readonly portals = inject(ConfigService);
  private readonly auth = inject(P2AuthService);
  private readonly dialogs = inject(P2DialogsService);
  private readonly appExit = inject(AppExit);

  async logout(): Promise<boolean> {
    const isSure = await this.dialogs.infoConfirm(
      'Warning',
      'Are you sure you want to log out?',
      'Your session will end and all data will be cleared.',
      'Yes, log out',
      'CANCEL',
      { type: 'W', locked: false },
    );
    if (isSure) this.endSession();
    return Boolean(isSure);
  }

  /** For users who end it themselves, or are away for too long. It leads vendors out of their portal. */
  endSession(): void {
    if (this.portals.isYELT()) this.goToMkavo();
    else this.sessionEnded(true);
  }

  /** For servers that end it: whoever worked on can sign in again at once. */
  sessionEnded(toast: boolean): void {
    void this.auth.logout(true, toast);
  }

  /** For a tab whose session goes on in another, or waits there for its way back from the bank: the servers hear nothing. */
  dropCopy(): void {
    sessionStorage.clear();
    p2Session.set('goesOnElsewhere', 'true');
    this.appExit.restart();
  }

  /** Back to the employee portal, through a new start of the app. */
  goToMkavo(): void {
    this.auth.end();
    sessionStorage.clear();
    // A phone's spinner would outlive the page.
    this.dialogs.hideLoader();
    this.dialogs.showToast('Thank you for using PAVEX, redirecting back to mKavo.');
    this.appExit.restart();
  }
}
