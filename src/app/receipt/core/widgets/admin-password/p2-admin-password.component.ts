/*
 * Takes the high-security password and judges it again at each input. `changed` brings three
 * things into step: the digest in session storage, the flag `l2PasswordFlag` and the event to the
 * parent. The form group and the flag are public, so a parent can read the field's state without
 * waiting for an event.
 */
import { ChangeDetectionStrategy, Component, inject, output, signal } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { FieldModule } from '../../../../core/inputs/field.module';
import { PasswordVisibilityComponent } from '../../../../core/inputs/password-visibility/password-visibility.component';
import { P2CryptographyService } from '../../request/p2-cryptography.service';
import { p2Session } from '../../state/storage-keys';
import { P2CustomValidators } from '../inputs/p2-custom-validators';

/** The servers' rules; special are the blank and the signs of a US keyboard. */
const RULES = [
  Validators.required,
  Validators.minLength(8),
  Validators.maxLength(20),
  P2CustomValidators.patternValidator(/[0-9]/, { hasNumber: true }),
  P2CustomValidators.patternValidator(/[A-Z]/, { hasCapitalCase: true }),
  P2CustomValidators.patternValidator(/[a-z]/, { hasSmallCase: true }),
  P2CustomValidators.patternValidator(/[ -/:-@[-`{-~]/, { hasSpecialCharacters: true }),
];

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

  /**
   * Emits the typed text itself, not its digest, and does so even when it breaks the rules.
   * Listeners learn from `l2PasswordFlag` whether it is fit for use.
   */
  readonly adminPasswordButtonEvent = output<string>();

  /**
   * `nonNullable` keeps the value a string, so `changed` can digest it without a null check, and a
   * reset leads back to the empty text.
   */
  readonly adminLoginFormGroup = new FormGroup({
    adminPassword: new FormControl('', { nonNullable: true, validators: RULES }),
  });
  readonly l2PasswordFlag = signal(false);
  protected readonly hide = signal(true);

  /**
   * `Abcdef1-` has eight characters and one of each kind, so its digest is stored and the flag
   * turns true. With the last character deleted, seven are left: null goes to the store in place
   * of the digest, and the flag turns false. The flag is set before the event, so a listener finds
   * the two in step.
   */
  protected changed(): void {
    const { valid, value } = this.adminLoginFormGroup.controls.adminPassword;
    p2Session.set('o_l_data', valid ? this.cryptography.convertStringToSha512String(value) : null);
    this.l2PasswordFlag.set(valid);
    this.adminPasswordButtonEvent.emit(value);
  }
}
