import { NgModule } from '@angular/core';
import { MAT_FORM_FIELD_DEFAULT_OPTIONS, MatFormFieldDefaultOptions } from '@angular/material/form-field';
// eslint-disable-next-line no-restricted-syntax -- the one place that knows it
import { MatInputModule } from '@angular/material/input';
import { BlanksDirective } from './blanks.directive';
import { HideCursorDirective } from './hide-cursor.directive';

const LOOK: MatFormFieldDefaultOptions = { appearance: 'outline', subscriptSizing: 'dynamic' };

/**
 * The kit's fields in the one look that all of ours have. Screens and dialogs import this in place of the kit's own
 * modules: set for the whole app, the look would bring the code of the fields into the first download.
 */
@NgModule({
  imports: [BlanksDirective, HideCursorDirective],
  exports: [BlanksDirective, HideCursorDirective, MatInputModule],
  providers: [{ provide: MAT_FORM_FIELD_DEFAULT_OPTIONS, useValue: LOOK }],
})
export class FieldModule {}
