/*
 * Defines a form that asks for a copy of a receipt, in two variants built by one function, and the
 * save both of them call. The save refuses a mobile number other than the proven one and a GRN
 * without a payment; otherwise it answers with a masked number.
 */
import type { Definition, Field } from './definition';
import { GRN, paymentOf } from './payments';
import type { ServedForm } from './served-form';

/**
 * Both ids are used twice, as a form's id and as the target of the radio's action, so the
 * constants keep the two in step.
 */
const BY_CODE = 'pvx.duplicate.receipt';
const BY_TEMPORARY_PASSWORD = 'pvx.duplicate.receipt.tpwd';

/** The two variants lead to each other and differ in how the mobile number is proved. */
function variant(id: string, proof: Pick<Field, 'type' | 'label'>): Definition {
  // The proof's type and label are the only parts that vary, apart from the id.
  return {
    id,
    header: 'Duplicate Receipt',
    type: 'eform',
    fields: [
      {
        id: 'provedBy',
        type: 'radio',
        label: 'Prove your number by',
        seq: '10',
        mandatory: 'Y',
        onClick: 'setRadioBtn',
        defaults: {
          'group-data-radio': [
            { key: 'O', label: 'One-time password', action: `ui@${BY_CODE}` },
            { key: 'T', label: 'Temporary password', action: `ui@${BY_TEMPORARY_PASSWORD}` },
          ],
        },
      },
      { ...GRN, seq: '20' },
      {
        id: 'reason',
        type: 'select',
        label: 'Reason',
        seq: '30',
        mandatory: 'N',
        options: [
          { key: 'L', val: 'Lost' },
          { key: 'N', val: 'Never received' },
          { key: 'U', val: 'Unreadable' },
        ],
      },
      { id: 'proof', ...proof, seq: '40', mandatory: 'Y' },
      { id: 'btnSubmit', type: 'button', label: 'Submit', seq: '90', action: 'service@pvx.duplicate.receipt.send' },
      { id: 'btnReset', type: 'button', label: 'Reset', seq: '91' },
    ],
  };
}

export const DUPLICATE_RECEIPT: ServedForm = {
  definitions: [
    variant(BY_CODE, { type: 'otp', label: 'OTP' }),
    variant(BY_TEMPORARY_PASSWORD, { type: 'temp_pswd', label: 'Temporary password' }),
  ],
  saves: {
    'pvx.duplicate.receipt.send': {
      series: 'DUP',
      // Shows just the last four digits: a number ending in 3210 appears as ******3210.
      told: (number, { mob }) => `The receipt is on its way to ******${String(mob).slice(-4)} (${number}).`,
      // A code that was right has served then, too.
      refusal: ({ mob, grnNo }, { provenNumber }) => {
        // Comes first, so that whether a GRN has a receipt is told only for the proven number. The
        // form has no field mob; members in the form checks admits it beside either kind of proof.
        if (mob !== provenNumber) return 'The code was sent to another number.';
        return paymentOf(grnNo) ? undefined : 'There is no receipt for this GRN.';
      },
    },
  },
};
