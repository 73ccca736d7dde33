/*
 * Checks that TableRows orders and filters rows by their readable content, and that TableRow reads
 * cells and actions in their various forms. Most cases drive a table through show, sortBy and
 * seek, then compare the ids in filteredData, which covers all pages.
 */
import { TableRow, columnsOf } from './table-row';
import { TableRows } from './table-rows';

const encoded = (text: string) => `base64:${btoa(text)}`;

describe('the rows of a data table', () => {
  // Amounts repeat every 50 rows, so sorting meets many equals; row 8, for instance, has 56 % 50 =
  // 6 and the payer Sita.
  const rows = Array.from(
    { length: 1000 },
    (_, at) =>
      new TableRow({ id: String(at), amount: String((at * 7) % 50), payer: encoded(at % 2 ? 'Rama' : 'Sita') }),
  );
  const ids = (table: TableRows) => table.filteredData.map((row) => row.cell('id'));

  it('are sorted as numbers, filtered by what can be read, and keep both for other rows', async () => {
    const table = new TableRows();
    await table.show(rows);
    await table.sortBy({ active: 'amount', direction: 'desc' });
    // Array sort is stable, so this also expects rows of equal amount to keep their first order.
    const expected = [...rows].sort((a, b) => Number(b.cell('amount')) - Number(a.cell('amount')));
    expect(ids(table)).toEqual(expected.map((row) => row.cell('id')));

    await table.seek(' RAMA ');
    expect(ids(table)).toEqual(expected.filter((row) => row.cell('payer') === 'Rama').map((row) => row.cell('id')));

    await table.show(rows.slice(0, 4));
    // Rows 0 to 3 have the amounts 0, 7, 14 and 21. The filter kept from before leaves the odd
    // ones, and descending order puts 21 before 7.
    expect(ids(table)).toEqual(['3', '1']);
    await table.sortBy({ active: 'amount', direction: '' });
    await table.seek('');
    expect(ids(table)).toEqual(['0', '1', '2', '3']);
  });

  it.each([
    ['days', ['02/12/2024', '03/02/2025', '01/03/2025']],
    ['amounts', ['7', '2,500.00', '85,000.00', '12,00,000.00', '1,50,00,000.00']],
  ])('are sorted by what they hold: %s', async (_, sorted) => {
    const table = new TableRows();
    // Sorting as plain text first gives the table a wrong order to start from: '03/02/2025' comes
    // after '01/03/2025', though it is the earlier day.
    await table.show([...sorted].sort().map((id) => new TableRow({ id })));
    await table.sortBy({ active: 'id', direction: 'asc' });
    expect(ids(table)).toEqual(sorted);
  });

  it('have the columns of all, and show what cannot be read as it came', () => {
    const found = [new TableRow({ id: 1, paid: false }), new TableRow({ id: 2, note: 'base64:%%%', action: 'see#a' })];
    const columns = columnsOf(found);
    expect(columns).toEqual(['id', 'paid', 'note', 'action']);
    expect(found.map((row) => columns.slice(0, 3).map((column) => row.cell(column)))).toEqual([
      ['1', 'false', ''],
      ['2', '', 'base64:%%%'],
    ]);
  });

  it('end up as was asked last', async () => {
    const table = new TableRows();
    // No call waits for the one before it, so later ones can overtake unfinished work. The text
    // '999' replaces 'Sita' and matches a single row.
    const asked = [table.show(rows), table.sortBy({ active: 'id', direction: 'asc' }), table.seek('Sita')];
    await Promise.all([...asked, table.seek('999')]);
    expect(ids(table)).toEqual(['999']);
  });
});

it.each([
  [encoded('["see#route#a", "pay#url#b"]'), ['see#route#a', 'pay#url#b']],
  ['[``see#uiOnload#a##{``id``:1}``]', ['see#uiOnload#a##{"id":1}']],
  [undefined, []],
])('the action cell %s', (action, expected) => {
  expect(new TableRow({ action }).actions.map(({ text }) => text)).toEqual(expected);
});
