/*
 * Describes tours, transfers and travel concessions as data of one shape, so code that takes a
 * ClaimKind needs no branches for them. Each entry ties the server's names to the actions, the
 * report and the document settings. Actions depend on whether the claim is new, reopened by its
 * applicant or before an authority.
 */
import { ApplicationPdf, applicationPdf } from '../application/application-pdf.service';
import { FORWARD_SHEET, OfferedByMode, SAVE_AND_FORWARD_SHEET } from '../application/claim-actions';
import { POSITIONED_DOCUMENTS, REFERENCED_DOCUMENTS } from '../application/documents/claim-documents';
import { DocumentSettings } from '../application/documents/document-settings';
import { SheetEntry } from '../application/submissions';

/** What a kind of travel claim is called on the server, and what can be done with it. */
export interface ClaimKind {
  requestType: string;
  /** The field of the server's own key. */
  keyField: string;
  /**
   * Belongs together with offered, whose action names have to suit this sheet: a tour pairs
   * saveAndForward with its own sheet, the others pair forward with theirs.
   */
  sheet: readonly SheetEntry[];
  offered: OfferedByMode;
  /** The panel that a save leads to. */
  panelAfterSave: number;
  pdf: ApplicationPdf;
  documents: DocumentSettings;
}

/**
 * Shared by all three kinds, so a change here reaches each of them. The const assertion keeps the
 * names as literal types instead of plain strings.
 */
const DECISIONS = ['save', 'approve', 'reject'] as const;

/**
 * A save leads to panel 0, where the other kinds go to panel 1. In documents the shared settings
 * are spread first, so the values after them win.
 */
export const TOUR: ClaimKind = {
  requestType: 'TOURAPPLI',
  keyField: 'intTourApplicationId',
  sheet: SAVE_AND_FORWARD_SHEET,
  panelAfterSave: 0,
  offered: {
    new: ['save', 'saveAndForward'],
    applicant: ['save', 'saveAndForward', 'cancel'],
    authority: DECISIONS,
  },
  pdf: applicationPdf({
    title: 'Tour application',
    reportName: 'TA_DA_application_rpt',
    relativePath: 'TourReports/TA_DA_application_rpt.jrxml',
    idName: 'int_ta_da_application_id',
  }),
  documents: {
    ...POSITIONED_DOCUMENTS,
    reqType: 'TOUR',
    deletedAs: 'TOUR',
    uploadedFor: 'empNo',
    keepsLastRow: true,
    saysWhenEmpty: true,
  },
};

/**
 * Unlike a concession, a new transfer can be forwarded without a save before it. Cancelling is
 * offered only to the applicant of an existing one.
 */
export const TRANSFER: ClaimKind = {
  requestType: 'TRANSAPPLI',
  keyField: 'intTransferApplicationId',
  sheet: FORWARD_SHEET,
  panelAfterSave: 1,
  offered: { new: ['save', 'forward'], applicant: ['save', 'forward', 'cancel'], authority: DECISIONS },
  pdf: applicationPdf({
    title: 'Tour application',
    reportName: 'ta_transfer_appli',
    relativePath: 'TA_DA_Transfer/ta_transfer_appli.jrxml',
    idName: 'int_ta_da_application_id',
  }),
  documents: { ...REFERENCED_DOCUMENTS, reqType: 'TRANSAPPLI', deletedAs: 'TRANSFER_TA' },
};

/**
 * The only kind whose report names a folder for subreports; it is the same folder that its
 * relativePath starts with.
 */
export const CONCESSION: ClaimKind = {
  requestType: 'LTCAPPLI',
  keyField: 'intltcHtcApplicationId',
  sheet: FORWARD_SHEET,
  panelAfterSave: 1,
  // A new one has to be saved first: its journeys get their passengers then.
  offered: { new: ['save'], applicant: ['save', 'forward', 'cancel'], authority: DECISIONS },
  pdf: applicationPdf({
    title: 'Tour application',
    reportName: 'ltc_htc_tc_application_rpt',
    relativePath: 'LTC_HTC_TC/ltc_htc_tc_application_rpt.jrxml',
    idName: 'int_ta_da_application_id',
    subReportFolderName: 'LTC_HTC_TC',
  }),
  documents: { ...REFERENCED_DOCUMENTS, reqType: 'LTCAPPLI', deletedAs: 'TRANSFER_TA', saysWhenEmpty: true },
};
