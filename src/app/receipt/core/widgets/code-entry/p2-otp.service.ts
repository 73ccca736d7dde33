import { Injectable, inject } from '@angular/core';
import { BehaviorSubject, EMPTY, Observable, catchError, map, tap } from 'rxjs';
import { P2DialogsService } from '../../dialogs/p2-dialogs.service';
import { P2ResponseBody } from '../../request/envelope';
import { P2ReqResControllerService } from '../../request/p2-reqres.controller.service';
import { p2Session } from '../../state/storage-keys';

/** Has one-time passwords sent, for the vendor portal too, and tells the code entries on the screen of them. */
@Injectable({ providedIn: 'root' })
export class P2OtpService {
  private readonly requests = inject(P2ReqResControllerService);
  private readonly dialogs = inject(P2DialogsService);

  private readonly eventSubject = new BehaviorSubject<string | undefined>(undefined);

  /** Yields the reply's status once the user has been told. Ends without one when nothing came back. */
  generateOTP(mobile: string, typeId: string): Observable<string | undefined> {
    return this.noted(this.requests.generateOTP<SentCode>({ mob: mobile, typeId }), mobile, typeId);
  }

  resendOTP(mobile: string, typeId: string): Observable<string | undefined> {
    const clientId = p2Session.get('o_data_1');
    return this.noted(this.requests.resendOTP<SentCode>({ mob: mobile, typeId, clientId }), mobile, typeId);
  }

  /** Hands the server's message to every code entry, also to one that is drawn later. */
  triggerSomeEvent(message: string | undefined): void {
    this.eventSubject.next(message);
  }

  getEventSubject(): Observable<string | undefined> {
    return this.eventSubject;
  }

  private noted(
    sending: Observable<P2ResponseBody<SentCode>>,
    mobile: string,
    typeId: string,
  ): Observable<string | undefined> {
    return sending.pipe(
      tap(({ status, data, msg, errDesc }) => {
        if (status !== 'S') {
          void this.dialogs.infoalert('FAILURE', '', errDesc ?? '', 'OK', { flag: false });
          return;
        }
        p2Session.set('o_data_1', data?.clientId ?? null);
        p2Session.set('o_data_2', msg ?? '');
        p2Session.set('o_data_3', mobile);
        p2Session.set('o_data_4', typeId);
        if (msg) this.dialogs.showToast(msg);
      }),
      map(({ status }) => status),
      catchError((text: string) => {
        this.dialogs.showToast(text);
        return EMPTY;
      }),
    );
  }
}

interface SentCode {
  clientId?: string;
}
