/*
 * Answers the lookups of the loan forms: what can be borrowed, what an application contains, its
 * sanction, and earlier loans. The offers come from the loan kinds, while the lookups by request
 * open an application and read its record through loanRecordOf. That function fills in a missing
 * record, and the sanctioning operation uses it too, so both work on the same data.
 */
import { Application } from '../applications';
import { numbersOf } from '../claims';
import { demand } from '../employee-endpoint';
import { openedApplication } from '../filing';
import { lookupsOf } from '../lookup-table';
import { LOAN_KINDS, PURPOSES } from './loan-kinds';

const BY_REQUEST = ['req_id', 'login_user_id'];
/**
 * Shared by both lookups of earlier loans, with one difference: the system one wants loan_id as an
 * empty text, the manual one wants it filled.
 */
const EARLIER = ['loan_id', 'int_employee_id', 'login_user_id', 'loan_type_abbr'];

export const LOAN_LOOKUPS = lookupsOf({
  loanType: {
    keys: [],
    rows: () =>
      LOAN_KINDS.map(({ category, categoryName }) => ({ loan_desc_abbr: category, loan_description: categoryName })),
  },
  loanSType: {
    keys: ['intEmpId', 'loanTypeAbbr'],
    // An unknown abbreviation gives an empty list, not an error.
    rows: ({ loanTypeAbbr }) =>
      LOAN_KINDS.filter(({ category }) => category === loanTypeAbbr).map(({ type, typeName }) => ({
        loan_type: type,
        loan_type_desc: typeName,
      })),
  },
  loanDtls: {
    keys: ['in_int_srv_id', 'in_int_grp_id', 'in_int_employment_type', 'in_int_loan_advance_type_id'],
    rows: (req) => {
      // The three values are joined for a single comparison, so their order here must match that
      // of the expected text.
      const employment = [req['in_int_srv_id'], req['in_int_grp_id'], req['in_int_employment_type']].join();
      demand(employment === '4,5,2', `service, group and employment ${employment}`);
      // Values of a request are texts, so the numeric type is converted before comparing.
      const kind = LOAN_KINDS.find(({ type }) => String(type) === req['in_int_loan_advance_type_id']);
      demand(kind, `no type ${req['in_int_loan_advance_type_id']}`);
      // The two flags are easily confused: refundable_flag carries the subtype's name,
      // refundable_flagd the Y or N. The description of subtype 42 reads "General Provident Fund,
      // temporary advance".
      return kind.subtypes.map((subtype) => ({
        int_loan_advance_install_id: subtype.id,
        refundable_flag: subtype.name,
        refundable_flagd: subtype.refundable,
        max_loan_amt: subtype.most,
        installment_prin_no: subtype.instalments,
        installment_int_no: 0,
        loan_desc: `${kind.typeName}, ${subtype.name.toLowerCase()}`,
      }));
    },
  },
  loanPurps: {
    keys: ['in_int_loan_type_id', 'in_int_loan_install_id', 'in_reason'],
    rows: ({ in_reason }) => {
      // Only S and N are known. N has an empty list, which still passes the check and gives no
      // rows.
      const purposes = PURPOSES[in_reason!];
      demand(purposes, `in_reason ${in_reason}`);
      return purposes.map(([int_loan_advance_purpose_id, loan_advance_purpose]) => ({
        int_loan_advance_purpose_id,
        loan_advance_purpose,
      }));
    },
  },
  loanAppDtlsByReqId: {
    keys: BY_REQUEST,
    rows: ({ req_id }, _state, call) => {
      const application = openedApplication(call, req_id!);
      // Fields that a record lacks, such as currPurposeId in a made-up festival advance, come out
      // undefined.
      const record = loanRecordOf(application);
      const { requestId, applicationNo, key } = numbersOf(application);
      return [
        {
          int_loan_adv_application_id: key,
          loan_adv_application_id: applicationNo,
          request_id: requestId,
          loan_desc_abbr: record['loanTypeAbbr'],
          int_loan_advance_type_id: record['loanTypeId'],
          int_loan_advance_install_id: record['loanAdvanceInstallId'],
          loan_adv_applied_amount: record['appLoanAmt'],
          loan_adv_install_no_princ: record['loanAppPrinIntNo'],
          loan_adv_obtail_earlier: record['oldLoanSancFlag'],
          active_flag: 'Y',
          loan_adv_purpose: record['currPurposeId'],
          balance_amt_on_appli_date: record['gpfCredBal'],
          reason_type: record['reasonType'],
        },
      ];
    },
  },
  loanSancDtlsByReqId: {
    keys: BY_REQUEST,
    rows: ({ req_id }, _state, call) => {
      // The sanction is part of the loan's record and is put there by sanctionGpf. Until then the
      // answer is still one row, with a null id, rather than an empty list.
      const sanction = loanRecordOf(openedApplication(call, req_id!))['sanction'] as
        Record<string, unknown> | undefined;
      return [sanction ?? { int_loan_adv_sanction_id: null }];
    },
  },
  prevSystemLoanSrc: {
    keys: EARLIER,
    empty: ['loan_id'],
    // Only PFNR has earlier loans in the system. The positions 0 to 2 give amounts of 40000, 45000
    // and 50000.
    rows: ({ int_employee_id, loan_type_abbr }) =>
      loan_type_abbr === 'PFNR'
        ? [2019, 2021, 2024].map((year, index) =>
            earlierSanction(int_employee_id!, 'General Provident Fund', year, index),
          )
        : [],
  },
  prevManualLoanSrc: {
    keys: EARLIER,
    // Index 7 keeps the ids apart from those of the system loans, which use 0 to 2: the
    // application becomes 690008 and the amount 75000.
    rows: ({ int_employee_id }) => [earlierSanction(int_employee_id!, 'Marriage advance', 2012, 7)],
  },
});

function earlierSanction(employeeId: string, description: string, year: number, index: number) {
  // Ids, order number and amount all grow with the index, and the principal counts as repaid two
  // years after the sanction.
  return {
    int_loan_adv_application_id: 690001 + index,
    loan_desc: description,
    int_employee_id: Number(employeeId),
    int_loan_adv_type_id_prev: 32,
    int_loan_adv_prev_appli_id: 81 + index,
    sanction_order_no: `GPF/${year}/${117 + index}`,
    sanction_order_date: `12/04/${year}`,
    disbursed_date: `20/04/${year}`,
    sanction_amount: 40000 + 5000 * index,
    principal_repayment_date: `30/04/${year + 2}`,
    interest_repayment_date: null,
  };
}

/** Those that waited in the inbox from the start get theirs when they are first asked for. */
export function loanRecordOf(application: Application): Record<string, unknown> {
  // Assigned only when the record is missing, so a submitted one is left alone and later calls
  // return the same object. Any kind other than LOANFEST is given a provident fund advance, whose
  // 120000 lies within the limit of subtype 42.
  application.record ??=
    application.kind === 'LOANFEST'
      ? {
          loanTypeAbbr: 'FA',
          loanTypeId: 31,
          loanAdvanceInstallId: 41,
          appLoanAmt: 10000,
          loanAppPrinIntNo: 10,
          oldLoanSancFlag: 'N',
        }
      : {
          loanTypeAbbr: 'PFNR',
          loanTypeId: 32,
          loanAdvanceInstallId: 42,
          appLoanAmt: 120000,
          loanAppPrinIntNo: 24,
          oldLoanSancFlag: 'Y',
          currPurposeId: 52,
          gpfCredBal: 480000,
          reasonType: 'S',
        };
  return application.record;
}
