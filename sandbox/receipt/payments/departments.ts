/** What can be paid for. */
export const ORGANIZATIONS = [
  { dept_code: '031', dept_desc: 'Registration of Deeds', organization_type: 'G' },
  { dept_code: '045', dept_desc: 'Excise', organization_type: 'G' },
  { dept_code: '052', dept_desc: 'Land Revenue', organization_type: 'G' },
  { dept_code: '061', dept_desc: 'Norvale Municipality', organization_type: 'L' },
  { dept_code: '073', dept_desc: 'Public Libraries', organization_type: 'G' },
  { dept_code: '088', dept_desc: 'Transport', organization_type: 'G' },
];

/**
 * One payable service of a department. The key is what a payment carries as serviceCode, and
 * isOffered compares it strictly as a string. A service without fixedHeads is checked against
 * SUB_SERVICES and headsOf instead.
 */
interface Service {
  readonly key: string;
  readonly val: string;
  readonly userTypes?: readonly string[];
  /** Asked first; then those of the challan. */
  readonly questions?: readonly object[];
  readonly challan?: readonly object[];
  /**
   * The amt is the price for one member, kept as a decimal string. fixedHeadsOf multiplies it, and
   * isOffered then accepts nothing but these heads at exactly that price.
   */
  readonly fixedHeads?: readonly { subService: string; hoa: string; hoaDesc: string; amt: string }[];
  readonly toBankAccount?: boolean;
  readonly refusesChallan?: boolean;
}

/**
 * The extra properties are spread last, so they win over the defaults: passing maxLength '9'
 * replaces '60'. Without OPEN the field has no isReadOnly property at all.
 */
const text = (fieldName: string, fieldLabel: string, more: object = {}) => ({
  fieldName,
  fieldLabel,
  fieldType: 'text',
  isMandatory: 'Y',
  maxLength: '60',
  ...more,
});
const OPEN = { isReadOnly: 'N' };
const NAME = text('cNameOfPayer', 'Name on the Challan', OPEN);

const FREQUENCIES = [
  { key: 'Monthly', value: 'Every month' },
  { key: 'Quarterly', value: 'Every three months' },
  { key: 'Yearly', value: 'Every year' },
  { key: 'Once', value: 'Once' },
];
/**
 * Spread into a challan as three separate fields, so the frequency comes before the two dates.
 */
const PERIOD = [
  {
    fieldName: 'cFreqOfPayment',
    fieldLabel: 'Frequency',
    fieldType: 'select',
    isMandatory: 'Y',
    dataSet: FREQUENCIES,
    ...OPEN,
  },
  { fieldName: 'cPeriodFrom', fieldLabel: 'Period From', fieldType: 'date', isMandatory: 'Y', ...OPEN },
  { fieldName: 'cPeriodTo', fieldLabel: 'Period To', fieldType: 'date', isMandatory: 'Y', ...OPEN },
];
/**
 * Also the template for RANGE and OFFICE, which override parts of it. The queryId is a key of
 * FOLLOWING, and inputDataFilterCsv must name the same field as the input given there, here
 * cDistrict.
 */
const CIRCLE = {
  fieldName: 'dCircle',
  fieldLabel: 'Circle',
  fieldType: 'select',
  isMandatory: 'Y',
  queryId: 'circles',
  inputDataFilterCsv: 'cDistrict',
  ...OPEN,
};

/**
 * Third link of a chain: cDistrict decides the circles and dCircle the ranges. Licence Fee asks
 * for cDistrict among its questions, so the first link is answered before the challan needs it.
 */
const RANGE = { ...CIRCLE, fieldName: 'cRange', fieldLabel: 'Range', queryId: 'ranges', inputDataFilterCsv: 'dCircle' };

/** The department's own, which the list of offices doesn't offer. */
const OFFICE = {
  ...CIRCLE,
  fieldName: 'cDdoDfo',
  fieldLabel: 'Office',
  queryId: 'offices',
  fieldValue: 'Head Office',
  isReadOnly: 'Y',
};

/**
 * The keys are array positions and therefore numbers: None is 0, One is 1, Several is 2. Code that
 * tests such a key for truth would take None for no answer.
 */
const SHOPS = {
  fieldName: 'cShops',
  fieldLabel: 'Other Shops',
  fieldType: 'select',
  isMandatory: 'Y',
  dataSet: ['None', 'One', 'Several'].map((value, key) => ({ key, value })),
  ...OPEN,
};

const USERS = ['Individual', 'Firm'];

/**
 * Keyed by the dept_code of ORGANIZATIONS. Codes are strings because leading zeros count, as in
 * '031' or '099'.
 */
