/*
 * Holds the personal fields of the registration and the profile as one table of labels, rules,
 * error texts, hints and limits. The rows are written for the registration; for the profile, what
 * a row has under `profile` is laid over it once, when the module loads. personalForm makes a
 * control from the name, kind and rules of a row, and PersonalFieldsComponent finds the texts and
 * limits in the same row. A new rule therefore needs a text for its error key here too, unless the
 * error is `required`, which gets its text from the label.
 */
import { FormControl, ValidatorFn, Validators } from '@angular/forms';

/** Where the personal fields stand. */
export type PersonalScreen = 'registration' | 'profile';

/**
 * These are also the control names of PersonalForm. A new one needs a row in FIELDS: personalForm
 * casts its controls, so the compiler would not notice a missing row.
 */
export type TextName =
  'firstName' | 'middleName' | 'lastName' | 'email' | 'address' | 'address2' | 'pincode' | 'cardNo';
export type ChoiceName = 'gender' | 'state' | 'govtId';

interface FieldFacts {
  label: string;
  rules: readonly ValidatorFn[];
  /** Error and text. All that apply are shown. */
  messages?: readonly (readonly [error: string, text: string])[];
  hint?: string;
  /** Where the typing stops. */
  limit?: number;
}

interface TextField extends FieldFacts {
  /**
   * Decides the empty value in personalForm: '' for a text, null for a choice or a date.
   */
  kind: 'text';
  name: TextName;
  /** What can be typed; else whatever the servers take. */
  keys?: 'letters' | 'digits';
}

interface ChoiceField extends FieldFacts {
  kind: 'choice';
  name: ChoiceName;
}

interface DateField extends FieldFacts {
  kind: 'date';
  name: 'birthDate';
}

export type PersonalField = TextField | ChoiceField | DateField;

const { required } = Validators;

/** A name that the servers have goes back to them as it came, in whatever script it was stored. */
const unlessStored =
  (rule: ValidatorFn): ValidatorFn =>
  (control) =>
    control.value === (control as FormControl<string>).defaultValue ? null : rule(control);

/**
 * Each rule is wrapped by itself, while `required` stays outside, so an empty stored first name is
 * still an error. With 'রমা' as the default value, 'রমা' passes and 'রমা দাস' breaks the pattern.
 */
const NAME = [Validators.pattern(/^[a-zA-Z ]*$/), Validators.maxLength(30)].map(unlessStored);
/**
 * The error keys are those that Angular reports, in lower case: `maxlength` comes from
 * Validators.maxLength.
 */
const nameMessages = (name: string) =>
  [
    ['pattern', `Please enter a valid ${name} name.`],
    ['maxlength', 'Must be at most 30 characters long.'],
  ] as const;

/**
 * '#' is not among the characters, so '#1 Lake Road' breaks the pattern. The profile replaces
 * these rules and takes it.
 */
const ADDRESS = [Validators.maxLength(50), Validators.pattern(/^[a-zA-Z0-9( )&,\-.@/_':]*$/)];
const ADDRESS_MESSAGES = [
  ['pattern', 'Please enter a valid address.'],
  ['maxlength', 'Must be at most 50 characters long.'],
] as const;

/**
 * A number that is too short can break two rules at once: '70000' in the profile gives both the
 * pattern text and the length text.
 */
const pincodeMessages = (pattern: string, length: string) =>
  [
    ['pattern', pattern],
    ['minlength', length],
    ['maxlength', length],
  ] as const;

/** As the registration has them, and what the profile has in their place. */
const FIELDS: readonly (PersonalField & { profile?: Partial<FieldFacts> })[] = [
  {
    kind: 'text',
    name: 'firstName',
    label: 'First Name',
    keys: 'letters',
    rules: [required, ...NAME],
    messages: nameMessages('first'),
    limit: 30,
    profile: { limit: undefined },
  },
  {
    kind: 'text',
    name: 'middleName',
    label: 'Middle Name',
    keys: 'letters',
    rules: NAME,
    messages: nameMessages('middle'),
    limit: 30,
    profile: { limit: undefined },
  },
  {
    kind: 'text',
    name: 'lastName',
    label: 'Last Name',
    keys: 'letters',
    rules: [required, ...NAME],
    messages: nameMessages('last'),
  },
  { kind: 'date', name: 'birthDate', label: 'Date of Birth', rules: [required], profile: { rules: [] } },
  { kind: 'choice', name: 'gender', label: 'Gender', rules: [required] },
  {
    kind: 'text',
    name: 'email',
    label: 'Email',
    rules: [Validators.email, Validators.pattern(/^[a-z0-9._%+-]+@[a-z0-9.-]+\.[a-z]{2,4}$/)],
    messages: [
      ['pattern', 'Please enter a valid email.'],
      ['email', 'Please enter a valid email.'],
    ],
  },
  {
    kind: 'text',
    name: 'address',
    label: 'Address Line 1',
    rules: [required, ...ADDRESS],
    messages: ADDRESS_MESSAGES,
    hint: 'House number, street name',
    profile: { label: 'Address Line1', rules: [required], hint: undefined },
  },
  {
    kind: 'text',
    name: 'address2',
    label: 'Address Line 2',
    rules: ADDRESS,
    messages: ADDRESS_MESSAGES,
    hint: 'District, locality, landmark',
    profile: { label: 'Address Line2', rules: [], hint: undefined },
  },
  { kind: 'choice', name: 'state', label: 'State', rules: [required] },
  {
    kind: 'text',
    name: 'pincode',
    label: 'Pincode',
    keys: 'digits',
    rules: [required, Validators.minLength(6), Validators.maxLength(6), Validators.pattern(/^[1-9][0-9]{5}$/)],
    messages: pincodeMessages('Please enter a valid pincode.', 'Pincode must be 6 characters long.'),
    hint: '6 digits only',
    limit: 6,
    profile: {
      label: 'Pin',
      messages: pincodeMessages('Please enter numeric value.', 'Must be 6 characters long.'),
      hint: undefined,
    },
  },
  { kind: 'choice', name: 'govtId', label: 'Govt Id Type', rules: [], profile: { label: 'Govt. ID Type' } },
  {
    kind: 'text',
    name: 'cardNo',
    label: 'ID No',
    // They follow the type.
    rules: [],
    messages: [['pattern', 'Please enter a valid Card No.']],
    profile: { label: 'ID No.', messages: [['pattern', 'Must be valid.']] },
  },
];

/**
 * The overlay is shallow and replaces whole members. `rules: [required]` drops the other address
 * rules, and `limit: undefined` lifts the limit of 30, because a member that is present wins even
 * when it is undefined.
 */
export const PERSONAL_FIELDS: Readonly<Record<PersonalScreen, readonly PersonalField[]>> = {
  registration: FIELDS,
  profile: FIELDS.map((field) => ({ ...field, ...field.profile })),
};
