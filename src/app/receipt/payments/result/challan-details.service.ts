/*
 * Lists a payment and its single challans in a dialog that can only be read. The names of the
 * departments come from storage, or from the servers when storage has none, and are then kept for
 * the next time. Without any departments no dialog opens.
 */
import { Injectable, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { rows } from '../../../core/request/answer';
import { P2DialogsService } from '../../core/dialogs/p2-dialogs.service';
import { P2ReqResControllerService } from '../../core/request/p2-reqres.controller.service';
import { P2StorageService } from '../../core/request/p2-storage.service';
import { DEPARTMENTS_KEY, Department, departmentsFrom } from '../run/departments';
import { PaymentResult } from './payment-result';

/**
 * A status that isn't listed here is told as "Pending".
 */
const STATUS: Readonly<Record<string, string>> = { S: 'Success', F: 'Failure' };
const blank = { label: '', val: '' };

/** Shows what was paid to whom. */
@Injectable({ providedIn: 'root' })
export class ChallanDetails {
  private readonly requests = inject(P2ReqResControllerService);
  private readonly storage = inject(P2StorageService);
  private readonly dialogs = inject(P2DialogsService);

  async show({ paymentId, total, status, grns }: PaymentResult): Promise<void> {
    const departments = await this.departments();
    if (!departments) return;
    // Four entries about the payment and two blanks make a group of six. A challan with a known
    // department makes six as well: three entries and three blanks.
    const entries = [
      { label: 'Payment ID', val: paymentId },
      { label: 'Depositor Name', val: grns[0]?.depositorName ?? '' },
      { label: 'Total Amount', val: `₹${total}` },
      { label: 'Payment Status', val: STATUS[status] ?? 'Pending' },
      blank,
      blank,
      ...grns.flatMap((grn) => {
        // The codes are compared strictly, so both must be of the same type. A challan without a
        // match simply has no line for the department.
        const department = departments.find(({ dept_code }) => dept_code === grn.deptCode);
        return [
          { label: 'GRN', val: grn.grnNo },
          ...(department ? [{ label: 'Department', val: department.dept_desc }] : []),
          { label: 'Amount', val: `₹${grn.totalAmount}` },
          blank,
          blank,
          blank,
        ];
      }),
    ];
    await this.dialogs.conFirmForm(entries, { viewOnly: true, titlecaseFlag: false });
  }

  private async departments(): Promise<readonly Department[] | undefined> {
    const kept = rows(await this.storage.read(DEPARTMENTS_KEY));
    if (kept.length) return departmentsFrom(kept);
    try {
      const fetched = departmentsFrom(await firstValueFrom(this.requests.fetchOrganizations({})));
      // An empty list isn't stored, so the next call asks the servers again.
      if (!fetched.length) return undefined;
      await this.storage.write(DEPARTMENTS_KEY, fetched);
      return fetched;
    } catch {
      return undefined;
    }
  }
}
