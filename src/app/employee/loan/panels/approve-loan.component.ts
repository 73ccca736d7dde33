/*
 * Asks how much of the loan to sanction and in how many instalments, and lists what is stored
 * about the sanction below that. Both parts draw on LoanState: the child edits the controls of its
 * sanction form in place, while the computed values follow the loaded record. Nothing is saved or
 * sent from here.
 */
import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { text } from '../../../core/request/answer';
import { ReadonlyField, ReadonlyFieldsComponent } from '../../application/fields/readonly-fields.component';
import { LoanState } from '../loan-state';
import { LoanTermsComponent } from './loan-terms.component';

/** How much of a provident-fund loan is sanctioned. */
@Component({
  selector: 'approve-loan-details',
  imports: [LoanTermsComponent, ReadonlyFieldsComponent],
  template: `
    @let controls = state.form.controls.sanction.controls;
    <app-loan-terms
      [amount]="controls.sancLoanAmt"
      [instalments]="controls.sancPrinInstNo"
      label="LOAN_SANCTION_AMOUNT"
      [most]="applied()"
      mostError="ERROR_LOAN_SANCTION_AMOUNT_LIMT_REQUIRED"
    />
    <app-readonly-fields [fields]="stored()" />
  `,
  styles: ':host { display: contents; }',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ApproveLoanComponent {
  protected readonly state = inject(LoanState);

  /**
   * Caps the sanctioned amount at the amount applied for. An applied 5000 becomes the limit
   * '5000', as text because LoanTermsComponent takes its limit as a string.
   */
  protected readonly applied = computed(() => text(this.state.record()['appLoanAmt']));
  protected readonly stored = computed((): ReadonlyField[] => {
    const { sanctionId, sanctionDate, treasuryName, ddoCode } = this.state.record();
    return [
      { label: 'SANCTION_ID', value: text(sanctionId) },
      { label: 'SANCTION_DATE', value: text(sanctionDate) },
      { label: 'TREASURY_NAME', value: text(treasuryName) },
      { label: 'DDO_CODE', value: text(ddoCode) },
    ];
  });
}
