/*
 * Presents the details part of the loan form: amount, instalments, credit balance, reason and
 * purpose. The form belongs to LoanState, and this panel turns its values into a signal from which
 * the computed values derive. Those give the read-only view, with codes replaced by names, and
 * tell when a reason still lacks its purpose.
 */
import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { controlState } from '../../../core/inputs/control-state';
import { ApplicationSession } from '../../application/application-session';
import { ChoiceFieldComponent, ChoiceOption } from '../../application/fields/choice-field.component';
import { NumberFieldComponent } from '../../application/fields/number-field.component';
import { RadioFieldComponent } from '../../application/fields/radio-field.component';
import { ReadonlyField, ReadonlyFieldsComponent } from '../../application/fields/readonly-fields.component';
import { NotLoadedComponent } from '../../application/not-loaded/not-loaded.component';
import { LoanLookups } from '../loan-lookups.service';
import { LoanState } from '../loan-state';
import { nameOf } from '../loan.service';
import { LoanTermsComponent } from './loan-terms.component';

/**
 * The value is what the form stores, the key is what gets translated for display.
 */
const REASONS = [
  { value: 'S', key: 'SPECIAL' },
  { value: 'N', key: 'NORMAL' },
] satisfies ChoiceOption[];

/** How much is applied for, and what a provident fund has to know besides. */
@Component({
  selector: 'loan-application-details',
  imports: [
    ChoiceFieldComponent,
    LoanTermsComponent,
    NotLoadedComponent,
    NumberFieldComponent,
    RadioFieldComponent,
    ReadonlyFieldsComponent,
  ],
  templateUrl: './application-details.component.html',
  styles: ':host { display: contents; }',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ApplicationDetailsComponent {
  private readonly translate = inject(TranslateService);
  protected readonly session = inject(ApplicationSession);
  protected readonly state = inject(LoanState);
  protected readonly lookups = inject(LoanLookups);
  protected readonly reasons = REASONS;

  private readonly value = controlState(
    () => this.state.form.controls.details,
    () => this.state.form.controls.details.getRawValue(),
  );
  /**
   * True for reason S without a purpose, false as long as no reason is chosen either.
   */
  protected readonly lacksPurpose = computed(() => !!this.value().reasonType && !this.value().currPurposeId);
  /**
   * A list of its own, which the read-only fields below take in as their last entry.
   */
  protected readonly consolidated = computed((): ReadonlyField[] => [
    { label: 'CONSOLIDATE_AMOUNT', value: this.state.consolidated() },
  ]);

  /** For the authority that sanctions the loan. */
  protected readonly fields = computed((): ReadonlyField[] => {
    // Without a matching reason the find gives undefined, and the label stays empty instead of
    // asking for the translation of a missing key. A purpose is named only once the list of
    // purposes contains its code.
    const { appLoanAmt, loanAppPrinIntNo, gpfCredBal, reasonType, currPurposeId } = this.value();
    const reason = REASONS.find(({ value }) => value === reasonType);
    return [
      { label: 'LOAN_AMOUNT', value: appLoanAmt },
      { label: 'PRINCIPLE_INSTALLMENT', value: loanAppPrinIntNo },
      { label: 'CREDIT_BALANCE', value: gpfCredBal },
      { label: 'LOAN_REASON', value: reason && (this.translate.instant(reason.key) as string) },
      { label: 'PURPOSE_ADVANCE', value: nameOf(currPurposeId, this.state.purposes()) },
      ...this.consolidated(),
    ];
  });
}
