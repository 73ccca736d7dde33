import { leavePdf } from '../leave/leave.settings';

export const JOINING_REPORT_PDF = leavePdf('Joining report application', {
  reportName: 'LeaveJoiningReport',
  file: 'LeaveJoiningReport',
  idName: 'leave_id',
});
