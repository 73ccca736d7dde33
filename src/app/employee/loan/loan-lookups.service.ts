/*
 * Fetches the lists behind the loan form's choices and clears what depends on a choice when it
 * changes. The dependence runs from category to type, subtype and purpose: the select methods
 * first reset the later controls and lists, then ask for the next list with the values now in the
 * form. The new choice must therefore be in its control before its select method is called.
 * Results land in the signals of LoanState.
 */
import { Injectable, computed, inject } from '@angular/core';
import { ApplicationEmployee } from '../application/application-employee.service';
import { ChoiceLookups } from '../application/choice-lookups';
import { LoanState } from './loan-state';
import { LoanService } from './loan.service';

/**
 * areRunning walks through this list, so a name added here is waited for as well.
 */
const LOOKUPS = ['categories', 'types', 'subtypes', 'purposes', 'earlierSanctions'] as const;
type Lookup = (typeof LOOKUPS)[number];

/** What each choice in the loan form sets off: later choices are emptied and their lists asked for anew. */
@Injectable()
export class LoanLookups extends ChoiceLookups<Lookup> {
  protected override readonly loader = 'LOAD_LOADER';
  private readonly state = inject(LoanState);
  private readonly loans = inject(LoanService);
  private readonly employee = inject(ApplicationEmployee);
  private readonly form = this.state.form.controls;

  /** Limits, panels and questions may still follow from what is under way. After a failure the form goes on without. */
  readonly areRunning = computed(() => LOOKUPS.some((lookup) => this.isOpen(lookup) && !this.hasFailed(lookup)));
  /** But not without the subtypes, for whoever can change the amount: nothing would limit it. */
  readonly lacksLimits = computed(() => this.hasFailed('subtypes') && !this.state.isSanctioning());

  askCategories(): void {
    this.ask('categories', this.loans.getCategories({}), (rows) => this.state.categories.set(rows ?? []));
  }

  /** A stored loan keeps its choices; their lists name them and set the limits. */
  reopen(): void {
    // Nothing is reset here, and the stored loan must already be in the form, since category, type
    // and subtype are read from it.
    this.askCategories();
    this.askTypes();
    this.askSubtypes();
    if (this.state.isProvidentFund()) this.askPurposes();
  }

  selectCategory(): void {
    const { loanTypeId } = this.form.search.controls;
    const { appLoanAmt, loanAppPrinIntNo } = this.form.details.controls;
    // The controls are non-nullable, so reset() brings back an empty string, not null.
    [loanTypeId, appLoanAmt, loanAppPrinIntNo].forEach((control) => control.reset());
    this.state.types.set([]);
    // These go out with the loan as prevSancListSystem, so those of the former category may not
    // stay.
    this.state.earlierSanctions.set([]);
    this.restoreSubtype();
    this.askTypes();
  }

  selectType(): void {
    this.restoreSubtype();
    this.askSubtypes();
  }

  selectSubtype(): void {
    // Offers the subtype's own number of instalments, such as 10; a subtype missing from the list
    // leaves the field empty.
    this.form.details.controls.loanAppPrinIntNo.reset(this.state.subtype()?.principalInstalments ?? '');
    this.restorePurpose();
    // Without a reason there is nothing to ask for yet; selectReason does it later.
    if (this.state.isProvidentFund() && this.form.details.controls.reasonType.value) this.askPurposes();
  }

  selectReason(): void {
    this.restorePurpose();
    this.askPurposes();
  }

  private askTypes(): void {
    const employee = this.employee.id;
    const category = this.state.category();
    this.ask('types', this.loans.getTypes({ employee, category }), (rows) => this.state.types.set(rows ?? []));
    const earlier = this.loans.getEarlierSanctions({ loan: '', employee, category, user: this.session.actor.userId });
    this.ask('earlierSanctions', earlier, (rows) => this.state.earlierSanctions.set(rows));
  }

  private askSubtypes(): void {
    // The employee's details must be loaded by now, as null would fail on this destructuring.
    const { emp_service_id, employee_group_id, employment_type_id } = this.employee.details()!;
    const subtypes = this.loans.getSubtypes({
      service: emp_service_id,
      group: employee_group_id,
      employment: employment_type_id,
      type: this.form.search.controls.loanTypeId.value,
    });
    this.ask('subtypes', subtypes, (rows) => this.state.subtypes.set(rows ?? []));
  }

  private askPurposes(): void {
    const { loanTypeId: type, loanAdvanceInstallId: subtype } = this.form.search.getRawValue();
    const reason = this.form.details.controls.reasonType.value;
    this.ask('purposes', this.loans.getPurposes({ type, subtype, reason }), (rows) =>
      this.state.purposes.set(rows ?? []),
    );
  }

  private restoreSubtype(): void {
    this.drop('subtypes');
    this.form.search.controls.loanAdvanceInstallId.reset();
    this.state.subtypes.set([]);
    this.restorePurpose();
  }

  private restorePurpose(): void {
    this.drop('purposes');
    this.form.details.controls.currPurposeId.reset();
    this.state.purposes.set([]);
  }
}
