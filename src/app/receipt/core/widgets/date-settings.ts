import { Provider } from '@angular/core';
import { MAT_DATE_LOCALE, MatDateFormats } from '@angular/material/core';
import { provideDateFnsAdapter } from '@angular/material-date-fns-adapter';
import { enIN } from 'date-fns/locale/en-IN';

/** As people type them. Two digits first: as a year of four, 24 would be taken at its word. */
const TYPED_DATES = ['/', '-', '.'].flatMap((sign) => [`dd${sign}MM${sign}yy`, `dd${sign}MM${sign}yyyy`]);

export const APP_DATE_FORMATS: MatDateFormats = {
  parse: { dateInput: TYPED_DATES },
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
  provideDateFnsAdapter(APP_DATE_FORMATS),
];
