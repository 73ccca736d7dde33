import { Params } from '@angular/router';
import { text } from '../../../core/request/answer';

/** By which way the payer has come to the result. */
export type ResultQuery =
  | { from: 'bank'; paymentId: string; uuid: string; data1: string; data2: string }
  | { from: 'test bank'; paymentId: string }
  | { from: 'otcDirect' | 'mobile-app-process-completion' | 'mobile-app-pending' | 'mobile-app-failure' };

const MODES = ['otcDirect', 'mobile-app-process-completion', 'mobile-app-pending', 'mobile-app-failure'] as const;
const BANK = ['data1', 'data2', 'paymentId', 'uuid'];

/** None of anything else, more members included: the address can be written by anybody. */
export function readResultQuery(query: Params): ResultQuery | undefined {
  const keys = Object.keys(query).sort();
  if (keys.length === 1 && keys[0] === 'paymentId') return { from: 'test bank', paymentId: text(query['paymentId']) };
  if (keys.length === 1 && keys[0] === 'mode') {
    const mode = MODES.find((known) => known === query['mode']);
    return mode && { from: mode };
  }
  if (keys.join() !== BANK.join() || !BANK.every((key) => text(query[key]))) return undefined;
  const [data1, data2, paymentId, uuid] = BANK.map((key) => text(query[key])) as [string, string, string, string];
  return { from: 'bank', paymentId, uuid, data1, data2 };
}
