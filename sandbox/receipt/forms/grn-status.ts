import { GRN } from './payments';
import type { ServedForm } from './served-form';

export const GRN_STATUS: ServedForm = {
  definitions: [
    {
      id: 'pvx.grn.status',
      header: 'GRN Status',
      type: 'search',
      fields: [
        { ...GRN, seq: '10' },
        { id: 'captcha', type: 'captcha', label: 'Captcha', seq: '20', mandatory: 'Y' },
        { id: 'btnSearch', type: 'button', label: 'Search', seq: '30', action: 'pvx.grn.status.search' },
        { id: 'btnReset', type: 'button', label: 'Reset', seq: '40' },
      ],
    },
  ],
};
