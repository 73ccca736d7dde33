import { Provider, Type } from '@angular/core';
import { BankWindow } from './bank-window.service';
import { PaymentDraft } from './payment-draft';
import { PAYMENT_ROAD, PaymentRoad } from './payment-road';
import { PaymentRun } from './payment-run.service';
import { PayerAddress } from './payer-address.service';

/** What a payment's host provides, for one payment. */
export const paymentProviders = (draft: Type<PaymentDraft>, road: PaymentRoad): Provider[] => [
  PaymentRun,
  BankWindow,
  PayerAddress,
  draft,
  { provide: PaymentDraft, useExisting: draft },
  { provide: PAYMENT_ROAD, useValue: road },
];
