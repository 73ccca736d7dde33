import { Injectable, inject } from '@angular/core';
import { Observable, defer, from, map, throwError } from 'rxjs';
import { NativeService } from '../../native/native.service';

/** The marker before each kind of code, and how many characters the code has in a message. */
const CODES = { otp: { marker: 'OTP-', length: 6 }, mpin: { marker: 'MPIN-', length: 4 } } as const;

/** Reads one-time codes out of text messages, on Android. */
@Injectable({ providedIn: 'root' })
export class SmsRetreiverService {
  private readonly native = inject(NativeService);

  retrieveOtp = (): Observable<string> => this.retrieve('otp');
  retrieveMpin = (): Observable<string> => this.retrieve('mpin');

  stopRetriever(): void {
    if (this.native.isAndroid) this.native.tell('CSecurity.stopSMSReceiver');
  }

  private retrieve(kind: keyof typeof CODES): Observable<string> {
    if (!this.native.isAndroid) return throwError(() => 'SMS Retriever not compatible for this platform');
    return defer(() => from(this.native.call('CSecurity.startSMSReceiver'))).pipe(
      map((message) => {
        const code = codeIn(message, kind);
        if (!code) throw 'Error when parsing the message';
        return code;
      }),
    );
  }
}

function codeIn(message: string, kind: keyof typeof CODES): string {
  const { marker, length } = CODES[kind];
  return (message.split(marker)[1] ?? '').slice(0, length);
}
