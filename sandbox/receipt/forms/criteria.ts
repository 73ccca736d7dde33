import type { Field } from './definition';
import { DEPARTMENT, OFFICES_OF_DEPARTMENT } from './offices';

/** What most searches of payments begin with; the days limit each other. Positions up to 40. */
export const placeAndDays = (daysAre: Pick<Field, 'mandatory'>): readonly Field[] => [
  { ...DEPARTMENT, seq: '10', dependOn: 'officeId' },
  {
    id: 'officeId',
    type: 'select',
    label: 'Office',
    seq: '20',
    mandatory: 'N',
    options: OFFICES_OF_DEPARTMENT,
    defaults: { noOptionErr: 'This department has no offices' },
  },
  {
    id: 'paidFrom',
    type: 'date',
    label: 'Paid from',
    seq: '30',
    ...daysAre,
    validations: { 'date-validation': [{ field_id: 'paidTo', condition: '>=', value: 'paidFrom' }] },
  },
  {
    id: 'paidTo',
    type: 'date',
    label: 'Paid until',
    seq: '40',
    ...daysAre,
    validations: { 'date-validation': [{ field_id: 'paidFrom', condition: '<=', value: 'paidTo' }] },
  },
];
