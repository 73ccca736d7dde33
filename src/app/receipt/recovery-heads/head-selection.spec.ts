/*
 * Checks how the user's ticks and the server's live side by side, and when the cap shuts the other
 * boxes. The four rows are shared, but each case gets its own HeadSelection through start, whose
 * off reads the shut rows in table order.
 */
import { TableRow } from '../../form-engine/data-table/table-row';
import { HeadSelection } from './head-selection';

describe('the ticked recovery heads', () => {
  const [plain, other, held, stored] = [
    { hoa_id: '1' },
    { hoa_id: '2' },
    { hoa_id: '3', check_box_disabled: 'Y' },
    { hoa_id: '4', checked_box: 'Y' },
  ].map((raw) => new TableRow(raw)) as [TableRow, TableRow, TableRow, TableRow];
  const rows = [plain, other, held, stored];

  function start(most: number) {
    const selection = new HeadSelection(most);
    selection.start(rows);
    const off = () => rows.filter((row) => selection.isOff(row));
    return { selection, off };
  }

  it('shut all boxes but theirs once there are enough', () => {
    const { selection, off } = start(2);
    expect(off()).toEqual([held]);
    selection.tick(other, true);
    selection.tick(plain, true);
    // The order is that of ticking, not of the table: other was ticked first.
    expect(selection.rows()).toEqual([other, plain]);
    expect(off()).toEqual([held]);
    selection.tick(stored, false);
    // Without its tick, stored counts as an ordinary row, and two of two are still chosen.
    expect(off()).toEqual([held, stored]);
    selection.tick(other, false);
    expect(off()).toEqual([held]);
    expect(selection.rows()).toEqual([plain]);
  });

  it('are saved only if the user has ticked them', () => {
    const { selection, off } = start(1);
    expect(selection.isTicked(stored)).toBe(true);
    expect(selection.rows()).toEqual([]);
    selection.tick(stored, false);
    selection.tick(stored, true);
    expect(selection.rows()).toEqual([stored]);
    expect(off()).toEqual([plain, other, held]);
    selection.drop([stored]);
    expect(rows.some((row) => selection.isTicked(row))).toBe(false);
  });
});
