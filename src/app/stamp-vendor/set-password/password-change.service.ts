import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { rows } from '../../core/request/answer';
import { P2DialogsService } from '../../receipt/core/dialogs/p2-dialogs.service';
import { tellingLosses } from '../../receipt/core/request/told-failures';
import { PortalExit } from '../../receipt/shell/portal-exit.service';
import { YELTReqResControllerService } from '../../receipt/core/vendor-servers/yelt-reqres.controller.service';
import { VendorCode } from '../sign-in/vendor-code.service';
import type { YeltSetPasswordRequest } from './password-request';

/** From the typed code to the new password. */
@Injectable()
export class PasswordChange {
  private readonly requests = inject(YELTReqResControllerService);
  private readonly dialogs = inject(P2DialogsService);
  private readonly exit = inject(PortalExit);
  private readonly code = inject(VendorCode);
  private readonly router = inject(Router);
  private readonly verdictOn = tellingLosses();

  async setPw(request: YeltSetPasswordRequest): Promise<void> {
    const verdict = await this.verdictOn(this.requests.validateOtp());
    if (!verdict) return;
    if (rows(verdict.value)[0]?.['status'] === 'S') return this.firePwReq(request);
    void this.tell('Error', 'Invalid OTP', 'Please try again');
    this.code.generateOtp(request.mob);
  }

  private async firePwReq(request: YeltSetPasswordRequest): Promise<void> {
    const verdict = await this.verdictOn(this.requests.yeltSetPw<{ pwdResetStatus?: unknown }>(request));
    if (!verdict) return;
    const { value, refusal } = verdict;
    if (refusal !== undefined) {
      await this.tell('Error', refusal, 'Please try again later or contact administrator if problem persists');
    } else if (value?.pwdResetStatus !== 'S') {
      await this.tell(
        'Failure',
        'Something went wrong while setting your password',
        'Please try again or contact administrator if the problem persists',
      );
      this.code.generateOtp(request.mob);
    } else {
      await this.tell('Success!', 'Your password has been set successfully.', 'You may log in now.', true);
      // Whoever knew the old password may be signed in with it.
      if (request.curPwd) this.exit.goToMkavo();
      // Coming back here would have another code sent.
      else await this.router.navigateByUrl('/yelt-login', { replaceUrl: true });
    }
  }

  private tell(title: string, statusTxt: string, message: string, flag = false): Promise<unknown> {
    return this.dialogs.infoalert(title, statusTxt, message, 'OK', { flag });
  }
}
