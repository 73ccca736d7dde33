import { Injectable, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { EMPTY, Subject, endWith, map, switchMap, take } from 'rxjs';
import { MOBILE_CODE, P2OtpService } from '../../receipt/core/widgets/code-entry/p2-otp.service';

/** Sends the code that proves the number on the screen. Each screen provides its own. */
@Injectable()
export class VendorCode {
  private readonly codes = inject(P2OtpService);
  private readonly numbers = new Subject<string | undefined>();

  /** It was asked for in vain: there is nothing that could be sent once more. */
  readonly isMissing = signal(false);

  constructor() {
    this.numbers
      .pipe(
        switchMap((mobileNo) => {
          this.isMissing.set(false);
          if (!mobileNo) return EMPTY;
          return this.codes.generateOTP(mobileNo, MOBILE_CODE).pipe(
            map((status) => status !== 'S'),
            endWith(true),
            take(1),
          );
        }),
        takeUntilDestroyed(),
      )
      .subscribe((isMissing) => this.isMissing.set(isMissing));
  }

  generateOtp(mobileNo: string): void {
    this.numbers.next(mobileNo);
  }

  /** For when the number is no longer the one on the screen. */
  drop(): void {
    this.numbers.next(undefined);
  }
}
