import { FieldState } from '../form/field-state';
import { FormScope, Patch } from '../form/form-scope';
import { comparable, holds } from './comparison';

/** Locks or unlocks the fields that follow this one. */
export function locks(scope: FormScope, { field }: FieldState): Patch[] {
  const { profile } = scope;
  const value = comparable(scope.value(field.id), profile.lockKnowsOptions);
  const isFree = value === undefined && profile.lockWithoutValue === 'free' && isWithoutValue(scope, field.id);
  return field.locks.map(({ target, condition, value: wanted }) => {
    const locked = !isFree && holds(value, condition, wanted);
    const readonly = locked ? 'Y' : 'N';
    // Only what was locked is emptied: the user's own entries are not the rule's business.
    const emptied = profile.unlockingEmpties && !locked && scope.state(target)?.readonly() === 'Y' ? { value: '' } : {};
    switch (profile.locks) {
      case 'both':
        return { id: target, disabled: locked, readonly };
      case 'disabled':
        return { id: target, disabled: locked };
      case 'readonly':
        return { id: target, readonly, ...emptied };
    }
  });
}

const isWithoutValue = (scope: FormScope, id: string) => scope.value(id) === undefined;
