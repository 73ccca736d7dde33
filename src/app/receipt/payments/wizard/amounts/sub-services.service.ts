/*
 * Fetches the sub-services of a payment's service and the heads of account of a chosen
 * sub-service, and writes them into the signals of the payment or the row. Callers get nothing
 * back: they watch those signals, including the ones that mark a list as lost. Requests end when
 * the injector that provides this service is destroyed.
 */
import { DestroyRef, Injectable, WritableSignal, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { isYes, record, rows, text, textsOf } from '../../../../core/request/answer';
import { P2DialogsService } from '../../../core/dialogs/p2-dialogs.service';
import { P2ReqResControllerService } from '../../../core/request/p2-reqres.controller.service';
import { HeadRow } from '../head-row';
import { WizardPayment } from '../wizard-payment';

/** The one service whose sub-services depend on the financial year. */
const BY_YEAR = '099';

/** What of a service can be paid, and to which heads of account. */
@Injectable()
export class SubServices {
  private readonly requests = inject(P2ReqResControllerService);
  private readonly dialogs = inject(P2DialogsService);
  private readonly destroyRef = inject(DestroyRef);

  load(payment: WizardPayment): void {
    const { deptCode, serviceCode } = payment.address();
    // The challan's year takes precedence. An empty year is missing from filled, so the one from
    // the first questions is used then.
    const applicableYear =
      payment.challan()?.form.filled()['cFinYear'] ?? payment.questions()?.form.filled()['cFinYear'];
    // Reset before asking, so that a second try doesn't go on showing the earlier failure.
    payment.areSubServicesLost.set(false);
    // Spreading false adds nothing, so for other services the body has no applicableYear at all.
    const body = { deptCode, serviceCode, ...(serviceCode === BY_YEAR && { applicableYear }) };
    payment.asking(
      'sub-services',
      this.requests
        .getSubserviceList(body)
        .pipe(takeUntilDestroyed(this.destroyRef))
        .subscribe({
          next: (answer) => {
            const { dataSet, lbBankAccFlag } = record(answer);
            // Anything but an array counts as an empty list, and names that turn into empty text
            // are left out.
            payment.subServices.set(Array.isArray(dataSet) ? dataSet.map((name) => text(name)).filter(Boolean) : []);
            payment.isToBankAccount.set(isYes(lbBankAccFlag));
          },
          error: () => this.fail(payment.areSubServicesLost),
        }),
    );
  }

  /** The heads belong to the row that asked, and to its choice. */
  loadHeads(payment: WizardPayment, row: HeadRow): void {
    // Cleared before the request, so that no head of the former sub-service can be chosen while
    // the new ones are on their way.
    row.clearHead();
    const { deptCode, serviceCode } = payment.address();
    const subService1 = row.subService();
    this.requests
      .getSubserviceHoAList({ deptCode, serviceCode, subService1 })
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({
        next: (answer) => {
          // The payer may have chosen another sub-service in the meantime. If A is asked for and
          // then B, a late answer for A is dropped here instead of offering its heads under B.
          if (row.subService() !== subService1) return;
          row.heads.set(rows(record(answer)['dataSet'], 'hoa').map((head) => textsOf(head, 'hoa', 'hoaDesc')));
        },
        error: () => {
          // The same holds for failures: one that belongs to an abandoned choice neither marks the
          // row nor opens a dialog.
          if (row.subService() === subService1) this.fail(row.areHeadsLost);
        },
      });
  }

  private fail(isLost: WritableSignal<boolean>): void {
    isLost.set(true);
    const message = 'Unable to fetch list of subservices. Please try again later';
    void this.dialogs.infoalert('Error', 'Something went wrong.', message, 'OK', { flag: false });
  }
}
