import { Endpoint, Refusal, success } from '../endpoint';
import { EmployeeCall, employeeEndpoint } from './employee-endpoint';

export type Lookup = (call: EmployeeCall<Record<string, string>>) => unknown[];

const INBOX_TYPES = [
  { key: 'ALL', val: 'All' },
  { key: 'LEAVEAPP', val: 'Leave' },
  { key: 'STATIONLEAVE', val: 'Station leave' },
  { key: 'LEAVEJOINING', val: 'Joining report' },
  { key: 'LOANFEST', val: 'Festival advance' },
  { key: 'TOURAPPLI', val: 'Tour' },
];

/** One path serves all lookups and the inbox; the id behind it tells them apart. Areas add their own. */
const LOOKUPS: Record<string, Lookup> = {
  inboxType: () => INBOX_TYPES,
  inboxCount: () => [{ cnt: 0 }],
};

export function lookupEndpoints(endpoint: Endpoint): void {
  employeeEndpoint(endpoint)<Record<string, string>>('/mobile/app/ws/lov/r/p', { auth: true }, (call) => {
    const lookup = LOOKUPS[call.id];
    if (!lookup) throw new Refusal(`E404:No lookup "${call.id}"`);
    return success(lookup(call));
  });
}
