/*
 * Lets the user correct found records in a table, tick them and send them together. `send` looks
 * at all rows before it saves the ticked ones; if one is invalid, it has the whole list drawn,
 * since a row must be on the page before its field can be focused. `reset` blanks the open fields
 * of each row. Apart from these, every focus and every rise of the keyboard scrolls the focused
 * field out from under the floating buttons and the column of actions.
 */
import { Location, UpperCasePipe } from '@angular/common';
import {
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  ElementRef,
  Injector,
  afterNextRender,
  computed,
  inject,
  input,
  viewChild,
  viewChildren,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { MatButton } from '@angular/material/button';
import { fromEvent, merge } from 'rxjs';
import { firstInvalid } from '../../../core/inputs/first-invalid';
import { keyboardUp } from '../../../core/inputs/keyboard-up';
import { GrowingListDirective } from '../../../core/lists/growing-list.directive';
import { NearScreen } from '../../../core/lists/near-screen';
import { P2DialogsService } from '../../core/dialogs/p2-dialogs.service';
import { FormFlow } from '../actions/form-flow';
import { INCOMPLETE } from '../../../form-engine/form/problems';
import { FormSave } from '../actions/form-save.service';
import { FIELD_KINDS } from '../../../form-engine/fields/field-kinds';
import { CHECKED, Field } from '../../../form-engine/form/field';
import { FieldValue, valueText } from '../../../form-engine/form/held-value';
import { CHILD_KINDS } from '../form-screen/kinds/answer-kinds';
import { P2GenericFormService } from '../form-screen/p2-generic-form.service';
import { ChildRow } from './child-row';
import { ChildRowComponent } from './child-row.component';
import { ChildRows } from './child-rows';

/** Pixels between a field and the buttons below it. */
const GAP = 8;

/** Records that a search has found, to be corrected in their table, ticked and sent together. */
@Component({
  selector: 'app-p2-generic-form-child-search',
  imports: [ChildRowComponent, GrowingListDirective, MatButton, UpperCasePipe],
  templateUrl: './p2-generic-form-child-search.component.html',
  styleUrls: ['../../../form-engine/results/table.scss', './p2-generic-form-child-search.component.scss'],
  providers: [NearScreen, { provide: FIELD_KINDS, useValue: CHILD_KINDS }],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2GenericFormChildSearchComponent {
  private readonly actions = inject(FormFlow);
  private readonly saving = inject(FormSave);
  private readonly services = inject(P2GenericFormService);
  private readonly dialogs = inject(P2DialogsService);
  private readonly location = inject(Location);
  private readonly injector = inject(Injector);
  private readonly destroyRef = inject(DestroyRef);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  readonly rows = input.required<ChildRows>();

  private readonly list = viewChild.required<GrowingListDirective<ChildRow>>(GrowingListDirective);
  /**
   * The rows on the page so far. The list grows as it is scrolled, so a row of `rows` may have no
   * component here yet.
   */
  private readonly drawn = viewChildren(ChildRowComponent);
  private readonly bar = viewChild.required<ElementRef<HTMLElement>>('bar');
  /**
   * The helper that leads to a field on the page, not the method of `ChildRows` that finds a row.
   */
  private readonly showFirstInvalid = firstInvalid();
  protected readonly pressed = this.actions.pressed;
  /** Codes can't be asked for here, and without one such rows can't be sent. */
  protected readonly asksCode = computed(() =>
    this.rows().child.fields.some(({ type }) => type === 'otp' || type === 'temp_pswd'),
  );

  /**
   * `takeUntilDestroyed` has no argument here and so needs the injection context of the
   * constructor.
   */
  constructor() {
    // A frame later: the tap that gave the focus must still find its field.
    merge(fromEvent(this.host, 'focusin'), keyboardUp)
      .pipe(takeUntilDestroyed())
      .subscribe(() => requestAnimationFrame(() => this.uncoverFocus()));
  }

  /** The buttons and the column of actions float over the rows, and the browser takes what is behind them for seen. */
  private uncoverFocus(): void {
    // A text field matches `:focus-visible` after a tap too, not just after the Tab key.
    const focused = this.host.querySelector('td :focus-visible');
    if (!focused) return;
    const bar = this.bar().nativeElement;
    // The lowest point a field may reach. With a window of 800, a bar 56 high at the bottom edge
    // and the gap of 8, that is 736, so a field that ends at 760 moves the page by 24.
    const free = innerHeight - parseFloat(getComputedStyle(bar).bottom) - bar.offsetHeight - GAP;
    const { bottom, right } = (focused.closest('mat-form-field') ?? focused).getBoundingClientRect();
    if (bottom > free) scrollBy(0, bottom - free);
    // A focus within the actions themselves can't be covered by them. Then, as in a row without
    // actions, the edge is infinite and nothing moves sideways.
    const actions = focused.closest('.acts') ? null : focused.closest('tr')?.querySelector('.acts');
    const edge = actions ? actions.getBoundingClientRect().left - GAP : Infinity;
    // Sideways it is the table's frame that scrolls, not the page. With the actions starting at
    // 300 the edge is 292, and a field that ends at 320 moves the frame by 28.
    if (right > edge) focused.closest('.frame')!.scrollLeft += right - edge;
  }

  /**
   * The order matters: nothing ticked ends it first, then an invalid row, and just a table without
   * either is saved.
   */
  protected send(field: Field): void {
    void this.actions.press(field, async () => {
      const rows = this.rows();
      if (!rows.picked().length) return this.services.showToast('You have not done any changes');
      // Asked of all rows, so a row that isn't ticked can hold back those that are.
      const invalid = rows.firstInvalid();
      if (!invalid) return this.saving.saveRows(rows, `api/json/${field.action}`);
      for (const { scope } of rows.picked()) scope.isSubmitTried.set(true);
      this.services.showToast(INCOMPLETE);
      await this.list().complete();
      // The user may have left while the list was being completed, and a render callback can't be
      // registered with a destroyed injector.
      if (this.destroyRef.destroyed) return;
      // The rows just added get their components with the next render. After the `await` there is
      // no injection context any more, so the injector is passed along.
      afterNextRender({ read: () => this.reveal(invalid) }, { injector: this.injector });
    });
  }

  /**
   * Rows are matched by identity. The row draws all its editors first, because the search for the
   * invalid field that follows can only focus what is on the page.
   */
  private reveal(row: ChildRow): void {
    this.drawn()
      .find((drawn) => drawn.row() === row)
      ?.drawAll();
    this.showFirstInvalid();
  }

  protected reset(field: Field): void {
    void this.actions.press(field, async () => this.empty(), { sends: false });
  }

  /**
   * Works on all rows, ticked or not, and leaves the ticks as they are.
   */
  private empty(): void {
    const edited = this.rows().edited();
    for (const { scope, rules } of this.rows().rows) {
      scope.isSubmitTried.set(false);
      // Whether a field is closed is asked for each row, since a column that can be changed may
      // still be closed in one of them. Closed fields keep their values.
      const open = edited
        .map((id) => scope.state(id)!)
        .filter((state) => CHECKED.has(state.field.type) && !scope.isClosed(state));
      scope.apply(open.map(({ field: { id } }) => ({ id, value: '' })));
      // Blank again, the field no longer counts as one the user has been to.
      for (const { field } of open) scope.record.control(field.id).markAsUntouched();
      rules.startAgain(open.map(({ field }) => field.id));
    }
  }

  /**
   * Goes by what was found, so values without a column of their own are listed too. The labels are
   * bare ids; the form's texts go along for the dialog to map them.
   */
  protected showAll(row: ChildRow): void {
    const entries = Object.keys(row.found).map((id) => ({
      label: id,
      val: valueText(row.scope.state(id), row.value(id) as FieldValue),
    }));
    void this.dialogs.conFirmForm(entries, {
      viewOnly: true,
      titlecaseFlag: false,
      queryMappingObj: this.rows().texts,
    });
  }

  /**
   * Any operation but `back` is ignored here.
   */
  protected run(operation: string): void {
    if (operation === 'back') this.location.back();
  }
}
