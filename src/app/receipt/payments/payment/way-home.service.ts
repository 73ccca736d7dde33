import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { P2DialogsService } from '../../core/dialogs/p2-dialogs.service';
import { PortalHome } from '../../core/navigation/portal-home.service';

/** Tells why a payment can't go on, and leads home however that is closed. */
@Injectable({ providedIn: 'root' })
export class WayHome {
  private readonly dialogs = inject(P2DialogsService);
  private readonly router = inject(Router);
  private readonly home = inject(PortalHome);

  async tell(status: string, message: string, { button = 'OK', locked = true } = {}): Promise<void> {
    const { url } = this.router;
    await this.dialogs.infoalert('Error!', status, message, button, { flag: false, locked });
    // Who has gone elsewhere meanwhile stays there.
    if (this.router.url === url) await this.home.open();
  }
}
