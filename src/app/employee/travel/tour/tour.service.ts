import { Injectable } from '@angular/core';
import { Raw, neededRows, neededText } from '../../../core/request/answer';
import { ApplicationServer } from '../../application/application-server';

/** A tour as the server keeps it. The app knows but some of its fields, and sends the others back as they came. */
export type TourRecord = Raw;

function toTour(raw: Raw): TourRecord {
  neededText(raw['applicationId']);
  neededRows(raw['tourList']);
  return raw;
}

@Injectable({ providedIn: 'root' })
export class TourService extends ApplicationServer {
  readonly getStored = this.record(({ req }) => this.server.inboxSearchTour(req), toTour);
  readonly submit = this.submission(({ req }) => this.server.saveTour(req), toTour);
}
