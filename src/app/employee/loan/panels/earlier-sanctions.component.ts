/*
 * Turns each earlier sanction held by LoanState into one block of read-only fields. The computed
 * list maps every sanction over the same table of labels and fields, so all blocks have the same
 * rows in the same order, and the template draws a dividing line between neighbouring blocks.
 * Nothing can be edited here, and the state is only read.
 */
import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { text } from '../../../core/request/answer';
import { ReadonlyField, ReadonlyFieldsComponent } from '../../application/fields/readonly-fields.component';
import { LoanState } from '../loan-state';
import { EarlierSanction } from '../records/loan-record';

/**
 * The order here is the order on the screen. Typing the second entry as a key of EarlierSanction
 * makes a misspelt field fail to compile.
 */
const FIELDS: readonly (readonly [label: string, field: keyof EarlierSanction])[] = [
  ['TYPE_LOAN', 'loanDesc'],
  ['SANCTION_ORDER', 'prevSancOrderNo'],
  ['SANCTION_ORDER_DATE', 'prevSancOrderDt'],
  ['DISBURSED_DATE', 'prevDisbursedDt'],
  ['SANCTIONED_AMOUNT', 'prevSancAmount'],
  ['LAST_PRINCIPAL_REPAYMENT_DATE', 'prevPrinRepayDt'],
  ['LAST_INTEREST_REPAYMENT_DATE', 'prevIntRepayDt'],
];

/** The loans that the employee had before, as far as the system knows. */
@Component({
  selector: 'app-earlier-sanctions',
  imports: [ReadonlyFieldsComponent],
  template: `
    @for (fields of sanctions(); track $index) {
      <app-readonly-fields [fields]="fields" />
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: 16px;
    }

    app-readonly-fields + app-readonly-fields {
      padding-top: 16px;
      border-top: 1px solid var(--mat-sys-outline-variant);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class EarlierSanctionsComponent {
  private readonly state = inject(LoanState);

  protected readonly sanctions = computed((): ReadonlyField[][] =>
    this.state
      .earlierSanctions()
      .map((sanction) => FIELDS.map(([label, field]) => ({ label, value: text(sanction[field]) }))),
  );
}
