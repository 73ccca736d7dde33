/*
 * Turns the further columns of a select's chosen option into the description part of a patch.
 */
import { text } from '../../core/request/answer';
import { FieldState } from '../form/field-state';
import { ListOption } from '../form/form-metadata';
import { FieldValue, isOption, optionOf } from '../form/held-value';

/** The further columns of the chosen option. */
export function describe(state: FieldState, option: ListOption | undefined): { description?: string } {
  // An empty object, spread into a patch, leaves the description out of it, whereas a select
  // without a matching option gets '' in place of the old text.
  if (state.field.type !== 'select') return {};
  const columns = Object.entries(option ?? {}).filter(([name]) => name !== 'key' && name !== 'val');
  return { description: columns.map(([, value]) => text(value)).join(',') };
}

export function describeValue(state: FieldState, value: FieldValue): { description?: string } {
  return describe(state, isOption(value) ? value : optionOf(state, text(value)));
}