export const SERVICES: Readonly<Record<string, readonly Service[]>> = {
  '031': [
    {
      key: '12',
      val: 'Search of Records',
      userTypes: USERS,
      questions: [text('cRemarks', 'Deed Number')],
      challan: [NAME],
    },
    { key: '13', val: 'Copies of Deeds', userTypes: USERS, challan: [NAME] },
    { key: '14', val: 'Sealed Deeds', userTypes: USERS, challan: [NAME] },
  ],
  '045': [
    {
      key: '21',
      val: 'Licence Fee',
      userTypes: USERS,
      questions: [text('cDistrict', 'District', { maxLength: '20' })],
      challan: [CIRCLE, RANGE, OFFICE, SHOPS, ...PERIOD],
    },
    { key: '22', val: 'Fine', userTypes: USERS, refusesChallan: true },
  ],
  '052': [
    {
      key: '099',
      val: 'Land Tax',
      challan: [text('cFinYear', 'Financial Year', { ...OPEN, maxLength: '9' })],
    },
  ],
  '061': [{ key: '41', val: 'Property Tax', userTypes: USERS, toBankAccount: true }],
  '073': [
    {
      key: '51',
      val: 'Membership',
      userTypes: USERS,
      questions: [text('cMembers', 'Members', { isMandatory: 'N', maxLength: '2' })],
      challan: [text('cRemarks', 'Remarks', { ...OPEN, isMandatory: 'N' })],
      fixedHeads: [{ subService: 'Yearly Fee', hoa: '0202-04-800-001-27', hoaDesc: 'Fees of libraries', amt: '150' }],
    },
  ],
  '088': [{ key: '61', val: 'Road Tax', userTypes: USERS }],
};

/** Only a department's own people pay for these. */
export const RESTRICTED = [{ dept: '031', service: '14' }];
/**
 * Keyed by department code; a department without a message has no entry. The text holds bold
 * markup and Bengali script, so it has to be shown as markup for the tags not to appear.
 */
export const MESSAGES: Readonly<Record<string, string>> = {
  '052': 'Land tax is paid for a <b>whole year</b>. করের বছর বাংলা সন অনুসারে।',
};

/**
 * Numeric keys run from 10 to 15: Eastmark is 11 + 0 and Southport 11 + 4. Users carry their
 * stateId as a string, so the two need converting before a strict comparison.
 */
export const STATES = [
  { key: 10, val: 'Norvale' },
  ...['Eastmark', 'Hillshire', 'Lowland', 'Riverby', 'Southport'].map((val, at) => ({ key: 11 + at, val })),
];

/**
 * The order matters, since headsOf builds the head's number from the position in this list.
 */
export const SUB_SERVICES = ['Ordinary Fee', 'Urgent Fee'];
/**
 * For '045' and 'Urgent Fee' the position is 1, so the first head is 00045-01-201-001 and the
 * second 00045-01-800-002. An unknown sub-service would get position -1 and so the digit 0, which
 * is why isOffered checks the name beforehand.
 */
export const headsOf = (deptCode: string, subService: string) => [
  { hoa: `00${deptCode}-01-${SUB_SERVICES.indexOf(subService) + 1}01-001`, hoaDesc: `${subService} of the department` },
  { hoa: `00${deptCode}-01-800-002`, hoaDesc: 'Other receipts' },
];

/** The department's own amounts are for each member. */
export const fixedHeadsOf = ({ fixedHeads = [] }: Service, { cMembers }: Readonly<Record<string, unknown>>) =>
  fixedHeads.map((head) => ({ ...head, amt: String(Number(head.amt) * (Number(cMembers) || 1)) }));

/** All that is paid for was on offer. A head may have been emptied. */
export function isOffered(detail: Readonly<Record<string, unknown>>): boolean {
  const deptCode = String(detail['deptCode']);
  const service = SERVICES[deptCode]?.find(({ key }) => key === detail['serviceCode']);
  // Computed from the same detail, because cMembers sets the price: three members at 150 make
  // '450', while an empty or missing count is taken as one.
  const fixed = service?.fixedHeads && fixedHeadsOf(service, detail);
  // A detail has six numbered slots, subService1 to subService6 and likewise for hoa and amt. One
  // bad slot fails the whole detail.
  return [1, 2, 3, 4, 5, 6].every((at) => {
    const [subService, hoa, amount] = ['subService', 'hoa', 'amt'].map((name) => detail[`${name}${at}`]);
    // A slot counts as used only if it has an amount, so gaps between used slots do no harm.
    if (amount === undefined) return true;
    // All three must match in one and the same head. Amounts are compared as strings, so '450'
    // passes but the number 450 or '450.00' doesn't.
    if (fixed) return fixed.some((head) => head.subService === subService && head.hoa === hoa && head.amt === amount);
    if (!SUB_SERVICES.includes(String(subService))) return false;
    // An empty head passes once its sub-service is known; one that is filled in must be among the
    // two for that sub-service.
    return !hoa || headsOf(deptCode, String(subService)).some((head) => head.hoa === hoa);
  });
}

/** Lists that follow other fields, by their queries. */
export const FOLLOWING: Readonly<Record<string, { input: string; name: string }>> = {
  circles: { input: 'cDistrict', name: 'Circle' },
  ranges: { input: 'dCircle', name: 'Range' },
  offices: { input: 'cDistrict', name: 'Office' },
};
/**
 * For 'Circle' under 'North' the first entry has the key North-1 and the value "North, Circle 1".
 * Since the choice above is part of the key, lists under different choices don't share keys.
 */
export const listOf = (name: string, above: string) =>
  [1, 2].map((at) => ({ key: `${above}-${at}`, value: `${above}, ${name} ${at}` }));
