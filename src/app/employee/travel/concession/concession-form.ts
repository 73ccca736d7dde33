/*
 * Holds the state of a travel concession and translates it to and from the server's field names.
 * show() fills the panels from a stored record and showRows() the journeys and expenses alone;
 * toRecord() and toRows() build the two halves of a request. Whether the journeys lead abroad is
 * shared by all of this: it decides if a place is a country's key or typed text, so it has to be
 * settled before rows are read or written. Type and sub-type are changed by the user through
 * typeChosen() and subTypeChosen(), which clear what no longer fits.
 */
import { signal } from '@angular/core';
import { FormControl, FormGroup, Validators } from '@angular/forms';
import { UtilityService } from '../../../core/dates/utility.service';
import { controlState, enabledWhile } from '../../../core/inputs/control-state';
import { Raw, filled, number, rows, text, texts } from '../../../core/request/answer';
import { CONCESSION_EXPENDITURE, Expenditure } from '../expenditure/expenditure';
import { CONCESSION_JOURNEYS, Journeys } from '../journeys/journeys';
import { rowKey } from '../stored-claim';
import { BlockDetails } from './block-details';
import { ConcessionRecord, NamedRow } from './concession.service';

/**
 * In these maps the form's control stands on the left and the server's field on the right.
 */
const BLOCK = { blockFrom: 'blockYrFromDt', blockTo: 'blockYrToDt' } as const;
/**
 * For reading only: toRows() writes the same server names by hand, so a renamed field has to
 * change in both places.
 */
const JOURNEY = {
  id: 'journeyDetailsId',
  departureTime: 'departureTime',
  arrivalTime: 'arrivalTime',
  modeOfTravel: 'intModeId',
  distance: 'journeyDistance',
} as const;
const TYPED_PLACES = { journeySource: 'journeySource', journeyDestination: 'journeyDestination' } as const;
/**
 * The same two controls as in TYPED_PLACES, read from other fields: abroad they hold the keys of
 * countries.
 */
const COUNTRIES = { journeySource: 'intSourceCountryId', journeyDestination: 'intCountryId' } as const;
const EXPENDITURE = { id: 'intExpenditureId', expDesc: 'expenditureDesc', expAmt: 'amount' } as const;

/** The lists that journeys are chosen from. */
export interface JourneyLists {
  countries: readonly NamedRow[];
  modes: readonly NamedRow[];
}

/** What is typed and chosen for a travel concession: a group for each panel. Needs an injection context. */
export class ConcessionForm extends FormGroup<ReturnType<typeof groups>> {
  private readonly abroad = signal(false);
  /** The journeys lead outside the country: their places are countries. */
  readonly isCountry = this.abroad.asReadonly();
  /** Only this type has sub-types. */
  readonly isLTC = controlState(
    () => this.controls.applicationType,
    () => this.controls.applicationType.controls.appType.value === 'LTC',
  );

  constructor(
    private readonly dates: UtilityService,
    private readonly isApplicant: boolean,
    /** The type is settled with the first save. */
    isStored: () => boolean,
  ) {
    // The field initialisers above run right after this call, so the controls exist by the time
    // isLTC refers to them.
    super(groups(isApplicant));
    const { appType, appSubType } = this.controls.applicationType.controls;
    const { leaveReq, leaveNature, fromDate, toDate } = this.controls.otherDetails.controls;
    enabledWhile(appType, () => !isStored());
    // Angular leaves disabled controls out of validation, so the required sub-type doesn't hold up
    // an HTC or TC application.
    enabledWhile(appSubType, () => !isStored() && this.isLTC());
    const isOnLeave = controlState(
      () => leaveReq,
      () => leaveReq.value === 'Y',
    );
    // All three are required, but just for those who take leave; disabled, they don't make the
    // form invalid.
    [leaveNature, fromDate, toDate].forEach((control) => enabledWhile(control, isOnLeave));
  }

  /** By the user. What was chosen for another type doesn't hold. */
  typeChosen(): void {
    // Back to the empty text, as the control is non-nullable.
    this.controls.applicationType.controls.appSubType.reset();
    this.controls.blockDetails.reset();
    // After the reset: if LTC is chosen again over the sub-type 'O', the old sub-type would
    // otherwise keep the journeys abroad.
    this.subTypeChosen();
  }

