import { isUnder, pathOf } from './paths';
import { SandboxState, seed } from './state';

/** What the next answers of an endpoint are to be, instead of or on top of its own. */
export interface Switch {
  /** How many answers; 1 when left out. */
  times?: number;
  /** Milliseconds to wait first. */
  delay?: number;
  /** HTTP status. From 400 on, the endpoint's own work is not done. */
  status?: number;
  /** A failure reply; the endpoint's own work is not done. */
  errCode?: number;
  errDesc?: string;
  /** The whole body as it stands, for instance one that is not JSON; the endpoint's own work is not done. */
  body?: string;
  /** The endpoint's own reply without its data. */
  noData?: boolean;
  /** Laid over the endpoint's own JSON reply, member by member. */
  merge?: object;
}

export interface ReceivedRequest {
  method: string;
  /** Path and query. */
  url: string;
  headers: Record<string, string | string[] | undefined>;
  /** Parsed when JSON or a form, else text; undefined when there was none. */
  // eslint-disable-next-line @typescript-eslint/no-explicit-any -- tests look into bodies of every shape
  body: any;
  /** Milliseconds since 1970. */
  time: number;
}

/**
 * The sandbox's memory, with the switches that tests and people throw.
 *
 * An endpoint is named by the start of its path, in whole segments. To mean only one id of it, add the id
 * as the next segment.
 */
export class Control {
  state: SandboxState = seed();
  private received: ReceivedRequest[] = [];
  private switches: { path: string; answer: Switch; left: number }[] = [];

  /** Forgets switches and requests, and seeds the state afresh. */
  reset(): void {
    this.state = seed();
    this.received = [];
    this.switches = [];
  }

  /** Several calls for one endpoint are served in their order. */
  fail(path: string, answer: Switch): void {
    this.switches.push({ path, answer, left: answer.times ?? 1 });
  }

  requests(path = '/'): ReceivedRequest[] {
    return this.received.filter((request) => isUnder(pathOf(request.url), path));
  }

  record(request: ReceivedRequest): void {
    this.received.push(request);
  }

  /** The switch for this request, used up by one. */
  take(url: string): Switch {
    const found = this.switches.find(({ path, left }) => left > 0 && isUnder(pathOf(url), path));
    if (!found) {
      return {};
    }
    found.left--;
    return found.answer;
  }
}
