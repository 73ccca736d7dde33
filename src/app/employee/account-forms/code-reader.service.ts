import { Injectable, OnDestroy, inject } from '@angular/core';
import { Observable, Subscription } from 'rxjs';
import { SmsRetreiverService } from '../../core/sms/sms-retreiver.service';

/** Waits for the code of a text message, for the screen or dialog that provides it. At most one wait is on. */
@Injectable()
export class CodeReader implements OnDestroy {
  private readonly messages = inject(SmsRetreiverService);
  private waiting?: Subscription;

  waitForOtp = (take: (code: string) => void) => this.wait(this.messages.retrieveOtp(), take);
  waitForMpin = (take: (code: string) => void) => this.wait(this.messages.retrieveMpin(), take);

  stop(): void {
    this.waiting?.unsubscribe();
    this.messages.stopRetriever();
  }

  ngOnDestroy(): void {
    this.stop();
  }

  private wait(code: Observable<string>, take: (code: string) => void): void {
    this.stop();
    // Whatever keeps a code from being read, the user can still type it.
    this.waiting = code.subscribe({ next: take, error: () => undefined });
  }
}
