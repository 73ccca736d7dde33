/*
 * Binds a telephone input to the caller's text control and limits its input through the number
 * directive, with a length of 15. The messages come from the base class. This class adds no texts
 * for other errors, so apart from an empty field, an error is told only if the caller's `errors`
 * has a text for it.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { FieldModule } from '../../../core/inputs/field.module';
import { NumberOnlyDirective } from '../../../core/inputs/number-only.directive';
import { ApplicationField } from './application-field';

/** A telephone number of any country: up to 15 digits, kept as text for its leading zeros. */
@Component({
  selector: 'app-contact-field',
  imports: [FieldModule, NumberOnlyDirective, ReactiveFormsModule, TranslatePipe],
  template: `
    <!-- Afloat, because the longest labels would be cut on small phones. -->
    <mat-form-field floatLabel="always">
      <mat-label>{{ label() | translate }}</mat-label>
      <input matInput type="tel" numberOnly="number" [length]="15" [formControl]="control()" />
      @for (message of messages(); track message) {
        <mat-error>{{ message | translate }}</mat-error>
      }
    </mat-form-field>
  `,
  styleUrl: './field.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ContactFieldComponent extends ApplicationField {
  /**
   * Takes the place of the base's 'REQUIRED' as the default; a parent can still bind another key.
   */
  override readonly required = input('ERROR_CONTACT_NUMBER_REQUIRED');
}
