import { NgTemplateOutlet } from '@angular/common';
import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  Signal,
  TemplateRef,
  afterRenderEffect,
  contentChild,
  input,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { MatPaginator, MatPaginatorModule } from '@angular/material/paginator';
import { MatSortModule } from '@angular/material/sort';
import { switchMap, tap } from 'rxjs';
import { FieldModule } from '../../../core/inputs/field.module';
import { inPlace } from '../../../core/lists/in-steps';
import { TableRow } from '../table-row';
import { TableRows } from '../table-rows';

/** Of the table's visible width: a column that takes more would hide the others if it stayed in view. */
const MOST_KEPT = 2 / 3;

export interface TableColumn {
  readonly name: string;
  readonly heading: string;
  /** Drawn by the screen, and not sorted. */
  readonly isAction?: boolean;
  /** There is nothing to sort. */
  readonly isFixed?: boolean;
  readonly isAmount?: boolean;
  readonly isSticky?: boolean;
  /** Never broken into lines. */
  readonly isWhole?: boolean;
}

export interface TableTexts {
  readonly filter: string;
  readonly pages: string;
  /** In place of rows, when none holds what was sought. */
  readonly none: (sought: string) => string;
}

/** Rows by pages, sorted, and filtered by what is typed. A template within it draws the cells that hold actions. */
@Component({
  selector: 'app-row-table',
  imports: [FieldModule, MatPaginatorModule, MatSortModule, NgTemplateOutlet],
  templateUrl: './row-table.component.html',
  styleUrls: ['../../results/table.scss', './row-table.component.scss'],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class RowTableComponent {
  readonly source = input.required<TableRows>();
  readonly columns = input.required<readonly TableColumn[]>();
  readonly texts = input.required<TableTexts>();
  readonly pageSizes = input.required<readonly number[]>();
  readonly pageSize = input.required<number>();
  /** Whether a row can be pressed as a whole. */
  readonly opens = input<(row: TableRow) => boolean>(() => false);

  readonly pressed = output<TableRow>();

  protected readonly actions = contentChild.required<TemplateRef<{ $implicit: TableRow }>>(TemplateRef);
  private readonly paginator = viewChild.required(MatPaginator);
  private readonly frame = viewChild.required<ElementRef<HTMLElement>>('frame');

  private drawn: readonly TableRow[] = [];
  protected readonly shown: Signal<readonly TableRow[]> = toSignal(
    toObservable(this.source).pipe(
      switchMap((source) => source.connect()),
      switchMap((page) => inPlace(this.drawn, page)),
      tap((rows) => (this.drawn = rows)),
    ),
    { initialValue: [] },
  );
  protected readonly sought = signal('');
  protected readonly leavesRoom = signal(true);

  constructor() {
    afterRenderEffect(() => (this.source().paginator = this.paginator()));
    afterRenderEffect((onCleanup) => {
      this.columns();
      const frame = this.frame().nativeElement;
      const kept = frame.querySelector<HTMLElement>('th.sticky');
      if (!kept) return;
      const sizes = new ResizeObserver(() => this.leavesRoom.set(kept.offsetWidth <= MOST_KEPT * frame.clientWidth));
      for (const part of [frame, kept]) sizes.observe(part);
      onCleanup(() => sizes.disconnect());
    });
  }

  protected seek(text: string): void {
    this.sought.set(text);
    void this.source().seek(text);
    this.paginator().firstPage();
  }
}
