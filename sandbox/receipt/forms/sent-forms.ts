/*
 * Draws saved records as a table of number, kind of form and GRN, and serves a search that shows
 * all records of the state that way. The drawing is exported apart from the form, so it can be
 * used with another header and another choice of records.
 */
import { Refusal } from '../../endpoint';
import { block, found, OutputBlock } from './answers';
import type { SavedRecord } from './records';
import type { ServedForm } from './served-form';

/** By the letters before their numbers. */
const NAMES: Readonly<Record<string, string>> = {
  CMP: 'Complaint',
  DUP: 'Duplicate receipt',
  COR: 'Correction',
  REC: 'Receipt',
  RCL: 'Refund claim',
  BIL: 'Bill',
  GRT: 'Grant',
  DMD: 'Demand',
};

export function sentForms(header: string, records: readonly SavedRecord[]): OutputBlock {
  // The first three letters of the number choose the name: "CMP" gives "Complaint". Others, such
  // as "LOT" from the stamp register, fall back to "Form", and a record without a `grnNo` gets an
  // empty cell.
  return block(
    { disp: 'TABLE', header, columns: ['Number', 'Form', 'GRN'] },
    records.map(({ number, values }) => [number, NAMES[number.slice(0, 3)] ?? 'Form', String(values['grnNo'] ?? '')]),
  );
}

/** Runs when it opens. Finds nothing until a form has been saved. */
export const SENT_FORMS: ServedForm = {
  definitions: [
    {
      id: 'pvx.forms.sent',
      header: 'Sent Forms',
      type: 'search',
      onload: 'pvx.forms.sent.svc',
      fields: [{ id: 'source', type: 'hidden', label: 'Source', seq: '1', mandatory: 'N' }],
    },
  ],
  searches: {
    'pvx.forms.sent.svc': (_, { records }) => {
      if (!records.length) throw new Refusal('ERR[0]:Nothing has been sent yet.', 509);
      return found([sentForms('Sent Forms', records)]);
    },
  },
};
