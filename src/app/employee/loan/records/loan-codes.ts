/** The categories that the screen treats in a way of their own. */
export const LoanCategory = { FESTIVAL: 'FA', PROVIDENT_FUND: 'PFNR' } as const;

/** The two families of loans, as the inbox and the requests name them. */
export const LoanRequestType = { FESTIVAL: 'LOANFEST', PROVIDENT_FUND: 'LOANPFAP' } as const;

export function requestTypeOf(category: string): string {
  return category === LoanCategory.FESTIVAL ? LoanRequestType.FESTIVAL : LoanRequestType.PROVIDENT_FUND;
}
