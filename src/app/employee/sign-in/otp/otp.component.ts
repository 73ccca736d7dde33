/*
 * Checks a one-time code for three flows that share one screen: sign-up, binding an employee's
 * phone, and sign-in of a pensioner or guest. It starts from what the hand-off service left in the
 * shared data, so that must be filled before the screen opens. The previous route and the status
 * of the hand-off choose which request a submit sends. A resend replaces the code's own fields in
 * the hand-off and restarts the countdown, and the flow stays the same. After a successful sign-in
 * the way on is kept in `enter`, so that a further submit can repeat it without a new code.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { concatMap, of, throwError } from 'rxjs';
import { Config } from '../../../core/employee-configuration/config';
import { SourceDevice } from '../../../core/employee-configuration/source-device';
import { Countdown } from '../../../core/countdown/countdown.service';
import { DialogsService } from '../../../core/dialogs/dialogs.service';
import { ErrorAlertComponent } from '../../../core/dialogs/error-alert/error-alert.component';
import { ReqResControllerService } from '../../../core/employee-requests/req-res-controller.service';
import { CustomRouteService } from '../../../core/navigation/custom-route.service';
import { SharedDataService } from '../../../core/navigation/shared-data.service';
import { URLMapping } from '../../../core/navigation/url-mapping';
import { sha512Hex } from '../../../core/security/csecurity.service';
import { User } from '../../../core/employee-session/user';
import { AccountActions } from '../../account-forms/account-actions.service';
import { CodeReader } from '../../account-forms/code-reader.service';
import { DashboardEntry } from '../../account-forms/dashboard-entry.service';
import { SubmitButtonComponent } from '../../account-forms/submit-button/submit-button.component';
import { TypedCodeComponent } from '../../account-forms/typed-code/typed-code.component';
import { CodeRequest, DEVICE_AUTH_REQUIRED, OtpHandOff, SignUpRequest, codeSent } from '../otp-hand-off.service';

/** The type of a code that binds a phone. */
const DEVICE_CODE = '60';

