import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { Subject, lastValueFrom } from 'rxjs';
import { OpenLayers } from '../../../core/dialogs/open-layers.service';
import { YeltConfigService } from '../vendor-servers/yelt-config.service';
import { OpenPortal } from '../vendor-servers/open-portal.service';
import { P2DialogsService } from '../dialogs/p2-dialogs.service';
import { P2BreadcrumbService } from '../state/p2-breadcrumb.service';
import { P2ConfigService } from '../state/p2-config.service';
import { PublicMenu } from './public-menu.service';
import { removeSessionCopy } from '../state/session-copy-removal';
import { isSignedIn, p2Session } from '../state/storage-keys';

/** Ends a signed-in session. On this side it always ends, whatever the server says. */
@Injectable({ providedIn: 'root' })
export class P2AuthService {
  private readonly portal = inject(OpenPortal);
  private readonly state = inject(P2ConfigService);
  private readonly vendorState = inject(YeltConfigService);
  private readonly trail = inject(P2BreadcrumbService);
  private readonly menu = inject(PublicMenu);
  private readonly dialogs = inject(P2DialogsService);
  private readonly layers = inject(OpenLayers);
  private readonly router = inject(Router);

  private running?: Promise<void>;

  private readonly cleared = new Subject<void>();
  /** For services that keep something of the session in memory. */
  readonly sessionCleared = this.cleared.asObservable();

  /**
   * Ends once the session is cleared, the home shown and the menu loaded again. One sign-out at a time: the servers may
   * answer even the requests of a sign-out with the wish for another.
   */
  logout(reloadMenu = false, toast = true): Promise<void> {
    if (this.running && !isSignedIn()) return this.running;
    const answered = this.endOnServer();
    const ended = this.endHere(reloadMenu, toast);
    this.running = ended;
    void Promise.allSettled([answered, ended]).then(() => {
      if (this.running === ended) this.running = undefined;
    });
    return ended;
  }

  /** For who goes on elsewhere, as nobody or as somebody else. The servers are told, and nobody waits for them. */
  end(): void {
    if (isSignedIn()) void this.endOnServer();
    this.clearSessionData();
  }

  /**
   * For whatever begins anew: who does that before he has proved all has given his sign-in up. Once the servers have
   * ended it, they would refuse all that still comes with it.
   */
  endUnfinished(): void {
    if (!p2Session.has('signInPending')) return;
    this.end();
    void this.menu.loadPublicMenu();
  }

  /** Each portal has servers of its own that keep the session. Ends with their answer, whatever it is. */
  private async endOnServer(): Promise<void> {
    await lastValueFrom(this.portal.requests().authLogout()).catch(() => undefined);
  }

  clearSessionData(): void {
    // They would show the next person what was entered, and could still send it.
    this.layers.closeDialogs();
    this.layers.sheet?.dismiss();
    this.cleared.next();
    this.state.logoutAndClearSession();
    this.vendorState.logoutAndClearSession();
    this.trail.breadcrumbItems.set([]);
    removeSessionCopy();
    const dismissed = p2Session.get('l1-popup-dismissed');
    sessionStorage.clear();
    if (dismissed) p2Session.set('l1-popup-dismissed', dismissed);
  }

  /** The payment result stays readable after its session. */
  async conditionalRedirect(): Promise<void> {
    if (location.href.includes('p2-paymentresult')) return;
    await this.router.navigateByUrl(this.home());
  }

  /** Where a session ends. */
  home(): string {
    return this.portal.isVendor() ? '/yelt-login' : '/pavex';
  }

  private async endHere(reloadMenu: boolean, toast: boolean): Promise<void> {
    this.clearSessionData();
    await this.conditionalRedirect();
    if (toast) this.dialogs.showToast('You have successfully been logged out.');
    if (reloadMenu) await this.menu.loadPublicMenu();
  }
}
