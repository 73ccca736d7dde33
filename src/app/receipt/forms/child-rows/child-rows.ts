import { Signal, computed, signal } from '@angular/core';
import { Raw, record } from '../../../core/request/answer';
import { ChildFormSettings } from '../../../form-engine/form/child-form-settings';
import { Field, Form } from '../../../form-engine/form/field';
import { FieldState } from '../../../form-engine/form/field-state';
import { CHILD_ROW } from '../../../form-engine/form/form-profile';
import { FormServices } from '../../../form-engine/form/form-services';
import { ChildColumn, ColumnPlan, columnsOf, planColumns } from './child-columns';
import { ChildRow } from './child-row';
import { SharedLists } from './shared-lists';

/** What a search found of the records that belong to a form. */
export interface FoundRecords {
  readonly records: readonly Raw[];
  /** What each of them is edited with. */
  readonly child: Form;
  readonly settings: ChildFormSettings | undefined;
  /** The form's description of its columns. */
  readonly described: Raw;
}

/** Records that were found, to be edited and sent together. Every answer starts with none ticked. */
export class ChildRows {
  readonly child: Form;
  readonly texts: Readonly<Record<string, string>>;
  readonly plan: ColumnPlan;
  readonly columns: Signal<readonly ChildColumn[]>;
  readonly buttons: Signal<readonly Field[]>;
  readonly mayTick: boolean;
  /** The ids of the columns that can be changed. */
  readonly edited = computed(() =>
    this.columns()
      .filter(({ editor }) => editor !== undefined)
      .map(({ id }) => id),
  );

  private readonly ticked = signal<ReadonlySet<ChildRow>>(new Set());
  /** In the order in which they were ticked. */
  readonly picked = computed(() => [...this.ticked()]);

  /** So many rows take a slow phone a while: the generator pauses after each. */
  static *prepare(found: FoundRecords, services: FormServices): Generator<void, ChildRows> {
    const states = found.child.fields.map((field) => new FieldState(field, CHILD_ROW));
    const lists = new SharedLists(services);
    const rows: ChildRow[] = [];
    for (const record of found.records) {
      rows.push(new ChildRow(record, found.child, states, lists.services));
      yield;
    }
    lists.end();
    return new ChildRows(found, states, rows);
  }

  private constructor(
    { records, child, settings, described }: FoundRecords,
    states: readonly FieldState[],
    readonly rows: readonly ChildRow[],
  ) {
    this.child = child;
    this.texts = record(described['query']) as Record<string, string>;
    this.plan = planColumns(described, records[0] ?? {}, child);
    this.columns = computed(() => columnsOf(states, described, this.plan));
    this.buttons = computed(() =>
      states
        .filter(({ shown, field: { type } }) => (type === 'button' || type === 'reset') && shown())
        .map(({ field }) => field),
    );
    this.mayTick = settings?.ticksRows ?? false;
  }

  isPicked(row: ChildRow): boolean {
    return this.ticked().has(row);
  }

  pick(row: ChildRow, isPicked: boolean): void {
    const ticked = new Set(this.ticked());
    if (isPicked) ticked.add(row);
    else ticked.delete(row);
    this.ticked.set(ticked);
  }

  /** The first row that can't be sent as it stands. */
  firstInvalid(rows = this.rows): ChildRow | undefined {
    return rows.find(({ scope }) => this.edited().some((id) => scope.problemsOf(id).length));
  }

  /** Whether there are any to send, all in order. */
  arePicked(): boolean {
    return this.picked().length > 0 && !this.firstInvalid(this.picked());
  }

  stop(): void {
    for (const { rules } of this.rows) rules.stop();
  }
}
