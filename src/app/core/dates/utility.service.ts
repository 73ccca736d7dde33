import { Injectable } from '@angular/core';
import { addDays, differenceInCalendarDays, set, subDays } from 'date-fns';
import { latinDigits } from '../inputs/digits';

const TIME = /^(\d{1,2})(?:[:.](\d{2})(?::\d{2})?)?\s*(?:([ap])\.?\s?m\.?)?$/i;

/** As pickers write a time ("9:05 AM") and as people do ("9 am", "18.30"); null when it is none. */
export function timeOf(text: string | null | undefined): { hours: number; minutes: number } | null {
  const [, hour, minute, half] = TIME.exec(latinDigits(text?.trim() ?? '')) ?? [];
  // A bare number may mean anything.
  if (!hour || !(minute ?? half)) return null;
  const isNight = /a/i.test(half ?? '') && Number(hour) === 12;
  const isAfternoon = /p/i.test(half ?? '') && Number(hour) < 12;
  const hours = isNight ? 0 : Number(hour) + (isAfternoon ? 12 : 0);
  const minutes = Number(minute ?? 0);
  return hours < 24 && minutes < 60 ? { hours, minutes } : null;
}

/** Dates as the employee servers write them: "dd/mm/yyyy", in the device's time zone. */
@Injectable({ providedIn: 'root' })
export class UtilityService {
  parseStringToDate(value: string | Date | null | undefined): Date | null {
    if (!value) return null;
    if (value instanceof Date) return value;
    const [day, month, year] = value.split('/').map(Number);
    return new Date(year!, month! - 1, day);
  }

  /** A text is taken to be in the servers' form already. */
  parseDate(value: string | Date | null | undefined): string {
    if (!value) return '';
    if (!(value instanceof Date)) return value;
    const two = (part: number) => String(part).padStart(2, '0');
    return [two(value.getDate()), two(value.getMonth() + 1), value.getFullYear()].join('/');
  }

  /** Null without a date, and without a text that tells the time. */
  parseStringToDateTime(date: string | null | undefined, time: string | null | undefined): Date | null {
    const [day, read] = [this.parseStringToDate(date), timeOf(time)];
    return day && read && set(day, { ...read, seconds: 0, milliseconds: 0 });
  }

  getPastDate(date: Date, days: number): Date {
    return subDays(date, days);
  }

  getFutureDate(date: Date, days: number): Date {
    return addDays(date, days);
  }

  /** In calendar days, whatever the clock does meanwhile. */
  getDateDiff(a: Date, b: Date): number {
    return differenceInCalendarDays(a, b);
  }

  /** Different calendar days, or one of them missing. */
  isDatesNotEqual(a: Date | null | undefined, b: Date | null | undefined): boolean {
    return !a || !b || a.toDateString() !== b.toDateString();
  }
}
