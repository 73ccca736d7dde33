/*
 * Lets the user narrow down a new loan from category to type to details, and shows the same three
 * levels as plain text once the application is stored. The choices are written to the search part
 * of the form in LoanState. Each choice also calls LoanLookups, while the lists on offer are read
 * back from LoanState. Type and details appear only after a category is chosen. A list that failed
 * to load gets its own retry.
 */
import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { ChoiceFieldComponent } from '../../application/fields/choice-field.component';
import { ReadonlyField, ReadonlyFieldsComponent } from '../../application/fields/readonly-fields.component';
import { NotLoadedComponent } from '../../application/not-loaded/not-loaded.component';
import { LoanLookups } from '../loan-lookups.service';
import { LoanState } from '../loan-state';
import { nameOf } from '../loan.service';

/** The kind of loan, on three levels. It is settled with the first save. */
@Component({
  selector: 'loan-advance-search',
  imports: [ChoiceFieldComponent, NotLoadedComponent, ReadonlyFieldsComponent],
  template: `
    @let controls = state.form.controls.search.controls;
    @if (state.isNew()) {
      <app-choice-field
        [control]="controls.loanTypeAbbr"
        label="LOAN_CATEGORY"
        [options]="state.categories()"
        (chosen)="lookups.selectCategory()"
      />
      @if (state.category()) {
        <app-choice-field
          [control]="controls.loanTypeId"
          label="TYPE_LOAN"
          required="LOAN_TYPE"
          [options]="state.types()"
          (chosen)="lookups.selectType()"
        />
        <app-choice-field
          [control]="controls.loanAdvanceInstallId"
          label="LOAN_DETAILS"
          [options]="state.subtypes()"
          (chosen)="lookups.selectSubtype()"
        />
      }
    } @else {
      <app-readonly-fields [fields]="fields()" />
    }
    @for (lookup of lists; track lookup) {
      @if (lookups.hasFailed(lookup)) {
        <app-not-loaded (retry)="lookups.retry(lookup)" />
      }
    }
  `,
  styles: ':host { display: contents; }',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AdvancedSearchComponent {
  protected readonly state = inject(LoanState);
  protected readonly lookups = inject(LoanLookups);
  /**
   * The names are passed to hasFailed and retry, so they must match the lookups there. The
   * constant type keeps them from widening to string.
   */
  protected readonly lists = ['categories', 'types', 'subtypes'] as const;

  /**
   * The form holds codes, and nameOf finds the matching names in the loaded lists. A name is
   * undefined while its list lacks the code, for instance before the list has come.
   */
  protected readonly fields = computed((): ReadonlyField[] => {
    const { loanTypeAbbr, loanTypeId, loanAdvanceInstallId } = this.state.form.controls.search.getRawValue();
    return [
      { label: 'LOAN_CATEGORY', value: nameOf(loanTypeAbbr, this.state.categories()) },
      { label: 'TYPE_LOAN', value: nameOf(loanTypeId, this.state.types()) },
      { label: 'LOAN_DETAILS', value: nameOf(loanAdvanceInstallId, this.state.subtypes()) },
    ];
  });
}
