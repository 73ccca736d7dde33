/*
 * Holds the constants that belong to a transfer application: its request type, the actions offered
 * in each mode, its PDF report and its document settings.
 */
import { applicationPdf } from '../../application/application-pdf.service';
import { OfferedByMode } from '../../application/claim-actions';
import { DocumentSettings } from '../../application/documents/document-settings';
import { CLAIM_DOCUMENTS } from '../claim-documents';

export const TRANSFER_REQUEST_TYPE = 'TRANSAPPLI';

/**
 * Forwarding a new application takes two requests, a save and then the forward.
 */
export const TRANSFER_ACTIONS: OfferedByMode = {
  new: ['save', 'forward'],
  applicant: ['save', 'forward', 'cancel'],
  authority: ['save', 'approve', 'reject'],
};

export const TRANSFER_PDF = applicationPdf({
  title: 'Tour application',
  reportName: 'ta_transfer_appli',
  relativePath: 'TA_DA_Transfer/ta_transfer_appli.jrxml',
  idName: 'int_ta_da_application_id',
});

/**
 * reqType stands after the spread so that it wins over one among the shared settings.
 */
export const TRANSFER_DOCUMENTS: DocumentSettings = {
  ...CLAIM_DOCUMENTS,
  reqType: TRANSFER_REQUEST_TYPE,
};
