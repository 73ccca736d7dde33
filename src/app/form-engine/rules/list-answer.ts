import { FieldState } from '../form/field-state';
import { ListAnswer } from '../form/form-services';
import { FormScope, Patch } from '../form/form-scope';
import { FieldValue } from '../form/form-record';
import { KEY_SEPARATOR, keysOf } from '../form/held-value';

/** What a dependent list had before its options came. */
export interface KeptValue {
  value: FieldValue;
  /** The form is only opening: its values are right, whatever the list says. */
  stands: boolean;
}

export function listAnswered(
  scope: FormScope,
  state: FieldState,
  { results, msg }: ListAnswer,
  kept?: KeptValue,
): Patch {
  const { id, defaultValue, noOptionErr } = state.field;
  const keys = keysOf(kept?.value);
  const has = (key: string) => results.some((option) => option.key === key);
  const isLong = results.length > scope.profile.searchedAbove;
  const wanted = [
    kept?.stands ? keys.join(KEY_SEPARATOR) : '',
    results.length === 1 ? results[0]?.key : '',
    has(defaultValue) ? defaultValue : '',
    keys.filter(has).join(KEY_SEPARATOR),
    isLong && scope.profile.choosesPresetKey && has(state.presetKey) ? state.presetKey : '',
  ];
  return {
    id,
    options: results,
    noOptions: results.length ? '' : noOptionErr || msg,
    value: wanted.find(Boolean) ?? '',
  };
}
