/*
 * Offers authorities in a dialog and closes it with the chosen one's id and role. The list is
 * either given with the dialog data or fetched after a department and a level were chosen. Both
 * choices run through subjects with `switchMap`, so a newer choice replaces the request of an
 * older one. The signals hold what the template shows, and the session in the data prepares and
 * loads the requests.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { MAT_DIALOG_DATA, MatDialogRef } from '@angular/material/dialog';
import { MatOption, MatSelect } from '@angular/material/select';
import { EMPTY, Subject, switchMap } from 'rxjs';
import { UtilityService } from '../../../core/dates/utility.service';
import { FieldModule } from '../../../core/inputs/field.module';
import { ApplicationMessages } from '../../application/application-messages.service';
import { ApplicationSession } from '../../application/application-session';
import { ChoiceColumn, RowChoiceComponent } from '../../application/row-choice/row-choice.component';
import { ForwardTypeMapping } from '../leave-codes';
import { LeaveService } from '../leave.service';
import { LeaveOption } from '../records/choices';
import { LeaveForwardChoice, LeaveForwardingAuthority } from '../records/employee';

/**
 * Callers give either the authorities or the departments. The session travels with the data, as
 * the dialog reads it from here and does not inject it.
 */
export interface ForwardLeaveData {
  session: ApplicationSession;
  /** The authorities to offer, in an ordinary forward. */
  fwdAuthList?: LeaveForwardingAuthority[];
  /** Forwarding for permission or approval: the authorities follow from a department and a level. */
  kavoDepts?: LeaveOption[];
  /** The employee on leave; needed with departments only. */
  employeeId?: string;
}

/** Chooses the authority that an application of the leave family goes to next. */
@Component({
  selector: 'app-forward-leave',
  imports: [FieldModule, MatOption, MatSelect, RowChoiceComponent],
  templateUrl: './forward-leave.component.html',
  styles: `
    mat-form-field {
      margin-bottom: 16px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ForwardLeaveComponent {
  private readonly leave = inject(LeaveService);
  private readonly messages = inject(ApplicationMessages);
  private readonly dates = inject(UtilityService);
  private readonly dialog = inject<MatDialogRef<ForwardLeaveComponent, LeaveForwardChoice>>(MatDialogRef);
  /**
   * Must stay above `session` and `dataList`, whose initial values are read from it.
   */
  protected readonly data = inject<ForwardLeaveData>(MAT_DIALOG_DATA);
  private readonly session = this.data.session;

  protected readonly columns: readonly ChoiceColumn<LeaveForwardingAuthority>[] = [
    { title: 'FORWARDING_TITLE', field: 'fwdAuthName' },
    { title: 'DESIGNAION_FORM', field: 'sancAuthPost' },
  ];
  protected readonly kavoDept = signal('');
  protected readonly kavoDeptLvl = signal('');
  protected readonly kavoDeptLvls = signal<LeaveOption[]>([]);
  /** None until a list was given or answered. */
  protected readonly dataList = signal(this.data.fwdAuthList);

  /**
   * Carries the department whose levels are wanted.
   */
  private readonly deptChosen = new Subject<string>();
  /** Empty once the department changes: an answer for the old one must not come in any more. */
  private readonly lvlChosen = new Subject<string>();

  /**
   * Both subscriptions are made here because `takeUntilDestroyed()` without an argument needs an
   * injection context.
   */
  constructor() {
    this.deptChosen
      .pipe(
        switchMap((deptId) => this.session.load(this.leave.getLeaveKavoDeptLvl({ deptId, ...this.session.actor }))),
        takeUntilDestroyed(),
      )
      .subscribe((levels) => this.kavoDeptLvls.set(levels));
    // An empty level switches to `EMPTY`, which unsubscribes from a running request without
    // sending another or touching the list.
    this.lvlChosen
      .pipe(
        switchMap((level) => (level ? this.session.load(this.fetchForwardAuthList(level)) : EMPTY)),
        takeUntilDestroyed(),
      )
      .subscribe((authorities) => {
        // Null and an empty list both become [], which differs from undefined: somebody was asked
        // for and nobody was found.
        this.dataList.set(authorities ?? []);
        if (!authorities?.length) this.messages.toast('FORWARDING_AUTHORITIES_NOT_FOUND_ERROR_MSG');
      });
  }

  /**
   * The old levels and authorities go before the new levels are asked for. Passing '' as the level
   * also ends a lookup that still runs for the former department.
   */
  protected onKavoDeptChange(dept: string): void {
    this.kavoDept.set(dept);
    this.kavoDeptLvls.set([]);
    this.onDeptLvlChange('');
    this.deptChosen.next(dept);
  }

  /**
   * The list is emptied before the request starts, so authorities of the former level can't be
   * chosen while the next ones load.
   */
  protected onDeptLvlChange(level: string): void {
    this.kavoDeptLvl.set(level);
    this.dataList.set(undefined);
    this.lvlChosen.next(level);
  }

  /**
   * Without a chosen row nothing is given back and the dialog stays open.
   */
  protected onSubmit(authority: LeaveForwardingAuthority | undefined): void {
    if (authority) this.dialog.close({ fwdAuthId: authority.fwdAuthId, activityDone: authority.sancAuthRoleAbbr });
  }

  /**
   * Reads the department at the moment of asking, so `kavoDept` has to be set before a level is
   * passed on.
   */
  private fetchForwardAuthList(levelIdForPermission: string) {
    const request = this.session.request({
      employee: { intEmployeeId: this.data.employeeId ?? '' },
      userFor: this.session.actor.roleAbbr,
      departmentIdForPermission: this.kavoDept(),
      levelIdForPermission,
      systemDate: this.dates.parseDate(new Date()),
    });
    return this.leave.getLeaveForwardingAuthorities(request, ForwardTypeMapping.FORWARD_PERMISSION_APPROVAL);
  }
}
