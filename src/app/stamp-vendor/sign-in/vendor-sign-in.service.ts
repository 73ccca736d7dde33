/*
 * Turns a password or an already proved mobile number into a vendor's session. Both ways end in
 * isRefused, which waits for the token request, lets VendorSession.begin write the session, and
 * shows a dialog when there is a refusal. The caller is to run its sign-ins through steps; the
 * methods here do not do so themselves.
 */
import { Injectable, inject } from '@angular/core';
import { Observable } from 'rxjs';
import { OneAtATime } from '../../core/request/one-at-a-time';
import { P2DialogsService } from '../../receipt/core/dialogs/p2-dialogs.service';
import { P2CryptographyService } from '../../receipt/core/cryptography/p2-cryptography.service';
import { tellingLosses } from '../../receipt/core/request/told-failures';
import { VendorSession } from './vendor-session.service';
import { YELTReqResControllerService } from '../../receipt/core/vendor-servers/yelt-reqres.controller.service';

/** From a proved number to the session. */
@Injectable()
export class VendorSignIn {
  private readonly requests = inject(YELTReqResControllerService);
  private readonly cryptography = inject(P2CryptographyService);
  private readonly dialogs = inject(P2DialogsService);
  private readonly session = inject(VendorSession);
  private readonly verdictOn = tellingLosses();

  readonly steps = new OneAtATime();

  async loginWithPassword(mobileNo: string, password: string): Promise<void> {
    const key = this.cryptography.convertStringToSha512String(password);
    await this.isRefused(this.requests.passwordToken(mobileNo, key));
  }

  /** Whether the servers have refused, which uses the code up. */
  loginWithOtp(mobileNo: string): Promise<boolean> {
    return this.isRefused(this.requests.yeltOtpAuth(mobileNo));
  }

  private async isRefused(token: Observable<unknown>): Promise<boolean> {
    const verdict = await this.verdictOn(token);
    if (!verdict) return false;
    // The default is worked out only when the verdict carries no refusal, so begin does not run
    // for a refused request. An answer that begin turns down, such as one without a role, becomes
    // "Login failed."
    const { refusal = this.session.begin(verdict.value) ? undefined : 'Login failed.' } = verdict;
    if (refusal === undefined) return false;
    void this.dialogs.infoalert('Error', 'Something went wrong.', refusal, 'OK', { flag: false });
    return true;
  }
}
