/*
 * Models what is entered for a transfer and converts it from and to the server's record.
 * TransferDetails keeps the rules between its fields: places that differ, a release that isn't
 * before the order, and an order that is either typed or taken from a record. TransferForm sets it
 * beside the expenditure; show fills both from a record, and toRecord builds the fields of a
 * submission from them. The two methods share the server's field names, so a field added to one
 * needs its counterpart in the other.
 */
import { FormControl, FormGroup, Validators } from '@angular/forms';
import { UtilityService } from '../../../core/dates/utility.service';
import { CustomValidators } from '../../../core/inputs/custom-validators';
import { Raw, filled, number, rows, text, texts } from '../../../core/request/answer';
import { TransferOrder } from '../../application/row-choice/choice-dialogs';
import { Expenditure, TRANSFER_EXPENDITURE } from '../expenditure/expenditure';
import { rowKey } from '../stored-claim';

/** How an application names the transfer order: "N" typed, "Y" chosen among those that the system has recorded. */
export type OrderSource = 'N' | 'Y';

/**
 * Control names on the left, the record's field names on the right, in the server's spelling.
 * toRecord writes the same names out by hand.
 */
const PLACES = {
  oldDetails: { headquarters: 'oldHeadQuater', residentialAddress: 'oldResAddress' },
  newDetails: { headquarters: 'newHeadQuater', residentialAddress: 'newResAddress' },
} as const;

/** The order, the places before and after it, and the day of release. */
export class TransferDetails extends FormGroup<ReturnType<typeof controlsOf>> {
  constructor(private readonly dates: UtilityService) {
    super(controlsOf());
    const { oldDetails, newDetails } = this.controls;
    // The pairs are linked here because controlsOf builds each place without knowing the other.
    differ(oldDetails.controls.headquarters, newDetails.controls.headquarters);
    differ(oldDetails.controls.residentialAddress, newDetails.controls.residentialAddress);
  }

  /** Nobody is released before the order. */
  orderDateChanged(): void {
    const { orderDate, releaseDate } = this.controls;
    // An order on the 10th keeps a release on the 10th; an order on the 11th clears it. Without an
    // order date there is nothing to measure against, so the release goes too.
    if (!orderDate.value || (releaseDate.value && releaseDate.value < orderDate.value)) releaseDate.reset();
    if (orderDate.value) releaseDate.enable();
    else releaseDate.disable();
  }

  /** A recorded order can't be changed here. */
  takeOrder({ orderNum, orderDate, intOrderId }: TransferOrder): void {
    this.patchValue({ orderNum, orderDate: this.dates.parseStringToDate(orderDate), intTransferOrderNo: intOrderId });
    // Patching in code leaves a control pristine. Marking this one dirty makes the whole form
    // dirty, so that the choice of an order counts as a change.
    this.controls.intTransferOrderNo.markAsDirty();
    this.controls.orderNum.disable();
    this.controls.orderDate.disable();
    // The recorded date may lie after a release that was entered earlier, so the rule has to run
    // again.
    this.orderDateChanged();
  }

  /**
   * The reset turns orderNum into '' and orderDate into null. The key of a recorded order may stay
   * behind in intTransferOrderNo, but toRecord sends it for type 'Y' only.
   */
  typeOrder(): void {
    const { applicationType, orderNum, orderDate } = this.controls;
    applicationType.setValue('N');
    for (const control of [orderNum, orderDate]) {
      control.reset();
      control.enable();
    }
  }
}

/** What is typed and chosen for a transfer: a group for each panel. Needs an injection context. */
export class TransferForm extends FormGroup<{ details: TransferDetails; advance: Expenditure }> {
  constructor(
    private readonly dates: UtilityService,
    isApplicant: boolean,
  ) {
    super({ details: new TransferDetails(dates), advance: new Expenditure(TRANSFER_EXPENDITURE, isApplicant) });
  }

