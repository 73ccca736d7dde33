import { Injectable, inject } from '@angular/core';
import {
  MonoTypeOperatorFunction,
  Observable,
  Subject,
  catchError,
  concatMap,
  defer,
  map,
  of,
  retry,
  takeUntil,
  throwError,
} from 'rxjs';
import { SourceDevice } from '../employee-configuration/source-device';
import { ENVIRONMENT } from '../environment/environment';
import { Raw, isRecord, record } from '../request/answer';
import { HttpReply, TransportFailure } from '../request/exchange';
import { LostAnswer } from '../request/lost-answer';
import { readableFailure } from '../request/readable-failure';
import { refusalIn } from '../request/refusal';
import { SOMETHING_WENT_WRONG } from '../request/server-text';
import { User } from '../employee-session/user';
import { ServiceType } from './endpoints';
import { RequestEnvelope, RequestUrlParams, ResponseBody, readResponse } from './envelope';
import { ErrorService, SESSION_ENDED } from './error.service';
import { NetworkService } from './network.service';

/** A request method: sends when listened to, then yields one value or fails with one text that is ready to show. */
export type Operation<Body, Value> = (body: Body) => Observable<Value>;

/** Bodies that arrive wrapped, with what else the call needs beside them. */
export interface Wrapped {
  req: unknown;
}

/** Whose text a refusal shows: the part after the code, acting on special codes; or all of it, acting on nothing. */
type FailureText = 'parsed' | 'raw';

interface CallOptions {
  /** The id in the address; "10" where the operation has none. */
  id?: string;
  failure?: FailureText;
  /** Sent again up to twice when no reply comes. */
  resent?: boolean;
  hideKeyboard?: boolean;
  /** Goes on when `_demoReqCall` abandons the other requests. */
  uninterrupted?: boolean;
  /** The build's `nativeNetworkCall` switch takes their time-outs for statuses. */
  nativeFailure?: boolean;
  /** Files something on the server: when its answer is lost, it fails with a `LostAnswer` in place of a text. */
  submits?: boolean;
}

const RESENT_TIMES = 2;

/** What all employee requests share: envelope, address values, abandoning, resending and failure texts. */
@Injectable({ providedIn: 'root' })
export class RequestFrame {
  private readonly network = inject(NetworkService);
  private readonly errors = inject(ErrorService);
  private readonly sourceDevice = inject(SourceDevice);
  private readonly environment = inject(ENVIRONMENT);
  private readonly user = inject(User);

  /** An abandoned request ends without value or failure, so that its caller's clean-up runs. */
  readonly abandoned = new Subject<void>();
  readonly timeoutMsg = "Sorry, it's taking longer than usual!";

  jsonFormation(req: unknown): RequestEnvelope {
    return { req, src: this.sourceDevice.getJSONObject() };
  }

  urlParamFormation(): RequestUrlParams {
    return {
      id: '10',
      src: this.sourceDevice.getSrcId(),
      reqId: this.sourceDevice.getUdId(),
      reqInitTime: String(Date.now()),
    };
  }

  yieldingResp(endpoint: ServiceType, options?: CallOptions) {
    return this.yielding(endpoint, (resp) => resp, options);
  }

  yieldingData(endpoint: ServiceType, options?: CallOptions) {
    return this.yielding(endpoint, ({ data }) => data, options);
  }

  yieldingTrue(endpoint: ServiceType, options?: CallOptions) {
    return this.yielding(endpoint, () => true as const, options);
  }

  unwrapping(endpoint: ServiceType, options?: CallOptions): Operation<Wrapped, unknown> {
    const send = this.yieldingData(endpoint, { failure: 'raw', ...options });
    return ({ req }) => send(req);
  }

  /** Sends the caller's record in its envelope and yields what is made of the answer, once it is a success. */
  yielding<Value>(
    endpoint: ServiceType,
    read: (resp: ResponseBody) => Value,
    options: CallOptions = {},
  ): Operation<unknown, Value> {
    const accept = (resp: ResponseBody) => this.accepted(resp, options.failure).pipe(map(read));
    return (body) => this.exchange(endpoint, () => this.jsonFormation(body), accept, options);
  }

  exchange<Value>(
    endpoint: ServiceType,
    body: () => unknown,
    take: (resp: ResponseBody) => Observable<Value>,
    options: CallOptions = {},
  ): Observable<Value> {
    return defer(() => {
      const session = this.user.getSessionData();
      return this.send(endpoint, body, options).pipe(
        concatMap((reply) => {
          const { resp } = record(reply);
          if (!isRecord(resp)) return this.unanswered(SOMETHING_WENT_WRONG, options);
          // A late answer must not end the session that somebody has begun since.
          const endsAnother = SESSION_ENDED.includes(resp['errCode']) && session !== this.user.getSessionData();
          return take(readResponse(endsAnother ? { ...resp, errCode: undefined } : resp));
        }),
      );
    }).pipe(readableFailure());
  }

  /** A refusal comes as an envelope where the document should be. */
  document(endpoint: ServiceType, body: () => unknown, options: CallOptions = {}): Observable<HttpReply> {
    return this.send(endpoint, body, options).pipe(
      concatMap((answer) => {
        const reply = answer as HttpReply;
        const refusal = refusalIn<Raw & { status?: string }>(reply.bytes);
        return refusal
          ? this.accepted(readResponse(refusal), options.failure ?? 'raw').pipe(map(() => reply))
          : of(reply);
      }),
      readableFailure(),
    );
  }

  private send(endpoint: ServiceType, body: () => unknown, options: CallOptions): Observable<unknown> {
    return defer(() => {
      const params = { ...this.urlParamFormation(), ...(options.id === undefined ? {} : { id: options.id }) };
      const reply = this.network.sendRequest(endpoint, body(), params, options.hideKeyboard);
      return options.resent ? reply.pipe(retry(RESENT_TIMES)) : reply;
    }).pipe(
      options.uninterrupted ? same() : takeUntil(this.abandoned),
      catchError((failure: TransportFailure) => {
        const text = this.transportText(failure, options);
        return wasTurnedAway(failure) ? this.fail(text) : this.unanswered(text, options);
      }),
    );
  }

  accepted(resp: ResponseBody, failure: FailureText = 'parsed'): Observable<ResponseBody> {
    if (resp.status === 'S') return of(resp);
    return this.fail(failure === 'parsed' ? this.errors.parseMsg(resp.errDesc, resp.errCode) : (resp.errDesc ?? ''));
  }

  private transportText(failure: TransportFailure, { nativeFailure }: CallOptions): string {
    const byStatus = nativeFailure && this.environment.nativeNetworkCall;
    if (failure.kind === 'timeout' && !byStatus) return this.timeoutMsg;
    return failure.kind === 'unreadable' ? SOMETHING_WENT_WRONG : this.errors.parseError(failure.status);
  }

  private unanswered(text: string, { submits }: CallOptions): Observable<never> {
    return submits ? throwError(() => new LostAnswer(text || SOMETHING_WENT_WRONG)) : this.fail(text);
  }

  fail(text: string): Observable<never> {
    return throwError(() => text || SOMETHING_WENT_WRONG);
  }
}

/** The server took nothing; behind any other failure the request may have been carried out. */
function wasTurnedAway({ kind, status }: TransportFailure): boolean {
  return kind === 'status' && status >= 400 && status < 500;
}

function same<T>(): MonoTypeOperatorFunction<T> {
  return (source) => source;
}
