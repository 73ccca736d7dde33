import { ValidatorFn, Validators } from '@angular/forms';
import type { ListOption } from '../../form-engine/form/form-metadata';

/** Looked for in the name of the type, the first first; how many characters its numbers have. */
const TYPES: readonly (readonly [word: string, length: number, pattern: RegExp])[] = [
  ['driving', 16, /^([A-Z]{2}[0-9]{2} |[A-Z]{2}-[0-9]{2})(19|20)[0-9]{2}[0-9]{7}$/],
  ['pan', 10, /^[A-Z]{5}[0-9]{4}[A-Z]$/],
  ['passport', 8, /^[A-PR-WYa-pr-wy][1-9]\d\s?\d{4}[1-9]$/],
  ['voter', 10, /^[a-zA-Z]{3}[0-9]{7}$/],
  ['aadhaar', 12, /^[2-9][0-9]{3}(\s[0-9]{4}\s[0-9]{4}|[0-9]{8})$/],
];
const USUAL_LENGTH = 20;

const typeOf = (chosen: ListOption | null) => {
  const name = chosen?.val.toLowerCase() ?? '';
  return TYPES.find(([word]) => name.includes(word));
};

/** The rules for the number of a government ID of the chosen type. */
export function idNumberRules(chosen: ListOption | null): ValidatorFn[] {
  if (!chosen) return [];
  const pattern = typeOf(chosen)?.[2];
  return [Validators.required, ...(pattern ? [Validators.pattern(pattern)] : [])];
}

/** All others have letters, too. */
export function hasOnlyDigits(chosen: ListOption | null): boolean {
  return typeOf(chosen)?.[0] === 'aadhaar';
}

export function idNumberLength(chosen: ListOption | null): number {
  return typeOf(chosen)?.[1] ?? USUAL_LENGTH;
}
