/*
 * Serves the form for registering a complaint and decides on saving whether it is accepted.
 * Department, office and section depend on one another in that order. The flag for a payment
 * brings up the GRN and three read-only fields about the payment, and a change of the GRN calls
 * the service for its details. On saving, the payer is compared with the payment once more, and
 * the records already saved are searched for the same GRN.
 */
import type { Definition } from './definition';
import { DEPARTMENT, OFFICES_OF_DEPARTMENT } from './offices';
import { GRN, paymentOf } from './payments';
import type { ServedForm } from './served-form';

/** Departments and GRNs with their answers: offices.ts, payments.ts. */
const REGISTER: Definition = {
  id: 'pvx.complaint.register',
  header: 'Register a Complaint',
  type: 'eform',
  fields: [
    { id: 'aboutHead', type: 'h4', label: 'What is it about?', seq: '10' },
    { ...DEPARTMENT, seq: '20', dependOn: 'officeId', defaults: { hint: 'Type a part of its name' } },
    {
      id: 'officeId',
      type: 'select',
      label: 'Office',
      seq: '30',
      mandatory: 'N',
      options: OFFICES_OF_DEPARTMENT,
      dependOn: 'sectionId',
      defaults: { noOptionErr: 'This department has no offices: its headquarters will answer you' },
    },
    {
      id: 'sectionId',
      type: 'select',
      label: 'Section',
      seq: '40',
      mandatory: 'N',
      options: { lov: { id: 'pvx.sections.lov', req: { officeId: ':officeId' } } },
      defaults: { noOptionErr: 'This office has no sections' },
    },
    // The table keeps its rows in no order; `seq` tells it.
    {
      id: 'btnSubmit',
      type: 'button',
      label: 'Submit',
      seq: '900',
      action: 'pvx.complaint.save',
    },
    { id: 'btnReset', type: 'button', label: 'Reset', seq: '910' },
    { id: 'btnBack', type: 'button', label: 'Back', seq: '920', onClick: 'back' },
    {
      id: 'paidFlag',
      type: 'toggle',
      label: 'Have you paid?',
      seq: '50',
      mandatory: 'N',
      defaults: {
        'group-data-toggle': { labelPosition: 'before', true: { formValue: 'Y' }, false: { formValue: 'N' } },
      },
      validations: JSON.stringify({
        'show-hide': ['grnNo', 'payerName', 'paidAmt', 'paidOn'].map((field_id) => ({
          field_id,
          condition: '=',
          value: 'true',
        })),
      }),
    },
    { ...GRN, seq: '60', onChange: 'pvx.grn.dtls' },
    { id: 'payerName', type: 'text', label: 'Paid by', seq: '70', mandatory: 'N', readonly: 'Y' },
    { id: 'paidAmt', type: 'number', label: 'Amount (₹)', seq: '80', mandatory: 'N', readonly: 'Y' },
    { id: 'paidOn', type: 'date', label: 'Paid on', seq: '90', mandatory: 'N', readonly: 'Y' },
    { id: 'whatHead', type: 'h4', label: 'What happened?', seq: '100' },
    {
      // These two have no defaults: with them, each would empty the other.
      id: 'happenedFrom',
      type: 'date',
      label: 'Happened from',
      seq: '110',
      mandatory: 'Y',
      validations: { 'date-validation': [{ field_id: 'happenedTo', condition: '>=', value: 'happenedFrom' }] },
    },
    {
      id: 'happenedTo',
      type: 'date',
      label: 'Happened until',
      seq: '120',
      mandatory: 'N',
      validations: { 'date-validation': [{ field_id: 'happenedFrom', condition: '<=', value: 'happenedTo' }] },
    },
    {
      id: 'subject',
      type: 'text',
      label: 'Subject',
      seq: '130',
      mandatory: 'Y',
      maxLen: '80',
      defaults: { minlength: '5' },
      validations: JSON.stringify({
        'validation-regex': "^[A-Za-z0-9\u0980-\u09ff .,()'/-]*$",
        'validation-regex-hint': "Letters, digits and . , ( ) ' / - only",
      }),
    },
    {
      id: 'details',
      type: 'textarea',
      label: 'Details',
      seq: '140',
      mandatory: 'Y',
      defaults: { minlength: '20', maxlength: '1000', hint: 'At least 20 characters' },
    },
    { id: 'whoHead', type: 'h4', label: 'How do we reach you?', seq: '200' },
    {
      id: 'mob',
      type: 'tel',
      label: 'Mobile No',
      seq: '210',
      mandatory: 'Y',
      defaults: { value: '#session.mobileNo#', minlength: '10', maxlength: '10' },
      validations: { 'validation-regex': '^[6-9][0-9]{9}$', 'validation-regex-hint': 'Ten digits, without +91' },
    },
    {
      id: 'email',
      type: 'email',
      label: 'E-mail',
      seq: '220',
      mandatory: 'N',
      defaults: { 'value?': '#session.email#' },
      validations: '',
    },
    { id: 'uId', type: 'session', label: 'User', seq: '230' },
    {
      id: 'proofDoc',
      type: 'file',
      label: 'Proof',
      seq: '300',
      mandatory: 'Y',
      action: 'upload@api/file/upld/mp/pvx.complaint.proof',
      defaults: {
        hint: 'One PDF, smaller than 1 MB',
        fileInputFieldSettings: {
          accept: 'application/pdf',
          uploadButtonTooltip: 'Upload the proof',
          multipartFromData: 'true',
          multi: 'false',
          maxSize: '1',
        },
      },
    },
    {
      id: 'photoDocs',
      type: 'file',
      label: 'Photos',
      seq: '310',
      mandatory: 'N',
      action: 'upload@api/file/upld/b64/json/pvx.complaint.photos',
      defaults: {
        hint: 'Pictures, each smaller than 2 MB',
        fileInputFieldSettings: {
          accept: 'image/*',
          uploadButtonTooltip: 'Upload the photos',
          multipartFromData: 'false',
          multi: 'true',
          maxSize: '2',
        },
      },
    },
    { id: 'captcha', type: 'captcha', label: 'Captcha', seq: '400', mandatory: 'Y' },
  ],
};

