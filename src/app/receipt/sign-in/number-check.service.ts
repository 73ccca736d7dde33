import { DestroyRef, Injectable, inject } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { BehaviorSubject, EMPTY, Subject, catchError, firstValueFrom, of, switchMap, tap, timer } from 'rxjs';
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
  private readonly edited = new Subject<void>();
  /** The user wants to type another number. */
  readonly editWanted = this.edited.asObservable();

  private readonly asking = new BehaviorSubject(false);
  readonly isAsking = toSignal(this.asking, { requireSync: true });
  private readonly destroyRef = inject(DestroyRef);
  private isNoticed = false;
  /** The sign-in waits no longer for the answer. */
  private isOverdue = false;
  /** It has gone on without: a notice would only break into it. */
  private isSigningIn = false;

  private mobileNo = '';
  /** What is known of the number typed; empty until the servers have answered. */
  account: Raw = {};

  constructor() {
    this.numbers
      .pipe(
        switchMap((mob) => {
          this.mobileNo = mob;
          this.account = {};
          this.isNoticed = false;
          this.isOverdue = false;
          this.isSigningIn = false;
          const isNumber = NUMBER.test(mob);
          this.asking.next(isNumber);
          if (!isNumber) return EMPTY;
          // The user has asked for nothing yet, so a failure is none of his concern.
          return onceTyped(mob).pipe(
            switchMap(() => this.requests.verifyMobileNoForLogin({ mob })),
            catchError(() => EMPTY),
            // Not when another number takes its place: whoever waits then waits for that one.
            tap({ complete: () => this.asking.next(false) }),
          );
        }),
        takeUntilDestroyed(),
      )
      .subscribe((answer) => {
        this.account = { ...answer };
        if (!this.isSigningIn) void this.heed();
      });
  }

  check(mobileNo: string): void {
    this.numbers.next(mobileNo.trim());
  }

  /** Whether somebody can sign in with the number: what the servers know of it is needed for that, and may lead elsewhere. */
  async mayGoOn(): Promise<boolean> {
    const settled = this.asking.pipe(switchMap((isAsking) => (isAsking && !this.isOverdue ? timer(PATIENCE) : of(0))));
    await firstValueFrom(settled);
    this.isOverdue = this.isSigningIn = this.asking.value;
    return !this.isNoticed && !this.destroyRef.destroyed;
  }

  /** The answer that the sign-in went on without may say why it was refused, whenever it comes. */
  refused(): void {
    if (this.isSigningIn) void this.heed();
    this.isSigningIn = false;
  }

  private async heed(): Promise<void> {
    const { account, mobileNo } = this;
    const notice = account['status'] === 'S' && noticeOf(registrationOf(account, this.isMobileApp), this.isMobileApp);
    this.isNoticed = Boolean(notice);
    if (!notice) return;
    if (!(await this.ask(notice))) return this.edited.next();
    const { pavexUserId, secId: pavexSeqQsId } = account;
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
