/*
 * Runs a code check and then the password request, and tells the outcome of both in dialogs. setPw
 * is the way in, and the password request goes out only after a check that succeeded, now or at an
 * earlier press. Two fields remember codes between presses, so that a step whose answer was lost
 * can be tried again with the same code.
 */
import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { rows } from '../../core/request/answer';
import { P2DialogsService } from '../../receipt/core/dialogs/p2-dialogs.service';
import { tellingLosses } from '../../receipt/core/request/told-failures';
import { p2Session } from '../../receipt/core/state/storage-keys';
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

  /** The servers take each code once, so it isn't checked again when what followed was lost. */
  private confirmed?: string;
  /** Its check was lost: the servers may have taken it. */
  private unanswered?: string;

  async setPw(request: YeltSetPasswordRequest, typedCode: string): Promise<void> {
    // The session's value is part of the comparison: the same digits count as another code once
    // that value has changed.
    const code = `${p2Session.get('o_data_1')} ${typedCode}`;
    // After a lost password request, a second press with the same code skips the check and goes
    // straight to the request.
    if (code === this.confirmed || (await this.isRight(code, request.mob))) await this.firePwReq(request);
  }

  private async isRight(code: string, mobileNo: string): Promise<boolean> {
    // Must be read before the next line overwrites the field, or each code would seem to have been
    // unanswered.
    const wasUnanswered = code === this.unanswered;
    this.unanswered = code;
    const verdict = await this.verdictOn(this.requests.validateOtp());
    if (!verdict) return false;
    // Reached only with a verdict. Without one the code stays noted, and if it fails at the next
    // press it is told as used, not as invalid.
    this.unanswered = undefined;
    if (rows(verdict.value)[0]?.['status'] === 'S') {
      this.confirmed = code;
      return true;
    }
    if (wasUnanswered) void this.tell('Error', 'This OTP has been used', 'Please enter the new one');
    else void this.tell('Error', 'Invalid OTP', 'Please try again');
    // Follows either message, but not a lost check, after which the same code can be tried again.
    this.code.generateOtp(mobileNo);
    return false;
  }

  private async firePwReq(request: YeltSetPasswordRequest): Promise<void> {
    const verdict = await this.verdictOn(this.requests.yeltSetPw<{ pwdResetStatus?: unknown }>(request));
    if (!verdict) return;
    const { value, refusal } = verdict;
    // A refusal sends no new code: the confirmed one still serves for the next press. An answer
    // with another status than 'S' does send one.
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
