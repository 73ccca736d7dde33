import { FormControl, FormGroup, ValidatorFn, Validators } from '@angular/forms';
import { passwordRules } from '../inputs/password-rules';
import type { NewSecretSettings } from './new-secret-settings';

const PIN_LENGTH = 4;
const PIN_RULES = [Validators.minLength(PIN_LENGTH), Validators.maxLength(PIN_LENGTH)];

export type NewSecretForm = FormGroup<Record<'existing' | 'secret' | 'repetition', FormControl<string>>>;

/** Where the existing secret is not always asked for, the host disables it meanwhile. */
export function newSecretForm(settings: NewSecretSettings, isPin: boolean): NewSecretForm {
  const { signs, isOptional } = settings;
  const { existing } = settings[isPin ? 'pin' : 'password'];
  const needed = isOptional ? [] : [Validators.required];
  const rules = isPin ? PIN_RULES : signs ? passwordRules(signs) : [];
  const control = (validators: ValidatorFn[]) => new FormControl('', { nonNullable: true, validators });
  const form = new FormGroup({
    existing: control(existing ? [neededForNewOne, ...(existing.isPin && !isOptional ? PIN_RULES : [])] : []),
    secret: control([...needed, ...rules]),
    repetition: control(needed),
  });
  form.controls.secret.valueChanges.subscribe(() => form.controls.existing.updateValueAndValidity());
  return form;
}

const neededForNewOne: ValidatorFn = (control) =>
  control.parent?.get('secret')?.value ? Validators.required(control) : null;
