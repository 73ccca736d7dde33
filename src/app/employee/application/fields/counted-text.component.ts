import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { FieldModule } from '../../../core/inputs/field.module';
import { HideCursorDirective } from '../../../core/inputs/hide-cursor.directive';
import { controlState, isLeftEmpty } from '../../../core/inputs/control-state';

/** A longer text with a limit, at which typing stops, and a counter. */
@Component({
  selector: 'app-counted-text',
  imports: [FieldModule, HideCursorDirective, ReactiveFormsModule, TranslatePipe],
  template: `
    <mat-form-field>
      <mat-label>{{ label() | translate }}</mat-label>
      <!-- As an attribute the limit only stops typing; the server's own longer texts stay valid. -->
      <textarea matInput hideCursor rows="3" [attr.maxlength]="limit()" [formControl]="control()"></textarea>
      <mat-hint>{{ 'MAX_CHAR_' + limit() | translate }}</mat-hint>
      <mat-hint align="end">{{ length() }}/{{ limit() }}</mat-hint>
      @if (isMissing()) {
        <mat-error>{{ required() | translate }}</mat-error>
      }
    </mat-form-field>
  `,
  styleUrl: './field.scss',
  styles: `
    textarea {
      min-height: 3lh;
      max-height: 6lh;
      field-sizing: content;
      resize: none;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CountedTextComponent {
  readonly control = input.required<FormControl<string>>();
  /** Translation keys. */
  readonly label = input.required<string>();
  readonly required = input('REQUIRED');
  readonly limit = input<400 | 500>(400);

  protected readonly length = controlState(this.control, () => this.control().value?.length ?? 0);
  protected readonly isMissing = isLeftEmpty(this.control);
}
