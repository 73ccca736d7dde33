import { keyedValues } from '../../../form-engine/form/save-body';
import { FieldType } from '../../../form-engine/form/field';
import { pickerName } from '../../../form-engine/form/form-record';
import { FormScope, MOBILE, Patch } from '../../../form-engine/form/form-scope';
import { isEmpty } from '../../../form-engine/form/held-value';

/** Not the user's entries. */
const OWN: ReadonlySet<FieldType> = new Set<FieldType>(['hidden', 'session']);

/** What the user has entered in the form before, as far as this one asks for it, too. */
export function keptValues(scope: FormScope, before: FormScope | undefined): Patch[] {
  const asked = scope.fields.map(({ field }) => field).filter(({ type }) => !OWN.has(type));
  // Entries of codes bring the field for the number along.
  const asksMobile = asked.some(({ type }) => type === 'otp' || type === 'temp_pswd');
  return [...asked.map(({ id }) => id), ...(asksMobile ? [MOBILE] : [])]
    .map((id) => ({ id, value: before?.record.spelling(id) ?? before?.value(id) }))
    .filter(({ value }) => !isEmpty(value));
}

/** All that the form before would have sent, in the shape in which it goes. What was a secret there is one here. */
export function inherited(scope: FormScope, before: FormScope): Patch[] {
  for (const [id, type] of before.secrets) if (!scope.secrets.has(id)) scope.secrets.set(id, type);
  // What a picker holds beside a date that this form asks for is its own.
  const dates = [...scope.fields, ...before.fields].filter(
    ({ field }) => field.type === 'date' && scope.state(field.id),
  );
  const pickers = new Set(dates.map(({ field }) => pickerName(field)));
  return Object.entries(keyedValues(before))
    .filter(([id]) => !pickers.has(id))
    .map(([id, value]) => ({ id, value }));
}
