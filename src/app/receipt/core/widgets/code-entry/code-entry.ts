import { DecimalPipe } from '@angular/common';
import { DestroyRef, Directive, OnInit, computed, inject, model, output, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { MatButton } from '@angular/material/button';
import { mdiRefresh } from '@mdi/js';
import { finalize } from 'rxjs';
import { Countdown } from '../../../../core/countdown/countdown.service';
import { IconComponent } from '../../../../core/icon/icon.component';
import { controlState } from '../../../../core/inputs/control-state';
import { followControl } from '../../../../core/inputs/follow-control';
import { FieldModule } from '../../../../core/inputs/field.module';
import { NumberOnlyDirective } from '../../../../core/inputs/number-only.directive';
import { P2DialogsService } from '../../dialogs/p2-dialogs.service';
import { P2CryptographyService } from '../../cryptography/p2-cryptography.service';
import { p2Session } from '../../state/storage-keys';
import { CodeName, CodeNotes, P2OtpService } from './p2-otp.service';

export interface CodeKind {
  name: CodeName;
  label: string;
  /** Digits from a telephone's pad, as many as the code has; else any characters. */
  digits: boolean;
  /** Stands before the link to the help. */
  help: string;
}

/** What the template of a code entry draws. */
export const CODE_ENTRY_PARTS = [
  DecimalPipe,
  FieldModule,
  IconComponent,
  MatButton,
  NumberOnlyDirective,
  ReactiveFormsModule,
];

/** A code that was sent, while its entry is not on the screen. */
export interface AwaitedCode {
  readonly notes: CodeNotes;
  readonly message: string;
  readonly resends: number;
  /** When it can be sent again. */
  readonly resendAt: number;
}

const CODE_LENGTH = 6;
/** Seconds before the first resend, and before the second. */
const WAITS = [30, 90] as const;

const HELP =
  'You may not have received an OTP SMS due to the following reasons:<br><ol>' +
  '<li>Network connectivity issues, i.e. low or inconsistent signal.</li>' +
  '<li>Receiving phone being switched off or in airplane mode</li>' +
  '<li>Temporary server-side issue on our end.</li></ol>' +
  'Please try again later, or contact us if issue persists.';

/**
 * Takes a code that was sent by SMS and leaves its digest in the session, from where every request carries it. A
 * component of its own for each kind of code: it provides `Countdown` and draws `code-entry.html`.
 */
@Directive()
export abstract class CodeEntry implements OnInit {
  private readonly codes = inject(P2OtpService);
  private readonly cryptography = inject(P2CryptographyService);
  private readonly dialogs = inject(P2DialogsService);
  private readonly countdown = inject(Countdown);
  private readonly destroyRef = inject(DestroyRef);

  readonly otpMsg = model('');
  readonly otpButtonEvent = output<string>();

  readonly otpForm = new FormGroup({
    otp: new FormControl('', {
      nonNullable: true,
      validators: [Validators.required, Validators.minLength(CODE_LENGTH), Validators.maxLength(CODE_LENGTH)],
    }),
  });
  readonly complete = controlState(
    () => this.otpForm,
    () => this.otpForm.valid,
  );

  protected abstract readonly kind: CodeKind;

  private readonly sent = signal(false);
  private notes: CodeNotes = [];
  private readonly resends = signal(0);
  private readonly isAsking = signal(false);

  /** The server's message as a sentence. */
  protected readonly message = computed(() => this.otpMsg().replace(/\.?$/, '.'));
  protected readonly timeLeft = this.countdown.timeLeft;
  protected readonly exhausted = computed(() => this.resends() === WAITS.length);
  protected readonly canResend = computed(
    () => this.sent() && !this.isAsking() && !this.exhausted() && this.timeLeft() === 0,
  );

  protected readonly codeLength = CODE_LENGTH;
  protected readonly refreshIcon = mdiRefresh;

  constructor() {
    followControl(signal(this.otpForm));
  }

  /** The form was to be sent without it. */
  tellMissing(): void {
    this.otpForm.markAllAsTouched();
  }

  ngOnInit(): void {
    this.destroyRef.onDestroy(this.codes.enter(this));
  }

  get name(): CodeName {
    return this.kind.name;
  }

  /** For a code that has just been sent: shows the server's message and starts the wait for a resend. */
  setOtpMsg(message: string | undefined): void {
    this.restart(message ?? '', WAITS[0]);
    this.sent.set(true);
    this.notes = this.codes.notes();
  }

  /** For an entry that leaves the screen and may come back. */
  awaited(): AwaitedCode {
    const resendAt = Date.now() + this.timeLeft() * 1000;
    return { notes: this.notes, message: this.otpMsg(), resends: this.resends(), resendAt };
  }

  takeUp({ notes, message, resends, resendAt }: AwaitedCode): void {
    this.codes.takeUp(notes);
    this.setOtpMsg(message);
    this.resends.set(resends);
    this.countdown.start(Math.max(0, Math.round((resendAt - Date.now()) / 1000)));
  }

  /** For when another code was asked for in vain. */
  offerResend(): void {
    if (this.sent()) this.restart('', 0);
  }

  /** For when the code sent no longer applies. */
  resetOTP(): void {
    this.restart('', 0);
    this.sent.set(false);
  }

  protected onOtpChange(): void {
    const { value } = this.otpForm.controls.otp;
    const digest = value.length === CODE_LENGTH ? this.cryptography.convertStringToSha512String(value) : null;
    p2Session.set('o_data_5', digest);
    this.otpButtonEvent.emit(value);
  }

  protected resendOtp(): void {
    if (!this.canResend()) return;
    this.isAsking.set(true);
    // A code that is on its way ends the earlier one, even if the answer is lost.
    this.empty();
    this.codes
      .resendOTP(p2Session.get('o_data_3') ?? '', p2Session.get('o_data_4') ?? '')
      .pipe(
        takeUntilDestroyed(this.destroyRef),
        finalize(() => this.isAsking.set(false)),
      )
      .subscribe((status) => {
        if (status !== 'S') return;
        this.notes = this.codes.notes();
        this.resends.update((resends) => resends + 1);
        if (!this.exhausted()) this.countdown.start(WAITS[this.resends() as 1]);
        this.otpMsg.set(p2Session.get('o_data_2') ?? '');
      });
  }

  protected otpHelp(): void {
    // On top: the code may be asked for in a dialog, and may still arrive.
    void this.dialogs.alert('Unable to receive OTP?', HELP, 'OK', { alone: false });
  }

  private empty(): void {
    this.otpForm.reset();
    this.onOtpChange();
  }

  private restart(message: string, wait: number): void {
    this.empty();
    this.resends.set(0);
    this.otpMsg.set(message);
    this.countdown.start(wait);
  }
}
