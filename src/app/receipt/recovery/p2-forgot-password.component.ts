/*
 * Leads through two steps: a mobile number with a captcha, then a code, a proof of who the user is
 * and the new secret. Recovery keeps where the user stands and which proof is asked for, while the
 * component holds the fields and decides when each step may be sent. Both requests run through
 * recovery.steps, whose busy state also keeps the back key from leaving a step midway. Going back
 * empties the whole form, if Recovery allows it.
 */
import { Location } from '@angular/common';
import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  afterRenderEffect,
  computed,
  inject,
  signal,
  viewChild,
} from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { MatButton } from '@angular/material/button';
import { format } from 'date-fns';
import { ENVIRONMENT } from '../../core/environment/environment';
import { controlState } from '../../core/inputs/control-state';
import { FieldModule } from '../../core/inputs/field.module';
import { NumberOnlyDirective } from '../../core/inputs/number-only.directive';
import { PasswordVisibilityComponent } from '../../core/inputs/password-visibility/password-visibility.component';
import { BirthDateComponent } from '../core/widgets/birth-date/birth-date.component';
import { P2CaptchaBoxComponent } from '../core/widgets/captcha-box/p2-captcha-box.component';
import { P2OtpComponent } from '../core/widgets/code-entry/p2-otp.component';
import { MobileNumberComponent, mobileNumberControl } from '../core/widgets/mobile-number/mobile-number.component';
import { newSecretForm } from '../core/widgets/new-secret/new-secret-form';
import { NEW_SECRET } from '../core/widgets/new-secret/new-secret-settings';
import { NewSecretComponent } from '../core/widgets/new-secret/new-secret.component';
import { P2SanitizedInputDirective } from '../core/widgets/p2-sanitized-input.directive';
import { PortalBackKey } from '../shell/back-key.service';
import { ProofType, TYPED_FACTS } from './proofs';
import { Recovery } from './recovery.service';

const typedControl = (type: 'E' | 'G' | 'P') =>
  new FormControl('', { nonNullable: true, validators: [Validators.required, ...TYPED_FACTS[type].validators] });

