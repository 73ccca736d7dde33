/*
 * Answers the calls of the portal's information pages from constants: circulars, help, questions,
 * officers, banks and charts. Within pageEndpoints, content() registers a lookup under the common
 * address prefix and turns an undefined result into a fault, and whole() builds on it for pages
 * that take no argument. Critical notices come from the shared portal state instead. Downloads are
 * found by the names in the circular and guideline lists, so those two lists feed both the pages
 * and the files.
 */
import { isDeepStrictEqual } from 'node:util';
import { Endpoint, success } from '../endpoint';
import { smallPdf } from '../small-pdf';
import { Fault, portalEndpoint, RECEIPT, SITE } from './portal-endpoint';

/**
 * The one body that whole() accepts. The comparison is deep and strict, so a further member makes
 * the request a fault.
 */
const NOTHING = { '': '' };
const HOME_PAGE = '/api/json/PAVEX2_HOMEPAGE_';

/**
 * Here and in the helpers below, the parameter names become the member names of the answer.
 * Renaming a parameter changes what is sent.
 */
const text = (entry_value: string) => ({ entry_value });
const question = (entry_sub_category: string, entry_value: string) => ({ entry_sub_category, entry_value });
const file = (file_desc: string, doc_file_name: string) => ({ file_desc, doc_file_name });

/**
 * File names must differ across this list and GUIDELINES, as the download takes the first match.
 * The name 'stamps & fees +2.pdf' is found only if it was encoded in the address: a bare & would
 * end the value after 'stamps '.
 */
const CIRCULARS = [
  file('Payments at the counter end at 2 in the afternoon', 'counter-hours.pdf'),
  file('Stamp duty & registration fees: new heads of account', 'stamps & fees +2.pdf'),
  file('ছুটির দিনে চালান জমা দেওয়ার নিয়ম', 'holidays.pdf'),
];
const GUIDELINES = [
  file('User manual for depositors', 'depositors.pdf'),
  file('User manual for departments', 'departments.pdf'),
];

const ABOUT: Record<string, string> = {
  'about-us-overview': '<p>PAVEX takes the receipts of all departments, <b>day and night</b>.</p>',
  'about-us-history': '<p>The portal was opened in 2012 and made anew in 2021.</p>',
  'about-us-feature': '<ul><li>Many payments in one transaction</li><li>Receipts at once</li></ul>',
  'about-us-pay-mode-and-charges': '<p>Net banking, cards, UPI, and cash at the counter.</p>',
  'about-us-charges': '<p>Paying by debit card costs nothing up to ₹ 2,000.</p>',
  'about-us-help-desk': '<p>The help desk answers from 10 to 6 on working days.</p>',
};

/**
 * The rows carry no name or key, so their order is all that tells them apart.
 */
const HELP_DESK = [
  '<p>For questions about a payment, have its GRN at hand.</p>',
  '<a href="tel:18000000000">1800 000 0000</a>',
  'Monday to Friday, 10:00 to 18:00.',
  'Outside these hours, write to',
  '<a href="mailto:helpdesk@pavex.example">helpdesk@pavex.example</a>',
  '<a href="https://grievances.example/">the grievance portal</a>',
  'You will have an answer within two working days.',
  'সাহায্য বাংলাতেও পাওয়া যায়।',
  'A ninth text, for which the page has no place.',
];

/**
 * The keys are the values of entry_sub_category that TABLE_LIST_BANKS knows. A bank may stand
 * under several of them.
 */
const BANKS: Record<string, string[]> = {
  NetBanking: ['Bank of the East', 'Delta Bank', 'River Bank'],
  OTCBanking: ['Delta Bank', 'Village Bank'],
  DebitCardBanking: ['Bank of the East', 'Delta Bank'],
  EpayNetBanking: ['Hill Bank', 'River Bank'],
  EpayCorpBanking: ['Hill Bank'],
  EpayDebitCard: ['Coast Bank', 'Hill Bank'],
  EpayCreditCard: ['Coast Bank'],
};

const officer = (name_of_officer: string, designation: string, contact_no: string, email: string) => ({
  name_of_officer,
  designation,
  contact_no,
  email,
});

/**
 * Each key is the end of an address, so TABLE_NODAL_BANK is answered at
 * /api/json/PAVEX2_HOMEPAGE_TABLE_NODAL_BANK, and a new key adds an endpoint. Member names differ
 * between the tables: a telephone number is contact_no for officers, but contactno in the nodal
 * tables.
 */
