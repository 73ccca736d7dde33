/*
 * Fetches the sign-on details for the current user and submits them as a form to the address they
 * contain. A click leads from the request through the answer to the form; a failure on the way
 * opens the error dialog. The busy flag spans the request and keeps a second click from starting
 * another.
 */
import { DestroyRef, Injectable, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { finalize } from 'rxjs';
import { submitForm } from '../../core/posted-form/posted-form';
import { isYes, text } from '../../core/request/answer';
import { P2DialogsService } from '../core/dialogs/p2-dialogs.service';
import { P2ReqResControllerService } from '../core/request/p2-reqres.controller.service';
import { P2ConfigService } from '../core/state/p2-config.service';

/** Takes a signed-in user to the grievance system, where he need not sign in again. */
@Injectable()
export class GrievanceSignOn {
  private readonly requests = inject(P2ReqResControllerService);
  private readonly dialogs = inject(P2DialogsService);
  private readonly state = inject(P2ConfigService);
  /**
   * Handed to takeUntilDestroyed explicitly, since that is called on a click, outside any
   * injection context.
   */
  private readonly destroyRef = inject(DestroyRef);

  /** Who it is is known again once the session has been checked. */
  readonly isOffered = computed(
    () => this.state.isLoggedIn() && this.state.isSessionChecked() && isYes(this.state.serverSettings().quibon_flag),
  );
  readonly isBusy = signal(false);

  initiateQuibonSso(): void {
    if (this.isBusy()) return;
    this.isBusy.set(true);
    // The flag is cleared on an answer, on an error and when the service is destroyed, because
    // finalize stands behind takeUntilDestroyed.
    this.requests
      .fetchQuibonSsoDetails(this.request())
      .pipe(
        takeUntilDestroyed(this.destroyRef),
        finalize(() => this.isBusy.set(false)),
      )
      .subscribe({ next: (details) => this.leave(details), error: () => void this.dialogs.errorDialog() });
  }

  /**
   * The whole answer becomes form fields, named by its keys. When submitForm reports that the page
   * isn't being left, the user is told.
   */
  private leave(details: Readonly<Record<string, unknown>>): void {
    const fields = Object.entries(details).map(([name, value]) => [name, text(value)] as const);
    const isLeaving = submitForm({ action: text(details['quibonSsoUrl']), method: 'GET', fields });
    if (!isLeaving) void this.dialogs.errorDialog();
  }

  /**
   * Empty parts of the address are dropped before joining, so no double blanks arise: "1 Lake
   * Road", "", "WB" and "700001" give "1 Lake Road WB 700001".
   */
  private request(): Record<string, string> {
    const { userName, userAddress1, userAddress2, userState, userPinCode, userMobile } = this.state.loggedInProfile();
    return {
      userRoleId: this.state.currentRole(),
      userRoleDesc: this.state.currentRoleDesc(),
      userName: text(userName),
      userAddress: [userAddress1, userAddress2, userState, userPinCode].filter(Boolean).join(' '),
      userMob: text(userMobile),
    };
  }
}
