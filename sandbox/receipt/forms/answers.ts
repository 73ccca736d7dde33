import { success } from '../../endpoint';
import { base64 } from './definition';

/** In every cell of a column that nobody shall see. */
export const HIDDEN = '<hidden_col>';
/** The servers' way to write "₹" in the name of a column. */
export const AMOUNT = 'Amount \\u20B9';

/** As registers print an amount: "2,50,000.00". */
export const grouped = (amount: string) =>
  Number(amount).toLocaleString('en-IN', { minimumFractionDigits: 2, maximumFractionDigits: 2 });

export interface OutputBlock {
  disp: 'LIST' | 'CARD' | 'LINK_DASH' | 'TABLE' | 'TABLE-RESPONSIVE';
  header?: string;
  footer?: string;
  results: readonly object[];
}

/** A block of rows; the first one names the columns. */
export function block(
  { columns, ...more }: Omit<OutputBlock, 'results'> & { columns: readonly string[] },
  rows: readonly (readonly string[])[],
): OutputBlock {
  return { ...more, results: [{ type: 'header', val: columns }, ...rows.map((val) => ({ type: 'row', val }))] };
}

export function found(output: readonly OutputBlock[], more: object = {}) {
  return success({ output, next: [], ...more });
}

export function encoded(text: string): string {
  return `base64:${base64(text)}`;
}

interface RowAction {
  icon: string;
  kind: 'ui' | 'uiOnload' | 'route' | 'service' | 'gateway' | 'url' | 'link';
  target: string;
  /** What follows a service, or, of "ui", the service that has the record. */
  then?: string;
  payload?: object;
  question?: string;
  tooltip?: string;
}

export function rowAction({ icon, kind, target, then, payload, question, tooltip }: RowAction): string {
  const json = payload && JSON.stringify(payload);
  return [icon, kind, target, then ?? 'NA', json ?? 'NA', question ?? 'NA', tooltip ?? ''].join('#');
}
