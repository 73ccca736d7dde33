import { Injectable, Provider } from '@angular/core';
import { DateAdapter, MAT_DATE_FORMATS, MAT_DATE_LOCALE, MatDateFormats } from '@angular/material/core';
import { DateFnsAdapter } from '@angular/material-date-fns-adapter';
import { enIN } from 'date-fns/locale/en-IN';

/** The kit's own takes "1990" for its first day, and "05/03/199" for a day of the second century. */
@Injectable()
class WholeDates extends DateFnsAdapter {
  override parse(value: unknown, format: string): Date | null {
    const isUnfinished = typeof value === 'string' && value && !/^\d{1,2}\/\d{1,2}\/\d{4}$/.test(value.trim());
    return isUnfinished ? this.invalid() : super.parse(value, format);
  }
}

export const APP_DATE_FORMATS: MatDateFormats = {
  parse: { dateInput: 'dd/MM/yyyy' },
  display: {
    dateInput: 'dd/MM/yyyy',
    monthYearLabel: 'MMM yyyy',
    dateA11yLabel: 'PPP',
    monthYearA11yLabel: 'MMMM yyyy',
  },
};

/** For components that draw date pickers. Provided there, dates weigh on no other screen. */
export const P2_DATE_SETTINGS: Provider[] = [
  { provide: MAT_DATE_LOCALE, useValue: enIN },
  { provide: DateAdapter, useClass: WholeDates },
  { provide: MAT_DATE_FORMATS, useValue: APP_DATE_FORMATS },
];
