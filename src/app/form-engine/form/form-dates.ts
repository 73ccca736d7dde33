import { format, isValid, parse } from 'date-fns';

const WRITTEN = 'dd/MM/yyyy';

/** Dates travel as "dd/mm/yyyy". */
export function dateText(date: Date): string {
  return format(date, WRITTEN);
}

/** Day, month and year, whatever stands between them. */
const NAMED = /^(\d{1,2})\D+(\d{1,2})\D+(\d{4})$/;

/** Local midnight of the day that the text names; null when it names none. */
export function dateFrom(text: string): Date | null {
  const [, ...parts] = NAMED.exec(text.trim()) ?? [];
  const date = parse(parts.join('/'), 'd/M/yyyy', new Date(0));
  return isValid(date) ? date : null;
}
