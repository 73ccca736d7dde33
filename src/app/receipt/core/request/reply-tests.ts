import { record } from '../../../core/request/answer';
import { SOMETHING_WENT_WRONG } from '../../../core/request/server-text';
import { P2ResponseEnvelope } from './envelope';

/** JSON allows a reply that is no record at all. */
export type Reply = P2ResponseEnvelope | null;

/** Whether a reply is what the caller wants, and which part of it. */
export interface ReplyTest {
  accepts: (reply: Reply) => unknown;
  value: (reply: Reply) => unknown;
  /** Of a refused reply; only what follows a code and a colon is shown. */
  failure: string | ((reply: Reply) => string | null | undefined);
  /** The failure's text is shown as it is. */
  verbatim?: boolean;
}

/** Two texts that differ in case: some screens compare them. */
export const SOMETHING_WENT_WRONG_LOWER = 'Something went wrong';

const isPresent = (value: unknown) => value !== undefined && value !== null;
const isSuccess = (reply: Reply) => reply?.resp?.status === 'S';
const errDesc = (reply: Reply) => reply?.resp?.errDesc;

/** Any answer, also a refusal: the caller reads its status. */
export const HAS_RESP: ReplyTest = {
  accepts: (reply) => reply?.resp,
  value: (reply) => reply?.resp,
  failure: SOMETHING_WENT_WRONG,
};
export const HAS_RESP_FOR_DATA: ReplyTest = { ...HAS_RESP, value: (reply) => reply?.resp?.data };
export const HAS_RESP_FOR_REPLY: ReplyTest = { ...HAS_RESP, value: (reply) => reply };
export const HAS_OUTPUT_OR_RESP: ReplyTest = {
  accepts: (reply) => reply?.output ?? reply?.resp,
  value: (reply) => reply?.output ?? reply?.resp,
  failure: SOMETHING_WENT_WRONG,
};

/** The answer with its data read. */
export function respReading(read: (data: unknown) => unknown): ReplyTest {
  return { ...HAS_RESP, value: (reply) => ({ ...reply?.resp, data: read(reply?.resp?.data) }) };
}

export const SUCCESS_FOR_RESP: ReplyTest = { accepts: isSuccess, value: (reply) => reply?.resp, failure: errDesc };
export const SUCCESS_FOR_DATA: ReplyTest = { ...SUCCESS_FOR_RESP, value: (reply) => reply?.resp?.data };

export const HAS_DATA: ReplyTest = {
  accepts: (reply) => isPresent(reply?.resp?.data),
  value: (reply) => reply?.resp?.data,
  failure: errDesc,
};
export const HAS_ENTRIES: ReplyTest = {
  ...HAS_DATA,
  accepts: (reply) => Array.isArray(reply?.resp?.data) && reply.resp.data.length,
  failure: SOMETHING_WENT_WRONG_LOWER,
};

export function successWithData(failure = SOMETHING_WENT_WRONG_LOWER): ReplyTest {
  return { ...HAS_DATA, accepts: (reply) => isSuccess(reply) && HAS_DATA.accepts(reply), failure };
}

/** A token. Whoever is refused reads why in the servers' own words. */
export const SIGN_IN: ReplyTest = {
  ...successWithData(),
  failure: (reply) => errDesc(reply) || 'Login failed.',
  verbatim: true,
};

/** Payment services answer without an envelope. */
export function topSuccess(failure: string): ReplyTest {
  return {
    accepts: (reply) => reply?.status === 'S',
    value: (reply) => reply,
    failure: (reply) => (reply ? failure : undefined),
  };
}
export const ANYTHING: ReplyTest = {
  accepts: () => true,
  value: (reply) => reply,
  failure: SOMETHING_WENT_WRONG,
};
export const ANY_REPLY: ReplyTest = { ...ANYTHING, accepts: Boolean };
export const HAS_TOP_STATUS: ReplyTest = {
  accepts: (reply) => reply?.status,
  value: (reply) => reply,
  failure: SOMETHING_WENT_WRONG_LOWER,
};

/** Never refuses: the answer is the value. */
export const HAS_SUCCEEDED: ReplyTest = {
  ...ANYTHING,
  value: (reply) => isSuccess(reply) && HAS_DATA.accepts(reply),
};

const SIGN_ON_FIELDS = ['encData', 'cs', 'src', 'quibonSsoUrl'];

/** What the grievance system's own sign-in form is filled with. */
export const GRIEVANCE_SIGN_ON: ReplyTest = {
  accepts: (reply) => SIGN_ON_FIELDS.every((field) => record(reply?.res)[field]),
  value: (reply) => reply?.res,
  failure: SOMETHING_WENT_WRONG_LOWER,
};
