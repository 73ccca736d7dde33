/*
 * Shows each earlier sanction in LoanState as a block of read-only fields, leaving the choice of
 * labels and their order to sanctionFields.
 */
import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { ReadonlyFieldsComponent } from '../../application/fields/readonly-fields.component';
import { LoanState } from '../loan-state';
import { sanctionFields } from '../records/sanction-fields';

/** The loans that the employee had before, as far as the system knows. */
@Component({
  selector: 'loan-sanction-details-legacy',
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
export class SanctionDetailsLegacyComponent {
  private readonly state = inject(LoanState);

  /**
   * map also passes an index and the whole array, but sanctionFields takes one parameter and so
   * ignores them. A sanction with missing values still gives a full set of rows.
   */
  protected readonly sanctions = computed(() => this.state.earlierSanctions().map(sanctionFields));
}
