/*
 * Draws the same field definitions with ngx-formly in one reactive form. Two lookups are built
 * once as the module loads: the base configuration of a field type, and the rule that hides a
 * field. Each definition is joined with both into a field configuration, and the library then
 * fills the form group and the model that it is handed.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { FormlyFieldConfig, FormlyForm } from '@ngx-formly/core';
import { BenchField, FIELDS } from './definition';

const TYPES: Readonly<Record<string, FormlyFieldConfig>> = {
  text: { type: 'input' },
  email: { type: 'input', validators: { validation: [Validators.email] } },
  number: { type: 'input', props: { type: 'number' } },
  tel: { type: 'input', props: { type: 'tel' } },
  textarea: { type: 'textarea', props: { rows: 1 } },
  date: { type: 'datepicker' },
};

/**
 * A definition keeps the rule at the field that decides, but the library wants it at the field
 * that is hidden, so the rules are turned round here. Should two rules name the same field, the
 * later one wins.
 */
const HIDDEN_BY = new Map(
  FIELDS.flatMap(({ id, validations }) =>
    (validations?.['show-hide'] ?? []).map(({ field_id, value }) => [field_id, { source: id, value }] as const),
  ),
);

function fieldOf({ id, type, label, mandatory, options, defaults, validations }: BenchField): FormlyFieldConfig {
  // A type without an entry goes to the library under its own name, so it has to be registered
  // there.
  const base = TYPES[type] ?? { type };
  const rule = HIDDEN_BY.get(id);
  const choices = options ?? defaults?.['group-data-radio'];
  // The new props replace those of the base, which is why they are spread again inside: a number
  // field keeps its input type beside its label.
  return {
    ...base,
    key: id,
    defaultValue: defaults?.value,
    props: {
      ...base.props,
      label,
      placeholder: label,
      required: mandatory === 'Y',
      minLength: defaults?.minlength,
      maxLength: defaults?.maxlength,
      min: defaults?.min,
      max: defaults?.max,
      pattern: validations?.['validation-regex'],
      options: choices?.map(({ key, val }) => ({ value: key, label: val })),
    },
    ...(rule && { expressions: { hide: ({ model }) => model[rule.source] === rule.value } }),
  };
}

/** The library that the engine is measured beside. */
@Component({
  selector: 'app-formly-form',
  imports: [FormlyForm, ReactiveFormsModule],
  template: '<form [formGroup]="form"><formly-form [form]="form" [fields]="fields" [model]="model" /></form>',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FormlyFormComponent {
  protected readonly form = new FormGroup({});
  protected readonly fields = FIELDS.map(fieldOf);
  protected readonly model = {};
}
