/** What the action sheet of an application can offer. */
export type SheetAction =
  | 'save'
  | 'saveAndForward'
  | 'forward'
  | 'cancel'
  | 'permission'
  | 'forwardForPermission'
  | 'forwardForApproval'
  | 'approve'
  | 'reject';

/** They end an application against somebody's wish: they stand last, and look like it. */
export const DANGEROUS: readonly SheetAction[] = ['cancel', 'reject'];

export type Submission = Exclude<SheetAction, 'saveAndForward'>;
export type Forwarding = 'forward' | 'forwardForPermission' | 'forwardForApproval';

interface SubmissionTexts {
  loader: string;
  /** Keys of the group `INFO_ALERT`. */
  status: string;
  message: string;
  /** Asks before it sends. */
  confirm?: true;
  /** The screen is left afterwards. */
  leaves: boolean;
}

/** Holds for every application, whatever codes its family sends. */
// prettier-ignore
export const SUBMISSIONS: Readonly<Record<Submission, SubmissionTexts>> = {
  save:                 { loader: 'APPLY_LOADER', status: 'INFO_SAVE_STATUSTXT', message: 'INFO_MSG_SAVED', leaves: false },
  forward:              { loader: 'FORWARD_LOADER', status: 'INFO_FORWARD_STATUSTXT', message: 'INFO_MSG_FORWARDED', leaves: true },
  cancel:               { loader: 'CANCEL_LOADER', status: 'INFO_CANCEL_STATUSTXT', message: 'INFO_MSG_CANCELLED', confirm: true, leaves: true },
  forwardForPermission: { loader: 'FORWARD_PERMISSION_LOADER', status: 'INFO_FORWARD_STATUSTXT', message: 'INFO_MSG_FORWARDED_PERMISSION', leaves: true },
  forwardForApproval:   { loader: 'FORWARD_APPROVAL_LOADER', status: 'INFO_FORWARD_STATUSTXT', message: 'INFO_MSG_FORWARDED_APPROVAL', leaves: true },
  permission:           { loader: 'PERMISSION_LOADER', status: 'INFO_PERMISSION_STATUSTXT', message: 'INFO_MSG_PERMISSION', confirm: true, leaves: true },
  approve:              { loader: 'APPROVE_LOADER', status: 'INFO_APPROVE_STATUSTXT', message: 'INFO_MSG_APPROVE', confirm: true, leaves: true },
  reject:               { loader: 'REJECT_LOADER', status: 'INFO_REJECT_STATUSTXT', message: 'INFO_MSG_REJECT', confirm: true, leaves: true },
};

/** An entry of the action sheet below its close row; a family's table lists them in the order shown. */
export interface SheetEntry {
  action: SheetAction;
  name: string;
  /** Inactive while the form is invalid. */
  needsValidForm?: true;
}
