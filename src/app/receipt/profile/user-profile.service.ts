import { DestroyRef, Injectable, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { firstValueFrom, timer } from 'rxjs';
import { ENVIRONMENT } from '../../core/environment/environment';
import { text } from '../../core/request/answer';
import { OneAtATime } from '../../core/request/one-at-a-time';
import { SOMETHING_WENT_WRONG } from '../../core/request/server-text';
import { Answer, P2DialogsService } from '../core/dialogs/p2-dialogs.service';
import { ChoiceList } from '../core/request/choice-list';
import { P2ResponseBody } from '../core/request/envelope';
import { P2CryptographyService } from '../core/cryptography/p2-cryptography.service';
import { P2ErrorService } from '../core/request/p2-error.service';
import { P2ReqResControllerService } from '../core/request/p2-reqres.controller.service';
import { tellingFailures } from '../core/request/told-failures';
import { P2AuthService } from '../core/session/p2-auth.service';
import type { P2SessionUser } from '../core/state/session-user';
import { SessionWriter } from '../core/session/session-writer.service';
import { signedInUser } from '../core/state/storage-keys';
import { MOBILE_CODE, P2OtpService } from '../core/widgets/code-entry/p2-otp.service';
import { PersonalChoices } from '../personal-fields/personal-choices.service';
import { P2RegistrationDetails, registrationRecord } from '../personal-fields/registration-record';
import { AccountReplies } from '../recovery/account-replies.service';
import { Change, ProfileValues, changes, deletedOf } from './changes';
import { StoredProfile, storedProfileFrom } from './stored-profile';

/** Reads what the servers keep of the signed-in user, and saves what he changes, which a code has to prove. */
@Injectable()
export class UserProfile {
  private readonly isPin = inject(ENVIRONMENT).isMobileApp;
  private readonly requests = inject(P2ReqResControllerService);
  private readonly cryptography = inject(P2CryptographyService);
  private readonly errors = inject(P2ErrorService);
  private readonly dialogs = inject(P2DialogsService);
  private readonly codes = inject(P2OtpService);
  private readonly personal = inject(PersonalChoices);
  private readonly session = inject(SessionWriter);
  private readonly auth = inject(P2AuthService);
  private readonly router = inject(Router);
  private readonly destroyRef = inject(DestroyRef);
  private readonly replies = inject(AccountReplies);
  private readonly answerTo = tellingFailures();

  /** The state may not know the user yet when the page is loaded at this screen. */
  private readonly mobileNo = text(signedInUser()?.mobileNo);

  readonly questions = new ChoiceList(this.requests.fetchSecurityQs({}));
  readonly steps = new OneAtATime();
  readonly stored = signal<StoredProfile | undefined>(undefined);
  /** There is a code to be entered. */
  readonly isCodeSent = signal(false);

  constructor() {
    this.questions.ask();
  }

  /** What was there stays when nothing comes. */
  async load(): Promise<void> {
    const answer = await this.answerTo(this.requests.getUpdateProfileView({ mobile_no: this.mobileNo }));
    if (!answer) return;
    const profile = storedProfileFrom(answer.data);
    if (profile) this.stored.set(profile);
    else this.dialogs.showToast(this.errors.parseMsg(answer.errDesc));
  }

  async sendCode(): Promise<void> {
    const { gender } = this.personal.lists;
    if (!gender.choices().length) {
      // It alone tells the key of the stored one, which would be lost without it.
      gender.ask();
      this.dialogs.showToast(SOMETHING_WENT_WRONG);
      return;
    }
    const status = await this.answerTo(this.codes.generateOTP(this.mobileNo, MOBILE_CODE));
    if (status === 'S') this.isCodeSent.set(true);
  }

  changesIn(typed: ProfileValues): Change[] {
    const stored = this.stored();
    return stored ? changes(stored.details, typed) : [];
  }

  /** Has the changes looked through. */
  review(typed: ProfileValues): Answer {
    return this.dialogs.conFirmForm(this.changesIn(typed), {
      title: 'You are updating...',
      okTxt: 'CONFIRM',
      cancelTxt: 'CLOSE',
      extraTxt: secretOf(typed) && `You'll  have to login again if you change your ${this.isPin ? 'QPIN' : 'password'}`,
      titlecaseFlag: false,
    });
  }

  async save(typed: ProfileValues, oldSecret: string): Promise<void> {
    const secret = secretOf(typed);
    const { securityQuestion: question, securityAnswer: answer } = typed;
    const request = registrationRecord(
      {
        mobileNo: this.mobileNo,
        personal: typed,
        keys: this.personal.keysOf(typed),
        secret,
        isPin: this.isPin,
        question: question ? { id: this.questions.keyOf(question), answer } : undefined,
        account: { id: this.stored()?.userId, oldSecret, deleted: deletedOf(this.changesIn(typed)) },
      },
      (plain) => this.cryptography.convertStringToSha512String(plain),
    );
    // Whoever leaves the screen meanwhile has changed his profile all the same.
    const saving = this.replies.orLost(this.requests.submitRegistration(request));
    const reply = await firstValueFrom(saving, { defaultValue: undefined });
    if (reply?.status === 'S') {
      const message = reply.msg ?? '';
      if (secret) return this.signInAgain(message);
      this.session.changed(userFieldsOf(request, typed));
      await this.leave(message);
    } else if (reply) await this.tellRefusal(reply);
  }

  /** The session ends with the secret that began it, however the user leaves the dialog. */
  private async signInAgain(message: string): Promise<void> {
    this.auth.end();
    await this.dialogs.infoalert('Success', message, 'Login again', 'LOGIN');
    // A step back closes the dialog before it leads away, and must not have the last word.
    await firstValueFrom(timer(0));
    this.dialogs.showToast('You have successfully been logged out.');
    await this.router.navigateByUrl('/p2-login');
  }

  private async leave(message: string): Promise<void> {
    const isRead = await this.dialogs.infoalert('Success', '', message, 'OK');
    // The user stays, and what is stored is no longer what he began with.
    if (!isRead) return this.load();
    await this.router.navigateByUrl('/p2-dashboard');
  }

  private async tellRefusal({ status, msg, errDesc }: P2ResponseBody): Promise<void> {
    if (status !== 'F') {
      this.dialogs.showToast(this.errors.parseMsg(errDesc));
      return;
    }
    const isRead = await this.dialogs.infoalert('Error', '', errDesc || msg || SOMETHING_WENT_WRONG, 'OK', {
      flag: false,
    });
    // It has cost the code.
    if (isRead && msg !== '' && !this.destroyRef.destroyed) await this.sendCode();
  }
}

/** The new one that this build signs in with, if any. */
const secretOf = ({ password, qPin }: ProfileValues) => password || qPin;

/** What the session knows of the user, as it is now. */
function userFieldsOf(
  { mob, pin, secId, stateId }: P2RegistrationDetails,
  { firstName, middleName, lastName, email, address, address2 }: ProfileValues,
): Partial<P2SessionUser> {
  return {
    userFirstName: firstName,
    userMiddleName: middleName,
    userLastName: lastName,
    stateId,
    ...(secId ? { secId: text(secId) } : {}),
    pin,
    email,
    address1: address,
    address2,
    firstName,
    mobileNo: mob,
  };
}
