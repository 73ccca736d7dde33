import { Location } from '@angular/common';
import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  afterRenderEffect,
  computed,
  inject,
  input,
  viewChild,
} from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { MatButton } from '@angular/material/button';
import { MatCheckbox } from '@angular/material/checkbox';
import { MatTooltip } from '@angular/material/tooltip';
import { ENVIRONMENT } from '../../core/environment/environment';
import { controlState } from '../../core/inputs/control-state';
import { FieldModule } from '../../core/inputs/field.module';
import { P2CaptchaBoxComponent } from '../core/widgets/captcha-box/p2-captcha-box.component';
import { P2OtpComponent } from '../core/widgets/code-entry/p2-otp.component';
import { MobileNumberComponent } from '../core/widgets/mobile-number/mobile-number.component';
import { NEW_SECRET } from '../core/widgets/new-secret/new-secret-settings';
import { NewSecretComponent } from '../core/widgets/new-secret/new-secret.component';
import { SecurityQuestionComponent } from '../core/widgets/security-question/security-question.component';
import type { RegistrationForm } from './registration-form';
import { Registration, Situation } from './registration.service';
import { Terms } from './terms.service';

/** The main button, and the one beside it. */
const BUTTONS: Readonly<Record<Situation, { text: string; tip: string; backTip: string }>> = {
  number: {
    text: 'NEXT',
    tip: 'Proceed to verification details',
    backTip: 'Cancel registration and return to homepage',
  },
  new: { text: 'NEXT', tip: 'Proceed to personal details', backTip: '' },
  missing: { text: 'SUBMIT', tip: 'Save the password', backTip: 'Return to verification details' },
};

/** Asks for a number, and then for what the servers need to know of it. */
@Component({
  selector: 'app-registration-step1',
  imports: [
    FieldModule,
    MatButton,
    MatCheckbox,
    MatTooltip,
    MobileNumberComponent,
    NewSecretComponent,
    P2CaptchaBoxComponent,
    P2OtpComponent,
    ReactiveFormsModule,
    SecurityQuestionComponent,
  ],
  templateUrl: './p2-registration-step1.component.html',
  styleUrl: './p2-registration-step1.component.scss',
  providers: [Terms],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2RegistrationStep1Component {
  protected readonly registration = inject(Registration);
  protected readonly terms = inject(Terms);
  private readonly location = inject(Location);
  private readonly isMobileApp = inject(ENVIRONMENT).isMobileApp;

  readonly regForm = input.required<RegistrationForm>();
  protected readonly controls = computed(() => this.regForm().controls.verificationDetails.controls);
  protected readonly settings = computed(() =>
    this.registration.situation() === 'missing' ? NEW_SECRET.missing : NEW_SECRET.registration,
  );

  private readonly fields = viewChild.required<ElementRef<HTMLElement>>('fields');
  private readonly captcha = viewChild(P2CaptchaBoxComponent);
  private readonly code = viewChild(P2OtpComponent);
  protected readonly canGoOn = controlState(this.regForm, () => {
    const { verificationDetails } = this.regForm().controls;
    return this.registration.situation() === 'number'
      ? Boolean(this.captcha()?.isAnswered()) && verificationDetails.controls.mobileNo.valid
      : Boolean(this.code()?.complete()) && verificationDetails.valid;
  });
  protected readonly buttons = computed(() => {
    const situation = this.registration.situation();
    const buttons = BUTTONS[situation];
    return situation === 'missing' && this.isMobileApp ? { ...buttons, tip: 'Save the Q-PIN' } : buttons;
  });

  constructor() {
    let shown: Situation = 'number';
    afterRenderEffect(() => {
      const situation = this.registration.situation();
      if (situation === shown) return;
      shown = situation;
      // What had the focus is gone.
      const fields = this.fields().nativeElement;
      fields.focus({ preventScroll: true });
      if (fields.getBoundingClientRect().top < 0) fields.scrollIntoView();
    });
  }

  protected goOn(event: Event): void {
    event.preventDefault();
    if (!this.canGoOn()) return;
    void this.registration.work.run(async () => {
      switch (this.registration.situation()) {
        case 'number':
          await this.checkNumber();
          break;
        case 'new':
          this.registration.step.set(1);
          break;
        case 'missing':
          await this.registration.setPassword();
      }
    });
  }

  protected back(): void {
    if (!this.registration.back()) this.location.back();
  }

  private async checkNumber(): Promise<void> {
    const isSpent = await this.registration.validateMobileNo();
    if (isSpent && this.registration.situation() === 'number') this.captcha()?.loadNewCaptcha();
  }
}
