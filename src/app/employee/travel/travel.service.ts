import { Injectable } from '@angular/core';
import { Observable, map } from 'rxjs';
import { neededRows, texts } from '../../core/request/answer';
import { readableFailure } from '../../core/request/readable-failure';
import { ApplicationServer } from '../application/application-server';
import { toForwardingAuthority } from '../application/row-choice/choice-dialogs';

export type TravelTypeCode = 'TOUR' | 'TRANS' | 'TC';

const TRAVEL_TYPE = {
  traveltypeid: 'traveltypeid',
  traveltypeabbr: 'traveltypeabbr',
  approvingauth: 'approvingauth',
} as const;
export type TravelTypeRow = Record<keyof typeof TRAVEL_TYPE, string>;

/** What travel claims of several kinds ask for. */
@Injectable({ providedIn: 'root' })
export class TravelService extends ApplicationServer {
  /** One row for a tour or transfer, one for each kind of travel concession. Without any it has failed. */
  readonly getTravelTypes: (code: TravelTypeCode) => Observable<TravelTypeRow[]> = (code) =>
    this.server.getTravelId({ in_travel_type_code: code }).pipe(
      map((rows) => {
        const types = neededRows(rows).map((row) => texts(row, TRAVEL_TYPE));
        if (!types.length) throw new TypeError(`No travel type for ${code}`);
        return types;
      }),
      readableFailure(),
    );

  readonly getForwardingAuthorities = this.record(
    ({ req }) => this.server.forwardTourList(req),
    ({ appAuthList }) => neededRows(appAuthList).map(toForwardingAuthority),
  );
}
