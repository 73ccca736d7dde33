/*
 * Puts the row choice into a Material dialog: the data given on opening goes in, and what the
 * choice submits closes the dialog as its result. Of the description only columns, close button
 * and `required` are used here; `locked` and `none` must be heeded by whoever opens it.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { MAT_DIALOG_DATA, MatDialogRef } from '@angular/material/dialog';
import { ChoiceDialog } from './choice-dialogs';
import { RowChoiceComponent } from './row-choice.component';

export interface RowChoiceData<Row extends object> {
  dialog: ChoiceDialog<Row>;
  /**
   * Of the same type as the columns' fields, so a column can only name a property that the rows
   * have.
   */
  rows: readonly Row[];
}

@Component({
  selector: 'app-row-choice-dialog',
  imports: [RowChoiceComponent],
  template: `
    <app-row-choice
      [columns]="data.dialog.columns"
      [rows]="data.rows"
      [closeName]="data.dialog.closeName"
      [required]="data.dialog.required"
      (submitted)="opened.close($event)"
    />
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class RowChoiceDialogComponent<Row extends object> {
  protected readonly opened = inject<MatDialogRef<RowChoiceDialogComponent<Row>, Row>>(MatDialogRef);
  protected readonly data = inject<RowChoiceData<Row>>(MAT_DIALOG_DATA);
}
