import { Raw, isRecord, record, rows, text, textsOf } from '../../core/request/answer';
import { textAfterCode } from '../../core/request/server-text';

/** A search or report that the server runs later. */
export interface AsyncJobTicket {
  /** As the server writes it: it is sent back. */
  jobId: string | number;
  expectedOn: string;
  createdOn: string;
}

export type Answer =
  | { kind: 'job'; ticket: AsyncJobTicket; message: string }
  /** The server wants a high-security code first. */
  | { kind: 'high-security'; message: string }
  | { kind: 'message'; good: boolean; message: string }
  | { kind: 'nothing-found' }
  | { kind: 'blocks'; blocks: readonly Raw[]; next: unknown }
  /** Nothing that can be shown. */
  | { kind: 'unreadable' };

/** What a search was answered. Jobs and high-security requests come with results, which are not to be shown. */
export function readSearchAnswer(answer: unknown): Answer {
  if (typeof answer === 'string') return readMessage(answer);
  const { output, next } = record(answer);
  if (!Array.isArray(output)) return { kind: 'unreadable' };
  const blocks = rows(output);
  if (!rows(blocks[0]?.['results']).length) return { kind: 'nothing-found' };
  return readRequest(record(answer)) ?? { kind: 'blocks', blocks, next };
}

/** What a report was answered. */
export function readReportAnswer(answer: unknown): Answer {
  const { output, next } = record(answer);
  const request = readRequest(record(answer));
  if (request) return request;
  return Array.isArray(output) ? { kind: 'blocks', blocks: rows(output), next } : { kind: 'unreadable' };
}

export function readTicket(answer: Raw): AsyncJobTicket | undefined {
  const jobId = answer['jobId'] as string | number;
  return text(jobId) ? { jobId, ...textsOf(answer, 'expectedOn', 'createdOn') } : undefined;
}

function readRequest(answer: Raw): Answer | undefined {
  const message = text(answer['msg']);
  const ticket = readTicket(answer);
  if (ticket) return { kind: 'job', ticket, message };
  return answer['highPassFlag'] ? { kind: 'high-security', message } : undefined;
}

/** A text in place of results is another reply. */
function readMessage(json: string): Answer {
  try {
    const reply: unknown = JSON.parse(json);
    const resp = record(reply)['resp'];
    if (!isRecord(resp)) return { kind: 'unreadable' };
    return { kind: 'message', good: text(resp['status']) === '0', message: text(resp['msg']) };
  } catch {
    return { kind: 'unreadable' };
  }
}

/** Why a search was refused. Only some of the texts begin with a code. */
export function refusalText(errDesc = ''): string {
  return errDesc.startsWith('ERR[0]:') ? textAfterCode(errDesc) : errDesc;
}
