import { Injectable, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { ENVIRONMENT } from '../../core/environment/environment';
import { isYes, record, rows } from '../../core/request/answer';
import { OneAtATime } from '../../core/request/one-at-a-time';
import { SOMETHING_WENT_WRONG } from '../../core/request/server-text';
import { P2DialogsService } from '../core/dialogs/p2-dialogs.service';
import { P2CryptographyService } from '../core/cryptography/p2-cryptography.service';
import { P2ReqResControllerService } from '../core/request/p2-reqres.controller.service';
import { tellingFailures } from '../core/request/told-failures';
import { P2Role, rolesOf } from '../core/state/session-user';
import { SessionWriter } from '../core/session/session-writer.service';
import { MOBILE_CODE, P2OtpService } from '../core/widgets/code-entry/p2-otp.service';
import { Elevation, isAdministrator } from './elevation.service';
import { P2OtpDialogComponent } from './secret-dialogs/p2-otp-dialog.component';

/** From the mobile number and its secret to the dashboard of one of the user's roles. One step at a time. */
@Injectable()
export class SignIn {
  private readonly isMobileApp = inject(ENVIRONMENT).isMobileApp;
  private readonly requests = inject(P2ReqResControllerService);
  private readonly cryptography = inject(P2CryptographyService);
  private readonly dialogs = inject(P2DialogsService);
  private readonly codes = inject(P2OtpService);
  private readonly writer = inject(SessionWriter);
  private readonly elevation = inject(Elevation);
  private readonly router = inject(Router);
  private readonly answerTo = tellingFailures();

  readonly steps = new OneAtATime();
  /** Offered once the secret is proved. */
  readonly roles = signal<readonly P2Role[] | undefined>(undefined);

  private mobileNo = '';
  private isCodeSent = false;

  /** False when the servers have refused: the captcha is used up. */
  async submit(mobileNo: string, secret: string): Promise<boolean> {
    const key = this.cryptography.convertStringToSha512String(secret);
    const answer = await this.answerTo(this.requests.loginAuthSubmit({ uId: mobileNo, typeId: '10', key }));
    const isAccepted = answer?.status === 'S';
    if (!isAccepted && answer?.status !== 'F') return true;
    const user = isAccepted ? this.writer.token(answer.data) : undefined;
    if (!user) {
      this.tell('ERROR', isAccepted ? undefined : answer.errDesc);
      return false;
    }

    this.mobileNo = mobileNo;
    const extras = record(record(answer.data)['extras']);
    if (isYes(this.isMobileApp ? user.qpinChngRqrd : user.pswdChngRqrd)) {
      await this.router.navigateByUrl('/p2-forgotPassword', { state: { data: extras } });
      return true;
    }
    const roles = rolesOf(rows(extras['users']).at(-1) ?? user);
    this.roles.set(roles);
    if (roles.length === 1 && roles[0]?.roleAbbr === 'PUBL') await this.enter(roles[0]);
    return true;
  }

  async enter(role: P2Role): Promise<void> {
    const { roleAbbr = '' } = role;
    this.writer.role(role);
    if (roleAbbr !== 'PUBL' && !(await this.prove(roleAbbr))) return;
    await this.router.navigateByUrl('/p2-dashboard', { replaceUrl: true });
  }

  private async prove(role: string): Promise<boolean> {
    let request: object = {};
    if (isAdministrator(role)) {
      const elevated = await this.elevation.elevate();
      if (!elevated) return false;
      request = elevated;
      // Each elevation needs a code of its own.
      this.isCodeSent = false;
    }
    this.isCodeSent ||= (await this.answerTo(this.codes.generateOTP(this.mobileNo, MOBILE_CODE))) === 'S';
    if (!this.isCodeSent || !(await this.dialogs.secretDialog(P2OtpDialogComponent, 'ok', 'cancel'))) return false;

    // The code goes along in the headers.
    const answer = await this.answerTo(this.requests.getModulesListRoleWise(request));
    const menu = answer?.status === 'S' ? answer.data : undefined;
    if (menu) this.writer.menu(menu);
    else if (answer?.status === 'S' || answer?.status === 'F') this.tell('FAILURE', answer.errDesc);
    return Boolean(menu);
  }

  private tell(title: string, reason = SOMETHING_WENT_WRONG): void {
    void this.dialogs.infoalert(title, '', reason, 'OK', { flag: false });
  }
}
