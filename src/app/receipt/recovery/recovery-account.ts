import { record, rows, text } from '../../core/request/answer';
import type { Proof } from './proofs';

/** Both as the servers send them. */
export interface Account {
  id?: unknown;
  questionId?: unknown;
}

export interface NewSecret {
  mobileNo: string;
  account: Account;
  secret: string;
  /** The one for the other build of the app, where that proves who asks. */
  existing?: string;
  /** A QPIN, not a password. */
  isPin: boolean;
  proof?: Proof;
  deviceId?: string;
}

/** How somebody comes here: by the link, with an expired secret, or without any so far. */
export interface RecoveryStart {
  way: 'link' | 'expired' | 'first';
  /** Given by the screen before, but for the link. */
  mobileNo: string;
  account: Account;
}

/** What the screen before has left in the browser's history, where it outlives a reload. */
export function recoveryStartFrom(state: unknown): RecoveryStart {
  const { data, mobileNo, forAdmin, pavexUserId, pavexSeqQsId } = record(state);
  const [user] = rows(record(data)['users']);
  const expired = text(user?.['mobileNo']);
  if (expired) return { way: 'expired', mobileNo: expired, account: { id: user?.['id'], questionId: user?.['secId'] } };
  if (text(mobileNo) && forAdmin === true) {
    return { way: 'first', mobileNo: text(mobileNo), account: { id: pavexUserId, questionId: pavexSeqQsId } };
  }
  return { way: 'link', mobileNo: '', account: {} };
}
