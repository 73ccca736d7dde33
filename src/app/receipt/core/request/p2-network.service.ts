/*
 * Sends to the addresses in `P2_ENDPOINTS` below `p2baseUrl`; the sending itself is inherited from
 * `PortalSender`.
 */
import { Injectable } from '@angular/core';
import { P2_ENDPOINTS } from './endpoints';
import { PortalSender } from './portal-sender';

@Injectable({ providedIn: 'root' })
export class P2NetworkService extends PortalSender {
  protected readonly endpoints = P2_ENDPOINTS;
  readonly SERVER_URL = this.environment.p2baseUrl;
}
