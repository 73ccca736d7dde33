import { DEPARTMENT, OFFICES_OF_DEPARTMENT } from './offices';
import type { ServedForm } from './served-form';

export const CHALLAN_SEARCH: ServedForm = {
  definitions: [
    {
      id: 'pvx.challan.search',
      header: 'Search Challan',
      type: 'search',
      fields: [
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
          mandatory: 'Y',
          validations: { 'date-validation': [{ field_id: 'paidTo', condition: '>=', value: 'paidFrom' }] },
        },
        {
          id: 'paidTo',
          type: 'date',
          label: 'Paid until',
          seq: '40',
          mandatory: 'Y',
          validations: { 'date-validation': [{ field_id: 'paidFrom', condition: '<=', value: 'paidTo' }] },
        },
        { id: 'payerName', type: 'text', label: 'Paid by', seq: '50', mandatory: 'N', maxLen: '80' },
        {
          id: 'paidAmt',
          type: 'number',
          label: 'Amount (₹)',
          seq: '60',
          mandatory: 'N',
          defaults: { hint: 'The exact amount' },
        },
        { id: 'btnSearch', type: 'button', label: 'Search', seq: '90', action: 'pvx.challan.search.svc' },
        { id: 'btnReset', type: 'button', label: 'Reset', seq: '91' },
      ],
    },
  ],
};
