/*
 * Hands out the requests and the state of whichever portal is open, switched by the one signal
 * `isVendor`. The services of both portals are injected up front, so a switch creates nothing and
 * each portal's state outlasts it.
 */
import { Injectable, computed, inject } from '@angular/core';
import { ConfigService } from '../../../core/portals/config.service';
import { P2ReqResControllerService } from '../request/p2-reqres.controller.service';
import { PortalRequests } from '../request/portal-requests';
import { P2ConfigService } from '../state/p2-config.service';
import { YeltConfigService } from './yelt-config.service';
import { YELTReqResControllerService } from './yelt-reqres.controller.service';

/** The portal that the frame runs. Each has servers of its own, which keep its sessions. */
@Injectable({ providedIn: 'root' })
export class OpenPortal {
  private readonly receiptRequests = inject(P2ReqResControllerService);
  private readonly vendorRequests = inject(YELTReqResControllerService);
  private readonly receiptState = inject(P2ConfigService);
  /**
   * A separate instance with signals of its own, though its class extends `P2ConfigService`:
   * signing in here leaves `receiptState` as it was.
   */
  private readonly vendorState = inject(YeltConfigService);

  readonly isVendor = inject(ConfigService).isYELT.asReadonly();
  /**
   * Read it at the time of use; a result kept in a field would go on talking to the portal that
   * was open before.
   */
  readonly requests = computed<PortalRequests>(() => (this.isVendor() ? this.vendorRequests : this.receiptRequests));
  /** Who is signed in there. */
  readonly state = computed(() => (this.isVendor() ? this.vendorState : this.receiptState));
}
