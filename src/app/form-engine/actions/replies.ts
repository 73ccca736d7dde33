import { Raw, record, text } from '../../core/request/answer';

/** What is told after a request that changed something. */
export interface Outcome {
  readonly good: boolean;
  readonly message: string;
}

type Source = (reply: Raw, data: Raw) => unknown;

interface Reading {
  /** A good status inside the data counts as well. */
  readonly trustsData?: boolean;
  readonly told: readonly Source[];
  readonly refused: readonly Source[];
}

const msg: Source = (reply) => reply['msg'];
const errDesc: Source = (reply) => reply['errDesc'];
const dataMsg: Source = (_, data) => data['msg'];
/** As the servers' other users know it. */
const FAILED: Source = () => 'Some Error Occured';

// Servers put their texts in different places, by what was asked of them.
const READINGS = {
  save: { trustsData: true, told: [dataMsg, msg], refused: [msg, errDesc, FAILED] },
  record: { told: [msg], refused: [msg, errDesc, FAILED] },
  'reviewed gateway call': { told: [dataMsg], refused: [dataMsg, msg, errDesc, FAILED] },
  'gateway call': { trustsData: true, told: [dataMsg, msg], refused: [errDesc, FAILED] },
  upload: { told: [() => 'Successfully Uploaded'], refused: [errDesc, FAILED] },
} satisfies Record<string, Reading>;

export type ReplyOf = keyof typeof READINGS;

export function readReply(of: ReplyOf, reply: Raw): Outcome {
  const { trustsData = false, told, refused }: Reading = READINGS[of];
  const data = record(reply['data']);
  const good = isGood(reply['status']) || (trustsData && data['status'] === 'S');
  const sources = good ? told : refused;
  return { good, message: sources.map((source) => text(source(reply, data))).find(Boolean) ?? '' };
}

function isGood(status: unknown): boolean {
  return status === 'S' || text(status) === '0';
}
