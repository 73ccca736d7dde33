import { Raw, isRecord, text } from '../../core/request/answer';
import { ToggleField, isList } from './field';
import { FieldState } from './field-state';
import { dateFrom, dateText } from './form-dates';
import { ListOption } from './form-metadata';

/**
 * What a field holds. A date is a `Date`; a long list's value is the whole option, a short one's its key. Members that
 * another screen handed over may be anything.
 */
export type FieldValue = string | number | boolean | Date | ListOption | readonly ListOption[] | null | undefined;

/** Several keys in one text. */
export const KEY_SEPARATOR = '`';

export function isOption(value: unknown): value is ListOption {
  return isRecord(value) && 'key' in value;
}

/** Some lists begin with a row such as "Select", which has no key: whoever chooses it has chosen nothing. */
export function isChoice(option: ListOption): boolean {
  return Boolean(option.key);
}

export function optionOf(state: FieldState, key: string): ListOption | undefined {
  return state.options().find((option) => option.key === key);
}

export function isEmpty(value: FieldValue): boolean {
  return value === undefined || value === null || value === '' || (Array.isArray(value) && !value.length);
}

/** Whether something follows from the value: not from a switch that is off. */
export function isFilled(value: FieldValue): boolean {
  return !isEmpty(value) && value !== false;
}

/** Turns what a server, a default or another screen gives into what the field's kind holds. */
export function heldValue(state: FieldState, given: unknown): FieldValue {
  const { field } = state;
  switch (field.type) {
    case 'select': {
      if (given === undefined) return undefined;
      const key = isRecord(given) ? text(given['key']) : text(given);
      return key && state.searched() ? (optionOf(state, key) ?? bare(key)) : key;
    }
    case 'multi_select': {
      if (Array.isArray(given)) return given.filter(isOption).filter(isChoice);
      return keysIn(text(given)).map((key) => optionOf(state, key) ?? bare(key));
    }
    case 'date':
      if (given === undefined) return undefined;
      return given instanceof Date ? given : (dateFrom(text(given)) ?? text(given));
    case 'toggle':
      return isEmpty(given as FieldValue) && !state.profile.startsSwitchesOff ? '' : turned(field, given);
    default:
      return given as FieldValue;
  }
}

/** The keys of what was chosen in a list. */
export function keysOf(value: FieldValue): string[] {
  const chosen: readonly unknown[] = Array.isArray(value) ? value : [value];
  return chosen.map((one) => (isOption(one) ? one.key : text(one))).filter(Boolean);
}

export function keysIn(given: string): string[] {
  return given ? given.split(KEY_SEPARATOR) : [];
}

/** An option of which no more is known. */
export const bare = (key: string): ListOption => ({ key, val: key });

/** What is neither of the field's states stays as it is. */
function turned({ on, off }: ToggleField, given: unknown): FieldValue {
  if (!given) return false;
  const key = text(given);
  if (key && key === on?.formValue) return true;
  return key && key === off?.formValue ? false : (given as FieldValue);
}

const OFF: readonly FieldValue[] = ['N', 'false', '0'];

/** Whether a switch that holds the value shows as turned on. */
export function isOn(value: FieldValue): boolean {
  return Boolean(value) && !OFF.includes(value);
}

/** A choice is the same whether the whole option is there or only its key, and so is nothing in all its forms. */
export function isSame(a: FieldValue, b: FieldValue): boolean {
  if (isEmpty(a) && isEmpty(b)) return true;
  if (a instanceof Date || b instanceof Date) {
    return a instanceof Date && b instanceof Date && a.getTime() === b.getTime();
  }
  return a === b || ((typeof a === 'object' || typeof b === 'object') && keysOf(a).join() === keysOf(b).join());
}

/** What the user reads of a value. */
export function valueText(state: FieldState | undefined, value: FieldValue): string {
  if (state?.field.type === 'password') return isEmpty(value) ? '' : '••••••••';
  if (value instanceof Date) return dateText(value);
  if (typeof value === 'boolean') return String(value);
  if (Array.isArray(value)) return value.map((one) => valueText(undefined, one as FieldValue)).join(', ');
  if (isOption(value)) return value.val;
  const chosen = state && isList(state.field) ? optionOf(state, text(value)) : undefined;
  return chosen?.val ?? text(value);
}

/** Copies what another screen handed over; what is no value of a form stays as it is, to be sent on. */
export function membersOf(given: unknown): [id: string, value: FieldValue][] {
  return Object.entries(given && typeof given === 'object' ? (given as Raw) : {}) as [string, FieldValue][];
}
