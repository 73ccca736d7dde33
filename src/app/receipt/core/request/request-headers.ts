import { sha512Hex } from '../../../core/security/csecurity.service';
import { isSignedIn, p2Local, p2Session } from '../state/storage-keys';

export type Header = readonly [name: string, value: string];

/** Whose request it is. */
export const CLIENT = 'Api-Client-Id';

export const NO_CACHE: readonly Header[] = [
  ['Cache-Control', 'no-cache, no-store, must-revalidate, post-check=0, pre-check=0'],
  ['Pragma', 'no-cache'],
  ['Expires', '0'],
];

/** With both of them every request counts as the user's. */
export interface SessionKeys {
  readonly clientId: string;
  readonly tokenDigest: string;
}

export interface HeaderRequest {
  /** The body's JSON text, also where no body is sent. */
  json: string;
  multipart: boolean;
  /** The endpoint asks for a session, whether there is one or not. */
  auth: boolean;
  /** The address is one of the department's own: others learn nothing of the session. */
  own: boolean;
  /** Of a session that isn't the one that is open here. */
  keys?: SessionKeys;
  /** Those of the call itself. */
  more: readonly Header[];
}

export function webHeaders({ json, multipart, auth, own, keys, more }: HeaderRequest, source: string): Header[] {
  return [
    ...(own && (auth || isSessionOpen()) ? [...codeHeaders(), ...userHeaders(keys)] : []),
    ['Api-Integrity-Token', sha512Hex(json)],
    ...(own ? [tabHeader()] : []),
    ...NO_CACHE,
    // A multipart form names its own content type, boundary included.
    ...contentType(multipart),
    ...more,
    ['Lang', 'en'],
    ['Api-Ref-Id', source],
  ];
}

export function deviceHeaders(
  { json, multipart, auth, own, keys, more }: HeaderRequest,
  accept: string,
  site: string,
): Header[] {
  return [
    ...NO_CACHE,
    ...contentType(multipart),
    ['Accept', accept],
    ...(own ? codeHeaders() : []),
    ['Api-Ref-Id', 'mpvx'],
    ['Origin', site],
    ['Referer', `${site}/`],
    ...(own && (auth || isSessionOpen()) ? userHeaders(keys) : []),
    ['Api-Integrity-Token', sha512Hex(json)],
    ...more,
  ];
}

/** Somebody is signed in, or a code or a captcha is being answered. */
function isSessionOpen(): boolean {
  return (
    isSignedIn() ||
    (p2Session.has('o_data_1') && p2Session.has('o_data_4')) ||
    (p2Session.has('c_data_1') && p2Session.has('c_data_2') && p2Session.has('c_data_3'))
  );
}

function codeHeaders(): Header[] {
  const type = p2Session.get('o_data_4');
  return [
    ['Api-L2-Id', p2Session.get('c_data_1') ?? ''],
    ['Api-L2-Token', p2Session.get('c_data_3') ?? ''],
    ['Api-HS-Id', p2Session.get('o_data_1') ?? ''],
    // Servers know "null" as a code that isn't complete yet.
    ['Api-HS-Token', type ? type + (p2Session.get('o_data_5') ?? 'null') : ''],
  ];
}

function userHeaders(keys?: SessionKeys): Header[] {
  return [
    [CLIENT, keys?.clientId ?? p2Session.get('o_data_6') ?? ''],
    ['Api-Access-Token', keys?.tokenDigest ?? p2Session.get('o_data_7') ?? ''],
    ['Api-URole', p2Session.get('o_data_8') ?? ''],
  ];
}

function tabHeader(): Header {
  const tab = p2Local.get('unique-tab-id');
  return ['Api-NR-Token', tab ? sha512Hex(tab) : ''];
}

function contentType(multipart: boolean): Header[] {
  return multipart ? [] : [['Content-Type', 'application/json']];
}
