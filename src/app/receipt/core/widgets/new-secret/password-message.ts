/*
 * Turns the error keys of a password control into the sentence shown below its field. Length
 * faults come first, then the kinds of characters that are missing.
 */
import { ValidationErrors } from '@angular/forms';

const EMPTY =
  'Must be at least 8 characters long, having at least 1 numeric, 1 uppercase, 1 lowercase, 1 special character.';

/**
 * Error key and its wording. The order here is the order in the sentence.
 */
const CHARACTERS = [
  ['hasNumber', '1 numeric'],
  ['hasCapitalCase', '1 uppercase'],
  ['hasSmallCase', '1 lowercase'],
  ['hasSpecialCharacters', '1 special'],
] as const;

/** What a new password lacks, in one sentence. */
export function passwordMessage(errors: ValidationErrors): string {
  if (errors['required']) return EMPTY;
  const lengths = [
    ...(errors['minlength'] ? ['at least 8 characters long'] : []),
    ...(errors['maxlength'] ? ['at most 20 characters long'] : []),
  ];
  const characters = CHARACTERS.filter(([error]) => errors[error]).map(([, text]) => text);
  const having = characters.length ? ['having at least', characters.join(' , '), 'character'] : [];
  // Joining with blanks also puts one before the comma and the full stop: "Abcdef1" gives "Must be
  // at least 8 characters long , having at least 1 special character .", which the tests expect to
  // the letter.
  return ['Must be', ...lengths, ...(lengths.length && having.length ? [','] : []), ...having, '.'].join(' ');
}
