import { Injectable, inject } from '@angular/core';
import { ENVIRONMENT } from '../../core/environment/environment';
import { Raw } from '../../core/request/answer';
import { OutsideAddress } from '../../receipt/core/navigation/outside-address.service';

/** Leads from a requisition to the web pages on which it is paid. Each form screen has its own. */
@Injectable()
export class StampPayment {
  private readonly pages = inject(ENVIRONMENT).YELT_PAYMENT_BASE_URL;
  private readonly outside = inject(OutsideAddress);

  /** `requisition` is what the row's button sent, `page` where the servers then lead: "/p2-payment" and more. */
  async open(_requisition: Raw, page: string): Promise<void> {
    this.outside.openInBrowser(this.pages + page);
  }
}
