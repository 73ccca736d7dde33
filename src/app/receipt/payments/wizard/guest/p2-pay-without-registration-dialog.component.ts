/*
 * Takes a mobile number, has a code sent to it, and then asks the servers how that number is
 * registered. One submit serves both stages, and isCodeSent tells which of them is on. The reply
 * to the second request leads either straight to payment or to a question from guestQuestion.
 * Whatever comes of it leaves through the dialog's result, which the opener turns into a
 * navigation, a message or the guest's number; nothing is navigated or stored here.
 */
import {
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  ElementRef,
  afterRenderEffect,
  inject,
  signal,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FormControl, ReactiveFormsModule, Validators } from '@angular/forms';
import { MatButtonModule } from '@angular/material/button';
import { MatDialogModule, MatDialogRef } from '@angular/material/dialog';
import { ENVIRONMENT } from '../../../../core/environment/environment';
import { FieldModule } from '../../../../core/inputs/field.module';
import { NumberOnlyDirective } from '../../../../core/inputs/number-only.directive';
import { text } from '../../../../core/request/answer';
import { P2DialogsService } from '../../../core/dialogs/p2-dialogs.service';
import { P2ReqResControllerService } from '../../../core/request/p2-reqres.controller.service';
import { registrationOf } from '../../../core/state/registration';
import { p2Session } from '../../../core/state/storage-keys';
import { P2OtpComponent } from '../../../core/widgets/code-entry/p2-otp.component';
import { MOBILE_CODE, P2OtpService } from '../../../core/widgets/code-entry/p2-otp.service';
import { GuestResult, guestQuestion } from './guest-answers';

/** Has a payer who isn't signed in prove his mobile number. */
@Component({
  selector: 'app-pay-without-registration-dialog',
  imports: [FieldModule, MatButtonModule, MatDialogModule, NumberOnlyDirective, P2OtpComponent, ReactiveFormsModule],
  templateUrl: './p2-pay-without-registration-dialog.component.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class P2PayWithoutRegistrationDialogComponent {
  private readonly dialog = inject<MatDialogRef<unknown, GuestResult>>(MatDialogRef);
  private readonly dialogs = inject(P2DialogsService);
  private readonly codes = inject(P2OtpService);
  private readonly requests = inject(P2ReqResControllerService);
  private readonly isMobileApp = inject(ENVIRONMENT).isMobileApp;
  private readonly destroyRef = inject(DestroyRef);

  /**
   * Ten digits, the first from 6 to 9: 9876543210 passes, 5876543210 and 987654321 don't. Being
   * non-nullable, the control gives the requests a string in every case.
   */
  protected readonly mobile = new FormControl('', {
    nonNullable: true,
    validators: [Validators.required, Validators.pattern(/^[6-9]\d{9}$/)],
  });
  protected readonly isCodeSent = signal(false);
  protected readonly isBusy = signal(false);
  protected readonly code = viewChild(P2OtpComponent);
  /**
   * The same child as code, read as its host element, because the focus has to go to an input
   * inside it. Undefined while no code entry is drawn, and then the effect does nothing.
   */
  private readonly codeEntry = viewChild<unknown, ElementRef<HTMLElement>>(P2OtpComponent, { read: ElementRef });

  constructor() {
    // The number that had the focus is gone.
    afterRenderEffect(() => this.codeEntry()?.nativeElement.querySelector('input')?.focus());
  }

  protected cancel(): void {
    this.dialog.close('cancel');
  }

  /** By the button that is shown, or by Enter. */
  protected submit(): void {
    // Enter can come again while a request is out. Without this a second code would be sent, or
    // the number checked twice.
    if (this.isBusy()) return;
    if (this.isCodeSent()) {
      if (this.code()?.complete()) this.check();
    } else if (this.mobile.valid) this.sendCode();
  }

  private sendCode(): void {
    this.isBusy.set(true);
    // Only the status 'S' moves on to the code entry. After any other status the number stays on
    // screen, and once the request completes it can be submitted again.
    this.codes
      .generateOTP(this.mobile.value, MOBILE_CODE)
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({ next: (status) => this.isCodeSent.set(status === 'S'), complete: () => this.isBusy.set(false) });
  }

  private check(): void {
    this.isBusy.set(true);
    this.requests
      .validateMobileForPayWithoutReg({ mob: this.mobile.value })
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({
        // Busy until ask has settled, and so also while its question is open: otherwise Enter
        // could start another check beneath it. The spread hands ask a plain record of the reply's
        // own properties.
        next: (reply) => void this.ask({ ...reply }).finally(() => this.isBusy.set(false)),
        error: (reason) => this.dialog.close({ error: text(reason) }),
      });
  }

  private async ask(reply: Record<string, unknown>): Promise<void> {
    // A stored role means that somebody is signed in, and the registration is then not looked at:
    // MIS goes on to pay, while for any other role the dialog just stays open.
    const role = p2Session.get('o_data_8');
    // Of those who are signed in, only these may pay for others.
    if (role) return role === 'MIS' ? this.pay() : undefined;
    const question = guestQuestion(registrationOf(reply, this.isMobileApp), this.isMobileApp);
    if (!question) return undefined;
    const { title, status, message, yes, no, leadsTo, locked } = question;
    const answer = await this.dialogs.infoConfirm(title, status, message, yes, no, { type: 'W', locked });
    // Only a truthy answer follows leadsTo. Everything else counts as going on without it, and
    // closes the dialog with the number.
    if (answer) this.dialog.close(leadsTo);
    else this.pay();
  }

  private pay(): void {
    this.dialog.close({ mobile: this.mobile.value });
  }
}
