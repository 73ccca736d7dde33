/*
 * Accepts a return only if both digests fit, the payment is the one kept in storage, and it was
 * kept less than an hour ago.
 */
import { Injectable, inject } from '@angular/core';
import { P2CryptographyService } from '../../core/cryptography/p2-cryptography.service';
import { P2StorageService } from '../../core/request/p2-storage.service';
import { ResultQuery } from '../../core/state/result-query';

const HOUR = 3_600_000;

/** Whether it is this device's payment that comes back from the bank, and lately. */
@Injectable({ providedIn: 'root' })
export class BankReturn {
  private readonly cryptography = inject(P2CryptographyService);
  private readonly storage = inject(P2StorageService);

  async validatePaymentDetails({
    paymentId,
    uuid,
    data1,
    data2,
  }: Extract<ResultQuery, { from: 'bank' }>): Promise<boolean> {
    const digest = (text: string) => this.cryptography.convertStringToSha256String(text);
    const [id, time] = await Promise.all([
      this.storage.read<string>('p2-payment-id'),
      this.storage.read<string>('p2-pid-timestamp'),
    ]);
    // The time is kept as text in milliseconds. A missing one, or one that is no number, never
    // counts as recent.
    const isRecent = Boolean(time) && Date.now() - Number(time) < HOUR;
    // If storage can't be read, the promise rejects instead of giving false.
    return digest(uuid) === data1 && digest(paymentId) === data2 && id === paymentId && isRecent;
  }
}
