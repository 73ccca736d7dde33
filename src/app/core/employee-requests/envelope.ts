import type { SourceBlock } from '../employee-configuration/source-device';
import { Raw, text } from '../request/answer';

export interface RequestEnvelope {
  req: unknown;
  src: SourceBlock;
}

/** The values at the end of a request's address. */
export interface RequestUrlParams {
  id: string;
  src: string;
  reqId: string;
  reqInitTime: string;
}

/** What servers answer. Whoever takes the data reads it through the readers of `core/request/answer`. */
export interface ResponseBody {
  status: string;
  data?: unknown;
  extras?: unknown;
  /** None where the server gave no reason. */
  errDesc?: string;
  errCode?: unknown;
  msg: string;
}

export interface ResponseEnvelope {
  resp: ResponseBody;
}

export function readResponse(resp: Raw): ResponseBody {
  const { status, errDesc, msg } = resp;
  return {
    ...resp,
    status: text(status),
    errDesc: errDesc === undefined || errDesc === null ? undefined : text(errDesc),
    msg: text(msg),
  };
}

/** Modes of requests that link user IDs or change the profile. */
export const Mode = { OTP: 'OTP', ADD: 'ADD', UPDATE: 'UPDATE', DELETE: 'DELETE', AUTH: 'AUTH' } as const;
export type Mode = keyof typeof Mode;

export const MpinMode = { FORGOT: 'FORGOT', RESEND: 'RESEND', VERIFY: 'VERIFY', UPDATE: 'UPDATE' } as const;
export type MpinMode = keyof typeof MpinMode;

export const INBOXNOTIFICATION = { INBOXTYPE: 'inboxType', INBOX: 'inbox' } as const;
