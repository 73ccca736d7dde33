import { AbstractControl, FormControl, ValidationErrors, Validators } from '@angular/forms';
import { timeOf } from '../../../core/dates/utility.service';
import { ClaimRow, ClaimRows, RowDeletion } from '../../application/rows/claim-rows';

/** What the kinds of travel claims differ in. */
export interface JourneySettings {
  /** Deleted rows that are still to be sent count too. */
  mostRows: number;
  deletion: RowDeletion;
  /** The mode of travel is typed and required, or may be chosen from a list. */
  mode: 'typed' | 'listed';
  /** Asks for the times of departure and arrival, and for the distance. */
  hasTimes: boolean;
}

export const TOUR_JOURNEYS: JourneySettings = { mostRows: 6, deletion: 'marks', mode: 'typed', hasTimes: false };
export const CONCESSION_JOURNEYS: JourneySettings = {
  mostRows: Infinity,
  deletion: 'removes',
  mode: 'listed',
  hasTimes: true,
};

const text = (...validators: (typeof Validators.required)[]) => new FormControl('', { nonNullable: true, validators });
const date = () => new FormControl<Date | null>(null, Validators.required);

/** A phone has to go on with what a browser lets through. A stored text stands for as long as nobody changes it. */
function isTime({ value, dirty }: AbstractControl<string | null>): ValidationErrors | null {
  return dirty && value && !timeOf(value) ? { time: true } : null;
}

function fieldsOf({ mode, hasTimes }: JourneySettings) {
  const time = () => new FormControl<string | null>(null, hasTimes ? [Validators.required, isTime] : null);
  return {
    journeySourceDate: date(),
    departureTime: time(),
    /** Places are typed, or the keys of countries. */
    journeySource: text(Validators.required),
    journeyDestDate: date(),
    arrivalTime: time(),
    journeyDestination: text(Validators.required),
    modeOfTravel: mode === 'typed' ? text(Validators.required) : text(),
    distance: text(),
  };
}

export type JourneyFields = ReturnType<typeof fieldsOf>;
export type Journey = ClaimRow<JourneyFields>;

/** The journeys of a travel claim. Needs an injection context. */
export class Journeys extends ClaimRows<JourneyFields> {
  constructor(readonly settings: JourneySettings) {
    super(() => fieldsOf(settings), settings.deletion);
    this.add();
  }

  /** A country's key is no typed place, nor the other way round. */
  emptyPlaces(): void {
    for (const { controls } of this.controls) {
      controls.journeySource.reset();
      controls.journeyDestination.reset();
    }
  }
}