  /** A country's key is no typed place, nor the other way round. */
  subTypeChosen(): void {
    // Raw, since both controls may be disabled and would then be missing from the plain value.
    const { appType, appSubType } = this.controls.applicationType.getRawValue();
    const isAbroad = appType === 'LTC' && appSubType === 'O';
    // Places are emptied only when their kind changes. From HTC to TC they stay; from LTC with 'O'
    // to HTC the country keys go.
    if (isAbroad === this.abroad()) return;
    this.abroad.set(isAbroad);
    this.controls.journeyDetails.controls.journeyData.emptyPlaces();
  }

  /**
   * The order matters: the type decides whether the journeys lead abroad, and showRows() at the
   * end picks the fields of the places by that.
   */
  show(record: ConcessionRecord): void {
    const { applicationType, blockDetails, journeyDetails, advanceDetails, otherDetails } = this.controls;
    const appType = text(record['ltcHtctcTypeRadioFlag']);
    // setValue() throws if a control of the group is left out, so the sub-type is named for every
    // type, empty unless it is LTC.
    applicationType.setValue({
      appType,
      appSubType: appType === 'LTC' ? text(record['ltcLocTypeRadioFlag']) : '',
    });
    // May empty the places of the rows, which does no harm here because showRows() fills them
    // afterwards.
    this.subTypeChosen();
    blockDetails.setValue({
      ...texts(record, BLOCK),
      blockYrId: record['intBlockYrId'] ?? '',
      lastLtctakenDate: this.day(record['lastLtctakenDate']),
    });
    journeyDetails.patchValue({
      headquarter: text(record['headquarter']),
      destination: text(record['placeVisitedDesc']),
    });
    // Also what an authority starts from: with 5000 applied for and no approved amount yet,
    // approvedAmt shows 5000. For the applicant it stays empty.
    const applied = text(record['appliedAdvanceAmt']);
    advanceDetails.patchValue({
      advanceReq: text(record['advancedReqFlag']),
      totExp: filled(record['totalAmount']) || '0',
      advanceAmt: applied,
      approvedAmt: this.isApplicant ? '' : filled(record['approveAdvancedAmt']) || applied,
    });
    // Leave details that a record still carries without the flag 'Y' are not shown.
    const isOnLeave = record['leaveReqFlag'] === 'Y';
    otherDetails.setValue({
      leaveReq: text(record['leaveReqFlag']),
      leaveNature: isOnLeave ? text(record['natureOfLeave']) : '',
      fromDate: isOnLeave ? this.day(record['leaveFromDt']) : null,
      toDate: isOnLeave ? this.day(record['leaveToDt']) : null,
      leaveDuration: isOnLeave ? number(record['periodOfLeave']) : null,
    });
    // What the applicant has answered is not for others to change.
    if (!this.isApplicant) [advanceDetails.controls.advanceReq, otherDetails.controls.leaveReq].forEach(lock);
    this.showRows(record);
  }

  /** The rows as the server has them: a save has given them their keys. */
  showRows(record: ConcessionRecord): void {
    // A journey abroad takes intSourceCountryId as its journeySource, any other the typed
    // journeySource.
    const places = this.abroad() ? COUNTRIES : TYPED_PLACES;
    this.controls.journeyDetails.controls.journeyData.fill(
      rows(record['journeyList']).map((journey) => ({
        ...texts(journey, { ...JOURNEY, ...places }, filled),
        journeySourceDate: this.day(journey['journeySourceDate']),
        journeyDestDate: this.day(journey['journeyDestDate']),
      })),
    );
    this.controls.advanceDetails.controls.proposedExp.fill(
      rows(record['expendList']).map((row) => texts(row, EXPENDITURE)),
    );
  }

