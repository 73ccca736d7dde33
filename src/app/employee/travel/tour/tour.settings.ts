/*
 * Holds the constants that belong to a tour application: its request type, the actions offered in
 * each mode, its PDF report and the way its documents are handled.
 */
import { applicationPdf } from '../../application/application-pdf.service';
import { OfferedByMode } from '../../application/claim-actions';
import { DocumentSettings } from '../../application/documents/document-settings';

export const TOUR_REQUEST_TYPE = 'TOURAPPLI';

/**
 * Cancelling is offered to the applicant of a stored application alone, deciding to the authority
 * alone.
 */
export const TOUR_ACTIONS: OfferedByMode = {
  new: ['save', 'saveAndForward'],
  applicant: ['save', 'saveAndForward', 'cancel'],
  authority: ['save', 'approve', 'reject'],
};

export const TOUR_PDF = applicationPdf({
  title: 'Tour application',
  reportName: 'TA_DA_application_rpt',
  relativePath: 'TourReports/TA_DA_application_rpt.jrxml',
  idName: 'int_ta_da_application_id',
});

/**
 * Documents go by 'TOUR', not by TOUR_REQUEST_TYPE, so a change to one leaves the other as it is.
 */
export const TOUR_DOCUMENTS: DocumentSettings = {
  reqType: 'TOUR',
  deletedAs: 'TOUR',
  moduleIdWith: 'list',
  uploadedFor: 'empNo',
  fileRef1: 'position',
  storedList: 'makes',
  emptyChoice: 'ignored',
  describedByFileName: true,
  warnsWithoutFile: true,
  outliveScreen: true,
  keepsLastRow: true,
  saysWhenEmpty: true,
};
