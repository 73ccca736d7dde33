/*
 * Serves a form that saves a bank account for refunds, confirmed by a one-time code. The save is
 * refused unless the number sent along is the one that was proven, and one particular account is
 * refused as closed.
 */
import type { ServedForm } from './served-form';

export const REFUND_ACCOUNT = 'pvx.refund.account';

/**
 * Nine digits, just long enough for the field's minimum length, so the refusal can be reached from
 * the form.
 */
const CLOSED_ACCOUNT = '111111111';

/** A record that is saved with a code alone. */
export const REFUND_ACCOUNT_FORM: ServedForm = {
  definitions: [
    {
      id: REFUND_ACCOUNT,
      header: 'Account for Refunds',
      type: 'upsert',
      fields: [
        {
          id: 'accountNo',
          type: 'text',
          label: 'Bank account',
          seq: '10',
          mandatory: 'Y',
          defaults: { minlength: '9' },
        },
        { id: 'code', type: 'otp', label: 'OTP', seq: '20', mandatory: 'Y' },
        { id: 'btnSave', type: 'button', label: 'Save', seq: '90', action: 'pvx.refund.account.save' },
        { id: 'btnReset', type: 'button', label: 'Reset', seq: '91' },
        { id: 'btnBack', type: 'button', label: 'Back', seq: '92', onClick: 'back' },
      ],
    },
  ],
  saves: {
    'pvx.refund.account.save': {
      series: 'RAC',
      told: () => 'Refunds will go to this account.',
      handsOn: () => ({}),
      refusal: ({ accountNo, mob }, { provenNumber }) => {
        // The number is compared before the account, so a mismatch hides whether the account is
        // closed. The form has no field called mob; it has to come with the code.
        if (mob !== provenNumber) return 'The code was sent to another number.';
        return accountNo === CLOSED_ACCOUNT ? 'This account has been closed.' : undefined;
      },
    },
  },
};
