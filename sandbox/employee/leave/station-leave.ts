/*
 * Registers submitting and opening a permission to leave the station. Submitting checks the
 * status, files the request with the step that nextOf works out, and answers with ids built from
 * the requestId. Opening lays the current ids, employee and status over the kept record, or over a
 * made-up one if nothing was kept.
 */
import { Endpoint, success } from '../../endpoint';
import { Application } from '../applications';
import { demand } from '../employee-endpoint';
import { file, openedApplication } from '../filing';
import { gateway } from '../gateway';
import { employeeByInternalId } from '../people';
import { nextOf } from './leave-applications';

interface StationLeaveRecord extends Record<string, unknown> {
  employee: { intEmployeeId: string; serviceTypeIdF: string; requestId: string };
  currentStatus: string;
  leaveForwardingAuthorityId: string;
  activityDoneByUser: string;
}

export function stationLeaveEndpoints(endpoint: Endpoint): void {
  const operation = gateway(endpoint);

  operation<StationLeaveRecord>('submitStationLeave', (call) => {
    const { data, state } = call;
    // Narrower than nextOf, which also knows N, PE and C: those are refused here before anything
    // is filed.
    demand(['F', 'A', 'CR'].includes(data.currentStatus), `currentStatus ${data.currentStatus}`);
    const { requestId } = file(call, {
      requestId: data.employee.requestId,
      kind: 'STATIONLEAVE',
      subject: `Permission to leave the station from ${String(data['leaveStationFromDate'])}`,
      applicant: employeeByInternalId(state, data.employee.intEmployeeId),
      status: data.currentStatus,
      next: nextOf(data),
      record: data,
    });
    return success({ employee: { requestId }, ...ids(requestId) });
  });

  operation<{ employee: { requestId: string } }>('searchStationLeaveDetails', (call) => {
    const application = openedApplication(call, call.data.employee.requestId);
    const { requestId, applicant, status } = application;
    const employee = {
      requestId,
      intEmployeeId: applicant.intEmpId,
      serviceTypeIdF: '4',
      employeeNo: applicant.employeeNo,
      employeeFullName: applicant.name,
    };
    // The record is spread first so that the application's own employee and status win over what
    // was submitted. A made-up record is not stored but built anew on each opening.
    return success({
      ...(application.record ?? seededRecord(application)),
      ...ids(requestId),
      employee,
      currentStatus: status,
    });
  });
}

/**
 * The same prefixes as for leave applications: request 70 gives 170 and 370.
 */
function ids(requestId: string) {
  return { leaveApplicationId: `1${requestId}`, additionalDetailRowId: `3${requestId}` };
}

/** Of an application that waited in the inbox from the start. */
function seededRecord({ subject }: Application) {
  // The first two dates in the subject are the period; whichever is missing takes its default.
  const [from = '09/01/2027', to = '11/01/2027'] = subject.match(/\d\d\/\d\d\/\d{4}/g) ?? [];
  return {
    leaveType: { leaveId: '19' },
    pay: '45000',
    postId: '17',
    departmentId: '3',
    leaveStationFromDate: from,
    leaveStationToDate: to,
    leaveStationFromTime: '9:30 AM',
    leaveStationToTime: '6:00 PM',
    leaveStationPurpose: 'O',
    leaveStationPurposeReason: 'Inspection of the district treasury',
    leaveStationAddress: '12 Hill Road, Northtown',
    leaveStationContactNo: '03512345678',
    leaveSanctioningOrRejectedAuthorityRole: '',
  };
}
