/*
 * Checks periodEnd for three frequencies and for one without a fixed end.
 */
import { periodEnd } from './period';

/**
 * Without the time, JavaScript would read the date as UTC, not local midnight.
 */
const day = (text: string) => new Date(`${text}T00:00`);

it.each([
  ['Monthly', '2024-02-15', '2024-02-29'],
  ['Quarterly', '2024-02-15', '2024-03-31'],
  ['Quarterly', '2024-05-10', '2024-06-30'],
  ['Yearly', '2024-05-10', '2025-03-31'],
  ['Once', '2024-05-10', undefined],
])('a period that is paid %s and begins on %s ends on %s', (frequency, from, to) => {
  expect(periodEnd(day(from), frequency)).toEqual(to && day(to));
});
