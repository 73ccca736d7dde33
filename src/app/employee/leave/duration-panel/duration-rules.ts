import { addDays, differenceInCalendarDays, isSameDay, min } from 'date-fns';
import { LeaveTypesMapping } from '../leave-codes';
import { LeaveForm } from '../leave-form';

/** The dates and counts of a leave. Holidays that border on it are its prefix and its suffix. */
export type LeaveDuration = ReturnType<LeaveForm['controls']['duration']['getRawValue']>;

/** What the type and the purpose of the leave lay down. */
export interface LeaveTerms {
  /** The type's abbreviation. */
  leaveType: string | undefined;
  /** Half-pay leave debited for a commuted leave, in percent. */
  deductedPercent: number;
  availBal: number;
  /** The most days allowed; 0 for no limit. */
  durationLimit: number;
}

export type DurationField = 'fromDate' | 'toDate' | 'prefixFromDate' | 'suffixToDate' | 'halfOrFull' | 'numHolidays';

type Rule = (leave: LeaveDuration, terms: LeaveTerms) => LeaveDuration | null;

/** What follows from a change of one field; null when the dates no longer agree and have to be chosen anew. */
export const AFTER_CHANGE: Readonly<Record<DurationField, Rule>> = {
  fromDate: (leave, terms) => (isFirstDayAccepted(leave) ? countedAnew(leave, terms) : null),
  toDate: countedAnew,
  prefixFromDate: bordered,
  // The joining date falls back to the day after the leave, and the holidays are asked for again.
  suffixToDate: (leave, terms) => (leave.suffixToDate ? bordered(leave, terms) : countedAnew(leave, terms)),
  halfOrFull: countedAnew,
  numHolidays: (leave, terms) => (areHolidaysInside(leave) ? debited(leave, terms, leave.numHolidays) : leave),
};

/** The first day to the last, whatever falls between them; 0 while one is missing. */
export function spanOf({ fromDate, toDate }: Pick<LeaveDuration, 'fromDate' | 'toDate'>): number {
  return daysFrom(fromDate, toDate);
}

/** Casual leave ends with the year that it began in. */
export function latestToDate(fromDate: Date | null, { leaveType, durationLimit }: LeaveTerms): Date | null {
  if (!fromDate) return null;
  const limits = [
    ...(durationLimit > 0 ? [addDays(fromDate, durationLimit - 1)] : []),
    ...(leaveType === LeaveTypesMapping.CASUAL ? [new Date(fromDate.getFullYear(), 11, 31)] : []),
  ];
  return limits.length ? min(limits) : null;
}

export function dayBefore(date: Date | null): Date | null {
  return date && addDays(date, -1);
}

export function dayAfter(date: Date | null): Date | null {
  return date && addDays(date, 1);
}

/** An earlier first day than the one accepted before puts all dates in question; a later one may keep them. */
function isFirstDayAccepted({ fromDate, toDate, prefixFromDate, prefixToDate }: LeaveDuration): boolean {
  if (!fromDate || (toDate && fromDate > toDate)) return false;
  return [prefixFromDate, prefixToDate].every((holiday) => !holiday || fromDate > holiday);
}

function areHolidaysInside(leave: LeaveDuration): boolean {
  const { numHolidays } = leave;
  return Number.isInteger(numHolidays) && numHolidays >= 0 && numHolidays < spanOf(leave);
}

/** Other days make another count: the holidays inside them are no longer known. */
function countedAnew(leave: LeaveDuration, terms: LeaveTerms): LeaveDuration {
  const isOneDay = !!leave.fromDate && !!leave.toDate && isSameDay(leave.fromDate, leave.toDate);
  const halfOrFull = isOneDay ? leave.halfOrFull : 'FD';
  // Who is back at noon has no holidays to add.
  const suffixToDate = halfOrFull === 'FN' ? null : leave.suffixToDate;
  return bordered(debited({ ...leave, halfOrFull, suffixToDate, numHolidays: 0 }, terms, 0), terms);
}

function debited(leave: LeaveDuration, terms: LeaveTerms, holidays: number): LeaveDuration {
  const duration = daysOff(leave) - (isCasual(terms) ? holidays : 0);
  return {
    ...leave,
    duration,
    numHalfPayLeave: terms.leaveType === LeaveTypesMapping.COMMUTED ? (duration * terms.deductedPercent) / 100 : 0,
    remBal: terms.availBal - duration,
  };
}

function bordered(leave: LeaveDuration, terms: LeaveTerms): LeaveDuration {
  const prefixToDate = dayBefore(leave.fromDate);
  const suffixFromDate = dayAfter(leave.toDate);
  const bordering = daysFrom(leave.prefixFromDate, prefixToDate) + daysFrom(suffixFromDate, leave.suffixToDate);
  return {
    ...leave,
    prefixToDate,
    suffixFromDate,
    totAbsence: isCasual(terms) ? bordering + daysOff(leave) : 0,
    joinDate: joiningDate(leave),
  };
}

function joiningDate({ toDate, suffixToDate, halfOrFull }: LeaveDuration): Date | null {
  if (!toDate || halfOrFull === 'FN') return toDate;
  return dayAfter(suffixToDate ?? toDate);
}

function daysOff(leave: LeaveDuration): number {
  // A stored leave may lack the choice.
  return leave.halfOrFull === 'FN' || leave.halfOrFull === 'AN' ? 0.5 : spanOf(leave);
}

function daysFrom(first: Date | null, last: Date | null): number {
  return first && last ? differenceInCalendarDays(last, first) + 1 : 0;
}

function isCasual({ leaveType }: LeaveTerms): boolean {
  return leaveType === LeaveTypesMapping.CASUAL;
}
