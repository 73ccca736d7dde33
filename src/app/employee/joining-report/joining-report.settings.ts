import { ApplicationPdf } from '../application/application-pdf.service';

export const JOINING_REPORT_PDF: ApplicationPdf = {
  title: 'Joining report application',
  request: (leave_id) => ({
    reportName: 'LeaveJoiningReport',
    relativePath: 'Leave_Reports/LeaveJoiningReport.jrxml',
    reportParameters: { leave_id },
    subReportAvailable: true,
    subReportParamName: 'SUBREPORT_DIR',
    subReportFolderName: 'Leave_Reports',
    dbHelperNeeded: false,
    dbHelperName: null,
    dbHelperExecutionValues: null,
  }),
};
