import { SheetAction, SheetEntry, Submission } from './submissions';

/** What loans and travel claims send for an action. Leave uses the same letters for other things. */
export const FormModeMapping = { SAVE: 'E', FORWARD: 'F', APPROVE: 'A', REJECT: 'R' } as const;

/** What their requests say of the acting user. */
export const CLAIM_USER = ['userId', 'roleId', 'userRole'] as const;

type ClaimAction = Extract<Submission, 'save' | 'forward' | 'cancel' | 'approve' | 'reject'>;

const ACTION_TYPES: Readonly<Record<ClaimAction, string>> = {
  save: FormModeMapping.SAVE,
  forward: FormModeMapping.FORWARD,
  cancel: FormModeMapping.REJECT,
  approve: FormModeMapping.APPROVE,
  reject: FormModeMapping.REJECT,
};

export function actionTypeOf(submission: Submission): string {
  return ACTION_TYPES[submission as ClaimAction];
}

/** Loans and tours. */
export const SAVE_AND_FORWARD_SHEET: readonly SheetEntry[] = [
  { action: 'save', name: 'SAVE_DRAFT_BTN', needsValidForm: true },
  { action: 'saveAndForward', name: 'SAVE_FORWARD_BTN', needsValidForm: true },
  { action: 'cancel', name: 'CANCEL_BTN', needsValidForm: true },
  { action: 'approve', name: 'APPROVE_BTN', needsValidForm: true },
  { action: 'reject', name: 'REJECT_BTN', needsValidForm: true },
];

/** Transfers and travel concessions. */
export const FORWARD_SHEET: readonly SheetEntry[] = [
  { action: 'save', name: 'SAVE_DRAFT_BTN', needsValidForm: true },
  { action: 'forward', name: 'FORWARD_BTN', needsValidForm: true },
  { action: 'cancel', name: 'CANCEL_BTN', needsValidForm: true },
  { action: 'approve', name: 'APPROVE_BTN', needsValidForm: true },
  { action: 'reject', name: 'REJECT_BTN', needsValidForm: true },
];

/** In whose hands an application is. */
export type ApplicationMode = 'new' | 'applicant' | 'authority';

export type OfferedByMode = Readonly<Record<ApplicationMode, readonly SheetAction[]>>;
