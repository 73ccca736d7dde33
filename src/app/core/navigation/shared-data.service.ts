import { Injectable } from '@angular/core';
import { RecordBus } from './record-bus';

/** What screens hand to the next screen and tell the shell. A field stays as last written. */
export interface SharedDataWrapper {
  previousRouteUrl?: string;
  currentRouteUrl?: string;
  /** The hand-over to the next screen; the screen that took it leaves empty text. */
  data?: unknown;
  /** A server's answer handed on. */
  respData?: unknown;
  /** The header's title on routes that have none of their own. */
  pageTitle?: string;
  subTitle?: string;
  /** An event; the one that handles it empties the field. */
  listener?: 'refreshDrawer' | 'refreshDashboard' | 'closeDrawer' | '';
}

@Injectable({ providedIn: 'root' })
export class SharedDataService extends RecordBus<SharedDataWrapper> {
  constructor() {
    super({});
  }
}
