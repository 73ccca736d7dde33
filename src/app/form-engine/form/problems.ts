/*
 * Judges the value of one field and lists what is wrong with it. A missing or differing value is
 * noted first, then what the field's type calls for: length, range, pattern or date bounds. The
 * profile decides which types are inert, whether a limit of 0 binds and which checks are left out.
 * Nothing is kept between calls.
 */
import { numberIn } from '../../core/inputs/amount/amount';
import { CHECKED, Field } from './field';
import { FieldState } from './field-state';
import { FormProfile } from './form-profile';
import { FieldValue, isChoice, isEmpty, isOption } from './held-value';

/** What is wrong with a value. The first one counts most. */
export interface Problem {
  readonly kind:
    | 'missing'
    | 'differs'
    | 'too-long'
    | 'too-short'
    | 'too-great'
    | 'too-small'
    | 'pattern'
    /** The screen itself has something against the value. */
    | 'objection'
    /** Told by the field's colour alone. */
    | 'silent';
  readonly limit?: number;
  readonly text?: string;
}

/** Told when a form is sent that has any. */
export const INCOMPLETE = 'Please enter all the mandatory fields first!';

/**
 * Holds for a hidden field that names no binding limit of its own.
 */
const LONGEST_HIDDEN = 200;

const EMAIL =
  /^(?:[^<>()[\]\\.,;:\s@"]+(?:\.[^<>()[\]\\.,;:\s@"]+)*|".+")@(?:\[\d{1,3}(?:\.\d{1,3}){3}\]|(?:[a-zA-Z\d-]+\.)+[a-zA-Z]{2,})$/;

/** The most characters that a field takes. */
export function longest({ type, maxLength, maxLen }: Field, profile: FormProfile): number | undefined {
  // The first limit that binds wins. With a `maxLength` of 0 and a `maxLen` of 3, the result is 3
  // where zero limits don't bind, and 0 where they do.
  for (const most of [maxLength, maxLen]) if (binds(most, profile)) return most;
  if (type === 'textarea') return profile.longestTextarea;
  return type === 'hidden' ? LONGEST_HIDDEN : profile.longestText;
}

function binds(limit: number | undefined, { zeroLimitBinds }: FormProfile): limit is number {
  return limit !== undefined && (zeroLimitBinds || limit !== 0);
}

/** Of a field that is drawn and open to changes. */
export function problemsOf(
  state: FieldState,
  value: FieldValue,
  repeated: FieldValue,
  profile: FormProfile,
): Problem[] {
  const { field } = state;
  const isHidden = field.type === 'hidden';
  // Hidden fields are judged although they may not be in `CHECKED`, but an inert type ends the
  // matter for them, too.
  if ((!isHidden && !CHECKED.has(field.type)) || profile.inert.includes(field.type)) return [];

  const problems: Problem[] = [];
  // A chosen row without a key is an object and so not empty, yet it is no choice. Without the
  // last test it would pass for an answer.
  const isMissing = isEmpty(value) || isBlank(state, value) || (isOption(value) && !isChoice(value));
  if (!isHidden && field.mandatory && isMissing) problems.push({ kind: 'missing' });
  // Null, undefined and '' count as the same here, so two untouched fields don't differ.
  if (profile.differingText && field.repeats && (value || '') !== (repeated || '')) problems.push({ kind: 'differs' });

  switch (field.type) {
    case 'text':
    case 'textarea':
    case 'hidden':
      problems.push(...lengthProblems(field, value, profile), ...patternProblems(field, value));
      break;
    case 'tel':
      problems.push(...rangeProblems(field, value, profile), ...lengthProblems(field, value, profile));
      if (profile.patternOnTel) problems.push(...patternProblems(field, value));
      break;
    case 'number':
      // What was typed is no number.
      if (Number.isNaN(value)) return [{ kind: 'pattern' }];
      // A NaN has returned above, without what was found before it, so that the pattern problem
      // stands alone.
      problems.push(...rangeProblems(field, value, profile), ...patternProblems(field, value));
      break;
    case 'password':
      problems.push(...patternProblems(field, value));
      break;
    case 'email':
      if (!isEmpty(value) && !EMAIL.test(String(value))) problems.push({ kind: 'pattern' });
      break;
    case 'date':
      if (value instanceof Date && isOutside(value, state)) problems.push({ kind: 'silent' });
  }
  return problems;
}

/** Blanks say nothing. Where nobody can enter more, they stay as they came. */
function isBlank({ field: { type }, readonly }: FieldState, value: FieldValue): boolean {
  // Under readonly 'Y', ' ' passes in a mandatory text field, while '' is still missing by
  // `isEmpty`.
  const isTyped = (type === 'text' || type === 'textarea') && readonly() !== 'Y';
  return isTyped && typeof value === 'string' && !value.trim();
}

function lengthProblems(field: Field, value: FieldValue, profile: FormProfile): Problem[] {
  // A typed number has no length.
  if (typeof value !== 'string' || !value) return [];
  // `takesLonger` lifts the upper limit alone: the least length still counts.
  const most = profile.takesLonger ? undefined : longest(field, profile);
  const least = field.minLength;
  return [
    ...(most !== undefined && value.length > most ? [{ kind: 'too-long', limit: most } as const] : []),
    ...(least !== undefined && value.length < least ? [{ kind: 'too-short', limit: least } as const] : []),
  ];
}

/** An empty field counts as 0. */
function rangeProblems({ min, max }: Field, value: FieldValue, profile: FormProfile): Problem[] {
  // With a `min` of 5, null is read as 0 and gives too-small 5.
  const amount = numberIn(value ?? 0);
  return [
    ...(binds(max, profile) && amount > max ? [{ kind: 'too-great', limit: max } as const] : []),
    ...(binds(min, profile) && amount < min ? [{ kind: 'too-small', limit: min } as const] : []),
  ];
}

function patternProblems({ pattern }: Field, value: FieldValue): Problem[] {
  // An empty value is left to the mandatory check, so an optional field with a pattern may stay
  // empty.
  return pattern && !isEmpty(value) && !pattern.test(String(value)) ? [{ kind: 'pattern' }] : [];
}

function isOutside(date: Date, { earliest, latest }: FieldState): boolean {
  // Null leaves a side open. A date equal to a bound is inside.
  const [from, to] = [earliest(), latest()];
  return (from !== null && date < from) || (to !== null && date > to);
}
