import { FieldState } from '../form/field-state';
import { ListAnswer } from '../form/form-services';
import { FormScope, Patch } from '../form/form-scope';
import { FieldValue, KEY_SEPARATOR, keysOf } from '../form/held-value';

/** What a dependent list had before its options came. */
export interface KeptValue {
  value: FieldValue;
  /** The form is only opening: its values are right, whatever the list says. */
  stands: boolean;
}

export function listAnswered(
  scope: FormScope,
  state: FieldState,
  { results, msg, isLost }: ListAnswer,
  kept?: KeptValue,
): Patch {
  const { id, defaultValue, noOptionErr } = state.field;
  const keys = keysOf(kept?.value);
  const knownOf = (wanted: readonly string[]) =>
    wanted.filter((key) => results.some((option) => option.key === key)).join(KEY_SEPARATOR);
  const isLong = results.length > scope.profile.searchedAbove;
  // Nothing was stored here, and the list that a default was meant for has none of it.
  const isVoid = !isLost && !scope.profile.start.includes('stored') && keys.join(KEY_SEPARATOR) === defaultValue;
  const wanted = [
    kept?.stands && !isVoid ? keys.join(KEY_SEPARATOR) : '',
    results.length === 1 ? results[0]?.key : '',
    knownOf(defaultValue.split(KEY_SEPARATOR)),
    knownOf(keys),
    isLong && scope.profile.choosesPresetKey ? knownOf([state.presetKey]) : '',
  ];
  return {
    id,
    options: results,
    noOptions: results.length || isLost ? '' : noOptionErr || msg,
    isLost,
    value: wanted.find(Boolean) ?? '',
  };
}
