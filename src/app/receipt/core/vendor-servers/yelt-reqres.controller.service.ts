/*
 * Carries the vendor portal's requests over `YELTNetworkService`, on top of what `PortalRequests`
 * supplies. `passwordToken` shapes the body, sends it by the network's separate token request and
 * passes the reply through the inherited checks.
 */
import { Injectable, inject } from '@angular/core';
import { Observable, defer } from 'rxjs';
import { PortalRequests } from '../request/portal-requests';
import { HAS_RESP, SIGN_IN } from '../request/reply-tests';
import { YELTNetworkService } from './yelt-network.service';

@Injectable({ providedIn: 'root' })
export class YELTReqResControllerService extends PortalRequests {
  protected readonly network = inject(YELTNetworkService);

  /** Nobody waits for its answer. */
  override readonly injectValuesIntoSession = this.resp('INJECT_VALUES_INTO_SESSION', HAS_RESP, { silent: true });

  /** Takes the password's digest. Fails like `yeltOtpAuth`. */
  passwordToken<Data = unknown>(mobile: string, key: string): Observable<Data> {
    const body = this.jsonFormation({ uId: mobile, mob: mobile, key, typeId: '1' });
    // `defer` forms the URL parameters at each subscription, not when the method is called. The
    // body is formed once and shared.
    const sending = defer(() => this.network.requestToken(body, this.urlParamFormation()));
    return this.answer(this.told(sending, { rawFailure: true }), SIGN_IN);
  }
}
