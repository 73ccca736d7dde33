import { Injectable, OnDestroy, inject } from '@angular/core';
import { Observable, ReplaySubject, Subscription } from 'rxjs';
import { SmsRetreiverService } from '../../core/sms/sms-retreiver.service';

/**
 * Reads the code of a text message, for the screen or dialog that provides it. The message may be quicker than the answer to
 * the request that has it sent: so it is expected before the request, and taken after the answer.
 */
@Injectable()
export class CodeReader implements OnDestroy {
  private readonly messages = inject(SmsRetreiverService);
  private code = new ReplaySubject<string>(1);
  private waiting?: Subscription;

  expectOtp = () => this.expect(this.messages.retrieveOtp());
  expectMpin = () => this.expect(this.messages.retrieveMpin());

  take(use: (code: string) => void): void {
    this.code.subscribe(use);
  }

  stop(): void {
    this.waiting?.unsubscribe();
    this.code = new ReplaySubject<string>(1);
    this.messages.stopRetriever();
  }

  ngOnDestroy(): void {
    this.stop();
  }

  private expect(message: Observable<string>): void {
    this.stop();
    const { code } = this;
    // Whatever keeps a code from being read, the user can still type it.
    this.waiting = message.subscribe({ next: (text) => code.next(text), error: () => undefined });
  }
}
