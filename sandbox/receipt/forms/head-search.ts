import type { Definition, Field, Option } from './definition';
import { DEPARTMENT } from './offices';
import type { ServedForm } from './served-form';

/** By department; the others have none. */
const SERVICES: Readonly<Record<string, readonly Option[]>> = {
  '12': [
    { key: '121', val: 'Licence fee' },
    { key: '122', val: 'Label registration' },
  ],
  '16': [{ key: '161', val: 'Land revenue' }],
  '18': [
    { key: '181', val: 'Registration fee' },
    { key: '182', val: 'Stamp duty' },
    { key: '183', val: 'Certified copies' },
  ],
};

const SERVICE_FIELDS: readonly Field[] = [
  { ...DEPARTMENT, seq: '10', dependOn: 'serviceId' },
  {
    id: 'serviceId',
    type: 'select',
    label: 'Service',
    seq: '20',
    mandatory: 'N',
    options: { lov: { id: 'pvx.services.lov', req: { deptId: ':deptId' } } },
    defaults: { noOptionErr: 'This department offers no services online' },
  },
  { id: 'btnReset', type: 'button', label: 'Reset', seq: '91' },
];

const search = (id: string, fields: readonly Field[]): Definition => ({
  id,
  header: 'Know your Service / Head of Account',
  type: 'search',
  fields: [
    ...SERVICE_FIELDS,
    ...fields,
    { id: 'btnSearch', type: 'button', label: 'Search', seq: '90', action: `${id}.svc` },
  ],
});

/** Registered users may look for a head of account by its code, too. */
export const HEAD_SEARCH: ServedForm = {
  definitions: [
    search('pvx.hoa.dtls.search', []),
    search('pvx.hoa.dtls.search.registered', [
      {
        id: 'headCode',
        type: 'text',
        label: 'Head of account',
        seq: '30',
        mandatory: 'N',
        defaults: { maxlength: '24', hint: 'Such as 0030-02-103' },
        validations: { 'validation-regex': '^[0-9-]*$', 'validation-regex-hint': 'Digits and hyphens only' },
      },
    ]),
  ],
  lists: { 'pvx.services.lov': ({ deptId }) => SERVICES[deptId] ?? [] },
};
