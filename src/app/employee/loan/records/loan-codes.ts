/** The categories that the screen treats in a way of their own. */
export const LoanCategory = { FESTIVAL: 'FA', PROVIDENT_FUND: 'PFNR' } as const;

/** The two families of loans, as the inbox and the requests name them. */
export const LoanRequestType = { FESTIVAL: 'LOANFEST', PROVIDENT_FUND: 'LOANPFAP' } as const;

export function requestTypeOf(category: string): string {
  return category === LoanCategory.FESTIVAL ? LoanRequestType.FESTIVAL : LoanRequestType.PROVIDENT_FUND;
}

/** The lookups of the loan screen. */
export const LOVMAPPING = {
  LOANTYPE: 'loanType',
  LOANSUBTYPE: 'loanSType',
  LOANDETAILS: 'loanDtls',
  LOANPURP: 'loanPurps',
  GET_LOAN_APPID: 'loanAppDtlsByReqId',
  GET_LOAN_SANCTION_DETAILS: 'loanSancDtlsByReqId',
  PREV_SANCTION_LIST_MANUAL: 'prevManualLoanSrc',
  PREV_SANCTION_LIST_SYSTEM: 'prevSystemLoanSrc',
} as const;
