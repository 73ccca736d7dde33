import { Injectable, inject } from '@angular/core';
import { Observable, catchError, map, of } from 'rxjs';
import { DialogsService } from '../../core/dialogs/dialogs.service';
import { Wrapped } from '../../core/employee-requests/request-frame.service';
import { ReqResControllerService } from '../../core/employee-requests/req-res-controller.service';
import { SOMETHING_WENT_WRONG } from '../../core/request/server-text';
import { SelfServiceRequest } from '../application/acting-user';
import { ForwardType, LeaveLovMapping } from './leave-codes';
import { toCheckItem, toOption, toPurposeOption, toTypeOption } from './records/choices';
import { toEmployeeDetails, toForwardingAuthority, toPrevLeaveDetails } from './records/employee';
import { toJoinableLeave, toJoiningReportDetails } from './records/joining-report';
import { toLeaveApplicationDetails } from './records/leave-application';
import { toSubmitResult } from './records/leave-submit-result';
import { Raw, part, text } from './records/reply-fields';
import { toStationLeaveDetails, toStationLeaveSubmitResult } from './records/station-leave';

interface LookupRules {
  /** Shows why it failed; otherwise an empty list speaks for itself. */
  toast?: true;
}

/**
 * Stands between the screens of the leave family and its servers. A failure reaches no caller: it is told here where
 * the screen can't tell it, and yields an empty list or null. An abandoned request completes without a value.
 */
@Injectable({ providedIn: 'root' })
export class LeaveService {
  private readonly server = inject(ReqResControllerService);
  private readonly dialogs = inject(DialogsService);

  // Each row: lookup, the server's names of its keys, what a row becomes.

  readonly getLeaveDepts = this.lookup(LeaveLovMapping.DEPT, {}, toOption('master_descr', 'int_other_master_id'), {
    toast: true,
  });
  readonly getLeaveTypes = this.lookup(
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
    { toast: true },
  );
  readonly getLeavePurposes = this.lookup(
    LeaveLovMapping.PURPOSE,
    { srv: 'service_pk', dept: 'int_other_master_id', leaveType: 'int_leave_type_id' },
    toPurposeOption,
    { toast: true },
  );
  readonly getLeavePurposeDocs = this.lookup(
    LeaveLovMapping.PURPOSE_DOC,
    { leavePurpose: 'int_purpose_id' },
    toCheckItem.purposeDoc,
  );
  /** Null after a failure: no rules at all mean something else. */
  readonly getLeaveRules = this.lookupOrNull(
    LeaveLovMapping.RULE,
    { srv: 'service_pk', employmentType: 'int_employment_type', leaveType: 'int_leave_type_id' },
    toCheckItem.rule,
  );
  readonly getLeaveDeclarations = this.lookup(
    LeaveLovMapping.DECLARATION,
    { leaveType: 'int_leave_type_id' },
    toCheckItem.declaration,
  );
  readonly getLeaveKavoDept = this.lookup(LeaveLovMapping.KAVO_DEPT, {}, toOption('department_name', 'int_dept_id'));
  readonly getLeaveKavoDeptLvl = this.lookup(
    LeaveLovMapping.KAVO_DEPT_LVL,
    { deptId: 'int_dept_id', userId: 'user_id', roleId: 'role_id', roleAbbr: 'role_abbr' },
    toOption('level_name', 'int_level_id'),
    { toast: true },
  );
  readonly getReqJoinLeaves = this.lookup(
    LeaveLovMapping.REQUEST_JOINING,
    { employeeId: 'int_employee_id' },
    toJoinableLeave,
  );
  private readonly stationLeaveTypes = this.lookup(
    LeaveLovMapping.STATION_LEAVE_TYPE,
    {},
    (row) => ({ leaveType: text(row['int_leave_type_id']) }),
    { toast: true },
  );

  // Each row: request method, what its answer becomes.

  readonly getEmployeeDetails = this.record(this.server.getLeaveEmployeeDetails, toEmployeeDetails);
  readonly getPrevLeaveDetails = this.record(this.server.getPreviousLeaveDetails, toPrevLeaveDetails);
  readonly getLeaveDetailsFromNotification = this.record(this.server.getLeaveDetails, toLeaveApplicationDetails);
  readonly getStationLeaveDetailsFromNotification = this.record(
    this.server.getStationLeaveDetails,
    toStationLeaveDetails,
  );
  readonly getJoiningReportDetails = this.record(this.server.getJoiningReportDetails, toJoiningReportDetails);
  readonly submitLeave = this.record(this.server.applyLeave, toSubmitResult, { toast: true });
  readonly submitStationLeave = this.record(this.server.applyStationLeave, toStationLeaveSubmitResult, { toast: true });
  readonly submitJoiningReport = this.record(this.server.applyJoiningReport, (raw) => raw, { toast: true });

  getLeaveForwardingAuthorities(request: SelfServiceRequest, kind: ForwardType) {
    return this.server.leaveForwardList(request, kind).pipe(
      map((rows) => (rows as Raw[]).map(toForwardingAuthority)),
      catchError(() => of(null)),
    );
  }

  /** Null when the server knows no type. */
  getStationLeaveType(): Observable<{ leaveType: string } | null> {
    return this.stationLeaveTypes({}).pipe(map(([first]) => first ?? null));
  }

  private lookup<Key extends string, Row>(
    id: string,
    keys: Record<Key, string>,
    toRow: (raw: Raw) => Row,
    rules: LookupRules = {},
  ): (values: Record<Key, string>) => Observable<Row[]> {
    const ask = this.lookupOrNull(id, keys, toRow, rules);
    return (values) => ask(values).pipe(map((rows) => rows ?? []));
  }

  private lookupOrNull<Key extends string, Row>(
    id: string,
    keys: Record<Key, string>,
    toRow: (raw: Raw) => Row,
    { toast }: LookupRules = {},
  ): (values: Record<Key, string>) => Observable<Row[] | null> {
    return (values) => {
      const entries = Object.entries<string>(keys).map(([key, name]) => [name, values[key as Key]]);
      return this.server.getLov<Raw>({ id, req: Object.fromEntries(entries) as Record<string, string> }).pipe(
        map((rows) => rows.map(toRow)),
        catchError((failure: unknown) => of(this.failed(failure, toast))),
      );
    };
  }

  private record<Result>(
    send: (body: Wrapped) => Observable<unknown>,
    toResult: (raw: Raw) => Result,
    { toast }: LookupRules = {},
  ): (request: SelfServiceRequest) => Observable<Result | null> {
    return (request) =>
      send(request).pipe(
        map((data) => toResult(part(data))),
        catchError((failure: unknown) => of(this.failed(failure, toast))),
      );
  }

  /** A mapping that breaks counts as a failure too, but has no text of the server's. */
  private failed(failure: unknown, toast?: true): null {
    if (toast) this.dialogs.showToast(typeof failure === 'string' ? failure : SOMETHING_WENT_WRONG);
    return null;
  }
}
