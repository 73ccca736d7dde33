import { sha512 } from '../digest';
import { Call, Endpoint, Refusal } from '../endpoint';
import { PortalSession } from './people';

export const RECEIPT = '/PAVEX/v2/svc';
export const VENDOR = '/yelt-gws';
export const VENDOR_TOKENS = '/yelt-oauth2';
/** The bare site, where the vendor portal finds a few operations of the receipt portal. */
export const SITE = '';

const CACHE_CONTROL = 'no-cache, no-store, must-revalidate, post-check=0, pre-check=0';
const SESSION_HEADERS = ['api-l2-id', 'api-l2-token', 'api-hs-id', 'api-hs-token', 'api-client-id', 'api-access-token'];
const DIGEST = /^[0-9a-f]{128}$/;
const REQUEST_ID = /^(pavex2|\d{1,10}_[A-Z]{0,5}_0\.19\.0_\d{1,10})$/;

export interface PortalCall<Req> extends Omit<Call, 'body'> {
  /** What stands in the address between the path and its end. */
  id: string[];
  req: Req;
  /** Whom the headers name; none while nobody is signed in. */
  session?: PortalSession;
  /** The mobile number whose code came along. */
  provenNumber?: string;
}

type Proof = 'captcha' | 'code';

export interface PortalEndpointRules<Req = never> {
  method?: 'GET' | 'POST';
  /** Always carries the session headers. */
  auth?: boolean;
  /** Without source, request id and time at the end of the address. */
  bare?: boolean;
  /** Sent without a body, and so with the digest of none. */
  bodiless?: boolean;
  /** Takes what it is sent as it stands, not out of an envelope. */
  unwrapped?: boolean;
  /** Takes the answer to the picture shown last, the code sent last, or both. What is sent may decide. */
  proof?: Proof | readonly Proof[] | ((req: Req) => Proof);
}

/** Thrown for a request that no real server would take: the app is wrong, not the user. */
export class Fault extends Refusal {
  constructor(readonly fault: string) {
    super(`E400:The sandbox refuses the request: ${fault}`);
  }
}

/** Refuses what a real server would refuse. A fault of the app is remembered, too, since a screen may hide it. */
export function portalEndpoint(endpoint: Endpoint) {
  return <Req = Record<string, unknown>>(
    roots: readonly string[],
    path: string,
    rules: PortalEndpointRules<Req>,
    handler: (call: PortalCall<Req>) => unknown,
  ): void => {
    for (const root of roots) {
      endpoint(root + path, (call) => {
        try {
          const fault = faultIn(call, rules);
          if (fault) throw new Fault(fault);
          const req = (rules.unwrapped ? call.body : (call.body as { req?: unknown } | undefined)?.req) as Req;
          const { proof = [] } = rules;
          const provenNumber = [typeof proof === 'function' ? proof(req) : proof]
            .flat()
            .map((wanted) => takeProof(call, wanted))
            .find(Boolean);
          const id = rules.bare ? call.tail : call.tail.slice(0, -3);
          return handler({ ...call, id, req, session: sessionOf(call, rules), provenNumber });
        } catch (error) {
          if (error instanceof Fault) call.state.portals.faults.push(`${root}${path}: ${error.fault}`);
          if (error instanceof Refusal)
            return { resp: { status: 'F', errDesc: error.errDesc, errCode: error.errCode } };
          throw error;
        }
      });
    }
  };
}

function faultIn(call: Call, { method = 'POST', auth, bare, bodiless }: PortalEndpointRules): string | undefined {
  const { headers } = call;
  const [source, requestId, time] = call.tail.slice(-3);
  // Only the web view's client accepts plain text, too.
  const fromDevice = !header(call, 'accept').includes('text/plain');
  const rightful: [unknown, string][] = [
    [call.method === method || (fromDevice && method === 'GET'), `${call.method} instead of ${method}`],
    [bare || (source && REQUEST_ID.test(requestId) && /^\d{13}$/.test(time)), `the address ends in ${call.tail}`],
    [bare || fromDevice || source === headers['api-ref-id'], `Api-Ref-Id ${headers['api-ref-id']}`],
    [header(call, 'cache-control') === CACHE_CONTROL && headers['pragma'] === 'no-cache', 'cache headers'],
    [isIntact(call, bodiless), 'Api-Integrity-Token'],
    [!auth || SESSION_HEADERS.every((name) => name in headers), 'no session headers'],
    [fromDevice || headers['lang'] === 'en', 'Lang'],
    [fromDevice || /^([0-9a-f]{128})?$/.test(header(call, 'api-nr-token')), 'Api-NR-Token'],
    [!fromDevice || !('lang' in headers || 'api-nr-token' in headers), "a browser's headers from a device"],
  ];
  return rightful.find(([right]) => !right)?.[1];
}

function isIntact(call: Call, bodiless = false): boolean {
  const digest = header(call, 'api-integrity-token');
  if (bodiless) return digest === sha512('null');
  if (header(call, 'content-type').startsWith('multipart/')) return digest === sha512('{}');
  // Of a GET the digest is over a body that stays at home.
  return call.method === 'GET' ? DIGEST.test(digest) : digest === sha512(call.bodyText);
}

function sessionOf(call: Call, { auth }: PortalEndpointRules): PortalSession | undefined {
  const clientId = header(call, 'api-client-id');
  const token = header(call, 'api-access-token');
  if (!clientId && !token) return undefined;
  const session = call.state.portals.sessions.find(
    (known) => known.clientId === clientId && sha512(known.accessToken) === token,
  );
  // What is open to everybody stays open to who comes with a session of yesterday.
  if (!session && auth) throw new Refusal('E401:Your session has ended. Please log in again.');
  return session;
}

/** Yields the number that a code was sent to. */
function takeProof(call: Call, proof: Proof): string | undefined {
  const { portals, codes } = call.state;
  if (proof === 'captcha') {
    const { id, answer = '' } = portals.captcha ?? {};
    portals.captcha = undefined;
    if (header(call, 'api-l2-id') === id && header(call, 'api-l2-token') === sha512(answer)) return undefined;
    throw new Refusal('E104:The characters do not match the picture.');
  }
  const [number, sent] = Object.entries(codes).find(([, { clientId }]) => clientId === header(call, 'api-hs-id')) ?? [];
  if (!number || !sent || !header(call, 'api-hs-token').endsWith(sha512(sent.code))) {
    throw new Refusal('E103:The code is not right.');
  }
  delete codes[number];
  return number;
}

function header({ headers }: Pick<Call, 'headers'>, name: string): string {
  return String(headers[name] ?? '');
}
