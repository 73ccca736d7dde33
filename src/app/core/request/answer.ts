import { numberIn } from '../inputs/amount/amount';

/** One record of a server's answer, before anything is known of its fields. */
export type Raw = Readonly<Record<string, unknown>>;

// What servers send is read with these alone. What can't be read counts as absent: one odd member never costs the rest.

/** Numbers count as their digits. */
export function text(value: unknown, otherwise = ''): string {
  return typeof value === 'string' || typeof value === 'number' ? String(value) : otherwise;
}

/** Likewise, where servers write 0 for none, as they do for keys. */
export function filled(value: unknown): string {
  return value === 0 ? '' : text(value);
}

/** Texts count as the number that they show, with or without the commas of an amount. */
export function number(value: unknown, otherwise = 0): number {
  const read = typeof value === 'string' && value.trim() ? numberIn(value) : value;
  return typeof read === 'number' && Number.isFinite(read) ? read : otherwise;
}

export function isRecord(value: unknown): value is Raw {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

/** What a JSON text holds; undefined when it is none. */
export function fromJson(json: string): unknown {
  try {
    return JSON.parse(json);
  } catch {
    return undefined;
  }
}

/** A key or number without which nothing can be done with the answer. */
export function neededText(value: unknown): string {
  const read = filled(value);
  if (!read) throw new TypeError('The answer lacks a key');
  return read;
}

/** Empty when there is none. */
export function record(value: unknown): Raw {
  return isRecord(value) ? value : {};
}

/** The records of a list, but for those that lack one of the needed fields; none when there is no list. */
export function rows(value: unknown, ...needed: string[]): Raw[] {
  const records = Array.isArray(value) ? value.filter(isRecord) : [];
  return records.filter((row) => needed.every((field) => filled(row[field])));
}

/** A list without which the whole answer is unusable: a lookup that failed is not an empty list. */
export function neededList(value: unknown): unknown[] {
  if (!Array.isArray(value)) throw new TypeError('The answer lacks a list');
  return value;
}

export function neededRows(value: unknown, ...needed: string[]): Raw[] {
  return rows(neededList(value), ...needed);
}

export function neededRecord(value: unknown): Raw {
  if (!isRecord(value)) throw new TypeError('The answer lacks a record');
  return value;
}

export function isYes(value: unknown): boolean {
  return value === 'Y';
}

/** Reads a record field by field from a table of the server's names, as texts. */
export function texts<Fields extends Record<string, string>>(
  raw: Raw,
  fields: Fields,
  read: (value: unknown) => string = text,
): Record<keyof Fields, string> {
  return Object.fromEntries(Object.entries(fields).map(([field, name]) => [field, read(raw[name])])) as Record<
    keyof Fields,
    string
  >;
}

/** Likewise, where the fields keep the server's names. */
export function textsOf<Name extends string>(raw: Raw, ...names: Name[]): Record<Name, string> {
  return Object.fromEntries(names.map((name) => [name, text(raw[name])])) as Record<Name, string>;
}
