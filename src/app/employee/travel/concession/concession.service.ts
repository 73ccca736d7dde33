import { Injectable } from '@angular/core';
import { Observable, map } from 'rxjs';
import { Raw, filled, isRecord, neededRows, neededText, rows, text, textsOf } from '../../../core/request/answer';
import { readableFailure } from '../../../core/request/readable-failure';
import { SelfServiceRequest } from '../../application/acting-user';
import { ApplicationServer } from '../../application/application-server';
import { BlockYear } from '../../application/row-choice/choice-dialogs';

/** A travel concession as the server keeps it. */
export type ConcessionRecord = Raw;

export interface Passenger {
  /** The server's; empty for a new one. */
  id: string;
  name: string;
  age: string;
  /** The key of a relationship. */
  relation: string;
}

/** Of a list whose rows have a key and a name. */
export interface NamedRow {
  value: string;
  name: string;
}

const named = (key: string, name: string) => (row: Raw) => ({ value: text(row[key]), name: text(row[name]) });

function toConcession(raw: Raw): ConcessionRecord {
  neededText(raw['applicationId']);
  neededRows(raw['journeyList']);
  return raw;
}

const toPassengers = ({ passengerDtlList }: Raw): Passenger[] =>
  rows(passengerDtlList).map((row) => ({
    id: filled(row['passengerDtlId']),
    name: text(row['passengerName']),
    age: text(row['passengerAge']),
    relation: text(row['relationshipId']),
  }));

@Injectable({ providedIn: 'root' })
export class ConcessionService extends ApplicationServer {
  readonly getCountries = this.lookup('Country_List_LOV', {}, named('int_country_id', 'country_name'));
  readonly getModesOfTravel = this.lookup('Mode_of_Travel_List_LOV', {}, named('travelmodeid', 'modedesc'));
  readonly getRelationships = this.lookup('Relationship_LOV', {}, named('int_other_master_id', 'master_descr'));

  readonly getBlockYears = this.lookup(
    'Block_Year_LOV',
    { employee: 'in_int_employee_id', type: 'int_travel_type_id', day: 'in_wef' },
    (row): BlockYear => ({
      ...textsOf(row, 'bl_from_date', 'bl_to_date'),
      int_ta_da_block_year_id: row['int_ta_da_block_year_id'],
    }),
  );
  /** At most one. */
  readonly getLastDates = this.orNull(
    this.lookup(
      'Last_LTC_Taken_date_LOV',
      { employee: 'in_int_employee_id', type: 'in_int_travel_type_id' },
      ({ val }) => text(val),
    ),
  );

  readonly save = this.submission(({ req }) => this.server.saveHTCLTCTC(req), toConcession);
  /** Whatever leaves the user's hands: that it was taken is all there is to know. */
  readonly decide = this.submission(
    ({ req }) => this.server.saveHTCLTCTC(req),
    () => undefined,
  );
  readonly getPassengers = this.record(({ req }) => this.server.fetchPassengerList(req), toPassengers);
  readonly savePassengers = this.submission(({ req }) => this.server.savePassengerList(req), toPassengers);

  /** Null when the server answers that it has none, which is no failure of its own. */
  getStored(request: SelfServiceRequest): Observable<ConcessionRecord | null> {
    return this.server.getTravelDetailsFromNotification(request).pipe(
      map((data) => (isRecord(data) ? toConcession(data) : null)),
      readableFailure(),
    );
  }
}
