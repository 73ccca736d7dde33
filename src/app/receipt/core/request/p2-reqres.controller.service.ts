/*
 * Gives the requests inherited from `PortalRequests` their sender, `P2NetworkService`, and can be
 * injected anywhere.
 */
import { Injectable, inject } from '@angular/core';
import { P2NetworkService } from './p2-network.service';
import { PortalRequests } from './portal-requests';

@Injectable({ providedIn: 'root' })
export class P2ReqResControllerService extends PortalRequests {
  protected readonly network = inject(P2NetworkService);
}
