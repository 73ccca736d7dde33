import { Raw } from '../../../core/request/answer';
import { Form } from '../../../form-engine/form/field';
import { FieldState } from '../../../form-engine/form/field-state';
import { CHILD_ROW } from '../../../form-engine/form/form-profile';
import { pickerName } from '../../../form-engine/form/form-record';
import { FormScope } from '../../../form-engine/form/form-scope';
import { FormServices } from '../../../form-engine/form/form-services';
import { isEmpty, isOption, optionOf } from '../../../form-engine/form/held-value';
import { FieldRules } from '../../../form-engine/rules/field-rules';
import { startValues, valuesBeside } from '../../../form-engine/rules/start-values';

/** One record that a search has found, open to changes. */
export class ChildRow {
  readonly scope: FormScope;
  readonly rules: FieldRules;

  /** Some rows are only to be seen. */
  readonly mayBePicked: boolean;

  constructor(
    readonly found: Raw,
    form: Form,
    /** Common to all rows. */
    states: readonly FieldState[],
    services: FormServices,
  ) {
    this.scope = new FormScope(
      form,
      CHILD_ROW,
      states.map((state) => state.inRow()),
    );
    this.rules = new FieldRules(this.scope, services);
    // It says the opposite of its name.
    this.mayBePicked = found['isCheckBoxButtonEnabled'] !== 'Y';
    this.scope.apply(startValues(this.scope, { user: services.userRecord(), stored: found }));
    this.scope.apply(valuesBeside(this.scope, found));
    this.rules.checkValidation();
    this.rules.callLovAuto('all');
  }

  value(id: string): unknown {
    return this.isAsFound(id) ? this.found[id] : this.scope.value(id);
  }

  toModel(): Record<string, unknown> {
    const model = this.scope.record.toModel();
    for (const { field } of this.scope.fields) {
      const { id } = field;
      // The row has no such column.
      if (!(id in this.found) && isEmpty(this.scope.value(id))) delete model[id];
      if (!this.isAsFound(id)) continue;
      model[id] = this.found[id];
      delete model[pickerName(field)];
    }
    return model;
  }

  /** Nobody has changed it. Choices of long lists are sent whole all the same. */
  private isAsFound(id: string): boolean {
    const value = this.scope.value(id);
    const state = this.scope.state(id);
    if (Array.isArray(value) || (isOption(value) && state && optionOf(state, value.key))) return false;
    const spelling = this.scope.record.spelling(id);
    return spelling !== undefined && spelling === this.found[id];
  }
}
