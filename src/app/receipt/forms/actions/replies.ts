import { Raw, record, text } from '../../../core/request/answer';

/** What is told after a request that changed something. */
export interface Outcome {
  readonly good: boolean;
  readonly message: string;
}

type Source = (reply: Raw, data: Raw) => unknown;

interface Reading {
  /** A good status inside the data counts as well. */
  readonly trustsData?: boolean;
  /** A success that has nothing to say is none. */
  readonly needsText?: boolean;
  readonly told: readonly Source[];
  readonly refused: readonly Source[];
}

const msg: Source = (reply) => reply['msg'];
const errDesc: Source = (reply) => reply['errDesc'];
/** Where "F" says that it was refused, and not that it went wrong. */
const errDescOfRefusal: Source = (reply) => (reply['status'] === 'F' ? reply['errDesc'] : '');
const dataMsg: Source = (_, data) => data['msg'];
const dataErrDesc: Source = (_, data) => data['errDesc'];
/** As the servers' other users know it. */
const FAILED: Source = () => 'Some Error Occured';

// Servers put their texts in different places, by what was asked of them.
const READINGS = {
  save: { trustsData: true, told: [dataMsg, msg], refused: [msg, errDesc, FAILED] },
  record: { told: [msg], refused: [msg, errDesc, FAILED] },
  'record chain': {
    told: [msg],
    refused: [(reply) => reply['status'] === 'F' && reply['errDesc'], msg, errDesc, FAILED],
  },
  'reviewed gateway call': { told: [dataMsg], refused: [dataMsg, msg, errDesc, FAILED] },
  'gateway call': { trustsData: true, told: [dataMsg, msg], refused: [errDesc, FAILED] },
  // Rows tell nothing without a text.
  'row service': { trustsData: true, needsText: true, told: [dataMsg, msg], refused: [dataErrDesc, errDesc, FAILED] },
  'ticked rows': { told: [msg], refused: [errDescOfRefusal, msg, errDesc, FAILED] },
  upload: { told: [() => 'Successfully Uploaded'], refused: [errDesc, FAILED] },
} satisfies Record<string, Reading>;

export type ReplyOf = keyof typeof READINGS;

export function readReply(of: ReplyOf, reply: Raw): Outcome {
  const { trustsData = false, needsText = false, told, refused }: Reading = READINGS[of];
  const data = record(reply['data']);
  const first = (sources: readonly Source[]) => sources.map((source) => text(source(reply, data))).find(Boolean) ?? '';
  const isSuccess = isGood(reply['status']) || (trustsData && data['status'] === 'S');
  const good = isSuccess && (!needsText || first(told) !== '');
  return { good, message: first(good ? told : refused) };
}

function isGood(status: unknown): boolean {
  return status === 'S' || text(status) === '0';
}
