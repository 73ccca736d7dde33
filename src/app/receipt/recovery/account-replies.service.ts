import { Location } from '@angular/common';
import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { EMPTY, Observable, catchError, of } from 'rxjs';
import { AppExit } from '../../core/app-exit/app-exit.service';
import { TransportFailure } from '../../core/request/exchange';
import { SOMETHING_WENT_WRONG } from '../../core/request/server-text';
import { P2DialogsService } from '../core/dialogs/p2-dialogs.service';
import { P2ResponseBody } from '../core/request/envelope';
import { P2ErrorService } from '../core/request/p2-error.service';
import { isSignedIn } from '../core/state/storage-keys';

const FORBIDDEN = 403;

/** What the user is told, and where he goes, once the servers have judged a new account or secret. */
@Injectable({ providedIn: 'root' })
export class AccountReplies {
  private readonly dialogs = inject(P2DialogsService);
  private readonly errors = inject(P2ErrorService);
  private readonly appExit = inject(AppExit);
  private readonly router = inject(Router);
  private readonly location = inject(Location);

  async leave(message: string, home: string): Promise<void> {
    // What another screen handed over has served: coming back here would have another code sent.
    this.location.replaceState(this.location.path());
    const cancelled = () => this.appExit.restart();
    const isDone = await this.dialogs.infoConfirm('Info', '', message, 'Login', home, { cancelled });
    // The form has served, too: the back key leads past it.
    if (isDone) await this.router.navigateByUrl('/p2-login', { replaceUrl: true });
  }

  /** A lost answer is told like a refusal: either way the code is used up. What was sent may have arrived. */
  orLost(sending: Observable<P2ResponseBody>): Observable<P2ResponseBody> {
    const wasSignedIn = isSignedIn();
    return sending.pipe(
      catchError((failure: TransportFailure | string) => {
        const isForbidden = failure instanceof TransportFailure && failure.status === FORBIDDEN;
        // A session that has ended, or lacks the right, is told by itself.
        if (wasSignedIn && (isForbidden || !isSignedIn())) return EMPTY;
        return of({ status: 'F', errDesc: this.errors.parseLostSave(failure) });
      }),
    );
  }

  /** Yields whether the user needs another code: this one is used up. */
  async refuse({ msg, errDesc }: P2ResponseBody): Promise<boolean> {
    const isRead = await this.dialogs.infoalert('Error', '', errDesc || msg || SOMETHING_WENT_WRONG, 'Ok', {
      flag: false,
    });
    return Boolean(isRead) && msg !== '';
  }
}
