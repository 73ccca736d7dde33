import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { FormControl, FormGroupDirective, NgForm, ReactiveFormsModule } from '@angular/forms';
import { ErrorStateMatcher } from '@angular/material/core';
import { TranslatePipe } from '@ngx-translate/core';
import { EqualValidator } from '../../../core/inputs/equal-validator.directive';
import { FieldModule } from '../../../core/inputs/field.module';
import { followControl } from '../../../core/inputs/follow-control';
import { MatFormFieldRequiredDirective } from '../../../core/inputs/mat-form-field-required.directive';
import { NumberOnlyDirective } from '../../../core/inputs/number-only.directive';
import { ACCOUNT_FIELDS, AccountField, AccountFieldName } from '../account-fields';

const AUTOCOMPLETE = { mobile: 'tel-national', mpin: 'off', otp: 'one-time-code', text: 'off' };

/** A wrong confirmation is told as soon as it is complete, all else once the field was left or the form submitted. */
class FaultsInTime extends ErrorStateMatcher {
  override isErrorState(control: FormControl | null, form: FormGroupDirective | NgForm | null): boolean {
    const differs = control?.errors?.['validateEqual'] === false;
    return super.isErrorState(control, form) || (differs && control.dirty && !control.hasError('pattern'));
  }
}

@Component({
  selector: 'app-account-field',
  imports: [
    EqualValidator,
    FieldModule,
    MatFormFieldRequiredDirective,
    NumberOnlyDirective,
    ReactiveFormsModule,
    TranslatePipe,
  ],
  templateUrl: './account-field.component.html',
  styleUrl: './account-field.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AccountFieldComponent {
  readonly field = input.required<AccountFieldName>();
  readonly control = input.required<FormControl<string>>();
  /** In place of the field's own label, as it is to be shown. */
  readonly text = input('');

  protected readonly rules = computed<AccountField>(() => ACCOUNT_FIELDS[this.field()]);
  protected readonly autocomplete = computed(() => AUTOCOMPLETE[this.rules().takes]);
  protected readonly faultsInTime = new FaultsInTime();

  constructor() {
    followControl(this.control);
  }

  protected get message(): string {
    return (this.control().hasError('required') ? this.rules().empty : this.rules().wrong) ?? '';
  }
}
