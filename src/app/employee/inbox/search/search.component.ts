import { ChangeDetectionStrategy, Component, DestroyRef, OnInit, inject, input, output, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup, ReactiveFormsModule } from '@angular/forms';
import { MatAutocomplete, MatAutocompleteTrigger, MatOption } from '@angular/material/autocomplete';
import { MatButton } from '@angular/material/button';
import { MatProgressSpinner } from '@angular/material/progress-spinner';
import { TranslatePipe } from '@ngx-translate/core';
import { EMPTY, Subject, catchError, finalize, map, switchMap, timer } from 'rxjs';
import { DialogsService } from '../../../core/dialogs/dialogs.service';
import { ReqResControllerService } from '../../../core/employee-requests/req-res-controller.service';
import { FieldModule } from '../../../core/inputs/field.module';
import { rows } from '../../../core/request/answer';
import { EmployeeSearchRow, SearchForm, toSearchRow } from './employee-search-row';

const SHORTEST_KEY = 4;
const PAUSE = 1000;
const MOST_ROWS = 20;

/** Proposes employees while an authority types, and reports the one picked. */
@Component({
  selector: 'app-search',
  imports: [
    FieldModule,
    MatAutocomplete,
    MatAutocompleteTrigger,
    MatButton,
    MatOption,
    MatProgressSpinner,
    ReactiveFormsModule,
    TranslatePipe,
  ],
  templateUrl: './search.component.html',
  styleUrl: './search.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SearchComponent implements OnInit {
  private readonly controller = inject(ReqResControllerService);
  private readonly dialogs = inject(DialogsService);

  /** The inbox's own record: what the field holds is written into it. */
  readonly searchForm = input.required<SearchForm>();
  /** The key of the employee picked, or empty text. */
  readonly searchResult = output<string>();

  protected readonly field = new FormControl<string | EmployeeSearchRow>('', { nonNullable: true });
  protected readonly form = new FormGroup({ searchInput: this.field });
  /** None until the servers have answered. */
  protected readonly empList = signal<readonly EmployeeSearchRow[] | undefined>(undefined);
  protected readonly searchLoader = signal(false);

  private readonly typed = new Subject<string>();
  protected isSteering = false;

  constructor() {
    this.typed
      .pipe(
        // An answer says nothing of a text that has changed since.
        switchMap((text) =>
          text.length < SHORTEST_KEY ? EMPTY : timer(PAUSE).pipe(switchMap(() => this.employeeSearchFilter(text))),
        ),
        takeUntilDestroyed(),
      )
      .subscribe((found) => this.empList.set(found.slice(0, MOST_ROWS)));
    this.field.valueChanges.pipe(takeUntilDestroyed()).subscribe((value) => (this.searchForm().searchInput = value));
    inject(DestroyRef).onDestroy(() => this.controller._demoReqCall.next());
  }

  ngOnInit(): void {
    this.field.setValue(this.searchForm().searchInput);
  }

  protected displayFn(value: string | EmployeeSearchRow): string {
    return typeof value === 'string' ? value : value.emp_first_name;
  }

  /** The keys that move through the proposals and close them are no typing, or they would empty the list. */
  protected noteSteering({ key, defaultPrevented }: KeyboardEvent, isOpen: boolean): void {
    const picks = key === 'Enter' && defaultPrevented;
    this.isSteering = key === 'ArrowUp' || key === 'ArrowDown' || picks || (key === 'Escape' && isOpen);
  }

  /** Also for what is pasted or dictated, which comes without a key. */
  protected employeeSearch(): void {
    this.empList.set(undefined);
    this.typed.next(this.text());
  }

  protected isTooShort(): boolean {
    return this.text() !== '' && this.text().length < SHORTEST_KEY;
  }

  protected searchUser(): void {
    this.searchResult.emit(this.picked()?.key ?? '');
  }

  protected picked(): EmployeeSearchRow | undefined {
    return typeof this.field.value === 'string' ? undefined : this.field.value;
  }

  /** Empty when the field holds somebody who was picked. */
  private text(): string {
    return typeof this.field.value === 'string' ? this.field.value : '';
  }

  private employeeSearchFilter(srcKey: string) {
    this.searchLoader.set(true);
    const req = { srcKey, maxLimit: String(MOST_ROWS), startIndex: '0' };
    return this.controller.getLov({ id: 'empSearchInbox', req }).pipe(
      map((data) => rows(data).map(toSearchRow)),
      catchError((text: string) => {
        this.dialogs.showToast(text);
        return EMPTY;
      }),
      finalize(() => this.searchLoader.set(false)),
    );
  }
}
