/*
 * Translates what the server sends about loans, sanctions and earlier sanctions to the field names
 * that requests use. Each table maps a request's field to the server's name for it, and renamed()
 * applies a table to a raw row. The result of toSanction is meant to be spread over that of
 * toLoanRecord, where a stored sanction replaces the applied amounts. withChanges serves the way
 * back, after a form was edited.
 */
import { Raw, filled, neededText, text } from '../../../core/request/answer';
import { LoanCategory } from './loan-codes';

/** A loan under the names that requests give its fields, each value as the server sent it. */
export type LoanRecord = Raw;

const APPLICATION = {
  loanAppIdPk: 'int_loan_adv_application_id',
  loanAppId: 'loan_adv_application_id',
  loanTypeAbbr: 'loan_desc_abbr',
  loanTypeId: 'int_loan_advance_type_id',
  loanAdvanceInstallId: 'int_loan_advance_install_id',
  appLoanAmt: 'loan_adv_applied_amount',
  loanAppPrinIntNo: 'loan_adv_install_no_princ',
  oldLoanSancFlag: 'loan_adv_obtail_earlier',
  activeFlag: 'active_flag',
  requestId: 'request_id',
};

/** Until a sanction is stored, what was applied for stands in its place. */
const PROVIDENT_FUND = {
  currPurposeId: 'loan_adv_purpose',
  gpfCredBal: 'balance_amt_on_appli_date',
  reasonType: 'reason_type',
  sancLoanAmt: 'loan_adv_applied_amount',
  sancPrinInstNo: 'loan_adv_install_no_princ',
};

/**
 * Shares sancLoanAmt and sancPrinInstNo with the table above, but reads them from the sanction's
 * own columns.
 */
const SANCTION = {
  loanSanctionIdPk: 'int_loan_adv_sanction_id',
  sancLoanAmt: 'loan_adv_sanction_amount',
  sancPrinInstNo: 'loan_adv_sanc_install_no_princ',
  sancIntInstNo: 'loan_adv_sanc_install_no_int',
  sanctionId: 'loan_adv_sanction_id',
  sanctionDate: 'loan_adv_sanction_date',
  treasuryName: 'treasury_name',
  ddoCode: 'ddo_designation',
};

/**
 * Its keys also make up the EarlierSanction type, so a field added here can be used by the panels
 * at once.
 */
const EARLIER_SANCTION = {
  loanAppIdPk: 'int_loan_adv_application_id',
  loanDesc: 'loan_desc',
  intEmployeeId: 'int_employee_id',
  loanTypeId: 'int_loan_adv_type_id_prev',
  prevSancIdPk: 'int_loan_adv_prev_appli_id',
  prevSancOrderNo: 'sanction_order_no',
  prevSancOrderDt: 'sanction_order_date',
  prevDisbursedDt: 'disbursed_date',
  prevSancAmount: 'sanction_amount',
  prevPrinRepayDt: 'principal_repayment_date',
  prevIntRepayDt: 'interest_repayment_date',
};

/** A loan that the employee had before. */
export type EarlierSanction = Partial<Record<keyof typeof EARLIER_SANCTION, unknown>>;

/**
 * Columns that the table doesn't name are dropped. A named one that the row lacks still gives its
 * key, with undefined as the value, and such a key overrides an earlier one in a spread.
 */
function renamed<Fields extends Record<string, string>>(raw: Raw, fields: Fields): Record<keyof Fields, unknown> {
  return Object.fromEntries(Object.entries(fields).map(([field, name]) => [field, raw[name]])) as Record<
    keyof Fields,
    unknown
  >;
}

/** What was not changed goes back as it came. */
export function withChanges(record: Raw, shown: Raw): Raw {
  // Compares as text, since a form holds '900' where the server sent 900. Missing and empty count
  // as equal.
  const changed = Object.entries(shown).filter(([field, value]) => text(value) !== text(record[field]));
  return { ...record, ...Object.fromEntries(changed) };
}

export function toLoanRecord(raw: Raw): LoanRecord {
  // The result is dropped, as the call stands here for its check of the application id alone.
  neededText(raw['loan_adv_application_id']);
  const isProvidentFund = raw['loan_desc_abbr'] === LoanCategory.PROVIDENT_FUND;
  return {
    ...renamed(raw, APPLICATION),
    ...(isProvidentFund && { ...renamed(raw, PROVIDENT_FUND), sancIntInstNo: 0 }),
  };
}

/** Empty while no sanction is stored. */
export function toSanction(raw: Raw): LoanRecord {
  // Has to be empty and not full of undefined values: spread over a loan with 5000 applied for,
  // those would wipe out the 5000 that stands in for the sanctioned amount.
  return filled(raw['int_loan_adv_sanction_id']) ? renamed(raw, SANCTION) : {};
}

export function toEarlierSanction(raw: Raw): EarlierSanction {
  return renamed(raw, EARLIER_SANCTION);
}
