/*
 * Finds out who pays before the wizard's steps are used. It waits until the configuration is
 * loaded and the session checked, then either shows the depositor notice or opens the guest
 * dialog. The dialog's result decides the rest: leave for another page, report an error, or keep
 * the proved number and go on to the same notice. isDecided and guestNumber are what others can
 * read of this.
 */
import { DestroyRef, Injectable, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { delay, filter, firstValueFrom, take, timer } from 'rxjs';
import { DialogOpener } from '../../../core/dialogs/dialog-opener.service';
import { text } from '../../../core/request/answer';
import { DepositorNotice } from '../../core/dialogs/depositor-notice/depositor-notice.service';
import { PortalHome } from '../../../core/portals/portal-home.service';
import { P2ConfigService } from '../../core/state/p2-config.service';
import { signedInUser } from '../../core/state/storage-keys';
import { WayHome } from '../run/way-home.service';
import { GuestResult } from './guest/guest-answers';
import { P2PayWithoutRegistrationDialogComponent } from './guest/p2-pay-without-registration-dialog.component';

/** Lists that are lost at once are told of before the payer is asked anything. */
const DECISION_DELAY = 1000;

/** Who is it that pays? Asked once it is known whether somebody is signed in. */
@Injectable()
export class WizardEntry {
  private readonly config = inject(P2ConfigService);
  private readonly notice = inject(DepositorNotice);
  private readonly opener = inject(DialogOpener);
  private readonly wayHome = inject(WayHome);
  private readonly home = inject(PortalHome);
  private readonly router = inject(Router);
  private readonly destroyRef = inject(DestroyRef);

  /** The steps can be shown. */
  readonly isDecided = signal(false);
  /** Of a payer without registration. */
  readonly guestNumber = signal('');

  constructor() {
    // Goes through once only, however often the two flags change later. As takeUntilDestroyed
    // stands after the delay, leaving the page during that second also cancels the decision.
    toObservable(computed(() => this.config.configLoaded() && this.config.isSessionChecked()))
      .pipe(filter(Boolean), take(1), delay(DECISION_DELAY), takeUntilDestroyed())
      .subscribe(() => {
        this.isDecided.set(true);
        // Being signed in isn't enough: a user without a mobile number is asked for one like a
        // guest.
        const isKnown = this.config.isLoggedIn() && text(signedInUser()?.mobileNo);
        void (isKnown ? this.notice.showDepositorNotice() : this.askGuest());
      });
  }

  private async askGuest(): Promise<void> {
    // What is open may lead elsewhere.
    await this.opener.allClosed();
    // One more turn of the event loop, in which a dialog that has just closed can start its
    // navigation. The next line then sees it and asks nothing.
    await firstValueFrom(timer(0));
    if (this.destroyRef.destroyed || this.router.currentNavigation()) return;

    const rules = { alone: true, locked: true, back: 'cancel' };
    const dialog = this.opener.open<unknown, GuestResult>(P2PayWithoutRegistrationDialogComponent, undefined, rules);
    // Leaving the page takes the dialog along. The hook is removed after closing, or each further
    // round of asking would add another.
    const forget = this.destroyRef.onDestroy(() => dialog.close());
    const result = await firstValueFrom(dialog.afterClosed());
    forget();
    // Has to come before the test for a missing result: a dialog closed by leaving the page has
    // none either, and would be opened again.
    if (this.destroyRef.destroyed) return;
    // An alert has closed it. Without a proved number nobody can go on.
    if (!result) return this.askGuest();
    if (result === 'cancel') return this.go(this.home.address);
    if (result === 'register') return this.go('/p2-register');
    if (result === 'login') return this.go('/p2-login');
    if ('error' in result) return this.wayHome.tell('Error validating mobile number', result.error);
    this.guestNumber.set(result.mobile);
    await this.notice.showDepositorNotice();
  }

  private async go(address: string): Promise<void> {
    await this.router.navigateByUrl(address);
  }
}
