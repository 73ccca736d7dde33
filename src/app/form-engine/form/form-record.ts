import { Signal, WritableSignal, signal, untracked } from '@angular/core';
import { FormControl, TouchedChangeEvent, Validators, ValueChangeEvent } from '@angular/forms';
import { CHECKED, Field } from './field';
import { dateText } from './form-dates';
import { FieldValue, isSame } from './held-value';

interface Member {
  readonly value: WritableSignal<FieldValue>;
  readonly left: WritableSignal<boolean>;
  /** How the servers spell a value that a field of this kind holds in its own way. */
  spelt?: { readonly as: string | number; readonly value: FieldValue };
  /** Made for whoever draws the field. */
  control?: FormControl<FieldValue>;
}

/** Under this name the picker's own date travels beside a date's text. */
export const pickerName = ({ id, seq }: Field) => `${id}-${seq}`;

/** The values of one screen, step or row. Each has a control of its own, in no group: one changes, one is heard of. */
export class FormRecord {
  private readonly members = new Map<string, Member>();
  private readonly dates: readonly Field[];
  private readonly needed: ReadonlySet<string>;

  constructor(fields: readonly Field[] = []) {
    this.dates = fields.filter(({ type }) => type === 'date');
    this.needed = new Set(fields.filter(({ type, mandatory }) => mandatory && CHECKED.has(type)).map(({ id }) => id));
    for (const { id } of fields) this.member(id);
  }

  control(id: string): FormControl<FieldValue> {
    const member = this.member(id);
    return (member.control ??= this.controlOf(id, member));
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
    const { control, value: held } = this.member(id);
    if (!control) return held.set(value);
    // Services repeat a typed number as one of their own. Written again, it would change under the user's hands.
    const isRepeated = typeof value === 'number' && control.value === String(value);
    if (control.value !== value && !isRepeated) control.setValue(value);
  }

  /** Sets what a field holds for a value that it was given. */
  take(id: string, value: FieldValue, given: unknown): void {
    const member = this.member(id);
    // A list that has come tells no more than the text of what stands there.
    if (!isSame(untracked(member.value), value)) {
      const isSpelt = value !== given && (typeof given === 'string' || typeof given === 'number');
      member.spelt = isSpelt ? { as: given, value } : undefined;
    }
    this.set(id, value);
  }

  /** The value as it came, as long as it is still that one. Undefined if it was given just as the field holds it. */
  spelling(id: string): string | number | undefined {
    const { spelt, value } = this.member(id);
    return spelt && isSame(spelt.value, value()) ? spelt.as : undefined;
  }

  /** The values under their names, as they are sent: a date as text, and its picker's date beside it. */
  toModel(): Record<string, unknown> {
    const model = Object.fromEntries(
      [...this.members]
        .map(([id, { value }]) => [id, typeof value() === 'string' ? (this.spelling(id) ?? value()) : value()])
        .filter(([, value]) => value !== undefined),
    ) as Record<string, unknown>;
    for (const field of this.dates) {
      const date = model[field.id];
      if (date === null) model[field.id] = '';
      if (!(date instanceof Date)) continue;
      model[field.id] = this.spelling(field.id) ?? dateText(date);
      model[pickerName(field)] = date;
    }
    return model;
  }

  private member(id: string): Member {
    let member = this.members.get(id);
    if (!member) this.members.set(id, (member = { value: signal<FieldValue>(undefined), left: signal(false) }));
    return member;
  }

  private controlOf(id: string, { value, left }: Member): FormControl<FieldValue> {
    // The kit marks fields by it. What else is wrong with a value is the scope's to say.
    const validators = this.needed.has(id) ? Validators.required : null;
    const control = new FormControl<FieldValue>(untracked(value), validators);
    control.events.subscribe((event) => {
      if (event instanceof ValueChangeEvent) value.set(event.value);
      else if (event instanceof TouchedChangeEvent) left.set(event.touched);
    });
    return control;
  }
}
