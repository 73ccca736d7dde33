/*
 * Draws what FormSearch has found: nothing while there is no result, a "No Data Found" card for a
 * result without blocks, and otherwise one generic-form-search for each block. It keeps no results
 * itself and follows the signal of the service.
 */
import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { FormScope } from '../../form/form-scope';
import { P2GenericFormSearchComponent } from '../../results/p2-generic-form-search.component';
import { FormSearch, RESULTS_ID } from './form-search.service';

/** What the form's searches have found: inside the form, where it has a place for it, or below. */
@Component({
  selector: 'app-search-results',
  imports: [P2GenericFormSearchComponent],
  template: `
    @if (search.found(); as found) {
      <div [id]="id">
        @for (block of found.blocks; track block) {
          <generic-form-search [scope]="scope()" [raw]="block" />
        } @empty {
          <div class="card nothing">
            <img src="assets/images/work.svg" alt="" width="120" height="90" />
            <p>No Data Found</p>
          </div>
        }
      </div>
    }
  `,
  styles: `
    :host,
    generic-form-search {
      display: block;
      margin-top: 24px;
    }

    .nothing {
      padding: 24px;
      text-align: center;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SearchResultsComponent {
  /**
   * Must come from a surrounding provider, such as FORM_SCREEN_PROVIDERS, since this component
   * provides none.
   */
  protected readonly search = inject(FormSearch);
  readonly scope = input.required<FormScope>();
  /**
   * The element with this id exists only while there is a result.
   */
  protected readonly id = RESULTS_ID;
}