  /**
   * Runs for the record that the screen opens with and again for the answer to each submission, so
   * it has to work on a form that is already filled.
   */
  show(record: Raw): void {
    const { details, advance } = this.controls;
    const day = (value: unknown) => this.dates.parseStringToDate(text(value));
    details.patchValue({
      ...texts(record, { applicationType: 'manualSystemRadioBtn', orderNum: 'transferOrderNo', remarks: 'remarks' }),
      // Answers to submissions don't repeat it.
      intTransferOrderNo: filled(record['intTransferOrderNo']) || details.controls.intTransferOrderNo.value,
      orderDate: day(record['transferOrderDate']),
      oldDetails: texts(record, PLACES.oldDetails),
      newDetails: texts(record, PLACES.newDetails),
      releaseDate: day(record['dateOfRelease']),
      periodOfDay: text(record['foreOrAfterNoon']),
    });
    // Amounts are parsed and written back as plain text: '1,200.50' becomes '1200.5', and 'none'
    // becomes '0'. A row without a delete flag gets 'I'.
    advance.controls.proposedExp.fill(
      rows(record['expendList']).map((row) => ({
        id: filled(row['intExpenditureId']),
        expDesc: text(row['expenditureDesc']),
        expAmt: String(number(row['amount'])),
        deleteFlag: text(row['expDeleteFlag']) || 'I',
      })),
    );
    advance.calExpenditure();
    // An approved amount of 0 or null adds no key to the patch, so approvedAmt keeps what it held
    // before. A requested amount that is missing is shown as '0'.
    advance.patchValue({
      advanceReq: text(record['advanceReqFlag']),
      advanceAmt: text(record['appliedAdvanceAmt']) || '0',
      // The applicant's form files a 0: it is no decision.
      ...(number(record['approveAdvancedAmt']) > 0 && { approvedAmt: text(record['approveAdvancedAmt']) }),
    });
  }

  /** The fields that a submission takes from the form. Each expenditure holds those that all have in common, too. */
  toRecord(common: Raw): Raw {
    // The order fields and the release date may be disabled, and value would leave them out;
    // getRawValue holds them all the same.
    const { details, advance } = this.getRawValue();
    return {
      manualSystemRadioBtn: details.applicationType,
      intTransferOrderNo: details.applicationType === 'Y' ? details.intTransferOrderNo : '',
      transferOrderNo: details.orderNum,
      transferOrderDate: this.dates.parseDate(details.orderDate),
      oldHeadQuater: details.oldDetails.headquarters,
      oldResAddress: details.oldDetails.residentialAddress,
      newHeadQuater: details.newDetails.headquarters,
      newResAddress: details.newDetails.residentialAddress,
      dateOfRelease: this.dates.parseDate(details.releaseDate),
      foreOrAfterNoon: details.periodOfDay,
      remarks: details.remarks,
      advanceReqFlag: advance.advanceReq,
      appliedAdvanceAmt: advance.advanceAmt,
      approveAdvancedAmt: advance.approvedAmt || '0',
      expendList: advance.proposedExp.map((row) => ({
        ...common,
        intExpenditureId: rowKey(row.id, common),
        expenditureDesc: row.expDesc,
        amount: row.expAmt,
        expDeleteFlag: row.deleteFlag,
      })),
    };
  }
}

/**
 * Being non-nullable, the control returns to its first value on a reset, not to null.
 */
const required = (value = '') => new FormControl(value, { nonNullable: true, validators: Validators.required });

/**
 * Each call makes new controls, so no two forms share any. The type of TransferDetails is derived
 * from what is returned here, and a control added here is known there at once.
 */
function controlsOf() {
  const place = () => new FormGroup({ headquarters: required(), residentialAddress: required() });
  return {
    applicationType: required('N'),
    /** The key of a recorded order. */
    intTransferOrderNo: new FormControl('', { nonNullable: true }),
    orderNum: required(),
    orderDate: new FormControl<Date | null>(null, Validators.required),
    oldDetails: place(),
    newDetails: place(),
    releaseDate: new FormControl<Date | null>(null, Validators.required),
    /** "0" forenoon, "1" afternoon. */
    periodOfDay: required('0'),
    remarks: new FormControl('', { nonNullable: true, validators: [Validators.required, Validators.maxLength(500)] }),
  };
}

/** Both fields say so when they are alike, whichever was changed. */
function differ(one: FormControl<string>, other: FormControl<string>): void {
  // Goes both ways, so that each field has a validator that looks at the other one.
  for (const [control, twin] of [
    [one, other],
    [other, one],
  ] as const) {
    control.addValidators(CustomValidators.validateEquals(twin));
    control.valueChanges.subscribe(() => {
      // A change runs the validators of the changed field alone, so the twin would keep an
      // outdated error. Its revalidation fires its own valueChanges, but by then both fields agree
      // and the condition stops the two from calling each other endlessly.
      if (twin.hasError('equals') !== control.hasError('equals')) twin.updateValueAndValidity();
    });
  }
}
