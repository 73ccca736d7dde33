/*
 * Holds the entries of a station leave and translates them from and to the server's record. The
 * names cross over on the way: journeyType travels as leaveStationPurpose, while purpose travels
 * as leaveStationPurposeReason. Both directions have to keep to the same pairs.
 */
import { FormControl, FormGroup, Validators } from '@angular/forms';
import { UtilityService } from '../../core/dates/utility.service';
import { StationLeaveTypesMapping } from '../leave/leave-codes';
import { text } from '../../core/request/answer';
import { StationLeaveDetails } from '../leave/records/station-leave';

/**
 * Being non-nullable, these go back to their initial value on a reset, not to null: the journey
 * type becomes official again.
 */
const typed = (value = '') => new FormControl(value, { nonNullable: true, validators: Validators.required });
/**
 * Null stands for no date, at the start and after a reset.
 */
const date = () => new FormControl<Date | null>(null, Validators.required);
const time = () => new FormControl<string | null>(null, Validators.required);

/** Named after the fields of a station leave; on a phone and in a browser alike they hold dates and texts. */
export class StationLeaveForm extends FormGroup<{
  lsFromDate: FormControl<Date | null>;
  lsToDate: FormControl<Date | null>;
  lsFromTime: FormControl<string | null>;
  lsToTime: FormControl<string | null>;
  journeyType: FormControl<string>;
  purpose: FormControl<string>;
  lsAddress: FormControl<string>;
  lsContact: FormControl<string>;
}> {
  constructor(private readonly dates: UtilityService) {
    super({
      lsFromDate: date(),
      lsToDate: date(),
      lsFromTime: time(),
      lsToTime: time(),
      journeyType: typed(StationLeaveTypesMapping.OFFICIAL),
      purpose: typed(),
      lsAddress: typed(),
      lsContact: typed(),
    });
  }

  /**
   * setValue throws when a control is left out, so a control added to the form needs its line here
   * too.
   */
  show({ record }: StationLeaveDetails): void {
    this.setValue({
      lsFromDate: this.dates.parseStringToDate(text(record['leaveStationFromDate'])),
      lsToDate: this.dates.parseStringToDate(text(record['leaveStationToDate'])),
      lsFromTime: text(record['leaveStationFromTime']),
      lsToTime: text(record['leaveStationToTime']),
      journeyType: text(record['leaveStationPurpose']),
      purpose: text(record['leaveStationPurposeReason']),
      lsAddress: text(record['leaveStationAddress']),
      lsContact: text(record['leaveStationContactNo']),
    });
  }

  /** What a submission takes from the form: all of it, hidden fields included. */
  toRecord() {
    // The plain value of a form leaves out disabled controls. The raw one keeps them, so a purpose
    // typed before the journey became personal is still sent.
    const value = this.getRawValue();
    return {
      leaveStationFromDate: this.dates.parseDate(value.lsFromDate),
      leaveStationToDate: this.dates.parseDate(value.lsToDate),
      leaveStationFromTime: value.lsFromTime ?? '',
      leaveStationToTime: value.lsToTime ?? '',
      leaveStationPurpose: value.journeyType,
      leaveStationPurposeReason: value.purpose,
      leaveStationAddress: value.lsAddress,
      leaveStationContactNo: value.lsContact,
    };
  }
}
