import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { ConfigService } from './config.service';

/** Where the portal's users start from. Some screens of the receipt portal serve vendors, too. */
@Injectable({ providedIn: 'root' })
export class PortalHome {
  private readonly portals = inject(ConfigService);
  private readonly router = inject(Router);

  get address(): string {
    return this.portals.isYELT() ? '/yelt-dashboard' : '/pavex';
  }

  open(): Promise<boolean> {
    return this.router.navigateByUrl(this.address);
  }
}
