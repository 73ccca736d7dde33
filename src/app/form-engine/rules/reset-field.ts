import { numberIn, plainAmount } from '../../core/inputs/amount/amount';
import { Condition } from '../form/field';
import { FieldState } from '../form/field-state';
import { FieldValue } from '../form/held-value';
import { FormScope } from '../form/form-scope';
import { comparable, holds } from './comparison';

export interface Reset {
  readonly target: string;
  /** Why it is to be emptied. Markup. */
  readonly reason: string;
}

const SAID: Readonly<Record<Condition, string>> = {
  '<': 'less than',
  '>': 'greater than',
  '=': 'equal to',
  '<=': 'less than equal to',
  '>=': 'greater than equal to',
  '!=': 'different from',
};

/** Fields that do not go with this one. Each is to be emptied before the next is looked for. */
export function* resets(scope: FormScope, { field }: FieldState): Generator<Reset> {
  for (const { target, condition } of field.resets) {
    const [own, other] = sides(scope.value(field.id), scope.value(target));
    if (!holds(own, condition, other)) continue;
    const label = scope.state(target)?.field.label;
    yield {
      target,
      reason: `Value of <b>${field.label}</b> cannot be ${SAID[condition]} the <b>${label}</b>`,
    };
  }
}

/** As soon as one of them is a number, both count as whole ones. */
function sides(source: FieldValue, target: FieldValue): [string | number, string | number] {
  if (source instanceof Date && target instanceof Date) return [source.getTime(), target.getTime()];
  const [own, other] = [source, target].map((value) => String(comparable(value, true) ?? '')) as [string, string];
  return isNumber(own) || isNumber(other) ? [wholeIn(own), wholeIn(other)] : [own, other];
}

function isNumber(value: string): boolean {
  return !Number.isNaN(numberIn(value));
}

function wholeIn(value: string): number {
  return parseInt(plainAmount(value), 10);
}
