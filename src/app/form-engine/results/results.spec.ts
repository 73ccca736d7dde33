/*
 * Checks how raw answers are sorted into kinds and how blocks are prepared, for searches and for
 * reports. The first entry of the results holds the column names and the later ones hold rows, so
 * a cell belongs to the name at the same position.
 */
import { readReportAnswer, readSearchAnswer } from './answer';
import { BlockSettings, CardsBlock, ListBlock, TableBlock, prepareBlock } from './block';
import { REPORT_RESULTS, ResultProfile, SEARCH_RESULTS } from './result-profile';

const block = { disp: 'TABLE', results: [{ val: ['GRN'] }, { val: ['1'] }] };
/**
 * Spread into answers with and without output: a search takes it for a job only beside output, a
 * report in both cases.
 */
const job = { jobId: 7, expectedOn: 'soon', msg: 'Queued' };

describe('answers', () => {
  it.each([
    ['a job', { output: [block], ...job }, 'job', 'job'],
    ['a job without results', job, 'unreadable', 'job'],
    ['a high-security request', { output: [block], highPassFlag: true }, 'high-security', 'high-security'],
    ['blocks', { output: [null, block], next: [] }, 'blocks', 'blocks'],
    ['no block', { output: [] }, 'nothing-found', 'blocks'],
    ['a block without rows', { output: [{ disp: 'TABLE', results: [] }] }, 'nothing-found', 'blocks'],
    ['a message', '{"resp":{"status":"0","msg":"Sent"}}', 'message', 'unreadable'],
    ['a broken text', '{"resp"', 'unreadable', 'unreadable'],
    ['nothing', null, 'unreadable', 'unreadable'],
  ])('%s', (_, answer, asSearch, asReport) => {
    // Both readers get the same answer, so each case also pins down where they differ.
    expect([readSearchAnswer(answer).kind, readReportAnswer(answer).kind]).toEqual([asSearch, asReport]);
  });
});

describe('tables', () => {
  // The doubled backslash keeps the escape as plain characters in the text. Searches turn it into
  // ₹, reports leave it.
  const names = ['GRN', 'Amount \\u20B9', 'Head', 'Action', 'Payer', 'Office', 'Secret'];
  const cells = ['1', '250', `base64:${btoa('0030')}`, 'view#ui#a', 'Rama', 'Howrah', '<hidden_col>'];
  const settings: BlockSettings = { columns: {}, css: '', picture: '', insideForm: false };
  // What is in raw is spread last, so a test can replace the results or add a setting such as the
  // number of columns.
  const prepare = (columns: object, raw: object = {}, profile = SEARCH_RESULTS) =>
    prepareBlock(
      { disp: 'TABLE', results: [{ val: names }, { val: cells }], ...raw },
      { ...settings, columns: columns as BlockSettings['columns'] },
      profile,
    ) as TableBlock;
  const headings = ({ columns }: TableBlock) => columns.map(({ heading }) => heading);

  // The actions take up one of the columns counted: 3 leaves two headings, 6 leaves five, and no
  // number leaves four. The hidden column does not count as more to see.
  it.each<[noOfCols: unknown, shown: string[], hasMore: boolean]>([
    [undefined, ['GRN', 'Amount ₹', 'Head', 'Payer'], true],
    ['3', ['GRN', 'Amount ₹'], true],
    [6, ['GRN', 'Amount ₹', 'Head', 'Payer', 'Office'], false],
  ])('of %s columns', (noOfCols, shown, hasMore) => {
    const table = prepare({ noOfCols });
    expect([headings(table), table.hasMore]).toEqual([shown, hasMore]);
  });

  it('decode and name what searches find, but take reports as they come', () => {
    // New names are looked up by the decoded heading, hence the key with ₹.
    const columns = { query: { GRN: 'Number', 'Amount ₹': 'Rupees' }, actionColName: 'do' };
    const search = prepare(columns);
    expect([headings(search).slice(0, 2), search.rows[0]!.cells[2], search.actionHeading]).toEqual([
      ['Number', 'Rupees'],
      '0030',
      'do',
    ]);
    expect(search.columns.map(({ isAmount }) => isAmount)).toEqual([false, true, false, false]);

    const report = prepare({}, {}, REPORT_RESULTS);
    expect([headings(report), report.hasMore, report.title]).toEqual([
      ['GRN', 'Amount \\u20B9', 'Head', 'Payer', 'Office'],
      false,
      '',
    ]);
    // A report leaves the encoded cell as it came.
    expect(report.rows[0]!.cells[2]).toBe(cells[2]);
  });

  it('keep every cell under its heading, and hidden columns out of the details', () => {
    const results = [
      { val: ['A', 'B', 'C'] },
      { val: ['1', '2', '<hidden_col>'] },
      { val: ['3', '<hidden_col>', '5'] },
    ];
    // The first row hides C, so C goes for both rows, even though the second has a 5 there. B is
    // hidden in the second row only, so it stays as an empty cell.
    const table = prepare({}, { results });
    expect(table.rows[1]!.cells).toEqual(['3', '']);
    expect(table.details(0)).toEqual([
      { label: 'A', val: '1' },
      { label: 'B', val: '2' },
    ]);
  });

  it.each([
    ['view#ui#a####Open it', [{ label: 'View', icon: 'edit', tooltip: 'Open it', text: 'view#ui#a####Open it' }]],
    ['["Edit#ui", "na#ui", "Pay#url"]', [{ icon: 'edit' }, { icon: 'pay' }]],
    [`base64:${btoa('["pay#url"]')}`, [{ text: 'pay#url' }]],
    ['', []],
  ])('read the actions %s', (cell, actions) => {
    const results = [{ val: ['Action'] }, { val: [cell] }];
    const table = prepare({}, { results });
    expect(table.hasHeading).toBe(false);
    // Further properties of an action are ignored here, but the number of actions must match. So
    // "na#ui" is proved to give none.
    expect(table.rows[0]!.actions).toMatchObject(actions);
  });

  it('list what is not hidden, row by row', () => {
    const results = [{ val: ['A', 'Action', 'B'] }, { val: ['<hidden_col>', 'pay', '2'] }, { val: ['3', 'pay', '4'] }];
    const lines = (profile: ResultProfile) =>
      (prepareBlock({ disp: 'LIST', results }, settings, profile) as ListBlock).rows.map(({ entries }) =>
        entries.map(({ val }) => val).join(),
      );
    // In a list each row hides its own cells: the first loses A, the second keeps it. Searches
    // also leave the actions out of the lines, while reports list them like any value.
    expect(lines(SEARCH_RESULTS)).toEqual(['2', '3,4']);
    expect(lines(REPORT_RESULTS)).toEqual(['pay,2', '3,pay,4']);
  });

  it('become lists and cards', () => {
    const list = prepareBlock(
      { disp: 'LIST', header: 'Bills', results: [{ val: names }, { val: cells }] },
      settings,
      REPORT_RESULTS,
    );
    expect((list as ListBlock).title).toBe('Bills');
    // Unlike "na#ui" among a table's actions, this "na" with a route does become the card's
    // action.
    const card = { disp: 'CARD', results: [{ val: ['Service', 'Action'] }, { val: ['Pay tax', 'na#route#/pavex'] }] };
    expect((prepareBlock(card, settings, SEARCH_RESULTS) as CardsBlock).cards[0]).toMatchObject({
      title: 'Pay tax',
      action: { text: 'na#route#/pavex' },
    });
    // The report profile draws no cards, so the same block comes to nothing.
    expect(prepareBlock(card, settings, REPORT_RESULTS)).toBeUndefined();
  });
});
