/*
 * Turns a table of lookup rules into functions by id, each of which checks the request's keys and
 * values before it fetches rows.
 */
import type { SandboxState } from '../state';
import { EmployeeCall, demand } from './employee-endpoint';

type Row = Record<string, unknown>;
type Call = EmployeeCall<Record<string, string>>;

interface LookupRule {
  /** It must be asked with these keys, and no others. */
  keys: readonly string[];
  /** Those of them that are sent as empty texts. */
  empty?: readonly string[];
  rows: (req: Record<string, string>, state: SandboxState, call: Call) => Row[];
}

export function lookupsOf(table: Record<string, LookupRule>): Record<string, (call: Call) => Row[]> {
  return Object.fromEntries(
    Object.entries(table).map(([id, { keys, empty = [], rows }]) => [
      id,
      (call: Call) => {
        const { req, state } = call;
        // Sorting makes the order of keys irrelevant. Each value must be a text, and it must be
        // empty exactly when its key is listed in empty.
        const isRight =
          Object.keys(req).sort().join() === [...keys].sort().join() &&
          Object.entries(req).every(([key, value]) => typeof value === 'string' && !value === empty.includes(key));
        demand(isRight, `${id} with ${JSON.stringify(req)}`);
        return rows(req, state, call);
      },
    ]),
  );
}
