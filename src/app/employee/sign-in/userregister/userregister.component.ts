/*
 * Collects what an employee needs to sign up and asks the server for a one-time code. The MPIN
 * fields open one after the other: a valid number enables the MPIN, and a valid MPIN enables its
 * confirmation. On submit the security answer and the MPIN are turned into digests, which go into
 * the request in place of the typed text. The same request is then handed to the OTP screen, which
 * repeats it together with the code to complete the registration.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { AbstractControl, NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { MatButton } from '@angular/material/button';
import { MatCheckbox } from '@angular/material/checkbox';
import { TranslatePipe } from '@ngx-translate/core';
import { ErrorAlertComponent } from '../../../core/dialogs/error-alert/error-alert.component';
import { UserType } from '../../../core/employee-session/user-type';
import { ReqResControllerService } from '../../../core/employee-requests/req-res-controller.service';
import { controlState, enabledWhile } from '../../../core/inputs/control-state';
import { CustomRouterDirective } from '../../../core/navigation/custom-router-link.directive';
import { URLMapping } from '../../../core/navigation/url-mapping';
import { AccountActions } from '../../account-forms/account-actions.service';
import { AccountDigests } from '../../account-forms/account-digests.service';
import { AccountFieldComponent } from '../../account-forms/account-field/account-field.component';
import { QuestionFieldComponent } from '../../account-forms/question-field/question-field.component';
import { SubmitButtonComponent } from '../../account-forms/submit-button/submit-button.component';
import { AcceptTermsComponent } from '../../information/accept-terms/accept-terms.component';
import { OtpHandOffService, SignUpRequest } from '../otp-hand-off.service';

@Component({
  selector: 'app-userregister',
  imports: [
    AcceptTermsComponent,
    AccountFieldComponent,
    CustomRouterDirective,
    ErrorAlertComponent,
    MatButton,
    MatCheckbox,
    QuestionFieldComponent,
    ReactiveFormsModule,
    SubmitButtonComponent,
    TranslatePipe,
  ],
  providers: [AccountActions],
  templateUrl: './userregister.component.html',
  styleUrls: ['../../account-forms/account-form.scss', './userregister.component.scss'],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class UserregisterComponent {
  private readonly controller = inject(ReqResControllerService);
  private readonly digests = inject(AccountDigests);
  private readonly otp = inject(OtpHandOffService);

  protected readonly actions = inject(AccountActions);
  protected readonly paths = URLMapping;
  protected readonly showTerms = signal(false);

  /**
   * Both MPIN fields start disabled, in step with the empty number. A group ignores disabled
   * controls when it works out its validity, but they are disabled only while an earlier required
   * field is invalid, so the form can't pass without them.
   */
  protected readonly form = inject(NonNullableFormBuilder).group({
    mobile: ['', Validators.required],
    newMpin: [{ value: '', disabled: true }, Validators.required],
    confirmation: [{ value: '', disabled: true }, Validators.required],
    securityQ: ['', Validators.required],
    securityA: ['', Validators.required],
    terms: [false, Validators.requiredTrue],
  });

  /**
   * These must stand below `form`, since fields are initialised in order and each of them reads
   * one of its controls.
   */
  private readonly hasMobile = isValid(this.form.controls.mobile);
  private readonly hasMpin = isValid(this.form.controls.newMpin);
  /** A confirmed MPIN opens the way to the code; what else is missing is told on submit. */
  protected readonly isConfirmed = isValid(this.form.controls.confirmation);

  constructor() {
    const { newMpin, confirmation } = this.form.controls;
    enabledWhile(newMpin, this.hasMobile);
    // Both conditions count: clearing the number closes the confirmation as well as the MPIN, even
    // if an MPIN was typed before.
    enabledWhile(confirmation, () => this.hasMobile() && this.hasMpin());
  }

  protected userRegister(): void {
    if (this.form.invalid) return;
    const { mobile: mob, newMpin, securityQ, securityA: answer } = this.form.getRawValue();
    const typeId = UserType.KAVO_USER;
    // Declared outside the callbacks because `send` fills it and `done` passes it on. The digests
    // are known only in `send`, and the registration must repeat exactly what was sent here.
    let request: SignUpRequest;
    this.actions.run({
      loader: 'USER_LOADER',
      digests: [this.digests.securityAnswer(answer), this.digests.secret(newMpin)],
      // The names follow the order of `digests`: the security answer first, then the MPIN.
      // Swapping one list without the other would exchange the two values unnoticed, as both are
      // strings.
      send: ([securityA, key]) => {
        request = { mob, isTrmsAccptd: 'Y', typeId, securityQ, securityA, key };
        return this.controller.generateOtp(request);
      },
      done: (reply) => this.otp.openAfter(request, reply),
      failure: 'toast and banner',
      digestFailure: 'banner',
    });
  }
}

/**
 * Gives a function that tells whether the control is valid at present. A disabled control counts
 * as not valid in Angular, so `isConfirmed` is false at the start. The fields of the class can use
 * this constant although it stands below, because they are initialised when an instance is made,
 * after the whole module has run.
 */
const isValid = (control: AbstractControl) =>
  controlState(
    () => control,
    () => control.valid,
  );
