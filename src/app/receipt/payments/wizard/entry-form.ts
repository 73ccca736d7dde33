import { computed } from '@angular/core';
import { FieldDefinition } from '../../../form-engine/form/form-metadata';
import { FORM, FormProfile } from '../../../form-engine/form/form-profile';
import { FormScope, Patch } from '../../../form-engine/form/form-scope';
import { FormServices } from '../../../form-engine/form/form-services';
import { isEmpty, isOption } from '../../../form-engine/form/held-value';
import { readForm } from '../../../form-engine/form/read-form';
import { FieldRules } from '../../../form-engine/rules/field-rules';

/** Only departments limit what is typed, and nothing that comes from them or from the payer's profile is too long. */
const ENTRY: FormProfile = {
  ...FORM,
  longestText: undefined,
  longestTextarea: undefined,
  takesLonger: true,
  zeroLimitBinds: false,
};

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
    this.scope = new FormScope(readForm({ fields }), ENTRY);
    this.rules = new FieldRules(this.scope, services);
    // The values of a definition, dates included, in the form that its fields hold.
    this.set(fields.flatMap(({ id, val }) => (val ? [{ id, value: val }] : [])));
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
    return Object.fromEntries(Object.entries(this.answered()).filter(([, value]) => value));
  }

  /** Likewise, with an empty text for what has been emptied again. */
  answered(): Record<string, string> {
    const ids = this.scope.fields.map(({ field }) => field.id).filter((id) => this.scope.value(id) !== undefined);
    return Object.fromEntries(ids.map((id) => [id, this.text(id)]));
  }

  set(patches: readonly Patch[]): void {
    this.scope.apply(patches);
  }
}
