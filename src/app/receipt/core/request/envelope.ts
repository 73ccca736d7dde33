import { Raw, isRecord, text } from '../../../core/request/answer';

export interface P2RequestEnvelope {
  req: unknown;
  src: Record<string, never>;
}

/** The values in a request's address. */
export interface P2UrlParams {
  /** A service id, service path or whole address, for the endpoints that take one. */
  id: string;
  src: string;
  reqId: string;
  reqInitTime: string;
}

export interface P2ResponseBody<Data = unknown> {
  /** "S" success, "F" failure, "P" pending. */
  status?: string;
  data?: Data;
  errDesc?: string;
  errCode?: number | string;
  msg?: string;
  /** Of assets: parts separated by "|", the second beginning with the generation time. */
  genTime?: string;
}

/** What services answer. Those of payments put `status` and `res` at the top. */
export interface P2ResponseEnvelope<Data = unknown> {
  resp?: P2ResponseBody<Data>;
  output?: P2ResponseBody<Data>;
  status?: string;
  statusDesc?: string;
  res?: Data;
  [field: string]: unknown;
}

const BODY_TEXTS = ['status', 'errDesc', 'msg', 'genTime'];
const ENVELOPE_TEXTS = ['status', 'statusDesc'];

/** A reply as it was sent, but what should be a text is one, or absent. */
export function envelopeFrom(reply: unknown): P2ResponseEnvelope | null {
  // Some services answer with a mere text.
  if (!isRecord(reply)) return reply as null;
  const { resp, output, ...rest } = reply;
  return {
    ...withTexts(rest, ENVELOPE_TEXTS),
    ...(isRecord(resp) && { resp: withTexts(resp, BODY_TEXTS) }),
    ...(isRecord(output) && { output: withTexts(output, BODY_TEXTS) }),
  };
}

function withTexts(raw: Raw, names: readonly string[]): Raw {
  const read = (value: unknown) => (value === '' ? value : text(value) || undefined);
  const present = names.filter((name) => name in raw);
  return { ...raw, ...Object.fromEntries(present.map((name) => [name, read(raw[name])])) };
}
