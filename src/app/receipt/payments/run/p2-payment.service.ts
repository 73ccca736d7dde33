import { Injectable, inject } from '@angular/core';
import { Raw } from '../../../core/request/answer';
import { P2AuthService } from '../../core/session/p2-auth.service';

/** What payments leave for the page that shows their result. */
@Injectable({ providedIn: 'root' })
export class P2PaymentService {
  /** Of a bank that has answered before the payer could leave for it. */
  otcResponseDirectFromBankApi: Raw | undefined;
  /** Of the servers, asked while the payer was at the bank. */
  mPavexPollingResponse: Raw | undefined;

  constructor() {
    // The next payer must not see the last one's result.
    inject(P2AuthService).sessionCleared.subscribe(() => this.clearAllPaymentDetails());
  }

  clearAllPaymentDetails(): void {
    this.otcResponseDirectFromBankApi = undefined;
    this.mPavexPollingResponse = undefined;
  }
}
