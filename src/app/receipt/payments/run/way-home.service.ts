import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { P2DialogsService } from '../../core/dialogs/p2-dialogs.service';
import { PortalHome } from '../../../core/portals/portal-home.service';

/** Leads home from a payment that is over, however its last message is closed. */
@Injectable({ providedIn: 'root' })
export class WayHome {
  private readonly dialogs = inject(P2DialogsService);
  private readonly router = inject(Router);
  private readonly home = inject(PortalHome);

  /** Tells why a payment can't go on. */
  tell(status: string, message: string, { button = 'OK', locked = true } = {}): Promise<void> {
    return this.after(this.dialogs.infoalert('Error!', status, message, button, { flag: false, locked }));
  }

  async after(message: Promise<unknown>): Promise<void> {
    const { url } = this.router;
    await message;
    // Who has gone elsewhere meanwhile stays there.
    if (this.router.url === url) await this.home.open();
  }
}
