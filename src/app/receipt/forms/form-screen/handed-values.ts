import { Raw, isRecord, record } from '../../../core/request/answer';
import { textFromBase64 } from '../../../core/request/base64';
import { CHECKED, FieldType } from '../../../form-engine/form/field';
import { FormScope } from '../../../form-engine/form/form-scope';

const CHANGED: ReadonlySet<FieldType> = new Set<FieldType>([...CHECKED, 'checkbox', 'multi_select', 'toggle']);

/** What the screen before left for this one in the browser's history. */
export function handedValues(state: unknown): { members: Raw; values: Raw } {
  const data = record(record(state)['data']);
  const members = { ...data, ...record(data['onloadParam']) };
  return { members, values: { ...members, ...fromJson(data['onloadParamForService']) } };
}

/** Values that stand in the address itself. */
export function linkedValues(base64: string | null): Raw | undefined {
  try {
    // In an address a plus stands for a blank.
    return base64 ? fromJson(textFromBase64(base64.replaceAll(' ', '+'))) : undefined;
  } catch {
    return undefined;
  }
}

/** Anybody can write a link: it fills only what the user sees. */
export function visibleValues(linked: Raw, { fields }: FormScope): Raw {
  const visible = fields.filter(({ field }) => field.type !== 'hidden' && field.type !== 'session');
  return Object.fromEntries(visible.map(({ field }) => [field.id, linked[field.id]]));
}

/** The user sees the field and can change it. */
export function isFree(id: string, scope: FormScope): boolean {
  const state = scope.state(id);
  return state !== undefined && CHANGED.has(state.field.type) && scope.isChangeable(state);
}

function fromJson(json: unknown): Raw | undefined {
  try {
    const value: unknown = typeof json === 'string' ? JSON.parse(json) : undefined;
    return isRecord(value) ? value : undefined;
  } catch {
    return undefined;
  }
}
