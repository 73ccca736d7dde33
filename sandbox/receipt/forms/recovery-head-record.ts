/*
 * Lets a recovery head be edited: the row service fills the form with the head as it stands, and
 * the save answers with a text. The heads, the option lists and the names of the form and its
 * service come from the module of the list, so both screens work on the same data.
 */
import { Refusal, success } from '../../endpoint';
import { currentHeads, NATURES, OWNERS, RECORD, RECORD_SERVICE } from '../recovery-heads/heads';
import type { ServedForm } from './served-form';

/** A recovery head as it can be edited from the list of them. */
export const RECOVERY_HEAD_RECORD: ServedForm = {
  definitions: [
    {
      id: RECORD,
      header: 'Configure a Recovery Head',
      type: 'upsert',
      fields: [
        { id: 'hoa_id', type: 'hidden', label: '', seq: '10' },
        { id: 'hoa', type: 'text', label: 'Recovery HOA', seq: '20', mandatory: 'Y', readonly: 'E' },
        {
          id: 'deptId',
          type: 'select',
          label: 'Department',
          seq: '30',
          mandatory: 'Y',
          readonly: 'E',
          options: OWNERS,
        },
        { id: 'nature', type: 'select', label: 'Nature', seq: '40', mandatory: 'Y', readonly: 'E', options: NATURES },
        { id: 'description', type: 'text', label: 'HOA Description', seq: '50', mandatory: 'Y', maxLen: '80' },
        { id: 'year', type: 'text', label: 'Applicable Year', seq: '60', mandatory: 'Y', maxLen: '4' },
        { id: 'btnSave', type: 'button', label: 'Save', seq: '90', action: 'pvx.recHead.config.save' },
        { id: 'btnBack', type: 'button', label: 'Back', seq: '91', onClick: 'back' },
      ],
    },
  ],
  rowServices: {
    [RECORD_SERVICE]: ({ hoa_id }, state) => {
      // The id has to match exactly, type included. The head is read afresh from the state on each
      // call, not taken from the row that was clicked.
      const head = currentHeads(state).find(({ id }) => id === hoa_id);
      if (!head) throw new Refusal('There is no such head.');
      // Picked one by one so that only members with a field in the form are sent; id travels as
      // hoa_id, the name of the hidden field.
      const { id, hoa, deptId, nature, description, year } = head;
      return success([{ hoa_id: id, hoa, deptId, nature, description, year }]);
    },
  },
  saves: {
    'pvx.recHead.config.save': {
      series: 'RHD',
      // Names the head by its HOA from the sent values; the record's own number is ignored.
      told: (_, { hoa }) => `${hoa} has been changed.`,
      handsOn: () => ({}),
    },
  },
};
