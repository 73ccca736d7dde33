/*
 * Holds the fixed settings of the leave family as plain data: the buttons an action sheet may
 * show, the status that goes with each submission, and how documents and PDF reports are described
 * to the shared application code. leavePdf turns the few values in which reports differ into full
 * report settings, and LEAVE_PDF is built with it.
 */
import { ApplicationPdf, applicationPdf } from '../application/application-pdf.service';
import { DocumentSettings } from '../application/documents/document-settings';
import { SheetEntry, Submission } from '../application/submissions';
import { CANCELLED, FormModeMapping } from './leave-codes';

/**
 * Approve is the one entry without needsValidForm. Reject carries it here but not in
 * DECISION_SHEET, so the two sheets can't share their entries.
 */
export const LEAVE_SHEET: readonly SheetEntry[] = [
  { action: 'save', name: 'SAVE_DRAFT_BTN', needsValidForm: true },
  { action: 'saveAndForward', name: 'SAVE_FORWARD_BTN', needsValidForm: true },
  { action: 'forward', name: 'FORWARD_BTN', needsValidForm: true },
  { action: 'cancel', name: 'CANCEL_BTN', needsValidForm: true },
  { action: 'permission', name: 'PERMISSION_BTN', needsValidForm: true },
  { action: 'forwardForPermission', name: 'FORWARD_PERMISSION_BTN', needsValidForm: true },
  { action: 'forwardForApproval', name: 'FORWARD_APPROVAL_BTN', needsValidForm: true },
  { action: 'approve', name: 'APPROVE_BTN' },
  { action: 'reject', name: 'REJECT_BTN', needsValidForm: true },
];

/** Of applications that are forwarded without a draft, and then decided on. */
export const DECISION_SHEET: readonly SheetEntry[] = [
  { action: 'approve', name: 'APPROVE_BTN' },
  { action: 'reject', name: 'REJECT_BTN' },
];

/**
 * The three ways of forwarding share one status. The Record type makes the compiler demand a
 * status for each Submission; saveAndForward isn't one and has no entry.
 */
export const LEAVE_STATUS: Readonly<Record<Submission, string>> = {
  save: FormModeMapping.SAVE,
  forward: FormModeMapping.FORWARD,
  cancel: CANCELLED,
  forwardForPermission: FormModeMapping.FORWARD,
  forwardForApproval: FormModeMapping.FORWARD,
  permission: FormModeMapping.PERMISSION,
  approve: FormModeMapping.APPROVE,
  reject: FormModeMapping.REJECT,
};

/** The reports of the family differ in little more than their names. */
export function leavePdf(
  title: string,
  report: { reportName: string; file: string; idName: string; subReportFolderName?: string },
): ApplicationPdf {
  // The default steps in only when subReportFolderName is left out; whatever a caller passes is
  // kept. The file is split off because only the path uses it.
  const { file, subReportFolderName = 'Leave_Reports', ...names } = report;
  // The file comes without its extension: "LeaveApplicationReport" gives
  // "Leave_Reports/LeaveApplicationReport.jrxml".
  const relativePath = `Leave_Reports/${file}.jrxml`;
  return applicationPdf({ title, missing: 'REPORT_DOWNLOAD_ERROR_MSG', ...names, relativePath, subReportFolderName });
}

export const LEAVE_PDF = leavePdf('Leave application', {
  reportName: 'LeaveApplicationReport',
  file: 'LeaveApplicationReport',
  idName: 'leave_id',
  subReportFolderName: '',
});

export const LEAVE_DOCUMENTS: DocumentSettings = {
  reqType: 'LEAVE',
  deletedAs: 'LEAVE',
  moduleIdWith: 'upload',
  uploadedFor: 'empId',
  fileRef1: 'reference',
  storedList: 'matches',
  emptyChoice: 'empties',
};
