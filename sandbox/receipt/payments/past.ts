/** What the public user of the sandbox has paid before. */
export const PAST_ID = '6900001';

/**
 * The two heads, 250 and 100, add up to both totals of 350. Registration compares a repeated
 * payment with this object, property order included, so a change here changes what a repeat must
 * send.
 */
export const PAST = {
  userId: '11',
  grnCategory: 'INTERNAL',
  portalCode: '0',
  appCategory: 'W',
  ip: '192.0.2.44',
  fingerprint: '',
  totalAmount: '350',
  paymentDtls: [
    {
      paidFor: 'S',
      dDepositorName: 'রমা দাস',
      dMobileNo: '9000000011',
      dAddress1: '12 লেক রোড',
      dAddress2: 'Norvale, 700001',
      dPhoneNo: '',
      dEmail: 'rama@example.org',
      organizationType: 'G',
      deptCode: '031',
      deptDesc: 'Registration of Deeds',
      serviceCode: '12',
      serviceDesc: 'Search of Records',
      dUserType: 'Citizen',
      subService1: 'Search Fee',
      hoa1: '0030-03-104-001-16',
      hoaDesc1: 'Fees for registering documents',
      amt1: '250',
      subService2: 'Copying Fee',
      hoa2: '0030-03-104-002-16',
      hoaDesc2: 'Fees for copies',
      amt2: '100',
      totalAmount: '350',
      dPaymentMode: '1',
      dPaymentModeDesc: 'Online Payment',
      bank: 'Bank of Norvale',
    },
  ],
};

/**
 * Not a multiple of three, so a full piece ends in base64 padding and has to be decoded by itself.
 */
const PIECE = 100;

/** In pieces of so many bytes: some end inside a Bengali letter. */
export function packetOf(payment: object) {
  // Lengths are counted in UTF-8 bytes, not characters. The reader must join the decoded bytes
  // before turning them into text.
  const bytes = Buffer.from(JSON.stringify(payment));
  // 250 bytes give the starts 0, 100 and 200; the last piece is then just 50 bytes long.
  const starts = Array.from({ length: Math.ceil(bytes.length / PIECE) }, (_, at) => at * PIECE);
  return starts.map((from) => ({ grn_json: `base64:${bytes.subarray(from, from + PIECE).toString('base64')}` }));
}
