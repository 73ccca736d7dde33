import { endOfMonth, endOfQuarter, startOfDay } from 'date-fns';

/** The last day of a period that begins then; none where the payer picks it. */
export function periodEnd(from: Date, frequency: string): Date | undefined {
  switch (frequency) {
    case 'Monthly':
      return startOfDay(endOfMonth(from));
    case 'Quarterly':
      return startOfDay(endOfQuarter(from));
    case 'Yearly':
      // The financial year's end after the year in which the period begins.
      return new Date(from.getFullYear() + 1, 2, 31);
    default:
      return undefined;
  }
}