const TABLES = {
  TABLE_LIST_OFFICER: [
    officer('Anita Ghosh', 'Joint Secretary', '101', 'anita.ghosh@gov.example'),
    officer('রতন দাস', 'Deputy Secretary', '114', 'ratan.das@gov.example'),
  ],
  TABLE_LIST_MODULE_MAIL: [
    {
      operating_modules: 'Treasuries',
      name_of_officer: 'Ratan Das',
      email: 'receipts@gov.example',
      cnt_module: 'Receipts',
    },
  ],
  TABLE_NODAL_GOVT: [
    {
      deptname: 'Land and Land Reforms',
      officername: 'Mitali Sen',
      designation: 'Special Officer',
      contactno: '033 0000 0001',
      email: 'mitali.sen@gov.example',
    },
  ],
  TABLE_NODAL_BANK: [
    { bankname: 'Delta Bank', officername: 'S. Roy', contactno: '033 0000 0002', mailid: 'pavex@delta.example' },
  ],
};

const months = ['April', 'May', 'June', 'July'];
/**
 * Values belong to labels by position: in 'Receipts by Month', 342 is May of this year. A dataset
 * therefore needs as many values as there are labels. The Radar chart has neither, and the Bar
 * chart is the one with a reportLink and without colours.
 */
const CHARTS = [
  {
    type: 'Pie',
    graphData: {
      header: 'Receipts by Department',
      labels: ['Land', 'Transport', 'Excise'],
      datasets: [{ label: 'Crores', data: [420, 310, 655], backgroundColor: ['#00504f', '#f0b429', '#34408a'] }],
    },
  },
  {
    type: 'Line',
    graphData: {
      header: 'Receipts by Month',
      labels: months,
      datasets: [
        { label: 'This year', data: [310, 342, 298, 401], borderColor: '#00504f' },
        { label: 'Last year', data: [280, 301, 277, 350], borderColor: '#f0b429' },
      ],
    },
  },
  { type: 'Radar', graphData: { header: 'A kind of later versions', labels: [], datasets: [] } },
  {
    type: 'Bar',
    graphData: {
      header: 'Refunds by Month',
      labels: months,
      datasets: [{ label: 'Refunds', data: [12, 9, 14, 11] }],
      reportLink: '/ui?id=pvx.refund.search',
    },
  },
];

export function pageEndpoints(endpoint: Endpoint): void {
  const portal = portalEndpoint(endpoint);
  const content = (name: string, answer: (req: Record<string, string>) => unknown[] | undefined) =>
    portal<Record<string, string>>([RECEIPT], HOME_PAGE + name, {}, ({ req }) => {
      const found = answer(req);
      // Only a missing result is a fault. An empty array is truthy and would go out as a success.
      if (!found) throw new Fault(`it asks for ${JSON.stringify(req)}`);
      return success(found);
    });
  const whole = (name: string, answer: unknown[]) =>
    content(name, (req) => (isDeepStrictEqual(req, NOTHING) ? answer : undefined));

  // CN picks the circulars and GL the guidelines. A category such as XX gives undefined, which
  // content() turns into a fault.
  content('CIRCULAR', ({ file_category }) => ({ CN: CIRCULARS, GL: GUIDELINES })[file_category]);
  content('ABOUTUS', ({ entry_key }) => (ABOUT[entry_key] ? [text(ABOUT[entry_key])] : undefined));
  // The optional chain leaves an unknown sub-category undefined for content() to report. Without
  // it, map would fail with a TypeError.
  content('TABLE_LIST_BANKS', ({ entry_sub_category }) => BANKS[entry_sub_category]?.map(text));
  whole('HELPDESK', HELP_DESK.map(text));
  whole('FAQ_PAVEX', [
    question('How do I get my receipt?', '<p>Open <b>GRN Status</b> and enter your GRN.</p>'),
    question('Can I pay in parts?', '<p>No. Each GRN is paid at once.</p>'),
  ]);
  whole('FAQ_SBI', [question('Which cards are taken?', '<p>All debit and credit cards of the country.</p>')]);
  for (const [name, rows] of Object.entries(TABLES)) whole(name, rows);

  portal([SITE], '/PAVEX/get/graphicalReportData.do', { bare: true, unwrapped: true }, ({ req }) => {
    // Unlike the pages made by whole(), this call must come with a record that has no members at
    // all.
    if (!isDeepStrictEqual(req, {})) throw new Fault('the body is not an empty record');
    return success(CHARTS);
  });
  // The notices are read anew on each call, so a change in the shared state shows in the next
  // answer. Each text is sent as Base64 of its UTF-8 bytes: 'Hi' becomes 'SGk='.
  portal([RECEIPT], '/api/json/pvx.critical.notifications', { auth: true }, ({ state }) =>
    success(state.portals.notices.map((notice) => ({ a_content: Buffer.from(notice).toString('base64') }))),
  );

  // Registered on the endpoint itself and not through portal(), as it answers with a PDF or plain
  // text.
  endpoint('/PAVEX/getFile.do', ({ query, reply }) => {
    // The name is only compared with the two lists and is not made into a path here.
    const found = [...CIRCULARS, ...GUIDELINES].find(({ doc_file_name }) => doc_file_name === query['file']);
    if (!found) {
      reply.code(404);
      return 'There is no such file.';
    }
    reply.type('application/pdf');
    return smallPdf(found.doc_file_name);
  });
}
