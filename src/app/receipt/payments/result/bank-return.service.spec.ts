/*
 * Checks which returns from the bank are accepted, with a digest that merely puts "#" before its
 * text.
 */
import { TestBed } from '@angular/core/testing';
import { P2CryptographyService } from '../../core/cryptography/p2-cryptography.service';
import { P2StorageService } from '../../core/request/p2-storage.service';
import { BankReturn } from './bank-return.service';

const RETURNED = { from: 'bank', paymentId: '7', uuid: 'u', data1: '#u', data2: '#7' } as const;

// For another payment the digest matches its number, so that it can fail only at the comparison
// with the kept one.
it.each([
  ['the payment that this device began', {}, 59, true],
  ['another digest of the uuid', { data1: '#v' }, 0, false],
  ['another digest of the payment', { data2: '#8' }, 0, false],
  ['another payment', { paymentId: '8', data2: '#8' }, 0, false],
  ['a payment of long ago', {}, 61, false],
])('a return with %s (%o, after %i minutes) counts: %s', async (_, changed, minutes, counts) => {
  // The limit is 60 minutes: 59 make 3,540,000 ms and pass, 61 make 3,660,000 ms and don't.
  const kept: Record<string, string> = {
    'p2-payment-id': '7',
    'p2-pid-timestamp': String(Date.now() - minutes * 60_000),
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: P2CryptographyService, useValue: { convertStringToSha256String: (text: string) => `#${text}` } },
      { provide: P2StorageService, useValue: { read: (key: string) => Promise.resolve(kept[key]) } },
    ],
  });
  expect(await TestBed.inject(BankReturn).validatePaymentDetails({ ...RETURNED, ...changed })).toBe(counts);
});
