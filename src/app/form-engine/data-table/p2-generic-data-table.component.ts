/*
 * Sends each search request it is given and shows the answer as a table with pages, sorting and a
 * filter. An answer goes through take into source, which orders and filters the rows; the page
 * that source emits then passes through inPlace into shown, which the template can read. Column
 * names come from the answer, and their headings from the form in scope. Presses on actions are
 * handed to ROW_ACTIONS together with that scope.
 */
import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  Injector,
  Signal,
  afterNextRender,
  computed,
  inject,
  input,
  signal,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed, toObservable, toSignal } from '@angular/core/rxjs-interop';
import { MatPaginator, MatPaginatorModule } from '@angular/material/paginator';
import { MatSortModule } from '@angular/material/sort';
import { EMPTY, catchError, switchMap, tap } from 'rxjs';
import { inPlace } from '../../core/lists/in-steps';
import { FieldModule } from '../../core/inputs/field.module';
import { number, record, rows, text } from '../../core/request/answer';
import { REQUEST_CONTROLLER } from '../../receipt/core/portal-services';
import { P2ResponseBody } from '../../receipt/core/request/envelope';
import { ServerIconComponent } from '../../receipt/core/widgets/server-icon/server-icon.component';
import { readRowAction } from '../actions/row-action';
import { ROW_ACTIONS } from '../actions/row-actions.service';
import { SearchRequest } from '../form-screen/search/form-search.service';
import { FormServices } from '../form/form-services';
import { FormScope } from '../form/form-scope';
import { refusalText } from '../results/answer';
import { CellActionsComponent } from '../results/cell-actions/cell-actions.component';
import { CellAction, isAmount, withRupeeSign } from '../results/cells';
import { ACTION, TableRow } from './table-row';
import { TableRows } from './table-rows';

/** A long register: by pages, sorted, and filtered by what is typed. */
@Component({
  selector: 'app-p2-generic-data-table',
  imports: [CellActionsComponent, FieldModule, MatPaginatorModule, MatSortModule, ServerIconComponent],
  templateUrl: './p2-generic-data-table.component.html',
  styleUrls: ['../results/table.scss', './p2-generic-data-table.component.scss'],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2GenericDataTableComponent {
  private readonly requests = inject(REQUEST_CONTROLLER);
  private readonly services = inject(FormServices);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly injector = inject(Injector);
  protected readonly actions = inject(ROW_ACTIONS);

  readonly scope = input.required<FormScope>();
  /** Each new one is sent, also when it asks for the same. */
  readonly request = input.required<SearchRequest>();

  private readonly paginator = viewChild.required(MatPaginator);

  private readonly names = signal<readonly string[]>([]);
  /**
   * A heading's text is looked up under the result of withRupeeSign, not under the raw name;
   * without a text, that result is itself the heading.
   */
  protected readonly columns = computed(() => {
    const described = this.scope().form.columns;
    const texts = record(described['query']);
    const sticky = number(described['noOfStickyCols']);
    return this.names().map((name, at) => {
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
  /**
   * The rows last emitted to shown, from which inPlace starts towards the next page. The tap below
   * must keep it current, since a new page makes switchMap abandon a transition halfway, and the
   * next one has to start from what was really reached.
   */
  private drawn: readonly TableRow[] = [];
  protected readonly shown: Signal<readonly TableRow[]> = toSignal(
    this.source.connect().pipe(
      switchMap((page) => inPlace(this.drawn, page)),
      tap((rows) => (this.drawn = rows)),
    ),
    { initialValue: [] },
  );
  /** Nothing is said of rows before the first answer. */
  protected readonly isAnswered = signal(false);
  protected readonly sought = signal('');

  constructor() {
    // A newer request unsubscribes from the one before it, so a slow earlier answer can't replace
    // a later one.
    toObservable(this.request)
      .pipe(
        switchMap(({ formData, url }) =>
          this.requests.getSnapShotGenFormSearch({ ...formData }, url).pipe(
            catchError((failure: unknown) => {
              // The failure is caught inside the inner stream. Caught further out, it would end
              // the outer one, and later requests would no longer be sent.
              this.services.showToast(text(failure));
              return EMPTY;
            }),
          ),
        ),
        takeUntilDestroyed(),
      )
      .subscribe(({ resp = {} }) => void this.take(resp));
    // The paginator is a required view child, and reading it before the view exists would throw.
    afterNextRender(() => (this.source.paginator = this.paginator()));
  }

  protected seek(text: string): void {
    this.sought.set(text);
    void this.source.seek(text);
    // The filter may leave fewer pages than the one being viewed, so the reader starts again from
    // the first.
    this.paginator().firstPage();
  }

  /** A row with a single way on can be pressed as a whole. */
  protected wayOn({ actions }: TableRow): CellAction | undefined {
    // Exactly one action must be present, and of the kind 'route'. With two actions, or a single
    // one of another kind, the result is undefined, which press ignores.
    const [only, ...more] = actions;
    return only && !more.length && readRowAction(only.text).kind === 'route' ? only : undefined;
  }

  protected press(action: CellAction | undefined): void {
    if (action) void this.actions.press(action, { scope: this.scope() });
  }

  private async take({ status, data, errDesc }: P2ResponseBody): Promise<void> {
    // What was shown stays: it has not become wrong.
    if (status !== 'S') return this.services.showToast(refusalText(errDesc));
    // The rows may come directly or as the first member of an outer list: both [a, b] and [[a, b]]
    // give a and b.
    const found = rows(Array.isArray(data) && Array.isArray(data[0]) ? data[0] : data);
    await this.source.show(found.map((row) => new TableRow(row)));
    this.names.set(Object.keys(found[0] ?? {}));
    this.isAnswered.set(true);
    // After the await there is no injection context left, so the injector must be passed
    // explicitly. Scrolling waits for the render that follows the new names and isAnswered.
    afterNextRender(() => this.host.scrollIntoView({ behavior: 'smooth' }), {
      injector: this.injector,
    });
  }
}
