/*
 * Lets the payer divide the payment into rows of sub-service, head of account and amount, for one
 * or several services. The rows live in each WizardPayment and the payments in WizardDraft, so
 * this component changes shared signals and keeps no copy. SubServices fetches the heads once a
 * sub-service is chosen. The outputs tell the parent to go on or to return to the department of
 * the payment that is current then.
 */
import { ChangeDetectionStrategy, Component, computed, inject, output } from '@angular/core';
import { ServerTextComponent } from '../../../../core/markup/server-text.component';
import { FormsModule } from '@angular/forms';
import { MatButtonModule } from '@angular/material/button';
import { MatExpansionModule } from '@angular/material/expansion';
import { MatOption, MatSelect } from '@angular/material/select';
import { PAYMENT_CONSTANTS } from '../../../../core/environment/environment';
import { AmountDirective } from '../../../../core/inputs/amount/amount.directive';
import { FieldModule } from '../../../../core/inputs/field.module';
import { MinLimitDirective } from '../../../../core/inputs/limit.directives';
import { text } from '../../../../core/request/answer';
import { P2DialogsService } from '../../../core/dialogs/p2-dialogs.service';
import { P2ConfigService } from '../../../core/state/p2-config.service';
import { WHOLE_RUPEES_ONLY, WRONG_AMOUNT, hasPaise } from '../../run/whole-rupees';
import { AmountFaultsComponent } from '../../steps/amount-faults/amount-faults.component';
import { RupeeTotalComponent } from '../../steps/rupee-total/rupee-total.component';
import { HeadRow } from '../head-row';
import { WizardDraft } from '../wizard-draft.service';
import { WizardPayment } from '../wizard-payment';
import { SubServices } from './sub-services.service';

const { maxServices, maxSubservices } = PAYMENT_CONSTANTS;
const DUPLICATE =
  'You have already selected this HoA.<br>' +
  'If you would like to pay more to this head, please edit the amount in the concerned field, or select another HoA to proceed.';

/** How much goes where. Further services can join the payment here. */
@Component({
  selector: 'service-tax-dtls',
  imports: [
    AmountDirective,
    ServerTextComponent,
    AmountFaultsComponent,
    FieldModule,
    FormsModule,
    MatButtonModule,
    MatExpansionModule,
    MatOption,
    MatSelect,
    MinLimitDirective,
    RupeeTotalComponent,
  ],
  templateUrl: './p2-service-tax-dtls.component.html',
  styleUrl: './p2-service-tax-dtls.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2ServiceTaxDtlsComponent {
  protected readonly draft = inject(WizardDraft);
  protected readonly subServices = inject(SubServices);
  private readonly dialogs = inject(P2DialogsService);
  private readonly config = inject(P2ConfigService);

  readonly next = output();
  /** To the department of the payment that is edited now. */
  readonly back = output();

  protected readonly maxSubservices = maxSubservices;
  protected readonly hasPaise = hasPaise;
  protected readonly wholeRupeesOnly = WHOLE_RUPEES_ONLY;
  protected readonly wrongAmount = WRONG_AMOUNT;
  protected readonly mayAddServices = computed(() => this.config.serverSettings().sdmc_flag === 'Y');
  protected readonly payer = computed(() => text(this.draft.depositor()?.['dDepositorName']));

  /**
   * The name has to be set before the heads are loaded, because loadHeads reads it from the row. A
   * payment to a bank account needs no head, so a head left from an earlier choice is only
   * cleared.
   */
  protected chooseSubService(payment: WizardPayment, row: HeadRow, name: string): void {
    row.subService.set(name);
    if (payment.isToBankAccount()) row.clearHead();
    else this.subServices.loadHeads(payment, row);
  }

  protected async chooseHead(payment: WizardPayment, row: HeadRow, hoa: string): Promise<void> {
    // Only the rows of this payment are compared, and the row itself is left out, so choosing the
    // same head again in its own row is no duplicate.
    const isTwice = payment.rows().some((other) => other !== row && other.hoa() === hoa);
    // Set even if it is a duplicate: clearing it after the warning is then a real change of the
    // signal. Going from empty to empty would notify nobody, and a bound control could go on
    // showing the refused head.
    row.hoa.set(hoa);
    if (!isTwice) return;
    await this.dialogs.infoalert('Alert', 'Duplicate HoA', DUPLICATE, 'OK', { flag: false });
    row.hoa.set('');
    // The amount goes with the head, so that it isn't carried over to whichever head is chosen
    // next.
    row.amount.set('');
  }

  protected addRow(payment: WizardPayment): void {
    const last = payment.rows().at(-1);
    // Only the last row is looked at. It needs a sub-service, an amount and, unless the money goes
    // to a bank account, a head. With no rows at all the condition fails too, and the toast
    // appears instead of a first row.
    if (last?.subService() && last.amount() && (payment.isToBankAccount() || last.hoa())) {
      payment.rows.update((rows) => [...rows, new HeadRow()]);
    } else {
      this.dialogs.showToast(
        'Mandatory fields missing. Please enter valid data for current sub-service before addding another',
      );
    }
  }

  protected deleteRow(payment: WizardPayment, row: HeadRow): void {
    // The row is found by identity, not by its content, so two rows with equal entries can't be
    // removed together.
    payment.rows.update((rows) => rows.filter((other) => other !== row));
  }

  protected addService(): void {
    // The one just added has no amount yet.
    if (!this.draft.areAmountsValid()) return;
    // Counted before adding: with a maximum of 3, a third service is still added at 2 payments,
    // and the next try at 3 ends in the toast.
    if (this.draft.payments().length >= maxServices) {
      this.dialogs.showToast(
        `A maximum of ${maxServices} services (with max ${maxSubservices} sub-services each) are currently allowed per transaction.`,
      );
      return;
    }
    // The draft remembers which payment was added until goOn clears it. It has to be stored before
    // the parent is told to go back.
    this.draft.added.set(this.draft.add());
    this.back.emit();
  }

  protected goTo(payment: WizardPayment): void {
    // Set before the output is emitted, since the parent returns to the department of whichever
    // payment is current.
    this.draft.current.set(payment);
    this.back.emit();
  }

  protected goOn(): void {
    // From here on the payment added last is one like the others.
    this.draft.added.set(undefined);
    this.next.emit();
  }
}
