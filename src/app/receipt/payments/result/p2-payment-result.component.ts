/*
 * Finds out how a payment ended and shows it, whichever way it was paid. The address says where
 * the payer comes from: a return from a bank is put to the servers, while the ways through the
 * phone app read what the payment service has kept in memory. All of them meet in show, which sets
 * the result or fails over to a dialog. A result with a return form also starts a countdown, at
 * whose end the payer is sent back to the department's portal.
 */
import { ChangeDetectionStrategy, Component, DestroyRef, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { MatButtonModule } from '@angular/material/button';
import { ActivatedRoute, RouterLink } from '@angular/router';
import { Observable, catchError, concatMap, defer, from, map, of, take, timer } from 'rxjs';
import { DEPLOYMENT_MODES, ENVIRONMENT } from '../../../core/environment/environment';
import { IconComponent } from '../../../core/icon/icon.component';
import { submitForm } from '../../../core/posted-form/posted-form';
import { P2DialogsService } from '../../core/dialogs/p2-dialogs.service';
import { PortalHome } from '../../../core/portals/portal-home.service';
import { FILE_TRANSFER } from '../../core/portal-services';
import { P2ReqResControllerService } from '../../core/request/p2-reqres.controller.service';
import { readResultQuery } from '../../core/state/result-query';
import { p2Session } from '../../core/state/storage-keys';
import { P2FormLoadingComponent } from '../../core/widgets/p2-form-loading.component';
import { P2PaymentService } from '../run/p2-payment.service';
import { WayHome } from '../run/way-home.service';
import { RupeeTotalComponent } from '../steps/rupee-total/rupee-total.component';
import { BankReturn } from './bank-return.service';
import { ChallanDetails } from './challan-details.service';
import { PaymentResult, bareResult, resultFrom } from './payment-result';
import { LOOKS } from './result-looks';

const READING_DELAY = 2000;
const HANDSHAKE_DELAY = 1000;
const SECONDS_BEFORE_RETURN = 10;
const NO_DETAILS =
  'Error fetching payment details from system. Please check back later. If amount was deducted, please contact your bank.';
const CHALLAN = 'api/json/rt/dn/p/gtw.pavex.download.challan';
/** Modes in which a bank's counter takes the money later, against the challan. */
const COUNTER_MODES = ['2', '3'];

/** What has become of a payment: the last screen of every way to pay. */
@Component({
  selector: 'app-payment-result',
  imports: [IconComponent, MatButtonModule, P2FormLoadingComponent, RouterLink, RupeeTotalComponent],
  templateUrl: './p2-payment-result.component.html',
  styleUrl: './p2-payment-result.component.scss',
  host: { class: 'page' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2PaymentResultComponent {
  private readonly requests = inject(P2ReqResControllerService);
  /**
   * Two of the ways through the app have their answer here and nowhere in the address, so it must
   * have been stored before this screen opens.
   */
  private readonly kept = inject(P2PaymentService);
  private readonly bankReturn = inject(BankReturn);
  private readonly details = inject(ChallanDetails);
  private readonly files = inject(FILE_TRANSFER);
  private readonly dialogs = inject(P2DialogsService);
  private readonly wayHome = inject(WayHome);
  private readonly destroyRef = inject(DestroyRef);
  private readonly isTest = inject(ENVIRONMENT).p2deployMode === DEPLOYMENT_MODES.UAT;
  /**
   * A snapshot, so a later change of the address on the same screen isn't noticed.
   */
  private readonly query = inject(ActivatedRoute).snapshot.queryParams;

  protected readonly result = signal<PaymentResult | undefined>(undefined);
  /** Until the payer is back at the department's portal. */
  protected readonly secondsLeft = signal(0);
  protected readonly looks = LOOKS;
  protected readonly home = inject(PortalHome);

  constructor() {
    timer(READING_DELAY)
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.open());
  }

  /** A payment over the counter has a challan once the bank has taken it up. */
  protected offersChallan({ status, grns: [first] }: PaymentResult): boolean {
    // Success always offers the challan and failure never does. A pending payment offers it only
    // for a counter mode that the bank has taken up: mode "2" with status "S" does, mode "4" with
    // "S" doesn't.
    if (status !== 'P') return status === 'S';
    return COUNTER_MODES.includes(first?.paymentMode ?? '') && first?.otcBankStatus === 'S';
  }

  protected viewChallanDetails(result: PaymentResult): void {
    void this.details.show(result);
  }

  protected downloadChallan({ paymentId, grns: [first] }: PaymentResult): void {
    // The servers get five values parted by commas, so the order matters. A missing one leaves an
    // empty place, as in "G1,7,,NA,0000" without a mobile number, and the others keep theirs.
    void this.files.downloadFile(
      { q: [first?.grnNo, paymentId, first?.depositorMobile, 'NA', '0000'].join() },
      CHALLAN,
    );
  }

  private open(): void {
    const query = readResultQuery(this.query);
    switch (query?.from) {
      case 'bank': {
        // Deferred, so storage is read only when ask subscribes. A rejected check then runs into
        // the same catch as a failed request.
        const verdict = defer(() => from(this.bankReturn.validatePaymentDetails(query)));
        const { uuid, paymentId } = query;
        // A return that doesn't check out is still sent, with "N", as the servers decide what the
        // result is.
        this.ask(verdict.pipe(map((isOurs) => ({ uuid, data1: isOurs ? 'Y' : 'N' }))), paymentId);
        break;
      }
      case 'test bank':
        // Only the UAT deployment asks about payments of the test bank. Elsewhere the same address
        // brings an error dialog and no request.
        if (this.isTest) this.ask(from([{ paymentId: query.paymentId }]), query.paymentId, true);
        else void this.dialogs.errorDialog();
        break;
      case 'otcDirect':
        this.show(resultFrom(this.kept.otcResponseDirectFromBankApi));
        break;
      case 'mobile-app-process-completion': {
        const result = resultFrom(this.kept.mPavexPollingResponse);
        // Without its return form the result starts no countdown, and the payer stays in the app.
        this.show(result && { ...result, returnForm: undefined });
        break;
      }
      case 'mobile-app-failure':
        this.show(bareResult('F'));
        break;
      case 'mobile-app-pending':
        this.show(bareResult('P', this.kept.unansweredPaymentId));
        break;
      // An address that can't be read ends here too. This dialog isn't locked, unlike the one for
      // missing details.
      default:
        this.fail('System could not complete this operation. Please try again later.', false);
    }
  }

  /** The servers hear whether the return looks right, and tell the result either way. */
  private ask(body: Observable<object>, paymentId: string, isTestBank = false): void {
    // Waits a second before the request goes out, then turns the answer into a result. An error at
    // any stage becomes a pending result with the same number. The payment is marked as settled
    // unless it failed or gave no result, so a pending one is marked too, which keeps it from
    // being taken as still open to pay.
    body
      .pipe(
        concatMap((request) => timer(HANDSHAKE_DELAY).pipe(map(() => request))),
        concatMap((request) => this.requests.paymentResultNegotiationWithPavex(request, isTestBank)),
        map((answer) => resultFrom(answer, paymentId)),
        // The money may have moved, whether or not they tell.
        catchError(() => of(bareResult('P', paymentId))),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe((result) => {
        // The browser may still show the page from which it was paid.
        if (result && result.status !== 'F') p2Session.set('settledPayment', paymentId);
        this.show(result);
      });
  }

  private show(result: PaymentResult | undefined): void {
    // An answer that couldn't be turned into a result comes as undefined. Nothing is set then, and
    // the dialog leads home.
    if (!result) return this.fail(NO_DETAILS);
    this.result.set(result);
    const { returnForm } = result;
    // Payments without a portal to return to end here, and secondsLeft stays 0.
    if (!returnForm) return;
    this.secondsLeft.set(SECONDS_BEFORE_RETURN);
    timer(1000, 1000)
      .pipe(take(SECONDS_BEFORE_RETURN), takeUntilDestroyed(this.destroyRef))
      .subscribe(() => {
        // The count starts at 10 and each tick takes one off after this check, so the tenth tick
        // finds 1, sends the form and leaves 0. The form goes out once, since the timer ends with
        // that tick.
        if (this.secondsLeft() === 1) submitForm(returnForm);
        // Who comes back to this page, or never left it, finds the way home.
        this.secondsLeft.update((seconds) => seconds - 1);
      });
  }

  private fail(message: string, locked = true): void {
    void this.wayHome.tell('Something went wrong', message, { locked });
  }
}
