/*
 * Builds the form in which a secret is chosen, with rules that follow from the settings and the
 * build of the app. Where the secret is optional nothing is required at first, and a subscription
 * makes the other two fields required while a new secret is typed.
 */
import { FormControl, FormGroup, ValidatorFn, Validators } from '@angular/forms';
import { passwordRules } from '../inputs/password-rules';
import type { NewSecretSettings } from './new-secret-settings';

const PIN_LENGTH = 4;
const PIN_RULES = [Validators.minLength(PIN_LENGTH), Validators.maxLength(PIN_LENGTH)];

export type NewSecretForm = FormGroup<Record<'existing' | 'secret' | 'repetition', FormControl<string>>>;

/** Where the existing secret is not always asked for, the host disables it meanwhile. */
export function newSecretForm(settings: NewSecretSettings, isMobileApp: boolean): NewSecretForm {
  const { signs, isOptional, password, pin } = settings;
  const isPin = isMobileApp && pin !== undefined;
  // May be undefined. The control is made all the same, without validators, so the form has one
  // shape everywhere.
  const { existing } = isPin ? pin : password;
  const needed = isOptional ? [] : [Validators.required];
  const rules = isPin ? PIN_RULES : signs ? passwordRules(signs) : [];
  const control = (validators: ValidatorFn[]) => new FormControl('', { nonNullable: true, validators });
  const form = new FormGroup({
    existing: control(existing ? [...needed, ...(existing.isPin && !isOptional ? PIN_RULES : [])] : []),
    secret: control([...needed, ...rules]),
    repetition: control(needed),
  });
  if (isOptional) needOthersWithSecret(form);
  return form;
}

function needOthersWithSecret({ controls: { existing, secret, repetition } }: NewSecretForm): void {
  secret.valueChanges.subscribe((value) => {
    for (const other of [existing, repetition]) {
      // Adding and removing go by the function itself, so repeated keystrokes don't pile up
      // copies.
      if (value) other.addValidators(Validators.required);
      else other.removeValidators(Validators.required);
      // Changed validators have no effect until the control is checked again.
      other.updateValueAndValidity();
    }
  });
}
