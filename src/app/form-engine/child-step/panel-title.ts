/*
 * Turns the chosen fields of a record into pairs of label and readable text for its panel's title.
 * Entries whose text is empty are dropped only after reading.
 */
import { text } from '../../core/request/answer';
import { LabelledId } from '../form/child-form-settings';
import { isList } from '../form/field';
import { dateText } from '../form/form-dates';
import { FormScope } from '../form/form-scope';
import { isOption, optionOf } from '../form/held-value';

export interface TitleEntry {
  readonly label: string;
  readonly value: string;
}

/** What a panel's title tells of its record. Fields without a value are left out. */
export function titleOf(fields: readonly LabelledId[], record: FormScope): TitleEntry[] {
  return fields.map(({ id, label }) => ({ label, value: readable(id, record) })).filter(({ value }) => value);
}

function readable(id: string, record: FormScope): string {
  const state = record.state(id);
  const value = record.value(id);
  if (value instanceof Date) return dateText(value);
  if (isOption(value)) return value.val;
  // A list field may hold a bare key: the matching option's val is shown, or the key itself if
  // none matches.
  const chosen = state && isList(state.field) ? optionOf(state, text(value)) : undefined;
  return chosen?.val ?? text(value);
}
