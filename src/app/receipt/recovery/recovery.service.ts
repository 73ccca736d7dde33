import { Location } from '@angular/common';
import { DestroyRef, Injectable, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { firstValueFrom } from 'rxjs';
import { ENVIRONMENT } from '../../core/environment/environment';
import { rows, text } from '../../core/request/answer';
import { OneAtATime } from '../../core/request/one-at-a-time';
import { SOMETHING_WENT_WRONG } from '../../core/request/server-text';
import { P2DialogsService } from '../core/dialogs/p2-dialogs.service';
import { P2ResponseBody } from '../core/request/envelope';
import { P2CryptographyService } from '../core/cryptography/p2-cryptography.service';
import { P2ReqResControllerService } from '../core/request/p2-reqres.controller.service';
import { tellingFailures } from '../core/request/told-failures';
import { P2AuthService } from '../core/session/p2-auth.service';
import { registrationOf } from '../core/state/registration';
import { MOBILE_CODE, P2OtpService } from '../core/widgets/code-entry/p2-otp.service';
import { AccountReplies } from './account-replies.service';
import { answerOn } from './number-answers';
import { Proof, ProofType, factFrom } from './proofs';
import { Account, recoveryStartFrom } from './recovery-account';
import { resetRequest } from './reset-request';

const OFFICE_CODE = 'Enter the code you were provided at the time of user creation';
const NO_DATA =
  'We are unable to provide the password reset functionality to you due to unavailability of data in our system. ' +
  'Please raise a support ticket or contact system administrator for resolution.';

/** From a mobile number to a new secret. Number, account and question always belong together. */
@Injectable()
export class Recovery {
  private readonly isMobileApp = inject(ENVIRONMENT).isMobileApp;
  private readonly requests = inject(P2ReqResControllerService);
  private readonly cryptography = inject(P2CryptographyService);
  private readonly dialogs = inject(P2DialogsService);
  private readonly codes = inject(P2OtpService);
  private readonly replies = inject(AccountReplies);
  private readonly auth = inject(P2AuthService);
  private readonly router = inject(Router);
  private readonly destroyRef = inject(DestroyRef);
  private readonly answerTo = tellingFailures();

  private readonly start = recoveryStartFrom(inject(Location).getState());
  private account: Account = this.start.account;
  private fact?: ProofType;

  /** Given by the screen before; empty when the user types it. */
  readonly givenNumber = signal(this.start.mobileNo);
  /** A code is on its way: the second step. */
  readonly isCodeSent = signal(false);
  readonly steps = new OneAtATime();
  readonly question = signal(this.start.way === 'first' ? OFFICE_CODE : '');
  readonly isQuestionLost = signal(false);
  /** What is asked for; none when there is nothing that the servers could compare. */
  readonly proofType = signal<ProofType | undefined>('S');

  begin(): void {
    this.auth.endUnfinished();
    if (this.start.way === 'first') void this.steps.run(() => this.sendCode(this.start.mobileNo));
    if (this.start.way === 'expired') {
      void this.dialogs.infoalert(
        'Password expired',
        'You need to reset your password.',
        'Please check your mobile number, then enter the CAPTCHA value displayed to proceed.',
        'OK',
        { flag: false },
      );
    }
  }

  /** Yields whether the servers have answered, and so used up the captcha. */
  async validateMobileNo(mobileNo: string): Promise<boolean> {
    const answer = await this.answerTo(this.requests.verifyMobileNo({ mob: mobileNo }));
    if (!answer) return false;
    if (answer.status !== 'S') {
      await this.dialogs.infoalert('Error', '', answer.errDesc || SOMETHING_WENT_WRONG, 'Ok', { flag: false });
      return true;
    }
    const check = { ...answer } as Record<string, unknown>;
    const notice = answerOn(registrationOf(check, this.isMobileApp), this.isMobileApp);
    if (notice) {
      const cancelled = () => void this.router.navigateByUrl('/p2-register');
      const { title, message, okTxt } = notice;
      await this.dialogs.infoConfirm(title, '', message, okTxt, 'Register', { type: 'F', cancelled });
      return true;
    }
    this.account = { id: check['pavexUserId'], questionId: check['secId'] };
    this.fact = factFrom(check);
    if (this.start.way !== 'first') void this.findQuestion();
    await this.sendCode(mobileNo);
    return true;
  }

  /** Something else that the servers know takes the place of the answer. */
  forgotSA(): void {
    this.proofType.set(this.fact);
    if (!this.fact) void this.dialogs.errorDialog('No data available', NO_DATA);
  }

  async submitResetPassword(mobileNo: string, secret: string, proof: Proof): Promise<void> {
    const request = resetRequest({ mobileNo, account: this.account, secret, isPin: this.isMobileApp, proof }, (plain) =>
      this.cryptography.convertStringToSha512String(plain),
    );
    // A lost answer is told like a refusal: either way the code is used up.
    const lost = (failure: unknown): P2ResponseBody => ({ status: 'F', errDesc: text(failure) });
    const reply = await firstValueFrom(this.requests.submitResetPwd(request)).catch(lost);
    if (this.destroyRef.destroyed) return;
    if (reply.status === 'S') await this.replies.leave(reply.msg ?? '', 'Home');
    else if (await this.replies.refuse(reply)) await this.sendCode(mobileNo);
  }

  /** False where the user came for his first secret: then he is back at the sign-in. */
  previousClicked(): boolean {
    if (this.start.way === 'first') {
      void this.router.navigateByUrl('/p2-login');
      return false;
    }
    this.givenNumber.set('');
    this.account = {};
    this.fact = undefined;
    this.question.set('');
    this.proofType.set('S');
    this.isCodeSent.set(false);
    return true;
  }

  private async sendCode(mobileNo: string): Promise<void> {
    if ((await this.answerTo(this.codes.generateOTP(mobileNo, MOBILE_CODE))) === 'S') this.isCodeSent.set(true);
  }

  async findQuestion(): Promise<void> {
    const { account } = this;
    this.isQuestionLost.set(false);
    const answer = await this.answerTo(this.requests.fetchSecurityQs({}));
    // The user may have gone back to another number.
    if (account !== this.account) return;
    const found = rows(answer?.data)
      .filter(({ key }) => text(key) === text(account.questionId))
      .at(-1);
    this.question.set(text(found?.['val']));
    this.isQuestionLost.set(!found);
  }
}
