import { DEPARTMENT } from './offices';
import type { ServedForm } from './served-form';

export const FREQUENT_HEADS: ServedForm = {
  definitions: [
    {
      id: 'pvx.frequently.usedhoascreen',
      header: 'Frequently Used Head of Accounts',
      type: 'search',
      fields: [
        { ...DEPARTMENT, seq: '10', mandatory: 'N' },
        {
          id: 'period',
          type: 'select',
          label: 'Period',
          seq: '20',
          mandatory: 'Y',
          options: [
            { key: '1', val: 'Last month' },
            { key: '3', val: 'Last three months' },
            { key: '12', val: 'Last year' },
          ],
          defaults: { value: '3' },
        },
        { id: 'btnSearch', type: 'button', label: 'Search', seq: '90', action: 'pvx.frequently.usedhoa.svc' },
      ],
    },
  ],
};
