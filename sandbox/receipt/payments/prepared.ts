/** Payments that departments' portals have prepared, by the number that leads to them. */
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

export const PREPARED: Readonly<Record<string, object>> = {
  'stamps-100': {
    makePaymentFieldBeanList: [detail('Registration of Deeds', 'Judicial Stamps', '1250.75')],
    paymentModeDtlsBean: MODES[0],
    paymentModeDtlsBeanList: [MODES[1]],
    stampDtlsBean: { userId: 'V7001' },
  },
  'fees-7': {
    makePaymentFieldBeanList: Array.from({ length: 7 }, (_, at) =>
      detail('Excise', `Fee ${at + 1}`, `${(at + 1) * 100}`),
    ),
    paymentModeDtlsBeanList: MODES,
  },
};

/** Where the payer is taken afterwards. */
export const returnToDepartment = (paymentId: string, site: string) => ({
  deptUrl: `${site}/sandbox/department`,
  httpMethod: 'POST',
  formParams: { paymentId, status: 'S', submit: 'now' },
});
