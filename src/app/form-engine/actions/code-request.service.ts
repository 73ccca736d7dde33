/*
 * Sends a code request through P2OtpService for the mobile number in the form, and keeps the state
 * of the resulting proof in step with that number. What send last used stays in sentTo, which heed
 * compares with the form after a change; once the two differ, a code already sent no longer counts
 * and the proofs are renewed.
 */
import { Injectable, inject } from '@angular/core';
import { lastValueFrom } from 'rxjs';
import { text } from '../../core/request/answer';
import { APPLICATION_STATE } from '../../receipt/core/portal-services';
import { CodeName, P2OtpService } from '../../receipt/core/widgets/code-entry/p2-otp.service';
import { MOBILE } from '../form-screen/open-form';
import { P2GenericFormService } from '../form-screen/p2-generic-form.service';
import { FormScope } from '../form/form-scope';

const BUTTONS: Readonly<Record<CodeName, string>> = {
  otp: 'Generate OTP',
  temp_pswd: 'Generate Temporary Password button',
};

/** Has a code sent to the mobile number that the form names. */
@Injectable()
export class CodeRequest {
  private readonly codes = inject(P2OtpService);
  private readonly state = inject(APPLICATION_STATE);
  private readonly services = inject(P2GenericFormService);

  private sentTo = '';

  async send(name: CodeName, scope: FormScope): Promise<void> {
    const mobile = text(scope.value(MOBILE));
    if (!mobile) return this.services.showToast(`Please enter the Mobile No first and then click on ${BUTTONS[name]}`);
    const typeId = this.state.commonConfig()?.otpIdList?.[0]?.[name] ?? '';
    // An answer stream that ends without a value gives undefined here, where lastValueFrom would
    // otherwise reject; isCodeSent then stays as it was.
    const status = await lastValueFrom(this.codes.generateOTP(mobile, typeId, name), { defaultValue: undefined });
    if (status === 'S') this.services.proofs.isCodeSent.set(true);
    this.sentTo = mobile;
  }

  /** A committed change: a code proves only the number to which it was sent. */
  heed(scope: FormScope): void {
    const { proofs } = this.services;
    if (proofs.isCodeSent() && text(scope.value('mob')) !== this.sentTo) proofs.renew('renumbered');
  }
}
