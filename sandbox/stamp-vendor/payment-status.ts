/*
 * Answers a poll about one requisition with its status as a single letter, worked out afresh at
 * each call from the requisitions of the vendor in the session.
 */
import { Endpoint } from '../endpoint';
import { Fault, portalEndpoint, SITE } from '../receipt/portal-endpoint';
import { requisitionsOf, statusOf } from './requisitions';

/** What has become of the payment that a vendor makes in another window. */
export function paymentStatusEndpoints(endpoint: Endpoint): void {
  const portal = portalEndpoint(endpoint);

  portal<{ requisitionId: string; intVendorId: string }>(
    [SITE],
    '/PAVEX/ws/rest/pollStampStatus.do',
    { auth: true, bare: true, unwrapped: true },
    ({ req, session, state: { portals } }) => {
      const { requisitionId, intVendorId, ...more } = req;
      const found = requisitionsOf(session, portals).find(({ id }) => id === requisitionId);
      // Cancelled requisitions are not in the list, so asking about one is a fault, as is another
      // vendor's id or a third member.
      if (!found || found.intVendorId !== intVendorId || Object.keys(more).length) {
        throw new Fault(`asks about ${JSON.stringify(req)}`);
      }
      return { status: statusOf(found, portals) };
    },
  );
}
