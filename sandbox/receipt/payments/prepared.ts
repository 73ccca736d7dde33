/*
 * Supplies payments that were drawn up elsewhere and only wait for the payer. A uuid is looked up
 * among the vendors' requisitions first and then in a fixed table, and what is found is handed out
 * only while it is unpaid. Each detail is marked with that uuid; registration stores the mark, and
 * isPaid later finds the payment by it.
 */
import type { Requisition } from '../../stamp-vendor/requisitions';
import type { PortalState } from '../state';
import { isPaid } from './registered';

/**
 * One detail with a single head. The amount goes into both amt1 and totalAmount, so the check of
 * totals at registration holds. Properties in the last argument replace the defaults, which is how
 * another payer is put in.
 */
const detail = (deptDesc: string, serviceDesc: string, amount: string, more: object = {}) => ({
  paidFor: 'S',
  dDepositorName: 'সুনীল পাল',
  dMobileNo: '9000000021',
  dAddress1: '4 Canal Road',
  dAddress2: 'Norvale, 700001',
  dPhoneNo: '',
  dEmail: 'sunil@example.org',
  organizationType: 'N',
  deptCode: '031',
  deptDesc,
  serviceCode: '12',
  serviceDesc,
  dUserType: 'Individual',
  subService1: serviceDesc,
  hoa1: '0030-02-103-001-25',
  hoaDesc1: 'Sale of stamps',
  amt1: amount,
  totalAmount: amount,
  paymentSource: 'YELT',
  sourcePortalCode: '7',
  ...more,
});

const MODES = [
  { paymentMode: '1', paymentModeDesc: 'Online Payment' },
  { paymentMode: '2', paymentModeDesc: 'Payment at the Counter' },
];

/**
 * The single paymentModeDtlsBean is optional: 'stamps-100' puts online payment there and leaves
 * the counter in the list, while the others have both modes in the list.
 */
interface Packet {
  makePaymentFieldBeanList: readonly object[];
  paymentModeDtlsBean?: object;
  paymentModeDtlsBeanList: readonly object[];
  stampDtlsBean?: { userId: string };
}

/**
 * 'fees-7' runs from 100 to 700, 2800 in all. Its seven details exceed the limit of six that
 * registration sets for internal payments alone.
 */
const PREPARED: Readonly<Record<string, Packet>> = {
  'stamps-100': {
    makePaymentFieldBeanList: [detail('Registration of Deeds', 'Judicial Stamps', '1250.75')],
    paymentModeDtlsBean: MODES[0],
    paymentModeDtlsBeanList: [MODES[1]],
    stampDtlsBean: { userId: 'V7001' },
  },
  // Long names, and crores.
  'estate-1': {
    makePaymentFieldBeanList: [
      detail('Directorate of Registration and Stamp Revenue', 'Sale of an estate', '123456789.75', {
        dDepositorName: 'Mitali Chakraborty Bandyopadhyay',
      }),
    ],
    paymentModeDtlsBeanList: MODES,
  },
  'fees-7': {
    makePaymentFieldBeanList: Array.from({ length: 7 }, (_, at) =>
      detail('Excise', `Fee ${at + 1}`, `${(at + 1) * 100}`),
    ),
    paymentModeDtlsBeanList: MODES,
  },
};

/** What a department's portal, or a vendor's requisition, has prepared under this number and nobody has paid yet. */
export function preparedAs(uuid: string, state: PortalState): Packet | undefined {
  // A requisition takes precedence over an entry of the table with the same uuid.
  const requisition = state.requisitions.find((own) => own.uuid === uuid);
  const packet = requisition ? stampsOf(requisition, state) : PREPARED[uuid];
  // Paid can show in two places: a registered payment with status S, or the requisition's own
  // outcome. Either one makes the packet unavailable, just as an unknown uuid does.
  if (!packet || isPaid(uuid, state.payments) || requisition?.outcome === 'S') return undefined;
  // By this the payment is known again when it is registered.
  const details = packet.makePaymentFieldBeanList.map((detail) => ({ ...detail, preparedAs: uuid }));
  // Copies, because the entries of PREPARED are shared between calls and must not keep the mark.
  return { ...packet, makePaymentFieldBeanList: details };
}

/**
 * Builds the packet anew on each call, so it follows the current state of the vendor and the
 * requisition.
 */
function stampsOf({ intVendorId, amount }: Requisition, { vendors }: PortalState): Packet {
  // Requires a vendor whose user has this intVendorId; without one the destructuring throws.
  const { firstName, lastName, mobileNo, email } = vendors.find(({ user }) => user?.intVendorId === intVendorId)!.user!;
  const payer = { dDepositorName: `${firstName} ${lastName}`, dMobileNo: mobileNo, dEmail: email };
  return {
    makePaymentFieldBeanList: [detail('Finance', 'Stamps for Vendors', String(amount), payer)],
    paymentModeDtlsBeanList: MODES,
    stampDtlsBean: { userId: intVendorId },
  };
}

/** Where the payer is taken afterwards. Vendors stay. */
export const returnToDepartment = (paymentId: string, site: string) => ({
  deptUrl: `${site}/sandbox/department`,
  httpMethod: 'POST',
  formParams: { paymentId, status: 'S', submit: 'now' },
});
