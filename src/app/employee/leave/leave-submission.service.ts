/*
 * Builds the record of a leave from the shared state and the form, sends it, and writes the answer
 * back into that state. The ids the server gave last time travel with the next record, so either a
 * stored application or an answer has to be taken in before a record can name existing rows. Row
 * ids live on the items of the state's lists, the ids of the application itself in a field here.
 * Sending therefore runs in a circle: tidy the form, build the record, submit, take the ids,
 * report the number.
 */
import { Injectable, inject } from '@angular/core';
import { Observable, map } from 'rxjs';
import { UtilityService } from '../../core/dates/utility.service';
import { ApplicationSession } from '../application/application-session';
import { Submission } from '../application/submissions';
import { LeaveDocuments } from './documents/leave-documents.service';
import { LeaveTypesMapping } from './leave-codes';
import { LeaveLookups } from './leave-lookups.service';
import { LeaveState } from './leave-state';
import { LEAVE_STATUS } from './leave.settings';
import { LeaveService } from './leave.service';
import { LeaveCheckItem } from './records/choices';
import { LeaveForwardChoice } from './records/employee';
import { LeaveApplicationDetails } from './records/leave-application';
import { LeaveSubmitResult, NoteRow } from './records/leave-submit-result';

/**
 * A flag that was never set counts as not ticked: undefined gives 'N', just as false does.
 */
const yesNo = (value: boolean | undefined) => (value ? 'Y' : 'N');

/** Sends the leave as it stands on the screen, and takes the ids that the server gives it. */
@Injectable()
export class LeaveSubmission {
  private readonly state = inject(LeaveState);
  private readonly session = inject(ApplicationSession);
  private readonly lookups = inject(LeaveLookups);
  private readonly documents = inject(LeaveDocuments);
  private readonly leave = inject(LeaveService);
  private readonly dates = inject(UtilityService);

  /** The last answer's ids, or those of the application that was opened. */
  private ids?: LeaveApplicationDetails['leaveResponse'];
  /** The note that holds this visit's order or recommendation, once it was saved. */
  private ownNoteId = '';

  /**
   * Call this after the three lists have been put into the state: the row ids are written onto the
   * items found there, and lists set later would replace them. The own note id stays empty, so an
   * order typed on this visit is added beside the stored notes and overwrites none.
   */
  takeStored({ leaveResponse, lvRuleList, purposeDocList, decList }: LeaveApplicationDetails): void {
    this.ids = leaveResponse;
    this.takeRowIds({ lvRuleList, purposeDocList, decList });
  }

  send(submission: Submission, choice?: LeaveForwardChoice): Observable<string> {
    // Has to come before the record is read. It changes the form itself, so a holiday with a last
    // day but no first one is gone from the screen as well as from what is sent.
    this.state.form.dropUnusedHolidays();
    // The record is built when this method is called, not when the result is subscribed to, so
    // later typing does not slip into it.
    return this.leave.submitLeave(this.session.request(this.record(LEAVE_STATUS[submission], choice))).pipe(
      map((result) => {
        // Runs before the number is passed on, so whoever receives it finds the state already up
        // to date. A failed submission skips this step and keeps the former ids.
        this.take(result);
        return result.reqId;
      }),
    );
  }

  private take(result: LeaveSubmitResult): void {
    this.ids = result;
    this.takeRowIds(result);
    const order = this.state.form.controls.rules.controls.orderOrRecommend.value;
    // The answer does not say which note is ours, so it is found by its text, and the last match
    // wins: with 'Seen' under ids 4 and 9 and the order 'Seen', 9 is kept. Without an order or a
    // match the id is empty.
    this.ownNoteId = (order && result.noteList.filter(({ notes }) => notes === order).at(-1)?.noteId) || '';
    this.state.leaveNotes.set(result.noteList);
    this.state.applicationNo.set(result.reqId);
    this.state.mode.set(result.formMode);
  }

  /** Only the ids: what the user ticked and typed is on the screen already. */
  private takeRowIds({
    lvRuleList,
    purposeDocList,
    decList,
  }: Pick<LeaveSubmitResult, 'lvRuleList' | 'purposeDocList' | 'decList'>): void {
    const { leaveRules, leavePurposeDocs, leaveDeclarations } = this.state;
    // Keys are made strings because the items' ids are strings and a Map does not convert: a row
    // with id 53 would not be found under '53'.
    const ruleIds = new Map(lvRuleList.map((row) => [String(row.leaveRuleId), row.employeeRuleId]));
    const docIds = new Map(purposeDocList.map((row) => [String(row.purDocId), row.employeePurDocId]));
    const declarationIds = new Map(decList.map((row) => [String(row.declarationId), row.employeeDecId]));
    leaveRules.update((items) => withRowIds(items, ruleIds));
    leavePurposeDocs.update((items) => withRowIds(items, docIds));
    leaveDeclarations.update((items) => withRowIds(items, declarationIds));
  }

