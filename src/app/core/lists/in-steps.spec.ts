/*
 * Collects all the lists that inSteps and inPlace emit, then checks that the last equals the
 * target and that the lengths on the way match.
 */
import { lastValueFrom, toArray } from 'rxjs';
import { inPlace, inSteps } from './in-steps';

/**
 * The end is exclusive: rows(10, 12) is 10 and 11.
 */
const rows = (first: number, end: number) => Array.from({ length: end - first }, (_, index) => first + index);

it.each([
  ['the first page', rows(0, 0), rows(0, 12), [5, 10, 12]],
  ['a page behind', rows(0, 20), rows(0, 27), [25, 27]],
  ['a page behind, another dropped', rows(0, 20), rows(10, 30), [20, 20]],
  ['a page in front, another dropped', rows(10, 30), rows(0, 20), [20, 20]],
  ['a page in front', rows(10, 25), rows(0, 25), [20, 25]],
  ['a page dropped for an empty one', rows(0, 20), rows(10, 20), [15, 10]],
  ['nothing', rows(0, 0), rows(0, 0), [0]],
])('slides to %s', async (_, before, after, lengths) => {
  const steps = await lastValueFrom(inSteps(before, after).pipe(toArray()));
  expect(steps.at(-1)).toEqual(after);
  expect(steps.map(({ length }) => length)).toEqual(lengths);
});

// When 2 rows replace 12, the first frame has both new rows and 7 old ones, 9 in all, then 2 and
// 2, then 2.
it.each([
  [rows(0, 7), rows(20, 32), [7, 10, 12]],
  [rows(0, 12), rows(20, 22), [9, 4, 2]],
  [rows(0, 3), [], [0]],
])('a page takes the place of another', async (before, after, lengths) => {
  const steps = await lastValueFrom(inPlace(before, after).pipe(toArray()));
  expect(steps.at(-1)).toEqual(after);
  expect(steps.map(({ length }) => length)).toEqual(lengths);
});
