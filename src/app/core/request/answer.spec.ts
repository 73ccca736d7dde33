/*
 * Pins how odd values in an answer are read: text and number fall back to '' and 0 instead of
 * throwing, and rows drops what is no record.
 */
import { number, rows, text } from './answer';

describe('readers of answers', () => {
  it.each([
    // sent, as text, as number
    ['ab', 'ab', 0],
    [' 12 ', ' 12 ', 12],
    ['1,20,000.00', '1,20,000.00', 120_000],
    ['1.2E7', '1.2E7', 12_000_000],
    [0, '0', 0],
    ['', '', 0],
    [null, '', 0],
    [undefined, '', 0],
    [{ a: 1 }, '', 0],
    [[3], '', 0],
    [true, '', 0],
  ])('%j', (sent, asText, asNumber) => {
    expect([text(sent), number(sent)]).toEqual([asText, asNumber]);
  });

  it('leaves out rows that are none', () => {
    expect(rows([{ a: 1 }, null, 'x', [], { b: 2 }])).toEqual([{ a: 1 }, { b: 2 }]);
    // A needed field of 0 counts as missing, so { a: 0 } goes as { b: 2 } does.
    expect(rows([{ a: 1 }, { a: 0 }, { b: 2 }], 'a')).toEqual([{ a: 1 }]);
    expect(rows({ 0: {} })).toEqual([]);
  });
});
