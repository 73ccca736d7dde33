import type { SandboxState } from '../../state';
import type { OutputBlock } from '../../receipt/forms/answers';
import type { Definition, Option } from '../../receipt/forms/definition';

export type Values = Readonly<Record<string, unknown>>;

export interface ReportRun {
  /** What was entered, checked against the definition. */
  values: Readonly<Record<string, string>>;
  state: SandboxState;
  /** Who asks: the number that the session belongs to. */
  mobileNo: string;
  /** The address of the server, for the files that an answer offers. */
  site: string;
}

export interface ReportRows {
  output: readonly OutputBlock[];
  /** What the buttons of the first rows lead to, in their order. */
  next?: readonly (OutputBlock | NestedReport)[];
}

export interface NestedReport {
  disp: 'next';
  /** The JSON text of `req` and `id`. */
  json: string;
}

export interface ServedReport {
  definition: Definition;
  /** Reached through the rows of another report alone. */
  isNested?: true;
  /** Takes its time: the first answer is a ticket. */
  isQueued?: true;
  lists?: Readonly<Record<string, (req: Readonly<Record<string, string>>) => readonly Option[]>>;
  /** Rows; for a definition of type "report" the line that its document shows. */
  run: (run: ReportRun) => ReportRows | string;
}

export const submit = (label = 'Submit') => ({ id: 'btnSubmit', type: 'button', label, seq: '99' });
