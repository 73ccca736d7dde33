import { Injectable, inject } from '@angular/core';
import { ENVIRONMENT } from '../../../core/environment/environment';
import { isWebAddress } from '../../../core/request/address';
import { NativeService } from '../../../native/native.service';
import { P2DialogsService } from '../dialogs/p2-dialogs.service';

/** The one way to addresses that servers send: they get a window of their own, and never run as code. */
@Injectable({ providedIn: 'root' })
export class OutsideAddress {
  private readonly dialogs = inject(P2DialogsService);
  private readonly native = inject(NativeService);
  private readonly site = inject(ENVIRONMENT).baseUrl;

  /** Whole addresses, and paths on the department's site. */
  open(address = ''): void {
    this.lead(address, 'outside');
  }

  /** Over the phone app, which stays below. */
  openOverApp(address: string): void {
    this.lead(address, 'over app');
  }

  private lead(address: string, where: 'outside' | 'over app'): void {
    const given = address.trim();
    const wanted = /^\/(?![/\\])/.test(given) ? this.site + given : given;
    if (!isWebAddress(wanted)) this.refuse();
    else if (this.native.isDevice) this.native.call('Browser.open', wanted, where).catch(() => this.refuse());
    else window.open(wanted, '_blank', 'noopener');
  }

  private refuse(): void {
    this.dialogs.showToast('This link can not be opened.');
  }
}
