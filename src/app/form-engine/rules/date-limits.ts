import { addDays } from 'date-fns';
import { text } from '../../core/request/answer';
import { DateRule } from '../form/field';
import { FieldState } from '../form/field-state';
import { dateFrom } from '../form/form-dates';
import { FormScope, Patch } from '../form/form-scope';
import { comparable } from './comparison';

/** The value of each rule's source when the rule was last applied. */
export type SeenSources = WeakMap<DateRule, string>;

/**
 * Bounds the dates that follow other fields. A changed source empties the date that it bounds, unless that date has no
 * defaults or a default value.
 */
export function dateLimits(scope: FormScope, { field }: FieldState, seen: SeenSources): Patch[] {
  const { bareDateSource } = scope.profile;
  return field.dates.flatMap((rule) => {
    const source = rule.marked || bareDateSource ? text(comparable(scope.value(rule.source), true)) : '';
    const before = seen.get(rule);
    seen.set(rule, source);

    const target = scope.state(rule.target)?.field;
    const isOutdated = before !== undefined && before !== source && target?.hasDefaults && !target.defaultValue;
    const date = source ? dateFrom(rule.prefix + source) : null;
    return [
      ...(isOutdated ? [{ id: rule.target, value: '' }] : []),
      ...(date ? [{ id: rule.target, ...limitBy(rule, date, scope) }] : []),
    ];
  });
}

function limitBy({ condition, days }: DateRule, date: Date, { profile }: FormScope): Partial<Patch> {
  switch (condition) {
    case '>=':
      return { earliest: addDays(date, profile.atLeastHeedsDays ? days : 0) };
    // As the servers' rules count on, the days don't move this one.
    case '>':
      return { earliest: addDays(date, 1) };
    case '<=':
      return { latest: addDays(date, days) };
    case '<':
      return { latest: addDays(date, days - 1) };
    default:
      return {};
  }
}
