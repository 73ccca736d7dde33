import { DestroyRef, Injectable, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { text } from '../../../core/request/answer';
import { P2ReqResControllerService } from '../../core/request/p2-reqres.controller.service';

/** The payer's address on the network, as the servers see it. Nothing waits for it. */
@Injectable()
export class PayerAddress {
  ip = 'UNABLE TO FETCH';

  constructor() {
    inject(P2ReqResControllerService)
      .getUserIpAddress({})
      .pipe(takeUntilDestroyed(inject(DestroyRef)))
      .subscribe({ next: (reply) => (this.ip = text(reply['ip']) || this.ip), error: () => undefined });
  }
}
