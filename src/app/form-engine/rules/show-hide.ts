import { Rule } from '../form/field';
import { FieldState } from '../form/field-state';
import { FormScope, Patch } from '../form/form-scope';
import { keysOf } from '../form/held-value';
import { describe } from './option-description';
import { comparable, holds } from './comparison';

/** Shows or hides the fields that follow this one. What is hidden is empty. Some buttons wait until values settle. */
export function showHide(scope: FormScope, { field }: FieldState, when: 'now' | 'late' = 'now'): Patch[] {
  const { showHideCompares, showHideKnowsOptions } = scope.profile;
  const value = comparable(scope.value(field.id), showHideKnowsOptions, showHideCompares === 'as-text');
  const due = field.showHide.filter((rule) => isLate(rule, scope) === (when === 'late'));
  return due.map(({ target, condition, value: wanted }) => {
    const shown = holds(value, condition, wanted);
    const emptied = shown ? {} : { value: '' };
    return { id: target, shown, ...emptied, ...onlyOption(scope, target, shown ? keysOf(scope.value(target)) : []) };
  });
}

function isLate({ target, condition }: Rule, scope: FormScope): boolean {
  return scope.profile.buttonsFollowLate && condition === '!=' && scope.state(target)?.field.type === 'button';
}

/** There is nothing to choose from a single option, whether the list is shown or not. */
function onlyOption(scope: FormScope, id: string, held: readonly string[]): Partial<Patch> {
  const state = scope.state(id);
  const [only, ...more] = state?.options() ?? [];
  if (!state || !only || more.length || !scope.profile.takesOnlyOption.includes(state.field.type)) return {};
  if (held.some((key) => key !== only.key)) return {};
  const value = state.field.type === 'multi_select' ? [only] : only.key;
  return { value, ...describe(state, only) };
}

/** Before the rules have been applied, none of their targets shows. Hidden fields never do on most screens. */
export function initiallyHidden({ fields, profile }: FormScope): Patch[] {
  return fields.flatMap(({ field }) => [
    ...field.showHide.map(({ target }) => ({ id: target, shown: false })),
    ...(field.type === 'hidden' && !profile.drawsHidden ? [{ id: field.id, shown: false }] : []),
  ]);
}
