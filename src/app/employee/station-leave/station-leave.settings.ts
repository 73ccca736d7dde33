import { FormModeMapping, StationLeaveTypesMapping } from '../leave/leave-codes';
import { leavePdf } from '../leave/leave.settings';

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

export const STATION_LEAVE_PDF = leavePdf('Station leave application', {
  reportName: 'Station Leave Application',
  file: 'STATION_LEAVE_APPLICATION',
  idName: 'REQUEST_ID',
});
