import { applicationPdf } from '../../application/application-pdf.service';
import { OfferedByMode } from '../../application/claim-actions';
import { DocumentSettings } from '../../application/documents/document-settings';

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

export const CONCESSION_DOCUMENTS: DocumentSettings = {
  reqType: 'LTCAPPLI',
  deletedAs: 'TRANSFER_TA',
  moduleIdWith: 'upload',
  uploadedFor: 'empId',
  fileRef1: 'reference',
  storedList: 'makes',
  emptyChoice: 'empties',
  keepsDescriptionRequired: true,
  asksPermission: true,
  reportsEmptyDownload: true,
  keepsLastRow: true,
  saysWhenEmpty: true,
};
