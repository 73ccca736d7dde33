import { FieldType } from '../form/field';
import { FormScope, Patch } from '../form/form-scope';
import { isEmpty } from '../form/held-value';
import { MOBILE } from './open-form';

/** Not the user's entries, or nothing without what stands on the screen. */
const OWN: ReadonlySet<FieldType> = new Set<FieldType>(['hidden', 'session', 'file']);

/** What the user has entered in the form before, as far as this one asks for it, too. */
export function keptValues(scope: FormScope, before: FormScope | undefined): Patch[] {
  const asked = scope.fields.map(({ field }) => field).filter(({ type }) => !OWN.has(type));
  // Entries of codes bring the field for the number along.
  const asksMobile = asked.some(({ type }) => type === 'otp' || type === 'temp_pswd');
  return [...asked.map(({ id }) => id), ...(asksMobile ? [MOBILE] : [])]
    .map((id) => ({ id, value: before?.value(id) }))
    .filter(({ value }) => !isEmpty(value));
}
