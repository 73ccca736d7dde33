/*
 * Builds the bodies of the loan requests from the loan on the screen, without changing it. An
 * application is sent whole, with flags that depend on the submission and with its earlier
 * sanctions marked to match. A sanction is sent as a short list of fields with fixed flags. Both
 * get their action code from actionTypeOf.
 */
import { text } from '../../../core/request/answer';
import { FormModeMapping, actionTypeOf } from '../../application/claim-actions';
import { LoanForwardingAuthority } from '../../application/row-choice/choice-dialogs';
import { Submission } from '../../application/submissions';
import { EarlierSanction, LoanRecord } from './loan-record';

/** A loan as it stands on the screen. */
export interface Loan extends LoanRecord {
  prevSancListManual: readonly EarlierSanction[];
  prevSancListSystem: readonly EarlierSanction[];
}

interface Circumstances {
  isApplicant: boolean;
  /** dd/mm/yyyy */
  today: string;
  /**
   * Without it the loan goes out with whatever authority fields it already has.
   */
  choice?: LoanForwardingAuthority;
}

/** What saves, forwards, cancels or rejects an application. */
export function applicationData(
  loan: Loan,
  submission: Submission,
  { isApplicant, today, choice }: Circumstances,
): LoanRecord {
  const actionType = actionTypeOf(submission);
  // Later spreads win over the stored loan. A cancelled application has the same action code as a
  // rejected one, so it too skips the first set of flags.
  const data: Loan = {
    ...loan,
    ...(actionType !== FormModeMapping.REJECT && { essFlag: 'Y', dscFlag: false, oldLoanSancFlag: 'N' }),
    ...(actionType === FormModeMapping.SAVE && { activeFlag: 'Y', loanAppDate: today }),
    ...(choice && {
      loanForwardingAuthId: choice.loanForwardingAuthId,
      loanSanctioningAuthorityRoleAbbr: choice.loanSanctioningAuthorityRoleAbbr,
    }),
    actionType,
  };
  // Reads the flags from data and not from loan, so a stored Y that forwarding has just turned to
  // N is N on the earlier sanctions as well.
  const common = {
    actionType,
    requestType: text(data['requestType']),
    essFlag: isApplicant ? 'Y' : 'N',
    oldSancSchFlag: text(data['oldLoanSancFlag']),
  };
  // Takes the loan's name out, and puts the common fields last so that they replace any of the
  // same name.
  const earlier = ({ loanDesc: _, ...row }: EarlierSanction) => ({ ...row, ...common });
  return {
    ...data,
    prevSancListSystem: loan.prevSancListSystem.map(earlier),
    prevSancListManual: loan.prevSancListManual.map((row) => ({
      ...earlier(row),
      prevSancOrderDt: row.prevSancOrderDt ?? '',
      prevDisbursedDt: row.prevDisbursedDt ?? '',
      prevPrinRepayDt: row.prevPrinRepayDt ?? '',
      prevIntRepayDt: row.prevIntRepayDt ?? '',
      loanAppIdPk: loan['loanAppIdPk'] ?? '',
    })),
  };
}

/**
 * Whatever is not named here stays out of the request. A named field that the loan lacks is
 * present as undefined, as the sanction id is before the first saving.
 */
const SANCTIONED = [
  'loanAppIdPk',
  'intEmployeeId',
  'loanSanctionIdPk',
  'loanTypeId',
  'loanAdvanceInstallId',
  'sancLoanAmt',
  'sancPrinInstNo',
  'sancIntInstNo',
  'requestType',
];

/** What saves, approves or rejects a sanction. */
export function sanctionData(loan: Loan, submission: Submission): LoanRecord {
  return {
    ...Object.fromEntries(SANCTIONED.map((field) => [field, loan[field]])),
    actionType: actionTypeOf(submission),
    roiId: '',
    activeFlag: 'Y',
    essFlag: 'N',
    dscFlag: false,
  };
}
