import { addDays } from 'date-fns';
import { text } from '../../core/request/answer';
import { DateRule } from '../form/field';
import { FieldState } from '../form/field-state';
import { dateFrom } from '../form/form-dates';
import { FormScope, Patch } from '../form/form-scope';
import { comparable } from './comparison';

type Limit = Pick<Patch, 'earliest' | 'latest'>;

/** What each rule has come to, the latest last: the value of its source, and the limit that it set. */
export type AppliedRules = Map<DateRule, { readonly source: string; readonly limit: Limit }>;

/**
 * Bounds the dates that follow other fields. A changed source empties the date that it bounds, unless that date has no
 * defaults or a default value.
 */
export function dateLimits(scope: FormScope, { field }: FieldState, applied: AppliedRules): Patch[] {
  const { bareDateSource } = scope.profile;
  return field.dates.flatMap((rule) => {
    // One without a source bounds nothing, and empties its date whenever this field changes.
    const hasSource = rule.marked || bareDateSource;
    const source = text(comparable(scope.value(hasSource ? rule.source : field.id), true));
    const before = applied.get(rule)?.source;
    const date = hasSource && source ? dateFrom(rule.prefix + source) : null;
    applied.delete(rule);
    applied.set(rule, { source, limit: date ? limitBy(rule, date, scope) : {} });

    const target = scope.state(rule.target)?.field;
    const isOutdated = before !== undefined && before !== source && target?.hasDefaults && !target.defaultValue;
    return [
      ...(isOutdated ? [{ id: rule.target, value: '' }] : []),
      { id: rule.target, ...limitsOf(rule.target, applied) },
    ];
  });
}

/** The latest of each kind counts. A limit goes with the date that set it. */
function limitsOf(id: string, applied: AppliedRules): Limit {
  const limits = [...applied].filter(([{ target }]) => target === id).map(([, { limit }]) => limit);
  return Object.assign({ earliest: null, latest: null }, ...limits) as Limit;
}

function limitBy({ condition, days }: DateRule, date: Date, { profile }: FormScope): Limit {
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
