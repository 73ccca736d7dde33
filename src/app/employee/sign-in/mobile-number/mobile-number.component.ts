/*
 * Takes a mobile number and asks the server to send a one-time code to sign in with. The `party`
 * input selects a row of `PARTIES`, which supplies both the field to show and the user type to
 * send. Once the server has replied, the request and the reply go together to the hand-off
 * service, which opens the OTP screen.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { ErrorAlertComponent } from '../../../core/dialogs/error-alert/error-alert.component';
import { UserType } from '../../../core/employee-session/user-type';
import { ReqResControllerService } from '../../../core/employee-requests/req-res-controller.service';
import { AccountActions } from '../../account-forms/account-actions.service';
import { AccountFieldComponent } from '../../account-forms/account-field/account-field.component';
import { SubmitButtonComponent } from '../../account-forms/submit-button/submit-button.component';
import { CodeRequest, OtpHandOffService } from '../otp-hand-off.service';

/**
 * For example, `party="public"` shows the field `publicMobile` and sends `UserType.GUEST`. A new
 * party needs a row here, as the type of the input is taken from these keys.
 */
const PARTIES = {
  pensioner: { field: 'pensionerMobile', typeId: UserType.PENSIONER },
  public: { field: 'publicMobile', typeId: UserType.GUEST },
} as const;

/** Where those who sign in by a code alone ask for it. */
@Component({
  selector: 'app-mobile-number',
  imports: [AccountFieldComponent, ErrorAlertComponent, ReactiveFormsModule, SubmitButtonComponent],
  providers: [AccountActions],
  template: `
    <app-error-alert [(error)]="actions.error" />
    <form class="account-form" [formGroup]="form" (ngSubmit)="generateOtp()">
      <img class="logo" src="favicon.svg" alt="" />
      <app-account-field [field]="rules().field" [control]="form.controls.mobile" />
      <app-submit-button label="REQUEST_OTP_BTN" [disabled]="form.invalid" />
    </form>
  `,
  styleUrl: '../../account-forms/account-form.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MobileNumberComponent {
  private readonly controller = inject(ReqResControllerService);
  private readonly otp = inject(OtpHandOffService);

  protected readonly actions = inject(AccountActions);

  readonly party = input.required<keyof typeof PARTIES>();
  /**
   * Computed because a required input has no value yet while the fields are initialised; reading
   * it there would throw.
   */
  protected readonly rules = computed(() => PARTIES[this.party()]);

  protected readonly form = inject(NonNullableFormBuilder).group({ mobile: ['', Validators.required] });

  protected generateOtp(): void {
    if (this.form.invalid) return;
    // Built once, outside the callbacks, so that the OTP screen gets the very request that was
    // sent and can repeat its number.
    const request: CodeRequest = { mob: this.form.getRawValue().mobile, uId: '', typeId: this.rules().typeId };
    this.actions.run({
      loader: 'LOGIN_LOADER',
      send: () => this.controller.generateOtp(request),
      done: (reply) => this.otp.openAfter(request, reply),
      failure: 'toast and banner',
    });
  }
}
