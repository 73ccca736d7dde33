/*
 * Serves a claim for a refund as two forms, one for a person and one for a firm, which share most
 * of their fields and switch to each other through the radio buttons. Saving runs two services in
 * order: the check hands on a code and the account it saw, and the save insists on getting both
 * back before it accepts the claim.
 */
import { sha512 } from '../../digest';
import { success } from '../../endpoint';
import { Fault } from '../portal-endpoint';
import type { Definition, Field } from './definition';
import type { ServedForm } from './served-form';

export const REFUND_CLAIM = 'pvx.refund.claim';
const FIRM = 'pvx.refund.claim.firm';
const CHECK = 'pvx.refund.claim.check';
const SAVE = 'pvx.refund.claim.save';

/** Known to the bank by its form alone. */
const CLOSED_ACCOUNT = '111111111';
const CODE = '4711';

/**
 * Builds either form; more goes between the claimant and the account, so its seq values have to
 * lie between 20 and 50. Here they are 30 and 40.
 */
const claim = (id: string, more: readonly Field[]): Definition => ({
  id,
  header: 'Claim a Refund',
  type: 'upsert',
  fields: [
    {
      id: 'claimedBy',
      type: 'radio',
      label: 'Claimed by',
      seq: '10',
      mandatory: 'Y',
      onClick: 'setRadioBtn',
      defaults: {
        'group-data-radio': [
          { key: 'P', label: 'A person', action: `ui@${REFUND_CLAIM}` },
          { key: 'F', label: 'A firm', action: `ui@${FIRM}` },
        ],
      },
    },
    { id: 'claimant', type: 'text', label: 'Claimant', seq: '20', mandatory: 'Y', maxLen: '80' },
    ...more,
    { id: 'accountNo', type: 'text', label: 'Bank account', seq: '50', mandatory: 'Y', defaults: { minlength: '9' } },
    {
      id: 'cheque',
      type: 'file',
      label: 'Copy of a cheque',
      seq: '60',
      mandatory: 'Y',
      action: 'upload@api/upload/cheque',
      defaults: {
        fileInputFieldSettings: {
          accept: 'application/pdf,image/*',
          uploadButtonTooltip: 'Upload the copy',
          multipartFromData: 'true',
          multi: 'true',
          maxSize: '2',
        },
      },
    },
    {
      id: 'btnSave',
      type: 'button',
      label: 'Save',
      seq: '90',
      // Of each payload the first member counts.
      action: JSON.stringify({
        service: [
          { serviceName: CHECK, servicePayload: [{ mode: 'check', unused: '' }] },
          { serviceName: SAVE, servicePayload: [] },
        ],
      }),
    },
    { id: 'btnBack', type: 'button', label: 'Back', seq: '91', onClick: 'back' },
  ],
});

/** A chain: the first service hands its code on to the second. */
export const REFUND_CLAIM_FORM: ServedForm = {
  definitions: [
    {
      ...claim(REFUND_CLAIM, [{ id: 'taxNo', type: 'text', label: 'Tax number', seq: '30', mandatory: 'N' }]),
      onload: 'pvx.refund.claimant',
    },
    claim(FIRM, [
      { id: 'firm', type: 'text', label: 'Name of the firm', seq: '30', mandatory: 'Y' },
      { id: 'partners', type: 'number', label: 'Partners', seq: '40', mandatory: 'N', defaults: { min: '1' } },
    ]),
  ],
  services: { 'pvx.refund.claimant': () => success([{ claimant: 'Anil Roy' }]) },
  saves: {
    [CHECK]: {
      told: () => 'The account is known.',
      extra: ['mode'],
      // What the second service will look for. The account goes along so that the save can tell
      // whether it is still the one that was checked.
      handsOn: ({ accountNo }) => ({ securityCode: CODE, checkedAccount: accountNo }),
    },
    [SAVE]: {
      series: 'RCL',
      told: (number) => `The claim ${number} has been filed.`,
      extra: ['mode', 'securityCode', 'checkedAccount'],
      handsOn: () => ({}),
      // Runs for the second service of the chain. The members beyond the form's own fields are the
      // ones listed in extra.
      refusal: ({ accountNo, checkedAccount, securityCode, mode }) => {
        // The check hands the code out in plain, but it has to come back as its SHA-512 digest, so
        // passing it on unchanged fails. The mode comes from the first service's payload and shows
        // that it was carried over. A failure here is a Fault, not a text for the user, because
        // filling in the form differently can't cause or cure it.
        if (securityCode !== sha512(CODE) || checkedAccount !== accountNo || mode !== 'check') {
          throw new Fault('the check did not come along');
        }
        // Reached only after the chain has proved complete. The check itself does not refuse a
        // closed account, so the user learns of it at this second step.
        return accountNo === CLOSED_ACCOUNT ? 'This account has been closed.' : undefined;
      },
    },
  },
};
