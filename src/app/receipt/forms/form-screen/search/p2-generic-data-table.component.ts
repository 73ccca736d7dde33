/*
 * Sends each search request that it is given and shows the answer as a table that can be filtered
 * and paged. A request passes through the stream set up in the constructor to take(), which fills
 * the row source first and the column names after it; the columns are then computed from those
 * names and the form's own description. Refusals and failures are only told in a toast, so the
 * rows of the last good answer remain. Presses on rows or their actions go to the shared row
 * actions together with the form's scope.
 */
import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  InjectionToken,
  Type,
  computed,
  inject,
  input,
  signal,
} from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { EMPTY, catchError, switchMap } from 'rxjs';
import { number, record, text } from '../../../../core/request/answer';
import { REQUEST_CONTROLLER } from '../../../core/portal-services';
import { P2ResponseBody } from '../../../core/request/envelope';
import { ServerIconComponent } from '../../../core/widgets/server-icon/server-icon.component';
import { readRowAction } from '../../actions/row-action';
import { ROW_ACTIONS } from '../../actions/row-actions.service';
import { SearchRequest } from './form-search.service';
import { FormScope } from '../../../../form-engine/form/form-scope';
import { P2GenericFormService } from '../p2-generic-form.service';
import { refusalText } from '../../../../form-engine/results/answer';
import { CellActionsComponent } from '../../../../form-engine/results/cell-actions/cell-actions.component';
import { CellAction, isAmount, withRupeeSign } from '../../../../form-engine/results/cells';
import { RowTableComponent, TableTexts } from '../../../../form-engine/data-table/row-table/row-table.component';
import { showTable } from '../../../../form-engine/data-table/row-table/show-table';
import { ACTION, TableRow, columnsOf, tableRows } from '../../../../form-engine/data-table/table-row';
import { TableRows } from '../../../../form-engine/data-table/table-rows';

const TEXTS: TableTexts = {
  filter: 'Filter',
  pages: 'Select page of users',
  // With "ab" in the filter the text names it; with an empty filter it is the plain "No Data
  // Found".
  none: (sought) => (sought ? `No data matching the filter "${sought}"` : 'No Data Found'),
};

/** A long register, as the servers answer it. */
@Component({
  selector: 'app-p2-generic-data-table',
  imports: [CellActionsComponent, RowTableComponent, ServerIconComponent],
  templateUrl: './p2-generic-data-table.component.html',
  styleUrl: './p2-generic-data-table.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2GenericDataTableComponent {
  private readonly requests = inject(REQUEST_CONTROLLER);
  private readonly services = inject(P2GenericFormService);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  protected readonly actions = inject(ROW_ACTIONS);

  readonly scope = input.required<FormScope>();
  /** Each new one is sent, also when it asks for the same. */
  readonly request = input.required<SearchRequest>();

  /**
   * Names from the last accepted answer; setting them makes the columns compute again.
   */
  private readonly names = signal<readonly string[]>([]);
  protected readonly columns = computed(() => {
    const described = this.scope().form.columns;
    const texts = record(described['query']);
    const sticky = number(described['noOfStickyCols']);
    return this.names().map((name, at) => {
      // The form's wording is looked up under this heading and not under the raw name, and an
      // empty wording falls back to the heading. The checks for action and amount below use the
      // raw name.
      const heading = withRupeeSign(name);
      return {
        name,
        heading: text(texts[heading]) || heading,
        isAction: name === ACTION,
        isAmount: isAmount(name),
        isSticky: at === sticky,
      };
    });
  });

  protected readonly source = new TableRows();
  /** Nothing is said of rows before the first answer. */
  protected readonly isAnswered = signal(false);
  protected readonly texts = TEXTS;

  constructor() {
    // A newer request unsubscribes from the one before, so a late answer cannot overwrite a newer
    // one. The form data is copied before it is handed over, which leaves the request object
    // itself as it was.
    toObservable(this.request)
      .pipe(
        switchMap(({ formData, url }) =>
          this.requests.getSnapShotGenFormSearch({ ...formData }, url).pipe(
            catchError((failure: unknown) => {
              // Caught within the inner stream, a failure ends only its own request. Caught
              // further out, it would end the whole stream, and later requests would not be sent.
              this.services.showToast(text(failure));
              return EMPTY;
            }),
          ),
        ),
        takeUntilDestroyed(),
      )
      .subscribe(({ resp = {} }) => void this.take(resp));
  }

  /** A row with a single way on can be pressed as a whole. */
  protected wayOn({ actions }: TableRow): CellAction | undefined {
    // A row with two actions, or with one that is not a route, has no way on and gives undefined.
    const [only, ...more] = actions;
    return only && !more.length && readRowAction(only.text).kind === 'route' ? only : undefined;
  }

  /**
   * As an arrow function it keeps its component when it is passed on as a value.
   */
  protected readonly hasWayOn = (row: TableRow) => Boolean(this.wayOn(row));

  /**
   * Accepts undefined so that the result of wayOn() can be passed in directly.
   */
  protected press(action: CellAction | undefined): void {
    if (action) void this.actions.press(action, { scope: this.scope() });
  }

  private async take({ status, data, errDesc }: P2ResponseBody): Promise<void> {
    // Comes before the status is looked at, because a refused search has used up its proof as
    // well.
    this.services.proofs.renew('searched');
    // What was shown stays: it has not become wrong.
    if (status !== 'S') return this.services.showToast(refusalText(errDesc));
    const found = tableRows(data);
    // The rows are awaited before names and the answered flag change, so the headings do not run
    // ahead of them.
    await this.source.show(found);
    this.names.set(columnsOf(found));
    this.isAnswered.set(true);
    showTable(this.host);
  }
}

/** What a form draws for the registers that it finds. */
export const DATA_TABLE = new InjectionToken<Type<P2GenericDataTableComponent>>('DATA_TABLE', {
  // Unless something else is provided, the token gives this component. SearchResultsComponent
  // hands scope and request to whatever class it gets, so a replacement needs both inputs.
  factory: () => P2GenericDataTableComponent,
});
