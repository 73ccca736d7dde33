import { computed, signal } from '@angular/core';
import { isYes } from '../../core/request/answer';
import { TableRow } from '../../form-engine/data-table/table-row';

const NONE: ReadonlySet<TableRow> = new Set();

/** Which heads are ticked: by the user, who saves them, or by the server, which only shows it. */
export class HeadSelection {
  private readonly chosen = signal(NONE);
  private readonly stored = signal(NONE);
  private readonly isFull = computed(() => this.chosen().size >= this.most);

  /** Those to be saved, in the order in which they were ticked. */
  readonly rows = computed(() => [...this.chosen()]);

  constructor(private readonly most: number) {}

  start(rows: readonly TableRow[]): void {
    this.chosen.set(NONE);
    this.stored.set(new Set(rows.filter(({ raw }) => isYes(raw['checked_box']))));
  }

  isTicked(row: TableRow): boolean {
    return this.chosen().has(row) || this.stored().has(row);
  }

  isOff(row: TableRow): boolean {
    return isYes(row.raw['check_box_disabled']) || (this.isFull() && !this.isTicked(row));
  }

  tick(row: TableRow, isOn: boolean): void {
    this.stored.update((rows) => without(rows, [row]));
    if (!isOn) this.drop([row]);
    else if (!this.isFull()) this.chosen.update((rows) => new Set([...rows, row]));
  }

  drop(dropped: readonly TableRow[]): void {
    this.chosen.update((rows) => without(rows, dropped));
  }
}

function without(rows: ReadonlySet<TableRow>, dropped: readonly TableRow[]): ReadonlySet<TableRow> {
  return new Set([...rows].filter((row) => !dropped.includes(row)));
}
