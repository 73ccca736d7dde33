import type { ServedForm } from './served-form';

/** Where the app goes when the servers keep a form from the user. Its header is a sign that is never drawn. */
export const FORBIDDEN: ServedForm = {
  definitions: [
    {
      id: 'gen.forbidden',
      header: 'Forbidden',
      type: 'eform',
      fields: [
        { id: 'title', type: 'h3', label: 'This screen is not open to you', seq: '1' },
        {
          id: 'reason',
          type: 'p',
          label: 'Ask the administrator of your office if you need it for your work.',
          seq: '2',
        },
        { id: 'btnBack', type: 'button', label: 'Back', seq: '3', onClick: 'back' },
      ],
    },
  ],
};
