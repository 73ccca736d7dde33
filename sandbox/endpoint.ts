import { setTimeout as wait } from 'node:timers/promises';
import { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';
import type { Control, Switch } from './control';
import { pathOf } from './paths';
import type { SandboxState } from './state';

export interface Call<Body = unknown> {
  method: string;
  /** What follows the endpoint's path in the address, segment by segment, decoded. */
  tail: string[];
  query: Record<string, string>;
  headers: Record<string, string | string[] | undefined>;
  body: Body;
  /** The body as it came, for digests over it. */
  bodyText: string;
  state: SandboxState;
  /** For headers of the answer, such as a file's name. */
  reply: FastifyReply;
}

/** Returns the JSON reply, or bytes or text to be sent as they are. */
export type Handler<Body> = (call: Call<Body>) => unknown;

/** Registers the handler for a path and all that follows it; the longest matching path wins. */
export type Endpoint = <Body = unknown>(path: string, handler: Handler<Body>) => void;

/** Thrown by a handler to answer with a failure. */
export class Refusal extends Error {
  constructor(
    readonly errDesc: string,
    readonly errCode?: number,
  ) {
    super(errDesc);
  }
}

export function success(data?: unknown, more: object = {}) {
  return { resp: { status: 'S', data, ...more } };
}

export function failure(errDesc?: string, errCode?: number) {
  return { resp: { status: 'E', errDesc, errCode } };
}

export function endpoints(app: FastifyInstance, control: Control): Endpoint {
  return (path, handler) => {
    const answer = async (request: FastifyRequest, reply: FastifyReply) => {
      const { method, url, headers, body } = request;
      control.record({ method, url, headers, body, time: Date.now() });
      const change = control.take(url);
      if (change.delay) {
        await wait(change.delay);
      }
      if (change.status) {
        reply.code(change.status);
      }
      if (change.body !== undefined) {
        return reply.type('text/html').send(change.body);
      }
      if (change.errCode !== undefined || change.errDesc !== undefined) {
        return reply.send(failure(change.errDesc, change.errCode));
      }
      if (change.status && change.status >= 400) {
        return reply.send();
      }
      const tail = pathOf(url).slice(path.length).split('/').filter(Boolean).map(decodeURIComponent);
      const query = request.query as Record<string, string>;
      const bodyText = request.bodyText ?? '';
      const call = { method, tail, query, headers, body: body as never, bodyText, state: control.state, reply };
      return reply.send(changed(await handled(() => handler(call)), change));
    };
    app.all(path, answer);
    app.all(`${path}/*`, answer);
  };
}

async function handled(work: () => unknown): Promise<unknown> {
  try {
    return await work();
  } catch (error) {
    if (error instanceof Refusal) {
      return failure(error.errDesc, error.errCode);
    }
    throw error;
  }
}

function changed(answer: unknown, change: Switch): unknown {
  if (!isRecord(answer)) {
    return answer;
  }
  const result = change.merge ? merged(answer, change.merge) : answer;
  if (change.noData && isRecord(result['resp'])) {
    return { ...result, resp: { ...result['resp'], data: undefined } };
  }
  return result;
}

function merged(below: Record<string, unknown>, above: object): Record<string, unknown> {
  const result = { ...below };
  for (const [key, value] of Object.entries(above)) {
    const old = result[key];
    result[key] = isRecord(old) && isRecord(value) ? merged(old, value) : value;
  }
  return result;
}

function isRecord(value: unknown): value is Record<string, unknown> {
  return typeof value === 'object' && value !== null && Object.getPrototypeOf(value) === Object.prototype;
}
