/*
 * Shows a notice, fetches the past payment once that is closed, and then leads through editing,
 * review, choice of mode and transaction details. The steps appear when the draft holds a payment.
 * The entry and review steps move the page signal between 0 and 1, and together with the state of
 * the run it decides the current step. A failed request is told in a dialog that leads home.
 */
import { ChangeDetectionStrategy, Component, DestroyRef, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { text } from '../../../core/request/answer';
import { P2DialogsService } from '../../core/dialogs/p2-dialogs.service';
import { P2ReqResControllerService } from '../../core/request/p2-reqres.controller.service';
import { paymentProviders } from '../run/payment-providers';
import { REPAY } from '../run/payment-road';
import { PaymentRun } from '../run/payment-run.service';
import { WayHome } from '../run/way-home.service';
import { P2ModeSelectionComponent } from '../steps/mode/p2-mode-selection.component';
import { StepDirective } from '../../core/widgets/steps/step.directive';
import { StepsComponent } from '../../core/widgets/steps/steps.component';
import { stepAt } from '../steps/step-at';
import { P2ReviewComponent } from '../steps/review/p2-review.component';
import { P2TransactionDtlsComponent } from '../steps/transaction/p2-transaction-dtls.component';
import { P2RepayCommonService } from './p2-repay-common.service';
import { P2RepayEntryComponent } from './p2-repay-entry.component';

/**
 * The pieces are joined by markup, so the dialog has to be given them as HTML for the breaks to
 * show.
 */
const NOTICE = [
  'You are about to repay a past transaction.',
  'The following screens will let you edit and review data before repayment.',
  'Only individual amounts can be edited. All other data will be retained and cannot be edited or removed.',
].join('<br><br>');

/** Makes a past payment again. The address names it; another one makes a new screen. */
@Component({
  selector: 'p2-repay',
  imports: [
    P2ModeSelectionComponent,
    P2RepayEntryComponent,
    P2ReviewComponent,
    P2TransactionDtlsComponent,
    StepDirective,
    StepsComponent,
  ],
  template: `
    <h1>Repeat Past Payment</h1>
    @if (draft.payment()) {
      <p2-steps class="card" [current]="step()">
        <ng-template p2Step="Edit Payment Details"><p2-repay-entry (next)="page.set(1)" /></ng-template>
        <ng-template p2Step="Review and Confirmation"><review-confirmation (back)="page.set(0)" /></ng-template>
        <ng-template p2Step="Payment Mode Selection"><payment-mode-bank-selection /></ng-template>
        <ng-template p2Step="Transaction Details"><transaction-grn-dtls /></ng-template>
      </p2-steps>
    }
  `,
  styleUrl: '../steps/host.scss',
  host: { class: 'page' },
  providers: [paymentProviders(P2RepayCommonService, REPAY)],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2RepayComponent {
  /**
   * Provided by this component, so each screen has a draft of its own, shared with the steps
   * inside it.
   */
  protected readonly draft = inject(P2RepayCommonService);
  private readonly run = inject(PaymentRun);
  private readonly requests = inject(P2ReqResControllerService);
  private readonly wayHome = inject(WayHome);
  private readonly destroyRef = inject(DestroyRef);
  /**
   * Read once when the screen is made. Without the parameter it is undefined, and the request is
   * still sent.
   */
  private readonly paymentId = inject(ActivatedRoute).snapshot.queryParamMap.get('paymentId') ?? undefined;

  protected readonly page = signal(0);
  /**
   * The 2 is the place of the mode step in the template, counted from 0: entry is 0, review 1. A
   * step put in before it has to raise this number.
   */
  protected readonly step = computed(() => stepAt(this.run.state(), this.page(), 2));

  constructor() {
    // The notice is locked, and nothing is requested until its promise resolves.
    const notice = inject(P2DialogsService).alert('Info', NOTICE, 'OK', { alone: false, locked: true });
    void notice.then(() => this.load());
  }

  private load(): void {
    // The payer may leave while the notice is still open. Then the payment is no longer wanted,
    // and no request goes out.
    if (this.destroyRef.destroyed) return;
    // This runs after a promise, outside the injection context, so takeUntilDestroyed must be
    // handed the DestroyRef.
    this.requests
      .fetchPaymentPacketForRepay({ paymentId: this.paymentId })
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({
        next: (packet) => this.draft.load(packet),
        error: (reason) => void this.wayHome.tell('Something went wrong', text(reason)),
      });
  }
}