/** Takes the code that finishes a sign-up, binds an employee's phone, or signs in a pensioner or the public. */
@Component({
  selector: 'app-otp',
  imports: [ErrorAlertComponent, ReactiveFormsModule, SubmitButtonComponent, TypedCodeComponent],
  providers: [AccountActions, CodeReader, Countdown, DashboardEntry],
  template: `
    <app-error-alert [(error)]="actions.error" />
    <form class="account-form" [formGroup]="form" (ngSubmit)="verifyOtp()">
      <p class="lead" aria-live="polite">{{ handOff().msg }}</p>
      <app-typed-code field="code" [control]="form.controls.otp" (resend)="resendOtp()" />
      <app-submit-button label="VERIFY_BTN" [disabled]="form.invalid" />
    </form>
  `,
  styleUrl: '../../account-forms/account-form.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class OtpComponent {
  private readonly config = inject(Config);
  private readonly controller = inject(ReqResControllerService);
  private readonly countdown = inject(Countdown);
  private readonly dialogs = inject(DialogsService);
  private readonly entry = inject(DashboardEntry);
  private readonly reader = inject(CodeReader);
  private readonly routes = inject(CustomRouteService);
  private readonly sourceDevice = inject(SourceDevice);
  private readonly user = inject(User);

  /** What asked for the code; a phone to be bound has none. */
  private readonly request = inject(SharedDataService).current.data as CodeRequest | SignUpRequest;

  protected readonly actions = inject(AccountActions);
  protected readonly handOff = signal(inject(SharedDataService).current.respData as OtpHandOff);
  protected readonly form = inject(NonNullableFormBuilder).group({ otp: ['', Validators.required] });

  /**
   * Read once, while the screen is being created. The hand-off of a sign-up carries no status, so
   * the route alone tells it from a sign-in by code.
   */
  private readonly isSignUp = this.routes.getPreviousRouteUrl() === URLMapping.REGISTER;

  /** The way on of who is signed in already: no code is good for a second sign-in. */
  private enter?: () => void;

  constructor() {
    this.countdown.start(this.config.getOtpTime());
  }

  protected verifyOtp(): void {
    if (this.form.invalid) return;
    // `enter` is set once a code has been accepted. If the session has ended since, the submit
    // falls through and a code is checked as usual.
    if (this.enter && this.user.getSessionData()) {
      this.enter();
      return;
    }
    // Just the digest leaves this method: a sign-up sends it as `otp`, the other two flows send it
    // as `key`.
    const digest = sha512Hex(this.form.getRawValue().otp);
    if (this.isSignUp) this.registerUser(digest);
    else if (this.handOff().status === DEVICE_AUTH_REQUIRED) this.deviceUpdate(digest);
    else this.loginGuestOrPensioner(digest);
  }

  protected resendOtp(): void {
    this.actions.run({
      loader: 'OTP1_LOADER',
      // The request is put together at the moment of sending, so a second resend carries the
      // `clientId` that the first one brought.
      send: () => this.controller.generateOtp(this.resendRequest()),
      done: (reply) => {
        // This waits for the reply: a resend that fails leaves the countdown and the old hand-off
        // as they were.
        this.countdown.start(this.config.getOtpTime());
        this.reader.stop();
        // Just `msg`, `clientId` and `expMilli` are replaced. `status`, `userType` and `uId` must
        // survive, since `verifyOtp` and the next resend choose their way by them.
        this.handOff.update((handOff) => ({ ...handOff, ...codeSent(reply) }));
        this.dialogs.showToast(this.handOff().msg);
      },
      failure: 'toast and banner',
    });
  }

  private resendRequest() {
    const { status, uId, clientId, userType } = this.handOff();
    // With a phone to be bound there is no earlier request to take the number from, so the
    // employee's `uId` is sent as `mob`, with the type '60'. Otherwise the number comes from the
    // request, and the type is the user's own.
    return status === DEVICE_AUTH_REQUIRED
      ? { uId: '', mob: uId, clientId: '', typeId: DEVICE_CODE }
      : { uId: '', mob: this.request.mob, clientId, typeId: userType };
  }

  private registerUser(otp: string): void {
    const { clientId } = this.handOff();
    const srcId = this.sourceDevice.getSrcId();
    this.actions.run({
      loader: 'OTP_LOADER',
      // The sign-up request is repeated whole, so its `key`, the digest of the MPIN, travels
      // beside `otp`, the digest of the code. `uId` comes after the spread so that the mobile
      // number wins over a `uId` in the request.
      send: () => this.controller.userRegistration({ ...this.request, otp, srcId, clientId, uId: this.request.mob }),
      done: async () => {
        const goOn = await this.actions.reportSuccess('INFO_SIGNUP_STATUSTXT', 'INFO_MSG_REGISTERED');
        if (goOn) this.routes.reset(URLMapping.LOGIN);
      },
      failure: 'toast and banner',
    });
  }

  private deviceUpdate(key: string): void {
    const { uId = '', userType: typeId } = this.handOff();
    this.actions.run({
      loader: 'OTP_LOADER',
      send: () => this.controller.deviceUpdate({ uId, typeId, key }),
      done: () => {
        // Stored before it is called, so that the next submit can try the entry again if this one
        // doesn't get through.
        this.enter = () => this.entry.redirectAfterSignIn(uId);
        this.enter();
      },
      failure: 'toast and banner',
    });
  }

  private loginGuestOrPensioner(key: string): void {
    const { clientId, userType: typeId } = this.handOff();
    // A code request has an empty `uId` by its type; the number that identifies the user is in
    // `mob`.
    const uId = this.request.mob;
    this.actions.run({
      loader: 'OTP_LOADER',
      // An answer other than `true` is thrown on as an error, so it takes the path of a failure
      // and `done` doesn't treat it as a sign-in.
      send: () =>
        this.controller
          .userLogin({ clientId, uId, typeId, key })
          // Their phones are never bound: a server that asks for it has signed nobody in.
          .pipe(concatMap((answer) => (answer === true ? of(answer) : throwError(() => answer)))),
      done: async () => {
        // Set before the success message is awaited. If that resolves to false, the user stays
        // here already signed in, and the next submit enters without sending the used code.
        this.enter = () => this.entry.enterWithoutRole();
        if (await this.actions.reportSuccess('INFO_LOGIN_STATUSTXT', 'INFO_MSG_LOGIN')) this.enter();
      },
      failure: 'toast and banner',
    });
  }
}
