import { TitleCasePipe } from '@angular/common';
import { fromJson, text } from '../../core/request/answer';
import { textFromBase64 } from '../../core/request/base64';

/** A button in a row. What it does stands in its text, which the screen reads. */
export interface CellAction {
  readonly label: string;
  /** By the server's name. */
  readonly icon: string;
  readonly tooltip: string;
  readonly text: string;
}

/** A button in a row was pressed. */
export interface RowPress {
  readonly action: CellAction;
  /** Of the row, among the rows of data. */
  readonly index: number;
}

const HIDDEN = '<hidden_col>';
const ENCODED = 'base64:';
const NO_ACTION = 'na';
const titleCase = new TitleCasePipe();

/** Whether the server wants a cell not to be seen. */
export function isMarked(cell: unknown): boolean {
  return text(cell).includes(HIDDEN);
}

/** The text of a cell, which may have travelled encoded. */
export function readCell(cell: unknown, unreadable = ''): string {
  const plain = text(cell);
  if (!plain.startsWith(ENCODED)) return plain;
  try {
    return textFromBase64(plain.slice(ENCODED.length));
  } catch {
    return unreadable;
  }
}

/** Servers write the rupee sign of a column's name in six letters. */
export function withRupeeSign(name: string): string {
  return name.replace('\\u20B9', '₹');
}

export function isAmount(column: string): boolean {
  return /[Aa]mount/.test(column);
}

/**
 * One action, or the JSON text of several. Their parts are divided by "#": a label first, a tool-tip seventh. Where nothing
 * is drawn by the label, one that is labelled "na" leads somewhere all the same.
 */
export function rowActions(cell: unknown, areDrawn = true): CellAction[] {
  return listed(cell)
    .map((action) => text(action))
    .filter((action) => action && !isMarked(action))
    .map((action) => {
      const parts = action.split('#');
      const name = (parts[0] ?? '').trim().toLowerCase();
      const icon = name === 'view' ? 'edit' : name;
      return { label: titleCase.transform(name), icon, tooltip: parts[6] ?? '', text: action };
    })
    .filter(({ icon, text }) => icon !== NO_ACTION || (!areDrawn && text.includes('#')));
}

/** "label#method@address": what follows the first "#" is the screen's business. */
export function reportAction(cell: unknown): CellAction[] {
  const label = text(cell).split('#')[0]?.trim() ?? '';
  return label && !isMarked(cell) ? [{ label: label.toUpperCase(), icon: '', tooltip: '', text: text(cell) }] : [];
}

function listed(cell: unknown): readonly unknown[] {
  if (Array.isArray(cell)) return cell;
  const plain = readCell(cell);
  const list = fromJson(plain);
  return Array.isArray(list) ? list : [plain];
}
