import { PostedForm } from '../../../core/posted-form/posted-form';
import { isWebAddress } from '../../../core/request/address';
import { Raw, record, rows, text, texts } from '../../../core/request/answer';
import { methodFrom } from '../run/bank-form';
import { totalRupees } from '../run/whole-rupees';

/** Our names for what the servers tell of each government reference number. */
const GRN = {
  grnNo: 'grn',
  bankStatus: 'bankStatus',
  paymentMode: 'paymentMode',
  totalAmount: 'totalAmount',
  deptCode: 'deptCode',
  depositorMobile: 'depositorMobNo',
  depositorName: 'depositorName',
  otcBankStatus: 'otcBankStatus',
};

export type PaidGrn = Readonly<Record<keyof typeof GRN, string>>;

export interface PaymentResult {
  /** "S" paid, "F" refused, "P" pending. */
  readonly status: string;
  readonly paymentId: string;
  readonly total: number;
  readonly grns: readonly PaidGrn[];
  /** Takes the payer back to the department's own portal. */
  readonly returnForm?: PostedForm;
}

/** What came of a payment, in whichever way the servers told it. None where they didn't. */
export function resultFrom(answer: unknown, paymentId = ''): PaymentResult | undefined {
  const { showGrnDtlsBeanList, pavexToDeptBean } = record(answer);
  const beans = rows(showGrnDtlsBeanList);
  const [first] = beans;
  if (!first) return undefined;
  return {
    status: text(first['bankStatus']),
    paymentId: paymentId || text(first['paymentId']),
    total: totalRupees(beans.map(({ totalAmount }) => totalAmount)),
    grns: beans.map((bean) => texts(bean, GRN)),
    returnForm: returnFormFrom(record(pavexToDeptBean)),
  };
}

/** All that is known of a payment when the servers told nothing. */
export function bareResult(status: 'F' | 'P', paymentId = ''): PaymentResult {
  return { status, paymentId, total: 0, grns: [] };
}

function returnFormFrom({ deptUrl, httpMethod, formParams }: Raw): PostedForm | undefined {
  const action = text(deptUrl);
  const method = methodFrom(httpMethod);
  const fields = Object.entries(record(formParams)).map(([name, value]) => [name, text(value)] as const);
  return isWebAddress(action) && method && fields.length ? { action, method, fields } : undefined;
}
