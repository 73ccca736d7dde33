import { ApplicationPdf } from '../application/application-pdf.service';
import { FormModeMapping, StationLeaveTypesMapping } from '../leave/leave-codes';

/** Statuses in which a stored application is shown; any other opens an empty form. */
export const STATION_LEAVE_MODES: readonly string[] = [
  FormModeMapping.FORWARD,
  FormModeMapping.APPROVE,
  FormModeMapping.REJECT,
];

export const JOURNEY_TYPES = [
  { name: 'Official', value: StationLeaveTypesMapping.OFFICIAL },
  { name: 'Personal', value: StationLeaveTypesMapping.PERSONAL },
];

export const STATION_LEAVE_PDF: ApplicationPdf = {
  title: 'Station leave application',
  request: (REQUEST_ID) => ({
    reportName: 'Station Leave Application',
    relativePath: 'Leave_Reports/STATION_LEAVE_APPLICATION.jrxml',
    reportParameters: { REQUEST_ID },
    subReportAvailable: true,
    subReportParamName: 'SUBREPORT_DIR',
    subReportFolderName: 'Leave_Reports',
    dbHelperNeeded: false,
    dbHelperName: null,
    dbHelperExecutionValues: null,
  }),
};