/** Where a new password or QPIN is set by those who have forgotten theirs, or never had one. */
@Component({
  selector: 'app-forgot-password',
  imports: [
    BirthDateComponent,
    FieldModule,
    MatButton,
    MobileNumberComponent,
    NewSecretComponent,
    NumberOnlyDirective,
    P2CaptchaBoxComponent,
    P2OtpComponent,
    P2SanitizedInputDirective,
    PasswordVisibilityComponent,
    ReactiveFormsModule,
  ],
  templateUrl: './p2-forgot-password.component.html',
  styleUrl: './p2-forgot-password.component.scss',
  providers: [Recovery],
  host: { class: 'page' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2ForgotPasswordComponent {
  protected readonly recovery = inject(Recovery);
  private readonly location = inject(Location);
  protected readonly isMobileApp = inject(ENVIRONMENT).isMobileApp;

  protected readonly mobileNo = mobileNumberControl();
  /**
   * The satisfies clause demands a control for each ProofType, yet lets each keep its own value
   * type: D stays a date or null, the others text.
   */
  protected readonly proofs = {
    S: new FormControl('', { nonNullable: true, validators: Validators.required }),
    D: new FormControl<Date | null>(null, Validators.required),
    E: typedControl('E'),
    G: typedControl('G'),
    P: typedControl('P'),
  } satisfies Record<ProofType, FormControl>;
  protected readonly settings = NEW_SECRET.recovery;
  protected readonly secret = newSecretForm(this.settings, this.isMobileApp);
  /**
   * Serves to be watched and reset as a whole. Its own validity is of no use: the proofs that are
   * not asked for are required too, and stay empty.
   */
  private readonly form = new FormGroup({
    mobileNo: this.mobileNo,
    proofs: new FormGroup(this.proofs),
    secret: this.secret,
  });

  protected readonly hide = signal(true);
  private readonly step = viewChild.required<ElementRef<HTMLElement>>('step');
  private readonly captcha = viewChild(P2CaptchaBoxComponent);
  private readonly code = viewChild(P2OtpComponent);

  /**
   * A number that Recovery already has makes the field's validity irrelevant. The captcha has to
   * be answered either way, and a box that is not there counts as unanswered.
   */
  protected readonly canCheck = controlState(
    () => this.form,
    () => Boolean(this.captcha()?.isAnswered()) && (this.recovery.givenNumber() !== '' || this.mobileNo.valid),
  );
  protected readonly canSubmit = controlState(
    () => this.form,
    () => {
      // Asks just for the proof in question: with type D, the birth date, the secret and the code
      // have to be complete, while an empty E does not matter.
      const type = this.recovery.proofType();
      return type !== undefined && this.proofs[type].valid && this.secret.valid && Boolean(this.code()?.complete());
    },
  );
  protected readonly typedFact = computed(() => {
    const type = this.recovery.proofType();
    if (type !== 'E' && type !== 'G' && type !== 'P') return undefined;
    const control = this.proofs[type];
    // A function, because hasError reads the control and no signal: a plain value would not be
    // worked out anew as the user types. The first matching entry wins, so the order of messages
    // decides between two errors.
    const message = () => TYPED_FACTS[type].messages.find(([error]) => control.hasError(error))?.[1] ?? '';
    return { ...TYPED_FACTS[type], control, message };
  });

  constructor() {
    this.recovery.begin();
    inject(PortalBackKey).askFirst(() => this.leaveStep());
    let isFirst = true;
    // What had the focus goes with its step, or with the question that is asked for again.
    afterRenderEffect(() => {
      // Read on the first run too, so that the effect depends on the step and runs again when
      // another takes its place.
      const step = this.step().nativeElement;
      const isPossible = this.recovery.proofType() && !this.recovery.isQuestionLost();
      // The first run leaves the focus alone, as no step has gone yet.
      if (!isFirst && isPossible) step.querySelector('input')?.focus();
      isFirst = false;
    });
  }

  protected goBack(): void {
    this.location.back();
  }

  protected validateMobileNo(event: Event): void {
    event.preventDefault();
    if (!this.canCheck()) return;
    void this.recovery.steps.run(async () => {
      const isAnswered = await this.recovery.validateMobileNo(this.number());
      // Gone once the second step is there.
      if (isAnswered) this.captcha()?.loadNewCaptcha();
    });
  }

  protected submitResetPassword(event: Event): void {
    event.preventDefault();
    const type = this.recovery.proofType();
    if (!type || !this.canSubmit()) return;
    // Only D can be null, and canSubmit has already kept that out; the fallback is there for the
    // type.
    const value = this.proofs[type].value ?? '';
    // A birth date of 5 March 1990 goes out as 05/03/1990, the other proofs as they were typed.
    const text = value instanceof Date ? format(value, 'dd/MM/yyyy') : value;
    const { secret } = this.secret.getRawValue();
    void this.recovery.steps.run(() => this.recovery.submitResetPassword(this.number(), secret, { type, text }));
  }

  protected previousClicked(): void {
    // If Recovery answers false, what was typed stays.
    if (this.recovery.previousClicked()) this.form.reset();
  }

  /** For the back key, which no loader covers. False in the first step. */
  private leaveStep(): boolean {
    // Read before previousClicked, which may end the second step: the answer has to tell where the
    // key was pressed. While a request runs, the step stays, but the answer is still true.
    const isSecond = this.recovery.isCodeSent();
    if (isSecond && !this.recovery.steps.isBusy()) this.previousClicked();
    return isSecond;
  }

  private number(): string {
    // The number given beforehand goes first. An empty text stands for none, so ?? would not do
    // here.
    return this.recovery.givenNumber() || this.mobileNo.value;
  }
}
