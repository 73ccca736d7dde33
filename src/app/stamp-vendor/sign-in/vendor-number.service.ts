/*
 * Asks the servers about each well-formed number that is typed and publishes what it is good for.
 * check feeds a stream in which a newer number displaces the question before it; take publishes
 * the reply, tells of a failure and, where the account has no password yet, offers to set one.
 * Cancelling that offer is announced through editWanted.
 */
import { Injectable, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { EMPTY, Subject, catchError, map, switchMap } from 'rxjs';
import { onceTyped } from '../../core/inputs/once-typed';
import { P2DialogsService } from '../../receipt/core/dialogs/p2-dialogs.service';
import { P2ResponseEnvelope } from '../../receipt/core/request/envelope';
import { YELTReqResControllerService } from '../../receipt/core/vendor-servers/yelt-reqres.controller.service';
import { NumberOffers, VendorKind, offersFrom } from './number-offers';

/**
 * Ten digits, the first of them not zero: 1000000000 passes, 0100000000 and 100000000 don't.
 */
const NUMBER = /^[1-9][0-9]{9}$/;
const SORRY = 'Something went wrong. Please try again later';

interface VendorNumberAnswer extends NumberOffers {
  mobileNo: string;
  kind: VendorKind;
}

/** Asks the servers about a number as soon as it is typed. What they say of it holds until the next edit. */
@Injectable()
export class VendorNumber {
  private readonly requests = inject(YELTReqResControllerService);
  private readonly dialogs = inject(P2DialogsService);
  private readonly router = inject(Router);

  private readonly typed = new Subject<{ mobileNo: string; kind: VendorKind }>();
  private readonly refused = new Subject<void>();
  /** The user wants to type another number. */
  readonly editWanted = this.refused.asObservable();

  /** The number on the screen, once the servers have answered. */
  readonly answer = signal<VendorNumberAnswer | undefined>(undefined);

  constructor() {
    this.typed
      .pipe(
        switchMap(({ mobileNo, kind }) => {
          // Comes before the test, so that an unfinished number also clears the answer to the one
          // before.
          this.answer.set(undefined);
          // Even EMPTY replaces the stream before it, so a late reply to the earlier number is
          // dropped.
          if (!NUMBER.test(mobileNo)) return EMPTY;
          // The failure is caught inside this inner stream. Caught further out, the first one
          // would end the whole subscription, and later edits would go unanswered.
          return onceTyped(mobileNo).pipe(
            switchMap(() => this.requests.yeltValidateMobNo({ mob: mobileNo, selectedVendorType: kind })),
            map((reply) => ({ mobileNo, kind, reply })),
            catchError(() => {
              this.tell('', SORRY);
              return EMPTY;
            }),
          );
        }),
        takeUntilDestroyed(),
      )
      .subscribe(({ mobileNo, kind, reply }) => void this.take(mobileNo, kind, reply));
  }

  check(mobileNo: string, kind: VendorKind): void {
    this.typed.next({ mobileNo, kind });
  }

  private async take(mobileNo: string, kind: VendorKind, reply: P2ResponseEnvelope | null): Promise<void> {
    // A null reply or one without `resp` counts as a failure; having no description, it is told
    // with the general message.
    const { status, data, errDesc } = reply?.resp ?? { status: 'F' };
    const answer = { mobileNo, kind, ...offersFrom(data) };
    this.answer.set(answer);
    if (status === 'F') await this.tell('Error', errDesc || SORRY);
    // The number may be edited while the alert is open. The signal then holds undefined or another
    // object, and the offer for the old number is dropped. Each reply makes a new object, so even
    // a second answer for the same number differs.
    if (answer.firstPassword && this.answer() === answer) await this.offerFirstPassword(mobileNo);
  }

  private async offerFirstPassword(mob: string): Promise<void> {
    const isWanted = await this.dialogs.infoConfirm(
      'Alert',
      'Before you log in, you must set an account password.',
      'Please click OK to proceed, or cancel if you do not wish to complete this action right now.',
      'OK',
      'Cancel',
      { type: 'I', cancelled: () => this.refused.next() },
    );
    // No mode goes along with the number; modeFrom takes a missing one for 'SET'.
    if (isWanted) await this.router.navigate(['/set-vendor-pw'], { queryParams: { mob } });
  }

  private tell(statusTxt: string, message: string): Promise<unknown> {
    return this.dialogs.infoalert('Error', statusTxt, message, 'OK', { flag: false });
  }
}
