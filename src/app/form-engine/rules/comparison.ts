import { numberIn } from '../../core/inputs/amount/amount';
import { Condition, Rule } from '../form/field';
import { dateText } from '../form/form-dates';
import { FieldValue, isOption } from '../form/held-value';

/** What rules can compare. Nothing: no value, or one that equals none, such as several options. None of them is a text. */
export type Comparable = string | number | boolean | undefined;

export function comparable(value: FieldValue, knowsOptions: boolean, asText = false): Comparable {
  if (Array.isArray(value)) return value.length ? undefined : '';
  if (value === undefined) return undefined;
  // An emptied number is as empty as before something was typed.
  if (value === null) return '';
  if (value instanceof Date) return dateText(value);
  if (isOption(value)) return knowsOptions ? value.key : undefined;
  return asText ? String(value) : (value as Comparable);
}

/** Two texts compare letter by letter, all else as numbers. */
export function holds(left: Comparable, condition: Condition, right: Rule['value']): boolean {
  if (left === undefined) return condition === '!=';
  if (typeof left === 'string' && typeof right === 'string') return compare(left, condition, right);
  return compare(numberIn(left), condition, numberIn(right));
}

/** What is no number satisfies "!=" alone. */
function compare<Value extends string | number>(left: Value, condition: Condition, right: Value): boolean {
  switch (condition) {
    case '=':
      return left === right;
    case '!=':
      return left !== right;
    case '<':
      return left < right;
    case '>':
      return left > right;
    case '<=':
      return left <= right;
    case '>=':
      return left >= right;
  }
}