/**
 * Only the save is answered here; the lists and the GRN service that the definition names are not
 * among this form's own entries. The key of the save has to equal the action of the Submit button.
 */
export const COMPLAINT_REGISTER: ServedForm = {
  definitions: [REGISTER],
  saves: {
    'pvx.complaint.save': {
      series: 'CMP',
      told: (number) => `Your complaint has been registered. Its number is ${number}.`,
      // Gives the first reason against the complaint, or undefined to accept it. The checks build
      // on one another, so their order has to stay.
      refusal: ({ paidFlag, grnNo, payerName }, { state }) => {
        // An unset flag accepts the complaint before the GRN is looked at, as a complaint without
        // a payment has none.
        if (!paidFlag) return undefined;
        // Both checks below need a GRN. Without this line, a missing one would equal the missing
        // GRN of any earlier record that has none, such as a bill, and the complaint would be
        // refused as a second one.
        if (!grnNo) return 'The GRN is missing.';
        // An empty payer is made undefined so that it equals the result for a GRN without a known
        // payment. Such a complaint passes if no payer is given; a name that differs from the
        // payment's, or one given where no payment is known, is refused.
        if ((payerName || undefined) !== paymentOf(grnNo)?.payerName) return 'The payer does not belong to the GRN.';
        // So a second complaint about the same payment is refused.
        const earlier = state.portals.records.find(({ values }) => values['grnNo'] === grnNo);
        // With no earlier record this gives undefined, which accepts the complaint; otherwise the
        // text names the number of the first one found.
        return earlier && `There is a complaint about this GRN already: ${earlier.number}.`;
      },
    },
  },
};
