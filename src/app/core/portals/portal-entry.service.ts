import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { ConfigService } from './config.service';

/** The way from the employee portal into the other two. The browser's Back alone leads an employee who is signed in back again. */
@Injectable({ providedIn: 'root' })
export class PortalEntry {
  private readonly config = inject(ConfigService);
  private readonly router = inject(Router);

  openReceiptPortal(): void {
    this.open(false, '/pavex');
  }

  openVendorPortal(): void {
    this.open(true, '/yelt-login');
  }

  /** The flags come first, so that the portal's first screen opens in its own shell. */
  private open(isYELT: boolean, path: string): void {
    this.config.isYELT.set(isYELT);
    this.config.isPavex2.set(true);
    void this.router.navigateByUrl(path);
  }
}
