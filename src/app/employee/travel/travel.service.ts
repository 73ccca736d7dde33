import { Injectable } from '@angular/core';
import { Observable, map } from 'rxjs';
import { neededRows, record, text } from '../../core/request/answer';
import { readableFailure } from '../../core/request/readable-failure';
import { SelfServiceRequest } from '../application/acting-user';
import { ApplicationServer } from '../application/application-server';
import { ForwardingAuthority, toForwardingAuthority } from '../application/row-choice/choice-dialogs';

export type TravelTypeCode = 'TOUR' | 'TRANS' | 'TC';

export interface TravelTypeRow {
  /** Goes back as it came. */
  traveltypeid: unknown;
  traveltypeabbr: string;
}

/** What travel claims of several kinds ask for. */
@Injectable({ providedIn: 'root' })
export class TravelService extends ApplicationServer {
  /** One row for a tour or transfer, one for each kind of travel concession. Without any it has failed. */
  readonly getTravelTypes: (code: TravelTypeCode) => Observable<TravelTypeRow[]> = (code) =>
    this.server.getTravelId({ in_travel_type_code: code }).pipe(
      map((rows) => {
        const types = neededRows(rows).map(({ traveltypeid, traveltypeabbr }) => ({
          traveltypeid,
          traveltypeabbr: text(traveltypeabbr),
        }));
        if (!types.length) throw new TypeError(`No travel type for ${code}`);
        return types;
      }),
      readableFailure(),
    );

  /** A success without a list says that there are none. */
  getForwardingAuthorities({ req }: SelfServiceRequest): Observable<ForwardingAuthority[]> {
    return this.server.forwardTourList(req).pipe(
      map((data) => neededRows(record(data)['appAuthList'] ?? []).map(toForwardingAuthority)),
      readableFailure(),
    );
  }
}
