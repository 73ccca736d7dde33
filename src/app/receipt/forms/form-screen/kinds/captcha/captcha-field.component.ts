/*
 * Shows a captcha as a field of the form and holds the latest answer its box reports; the field is
 * open while that answer is empty. Both events of the box write to the same signal, so a refresh
 * replaces the former answer.
 */
import { ChangeDetectionStrategy, Component, computed, signal, viewChild } from '@angular/core';
import { P2CaptchaBoxComponent } from '../../../../core/widgets/captcha-box/p2-captcha-box.component';
import { Renewal } from '../../proofs';
import { ProofComponent } from '../proof-component';

@Component({
  selector: 'app-captcha-field',
  imports: [P2CaptchaBoxComponent],
  template: `<captcha-box (captchaButtonEvent)="answer.set($event)" (captchaRefreshEvent)="answer.set($event)" />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CaptchaFieldComponent extends ProofComponent {
  private readonly box = viewChild.required(P2CaptchaBoxComponent);
  protected readonly answer = signal('');
  protected readonly isOpen = computed(() => !this.answer());

  override isGiven(): boolean {
    this.box().tellMissing();
    return super.isGiven();
  }

  /** The servers take each answer once. */
  renew(after: Renewal): void {
    // A captcha has nothing to do with the mobile number, so it outlasts a change of that.
    if (after !== 'renumbered') this.box().loadNewCaptcha();
  }
}
