import { DestroyRef, Injectable, inject } from '@angular/core';
import { Subscription, catchError, map, of } from 'rxjs';
import { ENVIRONMENT } from '../../core/environment/environment';
import { Raw, text } from '../../core/request/answer';
import { NativeService } from '../../native/native.service';
import { P2DialogsService } from '../../receipt/core/dialogs/p2-dialogs.service';
import { signedInUser } from '../../receipt/core/state/storage-keys';
import { PageWindow } from '../../receipt/payments/run/page-window';
import { pollUntilFinal } from '../../receipt/payments/run/poll-until-final';
import { WayHome } from '../../receipt/payments/run/way-home.service';
import { YELTReqResControllerService } from '../../receipt/core/vendor-servers/yelt-reqres.controller.service';

/** The only page whose payments the status service knows. */
const POLLED_PAGE = '/p2-payment/external';
const POLLING = { every: 50_000, limit: 300_000 };

/** What came of it, by the servers' status. Any other has failed. */
const MESSAGES: Readonly<Record<string, string>> = {
  S: 'Payment completed successfully. You will be redirected back to Yelt Dashboard.',
  P: 'Payment not completed within designated time period, or something went wrong. Please check payment status from the requisition history page.',
};
const FAILED = 'Payment failed, or something went wrong. You will be redirected back to Yelt Dashboard.';

const NO_PAGE = 'The payment page could not be opened. Please try again.';

/**
 * Leads from a requisition to the web pages on which it is paid, and tells what came of it. Each form screen has its own:
 * who leaves the screen finds the payment in the history.
 */
@Injectable()
export class StampPayment {
  private readonly environment = inject(ENVIRONMENT);
  private readonly requests = inject(YELTReqResControllerService);
  private readonly dialogs = inject(P2DialogsService);
  private readonly wayHome = inject(WayHome);
  private readonly destroyRef = inject(DestroyRef);
  private readonly window = new PageWindow(inject(NativeService));

  private polling?: Subscription;

  constructor() {
    this.destroyRef.onDestroy(() => this.polling?.unsubscribe());
  }

  /** `requisition` is what the row's button sent, `page` where the servers then lead: "/p2-payment" and more. */
  open({ requestId }: Raw, page: string): void {
    // The way to it may have been asked for before the vendor left.
    if (this.destroyRef.destroyed) return;
    this.polling?.unsubscribe();
    const address = this.environment.YELT_PAYMENT_BASE_URL + page;
    const refused = () => this.tellOfNoPage();
    if (!this.environment.isMobileApp || !this.window.open(address, refused)) window.open(address, '_self');
    else if (page.includes(POLLED_PAGE)) this.polling = this.poll(requestId);
  }

  /** The phone refused it: the row can be pressed again. */
  private tellOfNoPage(): void {
    if (this.destroyRef.destroyed) return;
    this.polling?.unsubscribe();
    void this.dialogs.infoalert('Payment', '', NO_PAGE, 'OK', { flag: false });
  }

  private poll(requisitionId: unknown): Subscription {
    const question = { requisitionId, intVendorId: signedInUser()?.['intVendorId'] ?? 'NA' };
    return pollUntilFinal<string>({
      ask: () =>
        this.requests.yeltPollingStatus(question).pipe(
          map(({ status }) => text(status)),
          // Whatever else comes says nothing of the payment.
          catchError(() => of('P')),
        ),
      ...POLLING,
    }).subscribe((ended) => {
      this.window.close();
      const status = ended?.end === 'answered' ? ended.answer : 'P';
      const flag = status === 'S';
      void this.wayHome.after(this.dialogs.infoalert('Payment', '', MESSAGES[status] ?? FAILED, 'OK', { flag }));
    });
  }
}
