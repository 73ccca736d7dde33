/*
 * Signs an employee in with a mobile number and an MPIN, where the MPIN goes into the request as a
 * digest. Remembered login details, once loaded, fill in the number and set the name to greet, so
 * that just the MPIN is left to type. On submit the server's answer picks the way on: `true` leads
 * into the dashboard entry, while a message leads to the OTP screen, where this phone is bound.
 * The form and the greeted name must change together, because the name stands in for the number
 * field.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { MatButton } from '@angular/material/button';
import { TranslatePipe } from '@ngx-translate/core';
import { ErrorAlertComponent } from '../../../core/dialogs/error-alert/error-alert.component';
import { UserType } from '../../../core/employee-session/user-type';
import { ReqResControllerService } from '../../../core/employee-requests/req-res-controller.service';
import { CustomRouterDirective } from '../../../core/navigation/custom-router-link.directive';
import { URLMapping } from '../../../core/navigation/url-mapping';
import { User } from '../../../core/employee-session/user';
import { AccountActions } from '../../account-forms/account-actions.service';
import { AccountDigests } from '../../account-forms/account-digests.service';
import { AccountFieldComponent } from '../../account-forms/account-field/account-field.component';
import { DashboardEntry } from '../../account-forms/dashboard-entry.service';
import { SubmitButtonComponent } from '../../account-forms/submit-button/submit-button.component';
import { OtpHandOffService } from '../otp-hand-off.service';

@Component({
  selector: 'app-login',
  imports: [
    AccountFieldComponent,
    CustomRouterDirective,
    ErrorAlertComponent,
    MatButton,
    ReactiveFormsModule,
    SubmitButtonComponent,
    TranslatePipe,
  ],
  providers: [AccountActions, DashboardEntry],
  templateUrl: './login.component.html',
  styleUrl: '../../account-forms/account-form.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LoginComponent {
  private readonly controller = inject(ReqResControllerService);
  private readonly digests = inject(AccountDigests);
  private readonly entry = inject(DashboardEntry);
  private readonly otp = inject(OtpHandOffService);
  private readonly user = inject(User);

  protected readonly actions = inject(AccountActions);
  protected readonly paths = URLMapping;

  /** Whom the screen greets in place of asking for the number. */
  protected readonly rememberedName = signal('');

  protected readonly form = inject(NonNullableFormBuilder).group({
    mobile: ['', Validators.required],
    mpin: ['', Validators.required],
  });

  constructor() {
    // The details arrive through a promise, so the screen is built with an empty form and the
    // greeting follows later.
    void this.user.remembered.then(() => this.greetRemembered());
  }

  protected userLogin(): void {
    if (this.form.invalid) return;
    const { mobile: uId, mpin } = this.form.getRawValue();
    this.actions.run({
      loader: 'LOGIN_LOADER',
      digests: [this.digests.secret(mpin)],
      send: ([key]) => this.controller.userLogin({ uId, typeId: UserType.KAVO_USER, key }),
      done: (answer) => {
        // The answer is `true` or a message text. The strict comparison matters: a non-empty text
        // is truthy as well and would skip the binding of the phone.
        if (answer === true) this.entry.redirectAfterSignIn(uId);
        else this.otp.openToBindDevice(uId, answer);
      },
      failure: 'toast and banner',
    });
  }

  /** "Not you?" also forgets the employee for later visits. */
  protected refreshLoggedData(): void {
    // A non-nullable form goes back to its initial empty strings, not to null, so it is invalid
    // again until a new number is typed.
    this.form.reset();
    this.rememberedName.set('');
    this.user.setLoginDetails({ user_name: '', mobile_no: '' });
  }

  private greetRemembered(): void {
    const { user_mobile, user_name } = this.user.getLoginDetails() ?? {};
    // Both parts are needed. A name without a number would greet someone while the required number
    // control stayed empty and blocked the submit.
    if (!user_mobile || !user_name) return;
    this.form.controls.mobile.setValue(user_mobile);
    this.rememberedName.set(user_name);
  }
}
