import { ChangeDetectionStrategy, Component } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { MatOption, MatSelect } from '@angular/material/select';
import { FieldModule } from '../../../core/inputs/field.module';
import { MultiSelectField } from '../../form/field';
import { ListOption } from '../../form/form-metadata';
import { FieldComponent } from '../field-component';

/** Stands outside the form's validity: what is wrong with it is never told. */
@Component({
  selector: 'app-multi-select',
  imports: [FieldModule, MatOption, MatSelect, ReactiveFormsModule],
  template: `
    <mat-form-field>
      <mat-label>{{ field.label }}</mat-label>
      <mat-select
        multiple
        [placeholder]="field.label"
        [formControl]="control"
        [errorStateMatcher]="this"
        [compareWith]="isSame"
        (selectionChange)="chosen()"
      >
        @for (option of state.options(); track option.key) {
          <mat-option [value]="option">{{ option.val }}</mat-option>
        }
      </mat-select>
      @if (field.hint) {
        <mat-hint align="end" [style.color]="field.hintColor">{{ field.hint }}</mat-hint>
      }
    </mat-form-field>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MultiSelectComponent extends FieldComponent<MultiSelectField> {
  protected readonly isSame = (one: ListOption, other: ListOption) => one.key === other.key;
}
