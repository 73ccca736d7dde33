/*
 * Shows a question with its answers as radio buttons bound to the caller's control. Unlike its
 * neighbours it doesn't extend the common field class, so it shows no error messages, and the star
 * behind the label stands whatever validators the control has. The visible label is hidden from
 * screen readers, because the group carries the same text as its own label.
 */
import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { MatRadioModule } from '@angular/material/radio';
import { TranslatePipe } from '@ngx-translate/core';
import { ChoiceOption, YES_NO } from './choice-field.component';

/** A question with so few answers that all of them stand open. */
@Component({
  selector: 'app-radio-field',
  imports: [MatRadioModule, ReactiveFormsModule, TranslatePipe],
  template: `
    <p aria-hidden="true">{{ label() | translate }} *</p>
    <mat-radio-group [attr.aria-label]="label() | translate" [formControl]="control()" (change)="chosen.emit()">
      @for (option of options(); track option.value) {
        <mat-radio-button [value]="option.value">{{
          option.key === undefined ? option.name : (option.key | translate)
        }}</mat-radio-button>
      }
    </mat-radio-group>
  `,
  styles: `
    :host {
      display: block;
    }

    p {
      margin: 0;
      font: var(--mat-sys-body-medium);
    }

    mat-radio-group {
      display: flex;
      flex-wrap: wrap;
      column-gap: 24px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class RadioFieldComponent {
  /**
   * A value that matches none of the options, such as an empty text between 'Y' and 'N', leaves
   * all buttons unchecked.
   */
  readonly control = input.required<FormControl<string>>();
  /** A translation key. */
  readonly label = input.required<string>();
  /**
   * Without a binding it is a yes-or-no question. Values must differ, as the list is tracked by
   * them.
   */
  readonly options = input<readonly ChoiceOption[]>(YES_NO);
  /** By the user: the control's value is the new one already. */
  readonly chosen = output();
}
