import type { SourceBlock } from '../configuration/source-device';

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

export interface ResponseBody<T = unknown> {
  status: string;
  data?: T;
  extras?: unknown;
  errDesc?: string | null;
  errCode?: number | string;
  msg?: string;
}

export interface ResponseEnvelope<T = unknown> {
  resp: ResponseBody<T>;
}

/** Modes of requests that link user IDs or change the profile. */
export const Mode = { OTP: 'OTP', ADD: 'ADD', UPDATE: 'UPDATE', DELETE: 'DELETE', AUTH: 'AUTH' } as const;
export type Mode = keyof typeof Mode;

export const MpinMode = { FORGOT: 'FORGOT', RESEND: 'RESEND', VERIFY: 'VERIFY', UPDATE: 'UPDATE' } as const;
export type MpinMode = keyof typeof MpinMode;

export const INBOXNOTIFICATION = { INBOXTYPE: 'inboxType', INBOX: 'inbox' } as const;
