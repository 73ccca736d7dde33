import { DestroyRef, Injectable, effect, inject, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { lastValueFrom } from 'rxjs';
import { text } from '../../../core/request/answer';
import { APPLICATION_STATE } from '../../core/portal-services';
import { MOBILE_CODE, CodeName, P2OtpService } from '../../core/widgets/code-entry/p2-otp.service';
import { FormHolder } from '../form-screen/form-holder';
import { P2GenericFormService } from '../form-screen/p2-generic-form.service';
import { Field } from '../../../form-engine/form/field';
import { FormScope, MOBILE } from '../../../form-engine/form/form-scope';

export type CodeField = Field & { type: CodeName };

const BUTTONS: Readonly<Record<CodeName, string>> = {
  otp: 'Generate OTP',
  temp_pswd: 'Generate Temporary Password button',
};
/** Sign-ins by code alone say so in a field of this name, and their codes are of the same type. */
const TYPE = 'typeId';
export const BY_CODE = '20';

const NUMBER_LENGTH = 10;

/** Has a code sent to the mobile number that the form names. */
@Injectable()
export class CodeRequest {
  private readonly codes = inject(P2OtpService);
  private readonly state = inject(APPLICATION_STATE);
  private readonly services = inject(P2GenericFormService);
  private readonly proofs = this.services.proofs;
  private readonly destroyRef = inject(DestroyRef);

  constructor() {
    const holder = inject(FormHolder);
    effect(() => {
      const scope = holder.form()?.scope;
      if (scope?.profile.signsIn) this.compare(scope, text(scope.value(MOBILE)));
    });
  }

  async send(field: CodeField, scope: FormScope): Promise<void> {
    const name = field.type;
    const { signsIn } = scope.profile;
    const mobile = text(scope.value(MOBILE));
    if (!mobile) {
      const button = BUTTONS[signsIn ? 'temp_pswd' : name];
      return this.services.showToast(`Please enter the Mobile No first and then click on ${button}`);
    }
    const typeId = signsIn ? signInCode(field, scope) : (this.state.commonConfig()?.otpIdList?.[0]?.[name] ?? '');
    const sending = this.codes.generateOTP(mobile, typeId, name).pipe(takeUntilDestroyed(this.destroyRef));
    const status = await lastValueFrom(sending, { defaultValue: undefined });
    if (status !== 'S') return;
    this.proofs.codes[name].to.set(mobile);
    this.proofs.codes[name].isSent.set(true);
  }

  /** A committed change: a code proves only the number to which it was sent. */
  heed(scope: FormScope): void {
    const mobile = text(scope.value(MOBILE));
    const isOther = Object.values(this.proofs.codes).some((code) => code.isSent() && code.to() !== mobile);
    if (scope.profile.signsIn || !isOther) return;
    this.proofs.renew('renumbered');
    this.codes.forget();
  }

  /** Another number can't be sent with the code. Who corrects it goes on with the code that he has. */
  private compare(scope: FormScope, mobile: string): void {
    const sent = Object.values(this.proofs.codes).filter((code) => code.to());
    const isOther = sent.some((code) => code.to() !== mobile);
    // While it is being typed, nothing is said.
    if (isOther && mobile.length < NUMBER_LENGTH) return;
    untracked(() => {
      for (const code of sent) code.isSent.set(code.to() === mobile);
      scope.objection.set(isOther ? { id: MOBILE, text: 'Mobile number not matched' } : undefined);
    });
  }
}

function signInCode({ codeType }: Field, scope: FormScope): string {
  return isByCode(scope) ? BY_CODE : codeType || MOBILE_CODE;
}

/** The code alone says who signs in. */
export function isByCode(scope: FormScope): boolean {
  return text(scope.value(TYPE)) === BY_CODE;
}
