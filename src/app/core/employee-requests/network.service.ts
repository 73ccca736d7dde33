import { Injectable, inject } from '@angular/core';
import { Observable, defer, tap } from 'rxjs';
import { NativeService } from '../../native/native.service';
import { Config } from '../employee-configuration/config';
import { SourceDevice } from '../employee-configuration/source-device';
import { DEPLOYMENT_MODES, ENVIRONMENT, defaultAppVersion } from '../environment/environment';
import { isOnSite, withSegments } from '../request/address';
import { HttpExchange, TransportFailure } from '../request/exchange';
import { User } from '../employee-session/user';
import { ENDPOINTS, Endpoint, ServiceType } from './endpoints';
import { RequestUrlParams } from './envelope';

const SERVICE_PATHS = {
  [DEPLOYMENT_MODES.SIT]: '/mobile/sit',
  [DEPLOYMENT_MODES.UAT]: '/mobileapp',
  [DEPLOYMENT_MODES.PROD]: '/mobile',
};

const NO_CACHE = [
  ['Cache-Control', 'no-cache, no-store, must-revalidate, post-check=0, pre-check=0'],
  ['Pragma', 'no-cache'],
  ['Expires', '0'],
] as const;

/** The only road by which an employee-portal request reaches a server. It knows nothing of what a reply means. */
@Injectable({ providedIn: 'root' })
export class NetworkService {
  private readonly environment = inject(ENVIRONMENT);
  private readonly native = inject(NativeService);
  private readonly http = inject(HttpExchange);
  private readonly user = inject(User);
  private readonly config = inject(Config);
  private readonly sourceDevice = inject(SourceDevice);

  readonly SERVER_URL = this.environment.baseUrl + SERVICE_PATHS[this.environment.deployMode];
  readonly PAVEX_URL = this.environment.baseUrl + '/pavexappsvc/svc/rest';

  get headerAppVersion(): string {
    return this.native.isDevice ? `${this.sourceDevice.getSrcId()}|${this.sourceDevice.getBuild()}` : defaultAppVersion;
  }

  /** Yields the parsed reply, or the whole reply of a raw endpoint; fails with a `TransportFailure`. */
  sendRequest(
    serviceType: ServiceType,
    body: unknown,
    params: RequestUrlParams,
    hideKeyboard = true,
  ): Observable<unknown> {
    return defer(() => {
      if (hideKeyboard) this.native.tell('Keyboard.hide');
      const endpoint: Endpoint = ENDPOINTS[serviceType];
      const url = this.address(endpoint, body, params);
      const exchange = {
        method: endpoint.method,
        url,
        headers: this.headers(endpoint, url, body),
        body: endpoint.method === 'GET' ? undefined : body instanceof FormData ? body : JSON.stringify(body),
        timeout: this.timeout(endpoint),
        keepalive: endpoint.keepalive,
      };
      const reply: Observable<unknown> =
        endpoint.reply === 'raw' ? this.http.send(exchange) : this.http.sendForJson(exchange);
      return reply.pipe(
        tap({
          error: (failure: TransportFailure) =>
            console.error(`Request failed (${failure.kind}, ${failure.status}): ${withoutQuery(url)}`),
        }),
      );
    });
  }

  getAboutUsPageURL = () => this.environment.baseUrl + '/DashBoard/aboutUsStaticPageGet.html';
  getTermsPageURL = () => this.environment.baseUrl + '/DashBoard/termsStaticPageGet.html';
  getPrivacyPolicyPageURL = () => this.environment.baseUrl + '/DashBoard/privacyPolicyGet.html';
  getContactUsPageURL = () => this.environment.baseUrl + '/DashBoard/contectUsStaticPageGet.html';
  getFaqPageURL = () => this.environment.baseUrl + '/pavexappsvc/faq.html';

  private address({ root, path, ending }: Endpoint, body: unknown, params: RequestUrlParams): string {
    if (ending === 'given') return (body as { url: string }).url;
    const address = (root === 'pavex' ? this.PAVEX_URL : this.SERVER_URL) + path;
    const tail = [params.src, params.reqId, params.reqInitTime];
    switch (ending) {
      case 'bare':
        return address;
      case 'tail':
        return withSegments(address, ...tail);
      case 'id':
        return withSegments(address, params.id, ...tail);
    }
  }

  private headers(endpoint: Endpoint, url: string, body: unknown): [string, string][] {
    const session = endpoint.auth && isOnSite(url, this.environment.baseUrl) ? this.authentication() : [];
    // An application PDF needs the session, and nothing else that a phone's requests say of themselves.
    if (endpoint.ending === 'given' && this.native.isDevice) return [['Accept', 'application/pdf'], ...session];
    const headers: [string, string][] = [
      ['App-Version', this.headerAppVersion],
      ...NO_CACHE.map(([name, value]): [string, string] => [name, value]),
    ];
    const post = endpoint.method === 'POST';
    // A multipart form names its own content type, boundary included.
    const named = !(body instanceof FormData) && (post || !this.native.isDevice);
    if (named) headers.push(['Content-Type', 'application/json']);
    if (this.native.isDevice) headers.push(['Accept', post ? 'application/json' : 'application/json, application/pdf']);
    else headers.push(['Lang', this.config.getLang() === 'ben' ? 'bn' : 'en']);
    return [...headers, ...session];
  }

  private authentication(): [string, string][] {
    const session = this.user.getSessionData();
    return [
      ['App-Client-id', session?.getClientId() ?? ''],
      ['App-UID', this.user.getCurrentUserId()],
      ['App-RID', this.user.getCurrentRoleAbbr()],
      ['App-UType', this.user.getUserType()],
      ['App-Access-Token', session?.getAccessToken() ?? ''],
    ];
  }

  private timeout({ timeout, ending }: Endpoint): number | undefined {
    if (ending === 'given' && this.native.isDevice) return undefined;
    return timeout === 'server' ? this.config.getReqTimeOut() : timeout;
  }
}

/** Queries of application PDFs name people and applications: they don't belong in a log. */
function withoutQuery(url: string): string {
  return url.split('?')[0] ?? '';
}
