/*
 * Answers the employee lookups on one path. The tables of the areas are merged into one record
 * when the module loads, and the call's id picks the function that answers. Where two areas use
 * the same id, the one spread later wins.
 */
import { Endpoint, Refusal, success } from '../endpoint';
import { CLAIM_LOOKUPS } from './claim-lookups';
import { employeeEndpoint, Lookup } from './employee-endpoint';
import { INBOX_LOOKUPS } from './inbox';
import { LEAVE_LOOKUPS } from './leave/leave-lookups';
import { LOAN_LOOKUPS } from './loan/loan-lookups';
import { REPORT_LOOKUPS } from './reports/reports';
import { CONCESSION_LOOKUPS } from './travel/concession-lookups';
import { TRANSFER_LOOKUPS } from './travel/transfer';

/** One path serves all lookups and the inbox; the id behind it tells them apart. Areas add their own. */
const LOOKUPS: Record<string, Lookup> = {
  ...INBOX_LOOKUPS,
  ...LEAVE_LOOKUPS,
  ...CLAIM_LOOKUPS,
  ...LOAN_LOOKUPS,
  ...CONCESSION_LOOKUPS,
  ...TRANSFER_LOOKUPS,
  ...REPORT_LOOKUPS,
};

export function lookupEndpoints(endpoint: Endpoint): void {
  employeeEndpoint(endpoint)<Record<string, string>>('/mobile/app/ws/lov/r/p', { auth: true }, (call) => {
    const lookup = LOOKUPS[call.id];
    // An id without an entry ends here with E404, before any lookup runs.
    if (!lookup) throw new Refusal(`E404:No lookup "${call.id}"`);
    return success(lookup(call));
  });
}
