/*
 * Checks the rules of a leave's duration without a form or a component. The first table replays a
 * series of changes through AFTER_CHANGE, each on the result of the one before, and compares the
 * fields that a row names. The second table checks the latest last day that latestToDate allows.
 * Dates of the first table are all in January 2025 and are compared by their day number.
 */
import { format } from 'date-fns';
import { AFTER_CHANGE, DurationField, LeaveDuration, LeaveTerms, latestToDate } from './duration-rules';

type Change = [field: DurationField, value: Date | string | number | null];
/**
 * Dates are expected as day numbers, hence numbers where LeaveDuration has dates.
 */
type Expected = Partial<Record<keyof LeaveDuration, string | number | null>>;

/**
 * Its balance of 8 matches the availBal that terms gives by default, so a first day alone leaves
 * remBal as it was.
 */
const NOTHING_CHOSEN: LeaveDuration = {
  fromDate: null,
  toDate: null,
  prefixFromDate: null,
  prefixToDate: null,
  suffixFromDate: null,
  suffixToDate: null,
  halfOrFull: 'FD',
  joinDate: null,
  numHolidays: 0,
  numHalfPayLeave: 0,
  duration: 0,
  totAbsence: 0,
  remBal: 8,
};
/**
 * What a row passes in comes last and replaces the defaults.
 */
const terms = (leaveType: string, more: Partial<LeaveTerms> = {}): LeaveTerms => ({
  leaveType,
  deductedPercent: 0,
  availBal: 8,
  durationLimit: 0,
  ...more,
});
const CASUAL = terms('CL');
const EARNED = terms('EL');
/**
 * Ten days at 200 percent debit 10 * 200 / 100 = 20 half-pay days, and 5 available days less 10
 * give a balance of -5.
 */
const COMMUTED = terms('CommL', { deductedPercent: 200, availBal: 5 });

const january = (day: number) => new Date(2025, 0, day);
const from = (day: number): Change => ['fromDate', january(day)];
const to = (day: number): Change => ['toDate', january(day)];
const prefix = (day: number): Change => ['prefixFromDate', january(day)];
const suffix = (day: number): Change => ['suffixToDate', january(day)];
const holidays = (count: number | null): Change => ['numHolidays', count];
const part = (value: string): Change => ['halfOrFull', value];

/** Days of January 2025 by their number. */
function after(changes: Change[], rules: LeaveTerms) {
  // Null stands for dates that no longer agree; the next change then starts from nothing chosen.
  let leave: LeaveDuration | null = NOTHING_CHOSEN;
  for (const [field, value] of changes) {
    // The new value is put in before the rule runs, because a rule expects the leave with the
    // change already made, as the form hands it over.
    leave = AFTER_CHANGE[field]({ ...(leave ?? NOTHING_CHOSEN), [field]: value }, rules);
  }
  // The day number alone keeps the rows short, but it hides month and year, so these rows have to
  // stay within one month.
  const shown = (value: unknown) => (value instanceof Date ? Number(format(value, 'd')) : value);
  return leave && Object.fromEntries(Object.entries(leave).map(([field, value]) => [field, shown(value)]));
}

/**
 * The span is 12 - 10 + 1 = 3. Two holidays fit inside and leave a duration of 1; a third would
 * leave no day, so that count changes nothing.
 */
const THREE_DAYS = [from(10), to(12)];
/**
 * The prefix covers the 8th and 9th, the suffix the 13th and 14th. With the three days between
 * them the absence is 2 + 3 + 2 = 7, and the joining date is the 15th.
 */
const BORDERED = [...THREE_DAYS, prefix(8), suffix(14)];
/**
 * Only a leave of a single day can be a half one. Moving its last day to the 11th turns FN back
 * into FD and counts 2 days.
 */
const ONE_DAY = [from(10), to(10)];

