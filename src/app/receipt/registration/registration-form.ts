import { FormControl, FormGroup, Validators } from '@angular/forms';
import type { ListOption } from '../../form-engine/form/form-metadata';
import { mobileNumberControl } from '../core/widgets/mobile-number/mobile-number.component';
import { newSecretForm } from '../core/widgets/new-secret/new-secret-form';
import { NEW_SECRET } from '../core/widgets/new-secret/new-secret-settings';
import { personalForm } from '../personal-fields/personal-form';

const HOME_STATE: ListOption = { key: '10', val: 'Norvale' };

/** An answer of one character, or one that ends in a sign, is taken for a slip. */
const ANSWER = [Validators.required, Validators.pattern(/^.*\S.*[a-zA-z0-9 ]$/), Validators.maxLength(20)];

/** A reset brings back the start values. */
export function registrationForm(isMobileApp: boolean) {
  return new FormGroup({
    verificationDetails: new FormGroup({
      mobileNo: mobileNumberControl(),
      secret: newSecretForm(NEW_SECRET.registration, isMobileApp),
      securityQuestion: new FormControl<ListOption | null>(null, Validators.required),
      securityAnswer: new FormControl('', { nonNullable: true, validators: ANSWER }),
      terms: new FormControl(false, { nonNullable: true, validators: Validators.requiredTrue }),
    }),
    personalDetails: personalForm('registration', { state: HOME_STATE }),
  });
}

export type RegistrationForm = ReturnType<typeof registrationForm>;
