import { DestroyRef, Injectable, inject } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { BehaviorSubject, EMPTY, Subject, catchError, filter, finalize, firstValueFrom, map, switchMap } from 'rxjs';
import { ENVIRONMENT } from '../../core/environment/environment';
import { onceTyped } from '../../core/inputs/once-typed';
import { Raw } from '../../core/request/answer';
import { P2DialogsService } from '../core/dialogs/p2-dialogs.service';
import { P2ReqResControllerService } from '../core/request/p2-reqres.controller.service';
import { registrationOf } from '../core/state/registration';
import { NumberNotice, noticeOf } from './number-notices';

const NUMBER = /^[1-9][0-9]{9}$/;

/** Asks the servers about a mobile number as soon as it is typed. Only the latest one counts. */
@Injectable()
export class NumberCheck {
  private readonly requests = inject(P2ReqResControllerService);
  private readonly dialogs = inject(P2DialogsService);
  private readonly router = inject(Router);
  private readonly isMobileApp = inject(ENVIRONMENT).isMobileApp;

  private readonly numbers = new Subject<string>();
  private readonly refused = new Subject<void>();
  /** The user wants to type another number. */
  readonly editWanted = this.refused.asObservable();

  private readonly asking = new BehaviorSubject(false);
  readonly isAsking = toSignal(this.asking, { requireSync: true });
  private readonly destroyRef = inject(DestroyRef);
  private isNoticed = false;

  /** What is known of the number typed; empty until the servers have answered. */
  account: Raw = {};

  constructor() {
    this.numbers
      .pipe(
        switchMap((mob) => {
          this.account = {};
          this.isNoticed = false;
          if (!NUMBER.test(mob)) return EMPTY;
          this.asking.next(true);
          // The user has asked for nothing yet, so a failure is none of his concern.
          return onceTyped(mob).pipe(
            switchMap(() => this.requests.verifyMobileNoForLogin({ mob })),
            map((answer) => ({ mob, answer: { ...answer } })),
            catchError(() => EMPTY),
            finalize(() => this.asking.next(false)),
          );
        }),
        takeUntilDestroyed(),
      )
      .subscribe(({ mob, answer }) => void this.take(mob, answer));
  }

  check(mobileNo: string): void {
    this.numbers.next(mobileNo.trim());
  }

  /** Whether somebody can sign in with the number: what the servers know of it is needed for that, and may lead elsewhere. */
  async mayGoOn(): Promise<boolean> {
    await firstValueFrom(this.asking.pipe(filter((isAsking) => !isAsking)));
    return !this.isNoticed && !this.destroyRef.destroyed;
  }

  private async take(mobileNo: string, answer: Raw): Promise<void> {
    this.account = answer;
    const notice = answer['status'] === 'S' && noticeOf(registrationOf(answer, this.isMobileApp), this.isMobileApp);
    this.isNoticed = Boolean(notice);
    if (!notice) return;
    if (!(await this.ask(notice))) return this.refused.next();
    const { pavexUserId, secId: pavexSeqQsId } = answer;
    const recovery = notice.leadsTo === '/p2-forgotPassword' && { forAdmin: true, pavexSeqQsId };
    const state = notice.handsOver ? { mobileNo, pavexUserId, ...recovery } : undefined;
    await this.router.navigateByUrl(notice.leadsTo, { state });
  }

  private ask({ title, message, okTxt, cancelTxt }: NumberNotice): Promise<true | undefined> {
    return title
      ? this.dialogs.infoConfirm(title, '', message, okTxt, cancelTxt)
      : this.dialogs.confirm(title, message, okTxt, cancelTxt);
  }
}
