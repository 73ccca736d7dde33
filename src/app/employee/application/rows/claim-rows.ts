import { AbstractControl, FormArray, FormControl, FormGroup } from '@angular/forms';
import { controlState } from '../../../core/inputs/control-state';

interface RowMarks {
  /** The server's; empty until the row has been saved. */
  id: FormControl<string>;
  /** "D" keeps a stored row, unseen and unchecked, until a save has told the server of its end. */
  deleteFlag: FormControl<string>;
}

export type ClaimRow<Fields extends Record<string, AbstractControl>> = FormGroup<Fields & RowMarks>;

/** What happens to a stored row that the user deletes. */
export type RowDeletion = 'marks' | 'removes';

/** Rows of a claim that the server keeps one by one. Needs an injection context. */
export class ClaimRows<Fields extends Record<string, AbstractControl>> extends FormArray<ClaimRow<Fields>> {
  readonly shown = controlState(
    () => this,
    () => this.live(),
  );

  constructor(
    private readonly fields: () => Fields,
    private readonly deletion: RowDeletion,
  ) {
    super([]);
  }

  live(): ClaimRow<Fields>[] {
    return this.controls.filter((row) => marksOf(row).deleteFlag.value !== 'D');
  }

  add(): ClaimRow<Fields> {
    const row = this.newRow();
    this.push(row);
    return row;
  }

  delete(row: ClaimRow<Fields>): void {
    this.markAsDirty();
    const { id, deleteFlag } = marksOf(row);
    if (this.deletion === 'marks' && id.value) {
      deleteFlag.setValue('D');
      row.disable();
    } else {
      this.removeAt(this.controls.indexOf(row));
    }
  }

  /** Replaces all rows by stored ones. */
  fill(rows: readonly Parameters<ClaimRow<Fields>['patchValue']>[0][]): void {
    this.clear({ emitEvent: false });
    for (const values of rows) {
      const row = this.newRow();
      row.patchValue(values, { emitEvent: false });
      if (marksOf(row).deleteFlag.value === 'D') row.disable();
      this.push(row, { emitEvent: false });
    }
    this.updateValueAndValidity();
  }

  private newRow(): ClaimRow<Fields> {
    const text = (value = '') => new FormControl(value, { nonNullable: true });
    return new FormGroup({ ...this.fields(), id: text(), deleteFlag: text('I') }) as ClaimRow<Fields>;
  }
}

function marksOf(row: FormGroup): RowMarks {
  return row.controls as unknown as RowMarks;
}
