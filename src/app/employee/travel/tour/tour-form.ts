/*
 * Holds the entries for a tour and translates between them and the server's record. Showing a
 * record fills the three groups and remembers its journeys by id; building a submission merges the
 * entries back over those remembered rows. A record therefore has to be shown before rows of a
 * stored claim are sent, or their further fields would be lost.
 */
import { FormControl, FormGroup, Validators } from '@angular/forms';
import { UtilityService } from '../../../core/dates/utility.service';
import { Raw, filled, rows, text, texts } from '../../../core/request/answer';
import { Journeys, TOUR_JOURNEYS } from '../journeys/journeys';

/**
 * Control names on the left, record fields on the right. Since the result goes to setValue, which
 * throws on a missing or unknown name, the keys must match the group's controls exactly.
 */
const DETAILS = {
  headquarter: 'headquarter',
  residentialAddress: 'residentialAddress',
  stayPurpose: 'stayPurpose',
  stayDuration: 'stayDuration',
} as const;
const ADVANCE = {
  advancedReqFlag: 'advancedReqFlag',
  advanceAmt: 'advanceAmt',
  approveAdvancedAmt: 'approveAdvancedAmt',
} as const;
/**
 * Only the id is called differently in the record. The dates are not listed because they have to
 * be parsed.
 */
const JOURNEY = {
  id: 'journeyDetailsId',
  journeySource: 'journeySource',
  journeyDestination: 'journeyDestination',
  modeOfTravel: 'modeOfTravel',
} as const;

/** What is typed and chosen for a tour: a group for each panel. Needs an injection context. */
export class TourForm extends FormGroup<ReturnType<typeof groups>> {
  /** The journeys as the server has them: what the app doesn't know of them goes back as it came. */
  private stored = new Map<string, Raw>();

  constructor(private readonly dates: UtilityService) {
    super(groups());
  }

  show(record: Raw): void {
    const journeys = rows(record['tourList']);
    const day = (value: unknown) => this.dates.parseStringToDate(text(value));
    // Replaced together with the rows, so that ids in the form find the row of the same record.
    this.stored = new Map(journeys.map((journey) => [filled(journey['journeyDetailsId']), journey]));
    this.controls.details.setValue(texts(record, DETAILS));
    this.controls.advance.setValue(texts(record, ADVANCE));
    this.controls.journeys.fill(
      journeys.map((journey) => ({
        ...texts(journey, JOURNEY, filled),
        journeySourceDate: day(journey['journeySourceDate']),
        journeyDestDate: day(journey['journeyDestDate']),
      })),
    );
  }

  /** The fields that a submission takes from the form. Each journey holds those that all have in common, too. */
  toRecord(common: Raw): Raw {
    // Disabled fields have to be sent too: an authority's submission still carries the applicant's
    // details.
    const { details, advance, journeys } = this.getRawValue();
    // An amount typed before the answer changed stays in its control but is sent empty: 'Y' with
    // 500 and then 'N' sends ''.
    const isAsked = advance.advancedReqFlag === 'Y';
    // In each journey later entries win: a stored farePaid replaces the empty default, typed
    // values replace stored ones, and the common fields come last. A row without an id has nothing
    // stored to add.
    return {
      ...details,
      advancedReqFlag: advance.advancedReqFlag,
      advanceAmt: isAsked ? advance.advanceAmt : '',
      approveAdvancedAmt: isAsked ? advance.approveAdvancedAmt : '',
      tourList: journeys.map((journey) => ({
        farePaid: '',
        ...(journey.id && this.stored.get(journey.id)),
        journeyDetailsId: journey.id,
        journeySource: journey.journeySource,
        journeySourceDate: this.dates.parseDate(journey.journeySourceDate),
        journeyDestination: journey.journeyDestination,
        journeyDestDate: this.dates.parseDate(journey.journeyDestDate),
        modeOfTravel: journey.modeOfTravel,
        journeyDeleteFlag: journey.deleteFlag,
        ...common,
      })),
    };
  }
}

function groups() {
  // Required counts only while a control is enabled, so a disabled amount does not make the form
  // invalid.
  const text = () => new FormControl('', { nonNullable: true, validators: Validators.required });
  return {
    journeys: new Journeys(TOUR_JOURNEYS),
    details: new FormGroup({
      headquarter: text(),
      residentialAddress: text(),
      stayPurpose: text(),
      stayDuration: text(),
    }),
    advance: new FormGroup({ advancedReqFlag: text(), advanceAmt: text(), approveAdvancedAmt: text() }),
  };
}
