/*
 * Defines reports whose figures are fixed: tables that ask nothing, a payment status behind a
 * code, and a leave balance for a document. The endpoints deal with the code before they call run,
 * so run itself just reads the number that was entered.
 */
import { block } from '../../receipt/forms/answers';
import { ServedReport, submit } from './served-report';

/** A report without questions: it shows one table. */
function table(id: string, header: string, columns: string[], rows: string[][], css?: string): ServedReport {
  return {
    definition: { id, header, type: 'search', securityLevel: '0', css, fields: [] },
    // The definition has no fields, so checkedValues refuses a request that carries any value.
    run: () => ({ output: [block({ disp: 'TABLE', columns }, rows)] }),
  };
}

/**
 * The ids repeat those of the common menu entries. Both must change together, since a report that
 * is in no menu of the caller is refused.
 */
export const PUBLIC_REPORTS: readonly ServedReport[] = [
  table(
    'F.2.9',
    'Stamp Balance',
    ['Treasury', 'Denomination', 'Sheets'],
    [
      ['Howrah', '₹ 10', '12,400'],
      ['Howrah', '₹ 100', '3,150'],
      ['Siliguri', '₹ 10', '8,020'],
    ],
    JSON.stringify({ table: { width: '100%', 'col-width': ['32%', '42%', '26%'] } }),
  ),
  table(
    's.ma.037',
    'Pay and Accounts Offices',
    ['Office', 'Address'],
    [
      ['Office I', '1 Treasury Road, Block A'],
      ['Office II', '1 Treasury Road, Block C'],
    ],
  ),
  table(
    's.ma.038',
    'Offices',
    ['Office', 'District'],
    [
      ['Howrah Treasury', 'Howrah'],
      ['Siliguri Treasury', 'Darjeeling'],
    ],
  ),
  table(
    's.ma.041',
    'General Information',
    ['Question', 'Answer'],
    [
      ['When are salaries paid?', 'On the last working day of the month.'],
      ['Who helps?', 'The help desk, 1800 000 0000.'],
    ],
  ),
];

/** Nobody sees a payment without the code that went to the payer's number. */
export const PAYMENT_STATUS: ServedReport = {
  definition: {
    id: 'S.2.2',
    header: 'Know Your Payment Status',
    type: 'search',
    securityLevel: '10',
    fields: [
      {
        id: 'highSecurityMob',
        type: 'tel',
        label: "Payer's mobile number",
        seq: '10',
        mandatory: 'Y',
        defaults: { minlength: '10', maxlength: '10' },
      },
      { id: 'highSecurityPass', type: 'password', label: 'OTP', seq: '20', mandatory: 'Y' },
      submit('Show status'),
    ],
  },
  // Shows the last four digits of the number, so one ending in 3210 appears as ******3210. A
  // request with an empty code doesn't get here: the endpoint answers it by sending a code.
  run: ({ values }) => ({
    output: [
      block(
        {
          disp: 'TABLE-RESPONSIVE',
          header: `Payments from ******${values['highSecurityMob'].slice(-4)}`,
          columns: ['GRN', 'Paid on', 'Amount', 'Status'],
        },
        [
          ['192025260000000011', '03/11/2026', '1,200', 'Successful'],
          ['192025260000000012', '17/12/2026', '450', 'Waiting for the bank'],
        ],
      ),
    ],
  }),
};

export const LEAVE_BALANCE: ServedReport = {
  definition: { id: 'leaveBalance', header: 'Leave Balance', type: 'report', securityLevel: '0', fields: [] },
  // A line instead of rows, because a definition of type "report" is served as a PDF that shows
  // this text.
  run: () => 'Leave balance: casual 8, earned 30, half pay 2',
};
