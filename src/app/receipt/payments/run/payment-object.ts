import { Raw, rows, text } from '../../../core/request/answer';

/** One service of a department that is paid for, under the servers' own names. Departments add fields of their own. */
export type P2PaymentDetail = Readonly<Raw>;

/** What is registered with the servers. A past payment brings members that this app doesn't know. */
export interface P2PaymentObject {
  readonly userId: string;
  readonly paymentDtls: readonly P2PaymentDetail[];
  readonly grnCategory: string;
  readonly appCategory: 'M' | 'W';
  /** As another portal has sent it. */
  readonly portalCode?: unknown;
  readonly ip?: string;
  readonly totalAmount: string | number;
  readonly fingerprint?: string;
  readonly repay?: 'Y';
}

/** How the payer pays, written into every detail. */
export interface PaymentChoice {
  readonly dPaymentMode: string;
  readonly dPaymentModeDesc: string;
  readonly bank: string;
}

/** The number by which the servers know who pays. */
export function payerNumber({ paymentDtls }: P2PaymentObject): string {
  return text(paymentDtls[0]?.['dMobileNo']);
}

/** What the servers gave to a registered payment. */
export interface Registration {
  readonly paymentId: string;
  readonly paymentIdTime: string;
  /** In the order of the payment's details. */
  readonly grns: readonly string[];
}

/** None without an id: nobody could pay it. */
export function registrationFrom({ paymentId, paymentIdTime, grnDetails }: Raw): Registration | undefined {
  const id = text(paymentId);
  return id
    ? { paymentId: id, paymentIdTime: text(paymentIdTime), grns: rows(grnDetails).map(({ grn }) => text(grn)) }
    : undefined;
}
