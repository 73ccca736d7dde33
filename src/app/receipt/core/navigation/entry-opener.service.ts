import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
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

  /** The label becomes the crumb of the screen that opens. False when the entry leads nowhere. */
  openEntry({ route, type, service, payLoad }: OpenableEntry, label: string): boolean {
    if (route) {
      void this.router.navigateByUrl(route, { state: { data: label } });
      return true;
    }
    if (type !== 'downloadServiceCall') return false;
    this.files.downloadFile(payLoad, service ?? '');
    return true;
  }

  /** The search for a service and its head of account. Registered users get a richer one. */
  openServiceSearch(isRegistered: boolean, label: string): void {
    this.openEntry({ route: `/ui?id=pvx.hoa.dtls.search${isRegistered ? '.registered' : ''}` }, label);
  }
}
