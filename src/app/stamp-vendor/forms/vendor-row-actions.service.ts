/*
 * Decides where a pressed row or link leads on vendor screens, and leaves to the base class what
 * it does not take itself.
 */
import { Injectable, inject } from '@angular/core';
import { record } from '../../core/request/answer';
import { PressedRow, RowActions } from '../../receipt/forms/actions/row-actions.service';
import { StampPayment } from '../payment/stamp-payment.service';

const PAYMENT = '/p2-payment';

@Injectable()
export class VendorRowActions extends RowActions {
  private readonly payment = inject(StampPayment);

  protected override async follow(target: string, row: PressedRow): Promise<void> {
    // A slash marks a route of the app, such as /yelt-dashboard; a bare name such as b.form goes
    // to the base class.
    if (target.includes('/')) await this.router.navigateByUrl(target);
    else await super.follow(target, row);
  }

  protected override openLink(address: string): void {
    this.outside.openOverApp(address);
  }

  /** The receipt portal's payment pages are a web app of their own. */
  protected override async redirect(route: string, sent: unknown): Promise<void> {
    // Compared by prefix, so the query after the path reaches the payment unchanged.
    if (route.startsWith(PAYMENT)) this.payment.open(record(sent), route);
    else await super.redirect(route, sent);
  }
}
