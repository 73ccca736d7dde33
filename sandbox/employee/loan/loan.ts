/*
 * Registers saving a loan application, sanctioning it, and listing the authorities it can go to.
 * Saving checks the form against the loan kinds, renames its authority fields to those of a claim
 * and hands it to fileClaim. Sanctioning finds the application by its key, files the step as a
 * claim, and then adds the sanction to the loan's record, where the lookups find it.
 */
import { Endpoint, success } from '../../endpoint';
import { ClaimRecord, claimAuthorities, fileClaim, numbersOf } from '../claims';
import { demand } from '../employee-endpoint';
import { GatewayCall, gateway } from '../gateway';
import { employeeByInternalId } from '../people';
import { LOAN_KINDS } from './loan-kinds';
import { loanRecordOf } from './loan-lookups';

interface LoanData extends ClaimRecord {
  loanAppIdPk?: number;
  loanTypeAbbr: string;
  loanAdvanceInstallId: string | number;
  appLoanAmt: string | number;
  loanForwardingAuthId?: string;
  loanSanctioningAuthorityRoleAbbr?: string;
  prevSancListSystem: Record<string, unknown>[];
  prevSancListManual: Record<string, unknown>[];
}

interface SanctionData extends ClaimRecord {
  loanAppIdPk: number;
  sancLoanAmt: string | number;
  sancPrinInstNo: string | number;
  sancIntInstNo?: string | number;
}

/** Only provident funds ask for these. */
const FUND_FIELDS = ['currPurposeId', 'gpfCredBal', 'reasonType', 'gpfConAmt'];

export function loanEndpoints(endpoint: Endpoint): void {
  const operation = gateway(endpoint);

  // Both save operations share one handler and differ only in the request type they accept.
  const save = (name: string, requestType: string) =>
    operation<LoanData>(name, (call) => {
      demand(call.data.requestType === requestType, `requestType ${call.data.requestType}`);
      return success(saved(call));
    });
  save('loanFesSave', 'LOANFEST');
  save('loangpfSave', 'LOANPFAP');

  operation<SanctionData>('sanctionGpf', (call) => {
    const { data, headers, state } = call;
    const application = state.applications.find((one) => numbersOf(one).key === data.loanAppIdPk);
    demand(application, `no loan ${data.loanAppIdPk}`);
    demand(headers['app-rid'] !== 'ULVO', 'an applicant may not sanction');
    const record = loanRecordOf(application);
    // A missing amount counts as 0. The limit is what was applied for, not the limit of the
    // subtype, and a value that is not a number is refused as well.
    demand(Number(data.sancLoanAmt ?? 0) <= Number(record['appLoanAmt']), `sancLoanAmt ${data.sancLoanAmt}`);
    const sanction = (record['sanction'] ?? {}) as Record<string, unknown>;
    // On the first sanction there is no id yet, so none may be sent; on a later one the id must
    // equal the kept one, as a number.
    demand(data['loanSanctionIdPk'] === sanction['int_loan_adv_sanction_id'], 'loanSanctionIdPk');
    const { requestId, subject } = application;
    fileClaim({ ...call, data: { ...data, requestId } }, { subject, keyField: 'loanAppIdPk' });
    // Built on the record read before fileClaim, so the loan's own fields remain next to the
    // sanction. A repeated sanction replaces the earlier one.
    application.record = { ...record, sanction: { ...sanctionOf(requestId), ...amountsOf(data) } };
    return success('Saved');
  });

  operation<{ intEmployeeId: string; requestType: string }>('fetchData', (call) => {
    const { data, user, state } = call;
    demand(['LOANFEST', 'LOANPFAP'].includes(data.requestType), `requestType ${data.requestType}`);
    // The request must carry the user's roleAbbr and must not carry userRole.
    demand(user.roleAbbr && !user.userRole, 'the fields of the acting user');
    employeeByInternalId(state, data.intEmployeeId);
    return success({
      EmployeeLoanSancList: claimAuthorities(call).map((row) => ({
        loanForwardingAuthId: row['forwardingAuthId'],
        loanForwardingAuthName: row['forwardingAuthName'],
        loanSanctioningAuthorityPost: row['appAuthorityPost'],
        loanSanctioningAuthorityRoleAbbr: row['appAuthorityRoleAbbr'],
      })),
    });
  });
}

function saved(call: GatewayCall<LoanData>) {
  const { data } = call;
  const { actionType, loanTypeAbbr } = data;
  const kind = LOAN_KINDS.find(({ category }) => category === loanTypeAbbr);
  // The id may arrive as a number or a text, so both sides are compared as texts. An unknown
  // category also ends up without a subtype and is refused by the next check.
  const subtype = kind?.subtypes.find(({ id }) => String(id) === String(data.loanAdvanceInstallId));
  demand(subtype, `no subtype ${data.loanAdvanceInstallId} of ${loanTypeAbbr}`);
  // Holds both ways: FA only as LOANFEST, and LOANFEST only for FA.
  demand((loanTypeAbbr === 'FA') === (data.requestType === 'LOANFEST'), `${loanTypeAbbr} as ${data.requestType}`);
  // With action R the flags, the fund fields and the upper limit are not checked; the subtype and
  // the earlier sanctions still are.
  if (actionType !== 'R') {
    demand(data.essFlag === 'Y' && data['dscFlag'] === false && data['oldLoanSancFlag'] === 'N', 'flags');
    demand(loanTypeAbbr !== 'FA' || FUND_FIELDS.every((field) => !(field in data)), 'a festival advance of the fund');
    demand(Number(data.appLoanAmt) <= subtype.most, `appLoanAmt ${data.appLoanAmt}`);
  }
  // Each earlier sanction, from either list, must repeat the action of the whole form and must not
  // contain loanDesc.
  for (const row of [...data.prevSancListSystem, ...data.prevSancListManual]) {
    demand(row['actionType'] === actionType && !('loanDesc' in row), `earlier sanction ${JSON.stringify(row)}`);
  }
  // Adds the authority under the names used for claims, and turns a missing requestId into null.
  const filed = {
    ...data,
    requestId: data.requestId ?? null,
    forwardingAuthId: data.loanForwardingAuthId,
    appAuthorityRoleAbbr: data.loanSanctioningAuthorityRoleAbbr,
  };
  // Indian digit grouping: 120000 reads 1,20,000. The kind is certain here, since a subtype was
  // found in it.
  const subject = `${kind!.categoryName} of ₹ ${Number(data.appLoanAmt).toLocaleString('en-IN')}`;
  const application = fileClaim({ ...call, data: filed }, { subject, keyField: 'loanAppIdPk', essFlag: false });
  const { requestId, applicationNo, key } = numbersOf(application);
  return { loanAppIdPk: key, requestId, loanAppId: applicationNo };
}

function sanctionOf(requestId: string) {
  // The id follows from the requestId, 800070 for request 70, so sanctioning the same loan again
  // yields the id that the check on loanSanctionIdPk expects.
  return {
    int_loan_adv_sanction_id: 800000 + Number(requestId),
    loan_adv_sanction_id: `SN${requestId}`,
    loan_adv_sanction_date: new Date().toLocaleDateString('en-GB'),
    treasury_name: 'Northtown Treasury',
    ddo_designation: 'Deputy Secretary, Finance',
  };
}

function amountsOf({ sancLoanAmt, sancPrinInstNo, sancIntInstNo }: SanctionData) {
  return {
    loan_adv_sanction_amount: sancLoanAmt,
    loan_adv_sanc_install_no_princ: sancPrinInstNo,
    loan_adv_sanc_install_no_int: sancIntInstNo,
  };
}
