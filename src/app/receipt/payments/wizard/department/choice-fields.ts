import { FieldDefinition } from '../../../../form-engine/form/form-metadata';

/** What is paid for. */
export const CHOICE: readonly FieldDefinition[] = [
  {
    id: 'department',
    type: 'select',
    label: 'Organization Name',
    mandatory: 'Y',
    defaults: {
      hint: 'This can be a department, directorate, municipality, corporation, panchayat, school or any other agency/local body.',
    },
  },
  { id: 'service', type: 'select', label: 'Service', mandatory: 'Y' },
  { id: 'userType', type: 'select', label: 'User Type', mandatory: 'Y' },
];
