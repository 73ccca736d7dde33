import { Raw, part, text } from './reply-fields';

/** Rows of an application's lists, under the server's names: they are sent back as they came. */
export interface LeaveRuleRow {
  leaveRuleId: string;
  employeeRuleId: string;
  leaveRuleDesc?: string;
}
export interface PurposeDocRow {
  purDocId: string;
  purDocSubFlag: string;
  purDocSatFlag: string;
  employeePurDocId: string;
  purDocDesc?: string;
  purDocMandatoryFlag?: string;
}
export interface DeclarationRow {
  declarationId: string;
  declarationSubFlag: string;
  declarationSatFlag: string;
  employeeDecId: string;
  declarationDesc?: string;
  decMandatoryFlag?: string;
}
export interface NoteRow {
  notes?: string;
  noteId?: string;
  noteCreater?: string;
  noteCreatorId?: string;
}

export interface LeaveSubmitResult {
  /** The application's number. */
  reqId: string;
  leaveAppId: string;
  formMode: string;
  empPurId: string;
  additionalDetId: string;
  lvRuleList: LeaveRuleRow[];
  purposeDocList: PurposeDocRow[];
  decList: DeclarationRow[];
  noteList: NoteRow[];
  /** JSON text of `{id, desc}` rows. */
  additionalDocList: string;
  additionalDoc: unknown;
}

export function toSubmitResult(raw: Raw): LeaveSubmitResult {
  return {
    reqId: text(part(raw['employee'])['requestId']),
    leaveAppId: text(raw['leaveApplicationId']),
    formMode: text(raw['currentStatus']),
    empPurId: text(raw['employeePurId']),
    additionalDetId: text(raw['additionalDetailRowId']),
    lvRuleList: (raw['leaveRuleList'] ?? []) as LeaveRuleRow[],
    purposeDocList: (raw['purposeDocList'] ?? []) as PurposeDocRow[],
    decList: (raw['declarationList'] ?? []) as DeclarationRow[],
    noteList: (raw['noteList'] ?? []) as NoteRow[],
    additionalDocList: text(raw['add_doc_file_dtl']) || '[]',
    additionalDoc: raw['additionalDoc'],
  };
}
