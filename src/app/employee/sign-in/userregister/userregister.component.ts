import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { AbstractControl, NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { MatButton } from '@angular/material/button';
import { MatCheckbox } from '@angular/material/checkbox';
import { TranslatePipe } from '@ngx-translate/core';
import { ErrorAlertComponent } from '../../../core/dialogs/error-alert/error-alert.component';
import { UserType } from '../../../core/employee-requests/envelope';
import { ReqResControllerService } from '../../../core/employee-requests/req-res-controller.service';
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

  protected readonly form = inject(NonNullableFormBuilder).group({
    mobile: ['', Validators.required],
    newMpin: [{ value: '', disabled: true }, Validators.required],
    confirmation: [{ value: '', disabled: true }, Validators.required],
    securityQ: ['', Validators.required],
    securityA: ['', Validators.required],
    terms: [false, Validators.requiredTrue],
  });

  constructor() {
    const { mobile, newMpin, confirmation } = this.form.controls;
    this.form.events.pipe(takeUntilDestroyed()).subscribe(() => {
      enable(newMpin, mobile.valid);
      enable(confirmation, mobile.valid && newMpin.valid);
    });
  }

  /** What must be right before a code can be asked for; the rest is told on submit. */
  protected get isOpen(): boolean {
    const { mobile, newMpin, confirmation } = this.form.controls;
    return mobile.valid && newMpin.valid && confirmation.valid;
  }

  protected userRegister(): void {
    if (this.form.invalid) return;
    const { mobile: mob, newMpin, securityQ, securityA: answer } = this.form.getRawValue();
    const typeId = UserType.KAVO_USER;
    let request: SignUpRequest;
    this.actions.run({
      loader: 'USER_LOADER',
      digests: [this.digests.securityAnswer(answer), this.digests.secret(newMpin)],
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

function enable(control: AbstractControl, enabled: boolean): void {
  if (control.enabled === enabled) return;
  if (enabled) control.enable();
  else control.disable();
}
