import { computed } from '@angular/core';
import { FieldDefinition } from '../../../form-engine/form/form-metadata';
import { FORM } from '../../../form-engine/form/form-profile';
import { FormScope, Patch } from '../../../form-engine/form/form-scope';
import { FormServices } from '../../../form-engine/form/form-services';
import { isEmpty, isOption } from '../../../form-engine/form/held-value';
import { readForm } from '../../../form-engine/form/read-form';
import { FieldRules } from '../../../form-engine/rules/field-rules';

/** Some fields of a payment, drawn like those of any described form. What follows from them is the payment's own. */
export class EntryForm {
  readonly scope: FormScope;
  readonly rules: FieldRules;

  /** Nothing is wrong, and nothing is missing: not even where the payer can't fill it in. */
  readonly isComplete = computed(
    () =>
      this.scope.valid() &&
      this.scope.fields.every(
        ({ field, shown }) => !field.mandatory || !shown() || !isEmpty(this.scope.value(field.id)),
      ),
  );

  constructor(fields: readonly FieldDefinition[], services: FormServices) {
    this.scope = new FormScope(readForm({ fields }), FORM);
    this.rules = new FieldRules(this.scope, services);
    // The values of a definition, dates included, in the form that its fields hold.
    this.set(fields.map(({ id, val = '' }) => ({ id, value: val })));
  }

  /** What was typed, or the key of what was chosen. Text that was typed into a searched list is no choice. */
  text(id: string): string {
    const value = this.scope.value(id);
    if (isOption(value)) return value.key;
    if (this.scope.state(id)?.searched()) return '';
    const written = this.scope.record.toModel()[id];
    return typeof written === 'string' || typeof written === 'number' ? String(written) : '';
  }

  /** The text of what was chosen. */
  choice(id: string): string {
    const key = this.text(id);
    return (
      this.scope
        .state(id)
        ?.options()
        .find((option) => option.key === key)?.val ?? ''
    );
  }

  /** All that was filled in. */
  filled(): Record<string, string> {
    const entries = this.scope.fields.map(({ field: { id } }) => [id, this.text(id)]);
    return Object.fromEntries(entries.filter(([, value]) => value));
  }

  set(patches: readonly Patch[]): void {
    this.scope.apply(patches);
  }
}
