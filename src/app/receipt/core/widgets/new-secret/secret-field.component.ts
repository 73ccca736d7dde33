/*
 * Draws one masked field around a control that the parent owns; the component stores no value
 * itself. With isPin set it asks for a numeric keyboard, passes 'number' and a length of 4 to the
 * number directive and turns autocompletion off; otherwise it invites a new password. The matcher
 * decides when the field looks faulty, and thereby when the form field swaps its hint for an error
 * text.
 */
import { ChangeDetectionStrategy, Component, input, model } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { ErrorStateMatcher } from '@angular/material/core';
import { IconComponent } from '../../../../core/icon/icon.component';
import { EqualValidator } from '../../../../core/inputs/equal-validator.directive';
import { FieldModule } from '../../../../core/inputs/field.module';
import { followControl } from '../../../../core/inputs/follow-control';
import { NumberOnlyDirective } from '../../../../core/inputs/number-only.directive';
import { PasswordVisibilityComponent } from '../../../../core/inputs/password-visibility/password-visibility.component';

/** A password or a QPIN, masked until the user wants to see it. */
@Component({
  selector: 'p2-secret-field',
  imports: [
    EqualValidator,
    FieldModule,
    IconComponent,
    NumberOnlyDirective,
    PasswordVisibilityComponent,
    ReactiveFormsModule,
  ],
  template: `
    <mat-form-field>
      <mat-label>{{ label() }}</mat-label>
      @if (icon(); as icon) {
        <app-icon matPrefix [path]="icon" />
      }
      <input
        matInput
        [attr.inputmode]="isPin() ? 'numeric' : null"
        [autocomplete]="isPin() ? 'off' : 'new-password'"
        [errorStateMatcher]="matcher"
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
      } @else if (control().hasError('required')) {
        <mat-error>{{ label() }} is required.</mat-error>
      }
    </mat-form-field>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SecretFieldComponent {
  readonly control = input.required<FormControl<string>>();
  readonly label = input.required<string>();
  readonly isPin = input.required<boolean>();
  /**
   * Left undefined, it reads "Enter".
   */
  readonly placeholder = input<string>();
  readonly hint = input<string>();
  /**
   * Takes precedence over the text for a missing value. It appears once the matcher reports an
   * error, not merely because it is set.
   */
  readonly message = input<string>();
  readonly readonly = input(false);
  /** The name of the control that it must repeat. */
  readonly repeats = input('');

  readonly icon = input<string>();
  /**
   * A model, so that a parent may bind it and show or mask several fields together.
   */
  readonly hide = model(true);

  /** A wrong repetition is told at once. */
  protected readonly matcher: ErrorStateMatcher = {
    // An ordinary field waits until it has been touched. A repetition is marked from its first
    // character on, but not while it is still empty and untouched.
    isErrorState: (control) =>
      Boolean(control?.invalid && (control.touched || (this.repeats() && control.value !== ''))),
  };

  constructor() {
    // The signal itself is handed over, not its value: a required input can't be read yet while
    // the constructor runs.
    followControl(this.control);
  }
}
