import { Injectable, inject } from '@angular/core';
import { ENVIRONMENT } from '../../../../core/environment/environment';
import { PortalHome } from '../../../../core/portals/portal-home.service';
import { P2DialogsService } from '../p2-dialogs.service';
import { guidelinesFor } from './guidelines';

/** What a payer should know before he pays. */
@Injectable({ providedIn: 'root' })
export class DepositorNotice {
  private readonly dialogs = inject(P2DialogsService);
  private readonly home = inject(PortalHome);
  private readonly guidelines = guidelinesFor(inject(ENVIRONMENT));

  /** Who doesn't accept it finds himself on the portal's home. */
  async showDepositorNotice(): Promise<void> {
    await this.dialogs.infoConfirm('Guidelines for Depositors', '', this.guidelines, 'Accept', 'Cancel', {
      type: 'I',
      back: false,
      cancelled: () => void this.home.open(),
    });
  }
}
