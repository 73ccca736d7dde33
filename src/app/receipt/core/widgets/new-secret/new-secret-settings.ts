import { mdiLockOutline } from '@mdi/js';
import { ALL_SIGNS, USUAL_SIGNS } from '../inputs/password-rules';

interface SecretTexts {
  label: string;
  repetition: string;
  /** Said when the repetition is another. */
  differs: string;
  placeholder?: string;
  /** Said of a QPIN that is too short. */
  tooShort?: string;
  /** What the policy says in short. */
  tip: string;
  /** The one that the user has already, where it is asked for. */
  existing?: { label: string; isPin: boolean; placeholder?: string; hint?: string };
}

/** In what the places differ where users choose a password, or a QPIN in the phone app. */
export interface NewSecretSettings {
  /** The characters that count as special; none where only the servers have rules. */
  signs?: RegExp;
  /** Whoever leaves it empty keeps the one he has. */
  isOptional?: boolean;
  /** Whether an empty password is told the rules, too. */
  tellsEmpty?: boolean;
  policy: { portal?: string; forPin: PolicyName; close: string };
  password: SecretTexts;
  /** None where the phone app takes passwords, too. */
  pin?: SecretTexts;
  icon?: string;
  /** Whoever looks at one field sees them all. */
  unmasksTogether?: boolean;
}

export type PolicyName = 'password' | 'pin';

const PIN_TIP = 'Enter 4 digit Q-PIN';
const PASSWORD: SecretTexts = {
  label: 'Password.',
  repetition: 'Confirm Password',
  differs: 'Password do not match',
  tip:
    'The password must be at least 8 characters long,can be maximum 20 characters long,must contain at least 1 number,' +
    '1 in Capital Case,1 Letter in Small Case,1 Special Character',
};
const PIN: SecretTexts = {
  label: 'Q-PIN',
  repetition: 'Confirm Q-PIN',
  differs: 'Q-PIN do not match',
  placeholder: '4 digit Q-PIN.',
  tip: PIN_TIP,
};

/** Who is registered in the other build of the app proves it by the secret that he has there. */
const REGISTRATION = {
  signs: ALL_SIGNS,
  policy: { portal: 'PAVEX2.0', forPin: 'pin', close: 'Ok' },
  password: {
    ...PASSWORD,
    existing: { label: PIN.label, isPin: true, placeholder: PIN.placeholder, hint: 'Enter your PAVEX Mobile QPIN' },
  },
  pin: { ...PIN, existing: { label: PASSWORD.label, isPin: false, hint: 'Enter your PAVEX Web password' } },
} satisfies NewSecretSettings;

export const NEW_SECRET = {
  recovery: {
    signs: USUAL_SIGNS,
    tellsEmpty: true,
    policy: { portal: 'Pavex2.0', forPin: 'password', close: 'Ok' },
    password: PASSWORD,
    pin: { ...PIN, placeholder: 'Enter 4 digit Q-PIN.' },
  },
  registration: REGISTRATION,
  /** The number has an account, which lacks the secret of this build. */
  missing: { ...REGISTRATION, pin: { ...REGISTRATION.pin, tip: 'Enter 4 digits Q-PIN' } },
  profile: {
    signs: USUAL_SIGNS,
    isOptional: true,
    policy: { portal: 'PAVEX2.0', forPin: 'pin', close: 'OK' },
    password: {
      label: 'New Password',
      repetition: 'Confirm New Password',
      differs: 'Passwords do not match',
      tip:
        'The password must be at least 8 and at most 20 characters long having at least 1 numeric, 1 uppercase, ' +
        '1 lowercase, 1 special character.',
      existing: { label: 'Old Password', isPin: false },
    },
    pin: {
      label: 'New QPIN',
      repetition: 'Confirm New QPIN',
      differs: 'QPINs do not match',
      tooShort: 'QPIN must be 4 characters long.',
      tip: PIN_TIP,
      existing: { label: 'Old QPIN', isPin: true },
    },
  },
  vendor: {
    policy: { forPin: 'password', close: 'OK' },
    password: {
      ...PASSWORD,
      label: 'New Password',
      repetition: 'Confirm New Password',
      differs: 'Passwords do not match',
      existing: { label: 'Current Password', isPin: false },
    },
    icon: mdiLockOutline,
    unmasksTogether: true,
  },
} satisfies Record<string, NewSecretSettings>;