  /** What requests say of the application as a whole. */
  toRecord(): Raw {
    // The raw value includes disabled controls, such as a stored type or the answers locked for an
    // authority; without them the request would lose these fields.
    const { applicationType, blockDetails, journeyDetails, advanceDetails, otherDetails } = this.getRawValue();
    const { advanceReq, approvedAmt } = advanceDetails;
    // approveAdvancedAmt has three cases: empty from the applicant, the approved amount from an
    // authority when an advance is wanted, and otherwise no such field at all, as spreading false
    // adds nothing.
    return {
      ltcHtctcTypeRadioFlag: applicationType.appType,
      ltcLocTypeRadioFlag: applicationType.appType === 'LTC' ? applicationType.appSubType : '',
      intBlockYrId: blockDetails.blockYrId,
      lastLtctakenDate: this.dates.parseDate(blockDetails.lastLtctakenDate),
      headquarter: journeyDetails.headquarter,
      placeVisitedDesc: journeyDetails.destination,
      advancedReqFlag: advanceReq,
      totalAmount: advanceDetails.totExp,
      appliedAdvanceAmt: advanceDetails.advanceAmt || 0,
      ...(this.isApplicant ? { approveAdvancedAmt: '' } : advanceReq === 'Y' && { approveAdvancedAmt: approvedAmt }),
      leaveReqFlag: otherDetails.leaveReq,
      natureOfLeave: otherDetails.leaveNature,
      periodOfLeave: otherDetails.leaveDuration || '',
      leaveFromDt: this.dates.parseDate(otherDetails.fromDate),
      leaveToDt: this.dates.parseDate(otherDetails.toDate),
      essFlag: this.isApplicant ? 'Y' : 'N',
    };
  }

  /** The lists of a submission. Each row holds those fields that all have in common, too. */
  toRows(common: Raw, { countries, modes }: JourneyLists): Raw {
    // In each row the common fields are spread last, so they win over a row's field of the same
    // name.
    const { journeyDetails, advanceDetails } = this.getRawValue();
    // The reverse of how showRows() reads a place. Abroad the value '5' becomes the id '5' with
    // the name found in the list; otherwise a typed 'Northtown' becomes the name and the id is
    // empty.
    const placeOf = (value: string) =>
      this.abroad() ? { name: nameOf(countries, value), id: value } : { name: value, id: '' };
    return {
      expendList: advanceDetails.proposedExp.map(({ id, expDesc, expAmt }) => ({
        intExpenditureId: rowKey(id, common),
        expenditureDesc: expDesc,
        amount: expAmt,
        ...common,
      })),
      journeyList: journeyDetails.journeyData.map((journey) => {
        const [source, destination] = [placeOf(journey.journeySource), placeOf(journey.journeyDestination)];
        return {
          journeyDetailsId: rowKey(journey.id, common),
          journeySource: source.name,
          intSourceCountryId: source.id,
          journeySourceDate: this.dates.parseDate(journey.journeySourceDate),
          departureTime: journey.departureTime,
          journeyDestination: destination.name,
          intCountryId: destination.id,
          journeyDestDate: this.dates.parseDate(journey.journeyDestDate),
          arrivalTime: journey.arrivalTime,
          farePaid: '',
          modeOfTravel: nameOf(modes, journey.modeOfTravel),
          intModeId: journey.modeOfTravel,
          journeyDistance: journey.distance,
          ...common,
        };
      }),
    };
  }

  private day(value: unknown): Date | null {
    return this.dates.parseStringToDate(text(value));
  }
}

/**
 * The form's type is derived from this function, so a control added here is known to the class at
 * once. Each call builds new controls.
 */
function groups(isApplicant: boolean) {
  const text = (...validators: (typeof Validators.required)[]) =>
    new FormControl('', { nonNullable: true, validators });
  // Nullable, unlike the texts: a reset or missing day is null, which the required validator
  // rejects.
  const day = () => new FormControl<Date | null>(null, Validators.required);
  return {
    applicationType: new FormGroup({ appType: text(Validators.required), appSubType: text(Validators.required) }),
    blockDetails: new BlockDetails(),
    journeyDetails: new FormGroup({
      journeyData: new Journeys(CONCESSION_JOURNEYS),
      headquarter: text(Validators.required),
      destination: text(),
    }),
    advanceDetails: new Expenditure(CONCESSION_EXPENDITURE, isApplicant),
    otherDetails: new FormGroup({
      leaveReq: text(Validators.required),
      leaveNature: text(Validators.required),
      fromDate: day(),
      toDate: day(),
      /** In days, the first and the last included. */
      leaveDuration: new FormControl<number | null>(null),
    }),
  };
}

/**
 * An empty name when the value is not in the list, so a request built before the lists are there
 * would carry keys without names.
 */
function nameOf(options: readonly NamedRow[], value: string): string {
  return options.find((option) => option.value === value)?.name ?? '';
}

/**
 * The locked answers are still sent, because toRecord() reads the raw value.
 */
function lock(control: FormControl): void {
  control.disable();
}
