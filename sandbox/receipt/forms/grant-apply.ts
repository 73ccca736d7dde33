/*
 * Describes an application for a grant in steps and accepts it. The parent form holds the scheme
 * and an accordion whose panels name the three child forms by id; its Submit button sends the
 * save. While the bank step is filled in, the IFSC is looked up to supply the branch. On saving,
 * the amount is held against the ceiling of the scheme before the application is recorded under a
 * GRT number.
 */
import { success } from '../../endpoint';
import type { Definition } from './definition';
import { DISTRICTS } from './districts';
import type { ServedForm } from './served-form';

/** What each scheme pays at most, in rupees. */
const CEILINGS: Readonly<Record<string, number>> = { S1: 50000, S2: 200000, S3: 500000 };

/**
 * The keys S1 to S3 must match those of CEILINGS. The amounts in `ceiling` are plain text for the
 * reader, so a changed limit has to be changed in both places. Each `childFormId` must be the id
 * of one of the definitions below.
 */
const APPLY: Definition = {
  id: 'pvx.grant.apply',
  header: 'Apply for a Grant',
  type: 'parent',
  fields: [
    { id: 'about', type: 'p', label: 'Three steps. Your bank is asked before anything is paid.', seq: '10' },
    {
      id: 'schemeId',
      type: 'select',
      label: 'Scheme',
      seq: '20',
      mandatory: 'Y',
      options: [
        { key: 'S1', val: 'Handloom weavers', ceiling: 'up to ₹ 50,000' },
        { key: 'S2', val: 'Self-help groups', ceiling: 'up to ₹ 2,00,000' },
        { key: 'S3', val: 'গ্রামীণ গ্রন্থাগার', ceiling: 'up to ₹ 5,00,000' },
      ],
    },
    {
      id: 'finYear',
      type: 'select',
      label: 'Financial year',
      seq: '30',
      mandatory: 'Y',
      options: [{ key: '2025', val: '2025-2026' }],
    },
    {
      id: 'steps',
      type: 'accordion-variable-len',
      label: 'Steps',
      seq: '40',
      defaults: {
        expansionPanelSettings: [
          { childFormId: 'pvx.grant.applicant', title: { type: 'title', titleMsg: 'Applicant' } },
          {
            childFormId: 'pvx.grant.purpose',
            title: { type: 'title', titleMsg: 'Purpose' },
            description: 'What the money is for',
          },
          {
            childFormId: 'pvx.grant.bank',
            title: { type: 'title', titleMsg: 'Bank account' },
            tooltip: 'Where the money goes',
            collapseTabColor: '#00695c',
          },
        ],
      },
    },
    { id: 'btnSubmit', type: 'button', label: 'Submit', seq: '90', action: 'pvx.grant.save' },
    { id: 'btnReset', type: 'button', label: 'Reset', seq: '91' },
  ],
};

/**
 * Has no button of its own, like the other two steps: the parent form submits.
 */
const APPLICANT: Definition = {
  id: 'pvx.grant.applicant',
  header: 'Applicant',
  type: 'eform',
  fields: [
    { id: 'applicantName', type: 'text', label: 'Name', seq: '10', mandatory: 'Y', maxLen: '80' },
    { id: 'bornOn', type: 'date', label: 'Date of birth', seq: '20', mandatory: 'N' },
    { id: 'districtId', type: 'select', label: 'District', seq: '30', mandatory: 'Y', options: DISTRICTS },
    {
      id: 'applicantMob',
      type: 'tel',
      label: 'Mobile No',
      seq: '40',
      mandatory: 'Y',
      defaults: { minlength: '10', maxlength: '10', hint: 'Ten digits' },
    },
  ],
};

/**
 * The maximum of 500000 is the highest ceiling of the schemes, since the scheme is chosen in the
 * parent form. An amount of 60000 passes here and is refused on saving under S1. The rule on the
 * dates is written at `beginsOn` but names `endsOn`, which may be left empty.
 */
const PURPOSE: Definition = {
  id: 'pvx.grant.purpose',
  header: 'Purpose',
  type: 'eform',
  fields: [
    {
      id: 'purpose',
      type: 'textarea',
      label: 'Purpose',
      seq: '10',
      mandatory: 'Y',
      defaults: { minlength: '20', maxlength: '500', hint: 'At least 20 characters' },
    },
    {
      id: 'grantAmt',
      type: 'number',
      label: 'Amount (₹)',
      seq: '20',
      mandatory: 'Y',
      defaults: { min: '1000', max: '500000', hint: 'From 1000 to 500000' },
    },
    {
      id: 'beginsOn',
      type: 'date',
      label: 'Begins on',
      seq: '30',
      mandatory: 'Y',
      validations: { 'date-validation': [{ field_id: 'endsOn', condition: '>=', value: ':beginsOn@+1' }] },
    },
    { id: 'endsOn', type: 'date', label: 'Ends on', seq: '40', mandatory: 'N' },
  ],
};

/**
 * The branch is mandatory but read-only, so it has to come from the service that a change of
 * `ifsc` calls. The pattern wants four capitals, a zero and six capitals or digits, 11 characters
 * like the two lengths: DELT, 0, 000101. The validations are a JSON string here, where other
 * fields give an object.
 */
const BANK: Definition = {
  id: 'pvx.grant.bank',
  header: 'Bank account',
  type: 'eform',
  fields: [
    {
      id: 'ifsc',
      type: 'text',
      label: 'IFSC',
      seq: '10',
      mandatory: 'Y',
      onChange: 'pvx.ifsc.dtls',
      defaults: { minlength: '11', maxlength: '11', 'text-case': 'UPPERCASE', hint: 'Such as DELT0000101' },
      validations: '{"validation-regex":"^[A-Z]{4}0[A-Z0-9]{6}$"}',
    },
    { id: 'branch', type: 'text', label: 'Branch', seq: '20', mandatory: 'Y', readonly: 'Y' },
    {
      id: 'accountNo',
      type: 'tel',
      label: 'Account number',
      seq: '30',
      mandatory: 'Y',
      defaults: { minlength: '9', maxlength: '18', hint: '9 to 18 digits' },
    },
  ],
};

/** Others are answered without data. */
const BRANCHES: Readonly<Record<string, string>> = {
  DELT0000101: 'Delta Bank, Howrah',
  DELT0000102: 'Delta Bank, Siliguri',
};

/**
 * The key of the service must equal the `onChange` of the IFSC field, and the key of the save the
 * action of the Submit button.
 */
export const GRANT_APPLY: ServedForm = {
  definitions: [APPLY, APPLICANT, PURPOSE, BANK],
  services: {
    'pvx.ifsc.dtls': ({ ifsc }) => {
      const branch = BRANCHES[String(ifsc)];
      // A known code gives a list with one row. For an unknown one `branch` is undefined and so is
      // the data, yet the answer is still a success.
      return success(branch && [{ branch }]);
    },
  },
  saves: {
    'pvx.grant.save': {
      series: 'GRT',
      told: (number) => `Your application has been received. Its number is ${number}.`,
      // Runs before a number is given out, so a refused application leaves no gap in the series.
      // The ceiling itself is allowed: under S1, 50000 is accepted and 50001 refused.
      refusal: ({ schemeId, grantAmt }) => {
        const ceiling = CEILINGS[String(schemeId)];
        return Number(grantAmt) > ceiling ? `This scheme pays ₹ ${ceiling} at most.` : undefined;
      },
    },
  },
};
