import { MatTableDataSource } from '@angular/material/table';
import { Sort } from '@angular/material/sort';
import { inSlices } from './in-slices';
import { sorted } from './sorted';
import { TableRow, compareBy } from './table-row';

/**
 * The rows of a large table, by pages. They are ordered and made ready for the filter a few milliseconds at a time: the
 * kit would read all of them at every comparison and key press.
 */
export class TableRows extends MatTableDataSource<TableRow> {
  private all: TableRow[] = [];
  private order: Sort = { active: '', direction: '' };
  private isOrdered = true;
  private sought = '';
  private turn = 0;

  override filterPredicate = (row: TableRow, sought: string) => row.text.includes(sought);

  /** Rows of another answer. Order and filter stay. */
  show(rows: TableRow[]): Promise<void> {
    this.all = rows;
    return this.arrange(true);
  }

  sortBy(order: Sort): Promise<void> {
    this.order = order;
    return this.arrange(true);
  }

  /** The rows that hold a text. */
  seek(text: string): Promise<void> {
    this.sought = text.trim().toLowerCase();
    return this.arrange(false);
  }

  private async arrange(anew: boolean): Promise<void> {
    const turn = ++this.turn;
    this.isOrdered &&= !anew;
    const rows = await inSlices(this.arranged(), () => turn === this.turn);
    if (!rows) return;
    this.isOrdered = true;
    if (rows !== this.data) this.data = rows;
    if (this.filter !== this.sought) this.filter = this.sought;
  }

  private *arranged(): Generator<void, TableRow[]> {
    if (this.sought) {
      for (const row of this.all) {
        void row.text;
        yield;
      }
    }
    if (this.isOrdered) return this.data;
    const { active, direction } = this.order;
    return direction ? yield* sorted(this.all, compareBy(active, direction === 'asc' ? 1 : -1)) : this.all;
  }
}
