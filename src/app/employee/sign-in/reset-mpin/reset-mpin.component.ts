/*
 * Replaces a forgotten MPIN in two steps on one screen. The first form sends a mobile number, and
 * the server's reply becomes the `exchange`; while that is undefined, the number is still being
 * asked for. The second form sends digests of the temporary and the new MPIN, and of a security
 * answer when the exchange holds a question. A resend runs through the same path as the first
 * request and replaces the exchange, while going back to the number clears it and stops the reader
 * and the countdown.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { MatButton } from '@angular/material/button';
import { TranslatePipe } from '@ngx-translate/core';
import { of } from 'rxjs';
import { Config, SecurityQuestion } from '../../../core/employee-configuration/config';
import { Countdown } from '../../../core/countdown/countdown.service';
import { DialogsService } from '../../../core/dialogs/dialogs.service';
import { MpinMode, ResponseBody } from '../../../core/employee-requests/envelope';
import { ReqResControllerService } from '../../../core/employee-requests/req-res-controller.service';
import { CustomRouteService } from '../../../core/navigation/custom-route.service';
import { record, text } from '../../../core/request/answer';
import { AccountActions } from '../../account-forms/account-actions.service';
import { AccountDigests } from '../../account-forms/account-digests.service';
import { AccountFieldComponent } from '../../account-forms/account-field/account-field.component';
import { AccountRequests } from '../../account-forms/account-requests.service';
import { CodeReader } from '../../account-forms/code-reader.service';
import { SubmitButtonComponent } from '../../account-forms/submit-button/submit-button.component';
import { TypedCodeComponent } from '../../account-forms/typed-code/typed-code.component';

const PROCESSING = 'Processing...';

/** What the server said when it sent the temporary MPIN. */
interface Exchange {
  /**
   * The number that was asked about. Later requests take it from here and not from the first form,
   * so they stay with the number that the server answered for.
   */
  uId: string;
  clientId: string;
  msg: string;
  /** None when the server names a question that the configuration doesn't hold: then no answer is asked for. */
  question?: SecurityQuestion;
}

@Component({
  selector: 'app-reset-mpin',
  imports: [
    AccountFieldComponent,
    MatButton,
    ReactiveFormsModule,
    SubmitButtonComponent,
    TranslatePipe,
    TypedCodeComponent,
  ],
  providers: [AccountActions, CodeReader, Countdown],
  templateUrl: './reset-mpin.component.html',
  styleUrl: '../../account-forms/account-form.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ResetMpinComponent {
  private readonly config = inject(Config);
  private readonly controller = inject(ReqResControllerService);
  private readonly countdown = inject(Countdown);
  private readonly dialogs = inject(DialogsService);
  private readonly digests = inject(AccountDigests);
  private readonly reader = inject(CodeReader);
  private readonly requests = inject(AccountRequests);
  private readonly routes = inject(CustomRouteService);
  private readonly forms = inject(NonNullableFormBuilder);

  protected readonly actions = inject(AccountActions);

  /** None while the number is asked for. */
  protected readonly exchange = signal<Exchange | undefined>(undefined);

  protected readonly forgotForm = this.forms.group({ mobile: ['', Validators.required] });
  /**
   * `confirmation` serves the form alone and is never sent. `oldMpin` is the temporary MPIN, which
   * is typed or filled in by the reader.
   */
  protected readonly resetForm = this.forms.group({
    securityA: ['', Validators.required],
    oldMpin: ['', Validators.required],
    newMpin: ['', Validators.required],
    confirmation: ['', Validators.required],
  });

  protected forgotFormSubmit(): void {
    if (this.forgotForm.valid) this.requestMpin(MpinMode.FORGOT, PROCESSING, this.forgotForm.getRawValue().mobile);
  }

  protected resendMpin({ uId }: Exchange): void {
    this.requestMpin(MpinMode.RESEND, 'OTP1_LOADER', uId);
  }

  protected showForgotForm(): void {
    // The reader and the countdown belong to the exchange that is being left. A reader still at
    // work could put an MPIN into the form after it has been emptied.
    this.reader.stop();
    this.countdown.stop();
    this.resetForm.reset();
    this.exchange.set(undefined);
  }

  protected resetFormSubmit({ uId, clientId, question }: Exchange): void {
    if (this.resetForm.invalid) return;
    const { securityA: answer, oldMpin, newMpin } = this.resetForm.getRawValue();
    this.actions.run({
      loader: PROCESSING,
      digests: [
        question ? this.digests.securityAnswer(answer) : of(''),
        this.digests.secret(oldMpin),
        this.digests.secret(newMpin),
      ],
      // The digests come in the order of the list above. The `of('')` holds the first place when
      // there is no question; without it the digest of the old MPIN would land in `securityA`.
      send: ([securityA, refreshKey, key]) => {
        // Without a question this is undefined, and spreading undefined adds nothing, so the
        // request then has neither `securityQ` nor `securityA`.
        const answered = question && { securityQ: question.questionId, securityA };
        return this.controller.mpinRequest(
          this.requests.mpinRequest(MpinMode.VERIFY, uId, { clientId, refreshKey, key, ...answered }),
        );
      },
      done: async () => {
        // The screen is left only if the report of success resolves to true.
        if (await this.actions.reportSuccess('INFO_RESET_MPIN_STATUSTXT', 'INFO_MSG_MPIN_RESET')) this.routes.pop();
      },
    });
  }

  private requestMpin(mode: 'FORGOT' | 'RESEND', loader: string, uId: string): void {
    this.actions.run({
      loader,
      send: () => {
        // The reader is told what to expect before the request goes out; its result is taken up in
        // `showResetForm`, after the reply.
        this.reader.expectMpin();
        return this.controller.mpinRequest(this.requests.mpinRequest(mode, uId, {}));
      },
      done: (reply) => {
        this.dialogs.showToast(reply.msg);
        this.showResetForm(uId, reply);
      },
    });
  }

  /**
   * Serves the first request and each resend alike. It doesn't reset the form, so what has been
   * typed stays when another temporary MPIN is sent.
   */
  private showResetForm(uId: string, { msg, data }: ResponseBody): void {
    const { clientId, key } = record(data);
    const question = this.config.getSecurityQuestion(text(key));
    const { securityA, oldMpin } = this.resetForm.controls;
    // Angular leaves a disabled control out of the validity of its group. If it stayed enabled
    // without a question, its required rule would block the submit. A resend may bring a question
    // again, hence the `enable`.
    if (question) securityA.enable();
    else securityA.disable();
    this.exchange.set({ uId, clientId: text(clientId), msg, question });
    this.countdown.start(this.config.getOtpTime());
    // The reader hands over the temporary MPIN through this callback, which saves the user from
    // typing it.
    this.reader.take((mpin) => oldMpin.setValue(mpin));
  }
}
