import { Call, Endpoint, Refusal } from '../endpoint';
import { sha512 } from '../digest';
import { Session } from './accounts';

const CACHE_CONTROL = 'no-cache, no-store, must-revalidate, post-check=0, pre-check=0';
const SOURCE_FIELDS = ['srcId', 'udid', 'build', 'os', 'mac', 'ip', 'model'];
const AUTHENTICATION = ['app-client-id', 'app-uid', 'app-rid', 'app-utype', 'app-access-token'];

/** What an id behind the one path of all lookups yields. */
export type Lookup = (call: EmployeeCall<Record<string, string>>) => unknown[];

export interface EmployeeCall<Req> extends Omit<Call, 'body'> {
  /** The id in the address; empty where the endpoint has none. */
  id: string;
  req: Req;
  /** The device that the address names. */
  udid: string;
  /** Whom the headers name; none while nobody is signed in. */
  session?: Session;
}

export interface EmployeeEndpointRules {
  method?: 'GET' | 'POST';
  /** The address ends in the tail alone, or in nothing. */
  ending?: 'id' | 'tail' | 'bare';
  auth?: boolean;
  /** The record comes without an envelope. */
  plain?: boolean;
}

/** Refuses what a real server would refuse, with a text that names the fault. */
export function employeeEndpoint(endpoint: Endpoint) {
  return <Req = Record<string, unknown>>(
    path: string,
    rules: EmployeeEndpointRules,
    handler: (call: EmployeeCall<Req>) => unknown,
  ): void =>
    endpoint(path, (call) => {
      const { method = 'POST', ending = 'id', auth = false, plain = false } = rules;
      demand(call.method === method, `${call.method} instead of ${method}`);
      const tail = [...call.tail];
      const id = ending === 'id' ? (tail.shift() ?? '') : '';
      demand(ending === 'bare' ? tail.length === 0 : isTail(tail), `the address ends in "${call.tail.join('/')}"`);
      demand(/^[\w ]+\|.+/.test(header(call, 'app-version')), 'App-Version');
      demand(header(call, 'cache-control') === CACHE_CONTROL && header(call, 'pragma') === 'no-cache', 'cache headers');
      const body = (call.body ?? {}) as { req?: unknown; src?: Record<string, unknown> };
      if (method === 'POST' && !plain) {
        demand(
          SOURCE_FIELDS.every((field) => typeof body.src?.[field] === 'string'),
          `src ${JSON.stringify(body.src)}`,
        );
      }
      const session = auth ? sessionOf(call) : undefined;
      return handler({ ...call, id, udid: tail[1] ?? '', session, req: (plain ? call.body : body.req) as Req });
    });
}

export function demand(right: unknown, fault: string): asserts right {
  if (!right) throw new Refusal(`E400:The sandbox refuses the request: ${fault}`);
}

/** The record holds these fields and no others, each a text. */
export function demandFields(req: object, ...fields: string[]): void {
  const given = Object.entries(req);
  const right = given.every(([name, value]) => fields.includes(name) && typeof value === 'string');
  demand(right && given.length === fields.length, `fields ${JSON.stringify(req)} instead of ${fields.join(', ')}`);
}

function isTail([src, reqId, time, ...more]: string[]): boolean {
  return Boolean(src && reqId && /^\d{13}$/.test(time ?? '')) && more.length === 0;
}

function header({ headers }: Pick<Call, 'headers'>, name: string): string {
  return String(headers[name] ?? '');
}

function sessionOf(call: Call): Session | undefined {
  for (const name of AUTHENTICATION) demand(call.headers[name] !== undefined, `without the header ${name}`);
  const token = header(call, 'app-access-token');
  if (!token) return undefined;
  const session = call.state.sessions.find(({ accessToken }) => sha512(accessToken) === token);
  if (!session || session.clientId !== header(call, 'app-client-id')) {
    throw new Refusal('E511:Session timed out! please login', 511);
  }
  demand(session.userType === header(call, 'app-utype'), 'App-UType');
  return session;
}
