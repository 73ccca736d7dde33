import { Injector } from '@angular/core';
import { p2Session } from '../state/storage-keys';
import { P2ReqResControllerService } from '../request/p2-reqres.controller.service';
import { YELTReqResControllerService } from '../vendor-servers/yelt-reqres.controller.service';

/** Tells the servers of a session whose user has left its portal past every way out. The request takes its keys at once. */
export function endLeftSession(injector: Injector): void {
  const isVendor = p2Session.get('vendorInFlag') === 'true';
  const requests = isVendor ? injector.get(YELTReqResControllerService) : injector.get(P2ReqResControllerService);
  requests.authLogout().subscribe({ error: () => undefined });
}
