/*
 * Makes the server calls of the transfer screen and shapes their answers. A fetched record and the
 * answer to a submission pass the same check, so the screen can show either in the same way. The
 * orders come through orNull and the authorities through orEmpty, and TransferOrders relies on
 * that null to fall back to typing.
 */
import { Injectable } from '@angular/core';
import { map } from 'rxjs';
import { Raw, neededRows, neededText, texts } from '../../../core/request/answer';
import { readableFailure } from '../../../core/request/readable-failure';
import { SelfServiceRequest } from '../../application/acting-user';
import { ApplicationServer } from '../../application/application-server';
import { TransferOrder, toForwardingAuthority } from '../../application/row-choice/choice-dialogs';

/**
 * Looks at applicationId alone and passes the record on unchanged.
 */
function toTransfer(raw: Raw): Raw {
  neededText(raw['applicationId']);
  return raw;
}

@Injectable({ providedIn: 'root' })
export class TransferService extends ApplicationServer {
  readonly getStored = this.record((request) => this.server.getTransferDetails(request), toTransfer);
  readonly submit = this.submission((request) => this.server.applyTransfer(request), toTransfer);

  /** The transfer orders of an employee that the system has recorded. */
  readonly getOrders = this.orNull(
    this.lookup('Transfer_Memo_Lov', { employee: 'int_employee_id' }, (row): TransferOrder =>
      texts(row, { orderNum: 'order_number', orderDate: 'order_date', intOrderId: 'int_hr_td_tfr_order' }),
    ),
    { toast: true },
  );

  /**
   * The rows are checked inside the pipe, ahead of readableFailure, so an answer of the wrong
   * shape is treated like a failed request.
   */
  readonly getForwardingAuthorities = this.orEmpty((request: SelfServiceRequest) =>
    this.server.transferForwardList(request).pipe(
      map((authorities) => neededRows(authorities).map(toForwardingAuthority)),
      readableFailure(),
    ),
  );
}
