import { ChangeDetectionStrategy, Component, computed, effect, untracked, viewChild } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { ErrorStateMatcher } from '@angular/material/core';
import { MOBILE } from '../../../../../form-engine/form/form-scope';
import { FieldModule } from '../../../../../core/inputs/field.module';
import { text } from '../../../../../core/request/answer';
import { NumberOnlyDirective } from '../../../../../core/inputs/number-only.directive';
import { CodeEntry } from '../../../../core/widgets/code-entry/code-entry';
import { P2OtpComponent } from '../../../../core/widgets/code-entry/p2-otp.component';
import { P2TemporaryPasswordComponent } from '../../../../core/widgets/code-entry/p2-temporary-password.component';
import { Renewal, endsCode } from '../../proofs';
import { CodeField } from '../../../actions/code-request.service';
import { ProofComponent } from '../proof-component';

/** A code or temporary password sent by SMS, and the number to which it goes if no other field asks for it. */
@Component({
  selector: 'app-code-field',
  imports: [FieldModule, NumberOnlyDirective, P2OtpComponent, P2TemporaryPasswordComponent, ReactiveFormsModule],
  templateUrl: './code-field.component.html',
  styles: `
    :host {
      display: grid;
      gap: 16px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CodeFieldComponent extends ProofComponent<CodeField> {
  private readonly entry = viewChild<CodeEntry>('entry');
  protected readonly isOpen = computed(() => !this.entry()?.complete());

  /** Sign-ins ask for the number under this field's name, and with a code of digits never. */
  private readonly signsIn = this.scope.profile.signsIn;
  private readonly asksNumber = !this.scope.state(MOBILE) && !(this.signsIn && this.field.type === 'otp');
  protected readonly mobile = this.asksNumber ? this.scope.record.control(MOBILE) : undefined;
  protected readonly mobileLabel = this.signsIn ? this.field.label : 'Mobile No';
  protected readonly objection = computed(() => this.scope.objection()?.text);
  protected readonly objected: ErrorStateMatcher = { isErrorState: () => this.objection() !== undefined };

  private entered = '';

  constructor() {
    super();
    const sent = this.screen.proofs.codes[this.field.type];
    effect((onCleanup) => {
      const entry = this.entry();
      if (!entry) return;
      untracked(() => {
        if (sent.awaited) entry.takeUp(sent.awaited);
        sent.awaited = undefined;
      });
      onCleanup(() => {
        if (sent.isSent()) sent.awaited = entry.awaited();
      });
    });
  }

  protected enterNumber(): void {
    this.entered = text(this.mobile?.value);
  }

  /** The entry of another code shows the same number, which is written there only from outside. */
  protected shareNumber(): void {
    this.mobile!.setValue(this.mobile!.value);
  }

  /** Like any other field for the number: a code proves only the one to which it went. */
  protected leaveNumber(): void {
    if (text(this.mobile?.value) !== this.entered) this.commit();
  }

  override isGiven(): boolean {
    this.entry()?.tellMissing();
    return super.isGiven();
  }

  renew(after: Renewal): void {
    if (endsCode(after)) this.entry()?.resetOTP();
  }
}
