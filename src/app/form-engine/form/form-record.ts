import { Signal, WritableSignal, signal } from '@angular/core';
import { FormControl, TouchedChangeEvent, Validators, ValueChangeEvent } from '@angular/forms';
import { CHECKED, Field } from './field';
import { dateText } from './form-dates';
import { ListOption } from './form-metadata';

/**
 * What a field holds. A date is a `Date`; a long list's value is the whole option, a short one's its key. Members that
 * another screen handed over may be anything.
 */
export type FieldValue = string | number | boolean | Date | ListOption | readonly ListOption[] | null | undefined;

interface Member {
  readonly control: FormControl<FieldValue>;
  readonly value: WritableSignal<FieldValue>;
  readonly left: WritableSignal<boolean>;
}

/** Under this name the picker's own date travels beside a date's text. */
export const pickerName = ({ id, seq }: Field) => `${id}-${seq}`;

/** The values of one screen, step or row. Each has a control of its own, in no group: one changes, one is heard of. */
export class FormRecord {
  private readonly members = new Map<string, Member>();
  private readonly dates: readonly Field[];

  constructor(fields: readonly Field[] = []) {
    this.dates = fields.filter(({ type }) => type === 'date');
    for (const { id, type, mandatory } of fields) {
      const control = this.control(id);
      // The kit marks fields by it. What else is wrong with a value is the scope's to say.
      if (mandatory && CHECKED.has(type)) control.setValidators(Validators.required);
    }
  }

  control(id: string): FormControl<FieldValue> {
    return this.member(id).control;
  }

  /** Undefined until something was set. */
  value(id: string): Signal<FieldValue> {
    return this.member(id).value;
  }

  /** The user has been in the field and gone on. */
  left(id: string): Signal<boolean> {
    return this.member(id).left;
  }

  has(id: string): boolean {
    return this.members.has(id);
  }

  set(id: string, value: FieldValue): void {
    const { control } = this.member(id);
    if (control.value !== value) control.setValue(value);
  }

  /** The values under their names, as they are sent: a date as text, and its picker's date beside it. */
  toModel(): Record<string, unknown> {
    const model = Object.fromEntries(
      [...this.members].map(([id, { value }]) => [id, value()]).filter(([, value]) => value !== undefined),
    ) as Record<string, unknown>;
    for (const field of this.dates) {
      const date = model[field.id];
      if (date === null) model[field.id] = '';
      if (!(date instanceof Date)) continue;
      model[field.id] = dateText(date);
      model[pickerName(field)] = date;
    }
    return model;
  }

  private member(id: string): Member {
    let member = this.members.get(id);
    if (!member) {
      const value = signal<FieldValue>(undefined);
      const control = new FormControl<FieldValue>(undefined);
      const left = signal(false);
      control.events.subscribe((event) => {
        if (event instanceof ValueChangeEvent) value.set(event.value);
        else if (event instanceof TouchedChangeEvent) left.set(event.touched);
      });
      this.members.set(id, (member = { control, value, left }));
    }
    return member;
  }
}
