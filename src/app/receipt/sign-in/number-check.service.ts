import { DestroyRef, Injectable, inject } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { BehaviorSubject, EMPTY, Subject, catchError, firstValueFrom, map, of, switchMap, tap, timer } from 'rxjs';
import { ENVIRONMENT } from '../../core/environment/environment';
import { onceTyped } from '../../core/inputs/once-typed';
import { Raw } from '../../core/request/answer';
import { P2DialogsService } from '../core/dialogs/p2-dialogs.service';
import { P2ReqResControllerService } from '../core/request/p2-reqres.controller.service';
import { registrationOf } from '../core/state/registration';
import { NumberNotice, noticeOf } from './number-notices';

const NUMBER = /^[1-9][0-9]{9}$/;
/** How long a sign-in waits for a check that it can do without. */
const PATIENCE = 8000;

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
  /** The sign-in has gone on without the answer: a notice would only break into it. */
  private isOverdue = false;

  /** What is known of the number typed; empty until the servers have answered. */
  account: Raw = {};

  constructor() {
    this.numbers
      .pipe(
        switchMap((mob) => {
          this.account = {};
          this.isNoticed = false;
          this.isOverdue = false;
          const isNumber = NUMBER.test(mob);
          this.asking.next(isNumber);
          if (!isNumber) return EMPTY;
          // The user has asked for nothing yet, so a failure is none of his concern.
          return onceTyped(mob).pipe(
            switchMap(() => this.requests.verifyMobileNoForLogin({ mob })),
            map((answer) => ({ mob, answer: { ...answer } })),
            catchError(() => EMPTY),
            // Not when another number takes its place: whoever waits then waits for that one.
            tap({ complete: () => this.asking.next(false) }),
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
    const settled = this.asking.pipe(switchMap((isAsking) => (isAsking && !this.isOverdue ? timer(PATIENCE) : of(0))));
    await firstValueFrom(settled);
    this.isOverdue = this.asking.value;
    return !this.isNoticed && !this.destroyRef.destroyed;
  }

  private async take(mobileNo: string, answer: Raw): Promise<void> {
    this.account = answer;
    if (this.isOverdue) return;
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
