import { inject } from '@angular/core';
import { EMPTY, Observable, defer } from 'rxjs';
import { ENVIRONMENT } from '../../../core/environment/environment';
import { isOnSite, safePath, safeSegment, withSegments } from '../../../core/request/address';
import { record, text } from '../../../core/request/answer';
import { Exchange, HttpExchange, TransportFailure } from '../../../core/request/exchange';
import { NativeService } from '../../../native/native.service';
import { P2Endpoint, P2EndpointTable, P2ServiceType } from './endpoints';
import { P2UrlParams } from './envelope';
import { P2InterceptorService } from './p2-interceptor.service';
import { Header, SessionKeys, deviceHeaders, webHeaders } from './request-headers';

export interface SendingOptions {
  /** Only the first member is sent. */
  query?: Record<string, string>;
  headers?: readonly Header[];
  /** Asks for another session than the one that is open here. */
  keys?: SessionKeys;
  /** Milliseconds, in place of the endpoint's. */
  timeout?: number;
  /** The request outlives the page. */
  keepalive?: boolean;
}

const ACCEPTED = { GET: 'application/json, application/pdf, */*', POST: 'application/json, */*' };

/** Turns an endpoint's row into one exchange. The receipt and the vendor portal bind it to their servers. */
export abstract class PortalSender {
  protected readonly environment = inject(ENVIRONMENT);
  protected readonly native = inject(NativeService);
  protected readonly http = inject(HttpExchange);
  protected readonly interceptor = inject(P2InterceptorService);

  protected abstract readonly endpoints: P2EndpointTable;
  /** Root of the endpoints that name none. */
  abstract readonly SERVER_URL: string;

  /**
   * Yields the parsed reply, or the `HttpReply` that holds a file; fails with a `TransportFailure`. An endpoint without
   * an address yields nothing.
   */
  sendRequest(
    key: P2ServiceType,
    body: unknown,
    params: P2UrlParams,
    options: SendingOptions = {},
  ): Observable<unknown> {
    return defer(() => {
      const endpoint = this.endpoints[key];
      if (!endpoint) return EMPTY;
      const exchange = this.exchange(endpoint, body ?? null, params, options);
      return endpoint.reply === 'raw' ? this.http.send(exchange) : this.http.sendForJson(exchange);
    });
  }

  private exchange(endpoint: P2Endpoint, body: unknown, params: P2UrlParams, options: SendingOptions): Exchange {
    const url = this.address(endpoint, body, params, options.query);
    const multipart = body instanceof FormData;
    const json = JSON.stringify(body);
    const { auth } = endpoint;
    const own = [this.environment.baseUrl, this.environment.reportSite].some((site) => isOnSite(url, site));
    const wanted = { json, multipart, auth, own, keys: options.keys, more: options.headers ?? [] };
    const onDevice = this.native.isDevice ? endpoint.onDevice : undefined;
    const method = onDevice?.method ?? endpoint.method;
    return {
      method,
      url,
      headers: this.native.isDevice
        ? deviceHeaders(wanted, onDevice?.accept ?? ACCEPTED[method], this.environment.productionSite)
        : webHeaders(wanted, params.src),
      body: method === 'GET' ? undefined : multipart ? body : json,
      timeout: options.timeout || endpoint.timeout,
      context: this.interceptor.mark,
      keepalive: options.keepalive,
    };
  }

  private address(endpoint: P2Endpoint, body: unknown, params: P2UrlParams, query?: Record<string, string>): string {
    try {
      if (endpoint.root === 'given') return webAddress(params.id);
      const { req, url } = record(body);
      const values: Record<string, () => string> = {
        id: () => safePath(params.id),
        url: () => safePath(text(url)),
        req: () => safeSegment(String(req)),
        src: () => safeSegment(params.src),
        appVersion: () => this.environment.appVersion,
      };
      const root = endpoint.root ? this.environment[endpoint.root] : this.SERVER_URL;
      const address = root + endpoint.path.replace(/\{(\w+)\}/g, (_, name: string) => values[name]());
      // A GET has no body that could say which file is wanted.
      const wanted = record(req)['q'];
      const [asked] = Object.entries(query ?? (endpoint.method === 'GET' && wanted ? { q: text(wanted) } : {}));
      return (
        (endpoint.tail ? withSegments(address, params.src, params.reqId, params.reqInitTime) : address) +
        (asked ? `?${new URLSearchParams([asked])}` : '')
      );
    } catch {
      throw new TransportFailure('status');
    }
  }
}

/** Fails for anything that isn't a web address. */
function webAddress(text: string): string {
  const url = new URL(text, location.href);
  if (url.protocol !== 'https:' && url.protocol !== 'http:') throw new RangeError(`${url.protocol} address`);
  return url.href;
}
