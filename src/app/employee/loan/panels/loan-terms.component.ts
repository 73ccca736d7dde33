/*
 * Draws the two number fields that describe a loan, its amount and its count of principal
 * instalments. The parent owns both form controls and passes them in, so what is typed lands
 * directly in the parent's form. The limit of the amount also comes from the parent, whereas that
 * of the instalments comes from the loan subtype in LoanState.
 */
import { ChangeDetectionStrategy, Component, booleanAttribute, inject, input } from '@angular/core';
import { FormControl } from '@angular/forms';
import { NumberFieldComponent } from '../../application/fields/number-field.component';
import { LoanState } from '../loan-state';

/** How much, and in how many instalments: applied for, or sanctioned. */
@Component({
  selector: 'app-loan-terms',
  imports: [NumberFieldComponent],
  template: `
    <app-number-field
      [control]="amount()"
      [label]="label()"
      required="ERROR_LOAN_AMOUNT_REQUIRED"
      [digits]="8"
      [max]="most()"
      [maxError]="mostError()"
      [tellsMax]="tellsLimits() && !!most()"
    />
    @let mostInstalments = state.subtype()?.principalInstalments;
    <app-number-field
      counts
      [control]="instalments()"
      label="PRINCIPLE_INSTALLMENT"
      required="ERROR_PRINCIPLE_AMOUNT_REQUIRED"
      [digits]="3"
      [min]="1"
      minError="ERROR_PRINCIPLE_AMOUNT_LESS_REQUIRED"
      [max]="mostInstalments"
      maxError="ERROR_PRINCIPLE_AMOUNT_LIMIT_REQUIRED"
      [tellsMax]="tellsLimits() && !!mostInstalments"
    />
  `,
  styles: ':host { display: contents; }',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LoanTermsComponent {
  protected readonly state = inject(LoanState);

  readonly amount = input.required<FormControl<string>>();
  readonly instalments = input.required<FormControl<string>>();
  /** Translation keys of the amount. */
  readonly label = input.required<string>();
  readonly mostError = input.required<string>();
  /**
   * May be left out, and then the amount has no limit to tell.
   */
  readonly most = input<string>();
  /**
   * A bare attribute counts as true. Even then a limit is told only where there is one: without a
   * subtype the instalments have none.
   */
  readonly tellsLimits = input(false, { transform: booleanAttribute });
}
