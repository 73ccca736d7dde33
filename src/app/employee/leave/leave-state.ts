import { Injectable, Signal, computed, inject, signal } from '@angular/core';
import { UtilityService } from '../../core/dates/utility.service';
import { controlState } from '../../core/inputs/control-state';
import { ApplicationSession } from '../application/application-session';
import { SheetAction } from '../application/submissions';
import { FormModeMapping } from './leave-codes';
import { LeaveForm } from './leave-form';
import { offeredActions } from './offered-actions';
import {
  LeaveCheckItem,
  LeaveOption,
  LeavePurposeOption,
  LeaveTypeDependents,
  LeaveTypeOption,
} from './records/choices';
import { LeaveEmployeeDetails } from './records/employee';
import { LeaveApplicationDetails } from './records/leave-application';
import { NoteRow } from './records/leave-submit-result';

/** What the panels of the leave screen show and share. Each reads it and writes its own group of the form. */
@Injectable()
export class LeaveState {
  private readonly session = inject(ApplicationSession);
  private readonly dates = inject(UtilityService);

  readonly form = new LeaveForm(this.dates);

  /** A code of `FormModeMapping`; empty until a stored application has come, when nothing may be changed yet. */
  readonly mode = signal<string>(this.session.taken ? '' : FormModeMapping.NEW);
  readonly isNew = computed(() => this.mode() === FormModeMapping.NEW);
  /** A new application or a draft; every other one is read, and judged by an authority. */
  readonly isEditable = computed(() => this.isNew() || this.mode() === FormModeMapping.SAVE);
  /** The application's number; empty before the first save. */
  readonly applicationNo = signal(this.session.taken?.requestId ?? '');

  readonly employee = signal<LeaveEmployeeDetails | undefined>(undefined);
  /** The application as it was opened. */
  readonly stored = signal<LeaveApplicationDetails | undefined>(undefined);

  readonly leaveDepts = signal<LeaveOption[]>([]);
  readonly leaveTypes = signal<(LeaveOption | LeaveTypeOption)[]>([]);
  readonly leavePurposes = signal<(LeaveOption | LeavePurposeOption)[]>([]);
  readonly typeDependents = signal<Partial<LeaveTypeDependents>>({});
  /** The longest leave for the purpose in days; 0 for no limit. */
  readonly durationLimit = signal(0);

  /** The items hold what is ticked. Replace the list to change one. */
  readonly leavePurposeDocs = signal<readonly LeaveCheckItem[]>([]);
  readonly leaveRules = signal<readonly LeaveCheckItem[]>([]);
  readonly leaveDeclarations = signal<readonly LeaveCheckItem[]>([]);
  readonly leaveNotes = signal<readonly NoteRow[]>([]);

  readonly offered: Signal<readonly SheetAction[]> = computed(() =>
    offeredActions(this.mode(), this.session.actor.roleAbbr, this.typeDependents().abbreviation, this.judged()),
  );
  private readonly judged = computed(() => {
    const stored = this.stored();
    const day = (field: 'fromDate' | 'toDate' | 'joinDate') => this.dates.parseStringToDate(stored?.[field]);
    return (
      stored && {
        forwardingAuthorities: stored.forwardingAuthorities,
        fromDate: day('fromDate'),
        toDate: day('toDate'),
        joinDate: day('joinDate'),
      }
    );
  });
  /** "Satisfied" counts for an approval only. */
  readonly satisfiedDisabled = computed(() => !this.offered().includes('approve'));
  /** An approval was refused for want of a tick: the mandatory items without one say so. */
  readonly asksSatisfied = signal(false);

  /** The station may be left from the eve of the leave, prefixed holidays included. */
  readonly minLsFromDate = controlState(
    () => this.form.controls.duration,
    () => {
      const { prefixFromDate, fromDate } = this.form.controls.duration.getRawValue();
      const first = prefixFromDate ?? fromDate;
      return first && this.dates.getPastDate(first, 1);
    },
  );
}

/** The items with one of them changed. */
export function withItem(
  items: readonly LeaveCheckItem[],
  id: string,
  change: Partial<LeaveCheckItem>,
): LeaveCheckItem[] {
  return items.map((item) => (item.id === id ? { ...item, ...change } : item));
}
