import { ValidatorFn, Validators } from '@angular/forms';
import { Raw, isYes } from '../../core/request/answer';

/** Answer to the security question, date of birth, e-mail address, number of a government ID, pincode. */
export type ProofType = 'S' | 'D' | 'E' | 'G' | 'P';

export interface Proof {
  type: ProofType;
  /** As typed; of a date "dd/MM/yyyy". */
  text: string;
}

/** What may stand in for the answer, the first that the servers have on record. */
const FACTS = [
  ['hasDob', 'D'],
  ['hasEmail', 'E'],
  ['hasGovtId', 'G'],
  ['hasPin', 'P'],
] as const;

export function factFrom(check: Raw): ProofType | undefined {
  return FACTS.find(([flag]) => isYes(check[flag]))?.[1];
}

interface TypedFact {
  label: string;
  /** So many digits, and nothing else. */
  digits?: number;
  validators: ValidatorFn[];
  /** Error and message; the first that applies is shown. */
  messages: readonly (readonly [error: string, message: string])[];
}

const PINCODE_LENGTH = 'Pincode must be 6 characters long.';

export const TYPED_FACTS: Readonly<Record<'E' | 'G' | 'P', TypedFact>> = {
  E: {
    label: 'Email',
    validators: [Validators.email, Validators.pattern(/^[a-z0-9._%+-]+@[a-z0-9.-]+\.[a-z]{2,4}$/)],
    messages: [
      ['pattern', 'Please enter a valid email.'],
      ['email', 'Please enter a valid email.'],
    ],
  },
  G: { label: 'ID No', validators: [], messages: [] },
  P: {
    label: 'Pincode',
    digits: 6,
    validators: [Validators.minLength(6), Validators.maxLength(6), Validators.pattern(/^[1-9][0-9]{5}$/)],
    messages: [
      ['minlength', PINCODE_LENGTH],
      ['maxlength', PINCODE_LENGTH],
      ['pattern', 'Please enter numeric value.'],
    ],
  },
};
