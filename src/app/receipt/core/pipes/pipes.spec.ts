/*
 * Calls transform on pipes made with new, which needs no test bed because none of them injects
 * anything.
 */
import { P2HeaderMapPipe, P2TooltipMappingPipe } from './column.pipes';
import { P2ExtractValuesFromLovPipePipe } from './p2-extract-values-from-lov.pipe';
import { P2NumberToWordsPipe } from './p2-number-to-words.pipe';

// '12.00' prints because it becomes the number 12 before its digits are read, while 12.5 keeps its
// point and gives nothing. The blank at the end belongs to each expected text.
it.each([
  [0, ''],
  ['0', ''],
  ['abc', ''],
  ['', ''],
  [undefined, ''],
  [12.5, ''],
  [-5, ''],
  [5, 'five '],
  [20, 'twenty '],
  ['12.00', 'twelve '],
  [105, 'one hundred and five '],
  [1010, 'one thousand and ten '],
  [100000, 'one lakh '],
  [1000000, 'ten lakh '],
  [12345678, 'one crore twenty three lakh forty five thousand six hundred and seventy eight '],
  [999999999, 'ninety nine crore ninety nine lakh ninety nine thousand nine hundred and ninety nine '],
  [1000000000, 'Amount out of range'],
])('the amount %j in words is "%s"', (amount, words) => {
  expect(new P2NumberToWordsPipe().transform(amount)).toBe(words);
});

// Each option adds " , " and the last two characters are cut, so one blank remains after B.
it.each([
  ['plain', 'plain'],
  [{ key: 'a', val: 'A' }, 'A'],
  [[{ val: 'A' }, { val: 'B' }], 'A , B '],
  [[], ''],
  [null, ''],
  [7, ''],
])('the value %j prints as "%s"', (value, text) => {
  expect(new P2ExtractValuesFromLovPipePipe().transform(value)).toBe(text);
});

it('columns have the texts given for them', () => {
  const headers = new P2HeaderMapPipe();
  const texts = { amt: 'Amount', '': 'none' };
  // 'toString' exists on every object, so only a check for own keys lets it go by its key. The
  // empty key stays empty even though the texts have an entry for it.
  const named = [headers.transform('amt', texts), headers.transform('toString', texts), headers.transform('', texts)];
  expect(named).toEqual(['Amount', 'toString', '']);
  expect(headers.transform('amt', undefined)).toBe('amt');

  const tooltips = new P2TooltipMappingPipe();
  expect([tooltips.transform('amt', texts), tooltips.transform('amt', null)]).toEqual(['Amount', '']);
});
