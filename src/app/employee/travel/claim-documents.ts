import { DocumentSettings } from '../application/documents/document-settings';

/** Of transfers and travel concessions. */
export const CLAIM_DOCUMENTS: Omit<DocumentSettings, 'reqType'> = {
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
};
