import { inject } from '@angular/core';
import { Observable, catchError, concatMap, defer, of, throwError } from 'rxjs';
import { ENVIRONMENT } from '../../../core/environment/environment';
import { HttpReply, TransportFailure } from '../../../core/request/exchange';
import { readableFailure } from '../../../core/request/readable-failure';
import { P2DialogsService } from '../dialogs/p2-dialogs.service';
import { tenDigitNumber } from '../state/instance-ids';
import { p2Local } from '../state/storage-keys';
import { P2ServiceType } from './endpoints';
import { P2RequestEnvelope, P2ResponseBody, P2ResponseEnvelope, P2UrlParams, envelopeFrom } from './envelope';
import { P2ErrorService, REQUEST_TIMED_OUT } from './p2-error.service';
import { PortalSender, SendingOptions } from './portal-sender';
import { Reply, ReplyTest } from './reply-tests';

export interface CallOptions extends SendingOptions {
  /** What the endpoint's address takes. */
  id?: string;
  /** The payload without its envelope, an empty record whatever the payload, or nothing. */
  body?: 'plain' | 'empty' | 'none';
  /** Sends without showing the loader. */
  silent?: boolean;
  /** Fails with the `TransportFailure` itself, so that the caller can read what the server sent. */
  rawFailure?: boolean;
}

/** What all requests of the receipt and vendor portals share. A failure is one text, ready to show. */
export abstract class PortalRequestFrame {
  protected abstract readonly network: PortalSender;
  protected readonly environment = inject(ENVIRONMENT);
  private readonly dialogs = inject(P2DialogsService);
  private readonly errors = inject(P2ErrorService);

  readonly timeoutMsg = REQUEST_TIMED_OUT;

  jsonFormation(req: unknown): P2RequestEnvelope {
    return { req, src: {} };
  }

  urlParamFormation(): P2UrlParams {
    const engine = p2Local.get('p2-engine-id');
    return {
      id: '10',
      src: this.environment.isMobileApp ? 'mpvx' : 'pvx',
      reqId: engine ? [engine, this.environment.appVersion, tenDigitNumber()].join('_') : 'pavex2',
      reqInitTime: String(Date.now()),
    };
  }

  /** Rows whose value is the answer with its status; `Data` is what its `data` holds. */
  protected resp<Usual = unknown>(endpoint: P2ServiceType, test: ReplyTest, options?: CallOptions) {
    return <Data = Usual>(payload: unknown = {}): Observable<P2ResponseBody<Data>> =>
      this.exchange(endpoint, payload, test, options);
  }

  /** Rows whose value is the data alone. */
  protected data<Usual = unknown>(endpoint: P2ServiceType, test: ReplyTest, options?: CallOptions) {
    return <Data = Usual>(payload: unknown = {}): Observable<Data> => this.exchange(endpoint, payload, test, options);
  }

  /** Rows whose value is the whole reply. */
  protected reply<Usual = unknown>(endpoint: P2ServiceType, test: ReplyTest, options?: CallOptions) {
    return <Data = Usual>(payload: unknown = {}): Observable<P2ResponseEnvelope<Data>> =>
      this.exchange(endpoint, payload, test, options);
  }

  /** Each listener sends once. Nothing is sent again. */
  protected exchange<Value>(
    endpoint: P2ServiceType,
    payload: unknown,
    test: ReplyTest,
    options?: CallOptions,
  ): Observable<Value> {
    return this.answer(this.send(endpoint, payload, options), test);
  }

  protected answer<Value>(reply: Observable<unknown>, test: ReplyTest): Observable<Value> {
    return reply.pipe(
      concatMap((reply) => this.judged<Value>(envelopeFrom(reply), test)),
      readableFailure(),
    );
  }

  /** Rows whose value is a file. */
  protected file(endpoint: P2ServiceType, payload: unknown, options?: CallOptions): Observable<HttpReply> {
    return (this.send(endpoint, payload, options) as Observable<HttpReply>).pipe(readableFailure());
  }

  private send(
    endpoint: P2ServiceType,
    payload: unknown,
    { id, body, silent, rawFailure, ...sending }: CallOptions = {},
  ): Observable<unknown> {
    const request = defer(() => {
      const params = { ...this.urlParamFormation(), ...(id === undefined ? {} : { id }) };
      return this.network.sendRequest(endpoint, this.bodyOf(payload, body), params, sending);
    });
    return this.told(request, { silent, rawFailure });
  }

  /** Under the loader, and failing with a text. */
  protected told(sending: Observable<unknown>, { silent, rawFailure }: CallOptions = {}): Observable<unknown> {
    const request = sending.pipe(
      catchError((failure: TransportFailure) =>
        throwError(() => (rawFailure ? failure : this.errors.parseFailure(failure))),
      ),
    );
    return silent ? request : this.dialogs.underLoader(request);
  }

  private bodyOf(payload: unknown, form: CallOptions['body']): unknown {
    switch (form) {
      case 'plain':
        return payload;
      case 'empty':
        return {};
      case 'none':
        return null;
      default:
        return this.jsonFormation(payload);
    }
  }

  private judged<Value>(reply: Reply, { accepts, value, failure, verbatim }: ReplyTest): Observable<Value> {
    if (accepts(reply)) return of(value(reply) as Value);
    const text = typeof failure === 'string' ? failure : failure(reply);
    return throwError(() => (verbatim && text) || this.errors.parseMsg(text));
  }
}
