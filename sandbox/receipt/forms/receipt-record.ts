/*
 * Opens one receipt for editing and checks it when it is saved. The edit action of the receipt
 * search names the form and the row service, and recordOf puts together the values that fill the
 * fields. Both opening and saving look the receipt up in currentReceipts, so a cancelled one can
 * be neither opened nor saved. What the form saved earlier is read back from state.records under
 * the form's id.
 */
import { Refusal, success } from '../../endpoint';
import type { PortalState } from '../state';
import type { Definition } from './definition';
import { DEPARTMENT, OFFICES_OF_DEPARTMENT } from './offices';
import { currentReceipts, RECEIPT_RECORD, turned } from './receipts';
import type { Values } from './records';
import type { ServedForm } from './served-form';

/**
 * Exported because the edit action of the receipt search names this service as its follow-up; both
 * sides have to use the same name.
 */
export const RECORD_SERVICE = 'pvx.receipt.dtls';

const FORM: Definition = {
  id: RECEIPT_RECORD,
  header: 'Receipt',
  type: 'upsert',
  fields: [
    { id: 'grnNo', type: 'text', label: 'GRN', seq: '10', mandatory: 'Y', readonly: 'E' },
    { id: 'payerName', type: 'text', label: 'Paid by', seq: '20', mandatory: 'Y', maxLen: '80' },
    { ...DEPARTMENT, seq: '30', dependOn: 'officeId' },
    { id: 'officeId', type: 'select', label: 'Office', seq: '40', mandatory: 'Y', options: OFFICES_OF_DEPARTMENT },
    {
      id: 'coversFrom',
      type: 'date',
      label: 'Covers from',
      seq: '50',
      mandatory: 'Y',
      validations: { 'date-validation': [{ field_id: 'coversTo', condition: '>=', value: 'coversFrom' }] },
    },
    {
      id: 'coversTo',
      type: 'date',
      label: 'Covers until',
      seq: '60',
      mandatory: 'N',
      validations: { 'date-validation': [{ field_id: 'coversFrom', condition: '<=', value: 'coversTo' }] },
    },
    {
      id: 'payModes',
      type: 'multi_select',
      label: 'Ways of payment',
      seq: '70',
      mandatory: 'N',
      options: [
        { key: '1', val: 'Cash' },
        { key: '2', val: 'Cheque' },
        { key: '3', val: 'Online' },
      ],
      defaults: { 'multiSelect-Output-Type': 'comma-seperated' },
    },
    {
      id: 'isCorrected',
      type: 'toggle',
      label: 'Corrected',
      seq: '80',
      defaults: { 'group-data-toggle': { true: { formValue: 'Y' }, false: { formValue: 'N' } } },
      validations: { 'show-hide': [{ field_id: 'reason', condition: '=', value: 'true' }] },
    },
    { id: 'reason', type: 'textarea', label: 'Reason', seq: '90', mandatory: 'Y' },
    { id: 'uId', type: 'session', label: 'Officer', seq: '100' },
    { id: 'btnSave', type: 'button', label: 'Save', seq: '110', action: 'pvx.receipt.record.save' },
    { id: 'btnReset', type: 'button', label: 'Reset', seq: '111' },
    { id: 'btnBack', type: 'button', label: 'Back', seq: '112', onClick: 'back' },
    { id: 'btnRefresh', type: 'refreshBtn', label: 'Refresh', seq: '113' },
  ],
};

/** A receipt as it can be edited from the receipt search. */
export const RECEIPT_RECORD_FORM: ServedForm = {
  definitions: [FORM],
  rowServices: { [RECORD_SERVICE]: ({ grnNo }, state) => success([recordOf(grnNo, state)]) },
  saves: {
    'pvx.receipt.record.save': {
      series: 'REC',
      told: (_, { grnNo }) => `The receipt ${grnNo} has been saved.`,
      handsOn: () => ({}),
      // The reason is checked first, so a corrected receipt without one gets that text even if its
      // GRN is unknown. An empty reason counts as missing.
      refusal: ({ grnNo, reason, isCorrected }, { state }) => {
        if (isCorrected && !reason) return 'Please give a reason.';
        // Looked up again on saving, since the receipt may have been cancelled while the form was
        // open.
        return currentReceipts(state.portals).some((receipt) => receipt.grnNo === grnNo)
          ? undefined
          : 'No such receipt.';
      },
    },
  },
};

/** As it was saved last; the state of a switch is a letter here. */
function recordOf(grnNo: unknown, state: PortalState): Values {
  const receipt = currentReceipts(state).find((current) => current.grnNo === grnNo);
  if (!receipt) throw new Refusal('This receipt has been cancelled in the meantime.');
  const { payerName, deptId, officeId, paidOn } = receipt;
  // The last match is the latest save. Without one, saved is undefined, and spreading it below
  // adds nothing.
  const saved = state.records.filter(({ form, values }) => form === RECEIPT_RECORD && values['grnNo'] === grnNo).at(-1);
  // The order of the members matters. The defaults come first and a saved record replaces them;
  // payer, department and office then come from the current receipt, because a later correction
  // through the other form may have changed them. If this form saved one payer and a correction
  // then named another, the corrected name is shown.
  return {
    grnNo,
    coversFrom: turned(paidOn),
    payModes: '2`3',
    ...saved?.values,
    payerName,
    deptId,
    officeId,
    isCorrected: saved?.values['isCorrected'] ? 'Y' : 'N',
  };
}
