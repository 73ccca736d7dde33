/*
 * Binds free text to the caller's control, in a single-line input or a textarea of three rows,
 * with label and messages from the base class. It sets no limit on the length.
 */
import { ChangeDetectionStrategy, Component, booleanAttribute, input } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { FieldModule } from '../../../core/inputs/field.module';
import { ApplicationField } from './application-field';

/** One line of text, or as many as it takes. */
@Component({
  selector: 'app-text-field',
  imports: [FieldModule, ReactiveFormsModule, TranslatePipe],
  template: `
    <mat-form-field>
      <mat-label>{{ label() | translate }}</mat-label>
      @if (multiline()) {
        <textarea matInput rows="3" [formControl]="control()"></textarea>
      } @else {
        <input matInput [formControl]="control()" />
      }
      @for (message of messages(); track message) {
        <mat-error>{{ message | translate }}</mat-error>
      }
    </mat-form-field>
  `,
  styleUrl: './field.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TextFieldComponent extends ApplicationField {
  /**
   * Both elements share one control, so a switch keeps the text. A single-line input shows a
   * stored text without its line breaks.
   */
  readonly multiline = input(false, { transform: booleanAttribute });
}
