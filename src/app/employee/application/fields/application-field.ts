import { Directive, input } from '@angular/core';
import { FormControl } from '@angular/forms';
import { controlState } from '../../../core/inputs/control-state';
import { tellStoredFaults } from './stored-faults';

/** What the fields of application forms have in common. Keys are translation keys. */
@Directive()
export abstract class ApplicationField<Value = string> {
  readonly control = input.required<FormControl<Value>>();
  readonly label = input.required<string>();
  /** What the field says when it is empty, and what by its other errors. */
  readonly required = input('REQUIRED');
  readonly errors = input<Readonly<Record<string, string>>>({});

  protected readonly messages = controlState(this.control, (): string[] => {
    const { touched, errors } = this.control();
    if (!touched || !errors) return [];
    // Whatever else is wrong with nothing.
    if (errors['required']) return [this.required()];
    const texts = { ...this.ownErrors(), ...this.errors() };
    return Object.keys(errors).flatMap((error) => texts[error] ?? []);
  });

  constructor() {
    tellStoredFaults(this.control);
  }

  protected ownErrors(): Readonly<Record<string, string>> {
    return {};
  }
}
