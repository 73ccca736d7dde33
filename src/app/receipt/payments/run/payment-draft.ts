import { Signal } from '@angular/core';
import type { ListOption } from '../../../form-engine/form/form-metadata';
import { P2PaymentObject } from './payment-object';

/** What a road knows of the payment until the payer has confirmed it. */
export abstract class PaymentDraft {
  /** As it would be sent now. */
  abstract readonly payment: Signal<P2PaymentObject | undefined>;
  /** The modes that came with the payment; none where the servers list them. */
  readonly modes?: Signal<readonly ListOption[]>;
  /** The payer's address on the network, as far as it is known. */
  abstract ip(): string | undefined;
  /** The payer has given up. */
  abstract clear(): void;
}
