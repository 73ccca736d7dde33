/*
 * Turns the flat fields of a payment detail into lists of label and value for display. The tables
 * map field names to labels, and their order is the order on the page. `labelled` does the lookup
 * for all three exported functions, which differ in what they leave out: the depositor keeps empty
 * values, the department drops them, and heads are dropped as a whole.
 */
import { text } from '../../../../core/request/answer';
import { P2PaymentDetail } from '../../run/payment-object';

export interface Labelled {
  readonly label: string;
  readonly value: string;
  readonly isNew?: boolean;
  /** What it is good for. */
  readonly hint?: string;
}

const DEPOSITOR = {
  dDepositorName: 'Depositor Name',
  dMobileNo: 'Mobile No.',
  dPhoneNo: 'Phone No.',
  dEmail: 'Email',
  dAddress1: 'Address1',
  dAddress2: 'Address2',
};

/** Departments ask for these and others; only these are shown. */
const DEPARTMENT = {
  serviceDesc: 'Service Name',
  dUserType: 'User Type',
  cInFavourOf: 'In Favour Of',
  cTradeName: 'Trade Name',
  cFreqOfPayment: 'Frequency of Payment',
  cPeriodFrom: 'Period From',
  cPeriodTo: 'Period To',
  cCaseNo: 'Case No.',
  cRemarks: 'Remarks',
  dIdentificationNo: 'Identification No',
  dRefNo: 'Ref No',
  dCircle: 'Circle',
  cDdoDfo: 'DDO/DFO',
  cRange: 'Range',
};

const HEAD = { subService: 'Subservice Name', hoaDesc: 'HoA Description', hoa: 'Head of Account', amt: 'Amount' };
const HEADS = [1, 2, 3, 4, 5, 6];

/**
 * The suffix picks one of several numbered sets of fields: with '2', `hoa` reads `hoa2` and `amt`
 * reads `amt2`.
 */
function labelled(labels: Readonly<Record<string, string>>, detail: P2PaymentDetail, suffix = ''): Labelled[] {
  return Object.entries(labels).map(([field, label]) => ({ label, value: text(detail[field + suffix]) }));
}

export function depositorOf(detail: P2PaymentDetail = {}): Labelled[] {
  return labelled(DEPOSITOR, detail);
}

export function departmentOf(detail: P2PaymentDetail): Labelled[] {
  return [
    { label: 'Organization Type', value: detail['organizationType'] === 'G' ? 'Government' : 'Non-Government' },
    { label: 'Organization Name', value: text(detail['deptDesc']) },
    ...labelled(DEPARTMENT, detail).filter(({ value }) => value),
  ];
}

/** The heads of account that are paid to; the first one always. */
export function headsOf(detail: P2PaymentDetail): Labelled[][] {
  // The amount decides about a head: with only `amt1` and `amt3` filled, heads 1 and 3 are
  // returned. With no amount at all, head 1 still comes, its empty values included.
  return HEADS.filter((at) => at === 1 || text(detail[`amt${at}`])).map((at) => labelled(HEAD, detail, String(at)));
}
