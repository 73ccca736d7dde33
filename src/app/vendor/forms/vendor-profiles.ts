import { CHILD_STEP, FORM, FormProfile } from '../../form-engine/form/form-profile';

/** In what the forms of the vendor portal differ from those of the receipt portal. */
export const VENDOR_FORM: FormProfile = {
  ...FORM,
  start: ['criteria', 'default', 'session', 'sign-on', 'radio', 'only-option', 'handed', 'empty'],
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
};

/** How many stamps of which kind: each answer is one to the question before. */
export const VENDOR_STEP: FormProfile = {
  ...CHILD_STEP,
  emptiedBy: { categoryId: ['denominationId', 'quantity'], denominationId: ['quantity'] },
};
