/*
 * Holds the loan screen's fixed settings: the actions offered in each mode, the report behind the
 * download and the way documents are filed.
 */
import { applicationPdf } from '../application/application-pdf.service';
import { OfferedByMode } from '../application/claim-actions';
import { POSITIONED_DOCUMENTS } from '../application/documents/claim-documents';
import { DocumentSettings } from '../application/documents/document-settings';

/** An authority approves only once it is known whether a sanction is stored already. */
export const LOAN_ACTIONS: OfferedByMode = {
  new: ['save', 'saveAndForward'],
  applicant: ['save', 'saveAndForward', 'cancel'],
  authority: ['save', 'reject'],
};

export const LOAN_PDF = applicationPdf({
  title: 'Loan application',
  reportName: 'GPF_Loan_app.jrxml',
  relativePath: 'Festival_advance_Reports/GPF_Loan_app.jrxml',
  idName: 'int_loan_adv_application_id',
  subReportFolderName: 'Festival_advance_Reports',
  dbHelper: { name: 'PKG_HARNEL_EMP_LOAN.proc_emp_loan_schedule_calc', values: ['A'] },
});

/**
 * The shared settings are spread first, so the two entries after them win over entries of the same
 * name.
 */
export const LOAN_DOCUMENTS: DocumentSettings = {
  ...POSITIONED_DOCUMENTS,
  reqType: 'LOAN',
  deletedAs: 'LOAN',
};
