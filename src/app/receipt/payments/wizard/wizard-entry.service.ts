import { DestroyRef, Injectable, effect, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { firstValueFrom } from 'rxjs';
import { DialogOpener } from '../../../core/dialogs/dialog-opener.service';
import { text } from '../../../core/request/answer';
import { DepositorNotice } from '../../core/dialogs/depositor-notice/depositor-notice.service';
import { P2ConfigService } from '../../core/state/p2-config.service';
import { p2Session } from '../../core/state/storage-keys';
import { WayHome } from '../payment/way-home.service';
import { GuestResult } from './guest/guest-answers';
import { P2PayWithoutRegistrationDialogComponent } from './guest/p2-pay-without-registration-dialog.component';

/** Who is it that pays? Asked once it is known whether somebody is signed in. */
@Injectable()
export class WizardEntry {
  private readonly config = inject(P2ConfigService);
  private readonly notice = inject(DepositorNotice);
  private readonly opener = inject(DialogOpener);
  private readonly wayHome = inject(WayHome);
  private readonly router = inject(Router);
  private readonly destroyRef = inject(DestroyRef);

  /** The steps can be shown. */
  readonly isDecided = signal(false);
  /** Of a payer without registration. */
  readonly guestNumber = signal('');

  constructor() {
    effect(() => {
      if (this.isDecided() || !this.config.configLoaded() || !this.config.isSessionChecked()) return;
      this.isDecided.set(true);
      const isKnown = this.config.isLoggedIn() && text(p2Session.get('u_data')?.mobileNo);
      void (isKnown ? this.notice.showDepositorNotice() : this.askGuest());
    });
  }

  private async askGuest(): Promise<void> {
    const rules = { alone: true, locked: true };
    const dialog = this.opener.open<unknown, GuestResult>(P2PayWithoutRegistrationDialogComponent, undefined, rules);
    const result = await firstValueFrom(dialog.afterClosed());
    if (this.destroyRef.destroyed) return;
    // An alert has closed it. Without a proved number nobody can go on.
    if (!result) return this.askAgain();
    if (result === 'cancel') return this.go('/pavex');
    if (result === 'register') return this.go('/p2-register');
    if (result === 'login') return this.go('/p2-login');
    if ('error' in result) return this.wayHome.tell('Error validating mobile number', result.error);
    this.guestNumber.set(result.mobile);
    await this.notice.showDepositorNotice();
  }

  private async askAgain(): Promise<void> {
    await this.opener.allClosed();
    if (!this.destroyRef.destroyed) await this.askGuest();
  }

  private async go(address: string): Promise<void> {
    await this.router.navigateByUrl(address);
  }
}
