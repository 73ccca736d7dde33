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
