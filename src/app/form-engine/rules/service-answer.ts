import { Raw, isRecord, text } from '../../core/request/answer';
import { SOMETHING_WENT_WRONG } from '../../core/request/server-text';
import { isList } from '../form/field';
import { FormScope, Patch } from '../form/form-scope';
import { FieldValue, isEmpty, isSame } from '../form/held-value';

/** What a service said of a change. */
export type ServiceAnswer =
  /** It says neither yes nor no. */
  | { kind: 'lost' }
  | { kind: 'filled'; values: Raw; data: readonly unknown[] }
  | { kind: 'nothing' }
  | { kind: 'refused'; message: string };

/** The service knows nothing of the value. */
const UNKNOWN = '-999';

export function readServiceAnswer(reply: Raw, { profile }: FormScope): ServiceAnswer {
  const answer = isRecord(reply['resp']) ? reply['resp'] : reply;
  const status = text(answer['status']);
  if (!status) return { kind: 'lost' };
  const data: readonly unknown[] = Array.isArray(answer['data']) ? answer['data'] : [];
  if (status === '0' || status === 'S') {
    const [first] = data;
    const values: unknown = Array.isArray(first) ? first[0] : first;
    if (isRecord(values)) return { kind: 'filled', values, data };
    // It may have no values to give, and still more to say.
    return data.length > 1 ? { kind: 'filled', values: {}, data } : { kind: 'nothing' };
  }
  if (status === UNKNOWN && profile.takesBackAnswers) return { kind: 'nothing' };
  const [msg, errDesc] = [text(answer['msg']), text(answer['errDesc'])];
  // Logins read the message first whatever the status says.
  const isDescribed = status === 'F' && profile.refusal !== 'empties-visible';
  return { kind: 'refused', message: (isDescribed ? errDesc || msg : msg || errDesc) || SOMETHING_WENT_WRONG };
}

/** The fields that the service filled. Their lists may be asked for again, or keep what they have. */
export function filledBy(values: Raw, scope: FormScope, reloads = true): Patch[] {
  return scope.fields.flatMap(({ field }) => {
    const value = values[field.id];
    if (value === undefined || value === null) return [];
    if (!isList(field)) return [{ id: field.id, value }];
    // The options of a list that follows other fields belong to their old values.
    return [{ id: field.id, value, presetKey: text(value), ...(field.list && reloads ? { options: [] } : {}) }];
  });
}

/** Values that earlier answers gave and nobody has changed since. */
export function takenBack(given: ReadonlyMap<string, FieldValue>, scope: FormScope): Patch[] {
  return [...given]
    .filter(([id, value]) => !isEmpty(value) && isSame(scope.value(id), value))
    .map(([id]) => ({ id, value: '' }));
}

/** What a refusal empties: nobody could enter again what is hidden or closed. Files stay: no service has refused them. */
export function refused(scope: FormScope): Patch[] {
  return scope
    .shownFields()
    .filter((state) => scope.isEnterable(state) && !scope.isFormsOwn(state.field) && state.field.type !== 'file')
    .map(({ field }) => ({ id: field.id, value: '' }));
}
