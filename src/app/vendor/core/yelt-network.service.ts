/*
 * Gives PortalSender the vendor portal's endpoints and the base address from the environment.
 */
import { Injectable } from '@angular/core';
import { PortalSender } from '../../receipt/core/request/portal-sender';
import { YELT_ENDPOINTS } from './endpoints';

@Injectable({ providedIn: 'root' })
export class YELTNetworkService extends PortalSender {
  protected readonly endpoints = YELT_ENDPOINTS;
  readonly SERVER_URL = this.environment.baseUrlYeltGws;
}
