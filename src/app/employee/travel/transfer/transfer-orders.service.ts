/*
 * Switches a transfer between a typed order and a recorded one. Type 'N' leads straight to typing;
 * otherwise the employee's orders are looked up and offered in a dialog, and the chosen one is
 * handed to TransferDetails. When the lookup yields null or nothing is chosen, the form goes back
 * to typing, which also sets the type to 'N' again.
 */
import { Injectable, inject } from '@angular/core';
import { ApplicationEmployee } from '../../application/application-employee.service';
import { ChoiceLookups } from '../../application/choice-lookups';
import { TRANSFER_ORDERS, TransferOrder } from '../../application/row-choice/choice-dialogs';
import { RowChooser } from '../../application/row-choice/row-chooser.service';
import { TransferDetails } from './transfer-form';
import { TransferService } from './transfer.service';

/** Lets the user take the order from the system's records. Without a choice it is typed. */
@Injectable()
export class TransferOrders extends ChoiceLookups<'orders'> {
  private readonly transfers = inject(TransferService);
  private readonly employee = inject(ApplicationEmployee);
  private readonly chooser = inject(RowChooser);

  typeChosen(details: TransferDetails): void {
    if (details.controls.applicationType.value === 'N') {
      this.leaveTo(details);
      return;
    }
    this.ask('orders', this.transfers.getOrders({ employee: this.employee.id }), (orders) => {
      void this.offer(orders, details);
    });
  }

  private async offer(orders: readonly TransferOrder[] | null, details: TransferDetails): Promise<void> {
    // Null skips the dialog. An empty list is truthy and still reaches the chooser.
    const order = orders && (await this.chooser.choose(TRANSFER_ORDERS, orders));
    if (order) details.takeOrder(order);
    else this.leaveTo(details);
  }

  private leaveTo(details: TransferDetails): void {
    this.drop('orders');
    details.typeOrder();
  }
}
