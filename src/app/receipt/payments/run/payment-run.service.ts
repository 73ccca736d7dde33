import { DestroyRef, Injectable, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { EMPTY, Observable, Subscription, firstValueFrom, fromEvent, merge, of, timeout } from 'rxjs';
import { OpenLayers } from '../../../core/dialogs/open-layers.service';
import { ENVIRONMENT } from '../../../core/environment/environment';
import { PostedForm, submitForm } from '../../../core/posted-form/posted-form';
import { Raw, record, text } from '../../../core/request/answer';
import { base64FromText } from '../../../core/request/base64';
import { P2DialogsService } from '../../core/dialogs/p2-dialogs.service';
import { P2CryptographyService } from '../../core/cryptography/p2-cryptography.service';
import { P2ReqResControllerService } from '../../core/request/p2-reqres.controller.service';
import { P2StorageService } from '../../core/request/p2-storage.service';
import { P2AuthService } from '../../core/session/p2-auth.service';
import { P2ConfigService } from '../../core/state/p2-config.service';
import { saveSession } from '../../core/state/session-copy';
import { removeSessionCopy } from '../../core/state/session-copy-removal';
import { p2Local, p2Session } from '../../core/state/storage-keys';
import { bankForm } from './bank-form';
import { BankWindow } from './bank-window.service';
import { P2PaymentService } from './p2-payment.service';
import { PaymentDraft } from './payment-draft';
import { P2PaymentObject, PaymentChoice, Registration, payerNumber, registrationFrom } from './payment-object';
import { PollEnd, askOnce, pollUntilFinal } from './poll-until-final';
import { registrationMessage } from './registration-message';
import { PaymentEvent, PaymentState, TRANSITIONS } from './transitions';
import { WayHome } from './way-home.service';

const POLLING = { every: 5000, limit: 300_000 };
/** So long a payer who wants to leave waits for what has become of his money. */
const PATIENCE = 10_000;
/** Longer than storing two texts ever takes. */
const STORING = 2000;
const RESULT = '/p2-paymentresult';
const MODES: Readonly<Record<PollEnd<unknown>['end'], string>> = {
  answered: 'mobile-app-process-completion',
  'too late': 'mobile-app-pending',
};

const BLOCKED = 'Allow this site to open windows (pop-ups) in your browser, then press PAY NOW again.';
const REFUSED = 'Please press PAY NOW again.';

/** The way to another page has ended on this one. Old browsers don't tell. */
function leavingStopped(): Observable<Event> {
  const { navigation } = globalThis as { navigation?: EventTarget };
  return navigation ? fromEvent<Event>(navigation, 'navigateerror') : EMPTY;
}

/**
 * One payment on its way from the review to its result, whichever road it came by. A host provides it for itself. All it
 * does follows from `TRANSITIONS`.
 */
@Injectable()
export class PaymentRun {
  private readonly environment = inject(ENVIRONMENT);
  private readonly requests = inject(P2ReqResControllerService);
  private readonly cryptography = inject(P2CryptographyService);
  private readonly config = inject(P2ConfigService);
  private readonly storage = inject(P2StorageService);
  private readonly dialogs = inject(P2DialogsService);
  private readonly results = inject(P2PaymentService);
  private readonly draft = inject(PaymentDraft);
  private readonly bank = inject(BankWindow);
  private readonly wayHome = inject(WayHome);
  private readonly layers = inject(OpenLayers);
  private readonly router = inject(Router);
  private readonly destroyRef = inject(DestroyRef);

  private readonly at = signal<PaymentState>('filling');
  readonly state = this.at.asReadonly();

  /** As the payer has confirmed it; mode and bank join it. */
  readonly payment = signal<P2PaymentObject | undefined>(undefined);
  readonly registration = signal<Registration | undefined>(undefined);
  private readonly form = signal<PostedForm | undefined>(undefined);

  private polling?: Subscription;
  /** The payer has come back from the bank by himself, and so without its answer. */
  private hasLeftBank = false;

  constructor() {
    // The payment is a guest's.
    inject(P2AuthService).endUnfinished();
    this.destroyRef.onDestroy(() => {
      this.at.set('closed');
      this.endWaiting();
    });
    // The browser may keep this page while the payer is at the bank, or he stops it while the bank is silent. Back on
    // it, the same payment can be paid.
    merge(fromEvent(window, 'pageshow'), leavingStopped())
      .pipe(takeUntilDestroyed())
      .subscribe(({ type }) => {
        if (this.environment.isMobileApp) return;
        const isSettled = text(this.registration()?.paymentId) === p2Session.get('settledPayment');
        if (!this.turn(isSettled ? 'answered' : 'shown again')) return;
        this.hasLeftBank ||= type === 'pageshow';
        removeSessionCopy();
        this.dialogs.showPaymentOverlay.set(false);
        // Paid again, it would be booked again.
        if (isSettled) void this.wayHome.after(Promise.resolve());
      });
  }

  /** The payer has looked it through: nothing of it changes any more. */
  confirm(): void {
    const payment = this.draft.payment();
    if (payment && this.turn('confirm')) this.payment.set(payment);
  }

  back(): void {
    this.turn('back');
  }

  /** Registers the payment: once, whatever is pressed. */
  choose(choice: PaymentChoice): void {
    const confirmed = this.payment();
    if (!confirmed || !this.turn('choose')) return;
    const payment = {
      ...confirmed,
      ip: this.draft.ip(),
      paymentDtls: confirmed.paymentDtls.map((detail) => ({ ...detail, ...choice })),
    };
    this.payment.set(payment);
    this.register(payment);
  }

  pay(): void {
    const form = this.form();
    const isLeaving = this.at() === 'atBank';
    if (!form || !this.turn('pay')) return;
    if (this.environment.isMobileApp) {
      // An earlier window may have led to the bank.
      const isFirst = !this.polling;
      if (this.bank.open(form, () => this.tellOfNoWindow(isFirst, REFUSED))) this.polling ??= this.poll();
      else this.tellOfNoWindow(isFirst, BLOCKED);
    } else if (!isLeaving) {
      // Sent twice, the form could be booked twice.
      saveSession(this.registration()?.paymentId ?? '');
      this.dialogs.showPaymentOverlay.set(true);
      submitForm(form);
    }
  }

  /**
   * Whether money may have moved. Asked before a payer gives up who has been sent to the bank; a final answer leads to the
   * result.
   */
  async inquire(): Promise<'open' | 'over' | 'unknown' | 'unanswered'> {
    if (this.hasLeftBank) return 'unanswered';
    // A browser's payer comes back from the bank with the answer.
    if (this.at() !== 'atBank' || !this.environment.isMobileApp) return 'open';
    const question = askOnce(this.ask).pipe(timeout({ first: PATIENCE, with: () => of('unknown' as const) }));
    const reply = await firstValueFrom(this.dialogs.underLoader(question), { defaultValue: 'unknown' as const });
    if (typeof reply !== 'string') this.end(reply);
    // The regular questions may have been quicker.
    if (this.at() !== 'atBank') return 'over';
    return reply === 'pending' ? 'open' : 'unknown';
  }

  /** Gives the payment up, as far as that is still possible. */
  cancel(): boolean {
    if (!this.turn('cancel')) return false;
    this.endWaiting();
    this.draft.clear();
    return true;
  }

  private turn(event: PaymentEvent): boolean {
    const next = TRANSITIONS[this.at()][event];
    if (next) this.at.set(next);
    return next !== undefined;
  }

  private register(payment: P2PaymentObject): void {
    const src = {
      srcId: payerNumber(payment),
      udid: p2Local.get('p2-engine-id') ?? '',
      build: this.environment.appVersion,
      os: '',
      mac: '',
      ip: payment.ip,
      model: '',
    };
    // The checksum is taken over this very text.
    const request = JSON.stringify({ req: payment, src });
    this.requests
      .generateGrn({ pavexPaymentObj: base64FromText(request) }, this.cryptography.convertStringToSha256String(request))
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({
        next: (reply) => this.take(registrationFrom(record(reply['res']))),
        error: (reason) => this.fail('not registered', 'Failure to generate payment ID.', text(reason)),
      });
  }

  private take(registration: Registration | undefined): void {
    if (!registration) return this.fail('not registered', 'Failure to generate payment ID.', '');
    if (!this.turn('registered')) return;
    this.registration.set(registration);
    const { paymentId } = registration;
    const writing = Promise.all([
      this.storage.write('p2-payment-id', paymentId),
      this.storage.write('p2-pid-timestamp', String(Date.now())),
    ]);
    // A page that the browser keeps may hold the store. The payer must get on all the same.
    const kept = Promise.race([writing, new Promise((resolve) => setTimeout(resolve, STORING))]);
    void this.dialogs.infoalert(
      'Success',
      'Your transaction has been processed.',
      registrationMessage(registration),
      'OK',
      // Nothing is paid before the bank has answered.
      { type: 'I' },
    );
    this.requests
      .fetchBankRedirectionDetails({ paymentId })
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({
        // The page that shows the result compares what it gets with both entries.
        next: ({ type, respData }) =>
          void kept.then(() => (type === 'goToBank' ? this.openWay(respData) : this.finishAtOnce(respData))),
        error: () => this.failWithoutWay(),
      });
  }

  private openWay(answer: Raw): void {
    const { pavexPaymentUrl, rootUrl, isMobileApp } = this.environment;
    const form = bankForm(record(answer['resp']), {
      gateway: this.config.payDirectToBank() ? undefined : pavexPaymentUrl,
      site: this.config.serverSettings().base_domain || rootUrl,
      isPhone: isMobileApp,
    });
    if (!form) return this.failWithoutWay();
    if (this.turn('way to bank')) this.form.set(form);
  }

  private finishAtOnce(answer: Raw): void {
    if (!this.turn('paid at once')) return;
    this.results.otcResponseDirectFromBankApi = answer;
    this.showResult('otcDirect');
  }

  private readonly ask = () =>
    this.requests.mPavexPaymentResultPolling<Raw | 'P'>({
      paymentId: this.registration()?.paymentId,
      mobNo: payerNumber(this.payment()!),
    });

  private poll(): Subscription {
    return pollUntilFinal<Raw>({ ask: this.ask, ...POLLING }).subscribe((ended) => ended && this.end(ended));
  }

  private end(ended: PollEnd<Raw>): void {
    if (!this.turn(ended.end)) return;
    this.endWaiting();
    // Whatever was asked about the payment is answered.
    this.layers.closeDialogs();
    if (ended.end === 'answered') this.results.mPavexPollingResponse = ended.answer;
    else this.results.unansweredPaymentId = this.registration()?.paymentId;
    this.showResult(MODES[ended.end]);
  }

  private tellOfNoWindow(isFirst: boolean, advice: string): void {
    if (this.at() !== 'atBank') return;
    if (isFirst) {
      this.polling?.unsubscribe();
      this.polling = undefined;
      this.turn('no window');
    }
    void this.dialogs.infoalert('Error!', "The bank's page could not be opened.", advice, 'OK', { flag: false });
  }

  private endWaiting(): void {
    this.polling?.unsubscribe();
    this.bank.close();
  }

  private showResult(mode: string): void {
    // Back must not lead to steps that are over.
    void this.router.navigate([RESULT], { queryParams: { mode }, replaceUrl: true });
  }

  private failWithoutWay(): void {
    this.fail('no way to bank', 'Something went wrong.', 'Error processing payment');
  }

  private fail(event: PaymentEvent, status: string, message: string): void {
    if (this.turn(event)) void this.wayHome.tell(status, message, { button: 'GO HOME' });
  }
}
