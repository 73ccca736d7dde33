import { FormControl, FormGroup, Validators } from '@angular/forms';
import { UtilityService } from '../../core/dates/utility.service';
import { LeaveApplicationDetails } from './records/leave-application';

const text = (value = '') => new FormControl(value, { nonNullable: true });
const requiredText = () => new FormControl('', { nonNullable: true, validators: Validators.required });
const count = () => new FormControl(0, { nonNullable: true });
const date = () => new FormControl<Date | null>(null);
const requiredDate = () => new FormControl<Date | null>(null, Validators.required);

/**
 * What is typed, chosen and worked out for one leave: a group for each panel, in which a disabled control is not
 * checked. Dates hold local midnight, on a phone and in a browser alike. Resetting a group restores its defaults.
 */
export class LeaveForm extends FormGroup<ReturnType<typeof groups>> {
  constructor(private readonly dates: UtilityService) {
    super(groups());
  }

  /** Without dates the whole balance is left. */
  restoreDuration(): void {
    this.controls.duration.reset({ remBal: this.controls.details.controls.availBal.value });
    this.emptyStationDates();
  }

  /** Holidays that border on the leave have a first and a last day, or neither: the inner one is worked out by itself. */
  dropUnusedHolidays(): void {
    const { prefixFromDate, prefixToDate, suffixFromDate, suffixToDate } = this.controls.duration.controls;
    if (!prefixFromDate.value) prefixToDate.reset();
    if (!suffixToDate.value) suffixFromDate.reset();
  }

  /** The station is left around the days of the leave: other days, other dates. */
  emptyStationDates(): void {
    this.controls.reason.controls.lsFromDate.reset();
    this.controls.reason.controls.lsToDate.reset();
  }

  show(stored: LeaveApplicationDetails): void {
    const day = (value: string) => this.dates.parseStringToDate(value);
    this.setValue({
      employee: { empNo: stored.employeeDetails.empNo },
      details: {
        dept: stored.dept,
        type: stored.type,
        purpose: stored.purpose,
        debitedFrom: stored.typeDependents.debitedFrom,
        availBal: stored.typeDependents.balance,
      },
      duration: {
        fromDate: day(stored.fromDate),
        toDate: day(stored.toDate),
        prefixFromDate: day(stored.prefixFromDate),
        prefixToDate: day(stored.prefixToDate),
        suffixFromDate: day(stored.suffixFromDate),
        suffixToDate: day(stored.suffixToDate),
        halfOrFull: stored.halfOrFull,
        joinDate: day(stored.joinDate),
        numHolidays: stored.numHolidays,
        numHalfPayLeave: stored.numHalfPayLeave,
        duration: stored.duration,
        totAbsence: stored.totAbsence,
        remBal: stored.balance,
      },
      reason: {
        reason: stored.reason,
        leaveStation: stored.leaveStation,
        lsFromDate: day(stored.lsFromDate),
        lsToDate: day(stored.lsToDate),
        lsAddress: stored.lsAddress,
        lsContact: stored.lsContact ?? '',
      },
      rules: { orderOrRecommend: '' },
    });
  }
}

function groups() {
  return {
    employee: new FormGroup({ empNo: requiredText() }),
    details: new FormGroup({
      dept: requiredText(),
      type: requiredText(),
      purpose: requiredText(),
      debitedFrom: text(),
      availBal: count(),
    }),
    duration: new FormGroup({
      fromDate: requiredDate(),
      toDate: requiredDate(),
      prefixFromDate: date(),
      prefixToDate: date(),
      suffixFromDate: date(),
      suffixToDate: date(),
      /** "FD", or half a day: "FN" in the forenoon, "AN" in the afternoon. */
      halfOrFull: text('FD'),
      joinDate: date(),
      numHolidays: count(),
      numHalfPayLeave: count(),
      duration: count(),
      totAbsence: count(),
      remBal: count(),
    }),
    reason: new FormGroup({
      reason: requiredText(),
      leaveStation: text('N'),
      lsFromDate: requiredDate(),
      lsToDate: requiredDate(),
      lsAddress: requiredText(),
      lsContact: requiredText(),
    }),
    rules: new FormGroup({ orderOrRecommend: text() }),
  };
}
