import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { text } from '../../../core/request/answer';
import { NumberFieldComponent } from '../../application/fields/number-field.component';
import { ReadonlyField, ReadonlyFieldsComponent } from '../../application/fields/readonly-fields.component';
import { LoanState } from '../loan-state';

/** How much of a provident-fund loan is sanctioned. */
@Component({
  selector: 'approve-loan-details',
  imports: [NumberFieldComponent, ReadonlyFieldsComponent],
  template: `
    @let controls = state.form.controls.sanction.controls;
    <app-number-field
      [control]="controls.sancLoanAmt"
      label="LOAN_SANCTION_AMOUNT"
      required="ERROR_LOAN_AMOUNT_REQUIRED"
      [digits]="8"
      [max]="applied()"
      maxError="ERROR_LOAN_SANCTION_AMOUNT_LIMT_REQUIRED"
    />
    <app-number-field
      [control]="controls.sancPrinInstNo"
      label="PRINCIPLE_INSTALLMENT"
      required="ERROR_PRINCIPLE_AMOUNT_REQUIRED"
      [digits]="3"
      [min]="1"
      minError="ERROR_PRINCIPLE_AMOUNT_LESS_REQUIRED"
      [max]="state.subtype()?.principalInstalments"
      maxError="ERROR_PRINCIPLE_AMOUNT_LIMIT_REQUIRED"
    />
    <app-readonly-fields [fields]="stored()" />
  `,
  styles: ':host { display: contents; }',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ApproveLoanComponent {
  protected readonly state = inject(LoanState);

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
