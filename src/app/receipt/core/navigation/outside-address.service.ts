import { Injectable, inject } from '@angular/core';
import { P2DialogsService } from '../dialogs/p2-dialogs.service';

/** The one way to addresses that servers send: they get a window of their own, and never run as code. */
@Injectable({ providedIn: 'root' })
export class OutsideAddress {
  private readonly dialogs = inject(P2DialogsService);

  open(address: string | undefined): void {
    if (/^https?:\/\//i.test(address?.trim() ?? '')) window.open(address, '_blank', 'noopener');
    else this.dialogs.showToast('This link can not be opened.');
  }
}
