import { format, isValid, parse } from 'date-fns';

const WRITTEN = 'dd/MM/yyyy';

/** Dates travel as "dd/mm/yyyy". */
export function dateText(date: Date): string {
  return format(date, WRITTEN);
}

/** Local midnight of the day that the text names; null when it names none. */
export function dateFrom(text: string): Date | null {
  const date = parse(text.trim(), 'd/M/yyyy', new Date(0));
  return isValid(date) ? date : null;
}
