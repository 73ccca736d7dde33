import { ChangeDetectionStrategy, Component, inject, output, signal } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { FieldModule } from '../../../core/inputs/field.module';
import { PasswordVisibilityComponent } from '../../../core/inputs/password-visibility/password-visibility.component';
import { P2CryptographyService } from '../../core/cryptography/p2-cryptography.service';
import { p2Session } from '../../core/state/storage-keys';
import { ALL_SIGNS, passwordRules } from '../../core/widgets/inputs/password-rules';

/** The second password of administrators. Its digest stands in the session while it keeps the rules. */
@Component({
  selector: 'app-admin-password',
  imports: [FieldModule, PasswordVisibilityComponent, ReactiveFormsModule],
  template: `
    <mat-form-field [formGroup]="adminLoginFormGroup">
      <mat-label>High Security Password.</mat-label>
      <input
        matInput
        autocomplete="off"
        formControlName="adminPassword"
        maxlength="20"
        placeholder="Enter"
        [type]="hide() ? 'password' : 'text'"
        (input)="changed()"
      />
      <p2-password-visibility matSuffix [(hide)]="hide" />
    </mat-form-field>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2AdminPasswordComponent {
  private readonly cryptography = inject(P2CryptographyService);

  readonly adminPasswordButtonEvent = output<string>();

  readonly adminLoginFormGroup = new FormGroup({
    adminPassword: new FormControl('', {
      nonNullable: true,
      validators: [Validators.required, ...passwordRules(ALL_SIGNS)],
    }),
  });
  readonly l2PasswordFlag = signal(false);
  protected readonly hide = signal(true);

  protected changed(): void {
    const { valid, value } = this.adminLoginFormGroup.controls.adminPassword;
    p2Session.set('o_l_data', valid ? this.cryptography.convertStringToSha512String(value) : null);
    this.l2PasswordFlag.set(valid);
    this.adminPasswordButtonEvent.emit(value);
  }
}
