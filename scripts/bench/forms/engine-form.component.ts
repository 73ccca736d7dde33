/*
 * Draws the benchmark's field definitions with the app's own form engine and no server behind it.
 * The definitions are read into one scope, the rules are built on that scope and on the services
 * below, and the template hands both to the grid. The constructor applies the start values first,
 * so that validation and the automatic list calls work on a form that is already filled.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { NEVER } from 'rxjs';
import { FieldGridComponent } from '../../../src/app/form-engine/fields/field-grid/field-grid.component';
import { FORM } from '../../../src/app/form-engine/form/form-profile';
import { FormScope } from '../../../src/app/form-engine/form/form-scope';
import { FormServices } from '../../../src/app/form-engine/form/form-services';
import { readForm } from '../../../src/app/form-engine/form/read-form';
import { FieldRules } from '../../../src/app/form-engine/rules/field-rules';
import { startValues } from '../../../src/app/form-engine/rules/start-values';
import { FIELDS } from './definition';

/**
 * NEVER neither emits nor completes, so a list or service call made by the rules stays pending and
 * no answer redraws the form during a measurement.
 */
class NoServices extends FormServices {
  readonly unwanted = /[^\w ]/g;
  protected list = () => NEVER;
  service = () => NEVER;
  userRecord = () => undefined;
  text = (key: string) => key;
  showToast = () => undefined;
  alert = () => Promise.resolve();
  seal = (secret: string) => secret;
}

/** This app's engine. */
@Component({
  selector: 'app-engine-form',
  imports: [FieldGridComponent],
  template: '<app-field-grid [scope]="scope" [rules]="rules" />',
  providers: [{ provide: FormServices, useClass: NoServices }],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class EngineFormComponent {
  protected readonly scope = new FormScope(readForm({ type: 'eform', fields: FIELDS }), FORM);
  /**
   * Field initializers run in order, so the scope has to be declared above the rules.
   */
  protected readonly rules = new FieldRules(this.scope, inject(FormServices));

  constructor() {
    this.scope.apply(startValues(this.scope, {}));
    this.rules.checkValidation();
    this.rules.callLovAuto();
  }
}
