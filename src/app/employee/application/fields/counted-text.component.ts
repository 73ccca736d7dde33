/*
 * Binds a textarea to the caller's control and shows below it how much of the limit is used. With
 * `cuts` the browser stops typing at the limit; without it the attribute is left out and only the
 * control's validators can object. The counter follows the control's value, not the element.
 */
import { ChangeDetectionStrategy, Component, booleanAttribute, input } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { FieldModule } from '../../../core/inputs/field.module';
import { controlState } from '../../../core/inputs/control-state';
import { ApplicationField } from './application-field';

/** A longer text with a limit, at which typing usually stops, and a counter. */
@Component({
  selector: 'app-counted-text',
  imports: [FieldModule, ReactiveFormsModule, TranslatePipe],
  template: `
    <mat-form-field>
      <mat-label>{{ label() | translate }}</mat-label>
      <!-- As an attribute the limit only stops typing; the server's own longer texts stay valid. -->
      <textarea matInput rows="3" [attr.maxlength]="cuts() ? limit() : null" [formControl]="control()"></textarea>
      <mat-hint>{{ 'MAX_CHAR_' + limit() | translate }}</mat-hint>
      <mat-hint align="end">{{ length() }}/{{ limit() }}</mat-hint>
      @for (message of messages(); track message) {
        <mat-error>{{ message | translate }}</mat-error>
      }
    </mat-form-field>
  `,
  styleUrl: './field.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CountedTextComponent extends ApplicationField {
  /**
   * The number is also part of the hint's translation key, such as 'MAX_CHAR_400', so another
   * limit needs a text of its own besides the wider type.
   */
  readonly limit = input<400 | 500>(400);
  /** Otherwise the control's own check says when the text is too long. */
  readonly cuts = input(true, { transform: booleanAttribute });

  /**
   * A control that holds null counts as 0. A stored text of 450 characters shows 450/400.
   */
  protected readonly length = controlState(this.control, () => this.control().value?.length ?? 0);
}
