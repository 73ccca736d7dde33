/*
 * Answers what the tour, transfer and concession forms have in common: the travel types behind a
 * code and the authorities a claim can be forwarded to. The types come from a fixed table, the
 * authorities from claimAuthorities after the request type is checked and the employee looked up.
 */
import { Endpoint, success } from '../../endpoint';
import { claimAuthorities } from '../claims';
import { demand, employeeEndpoint } from '../employee-endpoint';
import { gateway } from '../gateway';
import { employeeByInternalId } from '../people';

/**
 * TC stands for three types, so each code has a list. The ids have to match those that the save
 * operations check, such as 61 for a tour.
 */
const TYPES: Record<string, [id: number, abbr: string][]> = {
  TOUR: [[61, 'TOUR']],
  TRANS: [[62, 'TRANS']],
  TC: [
    [63, 'LTC'],
    [64, 'HTC'],
    [65, 'TC'],
  ],
};

/** What travel claims of several kinds ask for. */
export function travelEndpoints(endpoint: Endpoint): void {
  employeeEndpoint(endpoint)<{ in_travel_type_code: string }>(
    '/mobile/app/ws/lov/r/p/getTravelTypeIdForTour',
    { auth: true, ending: 'tail' },
    ({ req }) => {
      const types = TYPES[req.in_travel_type_code];
      demand(types, `in_travel_type_code ${req.in_travel_type_code}`);
      return success(
        types.map(([traveltypeid, traveltypeabbr]) => ({ traveltypeid, traveltypeabbr, approvingauth: 'HHOA' })),
      );
    },
  );

  const operation = gateway(endpoint);
  // Registers one operation per name, each with its own accepted request types: TOURAPPLI passes
  // for tours but not for transfers.
  const forwardingList = (name: string, requestTypes: readonly string[]) =>
    operation<{ intEmployeeId: string; requestType: string }>(name, (call) => {
      demand(requestTypes.includes(call.data.requestType), `requestType ${call.data.requestType}`);
      employeeByInternalId(call.state, call.data.intEmployeeId);
      return success({ appAuthList: claimAuthorities(call) });
    });
  forwardingList('fetchTheForwardingAuthorityListTour', ['TOURAPPLI', 'TDLM']);
  forwardingList('fetchTheForwardingAuthorityListForTransfer', ['TDLM']);
}
