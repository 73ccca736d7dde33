import { FieldDefinition } from '../../../../form-engine/form/form-metadata';

const SANITIZED = { sanitized: 'Y' };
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
  { id: 'mobile', type: 'tel', label: 'Mobile Number', ...REQUIRED, disabled: 'Y' },
  {
    id: 'phone',
    type: 'tel',
    label: 'Phone Number',
    defaults: { maxlength: 11, hint: 'Valid landline number with STD code. 8 to 11 digits only' },
    validations: { 'validation-regex': '(?!0+$)\\d{8,11}', 'validation-regex-hint': '8 to 11 digits' },
  },
  { id: 'email', type: 'email', label: 'Email', defaults: { maxlength: 50 }, validations: SANITIZED },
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
    defaults: { maxlength: 50, hint: 'District, locality, landmark' },
    validations: SANITIZED,
  },
  { id: 'state', type: 'select', label: 'State', ...REQUIRED },
  {
    id: 'pincode',
    type: 'tel',
    label: 'Pincode',
    ...REQUIRED,
    defaults: { minlength: 6, maxlength: 6, hint: '6 digits only' },
  },
];
