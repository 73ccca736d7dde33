import { Raw, fromJson, isRecord, record, text } from '../../../core/request/answer';
import { textFromBase64 } from '../../../core/request/base64';
import { CHECKED, FieldType, Form } from '../../../form-engine/form/field';
import { FormScope } from '../../../form-engine/form/form-scope';

const CHANGED: ReadonlySet<FieldType> = new Set<FieldType>([...CHECKED, 'checkbox', 'multi_select', 'toggle']);

/** What the screen before left for this form in the browser's history. */
export function valuesFromScreen(state: unknown, { fields }: Form): Raw {
  const data = record(record(state)['data']);
  const entries = Object.entries(record(fromJson(text(data['onloadParamForService']))));
  // All that a form before has saved goes on only with one that has room for what nobody sees.
  const hasRoom = fields.some(({ type }) => type === 'hidden');
  const taken = entries.filter(([name]) => hasRoom || fields.some(({ id }) => id === name));
  return { ...data, ...record(data['onloadParam']), ...Object.fromEntries(taken) };
}

/** Values that stand in the address itself. */
export function valuesFromLink(base64: string | null): Raw | undefined {
  try {
    // In an address a plus stands for a blank.
    const values = base64 ? fromJson(textFromBase64(base64.replaceAll(' ', '+'))) : undefined;
    return isRecord(values) ? values : undefined;
  } catch {
    return undefined;
  }
}

/** The user sees the field and can change it. */
export function isFree(id: string, scope: FormScope): boolean {
  const state = scope.state(id);
  return state !== undefined && CHANGED.has(state.field.type) && scope.isChangeable(state);
}
