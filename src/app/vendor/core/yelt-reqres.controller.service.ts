/*
 * Binds the shared PortalRequests to YELTNetworkService, so that they use the vendor portal's
 * endpoints.
 */
import { Injectable, inject } from '@angular/core';
import { PortalRequests } from '../../receipt/core/request/portal-requests';
import { YELTNetworkService } from './yelt-network.service';

@Injectable({ providedIn: 'root' })
export class YELTReqResControllerService extends PortalRequests {
  protected readonly network = inject(YELTNetworkService);
}
