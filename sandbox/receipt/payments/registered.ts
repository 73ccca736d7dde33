type Detail = Record<string, unknown>;

/** What the app sends to have a payment registered. */
export interface PaymentObject {
  userId?: string;
  paymentDtls: Detail[];
  grnCategory?: string;
  portalCode?: string;
  appCategory?: string;
  totalAmount: string | number;
  ip?: string;
  repay?: string;
}

/**
 * How a payment ends at the bank: by the page's button, or as a test has set it beforehand. With "no answer" the page
 * itself never comes.
 */
export type BankOutcome = 'paid' | 'refused' | 'pending' | 'silent' | 'tampered' | 'no answer';

export interface RegisteredPayment {
  paymentId: string;
  uuid: string;
  payment: PaymentObject;
  grns: string[];
  /** "" until the payer has been at the bank. */
  status: '' | 'S' | 'F' | 'P';
  /** The prepared payment of another portal that this one pays. */
  externalUuid?: string;
  /** What the app made of the way back. */
  verdict?: string;
}

export interface PaymentState {
  registered: RegisteredPayment[];
  /** Set by tests: the bank's page goes on by itself. */
  outcome?: BankOutcome;
  /** Set by tests: what becomes of lists that follow other fields, by their queries. */
  lists: Record<string, 'lost' | 'late'>;
}

/** Whether money has come for a prepared payment. */
export const isPaid = (externalUuid: string, { registered }: PaymentState) =>
  registered.some((payment) => payment.externalUuid === externalUuid && payment.status === 'S');

export const seedPayments = (): PaymentState => ({ registered: [], lists: {} });
