import { CHILD_STEP, FORM, FormProfile, RECORD } from '../../form-engine/form/form-profile';

const FILES = {
  previewsFiles: true,
  oneFileToName: true,
  uploadFillsGaps: true,
  uploadAnswersIn: 'data',
  trustsUploads: true,
  wantsHiddenFiles: true,
} satisfies Partial<FormProfile>;

/** In what the forms of the vendor portal differ from those of the receipt portal. */
export const VENDOR_FORM: FormProfile = {
  ...FORM,
  start: ['criteria', 'default', 'session', 'sign-on', 'radio', 'only-option', 'handed'],
  aboutUser: true,
  filledOnLoad: ['parent', 'eform', 'upsert'],
  readonlyHoldsSearched: true,
  buttonsFollowLate: true,
  locks: 'readonly',
  unlockingEmpties: true,
  locksWithRules: false,
  locksFromStart: true,
  lockKnowsOptions: false,
  submitHoldsSteps: true,
  criteriaAsHeld: true,
  yieldsToCards: true,
  ...FILES,
  filtersFiles: false,
  closesFiles: 'with-submit',
};

/** Vendors open a new record from their menu, which knows no more than its form. */
export const VENDOR_RECORD: FormProfile = {
  ...RECORD,
  opensByAddress: true,
  aboutUser: true,
  ...FILES,
  closesFiles: 'with-record',
};

/** How many stamps of which kind: each answer is one to the question before. */
export const VENDOR_STEP: FormProfile = {
  ...CHILD_STEP,
  emptiedBy: { categoryId: ['denominationId', 'quantity'], denominationId: ['quantity'] },
};
