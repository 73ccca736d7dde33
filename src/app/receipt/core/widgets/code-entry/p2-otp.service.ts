import { Injectable, inject } from '@angular/core';
import { EMPTY, Observable, catchError, map, tap } from 'rxjs';
import { record, text } from '../../../../core/request/answer';
import { P2DialogsService } from '../../dialogs/p2-dialogs.service';
import { P2ResponseBody } from '../../request/envelope';
import { P2ReqResControllerService } from '../../request/p2-reqres.controller.service';
import { p2Session } from '../../state/storage-keys';

/** The servers' name for the codes that prove a mobile number. */
export const MOBILE_CODE = '260';

/** Named like the fields of forms that ask for them. */
export type CodeName = 'otp' | 'temp_pswd';

/** What the session keeps of the last code, for its resends and for the requests that carry it. */
const NOTES = ['o_data_1', 'o_data_2', 'o_data_3', 'o_data_4'] as const;
export type CodeNotes = readonly (string | null)[];

interface CodeReceiver {
  readonly name: CodeName;
  setOtpMsg(message: string): void;
  offerResend(): void;
}

/** Has one-time passwords sent, for the vendor portal too. */
@Injectable({ providedIn: 'root' })
export class P2OtpService {
  private readonly requests = inject(P2ReqResControllerService);
  private readonly dialogs = inject(P2DialogsService);

  /** The entries on the screen, the latest first. */
  private readonly entries: CodeReceiver[] = [];
  /** Messages of codes whose entry isn't drawn yet. */
  private readonly waiting = new Map<CodeName, string>();

  /**
   * Has a new code sent and starts its entry: the one on the screen, else the next that is drawn. Yields the reply's
   * status once the user has been told. Ends without one when nothing came back.
   */
  generateOTP(mobile: string, typeId: string, name: CodeName = 'otp'): Observable<string | undefined> {
    let isSent = false;
    return this.noted(this.requests.generateOTP({ mob: mobile, typeId }), mobile, typeId).pipe(
      tap({
        next: (status) => {
          isSent = status === 'S';
          if (isSent) this.startEntry(name);
        },
        complete: () => {
          // Whoever needed another code for the same number has used the earlier one up.
          if (!isSent && p2Session.get('o_data_3') === mobile) this.drawn(name)?.offerResend();
        },
      }),
    );
  }

  resendOTP(mobile: string, typeId: string): Observable<string | undefined> {
    const clientId = p2Session.get('o_data_1');
    return this.noted(this.requests.resendOTP({ mob: mobile, typeId, clientId }), mobile, typeId);
  }

  notes(): CodeNotes {
    return NOTES.map((key) => p2Session.get(key) ?? null);
  }

  /** An earlier code is to be entered after all. */
  takeUp(notes: CodeNotes): void {
    for (const [at, key] of NOTES.entries()) p2Session.set(key, notes[at] ?? null);
  }

  /** The last code is over: no request carries it any more. */
  forget(): void {
    for (const key of NOTES) p2Session.set(key, '');
  }

  /** For entries: says that this one is on the screen, until the returned function is called. */
  enter(entry: CodeReceiver): () => void {
    this.entries.unshift(entry);
    const message = this.waiting.get(entry.name);
    this.waiting.delete(entry.name);
    if (message !== undefined) entry.setOtpMsg(message);
    return () => void this.entries.splice(this.entries.indexOf(entry), 1);
  }

  private startEntry(name: CodeName): void {
    // The digest of an earlier code.
    p2Session.set('o_data_5', null);
    const message = p2Session.get('o_data_2') ?? '';
    const entry = this.drawn(name);
    if (entry) entry.setOtpMsg(message);
    else this.waiting.set(name, message);
  }

  private drawn(name: CodeName): CodeReceiver | undefined {
    return this.entries.find((entry) => entry.name === name);
  }

  private noted(sending: Observable<P2ResponseBody>, mobile: string, typeId: string): Observable<string | undefined> {
    return sending.pipe(
      tap(({ status, data, msg, errDesc }) => {
        if (status !== 'S') {
          void this.dialogs.infoalert('FAILURE', '', errDesc ?? '', 'OK', { flag: false });
          return;
        }
        p2Session.set('o_data_1', text(record(data)['clientId']) || null);
        p2Session.set('o_data_2', msg ?? '');
        p2Session.set('o_data_3', mobile);
        p2Session.set('o_data_4', typeId);
        if (msg) this.dialogs.showToast(msg);
      }),
      map(({ status }) => status),
      catchError((failure: string) => {
        this.dialogs.showToast(failure);
        return EMPTY;
      }),
    );
  }
}