// prettier-ignore
it.each<[what: string, rules: LeaveTerms, changes: Change[], expected: Expected | null]>([
  ['a first day alone', CASUAL, [from(10)], { prefixToDate: 9, duration: 0, joinDate: null, remBal: 8 }],
  ['three days', CASUAL, THREE_DAYS, { duration: 3, totAbsence: 3, joinDate: 13, remBal: 5, suffixFromDate: 13 }],
  ['holidays before', CASUAL, [...THREE_DAYS, prefix(8)], { duration: 3, totAbsence: 5, joinDate: 13 }],
  ['holidays before and after', CASUAL, BORDERED, { duration: 3, totAbsence: 7, joinDate: 15 }],
  ['holidays inside', CASUAL, [...BORDERED, holidays(2)], { duration: 1, totAbsence: 7, joinDate: 15, remBal: 7 }],
  ['too many holidays', CASUAL, [...BORDERED, holidays(2), holidays(3)], { duration: 1, remBal: 7 }],
  ['no count of holidays', CASUAL, [...BORDERED, holidays(2), holidays(null)], { duration: 1, numHolidays: null }],
  ['holidays that are no days', CASUAL, [...THREE_DAYS, holidays(-1), holidays(1.5)], { duration: 3 }],
  ['a prefix after holidays', CASUAL, [...THREE_DAYS, holidays(2), prefix(8)], { duration: 1, totAbsence: 5, numHolidays: 2 }],
  ['the forenoon off', CASUAL, [...ONE_DAY, suffix(12), part('FN')], { duration: 0.5, joinDate: 10, suffixToDate: null, totAbsence: 0.5 }],
  ['the afternoon off', CASUAL, [...ONE_DAY, part('AN')], { duration: 0.5, joinDate: 11, remBal: 7.5 }],
  ['the whole day after all', CASUAL, [...ONE_DAY, part('FN'), part('FD')], { duration: 1, joinDate: 11 }],
  ['a day that nobody said is whole', CASUAL, [...ONE_DAY, part('')], { duration: 1, joinDate: 11 }],
  ['more than half a day', CASUAL, [...ONE_DAY, part('FN'), to(11)], { duration: 2, halfOrFull: 'FD', joinDate: 12 }],
  ['a later first day', CASUAL, [...THREE_DAYS, holidays(2), from(11)], { toDate: 12, duration: 2, numHolidays: 0, prefixToDate: 10 }],
  ['an earlier first day', CASUAL, [...THREE_DAYS, from(9)], null],
  ['a first day after the last', CASUAL, [...THREE_DAYS, from(13)], null],
  ['no first day', EARNED, [...THREE_DAYS, ['fromDate', null]], null],
  ['no last day', CASUAL, [...BORDERED, ['toDate', null]], { duration: 0, joinDate: null, suffixFromDate: null, suffixToDate: 14, remBal: 8, totAbsence: 2 }],
  ['no holidays after', CASUAL, [...BORDERED, holidays(2), ['suffixToDate', null]], { duration: 3, numHolidays: 0, totAbsence: 5, joinDate: 13 }],
  ['earned leave', EARNED, BORDERED, { duration: 3, totAbsence: 0, joinDate: 15 }],
  ['commuted leave', COMMUTED, [from(1), to(10)], { duration: 10, numHalfPayLeave: 20, remBal: -5 }],
])('%s', (_, rules, changes, expected) => {
  const leave = after(changes, rules);
  // Only the fields that a row names are compared; the others may have any value.
  if (expected) expect(leave).toMatchObject(expected);
  else expect(leave).toBeNull();
});

// The first day counts towards the limit: ten days from 5 March end on the 14th, as 9 days are
// added. From 28 December they reach 6 January for EL, while CL stops at 31 December.
it.each<[leaveType: string, durationLimit: number, from: Date, latest: Date | null]>([
  ['EL', 0, new Date(2025, 2, 5), null],
  ['EL', 10, new Date(2025, 2, 5), new Date(2025, 2, 14)],
  ['EL', 10, new Date(2025, 11, 28), new Date(2026, 0, 6)],
  ['CL', 0, january(10), new Date(2025, 11, 31)],
  ['CL', 10, january(10), january(19)],
  ['CL', 10, new Date(2025, 11, 28), new Date(2025, 11, 31)],
])('%s of at most %s days from %s ends on %s', (leaveType, durationLimit, fromDate, latest) => {
  expect(latestToDate(fromDate, terms(leaveType, { durationLimit }))).toEqual(latest);
});
