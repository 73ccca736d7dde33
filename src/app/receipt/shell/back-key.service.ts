/*
 * Decides what one press of the back key does by going through the candidates in a fixed order and
 * stopping at the first that applies. Whatever lies on top of the screen is closed first, then
 * addresses with a rule of their own are handled, then the screen's own step is asked, and the
 * browser history comes last. The service lives in the root, so the time of the last warning and
 * the registered step outlast a single screen.
 */
import { Location } from '@angular/common';
import { DestroyRef, Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { OpenLayers } from '../../core/dialogs/open-layers.service';
import { ConfigService } from '../../core/portals/config.service';
import { base64FromText } from '../../core/request/base64';
import { P2DialogsService } from '../core/dialogs/p2-dialogs.service';
import { P2NavService } from '../core/navigation/p2-nav.service';
import { PortalExit } from './portal-exit.service';

const TIME_TO_EXIT = 8000;
/**
 * Kept without URI encoding, since parseUrl has already decoded the parameter it is compared with.
 */
const DEPARTMENT_LOGIN = base64FromText(JSON.stringify('pvx.department.login'));

/** What the phone's back key does, and the toolbar's arrow with it. */
@Injectable({ providedIn: 'root' })
export class PortalBackKey {
  private readonly portals = inject(ConfigService);
  private readonly nav = inject(P2NavService);
  private readonly exit = inject(PortalExit);
  private readonly dialogs = inject(P2DialogsService);
  private readonly layers = inject(OpenLayers);
  private readonly router = inject(Router);
  private readonly location = inject(Location);

  /**
   * Makes the first press at home count as long past, so it warns instead of leaving.
   */
  private lastPress = -Infinity;
  /** Of the screen: true when it has dealt with the press itself. */
  private ownStep = () => false;

  /** For a screen, as long as it exists: it goes back in its own steps first, or asks before entries are lost. */
  askFirst(ownStep: () => boolean): void {
    this.ownStep = ownStep;
    inject(DestroyRef).onDestroy(() => {
      // A following screen may have registered before this one is destroyed, and its step must not
      // be removed.
      if (this.ownStep === ownStep) this.ownStep = () => false;
    });
  }

  press(): void {
    if (this.layers.closePicker()) return;
    const url = this.router.url;
    const dialog = this.layers.topDialog();
    if (dialog) dialog.close();
    else if (this.layers.sheet) this.layers.sheet.dismiss();
    else if (this.nav.isOpen()) this.nav.closeNav();
    else if (url === '/yelt-login' && this.portals.isYELT()) this.exit.goToMkavo();
    else if (url === '/pavex') this.pressAtHome();
    else if (this.isDepartmentLogin(url)) void this.router.navigateByUrl('/pavex');
    else if (!this.ownStep()) this.location.back();
  }

  private pressAtHome(): void {
    if (Date.now() - this.lastPress < TIME_TO_EXIT) {
      this.exit.goToMkavo();
      return;
    }
    this.dialogs.showToast('Press again to exit the PAVEX');
    this.lastPress = Date.now();
  }

  private isDepartmentLogin(url: string): boolean {
    const [path] = url.split('?');
    const { queryParams } = this.router.parseUrl(url);
    const names = Object.keys(queryParams);
    return path === '/ui/login' && (!names.length || (names.length === 1 && queryParams['data'] === DEPARTMENT_LOGIN));
  }
}
