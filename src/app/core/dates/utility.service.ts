import { Injectable } from '@angular/core';
import { addDays, differenceInCalendarDays, subDays } from 'date-fns';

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

  /** The time has an hour, a minute and usually "AM" or "PM". */
  parseStringToDateTime(date: string | null | undefined, time: string | null | undefined): Date | null {
    if (!date || !time) return null;
    const [hours, minutes, half] = time.split(/[: ]/);
    let hour = Number(hours);
    if (half === 'PM' && hour < 12) hour += 12;
    if (half === 'AM' && hour === 12) hour = 0;
    const result = this.parseStringToDate(date)!;
    result.setHours(hour, Number(minutes), 0, 0);
    return result;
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
