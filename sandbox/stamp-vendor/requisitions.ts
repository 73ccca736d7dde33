import { createHash, randomUUID } from 'node:crypto';
import { isPaid, type PaymentState } from '../receipt/payments/registered';
import type { PortalSession } from '../receipt/people';
import type { VendorUser } from './vendors';

/** Stamps that a vendor has asked for. */
export interface Requisition {
  /** Such as "REQ000001". */
  readonly id: string;
  /** Leads to the payment that is prepared for it. */
  readonly uuid: string;
  readonly intVendorId: string;
  /** Whole rupees. */
  readonly amount: number;
  /** What the payment page has made of it, "P" while nothing; `statusOf` knows of the other ways to pay, too. */
  outcome: 'P' | 'S' | 'F';
  /** Gone for the vendor; its number is not given again. */
  isCancelled?: true;
}

interface Held {
  /** Of all vendors, oldest first. */
  readonly requisitions: Requisition[];
}

export const seedRequisitions = (): Requisition[] => [requisition(1, 'V001', 4200)];

const requisition = (at: number, intVendorId: string, amount: number): Requisition => ({
  id: `REQ${String(at).padStart(6, '0')}`,
  uuid: randomUUID(),
  intVendorId,
  amount,
  outcome: 'P',
});

export function addRequisition({ requisitions }: Held, vendor: VendorUser, amount: number): Requisition {
  const added = requisition(requisitions.length + 1, vendor.intVendorId, amount);
  requisitions.push(added);
  return added;
}

export function requisitionsOf(session: PortalSession | undefined, { requisitions }: Held): Requisition[] {
  const { intVendorId } = (session?.user ?? {}) as Partial<VendorUser>;
  return requisitions.filter((own) => own.intVendorId === intVendorId && !own.isCancelled);
}

export function statusOf(
  { uuid, outcome }: Requisition,
  { payments }: { payments: PaymentState },
): Requisition['outcome'] {
  return isPaid(uuid, payments) ? 'S' : outcome;
}

/** Where the servers lead whoever wants to pay it. */
export function paymentPageOf({ uuid }: Requisition): string {
  return `/p2-payment/external?uuid=${uuid}&data1=${createHash('sha256').update(uuid).digest('hex')}`;
}
