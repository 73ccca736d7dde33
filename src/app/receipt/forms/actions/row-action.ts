import { fromJson } from '../../../core/request/answer';

/** What a button in a row of results does. */
export type RowAction =
  | { kind: 'none' }
  /** Edits the row's record: its form, the service that has it, and what that wants to know. */
  | { kind: 'ui'; form: string; state: string }
  /** Opens a form with values of the row. */
  | { kind: 'uiOnload'; form: string; values: unknown }
  | { kind: 'route'; target: string }
  | { kind: 'service'; path: string; payload: unknown; question: string | undefined; followUp: string }
  | {
      kind: 'gateway';
      path: string;
      payload: unknown;
      question: string | undefined;
      followUp: string;
      wrap: boolean;
    }
  /** Fetches a file of the servers. */
  | { kind: 'url'; path: string; payload: unknown }
  | { kind: 'link'; address: string };

const NONE: RowAction = { kind: 'none' };
/** The servers' word for a part that is left out. */
const LEFT_OUT = 'NA';

/** The parts of an action are divided by "#": label, kind, target, follow-up, payload, question, tool-tip, envelope. */
export function readRowAction(action: string): RowAction {
  const [, kind, target = '', third = '', json = '', question = '', , envelope] = action.split('#');
  // Quotes may have been escaped on their way.
  const text = json.replaceAll('\\', '');
  const hasPayload = text !== '' && text !== LEFT_OUT;
  const payload = hasPayload ? fromJson(text) : {};
  if (kind === 'link') return { kind, address: target };
  if (payload === undefined) return NONE;

  const calls = {
    payload,
    question: question === LEFT_OUT ? undefined : question,
    followUp: third === LEFT_OUT ? '' : third,
  };
  switch (kind) {
    case 'ui':
      return { kind, form: target, state: [target, third, text].join('#') };
    case 'uiOnload':
      return hasPayload ? { kind, form: target, values: payload } : NONE;
    case 'route':
      return { kind, target };
    case 'service':
      return { kind, path: `api/json/${target}`, ...calls };
    case 'gateway':
      return hasPayload ? { kind, path: `api/json/rt/p/${target}`, ...calls, wrap: envelope !== 'N' } : NONE;
    case 'url':
      return { kind, path: target, payload };
    default:
      return NONE;
  }
}
