import { Injectable, inject } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { PortalHome } from '../../../core/portals/portal-home.service';
import { Raw } from '../../../core/request/answer';
import { P2AuthService } from '../../core/session/p2-auth.service';

const WIZARD = '/p2-payment';

/** What payments leave for the page that shows their result. */
@Injectable({ providedIn: 'root' })
export class P2PaymentService {
  /** Of a bank that has answered before the payer could leave for it. */
  otcResponseDirectFromBankApi: Raw | undefined;
  /** Of the servers, asked while the payer was at the bank. */
  mPavexPollingResponse: Raw | undefined;
  /** Of a payment about which they have said nothing final. */
  unansweredPaymentId: string | undefined;

  constructor() {
    // The next payer must not see the last one's result, whether or not somebody was signed in.
    inject(P2AuthService).sessionCleared.subscribe(() => this.clearAllPaymentDetails());
    const home = inject(PortalHome);
    inject(Router).events.subscribe((event) => {
      if (!(event instanceof NavigationEnd)) return;
      const [path] = event.urlAfterRedirects.split('?');
      if (path === WIZARD || path === home.address) this.clearAllPaymentDetails();
    });
  }

  clearAllPaymentDetails(): void {
    this.otcResponseDirectFromBankApi = undefined;
    this.mPavexPollingResponse = undefined;
    this.unansweredPaymentId = undefined;
  }
}
