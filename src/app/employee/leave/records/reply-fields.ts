/** One object of a server's answer, before anything is known of its fields. */
export type Raw = Record<string, unknown>;

export function text(value: unknown): string {
  return value ? String(value) : '';
}

export function number(value: unknown): number {
  return Number(value) || 0;
}

export function flag(value: unknown): boolean {
  return value === 'Y';
}

/** A list that the answer must have: without it the whole answer is unusable. */
export function rows(value: unknown): Raw[] {
  if (!Array.isArray(value)) throw new TypeError('The answer lacks a list');
  return value as Raw[];
}

/** Likewise an object. */
export function part(value: unknown): Raw {
  if (!value || typeof value !== 'object') throw new TypeError('The answer lacks a part');
  return value as Raw;
}

/** Reads a record field by field from a table of the server's names, as text. */
export function texts<Fields extends Record<string, string>>(raw: Raw, fields: Fields): Record<keyof Fields, string> {
  return Object.fromEntries(Object.entries(fields).map(([field, name]) => [field, text(raw[name])])) as Record<
    keyof Fields,
    string
  >;
}
