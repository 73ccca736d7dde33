/*
 * Gives `PortalSender` the vendor portal's endpoint table and server address. The request for a
 * password token takes its own way past that table, with an address and headers put together here,
 * but uses the same inherited HTTP service.
 */
import { Injectable } from '@angular/core';
import { Observable } from 'rxjs';
import { withSegments } from '../../../core/request/address';
import { P2UrlParams } from '../request/envelope';
import { PortalSender } from '../request/portal-sender';
import { Header, NO_CACHE } from '../request/request-headers';
import { YELT_ENDPOINTS } from './endpoints';

const TIME_OUT = 60000;
const CONTENT: Header = ['Content-Type', 'application/json'];
const SOURCE: Header = ['Api-Ref-Id', 'yelt'];

@Injectable({ providedIn: 'root' })
export class YELTNetworkService extends PortalSender {
  protected readonly endpoints = YELT_ENDPOINTS;
  readonly SERVER_URL = this.environment.baseUrlYeltGws;

  /** Tokens for passwords come from a service that knows none of the headers that the others expect. */
  requestToken(body: unknown, { src, reqId, reqInitTime }: P2UrlParams): Observable<unknown> {
    const root = `${this.environment.baseUrlYeltOAuth}/api/auth/token`;
    // `replace` with a string changes the first occurrence alone, so a `src` of `pvx.login` goes
    // out as `yelt.login`. On a device the no-cache headers and `Accept` are added; elsewhere only
    // the content type and the source are set.
    return this.http.sendForJson({
      method: 'POST',
      url: withSegments(root, src.replace('pvx', 'yelt'), 'yeltapp', reqId, reqInitTime),
      headers: this.native.isDevice
        ? [...NO_CACHE, CONTENT, ['Accept', 'application/json'], SOURCE]
        : [CONTENT, SOURCE],
      body: JSON.stringify(body),
      timeout: TIME_OUT,
      context: this.interceptor.mark,
    });
  }
}
