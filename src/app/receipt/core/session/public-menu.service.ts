import { Injectable, inject, signal } from '@angular/core';
import { lastValueFrom } from 'rxjs';
import { ConfigService } from '../../../core/portals/config.service';
import { P2DialogsService } from '../dialogs/p2-dialogs.service';
import { P2ReqResControllerService } from '../request/p2-reqres.controller.service';
import { P2ModuleRow, modulesUnder, readModules } from '../state/menu-tree';
import { P2ConfigService } from '../state/p2-config.service';
import { p2Session } from '../state/storage-keys';

const PUBLIC_ROLE = 'PUBL';

/** The menu that everybody sees, signed in or not. The vendor portal takes it from the same servers. */
@Injectable({ providedIn: 'root' })
export class PublicMenu {
  private readonly isVendor = inject(ConfigService).isYELT;
  private readonly requests = inject(P2ReqResControllerService);
  private readonly state = inject(P2ConfigService);
  private readonly dialogs = inject(P2DialogsService);

  private readonly settled = signal(false);
  /** The page has had what it gets of the menu at its start, be it nothing. */
  readonly isSettled = this.settled.asReadonly();

  /** Shows the menu that the page had before it was loaded anew. */
  restore(): void {
    const kept = p2Session.get('pvxPublicNavMenu');
    if (Array.isArray(kept)) this.state.defaultMenuItems.set(kept);
  }

  /** Fetches the menu unless the session holds all that its user needs. Ends when all is done, whatever came of it. */
  async loadPublicMenu(): Promise<void> {
    this.settled.set(false);
    await this.load();
    this.settled.set(true);
  }

  private async load(): Promise<void> {
    if (!this.isAlone() && p2Session.has('pvxPublicNavMenu')) return;
    const answer = await lastValueFrom(this.requests.getPublicMenu({})).catch(() => undefined);
    if (answer?.status === 'S' && answer.data) this.take(answer.data);
    // Vendors don't see it.
    if (answer?.status === 'F' && !this.isVendor()) {
      void this.dialogs.infoalert('ERROR', '', answer.errDesc ?? '', 'Cancel', { flag: false });
    }
  }

  /** Nobody has a menu of his own, which would have to stay. Somebody may have signed in since it was asked for. */
  private isAlone(): boolean {
    if (!p2Session.has('o_data_8') || !p2Session.has('u_modules')) return true;
    return p2Session.get('o_data_8') === PUBLIC_ROLE && !p2Session.has('loginInFlag');
  }

  private take(rows: P2ModuleRow[]): void {
    const { state } = this;
    const modules = readModules(rows);
    const tiles = modulesUnder('Dashboard', modules);
    const entries = state.constructMenuItemJSON([...tiles, ...modulesUnder('0', modules)]);
    state.defaultMenuItems.set(entries);
    p2Session.set('pvxPublicNavMenu', entries);
    if (!this.isAlone()) return;

    state.allModules.set(rows);
    state.currentModuleDisplayed.set(tiles);
    state.additionalMenuItemsPostLogin.set([]);
    p2Session.set('allModule', rows);
    p2Session.set('u_modules', modules);
  }
}
