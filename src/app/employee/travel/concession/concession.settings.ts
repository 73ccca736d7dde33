/*
 * Gathers the fixed settings of a travel concession: its request type, the actions offered in each
 * mode, the report for its PDF and how its documents are handled.
 */
import { applicationPdf } from '../../application/application-pdf.service';
import { OfferedByMode } from '../../application/claim-actions';
import { DocumentSettings } from '../../application/documents/document-settings';
import { CLAIM_DOCUMENTS } from '../claim-documents';

export const CONCESSION_REQUEST_TYPE = 'LTCAPPLI';

/** A new application has to be saved first: its journeys get their passengers then. */
export const CONCESSION_ACTIONS: OfferedByMode = {
  new: ['save'],
  applicant: ['save', 'forward', 'cancel'],
  authority: ['save', 'approve', 'reject'],
};

export const CONCESSION_PDF = applicationPdf({
  title: 'Tour application',
  reportName: 'ltc_htc_tc_application_rpt',
  relativePath: 'LTC_HTC_TC/ltc_htc_tc_application_rpt.jrxml',
  idName: 'int_ta_da_application_id',
  subReportFolderName: 'LTC_HTC_TC',
});

/**
 * The shared claim settings are spread first, so that the fields named after them take precedence.
 */
export const CONCESSION_DOCUMENTS: DocumentSettings = {
  ...CLAIM_DOCUMENTS,
  reqType: CONCESSION_REQUEST_TYPE,
  saysWhenEmpty: true,
};
