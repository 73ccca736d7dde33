import { Injectable, inject } from '@angular/core';
import { ENVIRONMENT } from '../../../core/environment/environment';
import { isWebAddress } from '../../../core/request/address';
import { P2DialogsService } from '../dialogs/p2-dialogs.service';

/** The one way to addresses that servers send: they get a window of their own, and never run as code. */
@Injectable({ providedIn: 'root' })
export class OutsideAddress {
  private readonly dialogs = inject(P2DialogsService);
  private readonly site = inject(ENVIRONMENT).baseUrl;

  /** Whole addresses, and paths on the department's site. */
  open(address = ''): void {
    const wanted = address.trim();
    if (isWebAddress(wanted)) window.open(wanted, '_blank', 'noopener');
    else if (/^\/(?![/\\])/.test(wanted)) window.open(this.site + wanted, '_blank', 'noopener');
    else this.dialogs.showToast('This link can not be opened.');
  }
}
