import { Injectable, inject } from '@angular/core';
import { ENVIRONMENT } from '../../../core/environment/environment';
import { isWebAddress } from '../../../core/request/address';
import { NativeService } from '../../../native/native.service';
import { P2DialogsService } from '../dialogs/p2-dialogs.service';

/** Without an address bar, and without what an earlier user has left. */
const OVER_APP = 'hidden=no,location=no,clearsessioncache=yes,clearcache=yes';

/** The one way to addresses that servers send: they get a window of their own, and never run as code. */
@Injectable({ providedIn: 'root' })
export class OutsideAddress {
  private readonly dialogs = inject(P2DialogsService);
  private readonly native = inject(NativeService);
  private readonly site = inject(ENVIRONMENT).baseUrl;

  /** Whole addresses, and paths on the department's site. */
  open(address = ''): void {
    this.lead(address, (wanted) => window.open(wanted, '_blank', 'noopener'));
  }

  /** Likewise, but on a phone in its own browser, where the user stays at home in the other system. */
  openInBrowser(address = ''): void {
    if (this.native.isDevice) this.lead(address, (wanted) => this.native.tell('Browser.open', wanted, '_system', ''));
    else this.open(address);
  }

  /** Over the phone app, which stays below. */
  openOverApp(address: string, target: '_self' | '_blank' = '_self'): void {
    if (this.native.isDevice)
      this.lead(address, (wanted) => this.native.tell('Browser.open', wanted, target, OVER_APP));
    else this.open(address);
  }

  private lead(address: string, open: (wanted: string) => void): void {
    const wanted = address.trim();
    if (isWebAddress(wanted)) open(wanted);
    else if (/^\/(?![/\\])/.test(wanted)) open(this.site + wanted);
    else this.dialogs.showToast('This link can not be opened.');
  }
}
