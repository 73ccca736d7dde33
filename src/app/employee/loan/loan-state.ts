import { Injectable, computed, inject, signal } from '@angular/core';
import { Raw, number, text } from '../../core/request/answer';
import { controlState, enabledWhile } from '../../core/inputs/control-state';
import { ApplicationEmployee } from '../application/application-employee.service';
import { ApplicationSession } from '../application/application-session';
import { LoanForm } from './loan-form';
import { LoanOption, LoanSubtype, givenValue } from './loan.service';
import { LoanCategory, requestTypeOf } from './records/loan-codes';
import { EarlierSanction, LoanRecord, withChanges } from './records/loan-record';
import { Loan } from './records/loan-requests';

/** What the panels of the loan screen show and share. */
@Injectable()
export class LoanState {
  private readonly session = inject(ApplicationSession);
  private readonly employee = inject(ApplicationEmployee);

  readonly form = new LoanForm();
  private readonly values = controlState(
    () => this.form,
    () => this.form.getRawValue(),
  );

  /** As the server has it; empty until the loan was saved or has come. */
  readonly record = signal<LoanRecord>({});
  readonly number = computed(() => text(this.record()['loanAppId']));
  readonly isNew = computed(() => !this.number());

  readonly categories = signal<readonly LoanOption[]>([]);
  readonly types = signal<readonly LoanOption[]>([]);
  readonly subtypes = signal<readonly LoanSubtype[]>([]);
  readonly purposes = signal<readonly LoanOption[]>([]);
  /** Earlier sanctions that the system knows, and those that were recorded by hand. */
  readonly earlierSanctions = signal<readonly EarlierSanction[]>([]);
  readonly recordedSanctions = signal<readonly EarlierSanction[]>([]);

  readonly category = computed(() => this.values().search.loanTypeAbbr);
  readonly isProvidentFund = computed(() => this.category() === LoanCategory.PROVIDENT_FUND);
  /** An authority judges a provident-fund loan by its sanction, and leaves the application as it is. */
  readonly isSanctioning = computed(() => this.isProvidentFund() && !this.session.isApplicant);
  /** It sets the limits. A stored loan may have one that is no longer offered, and none then. */
  readonly subtype = computed(() => {
    const { loanAdvanceInstallId } = this.values().search;
    return this.subtypes().find(({ value }) => value === loanAdvanceInstallId);
  });
  private readonly areInstalmentsFixed = computed(() => this.isProvidentFund() && !this.subtype()?.isRefundable);

  /** What is still owed of the loan before. */
  readonly outstanding = computed(() => number(this.employee.details()?.outstanding_principal));
  readonly consolidated = computed(() => number(this.values().details.appLoanAmt) + this.outstanding());

  constructor() {
    const { search, details, sanction } = this.form.controls;
    const { appLoanAmt, loanAppPrinIntNo, gpfCredBal, reasonType, currPurposeId } = details.controls;
    const asksForFund = () => this.isProvidentFund() && this.session.isApplicant;
    Object.values(search.controls).forEach((control) => enabledWhile(control, this.isNew));
    enabledWhile(appLoanAmt, () => !this.isSanctioning());
    enabledWhile(loanAppPrinIntNo, () => !this.isSanctioning() && !this.areInstalmentsFixed());
    enabledWhile(gpfCredBal, asksForFund);
    enabledWhile(reasonType, asksForFund);
    enabledWhile(currPurposeId, () => asksForFund() && this.purposes().length > 0);
    enabledWhile(sanction.controls.sancLoanAmt, this.isSanctioning);
    enabledWhile(sanction.controls.sancPrinInstNo, () => this.isSanctioning() && !this.areInstalmentsFixed());
  }

  show(record: LoanRecord): void {
    this.record.set(record);
    this.form.show(record);
  }

  /** Amount or instalments differ from what the server has. */
  hasNewTerms(): boolean {
    const loan = this.loan();
    return ['appLoanAmt', 'loanAppPrinIntNo'].some((field) => loan[field] !== this.record()[field]);
  }

  /** The loan as it would be sent. */
  loan(): Loan {
    const { search, details, sanction } = this.form.getRawValue();
    const { appLoanAmt, loanAppPrinIntNo, ...fund } = details;
    const isFestival = this.category() === LoanCategory.FESTIVAL;
    const shown: Raw = {
      ...search,
      loanTypeId: givenValue(search.loanTypeId, this.types()),
      loanAdvanceInstallId: givenValue(search.loanAdvanceInstallId, this.subtypes()),
      appLoanAmt,
      loanAppPrinIntNo,
      ...(this.isProvidentFund() && { ...fund, currPurposeId: givenValue(fund.currPurposeId, this.purposes()) }),
      ...(this.isSanctioning() && sanction),
    };
    return {
      ...withChanges(this.record(), shown),
      ...(this.subtype() && { loanAppIntNo: this.subtype()!.interestInstalments }),
      ...(!isFestival && { gpfConAmt: this.consolidated() }),
      requestType: requestTypeOf(this.category()),
      intEmployeeId: this.employee.id,
      prevSancListManual: this.recordedSanctions(),
      prevSancListSystem: this.earlierSanctions(),
    };
  }
}
