/*
 * Turns a problem found in a field into its message by looking up the problem's kind in a table of
 * writers. The table's type demands a writer for each kind, so a new kind doesn't compile until it
 * has one.
 */
import { Field } from '../form/field';
import { FormProfile } from '../form/form-profile';
import { FormServices } from '../form/form-services';
import { Problem } from '../form/problems';

type Write = (problem: Problem, field: Field, profile: FormProfile, text: (key: string) => string) => string;

/**
 * The limit goes between two looked-up texts: the key's text, then 5, then that of
 * ERROR_CHARACTERS_REQUIRED.
 */
const length =
  (key: string): Write =>
  ({ limit }, _field, _profile, text) =>
    `${text(key)} ${limit} ${text('ERROR_CHARACTERS_REQUIRED')}`;

const limit =
  (key: string): Write =>
  ({ limit }, _field, _profile, text) =>
    `${text(key)} ${limit}`;

const TEXTS: Readonly<Record<Problem['kind'], Write>> = {
  // Under 'named-but-passwords' a password gets the general REQUIRED text, while a text field
  // labelled City gets "City required".
  missing: (_problem, { label, type }, { missingText }, text) =>
    missingText === 'plain' || (missingText === 'named-but-passwords' && type === 'password')
      ? text('REQUIRED')
      : `${label} required`,
  differs: (_problem, _field, { differingText }) => differingText,
  'too-long': length('ERROR_MAX_INPUT_REQUIRED'),
  'too-short': length('ERROR_MIN_INPUT_REQUIRED'),
  'too-great': limit('ERROR_MAX_VALUE'),
  'too-small': limit('ERROR_MIN_VALUE'),
  // An empty hint counts as none, too, and gives way to the general text.
  pattern: (_problem, { patternHint }, _profile, text) => patternHint || text('PATTERN_ERR'),
  objection: (problem) => problem.text ?? '',
  silent: () => '',
};

/** What the field tells of the problem; nothing of some. */
export function problemText(problem: Problem, field: Field, profile: FormProfile, services: FormServices): string {
  return TEXTS[problem.kind](problem, field, profile, (key) => services.text(key));
}
