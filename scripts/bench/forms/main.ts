// One form, drawn by the engine that the address names, at a press.
import { NgComponentOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, Type, signal } from '@angular/core';
import { provideDateFnsAdapter } from '@angular/material-date-fns-adapter';
import { MAT_DATE_LOCALE } from '@angular/material/core';
import { MAT_FORM_FIELD_DEFAULT_OPTIONS } from '@angular/material/form-field';
import { bootstrapApplication } from '@angular/platform-browser';
import { FormlyFieldConfig, provideFormlyCore } from '@ngx-formly/core';
import { withFormlyMaterial } from '@ngx-formly/material';
import { withFormlyFieldDatepicker } from '@ngx-formly/material/datepicker';
import { withFormlyFieldToggle } from '@ngx-formly/material/toggle';
import { provideTranslateService } from '@ngx-translate/core';
import { enIN } from 'date-fns/locale/en-IN';
import { EngineFormComponent } from './engine-form.component';
import { FormlyFormComponent } from './formly-form.component';
import { startMeter, times } from './meter';

/**
 * The form's component is created only after the press, so the time measured from that click
 * covers building the form as well as drawing it.
 */
@Component({
  selector: 'app-root',
  imports: [NgComponentOutlet],
  template: `
    <button type="button" (click)="isDrawn.set(true)">Draw</button>
    @if (isDrawn()) {
      <ng-container [ngComponentOutlet]="engine" />
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
class BenchComponent {
  /**
   * Any query that contains "formly", such as ?formly, picks the library, and everything else the
   * app's engine. It is read once, so a change of engine takes a new page load.
   */
  protected readonly engine: Type<unknown> = location.search.includes('formly')
    ? FormlyFormComponent
    : EngineFormComponent;
  protected readonly isDrawn = signal(false);
}

/**
 * One format both for reading and for showing a date, so that the field can read back what the
 * picker wrote into it.
 */
const DAY = 'dd/MM/yyyy';

/**
 * The library calls the inner function with the error and the field. A field labelled "Amount"
 * that fails "required" shows "Amount required".
 */
const perField =
  (text: string) =>
  (_error: unknown, { props }: FormlyFieldConfig) =>
    `${props?.label} ${text}`;

// The page shares the array itself, not a copy, so times added later can be read from window too.
Object.assign(window, { times });
// The listeners must stand before the button can be pressed, as the first click is the one that
// counts. The form is taken as drawn once the page's text includes this label.
startMeter('Field 99');
void bootstrapApplication(BenchComponent, {
  providers: [
    provideTranslateService(),
    // What the library is recommended to be set up with, in the look of the app's own fields.
    provideFormlyCore([
      ...withFormlyMaterial(),
      withFormlyFieldDatepicker(),
      withFormlyFieldToggle(),
      {
        validationMessages: ['required', 'pattern', 'minLength', 'maxLength', 'min', 'max', 'email'].map((name) => ({
          name,
          message: perField(name),
        })),
      },
    ]),
    { provide: MAT_FORM_FIELD_DEFAULT_OPTIONS, useValue: { appearance: 'outline', subscriptSizing: 'dynamic' } },
    { provide: MAT_DATE_LOCALE, useValue: enIN },
    provideDateFnsAdapter({
      parse: { dateInput: DAY },
      display: { dateInput: DAY, monthYearLabel: 'LLL yyyy', dateA11yLabel: 'PPPP', monthYearA11yLabel: 'LLLL yyyy' },
    }),
  ],
});
