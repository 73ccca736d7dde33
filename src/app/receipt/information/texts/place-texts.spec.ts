/*
 * Checks that the texts fill the blocks in order, with "!" marking a strong one, and that "OR"
 * needs a text on both sides.
 */
import { placeTexts } from './place-texts';

const BLOCKS = ['strong', { between: 'OR' }, 'plain', 'plain'] as const;

it.each([
  [['a', 'b', 'c', 'd'], 'a! OR b c'],
  [['a', '', 'c'], 'a! c'],
  [['a'], 'a!'],
  [['', 'b'], 'b'],
  [[], ''],
])('%j are drawn as "%s"', (texts, drawn) => {
  const placed = placeTexts(BLOCKS, texts).map(
    ({ text, isStrong, between }) => between ?? text + (isStrong ? '!' : ''),
  );
  expect(placed.join(' ')).toBe(drawn);
});
