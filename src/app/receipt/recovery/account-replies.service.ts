import { Location } from '@angular/common';
import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { EMPTY, Observable, catchError } from 'rxjs';
import { AppExit } from '../../core/app-exit/app-exit.service';
import { SOMETHING_WENT_WRONG } from '../../core/request/server-text';
import { P2DialogsService } from '../core/dialogs/p2-dialogs.service';
import { P2ResponseBody } from '../core/request/envelope';

const MAYBE_SAVED = 'Your entries may have arrived all the same. Please check before you send them again.';

/** What the user is told, and where he goes, once the servers have judged a new account or secret. */
@Injectable({ providedIn: 'root' })
export class AccountReplies {
  private readonly dialogs = inject(P2DialogsService);
  private readonly appExit = inject(AppExit);
  private readonly router = inject(Router);
  private readonly location = inject(Location);

  async leave(message: string, home: string): Promise<void> {
    // What another screen handed over has served: coming back here would have another code sent.
    this.location.replaceState(this.location.path());
    const cancelled = () => this.appExit.restart();
    const isDone = await this.dialogs.infoConfirm('Info', '', message, 'Login', home, { cancelled });
    if (isDone) await this.router.navigateByUrl('/p2-login');
  }

  /** What was lost may be the answer alone. */
  tellingLoss(sending: Observable<P2ResponseBody>): Observable<P2ResponseBody> {
    return sending.pipe(
      catchError((failure: string) => {
        void this.dialogs.infoalert('Error', failure, MAYBE_SAVED, 'Ok', { flag: false });
        return EMPTY;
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
