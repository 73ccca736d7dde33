import { FormControl, FormGroup, Validators } from '@angular/forms';
import { passwordRules } from '../inputs/password-rules';

/** In what the places differ where users choose a password or a QPIN. */
export interface NewSecretSettings {
  /** The characters that count as special; none where only the servers have rules. */
  signs?: RegExp;
  /** Whoever leaves it empty keeps the one he has. */
  isOptional?: boolean;
  /** Said when the repetition is another. */
  differs: string;
  /** Whether a password is told what it lacks. */
  tellsRules?: boolean;
}

const PIN_LENGTH = 4;

export type NewSecretForm = FormGroup<{ secret: FormControl<string>; repetition: FormControl<string> }>;

export function newSecretForm({ signs, isOptional }: NewSecretSettings, isPin: boolean): NewSecretForm {
  const needed = isOptional ? [] : [Validators.required];
  const pinRules = [Validators.minLength(PIN_LENGTH), Validators.maxLength(PIN_LENGTH)];
  const rules = isPin ? pinRules : signs ? passwordRules(signs) : [];
  const control = (validators: typeof rules) => new FormControl('', { nonNullable: true, validators });
  return new FormGroup({ secret: control([...needed, ...rules]), repetition: control(needed) });
}