  private record(currentStatus: string, choice?: LeaveForwardChoice) {
    // The raw value also holds disabled controls, which the plain value of a form group leaves
    // out.
    const { details, duration, reason } = this.state.form.getRawValue();
    const employee = this.state.employee();
    const type = this.state.typeDependents();
    const previous = this.lookups.prevLvDetails;
    const day = (date: Date | null) => this.dates.parseDate(date);
    // The counts of holidays and absence go out for casual leave only, and the half-pay count for
    // commuted leave only; for other types these fields are empty strings.
    const isCasual = type.abbreviation === LeaveTypesMapping.CASUAL;
    return {
      employee: {
        intEmployeeId: employee?.empId ?? '',
        serviceTypeIdF: employee?.serviceTypeId ?? '',
        requestId: this.ids?.reqId ?? '',
      },
      leaveType: {
        leaveId: details.type,
        typeofleaveabbr: type.abbreviation ?? '',
        childabbr: type.childAbbr ?? '',
      },
      fromDate: day(duration.fromDate),
      toDate: day(duration.toDate),
      totalHolidaysCL: isCasual ? String(duration.numHolidays) : '',
      reason: reason.reason,
      currentStatus,
      mdLeaveTypeId: type.mdLeaveType ?? '',
      leaveDebitedFromId: type.debitedFromId ?? '',
      dateOfJoining: day(duration.joinDate) || null,
      noOfLeave: type.abbreviation === LeaveTypesMapping.COMMUTED ? String(duration.numHalfPayLeave) : '',
      duration: String(duration.duration),
      pay: employee?.pay ?? '',
      postId: employee?.postId ?? '',
      departmentId: employee?.deptId ?? '',
      leaveApplicationId: this.ids?.leaveAppId ?? '',
      prefixFromDate: day(duration.prefixFromDate),
      prefixToDate: day(duration.prefixToDate),
      suffixFromDate: day(duration.suffixFromDate),
      suffixToDate: day(duration.suffixToDate),
      totalAbsenceCL: isCasual ? String(duration.totAbsence) : '',
      leaveDepartment: details.dept,
      halffullDay: duration.halfOrFull,
      leaveStation: reason.leaveStation,
      ...this.station(),
      employeePurId: this.ids?.empPurId ?? '',
      purposeId: details.purpose,
      ...this.lists(),
      leaveForwardingAuthorityId: choice?.fwdAuthId ?? '',
      activityDoneByUser: choice?.activityDone ?? '',
      additionalDetailRowId: this.ids?.additionalDetId ?? '',
      preLeaveTypeId: previous?.prevLvTypeId ?? '',
      preLeaveTypeDetailId: previous?.prevLvTypeDetId ?? '',
      prevFromDate: previous?.prevFromDate ?? '',
      prevToDate: previous?.prevToDate ?? '',
      prevResumeDate: previous?.prevResumeDate ?? '',
      add_doc_file_dtl: JSON.stringify(this.documents.listed()),
      additionalDoc: this.ids?.additionalDoc ?? '',
    };
  }

  /** Where the employee can be reached. Whoever has taken back that he leaves the station no longer says it. */
  private station() {
    const { lsFromDate, lsToDate, lsAddress, lsContact, leaveStation } = this.state.form.controls.reason.getRawValue();
    // Only an editable form can take the station back. An authority's submission passes the stored
    // details on unchanged, whatever the answer about the station was.
    const isTakenBack = this.state.isEditable() && leaveStation !== 'Y';
    return {
      leaveStationFromDate: isTakenBack ? '' : this.dates.parseDate(lsFromDate),
      leaveStationToDate: isTakenBack ? '' : this.dates.parseDate(lsToDate),
      leaveStationAddress: isTakenBack ? '' : lsAddress,
      leaveStationContactNo: isTakenBack ? '' : lsContact,
    };
  }

  private lists() {
    // A rule counts as ticked by being in the list, so unticked ones are left out. Documents and
    // declarations are all sent, each with its flags.
    const rules = this.state.leaveRules().filter((rule) => rule.value);
    return {
      leaveRuleList: rules.map((rule) => ({ leaveRuleId: rule.id, employeeRuleId: rule.empId ?? '' })),
      purposeDocList: this.state.leavePurposeDocs().map((doc) => ({
        purDocId: doc.id,
        purDocSubFlag: yesNo(this.documents.isSubmitted(doc)),
        purDocSatFlag: yesNo(doc.satisfiedVal),
        employeePurDocId: doc.empId ?? '',
      })),
      declarationList: this.state.leaveDeclarations().map((declaration) => ({
        declarationId: declaration.id,
        declarationSubFlag: yesNo(declaration.value),
        declarationSatFlag: yesNo(declaration.satisfiedVal),
        employeeDecId: declaration.empId ?? '',
      })),
      noteList: this.notes(),
    };
  }

  /** The order or recommendation typed here is one of the notes: a new one until it was saved. */
  private notes(): NoteRow[] {
    const order = this.state.form.controls.rules.controls.orderOrRecommend.value;
    // These are fresh rows with two fields, so putting the order into one below leaves the state's
    // notes untouched until the server has answered.
    const notes = this.state.leaveNotes().map(({ notes = '', noteId = '' }) => ({ notes, noteId }));
    if (!order) return notes;
    // The own id is empty until an order was saved, and without the first test it would match any
    // note that has no id.
    const own = notes.find(({ noteId }) => noteId !== '' && noteId === this.ownNoteId);
    if (!own) return [...notes, { notes: order, noteId: '' }];
    own.notes = order;
    return notes;
  }
}

/**
 * An item without a row in the answer ends with an empty id, even if it had one before: with only
 * '53' in the map, item '54' gets ''.
 */
function withRowIds(items: readonly LeaveCheckItem[], ids: ReadonlyMap<string, string>): LeaveCheckItem[] {
  return items.map((item) => ({ ...item, empId: String(ids.get(item.id) ?? '') }));
}
