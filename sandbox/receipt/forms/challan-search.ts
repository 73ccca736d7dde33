import { placeAndDays } from './criteria';
import type { ServedForm } from './served-form';

export const CHALLAN_SEARCH: ServedForm = {
  definitions: [
    {
      id: 'pvx.challan.search',
      header: 'Search Challan',
      type: 'search',
      fields: [
        ...placeAndDays({ mandatory: 'Y' }),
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
