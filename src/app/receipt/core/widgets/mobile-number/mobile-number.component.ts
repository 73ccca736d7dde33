/*
 * Draws the field for a ten-digit mobile number and makes the control behind it. The host calls
 * `mobileNumberControl`, keeps the result in its own form and passes it in, so value and errors
 * belong to the host, and the component only words the errors.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { FormControl, ReactiveFormsModule, Validators } from '@angular/forms';
import { FieldModule } from '../../../../core/inputs/field.module';
import { followControl } from '../../../../core/inputs/follow-control';
import { NumberOnlyDirective } from '../../../../core/inputs/number-only.directive';

/**
 * The pattern, the template's `length` and the text for `minlength` repeat this number, so they
 * have to change along with it.
 */
const LENGTH = 10;

export function mobileNumberControl(): FormControl<string> {
  // An empty value fails `required` alone, as the other two validators skip it. '98765' fails both
  // `minlength` and `pattern`, '1234567890' only `pattern`, for its first digit.
  return new FormControl('', {
    nonNullable: true,
    validators: [Validators.required, Validators.minLength(LENGTH), Validators.pattern(/^[6-9][0-9]{9}$/)],
  });
}

/** Of an account that is about to be made or recovered. The host makes the control (`mobileNumberControl`). */
@Component({
  selector: 'p2-mobile-number',
  imports: [FieldModule, NumberOnlyDirective, ReactiveFormsModule],
  template: `
    <mat-form-field>
      <mat-label>Mobile No</mat-label>
      <input
        matInput
        autocomplete="off"
        length="10"
        numberOnly="number"
        type="tel"
        [formControl]="control()"
        [placeholder]="placeholder()"
      />
      <mat-hint>{{ hint() }}</mat-hint>
      @if (control().hasError('required')) {
        <mat-error>{{ name() }} is required.</mat-error>
      }
      @if (control().hasError('minlength')) {
        <mat-error>{{ name() }} must be at least 10 characters long.</mat-error>
      }
      @if (control().hasError('pattern')) {
        <mat-error>{{ name() }} must be valid.</mat-error>
      }
    </mat-form-field>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MobileNumberComponent {
  readonly control = input.required<FormControl<string>>();
  readonly placeholder = input.required<string>();
  readonly hint = input.required<string>();
  /** In messages. */
  readonly name = input('Mobile No');

  constructor() {
    followControl(this.control);
  }
}
