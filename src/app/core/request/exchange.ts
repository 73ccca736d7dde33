import { HttpClient, HttpContext, HttpErrorResponse, HttpHeaders, HttpResponse } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { Observable, TimeoutError, catchError, defer, from, map, throwError, timeout } from 'rxjs';
import { FormPart, NativeRequestFailure } from '../../native/contract';
import { NativeService } from '../../native/native.service';
import { base64FromBytes, bytesFromBase64 } from './base64';

/** One request as it goes out, whichever portal sends it. */
export interface Exchange {
  method: 'GET' | 'POST';
  url: string;
  headers: readonly (readonly [name: string, value: string])[];
  /** JSON text, so that a digest over it is a digest over what is sent; or a multipart form. */
  body?: string | FormData;
  /** Milliseconds until the request counts as timed out; none waits for ever. */
  timeout?: number;
  /** Marks for interceptors of the web view's client. */
  context?: HttpContext;
  /** Outlives the page that sent it. */
  keepalive?: boolean;
}

export interface HttpReply {
  status: number;
  /** By their names in lower case. */
  headers: ReadonlyMap<string, string>;
  bytes: Uint8Array<ArrayBuffer>;
}

/** Why an exchange gave no usable reply. */
export class TransportFailure {
  constructor(
    readonly kind: 'status' | 'timeout' | 'unreadable',
    /** The HTTP status; 0 when no connection was made. */
    readonly status = 0,
    /** What the server sent with an error status. */
    readonly bytes?: Uint8Array,
  ) {}
}

/** The lowest status that tells of an error. */
const FIRST_ERROR = 400;

/** Sends an exchange through the phone's HTTP client on a device and through the web view's elsewhere. */
@Injectable({ providedIn: 'root' })
export class HttpExchange {
  private readonly http = inject(HttpClient);
  private readonly native = inject(NativeService);

  /** Each listener sends the request anew; leaving before the reply abandons it. */
  send(exchange: Exchange): Observable<HttpReply> {
    return this.native.isDevice ? this.sendFromDevice(exchange) : this.sendFromWebView(exchange);
  }

  sendForJson(exchange: Exchange): Observable<unknown> {
    return this.send(exchange).pipe(
      map((reply) => {
        try {
          return JSON.parse(new TextDecoder().decode(reply.bytes)) as unknown;
        } catch {
          throw new TransportFailure('unreadable', reply.status);
        }
      }),
    );
  }

  private sendFromWebView(exchange: Exchange): Observable<HttpReply> {
    let headers = new HttpHeaders();
    for (const [name, value] of exchange.headers) headers = headers.append(name, value);
    const reply = this.http
      .request(exchange.method, exchange.url, {
        body: exchange.body,
        headers,
        context: exchange.context,
        keepalive: exchange.keepalive,
        observe: 'response',
        responseType: 'arraybuffer',
      })
      .pipe(map(replyFrom));
    return (exchange.timeout ? reply.pipe(timeout({ first: exchange.timeout })) : reply).pipe(
      catchError((error: unknown) => throwError(() => failureFrom(error))),
    );
  }

  private sendFromDevice(exchange: Exchange): Observable<HttpReply> {
    return defer(() => from(this.callDevice(exchange)));
  }

  private async callDevice({ method, url, headers, body, timeout: limit }: Exchange): Promise<HttpReply> {
    const sent = body instanceof FormData ? await formParts(body) : body;
    const request = { method, url, headers: Object.fromEntries(headers), body: sent, timeout: limit };
    const reply = await this.native.call('Http.send', request).catch((error: NativeRequestFailure | undefined) => {
      const answered = error?.body === undefined ? undefined : bytesFromBase64(error.body);
      throw new TransportFailure(error?.timedOut ? 'timeout' : 'status', error?.status ?? 0, answered);
    });
    const bytes = bytesFromBase64(reply.body);
    if (reply.status >= FIRST_ERROR) throw new TransportFailure('status', reply.status, bytes);
    // Phones read headers as UTF-8, which the platform's own collection refuses.
    const named = Object.entries(reply.headers).map(([name, value]) => [name.toLowerCase(), value] as const);
    return { status: reply.status, headers: new Map(named), bytes };
  }
}

function replyFrom(response: HttpResponse<ArrayBuffer>): HttpReply {
  const names = response.headers.keys();
  const headers = new Map(names.map((name) => [name.toLowerCase(), response.headers.get(name) ?? '']));
  return { status: response.status, headers, bytes: new Uint8Array(response.body ?? new ArrayBuffer(0)) };
}

function failureFrom(error: unknown): TransportFailure {
  if (error instanceof TimeoutError) return new TransportFailure('timeout');
  if (!(error instanceof HttpErrorResponse)) return new TransportFailure('status');
  const body: unknown = error.error;
  return new TransportFailure('status', error.status, body instanceof ArrayBuffer ? new Uint8Array(body) : undefined);
}

async function formParts(form: FormData): Promise<FormPart[]> {
  const parts: FormPart[] = [];
  for (const [name, value] of form.entries()) {
    parts.push(
      typeof value === 'string'
        ? { name, text: value }
        : {
            name,
            file: {
              name: value.name,
              type: value.type,
              content: base64FromBytes(new Uint8Array(await value.arrayBuffer())),
            },
          },
    );
  }
  return parts;
}
