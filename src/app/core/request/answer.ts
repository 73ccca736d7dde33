/** One record of a server's answer, before anything is known of its fields. */
export type Raw = Readonly<Record<string, unknown>>;

// What servers send is read with these alone. What can't be read counts as absent: one odd member never costs the rest.

/** Numbers count as their digits. */
export function text(value: unknown, otherwise = ''): string {
  return typeof value === 'string' || typeof value === 'number' ? String(value) : otherwise;
}

/** Texts count as the number that they show. */
export function number(value: unknown, otherwise = 0): number {
  const read = typeof value === 'string' && value.trim() ? Number(value) : value;
  return typeof read === 'number' && Number.isFinite(read) ? read : otherwise;
}

export function isRecord(value: unknown): value is Raw {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

/** Empty when there is none. */
export function record(value: unknown): Raw {
  return isRecord(value) ? value : {};
}

/** The records of a list; none when there is no list. */
export function rows(value: unknown): Raw[] {
  return Array.isArray(value) ? value.filter(isRecord) : [];
}

/** Likewise, of a list without which the whole answer is unusable: a lookup that failed is not an empty list. */
export function neededRows(value: unknown): Raw[] {
  if (!Array.isArray(value)) throw new TypeError('The answer lacks a list');
  return rows(value);
}

export function neededRecord(value: unknown): Raw {
  if (!isRecord(value)) throw new TypeError('The answer lacks a record');
  return value;
}

/** Reads a record field by field from a table of the server's names, as texts. */
export function texts<Fields extends Record<string, string>>(raw: Raw, fields: Fields): Record<keyof Fields, string> {
  return Object.fromEntries(Object.entries(fields).map(([field, name]) => [field, text(raw[name])])) as Record<
    keyof Fields,
    string
  >;
}
