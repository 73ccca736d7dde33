import { LabelledId } from '../../../form-engine/form/child-form-settings';
import { FormScope } from '../../../form-engine/form/form-scope';
import { valueText } from '../../../form-engine/form/held-value';

export interface TitleEntry {
  readonly label: string;
  readonly value: string;
}

/** What a panel's title tells of its record. Fields without a value are left out; several choices would be too long. */
export function titleOf(fields: readonly LabelledId[], record: FormScope): TitleEntry[] {
  return fields
    .filter(({ id }) => !Array.isArray(record.value(id)) && record.value(id) !== false)
    .map(({ id, label }) => ({ label, value: valueText(record.state(id), record.value(id)) }))
    .filter(({ value }) => value);
}
