/*
 * Lets the payer pick a mode, where needed a method, and then a bank, and hands the result to
 * `PaymentRun.choose`, which registers the payment. Modes come from the draft if it has them,
 * otherwise from a request at construction. Each choice clears what was chosen below it: a new
 * mode drops method and banks, a new method drops the banks. If modes or banks can't be fetched,
 * `WayHome` tells the payer and leads him home.
 */
import { ChangeDetectionStrategy, Component, DestroyRef, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { MatButtonModule } from '@angular/material/button';
import { MatOption, MatSelect } from '@angular/material/select';
import { Subscription } from 'rxjs';
import { FieldModule } from '../../../../core/inputs/field.module';
import { rows, text } from '../../../../core/request/answer';
import { P2ReqResControllerService } from '../../../core/request/p2-reqres.controller.service';
import { P2ConfigService } from '../../../core/state/p2-config.service';
import type { ListOption } from '../../../../form-engine/form/form-metadata';
import { optionsFrom } from '../../../core/state/list-option';
import { PaymentDraft } from '../../run/payment-draft';
import { PAYMENT_ROAD } from '../../run/payment-road';
import { PaymentRun } from '../../run/payment-run.service';
import { WayHome } from '../../run/way-home.service';

const ONLINE = 'Online Payment';
/** The one mode in which several services can be paid together. */
const MODE_FOR_SEVERAL = '1';

/** How the payer pays, and at which bank. */
@Component({
  selector: 'payment-mode-bank-selection',
  imports: [FieldModule, MatButtonModule, MatOption, MatSelect],
  templateUrl: './p2-mode-selection.component.html',
  styleUrl: './p2-mode-selection.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2ModeSelectionComponent {
  private readonly requests = inject(P2ReqResControllerService);
  private readonly run = inject(PaymentRun);
  private readonly wayHome = inject(WayHome);
  private readonly config = inject(P2ConfigService);
  private readonly destroyRef = inject(DestroyRef);
  protected readonly road = inject(PAYMENT_ROAD);

  private readonly listed = signal<readonly ListOption[]>([]);
  /**
   * Falls back to the very signal the constructor compares with, so `listed` has to be declared
   * first. A draft that brings its own modes is read directly and `listed` stays empty.
   */
  private readonly known = inject(PaymentDraft).modes ?? this.listed;
  private readonly isSeveral = computed(() => (this.run.payment()?.paymentDtls.length ?? 0) > 1);
  /**
   * Narrowing needs both a road that asks for it and more than one service: with two details only
   * the mode with key '1' is left, with one detail all known modes stay.
   */
  protected readonly modes = computed(() =>
    this.road.narrowsModes && this.isSeveral()
      ? this.known().filter(({ key }) => key === MODE_FOR_SEVERAL)
      : this.known(),
  );

  protected readonly mode = signal<ListOption | undefined>(undefined);
  protected readonly method = signal<'gateway' | 'bank' | undefined>(undefined);
  protected readonly bank = signal('');
  protected readonly banks = signal<readonly string[]>([]);
  private loading?: Subscription;

  /**
   * `includes` looks for the words anywhere in the mode's text, with the same capitals, so a
   * longer text that contains 'Online Payment' also leads to the question of the method.
   */
  protected readonly asksMethod = computed(() => this.road.offersGateways && !!this.mode()?.val.includes(ONLINE));
  protected readonly offersGateway = computed(() => this.config.serverSettings().gateway_flag === 'Y');
  protected readonly offersBank = computed(() => !this.isSeveral());
  protected readonly gateways = computed(() => this.config.commonConfig()?.paymentGateways ?? []);
  /**
   * Without gateways on the road, banks show from the start. Otherwise a mode must be chosen
   * first, and if that mode asks for a method, the method must be 'bank': while it is undefined or
   * 'gateway', the banks stay hidden.
   */
  protected readonly showsBanks = computed(() => {
    if (!this.road.offersGateways) return true;
    return this.mode() !== undefined && (!this.asksMethod() || this.method() === 'bank');
  });

  constructor() {
    // The same signal means the draft had no modes, so they must be requested. Any other signal
    // already holds them.
    if (this.known !== this.listed) return;
    this.requests
      .getPaymentModes({})
      .pipe(takeUntilDestroyed())
      .subscribe({
        next: ({ data }) => this.listed.set(optionsFrom(data)),
        error: () => this.fail('Unable to fetch payment modes.', 'payment modes'),
      });
  }

  protected chooseMode(mode: ListOption): void {
    // The mode has to be set before `asksMethod` is read below, as that is computed from it. Read
    // earlier, it would answer for the previous mode.
    this.mode.set(mode);
    this.method.set(undefined);
    this.forgetBanks();
    if (!this.asksMethod()) this.loadBanks(mode);
  }

  protected chooseMethod(method: 'gateway' | 'bank'): void {
    this.method.set(method);
    this.forgetBanks();
    const mode = this.mode();
    // A gateway needs no list from the server here: `gateways` comes from the configuration.
    if (method === 'bank' && mode) this.loadBanks(mode);
  }

  protected next(): void {
    const mode = this.mode();
    const bank = this.bank();
    // An empty `bank` means nothing is chosen yet, so no payment is registered without one.
    if (!mode || !bank) return;
    // For a gateway the text in `bank` is sent twice, as bank and as description of the mode.
    // Otherwise the description is the mode's own text, while `dPaymentMode` carries its key in
    // both cases.
    const dPaymentModeDesc = this.method() === 'gateway' ? bank : mode.val;
    this.run.choose({ dPaymentMode: mode.key, dPaymentModeDesc, bank });
  }

  protected goBack(): void {
    this.run.back();
  }

  /** Those of another mode must not be sent with this one, however late they come. */
  private forgetBanks(): void {
    // Unsubscribing comes first, so a reply still under way can't fill the list again after it is
    // emptied. Before the first load there is nothing to end.
    this.loading?.unsubscribe();
    this.bank.set('');
    this.banks.set([]);
  }

  private loadBanks({ key }: ListOption): void {
    this.loading = this.requests
      .getBanksForPaymentMode({ paymentMode: key })
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({
        next: ({ data }) => this.banks.set(rows(data, 'bank_name').map((row) => text(row['bank_name']))),
        error: () => this.fail('Unable to fetch list of banks.', 'banks'),
      });
  }

  private fail(status: string, what: string): void {
    void this.wayHome.tell(status, `Can't fetch ${what} at the moment. Please contact administrator.`);
  }
}
