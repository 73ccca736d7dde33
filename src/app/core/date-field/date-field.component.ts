import { ChangeDetectionStrategy, Component, booleanAttribute, inject, input } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { MAT_DATE_LOCALE } from '@angular/material/core';
import { MatDatepicker, MatDatepickerModule } from '@angular/material/datepicker';
import { provideDateFnsAdapter } from '@angular/material-date-fns-adapter';
import { mdiCalendar } from '@mdi/js';
import { startOfDay } from 'date-fns';
import { bn } from 'date-fns/locale/bn';
import { enIN } from 'date-fns/locale/en-IN';
import { Config } from '../employee-configuration/config';
import { IconComponent } from '../icon/icon.component';
import { controlState } from '../inputs/control-state';
import { FieldModule } from '../inputs/field.module';
import { ConfigService } from '../portals/config.service';
import { ClearButtonComponent } from './clear-button.component';
import { PickerField } from './picker-field';

const DAY = 'dd/MM/yyyy';
/** The calendar's days in the digits that all dates are written in. */
const BENGALI = { ...bn, code: 'bn-u-nu-latn' };

/** The receipt portal speaks English only. */
function calendarLocale(): typeof enIN {
  return inject(Config).getLang() === 'ben' && !inject(ConfigService).isPavex2() ? BENGALI : enIN;
}

/** A date that is picked, never typed. It holds local midnight of its day, on every platform. */
@Component({
  selector: 'app-date-field',
  imports: [ClearButtonComponent, FieldModule, IconComponent, MatDatepickerModule, ReactiveFormsModule],
  templateUrl: './date-field.component.html',
  styleUrls: ['./picker-field.scss', './calendar.scss'],
  providers: [
    { provide: MAT_DATE_LOCALE, useFactory: calendarLocale },
    provideDateFnsAdapter({
      parse: { dateInput: DAY },
      display: { dateInput: DAY, monthYearLabel: 'LLL yyyy', dateA11yLabel: 'PPPP', monthYearA11yLabel: 'LLLL yyyy' },
    }),
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DateFieldComponent extends PickerField<Date> {
  /** Offers to empty the field in a browser; a phone's picker has its own "Clear". */
  readonly clearable = input(true, { transform: booleanAttribute });
  /** Milliseconds past the start of the latest day that Android's picker is given. */
  readonly latestMargin = input(1000);

  /** What the field says when another date has moved its limits past it. */
  readonly outOfRange = input('');

  protected readonly isOutOfRange = controlState(
    this.control,
    () => this.control().hasError('matDatepickerMin') || this.control().hasError('matDatepickerMax'),
  );
  protected readonly calendarIcon = mdiCalendar;

  protected open(calendar: MatDatepicker<Date>): void {
    if (!this.asksPhone) {
      if (this.isEditable()) calendar.open();
      return;
    }
    const max = this.max();
    const value: unknown = this.control().value;
    const pick = {
      mode: 'date' as const,
      // Forms that servers describe hold a text where there is no date.
      start: value instanceof Date ? value : (this.start() ?? new Date()),
      min: this.min(),
      max: max && new Date(max.getTime() + this.latestMargin()),
    };
    void this.pickNatively(pick, startOfDay);
  }
}
