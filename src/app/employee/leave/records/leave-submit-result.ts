/*
 * Turns a raw server answer about a leave application into the fields that the client keeps. The
 * request number comes from the nested employee object, the other values from the top level, and
 * the lists keep the server's field names. The row interfaces inform the compiler alone: toRows
 * casts, so a row that lacks a field still passes as typed.
 */
import { Raw, filled, neededText, record, rows } from '../../../core/request/answer';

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
  /**
   * Passed on without conversion, so its shape must be checked before use.
   */
  additionalDoc: unknown;
}

/** They are sent back under the server's names. */
const toRows = <Row>(list: unknown) => rows(list) as unknown as Row[];

/**
 * When there is nothing in add_doc_file_dtl, additionalDocList becomes '[]', so that it still
 * parses as a list.
 */
export function toSubmitResult(raw: Raw): LeaveSubmitResult {
  return {
    reqId: neededText(record(raw['employee'])['requestId']),
    leaveAppId: filled(raw['leaveApplicationId']),
    formMode: filled(raw['currentStatus']),
    empPurId: filled(raw['employeePurId']),
    additionalDetId: filled(raw['additionalDetailRowId']),
    lvRuleList: toRows<LeaveRuleRow>(raw['leaveRuleList']),
    purposeDocList: toRows<PurposeDocRow>(raw['purposeDocList']),
    decList: toRows<DeclarationRow>(raw['declarationList']),
    noteList: toRows<NoteRow>(raw['noteList']),
    additionalDocList: filled(raw['add_doc_file_dtl']) || '[]',
    additionalDoc: raw['additionalDoc'],
  };
}
