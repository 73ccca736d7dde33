import { Field, isList } from '../form/field';
import { dateText } from '../form/form-dates';
import { FormScope } from '../form/form-scope';
import { FieldValue, isChoice, isOption } from '../form/held-value';

/** Whether the value is far enough for the field's service. */
export function isAsked(field: Field, value: FieldValue): boolean {
  if (field.type === 'select' || !field.hasDefaults) return true;
  const sent = value instanceof Date ? dateText(value) : value;
  const length = typeof sent === 'string' || Array.isArray(sent) ? sent.length : NaN;
  return length >= (field.minLength ?? NaN);
}

/** The values as the services that hear of changes expect them: options by their texts, on most screens. */
export function servicePayload(scope: FormScope): Record<string, unknown> {
  const { serviceGets, serviceGetsNullAs } = scope.profile;
  const payload = scope.record.toModel();
  for (const [id, value] of Object.entries(payload)) {
    const field = scope.state(id)?.field;
    if (value === null && serviceGetsNullAs === 'empty') payload[id] = '';
    if (!isOption(value) || !field || !isList(field)) continue;
    if (serviceGets === 'own-service' && !field.onChange) continue;
    payload[id] = isChoice(value) ? (serviceGets === 'key' ? value.key : value.val) || value : '';
  }
  return payload;
}
