/*
 * Turns one detail of a payment into labelled lines for the dialog. The two tables name the fields
 * with their labels, and their order is the order of the lines.
 */
import { text } from '../../../core/request/answer';
import { P2PaymentDetail } from '../run/payment-object';

const ALWAYS = {
  deptDesc: 'Organization Name',
  serviceDesc: 'Service Name',
  dDepositorName: 'Depositor Name',
  dMobileNo: 'Mobile Number',
  paidFor: 'Paid For',
  dAddress1: 'Address 1',
  dAddress2: 'Address2',
  dUserType: 'User Type',
  cPeriodFrom: 'Period From',
  cPeriodTo: 'Period To',
};

/**
 * A line from this table is left out when its text is empty, while those above stay even without a
 * value.
 */
const IF_GIVEN = {
  cInFavourOf: 'In Favour Of',
  cTradeName: 'Trade Name',
  cFreqOfPayment: 'Frequency of Payment',
  cCaseNo: 'Case No',
  cRemarks: 'Remarks',
  dIdentificationNo: 'Identification No',
  dRefNo: 'Reference No',
  dCircle: 'Circle',
  cDdoDfo: 'DDO/DFO',
  cRange: 'Range',
};

/** What the dialog tells of a payment besides its amounts. */
export function paymentDetails(detail: P2PaymentDetail): { label: string; val: string }[] {
  // Works on a copy, so the payment keeps its code. Anything but "S" is told as "Other", a missing
  // value included.
  const told = { ...detail, paidFor: detail['paidFor'] === 'S' ? 'Self' : 'Other' };
  const entries = (labels: Readonly<Record<string, string>>) =>
    Object.entries(labels).map(([field, label]) => ({ label, val: text((told as P2PaymentDetail)[field]) }));
  return [...entries(ALWAYS), ...entries(IF_GIVEN).filter(({ val }) => val)];
}
