import { Injectable, inject } from '@angular/core';
import { NavigationBehaviorOptions, Router } from '@angular/router';
import { isScreenOf } from '../../../core/navigation/screen-address';
import { ConfigService } from '../../../core/portals/config.service';
import { P2DialogsService } from '../dialogs/p2-dialogs.service';
import { FILE_TRANSFER } from '../portal-services';

/** What a menu entry or a tile leads to. */
export interface OpenableEntry {
  route?: string;
  type?: string;
  service?: string;
  payLoad?: unknown;
}

@Injectable({ providedIn: 'root' })
export class EntryOpener {
  private readonly router = inject(Router);
  private readonly files = inject(FILE_TRANSFER);
  private readonly dialogs = inject(P2DialogsService);
  private readonly portals = inject(ConfigService);

  /** The label, if any, becomes the crumb of the screen that opens. False when the entry leads nowhere. */
  openEntry(
    { route, type, service, payLoad }: OpenableEntry,
    label = '',
    way: NavigationBehaviorOptions = {},
  ): boolean {
    if (route) {
      if (this.isOwn(route)) void this.router.navigateByUrl(route, label ? { ...way, state: { data: label } } : way);
      else void this.dialogs.errorDialog();
      return true;
    }
    if (type !== 'downloadServiceCall') return false;
    void this.files.downloadFile(payLoad, service ?? '');
    return true;
  }

  /** Servers may name screens that this app doesn't have, or the employee portal's. */
  private isOwn(route: string): boolean {
    const portals = this.portals.isYELT() ? ['receipt', 'vendor'] : ['receipt'];
    const screens = this.router.config.filter(({ data }) => portals.includes(data?.['portal']));
    return isScreenOf(screens, route);
  }

  /** The search for a service and its head of account. Registered users get a richer one. */
  openServiceSearch(isRegistered: boolean, label: string): void {
    this.openEntry({ route: `/ui?id=pvx.hoa.dtls.search${isRegistered ? '.registered' : ''}` }, label);
  }
}
