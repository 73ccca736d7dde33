import { ChangeDetectionStrategy, Component, input, signal } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { EqualValidator } from '../../../../core/inputs/equal-validator.directive';
import { FieldModule } from '../../../../core/inputs/field.module';
import { followControl } from '../../../../core/inputs/follow-control';
import { NumberOnlyDirective } from '../../../../core/inputs/number-only.directive';
import { PasswordVisibilityComponent } from '../../../../core/inputs/password-visibility/password-visibility.component';

/** A password or a QPIN, masked until the user wants to see it. */
@Component({
  selector: 'p2-secret-field',
  imports: [EqualValidator, FieldModule, NumberOnlyDirective, PasswordVisibilityComponent, ReactiveFormsModule],
  template: `
    <mat-form-field>
      <mat-label>{{ label() }}</mat-label>
      <input
        matInput
        [attr.inputmode]="isPin() ? 'numeric' : null"
        [autocomplete]="isPin() ? 'off' : 'new-password'"
        [formControl]="control()"
        [length]="4"
        [numberOnly]="isPin() ? 'number' : ''"
        [placeholder]="placeholder() ?? 'Enter'"
        [readonly]="readonly()"
        [type]="hide() ? 'password' : 'text'"
        [validateEqual]="repeats()"
      />
      <p2-password-visibility matSuffix [(hide)]="hide" />
      @if (hint(); as hint) {
        <mat-hint>{{ hint }}</mat-hint>
      }
      @if (message(); as message) {
        <mat-error>{{ message }}</mat-error>
      }
    </mat-form-field>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SecretFieldComponent {
  readonly control = input.required<FormControl<string>>();
  readonly label = input.required<string>();
  readonly isPin = input.required<boolean>();
  readonly placeholder = input<string>();
  readonly hint = input<string>();
  readonly message = input<string>();
  readonly readonly = input(false);
  /** The name of the control that it must repeat. */
  readonly repeats = input('');

  protected readonly hide = signal(true);

  constructor() {
    followControl(this.control);
  }
}
