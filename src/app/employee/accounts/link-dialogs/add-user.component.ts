import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { MatButton } from '@angular/material/button';
import { MAT_DIALOG_DATA, MatDialogModule, MatDialogRef } from '@angular/material/dialog';
import { MatRadioModule } from '@angular/material/radio';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { Config } from '../../../core/employee-configuration/config';
import { Countdown } from '../../../core/countdown/countdown.service';
import { DialogsService } from '../../../core/dialogs/dialogs.service';
import { Mode } from '../../../core/employee-requests/envelope';
import { ReqResControllerService } from '../../../core/employee-requests/req-res-controller.service';
import { User } from '../../../core/employee-session/user';
import { UserId } from '../../../core/employee-session/user-id';
import { AccountActions } from '../../account-forms/account-actions.service';
import { AccountDigests } from '../../account-forms/account-digests.service';
import { AccountFieldComponent } from '../../account-forms/account-field/account-field.component';
import { AccountRequests } from '../../account-forms/account-requests.service';
import { CodeReader } from '../../account-forms/code-reader.service';
import { SubmitButtonComponent } from '../../account-forms/submit-button/submit-button.component';
import { TypedCodeComponent } from '../../account-forms/typed-code/typed-code.component';
import { IdKind } from './id-kind';
import { DialogFormComponent } from './dialog-form.component';

export interface AddUserData {
  /** ADD links a further ID, AUTH unlocks a linked one. */
  mode: 'ADD' | 'AUTH';
  isULVO?: boolean;
  /** The ID to unlock. */
  user?: UserId;
}

/** Links or unlocks a user ID: its password brings a text message, whose code confirms it. */
@Component({
  selector: 'app-add-user',
  imports: [
    AccountFieldComponent,
    DialogFormComponent,
    MatButton,
    MatDialogModule,
    MatRadioModule,
    ReactiveFormsModule,
    SubmitButtonComponent,
    TranslatePipe,
    TypedCodeComponent,
  ],
  providers: [AccountActions, CodeReader, Countdown],
  templateUrl: './add-user.component.html',
  styleUrl: './link-dialog.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AddUserComponent {
  private readonly config = inject(Config);
  private readonly controller = inject(ReqResControllerService);
  private readonly countdown = inject(Countdown);
  private readonly dialogs = inject(DialogsService);
  private readonly digests = inject(AccountDigests);
  private readonly reader = inject(CodeReader);
  private readonly requests = inject(AccountRequests);
  private readonly translate = inject(TranslateService);
  private readonly user = inject(User);
  private readonly forms = inject(NonNullableFormBuilder);
  private readonly dialog = inject<MatDialogRef<AddUserComponent, true>>(MatDialogRef);

  protected readonly actions = inject(AccountActions);
  protected readonly data = inject<AddUserData>(MAT_DIALOG_DATA);
  protected readonly kinds = IdKind;
  protected readonly heading = this.data.user
    ? 'USER_UNLOCK_CONFIRMATION_MESSAGE'
    : this.data.isULVO
      ? 'ULVO_LINK'
      : 'ADD_KAVO_ID';

  /** Where the server has sent the code; none while the password is asked for. */
  protected readonly otpSentMsg = signal<string | undefined>(undefined);

  protected readonly form = this.forms.group({
    role: [{ value: this.data.isULVO ? IdKind.ULVO : IdKind.OFFICE, disabled: !!this.data.isULVO }],
    uId: [this.data.user?.getUId() ?? '', Validators.required],
    password: ['', Validators.required],
  });
  protected readonly otpForm = this.forms.group({ otp: ['', Validators.required] });

  /** Asks for a code: the first one, and each further one. */
  protected formSubmit(): void {
    if (this.form.invalid) return;
    const { password: key, ...id } = this.form.getRawValue();
    if (this.data.mode === Mode.ADD && this.user.isUserExists(id.uId)) {
      this.dialogs.showToast(this.translate.instant('USER_EXISTS_ERROR') as string);
      return;
    }
    this.actions.run({
      loader: 'USER_LOADER',
      send: () => {
        this.reader.expectOtp();
        return this.controller.linkUserProfile(this.requests.linkUserProfile(Mode.OTP, id, { key }));
      },
      done: ({ msg }) => {
        this.dialogs.showToast(msg);
        this.showOtpForm(msg);
      },
    });
  }

  protected submitOtpForm(): void {
    if (this.otpForm.invalid) return;
    const { password: key, ...id } = this.form.getRawValue();
    this.actions.run({
      loader: 'ADDING_USER_LOADER',
      digests: [this.digests.secret(this.otpForm.getRawValue().otp)],
      send: ([refreshkey]) =>
        this.controller.linkUserProfile(this.requests.linkUserProfile(this.data.mode, id, { key, refreshkey })),
      done: () => this.dialog.close(true),
    });
  }

  protected showLoginForm(): void {
    this.reader.stop();
    this.countdown.stop();
    this.otpForm.reset();
    this.otpSentMsg.set(undefined);
  }

  private showOtpForm(msg: string): void {
    this.otpSentMsg.set(msg);
    this.countdown.start(this.config.getOtpTime());
    this.reader.take((otp) => {
      this.otpForm.setValue({ otp });
      this.dialogs.showToast(this.translate.instant('OTP_READ') as string);
      this.submitOtpForm();
    });
  }
}
