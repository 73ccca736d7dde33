/*
 * Serves two public registration forms, for stamp vendors and for individuals, from one builder.
 * They differ in id, header and the licence field, which vendors alone have to fill in. Both send
 * to the same save, so their records share the series "VRG".
 */
import type { Definition, Field } from './definition';
import { DISTRICTS } from './districts';
import type { ServedForm } from './served-form';

/**
 * `more` stands between the district (30) and the Register button (900), so its `seq` values
 * belong in that range; the licence uses 40.
 */
const registration = (id: string, header: string, more: readonly Field[]): Definition => ({
  id,
  header,
  type: 'eform',
  fields: [
    { id: 'name', type: 'text', label: 'Name', seq: '10', mandatory: 'Y', maxLen: '80' },
    {
      id: 'mob',
      type: 'tel',
      label: 'Mobile No',
      seq: '20',
      mandatory: 'Y',
      defaults: { minlength: '10', maxlength: '10' },
    },
    { id: 'district', type: 'select', label: 'District', seq: '30', mandatory: 'Y', options: DISTRICTS },
    ...more,
    { id: 'btnSubmit', type: 'button', label: 'Register', seq: '900', action: 'yelt.registration.save' },
    { id: 'btnBack', type: 'button', label: 'Back', seq: '910', onClick: 'back' },
  ],
});

/** For numbers that nobody has registered yet. */
export const VENDOR_REGISTRATION: ServedForm = {
  isPublic: true,
  definitions: [
    registration('yelt.vendor.registration.screen', 'Register as a Stamp Vendor', [
      { id: 'licenceNo', type: 'text', label: 'Licence', seq: '40', mandatory: 'Y', maxLen: '20' },
    ]),
    registration('yelt.individual.registration.screen', 'Register as an Individual', []),
  ],
  saves: {
    'yelt.registration.save': {
      series: 'VRG',
      told: (number) => `Your registration ${number} has been received.`,
    },
  },
};
