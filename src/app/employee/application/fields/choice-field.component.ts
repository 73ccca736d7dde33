/*
 * Lets the user pick one of several options in a select bound to the caller's form control. The
 * control takes the option's value, while the text shown is either the option's name as it stands
 * or its translated key. Label and messages come from the base class, and `chosen` tells the
 * parent that the user has picked.
 */
import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { MatOption, MatSelect } from '@angular/material/select';
import { TranslatePipe } from '@ngx-translate/core';
import { FieldModule } from '../../../core/inputs/field.module';
import { ApplicationField } from './application-field';

/** Named in the server's words, or by a translation key. */
export type ChoiceOption<Value = string> = { value: Value } & ({ name: string; key?: never } | { key: string });

/**
 * The control gets 'Y' or 'N', not a boolean; only the texts are translated.
 */
export const YES_NO: readonly ChoiceOption[] = [
  { value: 'Y', key: 'YES_BTN' },
  { value: 'N', key: 'NO_BTN' },
];

/** One of several options. */
@Component({
  selector: 'app-choice-field',
  imports: [FieldModule, MatOption, MatSelect, ReactiveFormsModule, TranslatePipe],
  template: `
    <mat-form-field>
      <mat-label>{{ label() | translate }}</mat-label>
      <mat-select [formControl]="control()" (selectionChange)="chosen.emit()">
        @for (option of options(); track option.value) {
          <mat-option [value]="option.value">{{
            option.key === undefined ? option.name : (option.key | translate)
          }}</mat-option>
        }
      </mat-select>
      @for (message of messages(); track message) {
        <mat-error>{{ message | translate }}</mat-error>
      }
    </mat-form-field>
  `,
  styleUrl: './field.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ChoiceFieldComponent<Value = string> extends ApplicationField<Value> {
  /**
   * Values must differ from one another, since the list is tracked by them and the select finds
   * its option by them. An option with a `key` is shown translated, one without it by its `name`.
   */
  readonly options = input.required<readonly ChoiceOption<Value>[]>();
  /** By the user: the control's value is the new one already. */
  readonly chosen = output();
}
