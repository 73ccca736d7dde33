/*
 * Brings together what the different kinds of search have found, each drawn by its own component:
 * result blocks, a data table, or child rows. Blocks and the table request come from FormSearch,
 * the child rows from the form service. Whether the form has its own place for results decides
 * about the id, the width and whether a table may appear along with blocks.
 */
import { NgComponentOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { P2GenericFormChildSearchComponent } from '../../child-rows/p2-generic-form-child-search.component';
import { DATA_TABLE } from './p2-generic-data-table.component';
import { holdsResults } from '../../../../form-engine/form/field';
import { FormScope } from '../../../../form-engine/form/form-scope';
import { P2GenericFormSearchComponent } from './p2-generic-form-search.component';
import { P2GenericFormService } from '../p2-generic-form.service';
import { FormSearch, RESULTS_ID } from './form-search.service';

/**
 * Has the shape of a server's table block, a heading row and one row below it, so an empty result
 * is drawn like a found one.
 */
const NOTHING = { disp: 'TABLE', header: '', results: [{ val: ['Status'] }, { val: ['No Data Found'] }] };

/** What the form's searches have found: inside the form, where it has a place for it, or below. */
@Component({
  selector: 'app-search-results',
  imports: [NgComponentOutlet, P2GenericFormChildSearchComponent, P2GenericFormSearchComponent],
  template: `
    @if (blocks(); as blocks) {
      <div [id]="isInside() ? null : id">
        @for (block of blocks; track block) {
          <generic-form-search [scope]="scope()" [raw]="block" />
        }
      </div>
    }
    @if (search.table(); as request) {
      @if (!isInside() || !blocks()) {
        <div class="table">
          <ng-container [ngComponentOutlet]="dataTable" [ngComponentOutletInputs]="{ scope: scope(), request }" />
        </div>
      }
    }
    @if (rows(); as rows) {
      <app-p2-generic-form-child-search [class.wide]="!isInside()" [rows]="rows" />
    }
  `,
  styles: `
    :host,
    generic-form-search {
      display: block;
    }

    generic-form-search,
    .table,
    app-p2-generic-form-child-search {
      margin-top: 24px;
    }

    /* Tables that are worked in may be wider than the form. */
    .wide {
      margin-inline: min(0px, (100% - 80vw) / 2);
    }
    div {
      scroll-margin-top: 76px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SearchResultsComponent {
  protected readonly search = inject(FormSearch);
  protected readonly dataTable = inject(DATA_TABLE);
  /**
   * The same signal that ParentSearch sets; it is empty while no child rows are shown.
   */
  protected readonly rows = inject(P2GenericFormService).rows;
  readonly scope = input.required<FormScope>();
  /**
   * Given to the element only when the results stand below the form; inside it the template binds
   * null, and the attribute is left out.
   */
  protected readonly id = RESULTS_ID;

  /**
   * Inside the form, blocks take the place of the data table; below it, both can be shown.
   */
  protected readonly isInside = computed(() => holdsResults(this.scope().form));
  protected readonly blocks = computed(() => {
    const found = this.search.found();
    // Before a search there is no result, and nothing is drawn. A result without blocks becomes
    // the single NOTHING block; its length must be tested because an empty array counts as true.
    return found && (found.blocks.length ? found.blocks : [NOTHING]);
  });
}
