import { Injectable } from '@angular/core';
import { Observable, catchError, map, of } from 'rxjs';
import { filled, neededRows, text } from '../../core/request/answer';
import { SelfServiceRequest } from '../application/acting-user';
import { ApplicationServer } from '../application/application-server';
import { ForwardType, LeaveLovMapping } from './leave-codes';
import { toCheckItem, toOption, toPurposeOption, toTypeOption } from './records/choices';
import { toEmployeeDetails, toForwardingAuthority, toPrevLeaveDetails } from './records/employee';
import { toJoinableLeave, toJoiningReportDetails } from './records/joining-report';
import { toLeaveApplicationDetails } from './records/leave-application';
import { toSubmitResult } from './records/leave-submit-result';
import { toStationLeaveDetails, toStationLeaveSubmitResult } from './records/station-leave';

const TOAST = { toast: true } as const;

/**
 * Stands between the screens of the leave family and its servers. A failed lookup reaches no caller: it is told here
 * where the screen can't tell it, and yields an empty list or null. An abandoned request completes without a value.
 */
@Injectable({ providedIn: 'root' })
export class LeaveService extends ApplicationServer {
  // Each row: lookup, the server's names of its keys, what a row becomes. Null after a failure that leaves a question
  // open: an empty list would say that there is nothing to choose, no limit or nothing mandatory.

  readonly getLeaveDepts = this.orNull(
    this.lookup(LeaveLovMapping.DEPT, {}, toOption('master_descr', 'int_other_master_id')),
    TOAST,
  );
  readonly getLeaveTypes = this.orNull(
    this.lookup(
      LeaveLovMapping.TYPE,
      {
        employeeId: 'int_employee_id',
        srv: 'int_srv_id',
        dept: 'int_leave_dept_id',
        employmentType: 'int_employment_type_id',
        employeeType: 'int_employee_type_id',
        genderType: 'int_gender_type',
      },
      toTypeOption,
    ),
    TOAST,
  );
  readonly getLeavePurposes = this.orNull(
    this.lookup(
      LeaveLovMapping.PURPOSE,
      { srv: 'service_pk', dept: 'int_other_master_id', leaveType: 'int_leave_type_id' },
      toPurposeOption,
    ),
    TOAST,
  );
  readonly getLeaveKavoDept = this.orEmpty(
    this.lookup(LeaveLovMapping.KAVO_DEPT, {}, toOption('department_name', 'int_dept_id')),
  );
  readonly getLeaveKavoDeptLvl = this.orEmpty(
    this.lookup(
      LeaveLovMapping.KAVO_DEPT_LVL,
      { deptId: 'int_dept_id', userId: 'user_id', roleId: 'role_id', roleAbbr: 'role_abbr' },
      toOption('level_name', 'int_level_id'),
    ),
    TOAST,
  );
  readonly getReqJoinLeaves = this.orNull(
    this.lookup(LeaveLovMapping.REQUEST_JOINING, { employeeId: 'int_employee_id' }, toJoinableLeave),
  );

  readonly getLeavePurposeDocs = this.orNull(
    this.lookup(LeaveLovMapping.PURPOSE_DOC, { leavePurpose: 'int_purpose_id' }, toCheckItem.purposeDoc),
  );
  readonly getLeaveRules = this.orNull(
    this.lookup(
      LeaveLovMapping.RULE,
      { srv: 'service_pk', employmentType: 'int_employment_type', leaveType: 'int_leave_type_id' },
      toCheckItem.rule,
    ),
  );
  readonly getLeaveDeclarations = this.orNull(
    this.lookup(LeaveLovMapping.DECLARATION, { leaveType: 'int_leave_type_id' }, toCheckItem.declaration),
  );

  // Each row: request method, what its answer becomes.

  readonly getEmployeeDetails = this.orNull(this.record(this.server.getLeaveEmployeeDetails, toEmployeeDetails));
  readonly getPrevLeaveDetails = this.orNull(this.record(this.server.getPreviousLeaveDetails, toPrevLeaveDetails));
  readonly getLeaveDetailsFromNotification = this.orNull(
    this.record(this.server.getLeaveDetails, toLeaveApplicationDetails),
  );
  readonly getStationLeaveDetailsFromNotification = this.orNull(
    this.record(this.server.getStationLeaveDetails, toStationLeaveDetails),
  );
  readonly getJoiningReportDetails = this.orNull(
    this.record(this.server.getJoiningReportDetails, toJoiningReportDetails),
  );
  readonly submitLeave = this.submission(this.server.applyLeave, toSubmitResult);
  readonly submitStationLeave = this.submission(this.server.applyStationLeave, toStationLeaveSubmitResult);
  readonly submitJoiningReport = this.submission(this.server.applyJoiningReport, (raw) => text(raw['leaveRequestId']));

  private readonly stationLeaveTypes = this.orEmpty(
    this.lookup(LeaveLovMapping.STATION_LEAVE_TYPE, {}, (row) => ({ leaveType: filled(row['int_leave_type_id']) })),
    TOAST,
  );

  /** Null after a failure. */
  getLeaveForwardingAuthorities(request: SelfServiceRequest, kind: ForwardType) {
    return this.server.leaveForwardList(request, kind).pipe(
      map((rows) => neededRows(rows).map(toForwardingAuthority)),
      catchError(() => of(null)),
    );
  }

  /** Null when the server knows no type. */
  getStationLeaveType(): Observable<{ leaveType: string } | null> {
    return this.stationLeaveTypes({}).pipe(map(([first]) => first ?? null));
  }
}
