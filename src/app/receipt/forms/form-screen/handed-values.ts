import { Raw, isRecord, record } from '../../../core/request/answer';
import { textFromBase64 } from '../../../core/request/base64';
import { FormScope } from '../../../form-engine/form/form-scope';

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

function fromJson(json: unknown): Raw | undefined {
  try {
    const value: unknown = typeof json === 'string' ? JSON.parse(json) : undefined;
    return isRecord(value) ? value : undefined;
  } catch {
    return undefined;
  }
}
