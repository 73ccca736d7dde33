/*
 * Checks the request bodies for a provident-fund loan, starting from raw server rows that pass
 * through toLoanRecord and toSanction first. The first group follows the flags of each submission
 * into the loan and into both lists of earlier sanctions. The second follows the amount of a
 * sanction, with and without a stored one.
 */
import { applicationData, sanctionData } from './loan-requests';
import { toLoanRecord, toSanction } from './loan-record';

const STORED = {
  int_loan_adv_application_id: 701005,
  loan_adv_application_id: 'LN1005',
  request_id: 1005,
  loan_desc_abbr: 'PFNR',
  int_loan_advance_type_id: 32,
  int_loan_advance_install_id: 42,
  loan_adv_applied_amount: 5000,
  loan_adv_install_no_princ: 24,
  loan_adv_obtail_earlier: 'Y',
  active_flag: 'N',
};
/**
 * One date is set, one is null and two are missing, which covers each way in which a date can be
 * filled up. The name in loanDesc must not reach a request.
 */
const EARLIER = { loanDesc: 'Fund', prevSancIdPk: 7, prevSancOrderDt: '1/4/2019', prevIntRepayDt: null };
const loan = {
  ...toLoanRecord(STORED),
  requestType: 'LOANPFAP',
  prevSancListManual: [EARLIER],
  prevSancListSystem: [EARLIER],
};
/**
 * Of these four fields only the id and the role abbreviation are sent.
 */
const AUTHORITY = {
  loanForwardingAuthId: '901',
  loanForwardingAuthName: 'Bimal Sen',
  loanSanctioningAuthorityPost: 'Secretary',
  loanSanctioningAuthorityRoleAbbr: 'HHOA',
};

describe('the requests of a loan', () => {
  // Cancelling and rejecting share the action R and leave the stored flags as they are, Y for an
  // earlier loan and N for active. Saving and forwarding overwrite the first with N, and only
  // saving activates the loan and dates it.
  it.each([
    ['save', { essFlag: 'Y', dscFlag: false, oldLoanSancFlag: 'N', activeFlag: 'Y', loanAppDate: '05/01/2027' }, 'E'],
    ['forward', { essFlag: 'Y', dscFlag: false, oldLoanSancFlag: 'N', activeFlag: 'N' }, 'F'],
    ['cancel', { oldLoanSancFlag: 'Y', activeFlag: 'N' }, 'R'],
    ['reject', { oldLoanSancFlag: 'Y', activeFlag: 'N' }, 'R'],
  ] as const)('%s it with its flags, here and on earlier sanctions', (submission, flags, actionType) => {
    const choice = submission === 'forward' ? AUTHORITY : undefined;
    const isApplicant = submission !== 'reject';
    const data = applicationData(loan, submission, { isApplicant, today: '05/01/2027', choice });
    const row = {
      prevSancIdPk: 7,
      prevSancOrderDt: '1/4/2019',
      prevIntRepayDt: null,
      actionType,
      requestType: 'LOANPFAP',
      essFlag: isApplicant ? 'Y' : 'N',
      oldSancSchFlag: flags.oldLoanSancFlag,
    };
    // Expected on the manual list alone, where null and missing dates become empty text. On the
    // system list the null stays null.
    const dates = { prevDisbursedDt: '', prevPrinRepayDt: '', prevIntRepayDt: '' };
    const { loanForwardingAuthId, loanSanctioningAuthorityRoleAbbr } = AUTHORITY;
    expect(data).toEqual({
      ...loan,
      ...flags,
      ...(choice && { loanForwardingAuthId, loanSanctioningAuthorityRoleAbbr }),
      actionType,
      prevSancListSystem: [row],
      prevSancListManual: [{ ...row, ...dates, loanAppIdPk: 701005 }],
    });
  });

  it.each([
    ['none is stored', { int_loan_adv_sanction_id: '' }, undefined, 5000],
    ['one is', { int_loan_adv_sanction_id: 81, loan_adv_sanction_amount: 4000 }, 81, 4000],
  ])('sanction what was applied for until another amount is stored: %s', (_, row, loanSanctionIdPk, sancLoanAmt) => {
    // The sanction is spread last. With an empty id it adds nothing and the applied 5000 remains;
    // with id 81 its 4000 wins.
    const data = sanctionData({ ...loan, ...toSanction(row) }, 'approve');
    expect(data).toMatchObject({ actionType: 'A', essFlag: 'N', loanAppIdPk: 701005, roiId: '', sancLoanAmt });
    expect(data['loanSanctionIdPk']).toBe(loanSanctionIdPk);
    // Only a fixed choice of fields is sent with a sanction, and the applied amount isn't among
    // them.
    expect(data).not.toHaveProperty('appLoanAmt');
  });
});
