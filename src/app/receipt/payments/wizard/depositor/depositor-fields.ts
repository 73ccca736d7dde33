/*
 * Describes the depositor's form as data, from which P2DepositorDtlsComponent builds its
 * EntryForm. The component also walks this list to fill and mark the fields, so the ids are a
 * contract: phone, email, address1 and address2 are read from the profile under these very names,
 * while name, state, pincode and mobile are supplied separately. Renaming an id here means
 * changing the component as well.
 */
import { FieldDefinition } from '../../../../form-engine/form/form-metadata';

/**
 * Serves as the whole validations object, so a field with a pattern of its own writes its own
 * object instead.
 */
const SANITIZED = { sanitized: 'Y' };
/**
 * Spread into a definition, because mandatory stands beside id and label and not under
 * validations.
 */
const REQUIRED = { mandatory: 'Y' };

/** Who pays. */
export const DEPOSITOR: readonly FieldDefinition[] = [
  {
    id: 'name',
    type: 'text',
    label: 'Depositor Name',
    ...REQUIRED,
    defaults: { maxlength: 100, placeholder: 'Enter Depositor Name.' },
    validations: SANITIZED,
  },
  // Proved by a code, or by the sign-in.
  {
    id: 'mobile',
    type: 'tel',
    label: 'Mobile Number',
    ...REQUIRED,
    readonly: 'Y',
    validations: {
      'validation-regex': '[6-9]\\d{9}',
      'validation-regex-hint':
        'This is not a valid mobile number, and your profile cannot change it. Please log out, and pay without registration.',
    },
  },
  {
    id: 'phone',
    type: 'tel',
    label: 'Phone Number',
    defaults: { maxlength: 11, hint: 'Valid landline number with STD code. 8 to 11 digits only' },
    validations: { 'validation-regex': '(?!0+$)\\d{8,11}', 'validation-regex-hint': '8 to 11 digits' },
  },
  {
    id: 'email',
    type: 'email',
    label: 'Email',
    defaults: { maxlength: 50, placeholder: 'name@example.org' },
    validations: SANITIZED,
  },
  {
    id: 'address1',
    type: 'text',
    label: 'Address1',
    ...REQUIRED,
    defaults: { maxlength: 60, placeholder: '10, Downing Street', hint: 'House number, street name' },
    validations: SANITIZED,
  },
  {
    id: 'address2',
    type: 'text',
    label: 'Address2',
    defaults: { maxlength: 50, placeholder: 'Old Market, Central District', hint: 'District, locality, landmark' },
    validations: SANITIZED,
  },
  { id: 'state', type: 'select', label: 'State', ...REQUIRED },
  {
    id: 'pincode',
    type: 'tel',
    label: 'Pincode',
    ...REQUIRED,
    defaults: { maxlength: 6, placeholder: '700001', hint: '6 digits only' },
    validations: { 'validation-regex': '.{6}', 'validation-regex-hint': '6 digits only' },
  },
];
