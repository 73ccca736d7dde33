import { Location } from '@angular/common';
import { Injectable, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { ENVIRONMENT } from '../../core/environment/environment';
import { enabledWhile } from '../../core/inputs/control-state';
import { Raw, record, text } from '../../core/request/answer';
import { OneAtATime } from '../../core/request/one-at-a-time';
import { SOMETHING_WENT_WRONG } from '../../core/request/server-text';
import { P2DialogsService } from '../core/dialogs/p2-dialogs.service';
import { ChoiceList } from '../core/request/choice-list';
import { P2ResponseBody } from '../core/request/envelope';
import { P2CryptographyService } from '../core/cryptography/p2-cryptography.service';
import { P2ReqResControllerService } from '../core/request/p2-reqres.controller.service';
import { tellingFailures } from '../core/request/told-failures';
import { P2AuthService } from '../core/session/p2-auth.service';
import { registrationOf } from '../core/state/registration';
import { MOBILE_CODE, P2OtpService } from '../core/widgets/code-entry/p2-otp.service';
import type { ChoiceName } from '../personal-fields/personal-field-table';
import { DEVICE_ID, registrationRecord } from '../personal-fields/registration-record';
import { PortalBackKey } from '../shell/back-key.service';
import { AccountReplies } from '../recovery/account-replies.service';
import { resetRequest } from '../recovery/reset-request';
import { NUMBER_NOTICES, NumberNotice } from './number-notices';
import { registrationForm } from './registration-form';

/**
 * What is asked for: a number; all that an account needs; or the secret that the account of the number lacks in this
 * build of the app.
 */
export type Situation = 'number' | 'new' | 'missing';

/** From a mobile number to an account that can sign in here. One step at a time. */
@Injectable()
export class Registration {
  private readonly isMobileApp = inject(ENVIRONMENT).isMobileApp;
  private readonly requests = inject(P2ReqResControllerService);
  private readonly cryptography = inject(P2CryptographyService);
  private readonly dialogs = inject(P2DialogsService);
  private readonly codes = inject(P2OtpService);
  private readonly replies = inject(AccountReplies);
  private readonly router = inject(Router);
  private readonly answerTo = tellingFailures();

  readonly form = registrationForm(this.isMobileApp);
  private readonly details = this.form.controls.verificationDetails.controls;
  readonly questions = new ChoiceList(this.requests.fetchSecurityQs({}));

  readonly work = new OneAtATime();
  readonly situation = signal<Situation>('number');
  /** 0: the number and what proves it; 1: the personal details. */
  readonly step = signal(0);
  /** The one that the code went to. */
  readonly mobileNo = signal('');
  private pavexUserId: unknown;

  constructor() {
    inject(P2AuthService).endUnfinished();
    const { secret, securityQuestion, securityAnswer, terms } = this.details;
    const { existing, ...chosen } = secret.controls;
    // What isn't asked for is not checked.
    enabledWhile(existing, () => this.situation() === 'missing');
    for (const control of Object.values(chosen)) enabledWhile(control, () => this.situation() !== 'number');
    for (const control of [securityQuestion, securityAnswer, terms]) {
      enabledWhile(control, () => this.situation() === 'new');
    }
    this.questions.ask();
    inject(PortalBackKey).askFirst(() => this.back());
    this.takeOver(record(inject(Location).getState()));
  }

  /** Yields whether the captcha has been used up. */
  async validateMobileNo(): Promise<boolean> {
    const mob = this.details.mobileNo.value;
    const message =
      `Please confirm the mobile no ${mob} you have entered.<br><br>` +
      'Once confirmed, you cannot change your mobile number throughout the registration process.';
    if (!(await this.dialogs.infoConfirm('ALERT!', '', message, 'Confirm', 'Cancel', { type: 'W' }))) return false;

    const answer = await this.answerTo(this.requests.verifyMobileNo({ mob }));
    if (answer) await this.follow(mob, { ...answer });
    return true;
  }

  /** One step back, with all entries. False at the first one. */
  back(): boolean {
    if (this.work.isBusy()) return true;
    if (this.step() > 0) this.step.set(0);
    else if (this.situation() !== 'number') this.situation.set('number');
    else return false;
    return true;
  }

  async setPassword(): Promise<void> {
    const { secret, existing } = this.details.secret.getRawValue();
    const request = resetRequest(
      {
        mobileNo: this.mobileNo(),
        account: { id: this.pavexUserId },
        secret,
        existing,
        isPin: this.isMobileApp,
        deviceId: DEVICE_ID,
      },
      this.digest,
    );
    const reply = await this.answerTo(this.replies.orLost(this.requests.submitResetPwd(request)));
    if (reply?.status === 'S') await this.replies.leave(reply.msg ?? '', 'Home');
    else if (reply) await this.askForCode(reply);
  }

  async register(keys: Record<ChoiceName, unknown>): Promise<void> {
    const { secret, securityQuestion, securityAnswer } = this.details;
    const request = registrationRecord(
      {
        mobileNo: this.mobileNo(),
        personal: this.form.controls.personalDetails.getRawValue(),
        keys,
        secret: secret.getRawValue().secret,
        isPin: this.isMobileApp,
        question: { id: this.questions.keyOf(securityQuestion.value), answer: securityAnswer.value },
      },
      this.digest,
    );
    const reply = await this.answerTo(this.replies.orLost(this.requests.submitRegistration(request)));
    if (reply?.status === 'S') {
      const message = `${reply.msg ?? ''}<br><br>Click login to enter your account, or home to return to portal.`;
      await this.replies.leave(message, 'Go Home');
    } else if (reply) await this.askForCode(reply);
  }

  private readonly digest = (plain: string) => this.cryptography.convertStringToSha512String(plain);

  /** The sign-in page has found out that a secret is missing, and hands the account over. */
  private takeOver({ mobileNo, pavexUserId }: Raw): void {
    if (!text(mobileNo)) return;
    this.details.mobileNo.setValue(text(mobileNo));
    this.pavexUserId = pavexUserId;
    void this.work.run(() => this.sendCode(text(mobileNo), 'missing'));
  }

  private async follow(mob: string, answer: Raw): Promise<void> {
    const { status, isReg, errDesc, pavexUserId } = answer;
    if (status !== 'S' || (isReg !== 'Y' && isReg !== 'N')) {
      await this.dialogs.infoalert('Error', '', text(errDesc) || SOMETHING_WENT_WRONG, 'Ok', { flag: false });
      return;
    }
    const registration = registrationOf(answer, this.isMobileApp);
    if (registration === 'unknown') return this.sendCode(mob, 'new');

    const isMissing = registration === 'elsewhere';
    const notices = NUMBER_NOTICES[this.isMobileApp ? 'app' : 'web'];
    const wish = await this.ask(isMissing ? notices.elsewhere : notices.here);
    if (wish === 'again') return this.startAgain();
    if (wish === undefined) return;
    if (!isMissing) return void this.router.navigateByUrl('/p2-login');
    this.pavexUserId = pavexUserId;
    await this.sendCode(mob, 'missing');
  }

  private async ask(notice: NumberNotice): Promise<'on' | 'again' | undefined> {
    const { message, okTxt, cancelTxt, type, startsAgain } = notice;
    let pressed: 'ok' | 'cancel' | undefined;
    const cancelled = () => (pressed = 'cancel');
    if (await this.dialogs.infoConfirm('Info', '', message, okTxt, cancelTxt, { type, cancelled })) pressed = 'ok';
    return pressed && (pressed === startsAgain ? 'again' : 'on');
  }

  private startAgain(): void {
    this.form.reset();
    this.situation.set('number');
  }

  private async sendCode(mobileNo: string, next: Situation): Promise<void> {
    if ((await this.answerTo(this.codes.generateOTP(mobileNo, MOBILE_CODE))) !== 'S') return;
    this.mobileNo.set(mobileNo);
    this.situation.set(next);
  }

  /** A refusal has cost the code, and nothing else: it is asked for in the first step. */
  private async askForCode(reply: P2ResponseBody): Promise<void> {
    const needsCode = await this.replies.refuse(reply);
    this.step.set(0);
    if (needsCode) await this.sendCode(this.mobileNo(), this.situation());
  }
}
