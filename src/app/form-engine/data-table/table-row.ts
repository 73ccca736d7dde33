import { amountOf } from '../../core/inputs/amount/amount';
import { Raw, rows, text } from '../../core/request/answer';
import { CellAction, readCell, rowActions } from '../results/cells';

/** The column that holds what can be done with a row. */
export const ACTION = 'action';

const DATE = /^(\d\d)\/(\d\d)\/(\d{4})(?!\d)/;

/** A row as it came. Its cells are read when they are first needed. */
export class TableRow {
  private readonly cells = new Map<string, string>();
  private readonly keys = new Map<string, string | number>();
  private ownActions?: readonly CellAction[];
  private ownText?: string;

  constructor(readonly raw: Raw) {}

  cell(column: string): string {
    return kept(this.cells, column, () => {
      const cell = this.raw[column];
      return typeof cell === 'boolean' ? String(cell) : readCell(cell, text(cell));
    });
  }

  get actions(): readonly CellAction[] {
    return (this.ownActions ??= rowActions(unwrapped(this.raw[ACTION])));
  }

  /** What a filter looks through: all that can be read in the row. */
  get text(): string {
    return (this.ownText ??= Object.keys(this.raw)
      .filter((column) => column !== ACTION)
      .map((column) => this.cell(column).toLowerCase())
      .join('\n'));
  }

  /** Numbers and amounts are compared as such, and dates from the year on. */
  sortKey(column: string): string | number {
    return kept(this.keys, column, () => {
      const cell = this.cell(column);
      const amount = amountOf(cell);
      return Number.isNaN(amount) ? cell.replace(DATE, '$3/$2/$1') : amount;
    });
  }
}

/** The rows of an answer, which may be a list within the list. */
export function tableRows(data: unknown): TableRow[] {
  return rows(Array.isArray(data) && Array.isArray(data[0]) ? data[0] : data).map((row) => new TableRow(row));
}

/** Servers leave out members that are empty, so each row may lack some. */
export function columnsOf(found: readonly TableRow[]): string[] {
  return [...new Set(found.flatMap(({ raw }) => Object.keys(raw)))];
}

export function compareBy(column: string, direction: 1 | -1): (a: TableRow, b: TableRow) => number {
  return (a, b) => {
    let [first, second] = [a.sortKey(column), b.sortKey(column)];
    if (typeof first !== typeof second) [first, second] = [String(first), String(second)];
    return first > second ? direction : first < second ? -direction : 0;
  };
}

/** An older form of a single action: in brackets and backquotes, with two backquotes for each quote. */
function unwrapped(cell: unknown): unknown {
  return /^.``(.*)``.$/s.exec(text(cell))?.[1]?.replaceAll('``', '"') ?? cell;
}

function kept<Value>(values: Map<string, Value>, column: string, read: () => Value): Value {
  let value = values.get(column);
  if (value === undefined) values.set(column, (value = read()));
  return value;
}
