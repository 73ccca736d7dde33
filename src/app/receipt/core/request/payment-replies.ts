/*
 * Judges what the payment endpoints answer and picks out what their callers get. The request frame
 * calls `accepts` first, then `value` when the result is truthy, and otherwise `failure`. A reply
 * may be null or hold odd entries, so its fields are reached through optional chaining, `record`
 * and `rows`.
 */
import { Raw, neededRecord, record, rows, text } from '../../../core/request/answer';
import { textFromBase64 } from '../../../core/request/base64';
import { SOMETHING_WENT_WRONG } from '../../../core/request/server-text';
import { Reply, ReplyTest, SOMETHING_WENT_WRONG_LOWER, successWithData, topSuccess } from './reply-tests';

/** Where the payer goes after the GRN: to the bank's page with that record, or nowhere, since the bank has answered. */
export type BankRedirection = { type: 'goToBank'; respData: Raw } | { type: 'otcApiResponse'; respData: Raw };

const dataOf = (reply: Reply) => record(reply?.resp?.data);
const firstOf = (reply: Reply) => record(rows(reply?.resp?.data)[0]);

export const BANK_REDIRECTION: ReplyTest = {
  accepts: redirectionIn,
  value: redirectionIn,
  failure: SOMETHING_WENT_WRONG,
};

/**
 * Serves as both `accepts` and `value`, so an accepted packet is decoded twice. The packet wins
 * when the reply also carries GRN details.
 */
function redirectionIn(reply: Reply): BankRedirection | undefined {
  const packet = reply?.['pavexPaymentObj'];
  if (!packet) {
    const data = dataOf(reply);
    return data['showGrnDtlsBeanList'] ? { type: 'otcApiResponse', respData: data } : undefined;
  }
  // The base64 of {"bank":"x"} gives that record. Unreadable base64, broken JSON and a packed null
  // all throw and end as a refusal.
  try {
    return { type: 'goToBank', respData: neededRecord(JSON.parse(textFromBase64(text(packet)))) };
  } catch {
    return undefined;
  }
}

/** "P" while the payment is pending. */
export const PAYMENT_OUTCOME: ReplyTest = {
  // Pending is asked first: a reply with status "P" and GRN details yields "P", not the details.
  accepts: (reply) => reply?.resp?.status === 'P' || dataOf(reply)['showGrnDtlsBeanList'],
  value: (reply) => (reply?.resp?.status === 'P' ? 'P' : dataOf(reply)),
  failure: 'Error fetching payment details',
};

export const IS_DEPARTMENT_AUTHORIZED: ReplyTest = {
  // A refusal counts as an answer, namely false, so this test itself never fails.
  accepts: () => true,
  value: (reply) => reply?.resp?.status === 'S' && firstOf(reply)['isAuthorized'] === 'Y',
  failure: SOMETHING_WENT_WRONG,
};

const textOfFirst = (field: string): ReplyTest => ({
  accepts: (reply) => text(firstOf(reply)[field]),
  value: (reply) => text(firstOf(reply)[field]),
  failure: SOMETHING_WENT_WRONG_LOWER,
});
export const DEPARTMENT_MESSAGE = textOfFirst('message');
export const DEPARTMENT_NAME = textOfFirst('deptDesc');

export const RESTRICTED_SERVICES: ReplyTest = {
  ...successWithData(),
  accepts: (reply) => reply?.resp?.status === 'S' && dataOf(reply)['restrictedServices'],
  value: (reply) => dataOf(reply)['restrictedServices'],
};

export const SUBSERVICES: ReplyTest = {
  ...topSuccess('Error fetching subservice list'),
  value: (reply) => reply?.res,
};

export const GRN: ReplyTest = {
  ...topSuccess(''),
  // The prefix is added only when there is a reply to explain.
  failure: (reply) => reply && `Error generating GRN>>> ${reply.statusDesc ?? ''}`,
};

export const HAS_TRANSACTION: ReplyTest = {
  accepts: (reply) => reply?.['transactionId'] && reply.status === 'S',
  value: (reply) => reply,
  failure: SOMETHING_WENT_WRONG_LOWER,
};

/**
 * Longest first: with "ERROR::" tried earlier, "x ERROR::ERROR: no" would leave "ERROR: no"
 * instead of " no".
 */
const CHALLAN_ERROR_MARKERS = ['ERROR::ERROR:', 'ERROR::', 'ERROR:'];

export const CHALLAN_FIELDS: ReplyTest = { ...topSuccess(''), failure: challanFailure, verbatim: true };

/** Challan services mark their texts in their own ways, and what follows the mark is shown untouched. */
function challanFailure(reply: Reply): string {
  if (!reply) return SOMETHING_WENT_WRONG;
  const { status, statusDesc } = reply;
  if (status !== 'F' || !statusDesc) return SOMETHING_WENT_WRONG_LOWER;
  const marker = CHALLAN_ERROR_MARKERS.find((text) => statusDesc.includes(text));
  return marker === undefined ? statusDesc : statusDesc.slice(statusDesc.indexOf(marker) + marker.length);
}
