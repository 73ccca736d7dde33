import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { FieldModule } from '../../../core/inputs/field.module';
import { HideCursorDirective } from '../../../core/inputs/hide-cursor.directive';
import { isLeftEmpty } from '../../../core/inputs/control-state';
import { NumberOnlyDirective } from '../../../core/inputs/number-only.directive';

/** A telephone number of any country: up to 15 digits, kept as text for its leading zeros. */
@Component({
  selector: 'app-contact-field',
  imports: [FieldModule, HideCursorDirective, NumberOnlyDirective, ReactiveFormsModule, TranslatePipe],
  template: `
    <!-- Afloat, because the longest labels would be cut on small phones. -->
    <mat-form-field floatLabel="always">
      <mat-label>{{ label() | translate }}</mat-label>
      <input matInput hideCursor type="tel" numberOnly="number" [length]="15" [formControl]="control()" />
      @if (isMissing()) {
        <mat-error>{{ 'ERROR_CONTACT_NUMBER_REQUIRED' | translate }}</mat-error>
      }
    </mat-form-field>
  `,
  styleUrl: './field.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ContactFieldComponent {
  readonly control = input.required<FormControl<string>>();
  /** A translation key. */
  readonly label = input.required<string>();

  protected readonly isMissing = isLeftEmpty(this.control);
}
